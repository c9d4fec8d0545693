#pragma once

#include "practice/reports/practice_rows.h"
#include "reports/frame/report_layout.h"
#include "windows/report_questions.h"

/// A report over the practice whose lines begin with a client's reference and name.
class PracticeList : public TFRMREPORTLAYOUT {
 public:
  struct Layout {
    QString title{};
    QString heading{};                   // whose clients or which dates
    QStringList notes{};                 // lines under the heading
    std::vector<PrintColumn> columns{};  // behind reference and name
    const char* referenceCaption = "Ref No.";
    const char* nameCaption = "Client Name";
    bool landscape = false;
    bool clientsHeadLines = false;  // reference and name stand above the client's lines, not in columns
    QString footnote{};             // on every page
  };
  explicit PracticeList(const Layout& layout);

  void Add(const ::Row& client, PrintTexts texts);
  /// A further line of the last one, from the name's column on.
  void Below(PrintTexts texts);
  /// The preview, or the message that there is nothing to list.
  void ShowList() const;

 private:
  bool clientsHeadLines_;
  std::optional<QString> lastClient_;
};

inline PrintColumn AmountColumn(const QString& caption, const QString& over = {}) {
  return {caption, Place::Decimal, over};
}

/// "Business Name: Walsh Farm" across so many columns; empty without a value.
PrintText Labelled(const QString& label, const QString& value, int columns = 1);
/// Two decimals; an empty column stays empty.
inline QString TwoDecimals(const Value& amount) { return Mask("0.00").Text(amount); }
/// As short as it can be: 300, 1234.5.
inline QString Shortest(const Value& amount) { return Mask("#").Text(amount); }
/// With the symbol of the tax year's currency.
QString WithCurrency(const QString& taxYear, double amount, const Mask& mask = "0.00");
/// Of the selected year: "2004", "1999/2000".
QString YearInTitle();

/// Columns of a row as they are.
PrintTexts TextsOf(const Row& row, const std::vector<const char*>& columns);
PrintTexts operator+(PrintTexts texts, const PrintTexts& more);
inline const std::vector<const char*> kStaffInitials{"PART_INIT", "MAN_INIT", "SEN_INIT"};

// The prompts of reports that have one question.
Questions AskReportBy(void (*print)(const ReportBy&), ReportByQuestion::Style style = ReportByQuestion::Plain);
Questions AskYear(void (*print)(const QString& taxYear), const QString& note = {});
