/*
 * Gathers what one page needs to know of a client and holds what the panels make of it. The
 * constructor settles the client, the status and the rows on file; the panels then read tables and
 * put their results in with Set, Mark and Raise. Values that are set wait beside the row on file,
 * where Get finds them first, until Save stores them. Marks and raised schedules stay in memory.
 */
#include "plugins/engine/page_run.h"

#include "common/box_rows.h"
#include "common/dates.h"
#include "common/numbers.h"
#include "common/tax_years.h"
#include "common/without_spouse.h"
#include "computation/allowances.h"
#include "platform/fail.h"
#include "platform/tables/database.h"

namespace scanned {
namespace {

Row DetailsOf(const ClientYear& client) {
  const OrvoQueryPtr found = OpenTableRows("GENINFO", {{"REF_NO", client.refNo}}, client.database);
  if (found->Eof()) Fail("The client " + client.refNo + " is not on file.");
  return found->Current();
}

void ForEach(const QString& boxes, const Values& values, const std::function<void(const QString&, const Value&)>& put) {
  const QStringList names = NamesOf(boxes);
  // Checked before the first value is put, so that a wrong count changes no box.
  if (names.size() != values.size()) Fail(QString("%1 values don't suit the boxes %2").arg(values.size()).arg(boxes));
  for (qsizetype i = 0; i < names.size(); ++i) put(names[i], values[i]);
}

}  // namespace

bool IsClients(const Row& row, Owner owner) {
  const QString person = row.Text("SELF");
  if (owner == Owner::AllButSpouse) return person != "Spouse";
  // Such a row is the client's even under Owner::Exact.
  if (person == kClientsHalf) return true;
  return person.compare("Self", owner == Owner::Exact ? Qt::CaseSensitive : Qt::CaseInsensitive) == 0;
}

// The other half of a kClientsHalf row goes to nobody: "Self" 100, a half row of 60 and "Spouse"
// 40 give 130 and 40.
Couple SumByPerson(const Rows& rows, const ::Amount& amount, Owner owner) {
  Couple sums;
  for (const Row& row : rows)
    (IsClients(row, owner) ? sums.self : sums.spouse) += amount(row) * (row.Text("SELF") == kClientsHalf ? 0.5 : 1);
  // Amounts that cancel each other leave a trace in binary, and must read as none.
  return {RoundHalfUp(sums.self, 6), RoundHalfUp(sums.spouse, 6)};
}

Values PartsOf(QDate date) { return IsDateSet(date) ? Values{date.day(), date.month(), date.year()} : Values(3); }

Values LettersOf(const QString& text) {
  Values letters;
  // Past the end of the text mid() gives an empty one, so there are eight values for EightBoxes
  // however short the text is.
  for (int place = 0; place < 8; ++place) letters << text.mid(place, 1);
  return letters;
}

// Empty texts leave double blanks in the joined one, which simplified() reduces to one.
QString Joined(const QStringList& texts) { return texts.join(' ').simplified(); }

QString Joined(const Row& row, const QString& columns) {
  QStringList texts;
  for (const QString& column : NamesOf(columns)) texts << row.Text(column);
  return Joined(texts);
}

bool IsYes(const Row& row, const char* column) { return row.Text(column).toUpper() == "Y"; }

Value NoneIfZero(double amount) { return amount == 0 ? Value("None") : Value(amount); }
Value NoneUnlessPositive(double amount) { return NoneIfZero(std::max(amount, 0.0)); }
Value FixedOrNone(double amount) { return amount > 0 ? FormatFixed(amount) : "None"; }

// Members are initialised in the order of their declaration, so `client` must stay before
// `details` and `status`, which are read with it. The form is kept by reference and must outlive
// the run.
PageRun::PageRun(const FormYear& form, const ClientYear& ofClient, const TMarStatRec* givenStatus)
    : form(form),
      rules(form.rules),
      client(ForReturn(ofClient, givenStatus ? *givenStatus : LoadMarStatRec(ofClient))),
      details(DetailsOf(client)),
      status(!givenStatus             ? LoadMarStatRec(client)
             : client.isWithoutSpouse ? WithoutSpouse(*givenStatus)
                                      : *givenStatus) {
  for (const QString& table : form.boxes)
    boxRows_.push_back({table, DatabaseAt(client.database)->ColumnsOf(table), ReadBoxRow(client, table)});
  // A mark goes before any column in Get, so the page shows the number of this client.
  Mark("REF_NO", client.refNo);
}

void PageRun::Fill(const FormPage& page) {
  // Panels run in their order on the page, and a later one can Get what an earlier one has set.
  for (const Panel& panel : page.panels) {
    if (panel.fill) panel.fill(*this);
  }
}

void PageRun::Save() const {
  if (boxRows_.empty()) return;
  DatabaseAt(client.database)->Together([this] {
    for (const BoxRow& row : boxRows_) {
      // A table in which no box was set is left alone.
      if (!row.set.empty()) StoreBoxes(client, row.table, row.set);
    }
  });
}

Rows PageRun::RowsOf(const QString& table, const RowTest& passes) const {
  return passes ? RowsWith(client.Rows(table), passes) : client.Rows(table);
}

Couple PageRun::Sum(const QString& table, const ::Amount& amount, Owner owner) const {
  return SumByPerson(RowsOf(table), amount, owner);
}

Row PageRun::TaxOffice() const {
  if (details.IsEmpty("TI_CODE")) return {};
  return OpenTableRows("TAXINSP", {{"TI_CODE", details.Get("TI_CODE")}}, client.database)->Current();
}

TLiaParaRec PageRun::Figures() const {
  // The return's own year comes first, and the spare year counts only when that has no row. A
  // blank year is passed over.
  for (const QString& year : {client.taxYear, QString(rules.spareFigures)}) {
    if (year.isEmpty()) continue;
    const OrvoQueryPtr figures = OpenTableRows("LIA_PARA", {{"YEAR", year}}, client.database);
    if (!figures->Eof()) return RecordOf<TLiaParaRec>(figures->Current());
  }
  Fail("ERROR: Could not find Standard Rate for year " + client.taxYear + " on LIA_PARA.DBF");
}

Period PageRun::TaxYear() const {
  // A tax year that starts in 1998 runs from 6 April 1998 to 5 April 1999.
  const int first = GetCalendarYearOfTaxYear(client.taxYear);
  return {{first, 4, 6}, {first + 1, 4, 5}};
}

PageRun::BoxRow& PageRun::RowWith(const QString& box) {
  for (BoxRow& row : boxRows_) {
    // When two tables share a column, the first in `form.boxes` gets the value; Get searches in
    // the same order.
    if (row.columns->Find(box) >= 0) return row;
  }
  Fail("The tables " + form.boxes.join(" and ") + " have no column " + box + ". Run the database check.");
}

const Column& PageRun::ColumnOf(const QString& box) {
  const Columns& columns = *RowWith(box).columns;
  return columns[columns.At(box)];
}

// Fitted to the column at once, so that the page shows just what Save will keep.
void PageRun::Set(const QString& box, const Value& value) { RowWith(box).set[box] = FitTo(ColumnOf(box), value); }

void PageRun::Set(const QString& boxes, Couple amounts, Written written) {
  SetEach(boxes,
          written ? Values{written(amounts.self), written(amounts.spouse)} : Values{amounts.self, amounts.spouse});
}

void PageRun::SetEach(const QString& boxes, const Values& values) {
  ForEach(boxes, values, [this](const QString& box, const Value& value) { Set(box, value); });
}

void PageRun::Clear(const QString& boxes) {
  // The blank is itself a set value: it hides what is on file and replaces it on Save.
  for (const QString& box : NamesOf(boxes)) Set(box, ColumnOf(box).type == 'N' ? Value(0) : Value());
}

void PageRun::MarkEach(const QString& names, const Values& values) {
  ForEach(names, values, [this](const QString& name, const Value& value) { Mark(name, value); });
}

Value PageRun::Get(const QString& name) const {
  // A mark wins over a box, and a box set in this run over the one on file. An unknown name is no
  // error here, unlike in Set.
  if (marks_.contains(name)) return marks_.at(name);
  for (const BoxRow& row : boxRows_) {
    if (row.set.contains(name)) return row.set.at(name);
    if (row.columns->Find(name) >= 0) return row.onFile.Get(name);
  }
  return {};
}

void PageRun::Raise(Schedule schedule, bool isNeeded) {
  // Only ever adds, so a panel that doesn't need a schedule can't take back what another has
  // raised.
  if (isNeeded) raised_.insert(schedule);
}

void PageRun::Refer(const QString& box, const QString& note, Schedule schedule, bool isNeeded) {
  // Set even when not needed, so that a note from an earlier filling disappears.
  Set(box, isNeeded ? note : QString());
  Raise(schedule, isNeeded);
}

void PageRun::Overflow(const Listing& listing) {
  // Clearing comes first, as it would otherwise wipe out the note in the first box.
  Clear(listing.lines.join(' '));
  Refer(NamesOf(listing.lines[0])[0], listing.note, listing.schedule);
}

bool PageRun::List(const Listing& listing, const Rows& rows, const LineOf& lineOf) {
  if (std::ssize(rows) > listing.lines.size()) {
    Overflow(listing);
    return false;
  }
  for (qsizetype i = 0; i < listing.lines.size(); ++i) {
    // Two rows on three lines fill the first two, and the third gets `unused`. A line is also
    // cleared when `lineOf` returns nothing for its row.
    const Values values = i < std::ssize(rows) ? lineOf(rows[i]) : listing.unused;
    if (values.isEmpty())
      Clear(listing.lines[i]);
    else
      SetEach(listing.lines[i], values);
  }
  return true;
}

bool PageRun::ListForEach(const Listing& listing, const Rows& rows, const LineOf& lineOf) {
  std::array<Rows, 2> own;
  // Rows that aren't the client's, joint ones among them, compete for the spouse's single line.
  for (const Row& row : rows) own[IsClients(row, Owner::AnyCase) ? 0 : 1].push_back(row);
  // One person with two rows is enough to send the whole listing to the schedule, even if the
  // other has none.
  if (own[0].size() > 1 || own[1].size() > 1) {
    Overflow(listing);
    return false;
  }
  // Each person has at most one row by now, so these calls can't overflow and need no note or
  // schedule.
  for (const int person : {0, 1})
    List({.lines = {listing.lines[person]}, .unused = listing.unused}, own[person], lineOf);
  return true;
}

}  // namespace scanned
