/*
 * Supplies the merge fields for letters about a tax year. BuildMergeData gathers the rows for one
 * client after another in Sources, and MergeFields turns them into pairs of name and text; the
 * same function gives the field names beforehand, so names and values can't get out of step. An
 * amount that isn't known becomes kNoFigure, and the client is noted under that field in
 * withoutFigure_. Lacking makes its messages from those notes, so it has to be called after
 * BuildMergeData. The functions for the letter menu are set while the program starts.
 */
#include "practice/letters/client_letter.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "common/tax_years.h"
#include "computation/final_tax.h"
#include "facts/administration.h"
#include "platform/forms/messages.h"
#include "shell/letter_list.h"
#include "windows/batch_files.h"

namespace {

// This is both what the letter says and the mark by which BuildMergeData recognises a missing
// figure, so a function that has no amount must answer exactly this.
const QString kNoFigure = "n/a";

/// What a letter to one client draws on. Rows that aren't on file are empty.
struct Sources {
  TTaxYearRec year;
  double besLimit;
  Row practice;
  QString signature;
  // From here on the rows are replaced for each client, while the members above hold for the whole
  // run. They start empty so that MergeFields can be asked for its names before a client has been
  // read.
  Row client{};
  Row office{};
  Row tax{};
  Row admin{};
};

/// Lines below one another, without the empty ones.
QString Block(QStringList lines) {
  // A null QString equals an empty one, so both kinds go. A line of blanks stays.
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
  // With its "Tel. " in front the line would never be empty, and Block would keep it without a
  // number.
  if (!practice.IsEmpty("PRACTPHONE")) lines << "Tel. " + practice.Text("PRACTPHONE");
  return Block(lines);
}

QString FilingDeadline(int year) {
  // The year is the first one of the tax year: 2000 gives "1st November 2001", 2001 gives "31st
  // October 2002".
  return (year < 2001 ? "1st November " : "31st October ") + QString::number(year + 1);
}

QString BesLimit(const Sources& of) {
  if (of.besLimit == 0) return kNoFigure;
  // The fixed locale keeps the separators the same on each workstation: 25000 for the year 2000
  // becomes "£25,000". The conversion to int drops any fraction.
  return (of.year.YR1 < 2001 ? "£" : "€") + QLocale(QLocale::English).toString(int(of.besLimit));
}

/// By the chosen option, else what Tax Admin says is required. An amount of 0 asks for nothing.
QString PrelimTaxDue(const Sources& of) {
  // No option and an option that comes to 0 are treated alike, and both lead on to PRELIM_R,
  // provided that IsInForce accepts the row. The result has no currency sign, unlike Money's:
  // 1250.5 becomes "1250.50".
  double amount = PreliminaryTaxByOption(of.tax).value_or(0);
  if (amount == 0 && IsInForce(of.admin)) amount = of.admin.Number("PRELIM_R");
  return amount == 0 ? kNoFigure : QString::number(amount, 'f', 2);
}

QString Money(const Sources& of, std::optional<double> amount) {
  // Only a missing amount is no figure. A 0 is printed, as "€ 0.00" from 2001 on.
  if (!amount) return kNoFigure;
  return (of.year.YR1 < 2001 ? "£ " : "€ ") + QString::number(*amount, 'f', 2);
}

std::optional<double> ComputedTax(const Row& tax) {
  // An empty column means that nothing has been computed, which must stay apart from a computed
  // tax of 0.
  if (tax.IsEmpty("FIN_TAX")) return {};
  return tax.Number("FIN_TAX");
}

// Templates refer to these names, so renaming one cuts off the letters that use it; Lacking
// repeats three of them. PRELIM holds the filing deadline, while the preliminary tax is in
// PTaxDue.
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
      {"BESLimit", BesLimit(of)},
      {"PTaxDue", PrelimTaxDue(of)},
      {"TaxPayable", Money(of, ComputedTax(of.tax))},
      {"TaxLiability", Money(of, FinalTaxDue(of.tax, of.admin))},
  };
}

/// A letter to the selected client about the selected year.
TPTLetter LetterOfSession(const QString& name) {
  TPTLetter letter(session.DBConnectStr, session.CurrentTaxYear);
  letter.TemplateName = name;
  letter.SelectedClients = {session.CurrentRefNo};
  return letter;
}

// The value is of no interest: initialising it runs the lambda, which fills in the menu's
// functions.
const bool kIsInMenu = [] {
  TheLetterFunctions() = {
      .Merge =
          [](const QString& name, const QString& batch) {
            TPTLetter letter = LetterOfSession(name);
            // Without a batch the letter stays with the session's current client.
            if (!batch.isEmpty()) letter.SelectBatch(batch);
            letter.MergeLetters();
          },
      .NewTemplate =
          [] {
            // Cancelling and entering nothing but blanks both end as an empty name, for which
            // nothing is done.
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
  Sources of{.year = years.Selected(),
             .besLimit = LoadLiaParaRec(taxYear_, database_).BES_MAX,
             .practice = firstOf("PRACTICE", {}),
             .signature = Settings::kSignature.Text()};
  if (of.signature.isEmpty()) of.signature = of.practice.Text("PRACTICE");

  QStringList names;
  // No client has been read yet, so the values are useless here and only the names are taken.
  for (const auto& [name, value] : MergeFields(of)) names << name;
  SetFieldNames(names);
  // NewTemplate builds the data twice on the same object; without this the references would be
  // listed twice.
  withoutFigure_.clear();

  const QSet<QString> selected(SelectedClients.begin(), SelectedClients.end());
  // The letters follow the order of this query and not that of SelectedClients. A reference
  // selected twice still gets one letter, since the rows are walked and the set is merely asked.
  const OrvoQueryPtr clients = OpenSQLQuery("SELECT * FROM GENINFO ORDER BY upper(SURNAME), upper(NAME)", database_);
  for (; !clients->Eof(); clients->Next()) {
    of.client = clients->Current();
    if (!selected.contains(of.client.Text("REF_NO"))) continue;
    of.office = firstOf("TAXINSP", {{"TI_CODE", of.client.Get("TI_CODE")}});
    const ClientYear year{of.client.Text("REF_NO"), taxYear_, database_};
    of.tax = year.FirstRow("TAX1");
    of.admin = year.FirstRow("TAXADMIN");
    AddRow();
    for (const auto& [name, value] : MergeFields(of)) {
      SetValue(name, value);
      // Any field can end up here, BESLimit too, but Lacking speaks of its three amounts only.
      if (value == kNoFigure) withoutFigure_[name] << year.refNo;
    }
  }
}

QString TPTLetter::Lacking(const QStringList& fields) const {
  static const std::pair<const char*, const char*> kAmounts[] = {
      {"PTaxDue", "No preliminary tax is on file for %1."},
      {"TaxPayable", "The tax has not been computed for %1."},
      {"TaxLiability", "No final tax due is on file for %1."},
  };
  QStringList lines;
  for (const auto& [field, text] : kAmounts) {
    const auto clients = withoutFigure_.find(field);
    // Only a figure that the template uses is worth a message. If A1 and B2 both lack it, they
    // share one line, ending in "for A1, B2."
    if (clients != withoutFigure_.end() && fields.contains(field, Qt::CaseInsensitive))
      lines << QString(text).arg(clients->second.join(", "));
  }
  if (!lines.isEmpty()) lines << "Their letters say \"" + kNoFigure + "\" instead.";
  return lines.join("\n\n");
}
