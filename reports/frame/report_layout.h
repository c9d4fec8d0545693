#pragma once

#include "platform/print/writer.h"
#include "reports/frame/amounts.h"
#include "reports/frame/report_year.h"

using ReportFacts = PrintFacts;

/// The lines of an address that aren't empty, the first one behind the caption.
ReportFacts AddressFacts(const QString& caption, const Row& row, std::initializer_list<const char*> columns);
ReportFacts Joined(std::initializer_list<ReportFacts> lists);

/// Whom a report is about, below the practice's name.
enum class ClientBand {
  EveryPage,  // the client: heading, schedule, name, address and references
  FirstPage,
  Business,  // tax year, tax number and practice at the left, client and company at the right
  Practice,  // nobody: title, heading, today's date and facts
  None
};

/// Lines at the foot of each page, from the amounts of the rows on it.
using PageTotals = std::function<void(PrintFlow& foot, const std::vector<double>& amounts)>;

/// What stands above the lines of a report on every page.
struct ReportHead {
  QString schedule = {};  // "Schedule 11.6A"
  QString heading = "For Period Ended " + YearOfReport().endText;
  ClientBand client = ClientBand::EveryPage;
  bool landscape = false;
  ReportFacts facts = {};  // more at the right of the band
  PageTotals pageTotals = {};
  QString title = {};  // of a report over the practice
};

/// "Income For Period Ended 31/12/2004" over a schedule.
ReportHead IncomeHead(const QString& schedule);
/// The head of a report on the selected business.
ReportHead BusinessHead(const QString& heading = {});
/// The head of a report over the practice; the second line says whose clients or which dates it covers.
ReportHead PracticeHead(const QString& title, const QString& secondLine = {}, const ReportFacts& facts = {});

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
  /// The preview; the printer while a set of reports is being printed. The paper comes from the workstation's
  /// bin unless one is named.
  void Show(const QString& bin = {}) const;
  /// The preview in every case.
  void Preview() const;

  /// Tells that there is nothing to report, unless a set of reports is being printed.
  static void TellNoData(const QString& text = kNoData);

 private:
  QString about_;  // client and year, for the names of files
};

/// Registers a report under its class name, for menus and dialogs. OpenForm runs it:
///   static const ReportClass kClass("TFRMREPCHILDREN", PrintChildren);
struct ReportClass {
  ReportClass(const char* className, std::function<void()> report);
};
