#pragma once

#include "frontends/return_dialog.h"
#include "frontends/supporting_reports.h"
#include "returnforms/core/f11_main.h"

/// Makes Form 11 of the selected client and year: as a document, with the reports that it refers to, or as a file for
/// the Revenue Online Service.
class TFrmForm11 : public ReturnDialog {
 public:
  enum Mode { Word, Ros };
  explicit TFrmForm11(Mode mode);
  static std::unique_ptr<Form> CreateWithMode(Mode mode) { return std::make_unique<TFrmForm11>(mode); }

 protected:
  void FormCreate() override;

 private:
  QWidget* BuildReturn();
  QWidget* BuildReports();
  /// Tax years differ in how many pages the form has.
  int PageCount() const;

  void ShowWhatIsLacking();
  void ReadDefaults();
  void SetAsDefault();
  TF11Param Param() const;
  void Generate(bool byEmail);
  void PrintTicked();

  const Mode mode_;
  decltype(&F11) makeReturn_ = nullptr;
  QTabWidget* tabs_ = nullptr;
  ScheduleBoxes* schedules_ = nullptr;
};
