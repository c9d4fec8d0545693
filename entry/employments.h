#pragma once

#include "entry/income/schedule_e.h"
#include "windows/data_entry.h"

/// An employment of a client's year, as its own section has it.
struct Employment {
  QString employer;
  QString pension;  // "Y" or "N": whether it is pensionable
};

/// A window whose rows belong to employments of the client or the spouse: benefits, expenses, contributions. It offers
/// the employments of the row's owner, and refuses an owner who has none.
class EmploymentForm : public TfrmDataEntry {
 protected:
  enum class From { Ireland, IrishPensionable, Everywhere };
  EmploymentForm(const EntrySpec& spec, From from, const QString& employerColumn = "EMPLOY");

  /// "Spouse" has employments of his or her own; every other owner has the client's.
  const std::vector<Employment>& EmploymentsOf(const QString& owner) const;
  void ReadEmployments();

  // Windows that have more to do in these call them first.
  void OpenTables() override { ReadEmployments(); }
  bool CanAdd() override;
  /// The owner with the first employment.
  void DefaultAdd(Row& row) override;
  void RowShown(const Row& row) override;
  void Changed(const QString& column, Row& row) override;
  /// The row has gone to an owner who has employments: it takes the first.
  virtual void OwnerChanged(Row& row);
  /// Takes over whether the row's employment, that of its owner, is pensionable.
  void TakePension(Row& row) const;

 private:
  void ChangeOwner(Row& row);

  From from_;
  QString employerColumn_;
  std::vector<Employment> client_, spouse_;
  std::optional<QString> offered_;  // whose employments the list shows
  bool isRefusing_ = false;
};

/// A window for a benefit in kind. Its MoneyNote names the money of the year.
class BenefitForm : public EmploymentForm {
 protected:
  explicit BenefitForm(const EntrySpec& spec, const QString& employerColumn = "EMPLOY")
      : EmploymentForm(spec, From::Everywhere, employerColumn) {}
  void FieldsMade() override;
  // The allowance of an employment rests on its benefits, which are entered after it.
  void Saved() override { RefreshAllowances(); }
  void Deleted() override { RefreshAllowances(); }

  static int MonthsOfYear();
  /// For windows that tell every fault of a row, not only the first: shows all but the last, and answers that.
  static std::optional<Fault> TellAll(const std::vector<Fault>& faults);
  static void CheckMonths(const Row& row, const QString& column, std::vector<Fault>& faults);
};
/// From 2004: benefits belong on the P60.
void ShowBikNote();
inline Field MoneyNote() { return fields::Note("All values must be entered in euro").Named("lblCurrency"); }
