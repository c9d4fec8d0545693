#pragma once

#include "reports/frame/report_layout.h"

/// How a column counts its rows.
enum class Split {
  None,            // no total
  Sum,             // one column, one total of all rows
  SelfSpouse,      // a column for the client and one for the spouse
  SelfSpouseTotal  // and one for both
};

/// What a column shows of a row: a field of the table, or anything worked out from the row.
class Shown {
 public:
  Shown(const char* field) : of_([field](const Row& row) { return row.Get(field); }) {}
  template <std::invocable<const Row&> Function>
  Shown(Function function) : of_([function](const Row& row) { return Value(function(row)); }) {}
  Value operator()(const Row& row) const { return of_(row); }

 private:
  std::function<Value(const Row&)> of_;
};

/// A column of a schedule report. In captions \n starts a line, {Currency} and {Symbol} are the year's. One split
/// column is headed "Self", "Spouse" and "Total" under its caption, if it has one; several stand person by person,
/// under "Self" and under "Spouse".
struct ReportColumn {
  QString caption;
  Shown shown;
  const char* mask = "";  // of a number, see Mask; "" for texts
  Split split = Split::None;
  const char* over = "";  // a caption over this column and its neighbours
  int firstYear = 0;
  int lastYear = 9999;

  /// Printed only for tax years that start in these years.
  ReportColumn From(int year) && { return firstYear = year, std::move(*this); }
  ReportColumn Until(int year) && { return lastYear = year, std::move(*this); }
};

/// In reports a row is the client's when SELF says exactly "Self", and otherwise the spouse's. Tables
/// without that column are the client's.
bool IsClients(const Row& row);

/// A copy that takes any text and any number of decimals, for figures that are only printed.
Row CopyToPrint(const Row& row);
/// One payment of a row that holds several, as a row of its own: {"DATE", "DIV"} gives payment 2 its DIV2 as DATE.
Row PaymentOf(const Row& row, int number, std::initializer_list<std::pair<const char*, const char*>> columns);

/// The lines of one schedule: rows in their columns, and the totals that they add up to.
class ScheduleSheet {
 public:
  enum Whose { AsPrinted, Self, Spouse, Both };

  /// Starts the columns in the report.
  ScheduleSheet(PrintFlow& report, std::vector<ReportColumn> columns, bool (*isClients)(const Row&) = IsClients);

  /// Prints a row and adds it to the totals.
  void Add(const Row& row);
  void Print(const Row& row);
  void Count(const Row& row);

  /// What the rows have added up to so far in the column with this caption.
  double Sum(const QString& caption, Whose whose = Both) const;
  /// The same of every column that has a total, from left to right.
  std::vector<double> Sums(Whose whose = Both) const;
  /// The totals of the rows since the last subtotal.
  void Subtotal(const QString& caption);
  /// For the head of a report whose sheet has these columns: Totals at the foot of each page, of the rows on it.
  static PageTotals TotalsByPage(std::vector<ReportColumn> columns, const QString& caption);

  /// "Report Totals IR£" and the totals; below them the same in the other currency, for the years that have one.
  void Totals(const QString& caption);
  /// One line of totals, each divided by `rate`: of one person, or as the columns are split.
  void Total(const QString& caption, Whose whose = AsPrinted, double rate = 1);
  /// The same in quieter type, below another.
  void Note(const QString& caption, Whose whose, double rate);
  /// A further line of the row above: texts from the left, and one under the last column.
  void Below(const QString& text, const QString& last = {});

 private:
  struct Printed {
    size_t column;
    Whose whose;
  };
  /// Two for each column: the client's, then the spouse's.
  using Amounts = std::vector<double>;
  Amounts AmountsOf(const Row& row) const;
  static double AmountIn(const Amounts& amounts, size_t column, Whose whose);
  PrintTexts TextsOf(const Row& row) const;
  PrintTexts Line(const QString& caption, const Amounts& amounts, Whose whose, double rate) const;
  void WriteTotals(PrintFlow& into, const QString& caption, const Amounts& amounts) const;

  PrintFlow& report_;
  const std::vector<ReportColumn> columns_;
  bool (*isClients_)(const Row&);
  std::vector<Mask> masks_;
  std::vector<Printed> printed_;
  Amounts totals_, subtotals_;
};

/// A title with rows in their columns; nothing at all when there are no rows.
void PrintList(PrintFlow& report, const QString& title, const std::vector<Row>& rows,
               std::vector<ReportColumn> columns);

/// A working paper on one table of the client's year. What differs from the usual is a hook.
struct ScheduleReport {
  const char* className;
  const char* table;
  const char* schedule;
  const char* title;
  std::vector<ReportColumn> columns;
  const char* heading = "Income For Period Ended ";
  const char* totals = "Report Totals ";
  const char* noData = kNoData;  // nullptr prints the report without rows too
  bool landscape = false;
  ClientBand client = ClientBand::EveryPage;
  /// More about the client, above the rows.
  ReportFacts (*facts)() = nullptr;
  /// Columns by which the rows are sorted; else they come as they were entered.
  std::vector<const char*> order = {};
  /// A heading over rows, printed whenever it changes.
  QString (*group)(const Row& row) = nullptr;
  bool (*isClients)(const Row& row) = IsClients;

  /// The rows in parts, each under its heading; a part without rows isn't printed. A row outside all of them is in no
  /// total.
  struct Part {
    const char* heading;
    bool (*holds)(const Row& row);
  };
  std::vector<Part> parts = {};
  /// Prints a row and its further lines, in place of one line for each row.
  void (*row)(ScheduleSheet& sheet, PrintFlow& report, const Row& row) = nullptr;
  /// Writes the totals, in place of "Report Totals" and the other currency.
  void (*total)(ScheduleSheet& sheet) = nullptr;
  /// The totals stand at the foot of each page, and are those of the rows on it.
  bool totalsByPage = false;

  void Run() const;
  std::vector<Row> Rows() const;
};

// Ways to print a row: with the address of AD1 to AD3 below it, or with AD2 and AD3 where AD1 stands in the first
// column.
void PrintWithAddress(ScheduleSheet& sheet, PrintFlow& report, const Row& row);
void PrintProperty(ScheduleSheet& sheet, PrintFlow& report, const Row& row);

/// Reports that are nothing but their tables:
///   static const ScheduleReports kReports({{.className = ...}, ...});
struct ScheduleReports {
  ScheduleReports(std::vector<ScheduleReport> reports);
};
