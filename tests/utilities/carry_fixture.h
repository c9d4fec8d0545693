/*
 * Sets up a practice for the carry-forward tests, runs the carry on it and turns the result into
 * text that is easy to compare. The log keeps every line of a run and can call a test back in the
 * middle of it.
 */
#pragma once

#include "common/client_year.h"
#include "platform/files/paths.h"
#include "tests/support/client_fixture.h"
#include "utilities/rollforward/carry_forward.h"

struct LogOfLines : RunLog {
  void Line(const QString& text) override {
    lines << text;
    // The callback runs inside the carry, so a test can step in at a chosen line.
    if (heard) heard(text);
  }
  QStringList lines;
  std::function<void(const QString&)> heard;
};

/// A practice in its own folder; the client is carried from 2005 unless a test says otherwise.
struct CarryFixture : testing::Test {
  explicit CarryFixture(TestDatabase::Kind kind = TestDatabase::New) : database(kind) {
    Paths::SetProgramFolder(folder);
  }
  ~CarryFixture() override { Paths::SetProgramFolder(programFolder); }

  void Carry(const Whom& whom, const CarryYear& year = {"2005", "2006"}) { CarryForward(*database, year, whom, log); }
  std::vector<Row> RowsOf(const QString& table, const QString& refNo, const QString& year = "2006") const {
    return ClientYear{refNo, year, folder}.Rows(table);
  }
  /// One column of these rows: "Shop, Farm".
  QString Values(const QString& table, const char* column, const QString& refNo, const QString& year = "2006") const {
    QStringList values;
    for (const Row& row : RowsOf(table, refNo, year)) values << row.Text(column);
    return values.join(", ");
  }
  /// All rows of all tables, but for those of one year.
  QStringList Everything(const QString& butYear = "none") const { return Contents(folder, butYear); }
  // It takes a folder so that a copy of the practice can be compared with the original.
  static QStringList Contents(const QString& folder, const QString& butYear = "none") {
    QStringList all;
    for (const QString& table : DatabaseAt(folder)->Tables()) {
      for (const OrvoQueryPtr rows = OpenWholeTable(table, folder); !rows->Eof(); rows->Next()) {
        const Row& row = rows->Current();
        // Tables without a YEAR column are never skipped: Find is asked first, and their rows
        // belong to no year.
        if (row.TheColumns()->Find("YEAR") >= 0 && row.Text("YEAR") == butYear) continue;
        all << table;
        for (int place = 0; place < row.TheColumns()->Count(); ++place) all.last() += '|' + row.Get(place).Text();
      }
    }
    return all;
  }

  // The order of these members matters: programFolder is read before the constructor's body
  // changes the setting, and folder needs a finished database.
  const QString programFolder = Paths::ProgramFolder();
  TestDatabase database;
  const QString folder = database.Folder();
  LogOfLines log;
};
