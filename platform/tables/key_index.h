#pragma once

#include "platform/tables/row.h"

/// The records of a table by the values of some columns, in order; kept in memory. Texts are in the order of their
/// bytes, empty values come first, equal ones are in record order.
class KeyIndex {
 public:
  /// A part is a column's name, or UPPER(NAME) where letter case doesn't count.
  KeyIndex(ColumnList columns, const QStringList& parts);
  KeyIndex(KeyIndex&&) = default;

  /// The key of a record, and of the first of the parts.
  std::string KeyOf(const char* record) const;
  std::string KeyOf(std::span<const Value> values) const;

  /// Whether a record could have these values: not with a text longer than its column, or a date that is none.
  bool CanHold(std::span<const Value> values) const;

  /// Takes in what a new or changed record holds now; a deleted one leaves.
  void Update(const char* record, int number);
  /// The records with these values in the first parts; all records without values.
  std::vector<int> Find(std::span<const Value> values) const;
  /// The record with the largest values; 0 without records.
  int Last() const;

 private:
  struct Part {
    int place;
    bool anyCase;
  };
  /// The records of one key, in order. Those that left stay listed until they are half of all: taking each out at once
  /// would make a change of all rows grow with the square of their number.
  struct Group {
    std::vector<int> listed;
    size_t count = 0;
  };
  using Groups = std::map<std::string, Group>;

  void Remove(int number);
  void AppendTo(std::string& key, const Part& part, const char* field) const;

  ColumnList columns_;
  std::vector<Part> parts_;
  Groups groups_;
  std::vector<Groups::value_type*> groupOf_;  // by record number
};
