#include "practice/letters/client_letter.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "common/tax_years.h"
#include "computation/final_tax.h"
#include "platform/forms/messages.h"
#include "shell/letter_list.h"
#include "windows/batch_files.h"

namespace {

const QString kNoFigure = "n/a";

/// What a letter to one client draws on. Rows that aren't on file are empty.
struct Sources {
  TTaxYearRec year;
  Row practice;
  QString signature;
  Row client{};
  Row office{};
  Row tax{};
};

/// Lines below one another, without the empty ones.
QString Block(QStringList lines) {
  lines.removeAll(QString());
  return lines.join("\r\n");
}

QStringList Texts(const Row& row, const QStringList& columns) {
  QStringList texts;
  for (const QString& column : columns) texts << row.Text(column);
  return texts;
}

QString PracticeAddress(const Row& practice) {
  QStringList lines = Texts(practice, {"PRACTAD1", "PRACTAD2", "PRACTAD3"});
  if (!practice.IsEmpty("PRACTPHONE")) lines << "Tel. " + practice.Text("PRACTPHONE");
  return Block(lines);
}

QString FilingDeadline(int year) {
  return (year < 2001 ? "1st November " : "31st October ") + QString::number(year + 1);
}

/// Section 490 TCA 1997. Alike but not the same: BES_MAX of the computation, kBesLimit in
/// returnforms/core/allowance_boxes.cpp, and the limits of practice/reports/bes_and_film_planning.cpp.
QString BesLimit(int year) { return year < 2001 ? "£25,000" : year < 2002 ? "€23,490" : "€31,750"; }

QString PrelimTaxDue(const Row& tax) {
  const std::optional<double> amount = PreliminaryTaxByOption(tax);
  return amount ? QString::number(*amount, 'f', 2) : kNoFigure;
}

QString Money(const Sources& of, const char* column) {
  if (of.tax.IsEmpty(column)) return kNoFigure;
  return (of.year.YR1 < 2001 ? "£ " : "€ ") + QString::number(of.tax.Number(column), 'f', 2);
}

std::vector<std::pair<QString, QString>> MergeFields(const Sources& of) {
  return {
      {"ID", "0"},
      {"REFNO", of.client.Text("REF_NO")},
      {"ADDRESS", Block(Texts(of.client, {"ADDRESS", "ADDRESS2", "ADDRESS3", "ADDRESS4"}))},
      {"PRACTICENAME", of.practice.Text("PRACTICE")},
      {"PRACTICEADD", PracticeAddress(of.practice)},
      {"TAXYEAR", of.year.TAX_YEAR},
      {"YEARSTART", DateToText(of.year.START_DATE)},
      {"YEAREND", DateToText(of.year.END_DATE)},
      {"PRELIM", FilingDeadline(of.year.YR1)},
      {"SALUTE", of.client.Text("SALUTE")},
      {"SURNAME", of.client.Text("SURNAME")},
      {"CHRISTIAN", of.client.Text("CHRISTIAN")},
      {"SIGNATURE", of.signature},
      {"TAX-No", of.client.Text("TAXNO")},
      {"TaxDistrict", of.office.Text("TI_LOCN")},
      {"TaxAddress", Block(Texts(of.office, {"TI_ADDR1", "TI_ADDR2", "TI_ADDR3", "TI_ADDR4"}))},
      {"BESLimit", BesLimit(of.year.YR1)},
      {"PTaxDue", PrelimTaxDue(of.tax)},
      {"TaxPayable", Money(of, "FIN_TAX")},
      {"TaxLiability", Money(of, "TAX_DUE")},
  };
}

/// A letter to the selected client about the selected year.
TPTLetter LetterOfSession(const QString& name) {
  TPTLetter letter(session.DBConnectStr, session.CurrentTaxYear);
  letter.TemplateName = name;
  letter.SelectedClients = {session.CurrentRefNo};
  return letter;
}

const bool kIsInMenu = [] {
  TheLetterFunctions() = {
      .Merge =
          [](const QString& name, const QString& batch) {
            TPTLetter letter = LetterOfSession(name);
            if (!batch.isEmpty()) letter.SelectBatch(batch);
            letter.MergeLetters();
          },
      .NewTemplate =
          [] {
            const QString name = AskText("New letter", "Name:").value_or(QString()).trimmed();
            if (!name.isEmpty()) LetterOfSession({}).NewTemplate(name);
          },
      .EditTemplate = [](const QString& name) { LetterOfSession(name).EditTemplate(); },
  };
  return true;
}();

}  // namespace

void TPTLetter::SelectBatch(const QString& table) {
  SelectedClients.clear();
  View members(BatchFolder(), table);
  for (members.Open(); !members.Eof(); members.Next()) SelectedClients << members.Text("REF_NO");
}

void TPTLetter::BuildMergeData() {
  const auto firstOf = [this](const QString& table, const std::vector<std::pair<QString, Value>>& values) {
    return Row(OpenTableRows(table, values, database_)->Current());
  };
  TTaxYearTable years;
  Init_TaxYears(database_, taxYear_, years);
  Sources of{.year = years.Selected(), .practice = firstOf("PRACTICE", {}), .signature = Settings::kSignature.Text()};
  if (of.signature.isEmpty()) of.signature = of.practice.Text("PRACTICE");

  QStringList names;
  for (const auto& [name, value] : MergeFields(of)) names << name;
  SetFieldNames(names);

  const QSet<QString> selected(SelectedClients.begin(), SelectedClients.end());
  const OrvoQueryPtr clients = OpenSQLQuery("SELECT * FROM GENINFO ORDER BY upper(SURNAME), upper(NAME)", database_);
  for (; !clients->Eof(); clients->Next()) {
    of.client = clients->Current();
    if (!selected.contains(of.client.Text("REF_NO"))) continue;
    of.office = firstOf("TAXINSP", {{"TI_CODE", of.client.Get("TI_CODE")}});
    of.tax = ClientYear{of.client.Text("REF_NO"), taxYear_, database_}.FirstRow("TAX1");
    AddRow();
    for (const auto& [name, value] : MergeFields(of)) SetValue(name, value);
  }
}
