#pragma once

#include "platform/files/paths.h"
#include "plugins/engine/output.h"
#include "plugins/forms.h"
#include "tests/support/client_fixture.h"

/// The pages of a new client for every call.
struct PageFixture : SessionFixture {
  using Schedule = scanned::Schedule;

  const QString programFolder = Paths::ProgramFolder();
  int clients = 0;

  PageFixture() { Paths::SetProgramFolder(QCoreApplication::applicationDirPath()); }  // where the pictures are
  ~PageFixture() override { Paths::SetProgramFolder(programFolder); }

  static std::array<const scanned::FormYear*, 3> Years() {
    return {&scanned::Form1998(), &scanned::Form1999(), &scanned::Form2000()};
  }

  /// A row is "P_UNTAX: SELF Spouse; INCOME 200". In a date {1}, {2} and {3} are the year in which the tax year starts
  /// and the two after it.
  void NewClient(const scanned::FormYear& form, const QStringList& texts) {
    refNo = QString("CLIENT%1").arg(++clients);
    taxYear = form.code;
    std::vector<std::pair<QString, Row>> rows;
    for (QString text : texts) {
      for (int year = 1; year <= 3; ++year)
        text.replace(QString("{%1}").arg(year), QString::number(TheClientYear().Yr1() + year - 1));
      Row row;
      for (const QString& value : text.section(": ", 1).split("; ", Qt::SkipEmptyParts))
        row.Set(value.section(' ', 0, 0), value.section(' ', 1));
      rows.emplace_back(text.section(':', 0, 0), row);
    }
    database.AddClient(refNo, taxYear, rows);
  }

  /// "2 4: Baker|1000": the places of the flags that the page raises, and what it has for these boxes and marks.
  QString Filled(const scanned::FormYear& form, int number, const QString& names) {
    scanned::PageRun run(form, TheClientYear());
    const scanned::FormPage& page = form.Page(number);
    run.Fill(page);
    QStringList flags, values;
    for (size_t i = 0; i < page.schedules.size(); ++i) {
      if (run.IsRaised(page.schedules[i])) flags << QString::number(i + 1);
    }
    for (const QString& name : scanned::NamesOf(names)) {
      const Value value = run.Get(name);
      values << (value.TheKind() == Value::Kind::Logical ? (value.Logical() ? "X" : "") : value.Text());
    }
    return (flags.isEmpty() ? "" : flags.join(' ') + ": ") + values.join('|');
  }
};
