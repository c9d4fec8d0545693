#pragma once

#include "platform/tables/row.h"

/// The records of a table by the values of some columns, in order; kept in memory. Texts are in the order of their
/// bytes, empty values come first, equal ones are in record order.
class KeyIndex {
 public:
  /// A part is a column's name, or UPPER(NAME) where letter case doesn't count.
  KeyIndex(ColumnList columns, const QStringList& parts);

  /// The key of a record, and of the first of the parts.
  std::string KeyOf(const char* record) const;
  std::string KeyOf(std::span<const Value> values) const;

  void Add(const char* record, int number);
  void Remove(const char* record, int number);
  /// The records with these values in the first parts; all records without values.
  std::vector<int> Find(std::span<const Value> values) const;
  /// The record with the largest values; 0 without records.
  int Last() const { return records_.empty() ? 0 : records_.rbegin()->second.back(); }

 private:
  struct Part {
    int place;
    bool anyCase;
  };
  void AppendTo(std::string& key, const Part& part, const char* field) const;

  ColumnList columns_;
  std::vector<Part> parts_;
  std::map<std::string, std::vector<int>> records_;
};
