#pragma once

#include "platform/tables/database.h"

/// A figure of the tax tables that can be taken from the books.
struct LinkItem {
  QString code{};
  QString section{};
  QString description{};
  QString table{};
  QString column{};
  int percentage = 100;  // of the balance that is taken
};

/// Which nominal codes make up which item, for all clients. Every question goes to the tables, where a colleague may
/// have changed the answer.
class Mappings {
 public:
  explicit Mappings(const QString& database) : database_(database) {}

  std::vector<LinkItem> Items() const;
  int ItemPercentage(const QString& item) const;
  void SetItemPercentage(const QString& item, int percentage) const;

  /// In their order; groups as such.
  QStringList MappedCodes(const QString& item) const;
  /// Leaves out those that the item has already.
  void AddMappings(const QString& item, const QStringList& codes) const;
  void DeleteMappings(const QString& item, const QStringList& codes) const;

 private:
  QString database_;
};
