#include "entry/abroad/sterling_rate.h"

#include "common/exchange_rates.h"
#include "common/orvo_query.h"
#include "common/session.h"
#include "common/settings.h"
#include "entry/paye_abroad.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "platform/tables/database.h"
#include "shell/program_window.h"
#include "windows/unsaved_rows.h"

using namespace fields;

static constexpr double kHighestEffectiveRate = 0.15;

static QString sterlingStatus, effectiveRateStatus;  // of the last rates that were entered

QString EffectiveRateStatus() { return effectiveRateStatus; }

double EffectiveIrishRate() {
  if (session.CurrentYR1 >= 1999) return 0;
  return session.TheClientYear().Open("STERLING")->FieldByName("EFF_RATE").Number();
}

void ShowRatePanel(bool) { OpenForm("TfrmNOTEUKINTEREST"); }

void SterlingEntry::FormActivate() { SetStatusText(sterlingStatus); }
void SterlingEntry::FormDeactivate() { SetStatusText(); }

namespace {

/// A small window with the client's rates of the year; OK is the way out.
class RateForm : public Form {
 public:
  /// One is open at a time, for they edit the same row: where the one before stays, no other opens.
  template <class Rates>
  static std::unique_ptr<Form> Make() {
    if (open_ && !open_->Close()) {
      if (MdiMainWindow* main = MdiMainWindow::The()) main->Activate(open_);
      return nullptr;
    }
    return std::make_unique<Rates>();
  }

 protected:
  explicit RateForm(const QString& caption)
      : Form(caption), database_(DatabaseAt(session.DBConnectStr)), rates(database_, "STERLING") {
    setWindowFlags(Qt::Window | Qt::CustomizeWindowHint | Qt::WindowTitleHint);
    open_ = this;
  }

  void FormCreate() override {
    rates.Restrict({{"REF_NO", session.CurrentRefNo}, {"YEAR", session.CurrentTaxYear}});
    rates.SetReadOnly(session.DBReadOnly);
    rates.Open();
    if (!session.DBReadOnly) BeginChange();
    proposed_ = rates.Current();

    fields_ = new FieldSet(database_, &rates, session.CurrentYR1, this);
    auto* layout = new QVBoxLayout(this);
    layout->addWidget(fields_->Build(RateFields()));
    auto* ok = new QPushButton("&OK");
    ok->setObjectName("bbtnOk");
    layout->addWidget(ok, 0, Qt::AlignRight);
    SetDefaultButton(ok);
    connect(ok, &QPushButton::clicked, this, [this] { Try([this] { bbtnOkClick(); }); });
    connect(fields_, &FieldSet::Left, this, [this] { Try([this] { LimitEffectiveRate(); }); });
    fields_->Focus("EXCHANGE");
  }

  bool FormCloseQuery() override {
    const Row typed = fields_->Draft();
    const auto isTyped = [&](const char* column) { return typed.Get(column) != proposed_.Get(column); };
    const bool hasTyped = isTyped("EXCHANGE") || isTyped("EFF_RATE") || fields_->Problem();
    if (!rates.IsChanging() || !hasTyped) return true;
    const std::optional<bool> saves = AskYesNoCancel("Save the changes to this record ?", windowTitle());
    if (!saves || !*saves) return saves.has_value();
    Find<QPushButton>("bbtnOk")->click();
    return !rates.IsChanging();
  }
  void FormClose() override { rates.Cancel(); }

  void keyPressEvent(QKeyEvent* event) override {
    if (event->key() != Qt::Key_Escape) return Form::keyPressEvent(event);
    rates.Cancel();
    Close();
  }

  virtual FieldList RateFields() const {
    QString direction = "pounds for one " + session.CurrentCurrency.CurrencyName.toLower();
    direction.replace(' ', QChar::Nbsp);  // on one line
    return {Line("Enter Sterling Rate:", {Edit("EXCHANGE"), Note(direction)})};
  }
  virtual void RowMade() {}
  virtual void Accepted() = 0;

  /// With the PAYE credit on pay from there, which is on file and goes by the rate.
  void Save() {
    UnsavedRows typed(database_, {&rates});
    try {
      database_->Together([this] {
        rates.Post();
        if (!session.TheClientYear().Rows("P_EMPLOY").empty()) StoreUkPayeAllowances();
      });
    } catch (...) {
      typed.Restore();
      throw;
    }
  }

  std::shared_ptr<Database> database_;
  View rates;

 private:
  /// A client without a rate for the year begins with the practice's.
  void BeginChange() {
    const double practicesRate = RateOrOne(TextToFloat(Settings::SterlingRate(session.CurrentTaxYear).Text()));
    if (!rates.HasRows()) {
      rates.Insert();
      rates.Set("EXCHANGE", practicesRate);
      rates.Set("EFF_RATE", session.CurrentYR1 < 1999 ? kHighestEffectiveRate : 0);
      RowMade();
    }
    if (!rates.IsChanging()) rates.Edit();
    // The computation keeps a rate of 1 where there was none, and an effective rate with it. A 1 that was typed has no
    // effective rate from 1999 on.
    if (rates.Get("EXCHANGE").Number() == 1 && rates.Get("EFF_RATE").Number() > 0) rates.Set("EXCHANGE", practicesRate);
    if (session.CurrentYR1 >= 1999) rates.Set("EFF_RATE", 0);
  }

  void LimitEffectiveRate() {
    const bool hasRate = session.CurrentYR1 < 1999 && rates.IsChanging();
    if (!hasRate || rates.Get("EFF_RATE").Number() <= kHighestEffectiveRate) return;
    ShowError("Error: The Maximum Tax Chargeable by the UK is 15%");
    rates.Set("EFF_RATE", kHighestEffectiveRate);
  }

  void bbtnOkClick() {
    if (rates.IsChanging()) {
      fields_->Write();
      if (const auto fault = fields_->Problem()) {
        ShowError(fault->text);
        return fields_->Focus(fault->control);
      }
      LimitEffectiveRate();
      if (rates.Get("EXCHANGE").Number() <= 0) {
        ShowMessage("Rate must be Greater than 0");
        return fields_->Focus("EXCHANGE");
      }
      Save();
      Accepted();
    }
    Close();
  }

  static inline QPointer<RateForm> open_;
  FieldSet* fields_ = nullptr;
  Row proposed_;  // before anything was typed
};

class TfrmSterlingRate : public RateForm {
 public:
  TfrmSterlingRate() : RateForm("Conversion Factor to " + session.CurrentCurrency.CurrencySymbol.trimmed()) {}

 protected:
  FieldList RateFields() const override {
    FieldList rates = RateForm::RateFields();
    rates.push_back(Edit("EFF_RATE", "Enter Effective Irish Rate:").Until(1998));
    return rates;
  }
  void Accepted() override {
    if (session.CurrentYR1 >= 1999) return;
    effectiveRateStatus = FormatFixed(rates.Get("EFF_RATE").Number(), 4);
    SetStatusText("Rate :" + effectiveRateStatus);
  }
};

/// Stays open beside the window it belongs to, so that a rate is on file from the start.
class TfrmNOTEUKINTEREST : public RateForm {
 public:
  TfrmNOTEUKINTEREST() : RateForm("Enter Sterling Rate ") {}

 protected:
  /// Where it can't be saved yet, OK does it.
  void RowMade() override {
    Try([this] { Save(); });
  }
  void Accepted() override {
    sterlingStatus = "Rate :" + FormatFixed(rates.Get("EXCHANGE").Number(), 4);
    SetStatusText(sterlingStatus);
  }
};

const bool kIsRegistered = [] {
  RegisterForm("TfrmSterlingRate", RateForm::Make<TfrmSterlingRate>);
  RegisterForm("TfrmNOTEUKINTEREST", RateForm::Make<TfrmNOTEUKINTEREST>);
  return true;
}();

}  // namespace
