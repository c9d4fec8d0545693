#include "reports/frame/schedule_report.h"

namespace {
bool HasTotal(const ReportColumn& column) { return column.split != Split::None; }
bool IsSplit(const ReportColumn& column) { return column.split >= Split::SelfSpouse; }

QString Format(const QByteArray& mask, double number) {
  return mask == "#" ? NumberToText(number) : FormatFixed(number, mask == "0" ? 0 : 2);
}

QString TextOf(const ReportColumn& column, const Row& row) {
  const Value value = column.shown(row);
  const bool asItIs = !*column.mask || *column.mask == '#' || value.IsEmpty();
  return asItIs ? value.Text() : Format(column.mask, value.Number());
}

std::vector<ReportColumn> OfThisYear(std::vector<ReportColumn> columns) {
  const int year = session.CurrentYR1;
  std::erase_if(columns, [&](const ReportColumn& one) { return year > one.lastYear || year < one.firstYear; });
  return columns;
}

QString InCurrency(QString caption) {
  return caption.replace("{Currency}", session.CurrentCurrency.CurrencyName)
      .replace("{Symbol}", session.CurrentCurrency.CurrencySymbol);
}
}  // namespace

bool IsClients(const Row& row) { return row.Text("SELF") == "Self"; }

Row PaymentOf(const Row& row, int number, std::initializer_list<std::pair<const char*, const char*>> columns) {
  Row payment = row;
  for (const auto& [column, numbered] : columns) payment.Set(column, row.Get(numbered + QString::number(number)));
  return payment;
}

bool HasOtherCurrency() { return session.CurrentYR1 <= 2002; }

QString WithSymbol(const QString& caption) { return caption + session.CurrentCurrency.CurrencySymbol; }

ScheduleSheet::ScheduleSheet(PrintFlow& report, std::vector<ReportColumn> columns, bool (*isClients)(const Row&))
    : report_(report),
      columns_(OfThisYear(std::move(columns))),
      isClients_(isClients),
      self_(columns_.size()),
      spouse_(self_) {
  std::vector<PrintColumn> heads;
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
    for (const auto& [whose, name] : {std::pair(Self, "Self"), {Spouse, "Spouse"}, {Both, "Total"}})
      for (size_t one = i; one < end; ++one)
        if (whose != Both || columns_[one].split == Split::SelfSpouseTotal)
          add(one, whose, alone ? name : columns_[one].caption, alone ? columns_[one].caption : name);
    i = end - 1;
  }
  report_.Columns(std::move(heads));
}

void ScheduleSheet::Add(const Row& row) {
  Print(row);
  Count(row);
}

void ScheduleSheet::Print(const Row& row) {
  const Whose owner = isClients_(row) ? Self : Spouse;
  PrintTexts texts;
  for (const auto& [column, whose] : printed_)
    texts.push_back(whose == AsPrinted || whose == Both || whose == owner ? TextOf(columns_[column], row) : QString());
  report_.Row(std::move(texts));
}

void ScheduleSheet::Count(const Row& row) {
  std::vector<double>& totals = isClients_(row) ? self_ : spouse_;
  for (size_t i = 0; i < columns_.size(); ++i)
    if (HasTotal(columns_[i])) totals[i] += columns_[i].shown(row).Number();
}

PrintTexts ScheduleSheet::Line(const QString& caption, Whose whose, double rate) const {
  const auto first = std::ranges::find_if(printed_, [&](const Printed& one) { return HasTotal(columns_[one.column]); });
  PrintTexts texts = {{caption, int(first - printed_.begin())}};
  for (auto one = first; one != printed_.end(); ++one) {
    const size_t i = one->column;
    const Whose total = whose == AsPrinted ? one->whose : whose;
    const double amount = total == Self ? self_[i] : total == Spouse ? spouse_[i] : self_[i] + spouse_[i];
    const char* mask = rate == 1 ? columns_[i].mask : "0.00";
    texts.push_back(HasTotal(columns_[i]) ? Format(mask, amount / rate) : QString());
  }
  return texts;
}

void ScheduleSheet::Total(const QString& caption, Whose whose, double rate) {
  report_.Total(Line(caption, whose, rate));
}

void ScheduleSheet::Note(const QString& caption, Whose whose, double rate) { report_.Note(Line(caption, whose, rate)); }

void ScheduleSheet::Below(const QString& text, const QString& last) {
  PrintTexts texts = {{text, int(printed_.size()) - 1}, last};
  report_.Child(std::move(texts));
}

void ScheduleSheet::Totals(const QString& caption) {
  Total(WithSymbol(caption));
  if (HasOtherCurrency()) Note(session.CurrentCurrency.EquivalentCaption, AsPrinted, session.CurrencyRate);
}

std::vector<Row> ScheduleReport::Rows() const {
  std::vector<Row> rows;
  const auto query =
      OpenClientYearQuery(table, session.CurrentRefNo, false, session.DBConnectStr, session.CurrentTaxYear);
  for (; !query->Eof(); query->Next()) rows.push_back(query->Current());
  const auto key = [&](const Row& row) {
    QStringList texts;
    for (const char* column : order) texts << row.Text(column);
    return texts;
  };
  if (!order.empty()) std::ranges::stable_sort(rows, {}, key);
  return rows;
}

void ScheduleReport::Run() const {
  const std::vector<Row> rows = Rows();
  const ReportHead head{.schedule = schedule,
                        .heading = heading + session.TaxYearEndText,
                        .client = client,
                        .landscape = landscape,
                        .facts = facts ? facts() : ReportFacts()};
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
      if ((!started || above != heading) && !above.isEmpty()) report.Group(above);
      heading = above;
      started = hasRows = true;
      if (row)
        row(sheet, report, one);
      else
        sheet.Add(one);
    }
  }
  if (!hasRows && noData) return report.TellNoData(noData);
  if (total)
    total(sheet);
  else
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
  for (ScheduleReport& report : reports) ReportClass(report.className, [report = std::move(report)] { report.Run(); });
}
