#pragma once

#include "platform/forms/fieldset.h"
#include "platform/forms/form.h"
#include "returnforms/core/f11_main.h"

/// Makes Form 11 of the selected client and year: as a document, with the reports that it refers to, or as a file for
/// the Revenue Online Service.
class TFrmForm11 : public Form {
 public:
  enum Mode { Word, Ros };
  explicit TFrmForm11(Mode mode);
  static std::unique_ptr<Form> CreateWithMode(Mode mode) { return std::make_unique<TFrmForm11>(mode); }

 protected:
  void FormCreate() override;

 private:
  QWidget* BuildPages();
  QWidget* BuildReturn();
  QWidget* BuildReports();
  QPushButton* MakeButton(const char* name, const QString& caption, const std::function<void()>& press);
  /// Tax years differ in how many pages the form has.
  int PageCount() const;

  /// Says why the return will lack something.
  void ShowNotice();
  void ReadDefaults();
  void SetAsDefault();
  TF11Param Param() const;
  void Generate(bool byEmail);
  void PrintTicked();

  const Mode mode_;
  decltype(&F11) makeReturn_ = nullptr;
  QLabel* notice_ = nullptr;
  FieldSet* options_ = nullptr;
  QTabWidget* tabs_ = nullptr;
  QCheckBox* allPages_ = nullptr;
  std::vector<QCheckBox*> pages_;
  std::vector<QCheckBox*> reports_;  // beside SupportingReports()
  QProgressBar* progress_ = nullptr;
};
