#include "common/session.h"
#include "computation/final_tax.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"

using namespace fields;

namespace {

const EntrySpec kSpec{
    .caption = "Tax Admin",
    .table = "TAXADMIN",
    .details = {Box("Filing Return",
                    {
                        Edit("DATE_INFO", "&Request for Information Date:"),
                        Edit("DATE_CL", "&Information received from Client:"),
                        Edit("DATE_TAX", "Completion of Ta&x Return:"),
                        Edit("DATE_SIGN", "&Date sent to Client for Signature:"),
                        Edit("DATE_BY", "Date Returned by &Client:"),
                        Edit("DATE_REV", "Date &Submitted to Revenue:"),
                        Edit("DATE_ROS", "Date Submitted to R&OS:"),
                        Edit("DATE_REV2", "Agreed by Reven&ue:"),
                    })},
    .amounts = {Box("Payment",
                    {
                        Edit("PRELIM_R", "&Preliminary Tax payment required:"),
                        Edit("DATE_NOT", "Date Client &Notified:"),
                        Edit("DATE_PRE", "D&ate preliminary Tax Paid:"),
                        Edit("PRELIM_P", "Preli&minary Tax Paid Amount:"),
                        Edit("DATE_ASS", "Agreed Assesment from Re&venue:"),
                        Edit("BAL_AMT", "Balancin&g Amount:"),
                        Edit("PRE_YEAR", "Over / Under Payment Preceding &Year:"),
                        Edit("DATE_BAL", "Date Ba&lance Paid:"),
                    })},
};

class TfrmTaxAdmin : public TFrmDataEntrySingle {
 public:
  TfrmTaxAdmin() : TFrmDataEntrySingle(kSpec) {}

 protected:
  /// A payment comes off the tax that is due, unless that was typed.
  void Save() override {
    const ClientYear client = session.TheClientYear();
    const OrvoQueryPtr tax = client.OpenLive("TAX1");
    const bool follows = IsTaxDueWorkedOut(tax->Current(), client.FirstRow("TAXADMIN"));
    tbl1.Post();
    const std::optional<double> due = WorkOutTaxDue(tax->Current(), client.FirstRow("TAXADMIN"));
    if (!follows || due == tax->FieldByName("TAX_DUE").Number()) return;
    tax->Edit();
    tax->Set("TAX_DUE", *due);
    tax->Post();
  }
};
const FormClass<TfrmTaxAdmin> kClass("TfrmTaxAdmin");

}  // namespace
