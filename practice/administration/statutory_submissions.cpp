#include "common/orvo_query.h"
#include "common/session.h"
#include "platform/forms/registry.h"
#include "practice/administration/submission_form.h"

using namespace fields;

namespace {

const EntrySpec kSpec{
    .caption = "Statutory Submissions",
    .table = "STAT",
    .grid = {{"DESC", "Description"}, {"DAT2BRET", "Critical Date"}, {"DAT_RET", "Date Returned"}},
    .details =
        {
            Pick("DESC", "Statutory Form:").ItemsFrom("STATFORM", "DESC"),
            Edit("DAT2BRET", "Critical Date:"),
            Edit("DAT_RET", "Date Submitted:"),
            SubmissionForm::TodayTick(),
            Tick("TAX_RET", "Letter To Taxes Submitting Tax Return"),
        },
};

/// A form is due in the calendar year after the one in which the tax year ends. No date unless that year has the day.
QDate CriticalDate(const QString& dayAndMonth, int yr1) {
  return TextToDate(QString(dayAndMonth + '/' + QString::number(yr1 + (yr1 < 2001 ? 2 : 1))));
}

class TfrmStatSubmissions : public SubmissionForm {
 public:
  TfrmStatSubmissions() : SubmissionForm(kSpec, "SUB_DATE", "DAT_RET") {}

 protected:
  void Changed(const QString& column, Row& submission) override {
    SubmissionForm::Changed(column, submission);
    if (column != "DESC") return;
    const Row form = OpenTableRows("STATFORM", {{"DESC", submission.Get("DESC")}}, session.DBConnectStr)->Current();
    submission.Set("DAT2BRET", CriticalDate(form.Text("DATE"), session.CurrentYR1));
    submission.Set("CODE", form.Get("CODE"));
  }

  std::optional<Fault> Check(const Row& submission) override {
    if (tbl1.TheState() != View::State::Insert) return {};
    View entered(database, "STAT");
    OpenInScope(entered, Scope::ClientYear);
    if (!entered.Locate({{"DESC", submission.Get("DESC")}})) return {};
    tbl1.Buffer().Clear("DESC");
    return Fault{"Form already entered for client for tax year" + session.CurrentTaxYear, "DESC"};
  }
};
const FormClass<TfrmStatSubmissions> kClass("TfrmStatSubmissions");

}  // namespace
