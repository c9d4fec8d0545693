#pragma once

#include "windows/data_entry.h"

// Rows for what a company paid out. Each has either one distribution, or up to four in a panel of their own: the
// columns of the four end in 1 to 4, and DIV says "Y". `lines` is what each of the four has, its columns without their
// digit.

/// The four below one another, each with a button that empties it. `sums` stand below them.
Field DistributionLines(const FieldList& lines, const QStringList& sums = {});
/// Empties one of the four; `number` is the end of its button's name.
void EmptyDistribution(Row& row, const FieldList& lines, const QString& number);
/// The sum of the four; "NETT" adds up NETT1 to NETT4.
double SumOfDistributions(const Row& row, const QString& line);
/// Columns of the row, each with that of its lines.
using ColumnPairs = std::vector<std::pair<QString, QString>>;
/// The tick for several distributions was set or taken away. With it the only one so far becomes the first of the
/// lines. Without it the row takes over from the first, when that is the only one again, what isn't `addedUp` in it,
/// such as the date: else the next tick would bring back what was corrected. Where other lines have an `amount`, all
/// stays as it is; so does a date or number of shares that only one of the two has.
void FollowTick(Row& row, bool hasSeveral, const QString& amount, const ColumnPairs& addedUp,
                const ColumnPairs& others);
/// Whether a column belongs to one of the four.
inline bool IsOfDistribution(const QString& column) { return column.back().isDigit(); }

struct DividendColumns {
  QString company;
  QString date;  // of the only distribution
  QString net;
  FieldList lines;
  QString panel;
};

/// An entry window that looks up what quoted companies paid out.
class DividendEntry : public TfrmDataEntry {
 protected:
  DividendEntry(const EntrySpec& spec, const DividendColumns& columns) : TfrmDataEntry(spec), columns_(columns) {}

  /// The net amount of a dividend on so many shares.
  virtual double NetOf(const Row& dividend, double shares) const = 0;
  /// Takes a dividend over as the only distribution, or as the one with this number.
  virtual void Fill(Row& row, const Row& dividend, const QString& number);

  void FormCreate() override;
  void Changed(const QString& column, Row& row) override;
  void Entered(const QString& column) override;
  void Clicked(const QString& button) override;

 private:
  /// The net of a single distribution, by the only dividend of the year or the one of its date.
  void RefillNet(Row& row);

  const DividendColumns& columns_;
  bool isFilling_ = false;
};
