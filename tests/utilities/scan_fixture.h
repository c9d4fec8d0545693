#pragma once

#include "common/client_year.h"
#include "platform/files/paths.h"
#include "platform/files/save.h"
#include "tests/support/client_fixture.h"
#include "utilities/datacheck/scan.h"
#include "utilities/datacheck/table_utilities.h"

struct LogOfScan : ScanLog {
  void Line(const QString& text) override {
    static const QRegularExpression time(R"(^\d\d/\d\d/\d{4} \d\d:\d\d:\d\d  )");
    lines << QString(text).remove(time);
  }
  void ExtendLastLine(const QString& result) override { lines.last() += " ... " + result; }
  void Alert(const QString& text) override { alerts << text; }
  QStringList lines, alerts;
};

/// A practice in its own folder, to be scanned.
struct ScanFixture : testing::Test {
  explicit ScanFixture(TestDatabase::Kind kind = TestDatabase::New) : database(kind) {
    Paths::SetProgramFolder(folder);
  }
  ~ScanFixture() override { Paths::SetProgramFolder(programFolder); }

  /// With the boxes as the window proposes them, unless the test has changed them. Answers what failed.
  QStringList RunScan() {
    log = {};
    Scan scan(folder, ticked, log);
    scan.Run();
    return scan.Failures();
  }
  bool Logged(const QString& line) const { return log.lines.contains(line); }

  void Add(const QString& table, const Row& row) { database->Append(table, row); }
  /// One column of all rows: "Shop, Farm".
  QString Values(const QString& table, const char* column) const {
    QStringList values;
    EachRow(*database, table, [&](const Row& row) { values << row.Text(column); });
    return values.join(", ");
  }
  /// Makes a table as an older release had it: without some columns, and with others of another type.
  void MakeOlder(const QString& table, const QStringList& without, const std::vector<Column>& other = {}) {
    std::vector<Column> columns = database->ColumnsOf(table)->All();
    std::erase_if(columns, [&](const Column& column) { return without.contains(column.name); });
    for (const Column& column : other) *std::ranges::find(columns, column.name, &Column::name) = column;
    database->Restructure(table, columns);
  }

  QString PathOf(const QString& name) const { return folder + '/' + name; }
  QByteArray Bytes(const QString& name) const { return BytesOfFile(PathOf(name)); }
  void Put(const QString& name, const QByteArray& bytes = "text") const {
    QDir().mkpath(QFileInfo(PathOf(name)).path());
    SaveFile(PathOf(name), bytes);
  }
  /// All files but the log and those that only say who is at work, each with a sum of its bytes. The head of a table
  /// also says when it was written, and how often.
  QStringList Files() const {
    QStringList files;
    for (QDirIterator all(folder, QDir::Files, QDirIterator::Subdirectories); all.hasNext();) {
      const QFileInfo file = all.nextFileInfo();
      if (file.baseName() == "tables" || file.fileName() == "DATACHK.LOG") continue;
      QByteArray bytes = BytesOfFile(file.filePath());
      if (file.suffix().toUpper() == "DBF") bytes.remove(16, 4).remove(0, 4);
      files << file.filePath() + ' ' + QString::number(qHash(bytes));
    }
    files.sort();
    return files;
  }

  const QString programFolder = Paths::ProgramFolder();
  TestDatabase database;
  const QString folder = database.Folder();
  QStringList ticked{"cbFixFloats", "cbFixBooleans", "cbRedundantYears", "chkLogData"};
  LogOfScan log;
};
