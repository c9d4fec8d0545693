/*
 * Finds the rows of one business by client number, tax year and name, and works out its accounting
 * period from them. Open builds the restricted view, Rows and OnlyRow read through it, and Append
 * writes the same three keys. Year combines the TRADE rows of this tax year with those of the year
 * before, so that shared months can be told apart.
 */
#include "business/business.h"

#include "common/dates.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/tables/database.h"
#include "windows/scope.h"

int AccountingYear::Months() const { return MonthsBetween(start, end); }

Business Business::Selected() {
  RequireSelection(Scope::ClientYear);
  return {session.TheClientYear(), session.CurrentBusinessName};
}

std::unique_ptr<View> Business::Open(const QString& table, std::vector<std::pair<QString, Value>> values) const {
  // The caller's values only narrow the choice further, as the three keys go in every time.
  values.insert(values.begin(), {{"REF_NO", client.refNo}, {"YEAR", client.taxYear}, {"COMP_NAM", name}});
  auto view = std::make_unique<View>(TheDatabase(), table);
  view->Restrict(std::move(values));
  view->SetReadOnly(session.DBReadOnly);
  view->Open();
  return view;
}

std::vector<Row> Business::Rows(const QString& table, std::vector<std::pair<QString, Value>> values) const {
  const auto view = Open(table, std::move(values));
  std::vector<Row> rows;
  for (int i = 0; i < view->RowCount(); ++i) rows.push_back(view->RowAt(i));
  return rows;
}

Row Business::OnlyRow(const QString& table) const {
  const std::vector<Row> rows = Rows(table);
  return rows.empty() ? Row(TheDatabase()->ColumnsOf(table)) : rows.front();
}

void Business::Append(const QString& table, Row row) const {
  // The row is a copy, so one taken from another year or business can be passed and the caller's
  // own stays unchanged.
  row.Set("REF_NO", client.refNo);
  row.Set("YEAR", client.taxYear);
  row.Set("COMP_NAM", name);
  TheDatabase()->Append(table, row);
}

static QDate EndOfAccounts(const Business& business) {
  // Starts unset, which sorts before any date. Without a trade it stays unset.
  QDate end;
  for (const Row& trade : business.Rows("TRADE"))
    end = std::max(end, trade.Date("YEAR_END"));  // a year may have two periods
  return end;
}

static QDate EndOfLastAccounts(const Business& business) {
  TTaxYearTable years;
  Init_TaxYears(business.client.database, business.client.taxYear, years);
  // Looks for the same name a year earlier. If there is none the date is unset, and no month
  // counts as shared.
  return EndOfAccounts({business.client.InYear(years[TTaxYearTable::kSelected - 1].TAX_YEAR), business.name});
}

AccountingYear Business::Year() const {
  if (name.isEmpty()) Fail("Business Not Selected");
  const Row trade = OnlyRow("TRADE");
  // Start and end come from the first trade row. If that period ends on 30 June and a second on 31
  // December, only finalEnd is 31 December.
  const AccountingYear year{trade.Date("YR_BEGIN"), trade.Date("YEAR_END"), client.Yr1(), EndOfLastAccounts(*this),
                            EndOfAccounts(*this)};
  if (!IsDateSet(year.start) || !IsDateSet(year.end)) {
    Fail(QString("%1 has no accounting period in the tax year %2. Enter it under Case I/II Trade or Partnership first.")
             .arg(name, client.taxYear));
  }
  return year;
}
