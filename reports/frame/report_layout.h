#pragma once

#include "common/session.h"
#include "platform/print/writer.h"

/// Captions and what they name: "Exchange Rate:", "0.7200".
using ReportFacts = std::vector<std::pair<QString, QString>>;

enum class ClientBand { EveryPage, FirstPage, None };

/// What stands above the lines of a report on every page.
struct ReportHead {
  QString schedule = {};  // "Schedule 11.6A"
  QString heading = "For Period Ended " + session.TaxYearEndText;
  ClientBand client = ClientBand::EveryPage;  // heading, schedule, name, address and references
  bool landscape = false;
  ReportFacts facts = {};  // more in the client's band
  /// Lines at the foot of each page, with the amounts of the rows on it.
  std::function<void(PrintFlow& foot, const std::vector<double>& amounts)> pageTotals = {};
};

// What a report says when it has nothing to show; which of the two is a report's own choice.
inline constexpr const char* kNoData = "No Data on File for this Client. Press any key to continue.";
inline constexpr const char* kNoRelevantData = "No Relevant Data on File for this Report";

/// The layout of every report: the practice and the client above, the program's version below. A report is written line
/// by line and then shown, or printed while a set of reports is being printed.
class TFRMREPORTLAYOUT : public ReportWriter {
 public:
  explicit TFRMREPORTLAYOUT(const QString& caption, const ReportHead& head = {});

  /// What follows starts on a new page under another head.
  void StartPages(const ReportHead& head);
  void Show() const;

  /// Tells that there is nothing to report, unless a set of reports is being printed.
  static void TellNoData(const QString& text = kNoData);
};

/// Registers a report under its class name, for menus and dialogs. OpenForm runs it:
///   static const ReportClass kClass("TFRMREPCHILDREN", PrintChildren);
struct ReportClass {
  ReportClass(const char* className, std::function<void()> report);
};
