#pragma once

#include "business/business.h"
#include "platform/word/document.h"

/// The sheet of an adjusted profit computation: lines of 80 characters in a font of fixed pitch. Each full page ends
/// with the profit so far, and the next one begins with it.
class ProfitSheet {
 public:
  /// Writes the heading.
  ProfitSheet(const Business& business, const AccountingYear& year);

  /// The adjusted profit so far. It is changed after the line that changes it has been written.
  double RunningTotal = 0;

  void Blank(int lines = 1);
  void Text(const QString& text);
  void Header(const QString& text);
  /// An amount that ends in column 70.
  void Item(const QString& caption, double amount);
  /// One that ends in column 79, in bold.
  void Result(const QString& caption, double amount);
  /// Charge, private share and what is disallowed, with their heads.
  void ColumnHeads();
  void ThreeColumns(const QString& caption, double charge, double percent, double disallowed);
  /// What an amount is made of, each row's DESC and AMOUNT, and below their rule the amount itself.
  void List(const std::vector<Row>& details, double total);
  /// An item under a rule, on one page with it.
  void Sum(const QString& caption, double amount);
  /// The sum that ends a section, and room below it.
  void Subtotal(double amount);
  void MainRule();
  void ClosingRule();
  /// What follows starts a page when this one is nearly full.
  void KeepRoom();

  WordDocument Document(const QString& font) const;

 private:
  void WriteHeading(const Business& business, const AccountingYear& year);
  void Write(const QByteArray& rtf);
  void Append(const QByteArray& rtf);
  void BreakAbove(int lines);
  void Paginate();

  QByteArray body_;
  int lineCount_ = 0;
  int pageNo_ = 1;
  bool pageIsFull_ = false;  // it is closed only when another line with text comes
};
