/*
 * Lists the clients whose total income of a tax year lies within two amounts. The prompt takes the
 * year and both amounts, CheckAmounts vets them, and PrintIncomesBetween then works out every
 * client's income through CalcTotalIncome, stepping a progress window, before the list is shown.
 */
#include "common/tax_years.h"
#include "computation/income_totals.h"
#include "platform/forms/binding.h"
#include "platform/forms/messages.h"
#include "platform/tables/database.h"
#include "practice/reports/practice_list.h"
#include "windows/progress.h"

namespace {

void PrintIncomesBetween(const QString& from, const QString& to, const QString& taxYear) {
  PracticeList list({.title = "Income Threshold Report For Tax Year " + taxYear,
                     .heading = QString("Income From %1 To %2").arg(from, to),
                     .columns = {AmountColumn("Aggregate Income"), {"Partner"}},
                     .referenceCaption = "Ref. No."});
  const std::vector<Row> clients = AllClients("SURNAME");
  const PracticeRows menus("MENU", taxYear);
  const QString database = DatabaseAt(session.DBConnectStr)->Folder();  // looked for once, not for every table read
  {
    // The braces end the progress window's life before ShowList opens the preview or the message.
    TFrmProgress progress(int(clients.size()));
    for (const Row& client : clients) {
      const ClientYear year{client.Text("REF_NO"), taxYear, database};
      const double income = RoundHalfUp(CalcTotalIncome(year, RecordOf<TMenuRec>(menus.First(client))), 2);
      // Both ends count, on the rounded figure: 20000.004 becomes 20000.00 and still falls within
      // an upper limit of 20000.
      if (from.toDouble() <= income && income <= to.toDouble())
        list.Add(client, {WithCurrency(taxYear, income), client.Text("PART_INIT")});
      progress.Step();
    }
  }
  list.ShowList();
}

// Accepts only numbers with 0 <= from <= to. Focus goes to the first box when it holds no number
// or a negative one, else to the second, so 500 to 200 leads to the second.
bool CheckAmounts(QLineEdit* from, QLineEdit* to) {
  bool isFromNumber = false, isToNumber = false;
  const double lower = from->text().toDouble(&isFromNumber), upper = to->text().toDouble(&isToNumber);
  if (isFromNumber && isToNumber && 0 <= lower && lower <= upper) return true;
  ShowInformation("Please enter valid amounts for relevant Income values");
  FocusToType(isFromNumber && lower >= 0 ? to : from);
  return false;
}

const PromptedReport kClass("TFRMREPINCOMETHRESHOLD", "Income Threshold Report", [](ReportPrompt& prompt) {
  const auto* year = prompt.Ask<YearQuestion>();
  const auto askAmount = [&](const char* name, const QString& label) {
    auto* box = prompt.Add<QLineEdit>(name, label);
    box->setMaxLength(12);
    box->setText("0");
    BindEdit(box, nullptr, {});
    // Copies label because it runs again after askAmount has returned, on each change of year; the
    // call below sets the first symbol. prompt is held by reference and must outlive the box.
    const auto nameCurrency = [=, &prompt] {
      const QString symbol = CurrencyOfYear(GetCalendarYearOfTaxYear(year->Answer())).CurrencySymbol;
      prompt.Relabel(box, label + ' ' + symbol.trimmed());
    };
    QObject::connect(year->List(), &QComboBox::currentIndexChanged, box, nameCurrency);
    nameCurrency();
    return box;
  };
  QLineEdit* from = askAmount("edIncomeFrom", "Incomes Range From:");
  QLineEdit* to = askAmount("edIncomeTo", "To:");
  prompt.Note(
      "Figures displayed on this report are calculated during the computation.\n\nPlease ensure that an up to date "
      "computation has been run prior to producing this report.");
  prompt.Check([=] { return CheckAmounts(from, to); });
  prompt.OnOk([=] { PrintIncomesBetween(from->text(), to->text(), year->Answer()); });
});

}  // namespace
