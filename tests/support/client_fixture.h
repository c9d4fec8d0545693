#pragma once

#include <gtest/gtest.h>

#include "common/session.h"
#include "tests/support/printing.h"
#include "tests/support/test_database.h"

/// A client and a year in a new database, for tests that add the rows they need.
struct ClientFixture : testing::Test {
  TestDatabase database;
  QString folder = database.Folder();
  QString refNo = "MURPHY01";
  QString taxYear = "2004";

  ClientYear TheClientYear() const { return {refNo, taxYear, folder}; }
  /// A row of the client and year, unless it names another.
  void Add(const QString& table, Row row) {
    const ColumnList columns = database->ColumnsOf(table);
    if (columns->Find("REF_NO") >= 0 && row.IsEmpty("REF_NO")) row.Set("REF_NO", refNo);
    if (columns->Find("YEAR") >= 0 && row.IsEmpty("YEAR")) row.Set("YEAR", taxYear);
    database->Append(table, row);
  }
};

/// The same with the client and year selected, for windows, reports and whatever else reads the session.
struct SessionFixture : ClientFixture {
  Session before = session;

  SessionFixture() { session.DBConnectStr = folder; }
  ~SessionFixture() override { session = before; }
  /// To be called once the rows that the session loads are there.
  void Select() { session.SelectClientYear(refNo, taxYear); }
};
