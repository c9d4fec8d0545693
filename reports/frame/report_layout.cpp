/*
 * Builds what surrounds the lines of a report: the band above them and the version line below.
 * Frame turns a ReportHead into a PageFrame, with one helper for each kind of band that has
 * something to say about a client, a business or the practice. StartPages hands that frame to the
 * ReportWriter, callers then write their lines, and Show or Preview finishes the report and passes
 * it on. Client, practice and year come from the global session, so they must be selected before
 * the pages start.
 */
#include "reports/frame/report_layout.h"

#include "common/settings.h"
#include "common/version.h"
#include "platform/forms/action_class.h"
#include "platform/forms/messages.h"
#include "platform/print/printing.h"

namespace {
PrintText Caption(const QString& text) { return {text, 1, Look::Quiet}; }
PrintText Strong(const QString& text) { return {text, 1, Look::Strong}; }

/// Two columns of facts side by side: captions and what they name.
void AddSideBySide(PrintFlow& head, const ReportFacts& left, const ReportFacts& right) {
  head.Columns({{"", Place::Left, "", true}, {""}, {"", Place::Left, "", true}, {"", Place::Left, "", true}});
  // The shorter list is filled up with empty pairs: 3 facts at the left beside 5 at the right give
  // 5 rows, the last two with an empty left half.
  for (size_t i = 0; i < std::max(left.size(), right.size()); ++i) {
    const auto one = i < left.size() ? left[i] : std::pair<QString, QString>();
    const auto other = i < right.size() ? right[i] : std::pair<QString, QString>();
    head.Row({Caption(one.first), one.second, Caption(other.first), other.second});
  }
}

void AddHeading(PrintFlow& head, const PrintText& left, const PrintText& right) {
  head.Columns({{""}, {"", Place::Right, "", true}});
  head.Row({left, right});
}

ReportFacts NameAndAddress(const Row& client) {
  return Joined({ReportFacts{{"Client Name:", client.Text("NAME")}},
                 AddressFacts("Address:", client, {"ADDRESS", "ADDRESS2", "ADDRESS3", "ADDRESS4"})});
}

void AddClient(PrintFlow& head, const ReportHead& about) {
  const Row client = ClientOfReport();
  const ReportFacts references = {{"Client Reference:", client.Text("REF_NO")},
                                  {"Tax Reference:", client.Text("TAXNO")}};
  AddHeading(head, Strong(about.heading), Strong(about.schedule));
  AddSideBySide(head, NameAndAddress(client), Joined({references, about.facts}));
}

void AddBusiness(PrintFlow& head, const ReportHead& about) {
  const Row client = ClientOfReport(), practice = PracticeOfReport();
  const ReportFacts year = {
      {"Tax Year:", YearOfReport().code}, {"Tax No:", client.Text("TAXNO")}, {"Practice:", practice.Text("PRACTICE")}};
  const ReportFacts address = AddressFacts("Address:", practice, {"PRACTAD1", "PRACTAD2", "PRACTAD3"});
  const ReportFacts telephone = {{"Practice Tel:", practice.Text("PRACTPHONE")}};
  const ReportFacts reference = {{"Client Ref:", client.Text("REF_NO")}};
  const ReportFacts company = {{"Company:", session.CurrentBusinessName}};
  // Without a heading the whole line goes, the schedule at its right included. BusinessHead()
  // without an argument is such a case.
  if (!about.heading.isEmpty()) AddHeading(head, Strong(about.heading), Strong(about.schedule));
  AddSideBySide(head, Joined({year, address, telephone}),
                Joined({reference, NameAndAddress(client), company, about.facts}));
}

void AddPractice(PrintFlow& head, const ReportHead& about) {
  head.Title(about.title);
  const PrintText today = Caption("Date : " + DateToText(QDate::currentDate()));
  // The date shares the line of the heading when there is one, and otherwise gets a right-aligned
  // column to itself.
  if (about.heading.isEmpty()) {
    head.Columns({{"", Place::Right}});
    head.Row({today});
  } else {
    AddHeading(head, Strong(about.heading), today);
  }
  if (!about.facts.empty()) AddSideBySide(head, about.facts, {});
  head.Row({""});
}

PageFrame Frame(const ReportHead& about) {
  PageFrame frame{.landscape = about.landscape};
  frame.head.Columns({{""}, {"", Place::Right, "", true}, {"", Place::Right, "", true}});
  frame.head.Row({Strong(session.PracticeName), session.PracticeTAIN, Caption("Page: " + kPageNumber)});
  frame.head.Rule();
  // FirstPage and None add nothing here. The client of FirstPage is written by StartPages, because
  // whatever goes into the frame's head comes back on every page.
  if (about.client == ClientBand::EveryPage) AddClient(frame.head, about);
  if (about.client == ClientBand::Business) AddBusiness(frame.head, about);
  if (about.client == ClientBand::Practice) AddPractice(frame.head, about);
  // The foot is called after this function has returned, so it takes a copy of the totals function
  // and no reference to the head. The totals must come before Columns: they stand in the columns
  // of the rows above, which the single column of the version line replaces.
  frame.foot = [pageTotals = about.pageTotals](PrintFlow& foot, const std::vector<double>& amounts) {
    if (pageTotals) pageTotals(foot, amounts);
    foot.Columns({{""}});
    foot.Note({QString("Orvo Personal Nimbra Version ") + kVersion + (session.DBReadOnly ? " READ-ONLY" : "")});
  };
  return frame;
}

QString PaperBin() { return Settings::kPrinterTray.Text(); }
}  // namespace

ReportFacts AddressFacts(const QString& caption, const Row& row, std::initializer_list<const char*> columns) {
  ReportFacts facts;
  // The caption goes to the first column that holds something, not to the first one named: with
  // ADDRESS empty and ADDRESS2 filled it stands beside ADDRESS2.
  for (const char* column : columns)
    if (!row.IsEmpty(column)) facts.emplace_back(facts.empty() ? caption : QString(), row.Text(column));
  // At least one fact comes back, so the caption is printed even for an address without lines.
  if (facts.empty()) facts.emplace_back(caption, QString());
  return facts;
}

ReportFacts Joined(std::initializer_list<ReportFacts> lists) {
  ReportFacts all;
  for (const ReportFacts& facts : lists) all.insert(all.end(), facts.begin(), facts.end());
  return all;
}

ReportHead IncomeHead(const QString& schedule) {
  return {.schedule = schedule, .heading = "Income For Period Ended " + YearOfReport().endText};
}

ReportHead BusinessHead(const QString& heading) { return {.heading = heading, .client = ClientBand::Business}; }

ReportHead PracticeHead(const QString& title, const QString& secondLine, const ReportFacts& facts) {
  return {.heading = secondLine, .client = ClientBand::Practice, .facts = facts, .title = title};
}

TFRMREPORTLAYOUT::TFRMREPORTLAYOUT(const QString& caption, const ReportHead& head) : ReportWriter(caption) {
  StartPages(head);
}

void TFRMREPORTLAYOUT::StartPages(const ReportHead& head) {
  // A practice head leaves the text as it was, which is empty for a report that begins with one.
  if (head.client != ClientBand::Practice) about_ = session.CurrentRefNo + ' ' + session.CurrentTaxYear;
  // The pages have to be started first, because the client of FirstPage is then written into the
  // report itself, like any other line, and so appears once.
  ReportWriter::StartPages(Frame(head));
  if (head.client == ClientBand::FirstPage) AddClient(*this, head);
}

void TFRMREPORTLAYOUT::Show(const QString& bin) const {
  const QString tray = bin.isEmpty() ? PaperBin() : bin;
  if (session.BatchPrinting)
    PrintDirectly(Finish(), tray);
  else
    ShowPreview(Finish(), tray, about_);
}

void TFRMREPORTLAYOUT::Preview() const { ShowPreview(Finish(), PaperBin(), about_); }

void TFRMREPORTLAYOUT::TellNoData(const QString& text) {
  if (!session.BatchPrinting) ShowError(text);
}

ReportClass::ReportClass(const char* className, std::function<void()> report) {
  // The ActionClass is a temporary and ReportClass has no members, so the report passes on in this
  // one statement; the static object in a report's file serves to run it at start-up.
  ActionClass(className, std::move(report));
}
