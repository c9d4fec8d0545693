#pragma once

#include "practice/letters/letter.h"

/// Letters about a tax year: twenty fields on the client, the practice, the tax office and the year's tax, for the
/// clients in the order of their surnames. Who is no longer on file gets none.
class TPTLetter : public TLetter {
 public:
  TPTLetter(const QString& database, const QString& taxYear) : database_(database), taxYear_(taxYear) {}
  /// The clients of a batch, named by its table, become the selected ones.
  void SelectBatch(const QString& table);
  void BuildMergeData() override;
  QString Lacking(const QStringList& fields) const override;

 private:
  QString database_;
  QString taxYear_;
  std::map<QString, QStringList> withoutFigure_;  // references, by the field that has none
};
