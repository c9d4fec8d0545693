/*
 * Turns the rows of a table into a printed schedule with totals. ScheduleReport::Run fetches the
 * rows, opens the layout and passes each row to a ScheduleSheet or to the report's own hook; the
 * totals come last, from what the sheet has summed up. A sheet keeps two lists of different
 * length: columns_ as the report declares them, and printed_ with one to three entries for each of
 * those. Amounts follow columns_, with the client's at 2 * i and the spouse's at 2 * i + 1. The
 * sheet refers to its PrintFlow without owning it, so the flow must outlive it.
 */
#include "reports/frame/schedule_report.h"

namespace {
bool HasTotal(const ReportColumn& column) { return column.split != Split::None; }
// Relies on the order of the enum: whatever follows SelfSpouse counts as split by person.
bool IsSplit(const ReportColumn& column) { return column.split >= Split::SelfSpouse; }

std::vector<ReportColumn> OfThisYear(std::vector<ReportColumn> columns) {
  const int year = YearOfReport().yr1;
  // Both limits are inclusive, so a column From(2001) is printed for the year that starts in 2001.
  std::erase_if(columns, [&](const ReportColumn& one) { return year > one.lastYear || year < one.firstYear; });
  return columns;
}

QString InCurrency(QString caption) {
  return caption.replace("{Currency}", YearOfReport().currency.CurrencyName)
      .replace("{Symbol}", YearOfReport().currency.CurrencySymbol);
}
}  // namespace

bool IsClients(const Row& row) {
  const bool namesOwner = row.TheColumns() && row.TheColumns()->Find("SELF") >= 0;
  // The comparison is exact: in a table that has the column, an empty SELF makes the row the
  // spouse's.
  return !namesOwner || row.Text("SELF") == "Self";
}

Row CopyToPrint(const Row& row) {
  if (!row.TheColumns()) return row;
  std::vector<Column> columns = row.TheColumns()->All();
  // Only the name is kept and the order doesn't change, so the values can be copied by place
  // below.
  for (Column& column : columns) column = {.name = column.name, .type = 0};
  Row copy(std::make_shared<const Columns>(std::move(columns)));
  for (int place = 0; place < copy.TheColumns()->Count(); ++place) copy.Set(place, row.Get(place));
  return copy;
}

Row PaymentOf(const Row& row, int number, std::initializer_list<std::pair<const char*, const char*>> columns) {
  Row payment = CopyToPrint(row);
  // Read from the original row, so that no pair picks up what an earlier pair has already
  // replaced.
  for (const auto& [column, numbered] : columns) payment.Set(column, row.Get(numbered + QString::number(number)));
  return payment;
}

// The members are initialised in the order of their declaration. The columns must be reduced to
// this year's before the totals are sized by them, and the subtotals copy that size.
ScheduleSheet::ScheduleSheet(PrintFlow& report, std::vector<ReportColumn> columns, bool (*isClients)(const Row&))
    : report_(report),
      columns_(OfThisYear(std::move(columns))),
      isClients_(isClients),
      totals_(2 * columns_.size()),
      subtotals_(totals_) {
  for (const ReportColumn& column : columns_) masks_.emplace_back(column.mask);
  std::vector<PrintColumn> heads;
  // Both lists grow together, so the texts of a row, made in the order of printed_, fall under
  // their own headings.
  const auto add = [&](size_t column, Whose whose, const QString& caption, const QString& over) {
    printed_.push_back({column, whose});
    heads.push_back({InCurrency(caption), *columns_[column].mask ? Place::Decimal : Place::Left, over});
  };
  for (size_t i = 0; i < columns_.size(); ++i) {
    if (!IsSplit(columns_[i])) {
      add(i, AsPrinted, columns_[i].caption, columns_[i].over);
      continue;
    }
    size_t end = i + 1;
    while (end < columns_.size() && IsSplit(columns_[end])) ++end;
    const bool alone = end == i + 1;
    // Split columns that stand together are printed person by person: Gross and Tax give Gross and
    // Tax under "Self", then Gross and Tax under "Spouse". A column that stands alone turns this
    // round, with the persons as headings below its caption.
    for (const auto& [whose, name] : {std::pair(Self, "Self"), {Spouse, "Spouse"}, {Both, "Total"}})
      for (size_t one = i; one < end; ++one)
        if (whose != Both || columns_[one].split == Split::SelfSpouseTotal)
          add(one, whose, alone ? name : columns_[one].caption, alone ? columns_[one].caption : name);
    i = end - 1;
  }
  report_.Columns(std::move(heads));
}

ScheduleSheet::Amounts ScheduleSheet::AmountsOf(const Row& row) const {
  Amounts amounts(totals_.size());
  const bool isSpouses = !isClients_(row);
  // The flag serves as an offset of 0 or 1: a spouse's amount in column 3 goes to place 7, and
  // place 6 stays 0.
  for (size_t i = 0; i < columns_.size(); ++i)
    if (HasTotal(columns_[i])) amounts[2 * i + isSpouses] = columns_[i].shown(row).Number();
  return amounts;
}

double ScheduleSheet::AmountIn(const Amounts& amounts, size_t column, Whose whose) {
  if (amounts.empty()) return 0;  // of a page without rows
  // Each half is left out only for the other person, so AsPrinted gives the sum of both, as an
  // unsplit column needs.
  return (whose == Spouse ? 0 : amounts[2 * column]) + (whose == Self ? 0 : amounts[2 * column + 1]);
}

PrintTexts ScheduleSheet::TextsOf(const Row& row) const {
  PrintTexts texts;
  for (const auto& [column, whose] : printed_) {
    // The other person's column stays blank instead of showing a zero.
    const bool isShown = whose == AsPrinted || whose == Both || (whose == Self) == isClients_(row);
    texts.push_back(isShown ? masks_[column].Text(columns_[column].shown(row)) : QString());
  }
  return texts;
}

void ScheduleSheet::Add(const Row& row) {
  // The amounts go along with the row so that the foot of the page can add them up. Print passes
  // none, so its rows are in no total, and Count adds to the sheet's totals without putting
  // anything on the page.
  report_.Row(TextsOf(row), AmountsOf(row));
  Count(row);
}

void ScheduleSheet::Print(const Row& row) { report_.Row(TextsOf(row)); }

void ScheduleSheet::Count(const Row& row) {
  const Amounts amounts = AmountsOf(row);
  for (size_t i = 0; i < amounts.size(); ++i) totals_[i] += amounts[i], subtotals_[i] += amounts[i];
}

double ScheduleSheet::Sum(const QString& caption, Whose whose) const {
  const auto found =
      std::ranges::find_if(columns_, [&](const ReportColumn& one) { return HasTotal(one) && one.caption == caption; });
  // Captions are compared as declared, before {Currency} is replaced. A column that was dropped
  // for this year isn't found either and throws.
  if (found == columns_.end()) throw std::logic_error("The sheet has no total of " + caption.toStdString());
  return AmountIn(totals_, found - columns_.begin(), whose);
}

std::vector<double> ScheduleSheet::Sums(Whose whose) const {
  std::vector<double> sums;
  for (size_t i = 0; i < columns_.size(); ++i)
    if (HasTotal(columns_[i])) sums.push_back(AmountIn(totals_, i, whose));
  return sums;
}

PrintTexts ScheduleSheet::Line(const QString& caption, const Amounts& amounts, Whose whose, double rate) const {
  const auto first = std::ranges::find_if(printed_, [&](const Printed& one) { return HasTotal(columns_[one.column]); });
  // The caption spans the columns before the first one with a total. With Source, Description and
  // Date before Gross, it takes three and the amounts follow in their own places.
  PrintTexts texts = {{caption, int(first - printed_.begin())}};
  for (auto one = first; one != printed_.end(); ++one) {
    const size_t i = one->column;
    const double amount = AmountIn(amounts, i, whose == AsPrinted ? one->whose : whose);
    // A converted amount is printed with FormatFixed instead of the column's mask.
    texts.push_back(!HasTotal(columns_[i]) ? QString()
                    : rate == 1            ? masks_[i].Text(amount)
                                           : FormatFixed(amount / rate));
  }
  return texts;
}

void ScheduleSheet::Total(const QString& caption, Whose whose, double rate) {
  report_.Total(Line(caption, totals_, whose, rate));
}

void ScheduleSheet::Note(const QString& caption, Whose whose, double rate) {
  report_.Note(Line(caption, totals_, whose, rate));
}

void ScheduleSheet::Subtotal(const QString& caption) {
  // The subtotals are put back to zero as they are handed over, while the grand totals keep these
  // rows.
  report_.Total(Line(caption, std::exchange(subtotals_, Amounts(totals_.size())), AsPrinted, 1));
}

void ScheduleSheet::Below(const QString& text, const QString& last) {
  PrintTexts texts = {{text, int(printed_.size()) - 1}, last};
  report_.Child(std::move(texts));
}

void ScheduleSheet::WriteTotals(PrintFlow& into, const QString& caption, const Amounts& amounts) const {
  const ReportYear year = YearOfReport();
  into.Total(Line(WithSymbol(caption), amounts, AsPrinted, 1));
  if (HasOtherCurrency()) into.Note(Line(year.currency.EquivalentCaption, amounts, AsPrinted, year.otherRate));
}

void ScheduleSheet::Totals(const QString& caption) { WriteTotals(report_, caption, totals_); }

PageTotals ScheduleSheet::TotalsByPage(std::vector<ReportColumn> columns, const QString& caption) {
  return [columns = std::move(columns), caption](PrintFlow& foot, const Amounts& amounts) {
    PrintFlow unprinted;  // takes the captions: the foot stands in the columns of its page
    // The amounts arrive in pairs for each column, as the sheet of the report counted them. The
    // columns must therefore be the same as that sheet's, or the amounts would land under the
    // wrong headings.
    ScheduleSheet(unprinted, columns).WriteTotals(foot, caption, amounts);
  };
}

void PrintList(PrintFlow& report, const QString& title, const std::vector<Row>& rows,
               std::vector<ReportColumn> columns) {
  if (rows.empty()) return;
  report.Title(title);
  ScheduleSheet sheet(report, std::move(columns));
  for (const Row& row : rows) sheet.Print(row);
}

std::vector<Row> ScheduleReport::Rows() const {
  std::vector<Row> rows = ReportRows(table);
  const auto key = [&](const Row& row) {
    QStringList texts;
    for (const char* column : order) texts << row.Text(column);
    return texts;
  };
  // The keys are texts, compared column by column, so "10" comes before "9". Rows with equal keys
  // stay in the order of entry.
  if (!order.empty()) std::ranges::stable_sort(rows, {}, key);
  return rows;
}

void ScheduleReport::Run() const {
  const std::vector<Row> rows = Rows();
  const ReportHead head{.schedule = schedule,
                        .heading = heading + YearOfReport().endText,
                        .client = client,
                        .landscape = landscape,
                        .facts = facts ? facts() : ReportFacts(),
                        .pageTotals = totalsByPage ? ScheduleSheet::TotalsByPage(columns, totals) : nullptr};
  TFRMREPORTLAYOUT report(title, head);
  report.Title(title);
  ScheduleSheet sheet(report, columns, isClients);
  bool hasRows = false;
  const std::vector<Part> all = {{"", [](const Row&) { return true; }}};
  for (const Part& part : parts.empty() ? all : parts) {
    QString heading = part.heading;
    bool started = false;
    for (const Row& one : rows) {
      if (!part.holds(one)) continue;
      const QString above = group ? group(one) : part.heading;
      // Only a change from the row before prints a heading: groups A, B, A give three, so a
      // grouped report should be sorted by its group. The flag is needed for the first row of a
      // part, whose heading equals the initial one.
      if ((!started || above != heading) && !above.isEmpty()) report.Group(above);
      heading = above;
      started = hasRows = true;
      if (row)
        row(sheet, report, one);
      else
        sheet.Add(one);
    }
  }
  // The report is dropped unshown. With a null noData it goes on and shows its headings and totals
  // without rows.
  if (!hasRows && noData) return report.TellNoData(noData);
  if (total)
    total(sheet);
  else if (!totalsByPage)
    sheet.Totals(totals);
  report.Show();
}

void PrintWithAddress(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Lines({row.Text("AD1"), row.Text("AD2"), row.Text("AD3")});
}

void PrintProperty(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Lines({row.Text("AD2"), row.Text("AD3")});
}

ScheduleReports::ScheduleReports(std::vector<ScheduleReport> reports) {
  // Each report moves into its own closure, which keeps it for as long as the registration does.
  // The class name is a plain pointer that a move leaves intact, so the order in which the
  // arguments are evaluated doesn't matter.
  for (ScheduleReport& report : reports) ReportClass(report.className, [report = std::move(report)] { report.Run(); });
}
