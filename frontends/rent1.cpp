/*
 * Gathers the client's and the tenancy's details into one stored row and then has the form library
 * make RENT 1. The library's exports are given the reference number and the year but none of those
 * details, so CopyRent1Data runs before the first of them is called. Two registered names open the
 * same dialog, one to make a document and one to print pages.
 */
#include "common/box_rows.h"
#include "common/dates.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "frontends/plugin_dialog.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"

namespace {

/// What the form prints of the client and the tenancy, in the client's one row of the year.
void CopyRent1Data(const ClientYear& client) {
  const Row details = OpenTableRows("GENINFO", {{"REF_NO", client.refNo}}, client.database)->Current();
  const Row status = client.FirstRow("MAR_STAT");
  BoxValues claim;
  const auto split = [&](const QString& stem, const QString& number) {
    // One character to a column: "1234567T" puts "1" in the first and "T" in the eighth. A shorter
    // number leaves empty texts in the rest, and what follows the eighth character is dropped.
    for (int place = 1; place <= 8; ++place) claim[stem + QString::number(place)] = number.mid(place - 1, 1);
  };
  // The outer trim removes the joining blank when either name is empty.
  claim["NAME"] = (details.Text("CHRISTIAN").trimmed() + ' ' + details.Text("SURNAME").trimmed()).trimmed();
  split("TAXNO", details.Text("TAXNO"));
  split("LLTAXNO", status.Text("LLTAXNO"));
  split("EMP_REGNO", status.Text("EMP_REG_NO"));
  const QDate birth = status.Date("CL_DOB");
  // Without a date of birth all three parts become empty values instead of numbers.
  for (const auto& [column, part] :
       {std::pair("CL_DOBDAY", birth.day()), {"CL_DOBMON", birth.month()}, {"CL_DOBYEAR", birth.year()}})
    claim[column] = IsDateSet(birth) ? Value(part) : Value();
  for (const char* column : {"RENT_AD1", "RENT_AD2", "RENT_AD3", "RENT_DESC", "PREVIOUS", "TENANCY", "TEN_DATE",
                             "TEN_EDATE", "LNAME", "LAD1", "LAD2", "LAD3", "EMP_UNITNO"})
    claim[column] = status.Get(column);
  // Only older rows without a kind of landlord have the mark itself.
  const QString landlord = status.Text("RENT_TYPE");
  claim["LLAGENCY"] = landlord.isEmpty() ? status.Logical("LLAGENCY") : landlord == "Agent";
  claim["NO_RP_TEN"] = status.Integer("NO_RP_TEN");
  // The address for letters is asked for only where it is another one.
  const bool livesThere = status.Text("RENT_AD1") == details.Text("ADDRESS");
  // Only the first lines of the two addresses are compared. When they are equal, all four columns
  // are still set, to empty values.
  for (const char* column : {"ADDRESS", "ADDRESS2", "ADDRESS3", "ADDRESS4"})
    claim[column] = livesThere ? Value() : details.Get(column);
  StoreBoxes(client, "RENTFORM1_1", claim);
}

/// Makes RENT 1 of the selected client and year: as a document, or printed over pictures.
class TFormFormRent1 : public PluginDialog {
 public:
  explicit TFormFormRent1(bool isDocument) : PluginDialog("Form Rent 1 Print Option"), isDocument_(isDocument) {}
  // Only 1 means a document; any other mode prints.
  static std::unique_ptr<Form> CreateWithDocMode(int mode) { return std::make_unique<TFormFormRent1>(mode == 1); }

 private:
  void FormCreate() override {
    // Comes first because it throws when the library or the selection is missing, before any
    // control is made. BuildClient needs that selection.
    LoadLibrary("rentform", "Rent Form Module Not Installed");
    BuildFileMenu();
    QWidget* pages = BuildPageBoxes(2);
    // Disabled boxes keep their ticks, so TickedPages still gives 1 and 2 and Print makes both
    // pages.
    pages->setEnabled(false);
    QPushButton* generate = MakeButton("BitBtn1", "&Generate", [this] { Print(); });
    QPushButton* close = MakeButton("bbtnClose", "C&lose", [this] { Close(); });
    SetDefaultButton(generate);
    SetCancelButton(close);
    auto* buttons = new QHBoxLayout;
    buttons->addStretch();
    buttons->addWidget(generate);
    buttons->addWidget(close);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(BuildClient());
    layout->addWidget(pages);
    layout->addStretch();
    layout->addLayout(buttons);
  }

  void ShowPage(int page, quint8 preview) {
    // The row is written with page 1 only. Page 2 relies on it, which holds as Print goes through
    // the pages in ascending order.
    if (page == 1) CopyRent1Data(session.TheClientYear());
    // The types are spelled out because they make up the export's signature and can't be deduced
    // from the arguments. Page 2 calls showRENT1_2.
    Call<int, const QString&, const QString&, quint8, const QString&>(
        QString("showRENT1_%1").arg(page), kPrinter, session.CurrentRefNo, session.CurrentTaxYear, preview,
        GetYearIndexName(session.CurrentTaxYear));
  }

  void Preview() override { ShowPage(1, kPreview); }

  void Print() override {
    // A document needs neither a printer nor the page ticks.
    if (isDocument_) {
      CopyRent1Data(session.TheClientYear());
      Call<const QString&, const QString&>("Rent1Doc", session.CurrentRefNo, session.CurrentTaxYear);
    } else if (ChoosePrinter(this)) {
      // The batch has to exist before the first page is shown. If a page throws, Print isn't
      // reached.
      PrintBatch batch("Form Rent 1");
      for (const int page : TickedPages()) ShowPage(page, kPrint);
      batch.Print();
    }
  }

  const bool isDocument_;
};

// Initialising this constant is what registers the two names; its value isn't read.
const bool kRegistered = [] {
  RegisterForm("TFormFormRent1(0)", [] { return TFormFormRent1::CreateWithDocMode(0); });
  RegisterForm("TFormFormRent1(1)", [] { return TFormFormRent1::CreateWithDocMode(1); });
  return true;
}();

}  // namespace
