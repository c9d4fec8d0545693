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
};
const FormClass<TfrmTaxAdmin> kClass("TfrmTaxAdmin");

}  // namespace
