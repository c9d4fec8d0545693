#pragma once

#include "common/condition.h"

// Rows of all clients. Each table is read once, so that a report takes no longer for each client in a large practice.

/// The rows of GENINFO in the order of an index tag.
std::vector<Row> AllClients(const QString& order = "REF_NO");

struct ClientsRow {
  Row client;  // of GENINFO; empty in every column when the client isn't on file
  Row row;
};

/// A table's rows of one tax year, by client; those of one client in the order in which they were entered.
class PracticeRows {
 public:
  /// An empty year takes the rows of all years.
  PracticeRows(const QString& table, const QString& taxYear, const Condition& holds = {});

  /// `client` is any row with the client's REF_NO.
  const std::vector<Row>& Of(const Row& client) const;
  bool Has(const Row& client) const { return !Of(client).empty(); }
  /// Empty in every column when the client has none.
  Row First(const Row& client) const { return Has(client) ? Of(client).front() : Row(); }
  /// Every row with its client, by reference.
  std::vector<ClientsRow> All() const;

 private:
  std::map<QString, std::vector<Row>> rows_;
};
