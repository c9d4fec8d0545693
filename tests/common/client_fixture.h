#pragma once

#include <gtest/gtest.h>

#include "common/orvo_query.h"
#include "platform/tables/database.h"

/// A database folder with the tables that a test adds rows to, all of one client and year.
struct ClientFixture : testing::Test {
  QTemporaryDir temporary;
  QString folder = temporary.path();
  std::shared_ptr<Database> database = Database::At(folder);
  QString refNo = "MURPHY01";
  QString taxYear = "2004";

  /// Makes a table of the schema, empty.
  void Create(const QString& table) {
    QFile file(QCoreApplication::applicationDirPath() + "/../../data/schema/columns.tsv");
    ASSERT_TRUE(file.open(QFile::ReadOnly));
    std::vector<Column> columns;
    for (const QByteArray& line : file.readAll().split('\n')) {
      const QByteArrayList cells = line.split('\t');
      if (cells[0] == table) columns.push_back({cells[1], cells[2][0], cells[3].toInt(), cells[4].toInt()});
    }
    database->Create(table, columns);
  }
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
