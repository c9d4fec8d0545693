#pragma once

#include <gtest/gtest.h>

#include "common/orvo_query.h"
#include "common/schema.h"

/// A database folder with the tables that a test adds rows to, all of one client and year.
struct ClientFixture : testing::Test {
  QTemporaryDir temporary;
  QString folder = temporary.path();
  std::shared_ptr<Database> database = Database::At(folder);
  QString refNo = "MURPHY01";
  QString taxYear = "2004";

  void Create(const QString& table) { database->Create(table, Schema::ColumnsOf(table)->All()); }
  void Add(const QString& table, Row row) {
    if (!database->Has(table)) Create(table);
    if (!row.Get("REF_NO").IsEmpty() || database->ColumnsOf(table)->Find("REF_NO") < 0)
      return database->Append(table, row);
    row.Set("REF_NO", refNo);
    row.Set("YEAR", taxYear);
    database->Append(table, row);
  }
  OrvoQueryPtr Open(const QString& table) { return OpenClientYearQuery(table, refNo, false, folder, taxYear); }
};
