#pragma once

#include "common/records.h"
#include "common/row_lists.h"
#include "plugins/engine/form.h"

namespace scanned {

using Rows = std::vector<Row>;
using Values = QList<Value>;

/// Which rows are the client's; all others, joint ones too, count wholly for the spouse.
enum class Owner {
  Exact,         // "Self"
  AnyCase,       // "SELF" and "self" too
  AllButSpouse,  // all but "Spouse"
};
bool IsClients(const Row& row, Owner owner = Owner::Exact);

/// A figure of the client, and the same of the spouse.
struct Couple {
  double self = 0, spouse = 0;

  double Both() const { return self + spouse; }
  bool IsZero() const { return self == 0 && spouse == 0; }
  Couple AtLeast(double limit) const { return {std::max(self, limit), std::max(spouse, limit)}; }
  Couple AtMost(double limit) const { return {std::min(self, limit), std::min(spouse, limit)}; }
  Couple operator+(Couple other) const { return {self + other.self, spouse + other.spouse}; }
  Couple operator-(Couple other) const { return {self - other.self, spouse - other.spouse}; }
  Couple operator/(double rate) const { return {self / rate, spouse / rate}; }
};
Couple SumByPerson(const Rows& rows, const ::Amount& amount, Owner owner = Owner::Exact);

/// Day, month and year; three empty values without a date.
Values PartsOf(QDate date);
/// The first eight characters.
Values LettersOf(const QString& text);
/// Names or lines of an address, with one blank between those that aren't empty.
QString Joined(const QStringList& texts);
QString Joined(const Row& row, const QString& columns);
/// "Y" in any letter case.
bool IsYes(const Row& row, const char* column);

// How an amount is written into a box that holds a text.
using Written = Value (*)(double amount);
Value NoneIfZero(double amount);
Value NoneUnlessPositive(double amount);
Value FixedOrNone(double amount);  // two decimals when it is above 0

/// A panel with lines for some rows. When there are more, its first box refers to a schedule and all others are empty.
struct Listing {
  QStringList lines = {};  // the boxes of each
  QString note = {};
  Schedule schedule = {};
  Values unused = {};  // what a line without a row holds, unless it is empty
};

/// The filling of one page for a client: what it reads, the boxes that it sets and the schedules that it refers to.
/// Nothing is written until Save.
class PageRun {
 public:
  /// An error when the client is not on file. The status is read unless it is given.
  PageRun(const FormYear& form, const ClientYear& ofClient, const TMarStatRec* givenStatus = nullptr);

  const FormYear& form;
  const YearRules& rules;
  const ClientYear client;
  const Row details;  // of GENINFO
  const TMarStatRec status;
  bool returnsToClient = false;  // page 1 bears the client's address, not the practice's

  void Fill(const FormPage& page);
  /// Keeps the boxes that were set in the client's box rows, all or none.
  void Save() const;

  Rows RowsOf(const QString& table, const RowTest& passes = {}) const;
  Couple Sum(const QString& table, const ::Amount& amount, Owner owner = Owner::Exact) const;
  /// The row of TAXINSP; an empty one when the client has no office.
  Row TaxOffice() const;
  /// An error when LIA_PARA has none.
  TLiaParaRec Figures() const;
  Period TaxYear() const;

  // Columns of the box rows: a text is cut to its column, an amount rounded to cents.
  void Set(const QString& box, const Value& value);
  void Set(const QString& boxes, Couple amounts, Written written = nullptr);
  void SetEach(const QString& boxes, const Values& values);
  /// Texts become empty, amounts 0.
  void Clear(const QString& boxes);
  int WidthOf(const QString& box) { return ColumnOf(box).width; }
  // Ticks and texts that only the page shows.
  void Mark(const QString& name, const Value& value) { marks_[name] = value; }
  void MarkEach(const QString& names, const Values& values);
  /// Ticks the first of two boxes, or else the second.
  void MarkYesNo(const QString& names, bool yes) { MarkEach(names, {yes, !yes}); }
  /// A mark, or a box as it was set or is on file. Empty when there is neither.
  Value Get(const QString& name) const;

  void Raise(Schedule schedule, bool isNeeded = true);
  bool IsRaised(Schedule schedule) const { return raised_.contains(schedule); }
  /// The box refers to a schedule when that is needed, and is empty otherwise.
  void Refer(const QString& box, const QString& note, Schedule schedule, bool isNeeded = true);
  using LineOf = std::function<Values(const Row&)>;
  /// False when there are too many rows.
  bool List(const Listing& listing, const Rows& rows, const LineOf& lineOf);
  /// The same with one line for the client and one for the spouse.
  bool ListForEach(const Listing& listing, const Rows& rows, const LineOf& lineOf);
  /// What becomes of a listing with too many rows.
  void Overflow(const Listing& listing);

 private:
  struct BoxRow {
    QString table;
    ColumnList columns;
    Row onFile;
    std::map<QString, Value> set = {};
  };
  BoxRow& RowWith(const QString& box);
  const Column& ColumnOf(const QString& box);

  std::vector<BoxRow> boxRows_;
  std::map<QString, Value> marks_;
  std::set<Schedule> raised_;
};

}  // namespace scanned
