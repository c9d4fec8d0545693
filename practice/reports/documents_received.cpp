#include "common/tax_years.h"
#include "practice/administration/document_kinds.h"
#include "practice/reports/practice_list.h"

namespace {

/// Whose certificate of blindness is on file, or is missing; empty for nobody's.
QString WhoseCertificate(const Row& marStat, bool received) {
  // The spouse's column says "N" also when there is no spouse; a late spouse's certificate is on file or not asked for.
  const QString status = marStat.Text("STAT"), own = marStat.Text("PMED_CERT"), flag = marStat.Text("SMED_CERT");
  const QString spouses = status == "Married" || (status == "Widowed" && flag == "Y") ? flag : "";
  const QString wanted = received ? "Y" : "N";
  if (own == wanted) return spouses == wanted ? "Both" : "Self";
  if (spouses == wanted) return "Spouse";
  return !received && own.isEmpty() && spouses.isEmpty() ? "Self" : "";
}

/// What a row's line shows; nothing when it isn't listed. A flag that was never set counts in both reports.
std::optional<PrintTexts> LineOf(const DocumentKind& kind, const Row& row, bool received) {
  if (kind.printed.empty()) {
    const QString whose = row.Logical("BLIND") ? WhoseCertificate(row, received) : QString();
    return whose.isEmpty() ? std::nullopt : std::optional(PrintTexts{whose});
  }
  if (!kind.Holds(row) || row.Text(kind.flags.front()) == (received ? "N" : "Y")) return {};
  PrintTexts texts;
  for (const DocumentKind::Shown& shown : kind.printed)
    texts.emplace_back(shown.value ? shown.value(row).Text() : row.Text(shown.column));
  return texts;
}

void PrintDocuments(const DocumentKind& kind, bool received) {
  std::vector<PrintColumn> columns;
  for (const DocumentKind::Shown& shown : kind.printed) columns.push_back({shown.title});
  if (columns.empty()) columns.push_back({"Self/Spouse"});
  PracticeList list(
      {.title = kind.NameInReports() + (received ? " Received For " : " Not Received For ") + GetCurrentCompTitle(),
       .columns = columns,
       .nameCaption = "Name"});
  for (const auto& [client, row] : PracticeRows(kind.table, session.CurrentTaxYear).All()) {
    if (const auto texts = LineOf(kind, row, received)) list.Add(client, *texts);
  }
  list.ShowList();
}

Questions AskKind(bool received) {
  return [=](ReportPrompt& prompt) {
    auto* kinds = prompt.Add<QListWidget>("ListBox1");
    for (const DocumentKind& kind : DocumentKinds()) kinds->addItem(kind.NameInReports());
    kinds->setCurrentRow(0);
    kinds->setMinimumHeight(kinds->sizeHintForRow(0) * (kinds->count() + 1));
    QObject::connect(kinds, &QListWidget::itemDoubleClicked, &prompt, &ReportPrompt::Ok);
    auto* space = new QShortcut(Qt::Key_Space, kinds, nullptr, nullptr, Qt::WidgetShortcut);
    QObject::connect(space, &QShortcut::activated, &prompt, &ReportPrompt::Ok);
    prompt.StayOpen();
    prompt.OnOk([=] {
      kinds->setFocus();  // for the next kind
      PrintDocuments(DocumentKinds().at(kinds->currentRow()), received);
    });
  };
}

const PromptedReport kNotReceived("TfrmReport_Supporting_Documents_Not_Received", "Supporting Documents - Not Received",
                                  AskKind(false));
const PromptedReport kReceived("TfrmReport_Supporting_Documents_Received", "Supporting Documents Received",
                               AskKind(true));

}  // namespace
