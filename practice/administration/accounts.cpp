/*
 * Entry window for the accounts of a client's businesses, kept in TU_DATA. The user chooses trade
 * or partnership and then a business, whose year dates fill the read-only period fields. The names
 * on offer, the lookup of the chosen one and the test for having none all go through
 * BusinessesFor(), so they agree on what counts. Changed() and Left() both copy the period, and
 * the overrides of RowShown() and Changed() let SubmissionForm do its part first.
 */
#include "common/dates.h"
#include "platform/forms/messages.h"
#include "platform/forms/registry.h"
#include "practice/administration/submission_form.h"

using namespace fields;

namespace {

const EntrySpec kSpec{
    .caption = "Accounts",
    .table = "TU_DATA",
    .grid =
        {
            {"COMPANY", "Business Name"},
            {"PER_ENDED", "A/c Year End"},
            {"LIAB_COMP", "Liab Per Accounts"},
            {"ACC_RECIEV", "Date Received"},
            {"SUB_REV", "Date Submitted"},
            {"AGR_STAT", "Notice Received"},
        },
    .details =
        {
            Choice("TRADE", "Accounts &Control:", {{"Trade", "T"}, {"Partnership", "F"}}).Named("dbrgAccountsControl"),
            Pick("COMPANY", "Business Name:"),
            Edit("PER_ENDED", "Basis Period Ended:").ReadOnly(),
            Edit("PERIOD", "No. Of Months:").ReadOnly(),
            Edit("ACC_RECIEV", "Received:"),
            Edit("ACC_FINAL", "Finalised:"),
            Edit("SUB_REV", "Submitted:"),
            SubmissionForm::TodayTick(),
        },
};

// Whatever is not "F" counts as a trade, a blank included.
bool IsOfTrade(const Row& accounts) { return accounts.Text("TRADE") != "F"; }

/// Without a business the period is emptied.
void TakePeriod(Row& accounts, const Row& business) {
  const QDate begin = business.Date("YR_BEGIN"), end = business.Date("YEAR_END");
  accounts.Set("PER_ENDED", end);
  // The number of months needs both dates. If one is missing the field is emptied, so that no
  // count from an earlier business stays behind.
  accounts.Set("PERIOD", begin.isValid() && end.isValid() ? QString::number(MonthsBetween(end, begin)) : QString());
}

class TfrmStatutoryForms : public SubmissionForm {
 public:
  TfrmStatutoryForms() : SubmissionForm(kSpec, "CHECKDATE", "SUB_REV") {}

 protected:
  // A new row needs a kind from the start, as the list of businesses is filtered by it.
  void DefaultAdd(Row& accounts) override { accounts.Set("TRADE", "T"); }

  // The list is filled again for each row, because the names depend on whether that row is for a
  // trade or a partnership.
  void RowShown(const Row& accounts) override {
    SubmissionForm::RowShown(accounts);
    Items names;
    for (const Row& business : BusinessesFor(accounts)) names.emplace_back(business.Text("COMP_NAM"));
    SetItems("COMPANY", names);
  }

  void Changed(const QString& column, Row& accounts) override {
    SubmissionForm::Changed(column, accounts);
    // The name chosen so far belongs to the other kind of business, so it can't stay.
    if (column == "TRADE") accounts.Clear("COMPANY");
    if (column == "COMPANY") TakePeriod(accounts, BusinessOf(accounts).value_or(Row{}));
  }

  void Left(const QString& column) override {
    // Without a change in progress nothing may be written to the buffer, so just passing through
    // the field does nothing.
    if (column != "COMPANY" || !tbl1.IsChanging()) return;
    Row& accounts = tbl1.Buffer();
    if (const std::optional<Row> business = BusinessOf(accounts)) return TakePeriod(accounts, *business);
    // The message is for a client without a business of the chosen kind. A name that matches none
    // of several businesses leaves the period alone and raises no message.
    if (BusinessesFor(accounts).empty())
      ShowError(QString("No Entry Exists for Selected Business.") +
                (IsOfTrade(accounts) ? "Press Any Key To Exit." : ""));
  }

 private:
  /// The client's trades of the year, or the partnerships.
  std::vector<Row> BusinessesFor(const Row& accounts) const {
    // A view of its own reads the businesses, and the rows are returned as copies that outlive it.
    View all(database, "TRADE");
    std::vector<Row> businesses;
    for (OpenInScope(all, Scope::ClientYear); !all.Eof(); all.Next()) {
      if (all.Logical("TRADE") == IsOfTrade(accounts)) businesses.push_back(all.Current());
    }
    return businesses;
  }

  std::optional<Row> BusinessOf(const Row& accounts) const {
    // Where two businesses share a name, the first one in the table's order supplies the period.
    for (const Row& business : BusinessesFor(accounts)) {
      if (business.Text("COMP_NAM") == accounts.Text("COMPANY")) return business;
    }
    return {};
  }
};
const FormClass<TfrmStatutoryForms> kClass("TfrmStatutoryForms");

}  // namespace
