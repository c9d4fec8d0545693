#include "reports/frame/report_layout.h"

#include "common/orvo_query.h"
#include "platform/files/ini.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"

namespace {
PrintText Caption(const QString& text) { return {text, 1, Look::Quiet}; }
PrintText Strong(const QString& text) { return {text, 1, Look::Strong}; }

/// Two columns of facts side by side: captions and what they name.
void AddClient(PrintFlow& head, const ReportHead& about) {
  const auto client = OpenTableRows("GENINFO", {{"REF_NO", session.CurrentRefNo}}, session.DBConnectStr);
  const auto field = [&](const char* column) { return client->FieldByName(column).Text(); };
  ReportFacts left = {{"Client Name:", field("NAME")}, {"Address:", field("ADDRESS")}};
  for (const char* line : {"ADDRESS2", "ADDRESS3", "ADDRESS4"})
    if (!field(line).isEmpty()) left.emplace_back("", field(line));
  ReportFacts right = {{"Client Reference:", field("REF_NO")}, {"Tax Reference:", field("TAXNO")}};
  right.insert(right.end(), about.facts.begin(), about.facts.end());

  head.Columns({{""}, {"", Place::Right, "", true}});
  head.Row({Strong(about.heading), Strong(about.schedule)});
  head.Columns({{"", Place::Left, "", true}, {""}, {"", Place::Left, "", true}, {"", Place::Left, "", true}});
  for (size_t i = 0; i < std::max(left.size(), right.size()); ++i) {
    const auto one = i < left.size() ? left[i] : std::pair<QString, QString>();
    const auto other = i < right.size() ? right[i] : std::pair<QString, QString>();
    head.Row({Caption(one.first), one.second, Caption(other.first), other.second});
  }
}

PageFrame Frame(const ReportHead& about) {
  PageFrame frame{.landscape = about.landscape};
  frame.head.Columns({{""}, {"", Place::Right, "", true}, {"", Place::Right, "", true}});
  frame.head.Row({Strong(session.PracticeName), session.PracticeTAIN, Caption("Page: " + kPageNumber)});
  frame.head.Rule();
  if (about.client == ClientBand::EveryPage) AddClient(frame.head, about);
  frame.foot = [pageTotals = about.pageTotals](PrintFlow& foot, const std::vector<double>& amounts) {
    if (pageTotals) pageTotals(foot, amounts);
    foot.Columns({{""}});
    foot.Note({QString("Orvo Personal Nimbra Version 10.0.0.11") + (session.DBReadOnly ? " READ-ONLY" : "")});
  };
  return frame;
}
}  // namespace

TFRMREPORTLAYOUT::TFRMREPORTLAYOUT(const QString& caption, const ReportHead& head) : ReportWriter(caption) {
  StartPages(head);
}

void TFRMREPORTLAYOUT::StartPages(const ReportHead& head) {
  ReportWriter::StartPages(Frame(head));
  if (head.client == ClientBand::FirstPage) AddClient(*this, head);
}

void TFRMREPORTLAYOUT::Show() const {
  const QString tray = IniFile("vemo.ini").Read("Printer", "Tray", "First");
  if (session.BatchPrinting)
    PrintDirectly(Finish(), tray);
  else
    ShowPreview(Finish(), tray);
}

void TFRMREPORTLAYOUT::TellNoData(const QString& text) {
  if (!session.BatchPrinting) ShowError(text);
}

ReportClass::ReportClass(const char* className, std::function<void()> report) {
  RegisterForm(className, [report = std::move(report)]() -> std::unique_ptr<Form> {
    try {
      report();
    } catch (const std::exception& fault) {
      ShowError(QString::fromUtf8(fault.what()));
    }
    return nullptr;
  });
}
