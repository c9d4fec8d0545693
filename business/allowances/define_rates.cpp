/*
 * Shows a form for two practice rates and stores what is typed in MEMRATE. FormCreate fills the
 * two edits from PracticeRates and names them; Typed finds them again by those names when Save
 * runs, so the names in both places have to agree. An empty edit is stored as an empty value.
 */
#include "business/allowances/registers.h"
#include "business/dialogs.h"
#include "common/session.h"
#include "platform/fail.h"
#include "platform/forms/registry.h"

namespace {

class TfrmRepCap3001 : public Form {
 public:
  TfrmRepCap3001() : Form("Capital Allowances") {}

 protected:
  void FormCreate() override {
    auto* lines = new QFormLayout;
    (new QVBoxLayout(this))->addLayout(lines);
    lines->addRow(Named("lblReference", new QLabel("Reference : " + session.CurrentRefNo)));
    lines->addRow(Named("lblYear", new QLabel("Current Year : " + session.CurrentTaxYear)));
    lines->addRow(
        new QLabel("\nYou may define two Wear & Teat Rates in addition\n"
                   "to the standard rates of 10%, 12.5% and 25% used\nby the system, if they are required.\n"));
    const std::array<Value, 2> rates = PracticeRates(database_);
    lines->addRow("M X Rate :", Named("edtXRate", new QLineEdit(rates[0].Text())));
    lines->addRow("M Y Rate : ", Named("edtYRate", new QLineEdit(rates[1].Text())));
    QPushButton* ok = AddButtons(*this, "&Ok", true);
    ok->setEnabled(!session.DBReadOnly);
    // Close runs only when Try reports success, so a refused rate leaves the form open with what
    // was typed.
    connect(ok, &QPushButton::clicked, this, [this] {
      if (Try([this] { Save(); })) Close();
    });
    FocusToType(Find("edtXRate"));
    resize(sizeHint());
  }

 private:
  static QWidget* Named(const char* name, QWidget* control) { return control->setObjectName(name), control; }

  Value Typed(const char* name) const {
    const QString text = Find<QLineEdit>(name)->text().trimmed();
    if (text.isEmpty()) return {};
    bool isNumber = false;
    const double rate = text.toDouble(&isNumber);
    if (isNumber && std::isfinite(rate)) return rate;
    FocusToType(Find(name));
    Fail("'" + text + "' is not a valid floating point value");
  }

  void Save() {
    // Both edits are read before the view is opened, so a bad second rate stops the save with the
    // first not yet written.
    const Value x = Typed("edtXRate"), y = Typed("edtYRate");
    View rates(database_, "MEMRATE");
    rates.Open();
    rates.Edit();
    rates.Set("M_X_RATE", x);
    rates.Set("M_Y_RATE", y);
    rates.Post();
  }

  std::shared_ptr<Database> database_ = DatabaseAt(session.DBConnectStr);
};
const FormClass<TfrmRepCap3001> kClass("TfrmRepCap3001");

}  // namespace
