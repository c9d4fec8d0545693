/*
 * Ties rows to the employments of the client and the spouse, and has helpers for windows about
 * benefits. ReadEmployments fills the two lists, on which adding a row, changing its owner and
 * choosing an employer all rely, so it has to run before them. The pension tick is copied from the
 * employment chosen. A change to an owner without employments is refused and, where possible,
 * undone.
 */
#include "entry/employments.h"

#include "common/orvo_query.h"
#include "common/session.h"
#include "common/tax_years.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"

static const char* const kNoneOfClient = "There are no Employments on file for this Client";
static const char* const kNonePensionable = "There are no Pensionable Employments on file for this Client";
static const char* const kNoneOfSpouse = "There are no Employments on file for the Spouse of this Client";

EmploymentForm::EmploymentForm(const EntrySpec& spec, From from, const QString& employerColumn)
    : TfrmDataEntry(spec), from_(from), employerColumn_(employerColumn) {}

void EmploymentForm::ReadEmployments() {
  client_.clear();
  spouse_.clear();
  // Forgetting whose employers were offered makes RowShown fill the list again, even for the same
  // owner.
  offered_.reset();
  // The employer's column is EMPLOY in this table but EMPLOYER in the other two, so each table is
  // paired with its own.
  std::vector<std::pair<QString, QString>> sources = {{"P_SALPEN", "EMPLOY"}};
  if (from_ == From::Everywhere) sources.insert(sources.end(), {{"P_EMPLOY", "EMPLOYER"}, {"P_OC_EMP", "EMPLOYER"}});
  for (const auto& [table, employer] : sources) {
    const OrvoQueryPtr rows = session.TheClientYear().Open(table);
    for (; !rows->Eof(); rows->Next()) {
      if (from_ == From::IrishPensionable && rows->FieldByName("PENSION").Text() != "Y") continue;
      std::vector<Employment>& employments = rows->FieldByName("SELF").Text() == "Self" ? client_ : spouse_;
      employments.push_back({rows->FieldByName(employer).Text(), rows->FieldByName("PENSION").Text()});
    }
  }
}

const std::vector<Employment>& EmploymentForm::EmploymentsOf(const QString& owner) const {
  return owner == "Spouse" ? spouse_ : client_;
}

// DefaultAdd takes the first employment without looking whether there is one, so a row may be
// added when this returns true.
bool EmploymentForm::CanAdd() {
  if (client_.empty() && spouse_.empty()) ShowError(from_ == From::IrishPensionable ? kNonePensionable : kNoneOfClient);
  return !client_.empty() || !spouse_.empty();
}

void EmploymentForm::DefaultAdd(Row& row) {
  if (client_.empty()) row.Set("SELF", "Spouse");
  const Employment& first = EmploymentsOf(row.Text("SELF")).front();
  row.Set(employerColumn_, first.employer);
  row.Set("PENSION", first.pension);
}

void EmploymentForm::RowShown(const Row& row) {
  const QString owner = row.Text("SELF");
  // Rows of the same owner share a list, so moving between them doesn't build it again.
  if (owner == offered_) return;
  offered_ = owner;
  QStringList employers;
  for (const Employment& employment : EmploymentsOf(owner)) employers << employment.employer;
  SetItems(employerColumn_, fields::AsShown(employers));
}

void EmploymentForm::Changed(const QString& column, Row& row) {
  // ChangeOwner sets SELF back itself while isRefusing_ is on; that write must not be handled as
  // another choice of owner.
  if (IsSetByWindow() || isRefusing_) return;
  if (column == "SELF") ChangeOwner(row);
  if (column == employerColumn_) TakePension(row);
}

void EmploymentForm::TakePension(Row& row) const {
  for (const Employment& employment : EmploymentsOf(row.Text("SELF"))) {
    // The first employment with that name decides. When none matches, PENSION stays as it is.
    if (employment.employer == row.Text(employerColumn_)) return row.Set("PENSION", employment.pension);
  }
}

void EmploymentForm::OwnerChanged(Row& row) {
  // There has to be an employment for the new owner; ChangeOwner calls this after checking that.
  row.Set(employerColumn_, EmploymentsOf(row.Text("SELF")).front().employer);
  TakePension(row);  // also when both work for one employer
}

void EmploymentForm::ChangeOwner(Row& row) {
  const bool isSpouse = row.Text("SELF") == "Spouse";
  if (!(isSpouse ? spouse_ : client_).empty()) return OwnerChanged(row);
  ShowError(isSpouse ? kNoneOfSpouse : kNoneOfClient);
  // With no employments on either side there is no owner to go back to. Otherwise, choosing a
  // spouse who has none shows the message and returns SELF to "Self", with the employer unchanged.
  if ((isSpouse ? client_ : spouse_).empty()) return;
  const QScopedValueRollback refusing(isRefusing_, true);
  row.Set("SELF", isSpouse ? "Self" : "Spouse");
}

void ShowBikNote() {
  if (session.CurrentYR1 >= 2004) OpenModalForm("TfrmNOTEBIK");
}

void BenefitForm::FieldsMade() {
  Relabel("lblCurrency", "All values must be entered in " + session.CurrentCurrency.CurrencyName);
}

int BenefitForm::MonthsOfYear() { return session.CurrentTaxYear == "2001" ? kShortYearMonths : 12; }

std::optional<Fault> BenefitForm::TellAll(const std::vector<Fault>& faults) {
  if (faults.empty()) return {};
  // The last fault is returned instead of shown here: of three, two are shown and the third goes
  // to the caller.
  for (size_t i = 0; i + 1 < faults.size(); ++i) ShowError(faults[i].text);
  return faults.back();
}

void BenefitForm::CheckMonths(const Row& row, const QString& column, std::vector<Fault>& faults) {
  // Both limits are valid. The fault is added to the list, so that further checks can add theirs
  // before TellAll reports them.
  if (row.Integer(column) < 0 || row.Integer(column) > 12)
    faults.push_back({"Valid Number Of Months is in the range 0 to 12", column});
}
