#pragma once

#include "platform/tables/row.h"
#include "windows/report_prompt.h"

// The questions that the reports over the practice share. Each puts its controls into a prompt and gives its answer as
// a plain value, so that a report can be written and tested without a window.

/// Partners, managers or seniors: who looks after a client.
struct StaffKind {
  const char* name;  // "Partner"
  const char* table;
  const char* initials;  // the column, there and in GENINFO
  const char* fullName;
  // Orders of GENINFO: by their initials, then by reference or name; or by date added first.
  const char *byReference, *byName, *byDateAdded;
};
inline constexpr StaffKind kStaffKinds[] = {
    {"Partner", "PARTNER", "PART_INIT", "PART_NAME", "PARTREF", "PART_INITN", "DA_PI_NAME"},
    {"Manager", "MANAGER", "MAN_INIT", "MAN_NAME", "MANREF", "MAN_INITNA", "DA_MI_NAME"},
    {"Senior", "SENIOR", "SEN_INIT", "SEN_NAME", "SENREF", "SEN_INITNA", "DA_SI_NAME"},
};

struct ReportBy {
  StaffKind staff = kStaffKinds[0];
  std::optional<QString> particular{};  // the initials of one of them
  bool isInNameOrder = true;

  bool Holds(const Row& client) const { return !particular || Initials(client) == *particular; }
  QString Initials(const Row& client) const { return client.Text(staff.initials); }
  const char* Order() const { return isInNameOrder ? staff.byName : staff.byReference; }
  /// "Report By Partner for all Partners."
  QString Heading() const;
};

/// Whose clients: those of all partners, managers or seniors, or of one.
class ReportByQuestion : public QObject {
 public:
  enum Style {
    Plain,
    WithSequence,  // also asks for reference or name order
    OneOrAll,      // one partner, manager or senior, or "All"
  };
  explicit ReportByQuestion(ReportPrompt& prompt, Style style = Plain);
  ReportBy Answer() const;

 private:
  bool IsParticular() const;
  void Follow(ReportPrompt& prompt);

  QButtonGroup* kind_;
  QButtonGroup* all_ = nullptr;
  QComboBox* particular_ = nullptr;
  QButtonGroup* sequence_ = nullptr;
};

struct ClientSelection {
  QString description{};  // "Partner: Nuala O'Dowd"; empty for all clients
  std::function<bool(const Row& client)> holds = [](const Row&) { return true; };
};

/// Which clients: the selected one, all, a batch, or those of somebody picked by name.
class ClientQuestion : public QObject {
 public:
  struct Offers {
    bool selectedClient = false;
    bool batches = true;
    bool startsEmpty = false;  // which counts as all clients
  };
  ClientQuestion(ReportPrompt& prompt, Offers offers);
  ClientSelection Answer() const;

 private:
  /// The list that the present choice needs, if any.
  QComboBox* ShownList() const { return lists_.value(choice_->currentText()); }

  QComboBox* choice_;
  QMap<QString, QComboBox*> lists_;  // by choice
};

/// One of the database's tax years.
class YearQuestion : public QObject {
 public:
  enum Start { SelectedYear, NoYear };
  explicit YearQuestion(ReportPrompt& prompt, Start start = SelectedYear);
  QString Answer() const { return years_->currentText(); }
  QComboBox* List() const { return years_; }

 private:
  QComboBox* years_;
};

/// Both ends belong to it; one without a date sets no bound.
struct DateRange {
  QDate from{}, to{};

  /// No date counts as the earliest.
  bool Holds(QDate date) const { return (!from.isValid() || date >= from) && (!to.isValid() || date <= to); }
  /// "From 01/01/2004 To 31/03/2004"; empty without bounds.
  QString Text() const;
};

inline constexpr const char* kNoValidDate = "A Valid Date must be Entered";

class DateRangeQuestion : public QObject {
 public:
  DateRangeQuestion(ReportPrompt& prompt, const QString& fromLabel, const QString& toLabel = "To:");
  DateRange Answer() const;

 private:
  bool CheckTo();
  void LeaveTo();

  QLineEdit *from_, *to_;
  QCheckBox* blank_;
};
