/*
 * Times three practice reports, from opening the prompt to the finished pages, with 2,000 invented
 * clients in a temporary folder. SelectPractice prepares each run: the first call fills the
 * database, and each call sets the program folder and the session. Report then fills in the
 * prompt, clicks its button and counts the rows, so that a report that leaves clients out stops
 * the program instead of looking fast.
 */
#include "bench/benchmark.h"
#include "common/new_database.h"
#include "common/session.h"
#include "platform/files/paths.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"
#include "platform/tables/database.h"

namespace {
constexpr int kClients = 2'000, kFirstYear = 1999, kYears = 8;

// Adds one row to GENINFO and, for each year from 1999 to 2006, one to each of six tables: 49 rows
// a client, 98,000 in all. Number 12 becomes M00012.
void AddClient(Database& database, int number) {
  const QString refNo = u"M%1"_s.arg(number, 5, 10, QChar('0'));
  database.Append("GENINFO",
                  Row{{"REF_NO", refNo}, {"NAME", "Murphy " + refNo}, {"PART_INIT", number % 2 ? "AB" : "CD"}});
  const std::pair<const char*, Row> rows[] = {
      {"TRADE", {{"SELF", "Self"}, {"COMP_NAM", "Mill"}, {"ADJ_PROFIT", 20000 + number}}},
      {"P_SALPEN", {{"SELF", "Spouse"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"GROSS", 30000}}},
      {"P_ITI_IN", {{"SELF", "Joint"}, {"GROSS", 100}}},
      {"TAX1", {{"FIN_TAX", 9000 + number}, {"PTAX_PAID", 8000}, {"DATE_PRE", QDate(2004, 10, 1)}}},
      {"TU_DATA", {{"ACC_RECIEV", QDate(2005, 3, 1)}}},
      {"MENU", {{"CASE1_2", 2}, {"SCH_E_INC", 2}, {"IRE_TAXED", 2}}}};
  for (int year = kFirstYear; year < kFirstYear + kYears; ++year) {
    // The pair is copied, as the rows are const and each year sets its own YEAR.
    for (auto [table, row] : rows) {
      row.Set("REF_NO", refNo);
      row.Set("YEAR", QString::number(year));
      database.Append(table, row);
    }
  }
}

/// Selects a client of a practice with 2,000 of them, made when the first benchmark asks for it.
void SelectPractice() {
  static QTemporaryDir folder;
  static const std::shared_ptr<Database> database = [] {
    CreateDatabase(folder.path());
    const auto made = Database::At(folder.path());
    made->Together([&] {
      for (int number = 0; number < kClients; ++number) AddClient(*made, number);
    });
    return made;
  }();
  Paths::SetProgramFolder(folder.path());
  session.DBConnectStr = folder.path();
  session.SelectClientYear("M00000", "2004");
}

/// From the menu to the laid-out pages, for 2004 and all clients.
std::function<void()> Report(const char* className) {
  return [=] {
    PrintRecorder recorder;
    Form* prompt = OpenForm(className);
    // These two controls are filled in only where the prompt has them. The limit is far above the
    // incomes made here, whose highest is 30,000.
    if (auto* years = prompt->findChild<QComboBox*>("cboxNew_DirsYear")) years->setCurrentText("2004");
    if (auto* upTo = prompt->findChild<QLineEdit*>("edIncomeTo")) upTo->setText("1000000");
    prompt->Find<QPushButton>("bbtnOk")->click();
    if (recorder.Take().Lines(BandKind::Row).size() != kClients) qFatal("%s doesn't list every client", className);
  };
}

const Benchmark kWork("practice report: work in progress", 1000, Report("TFRMREPWORKINPROGRESS"), SelectPractice);
const Benchmark kTax("practice report: preliminary and final tax", 1000,
                     Report("TfrmReport_Preliminary_Final_Tax_Details"), SelectPractice);
const Benchmark kIncomes("practice report: income threshold", 1000, Report("TFRMREPINCOMETHRESHOLD"), SelectPractice);
}  // namespace
