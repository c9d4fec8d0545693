#pragma once

#include "platform/forms/form.h"

class ReportPrompt;
/// Puts a report's questions into its prompt, and says what OK runs.
using Questions = std::function<void(ReportPrompt&)>;

/// The window in which a report asks its questions, with OK and Cancel below them. It stays open while an answer is
/// wrong or the report fails, and Cancel always closes it. The usual questions stand in `report_questions.h`.
class ReportPrompt : public Form {
 public:
  ReportPrompt(const QString& caption, Questions ask);

  /// Puts a question below the others. It lives as long as the window.
  template <class Question, class... Options>
  Question* Ask(Options&&... options) {
    return new Question(*this, std::forward<Options>(options)...);
  }
  /// What the user should know before running the report.
  void Note(const QString& text);
  void OnOk(std::function<void()> report) { report_ = std::move(report); }
  /// For a prompt from which several reports are run: OK leaves it open.
  void StayOpen() { staysOpen_ = true; }

  // For the questions.
  template <class Control>
  Control* Add(const QString& name, const QString& label = {}) {
    auto* control = new Control;
    Place(control, name, label);
    return control;
  }
  /// Shows, hides, enables or disables a control with its label.
  void Show(QWidget* control, bool shown);
  void Enable(QWidget* control, bool enabled);
  void Relabel(QWidget* control, const QString& label);
  /// OK goes on only when every check says true; one that says false has told the user why.
  void Check(std::function<bool()> isAnswered) { checks_.push_back(std::move(isAnswered)); }
  /// Runs when the user goes from a control to another, but not to Cancel.
  void OnLeaving(QWidget* control, std::function<void()> left);
  /// Tells what is wrong with an answer and goes back to it. Always false.
  static bool Refuse(QWidget* control, const QString& fault);
  void Ok();

 protected:
  void FormCreate() override;

 private:
  void Place(QWidget* control, const QString& name, const QString& label);

  Questions ask_;
  QFormLayout* rows_;
  QPushButton* cancel_ = nullptr;
  std::vector<std::function<bool()>> checks_;
  std::function<void()> report_;
  bool staysOpen_ = false;
};

/// Registers a report with a prompt under its class name:
///   const PromptedReport kClass("TfrmReportSSA", "Special Savings Report", [](ReportPrompt& prompt) {
///     const auto* year = prompt.Ask<YearQuestion>();
///     prompt.OnOk([=] { PrintSpecialSavings(year->Answer()); });
///   });
struct PromptedReport {
  PromptedReport(const char* className, const char* caption, Questions ask);
};
