#include "ledgerlink/trades.h"

#include "common/edition.h"
#include "common/tax_years.h"
#include "common/trade_rows.h"
#include "platform/fail.h"
#include "platform/tables/database.h"

namespace {

Column ColumnOf(const QString& database, const char* table, const char* column) {
  const ColumnList columns = DatabaseAt(database)->ColumnsOf(table);
  return (*columns)[columns->At(column)];
}

QString AsHeld(const QString& database, const char* table, const char* column, const QString& text) {
  return FitTo(ColumnOf(database, table, column), text).Text();
}

/// An address that was typed stays where the package has none.
void SetAddress(TOrvoQuery& row, const QStringList& columns, const QStringList& address) {
  if (address.join("").isEmpty()) return;
  for (int line = 0; line < columns.size(); ++line) row.Set(columns[line], address[line]);
}

bool HasAccountsTo(QDate end, const QString& code, const std::vector<TAPTradeRec>& periods) {
  return std::ranges::any_of(periods, [&](const TAPTradeRec& one) { return one.Code() == code && one.End() == end; });
}

/// A name that can't be read may be the same: a second trade is seen, a loss that moved isn't.
bool MayHaveName(const TAPTradeRec& one, const LinkedTrade& trade) try {
  return AsTradeName(trade.client.database, one.Name()) == trade.name;
} catch (const std::exception&) {
  return true;
}

/// Whose a trade of that name is among the package's clients; "" when nothing tells. Users type codes of their own:
/// then the day of its accounts decides, unless both the imported client and another one have accounts to it.
QString OwnerOf(const Row& held, const LinkedTrade& trade, const QString& code,
                const std::vector<TAPTradeRec>& periods) {
  const QString typed = held.Text("COMP_REF");
  if (typed == code) return code;  // without a look at every client's name, which takes time
  const QDate end = held.Date("YEAR_END");
  QString other;
  for (const TAPTradeRec& one : periods) {
    const bool isCoded = one.Code() == typed, isOther = one.Code() != code && one.End() == end;
    if (!(isCoded || isOther) || !MayHaveName(one, trade)) continue;
    if (isCoded) return typed;
    other = one.Code();
  }
  if (!HasAccountsTo(end, code, periods)) return other;
  return other.isEmpty() ? code : "";
}

/// Somebody with two trades is two clients of the package under one name. A business is known by its name, so the first
/// keeps it, and the second has its code behind it, also where both were on file under one name.
void NameAmongNamesakes(LinkedTrade& trade, const QString& code, const std::vector<TAPTradeRec>& periods) {
  const auto withCode = [&, width = ColumnOf(trade.client.database, "TRADE", "COMP_NAM").width](const QString& owner) {
    return trade.name.left(width - 1 - int(owner.size())).trimmed() + ' ' + owner;
  };
  const bool isSecond = std::ranges::any_of(trade.client.Rows("TRADE"),
                                            [&](const Row& held) { return held.Text("COMP_NAM") == withCode(code); });
  QString first;
  QStringList parted, others;
  for (const OrvoQueryPtr rows = trade.client.OpenLive("TRADE"); !rows->Eof(); rows->Next()) {
    const Row held = rows->Current();
    if (held.Text("COMP_NAM") != trade.name) continue;
    const QString owner = OwnerOf(held, trade, code, periods);
    if (owner.isEmpty()) continue;
    const bool isCoded = owner == held.Text("COMP_REF"), isOwn = owner == code;
    if (!isOwn) others << owner;
    if (first.isEmpty() && !(isOwn && isSecond)) first = owner;
    // Of a firm, only the first row may have the package's code.
    const bool isKnown = isCoded || parted.contains(owner) || (isOwn && !isSecond);
    if (owner == first || !isKnown) continue;
    rows->Edit();
    rows->Set("COMP_NAM", withCode(owner));
    rows->Post();
    parted << owner;
  }
  others.removeDuplicates();
  if (!parted.isEmpty()) trade.namesakes = others;
  if (isSecond || (!first.isEmpty() && first != code)) trade.name = withCode(code);
}

/// Whether a trade's accounts are those of the tax year before. The carry forward leaves their date when they end in
/// the new year, but no figures: with some, they serve both years, and stay beside another period of this one.
bool HasLastYearsAccounts(const Row& held, const LinkedTrade& trade) {
  const ClientYear& client = trade.client;
  TTaxYearTable years;
  Init_TaxYears(client.database, client.taxYear, years);
  if (held.Integer("ACCID") > 0 && trade.end <= years.Selected().END_DATE) return false;
  return OpenTableRows("TRADE",
                       {{"REF_NO", client.refNo},
                        {"YEAR", years[TTaxYearTable::kSelected - 1].TAX_YEAR},
                        {"COMP_REF", held.Get("COMP_REF")},
                        {"YEAR_END", held.Get("YEAR_END")}},
                       client.database)
             ->RecordCount() > 0;
}

/// A trade that was carried forward expects its accounts on last year's day. When they end on another one, its rows
/// take the period over: a firm of both spouses has two. Of two periods in a year only one moves.
void MoveToPeriod(const LinkedTrade& trade, const TAPTradeRec& period, const std::vector<TAPTradeRec>& periods) {
  if (trade.OpenTrade()->RecordCount() > 0) return;
  const ClientYear& client = trade.client;
  const OrvoQueryPtr rows = OpenTableRows(
      "TRADE",
      {{"REF_NO", client.refNo}, {"YEAR", client.taxYear}, {"COMP_NAM", trade.name}, {"COMP_REF", period.Code()}},
      client.database, true);
  for (QDate expected; !rows->Eof(); rows->Next()) {
    const QDate end = rows->FieldByName("YEAR_END").Date();
    const bool isExpected = expected.isValid() ? end == expected
                                               : !HasAccountsTo(end, period.Code(), periods) ||
                                                     HasLastYearsAccounts(rows->Current(), trade);
    if (!isExpected) continue;
    expected = end;
    rows->Edit();
    rows->Set("YR_BEGIN", period.Start());
    rows->Set("YEAR_END", period.End());
    rows->Post();
  }
}

void ImportTradePersonal(const LinkedTrade& trade, const TAPTradeRec& period) {
  const OrvoQueryPtr row = trade.OpenTrade();
  const bool isNew = row->RecordCount() == 0;
  row->Edit();
  if (isNew) {
    SetTradeDefaults(row->LiveRows().Buffer());
    row->Set("TYPE", "Unknown");
    row->Set("SELF", "Self");
  }
  row->Set("COMP_REF", period.Code());
  row->Set("YR_BEGIN", period.Start());
  SetAddress(*row, {"AD1", "AD2", "AD3"}, period.Address());
  row->Post();

  for (const QString& table : kProfitTables) {
    const OrvoQueryPtr profit = trade.OpenProfitRow(table);
    if (profit->RecordCount() > 0) continue;
    profit->Insert();
    profit->Post();
  }
  MarkTradesOnFile(trade.client);
}

void ImportCompany(const QString& database, const TAPTradeRec& period) {
  if (AsHeld(database, "GENINFO", "REF_NO", period.Code()) != period.Code()) {
    Fail("The code " + period.Code() + " is too long for a client's reference.");
  }
  const OrvoQueryPtr company = OpenTableRows("GENINFO", {{"REF_NO", period.Code()}}, database, true);
  company->Edit();
  company->Set("COMP_NAM", period.Name());
  SetAddress(*company, {"ADDRESS", "ADDRESS2", "ADDRESS3"}, period.Address());
  company->Post();
}

/// A company has no tax years: YEAR numbers the periods of all companies.
ClientYear ImportTradeCorporate(const QString& database, const TAPTradeRec& period) {
  ImportCompany(database, period);
  const OrvoQueryPtr last = OpenSQLQuery("select max(cast(YEAR as integer)) as NUMBER from TRADE", database);
  const OrvoQueryPtr row =
      OpenTableRows("TRADE", {{"REF_NO", period.Code()}, {"YEAR_END", period.End()}}, database, true);
  const bool isNew = row->RecordCount() == 0;
  const QString number =
      isNew ? QString::number(last->FieldByName("NUMBER").Integer() + 1) : row->Current().Text("YEAR");
  row->Edit();
  if (isNew) row->Set("TYPE", "Unknown");
  row->Set("YEAR", number);
  row->Set("COMP_NAM", period.Name());
  row->Set("YR_BEGIN", period.Start());
  row->Post();
  return {period.Code(), number, database};
}

}  // namespace

OrvoQueryPtr LinkedTrade::OpenTrade() const {
  return OpenTableRows("TRADE",
                       {{"REF_NO", client.refNo}, {"YEAR", client.taxYear}, {"COMP_NAM", name}, {"YEAR_END", end}},
                       client.database, true);
}

OrvoQueryPtr LinkedTrade::OpenProfitRow(const QString& table) const {
  return OpenTableRows(table, {{"REF_NO", client.refNo}, {"YEAR", client.taxYear}, {"COMP_NAM", name}}, client.database,
                       true);
}

QString AsTradeName(const QString& database, const QString& name) {
  return AsHeld(database, "TRADE", "COMP_NAM", name);
}

LinkedTrade ImportTrade(const ClientYear& client, const TAPTradeRec& period, const std::vector<TAPTradeRec>& periods) {
  LinkedTrade trade{client, AsTradeName(client.database, period.Name()), period.End()};
  if (trade.name.isEmpty()) Fail("The package has no name for the client " + period.Code() + '.');
  if (!period.Start().isValid() || !period.End().isValid()) {
    Fail("The package lacks the beginning or the end of this period of " + period.Code() + '.');
  }
  DatabaseAt(client.database)->Together([&] {
    if (IsCorporationEdition()) {
      trade.client = ImportTradeCorporate(client.database, period);
    } else {
      NameAmongNamesakes(trade, period.Code(), periods);
      MoveToPeriod(trade, period, periods);
      ImportTradePersonal(trade, period);
    }
  });
  return trade;
}
