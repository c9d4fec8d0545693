#pragma once

#include "tests/reports/report_fixture.h"

/// Reports on one business of the client, which has a trade with the calendar year unless a test enters another.
struct BusinessReportFixture : ReportFixture {
  /// "COST=1000 SOLD=A": columns and what they hold.
  static Row RowOf(const QString& text) {
    Row row;
    for (const QString& part : text.split(' ')) row.Set(part.section('=', 0, 0), part.section('=', 1));
    return row;
  }
  /// Starts a business and selects it. Those before it stay on file.
  void Start(const QString& name, const QString& trade = "TRADE=T YR_BEGIN=01/01/2004 YEAR_END=31/12/2004") {
    session.SelectBusiness(business = name);
    Enter("TRADE", trade);
  }
  void Enter(const char* table, const QString& text) {
    Row row = RowOf(text);
    row.Set("COMP_NAM", business);
    Add(table, row);
  }
  /// The lines below title and captions.
  QStringList Body(const char* className) { return Lines(className).mid(2); }

  QString business;
};
