#pragma once

#include "platform/forms/fieldset.h"
#include "platform/forms/form.h"
#include "returnforms/core/f11_param.h"

// The options of a first page
Field ReturnAddressChoice();
Field TaxInspectorChoice();
Field MainResidenceTick();

/// What the dialogs that ask the return library for a return have in common.
class ReturnDialog : public Form {
 protected:
  using Form::Form;

  /// An export of the return library; nothing when the library isn't installed.
  template <class Function>
  static Function Export(const char* name) {
    return reinterpret_cast<Function>(QLibrary::resolve(QCoreApplication::applicationDirPath() + "/returnforms", name));
  }

  QPushButton* MakeButton(const char* name, const QString& caption, const std::function<void()>& press);
  /// A box for each page, and one for all of them.
  QWidget* BuildPages(const QString& title, int count, bool areAllTicked = true);
  /// A line that says why the return will lack something.
  QWidget* BuildNotice();
  /// With these sentences, after one on the computation where there is none or an old one.
  void ShowNotice(QStringList sentences = {});

  bool IsChosen(const char* option, const char* choice) const { return options_->Held(option).Text() == choice; }
  /// For the selected client and year as they are now, with the ticked pages and the addresses.
  TF11Param ChosenParam() const;
  /// Adds what holds for one run. A return without pages is refused.
  void PrepareRun(TF11Param& param, bool byEmail) const;

  FieldSet* options_ = nullptr;
  QProgressBar* progress_ = nullptr;

 private:
  QLabel* notice_ = nullptr;
  std::vector<QCheckBox*> pages_;
};
