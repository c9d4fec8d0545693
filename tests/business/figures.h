#pragma once

#include "business/business.h"
#include "tests/support/window_fixture.h"

/// "COST=1000 SOLD=A DAT_GONE=": columns and what they hold.
inline Row Figures(const QString& text) {
  Row row;
  for (const QString& part : text.split(' ', Qt::SkipEmptyParts))
    row.Set(part.section('=', 0, 0), part.section('=', 1));
  return row;
}

/// Numbers are compared to the cent.
inline void ExpectFigures(const Row& row, const QString& expected) {
  for (const QString& part : expected.split(' ', Qt::SkipEmptyParts)) {
    const QString column = part.section('=', 0, 0), text = part.section('=', 1);
    bool isNumber = false;
    const double number = text.toDouble(&isNumber);
    if (isNumber)
      EXPECT_NEAR(row.Number(column), number, 0.0051) << column.toStdString();
    else
      EXPECT_EQ(row.Text(column), text) << column.toStdString();
  }
}

inline AccountingYear CalendarYear(int year) { return {{year, 1, 1}, {year, 12, 31}, year}; }

struct WorkedExample {
  const char* name;
  AccountingYear year;
  QString typed, worked;
};

/// Saving again must change nothing.
inline void CheckExamples(const std::function<void(Row&, const AccountingYear&)>& compute,
                          const std::vector<WorkedExample>& examples) {
  for (const WorkedExample& example : examples) {
    SCOPED_TRACE(example.name);
    Row row = Figures(example.typed);
    for (int time = 0; time < 2; ++time) {
      compute(row, example.year);
      ExpectFigures(row, example.worked);
    }
  }
}

/// The windows of a selected business, whose client has another one before it.
struct BusinessWindowFixture : WindowFixture {
  const QString business = "O'Brien & Co";

  void Trade(const QString& columns = "TRADE=T YR_BEGIN=01/01/2004 YEAR_END=31/12/2004") {
    Add("TRADE", Figures("SELF=Self COMP_NAM=Bar YR_BEGIN=01/01/1990 YEAR_END=31/03/1990"));
    AddOwn("TRADE", "SELF=Self " + columns);
    Select();
    session.SelectBusiness(business);
  }
  void AddOwn(const QString& table, const QString& columns) {
    Row row = Figures(columns);
    row.Set("COMP_NAM", business);
    Add(table, row);
  }
  std::vector<Row> Own(const QString& table) { return Business::Selected().Rows(table); }
  void TypeAll(const QString& fields) {
    for (const QString& part : fields.split(' ')) Type(part.section('=', 0, 0), part.section('=', 1));
  }

  /// While it lives, `act` is the user of every dialog that opens; one that it leaves open comes to it again.
  static std::unique_ptr<QTimer> InDialogs(std::function<void(Form&)> act) {
    auto timer = std::make_unique<QTimer>();
    QObject::connect(timer.get(), &QTimer::timeout, [act] {
      if (auto* dialog = qobject_cast<Form*>(QApplication::activeModalWidget())) act(*dialog);
    });
    timer->start(1);
    return timer;
  }
  static void PressOk(Form& dialog) { dialog.Find<QPushButton>("bbtnOk")->click(); }
};
