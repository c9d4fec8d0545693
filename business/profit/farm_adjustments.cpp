/*
 * Edits the farm record of the selected business in AP_FARM: opening and closing stock, the choice
 * of averaging and the earlier profits that averaging needs. FormCreate fetches the accounting
 * year first, because the labels, the visible fields and the clawback question all depend on it.
 * Changed figures are tidied in AfterEdit, RowShown opens or hides fields to match, and Compute
 * asks for more figures when stock has fallen. The profit computation reads the same record.
 */
#include "business/business.h"
#include "business/dialogs.h"
#include "business/profit/car_restrictions.h"
#include "platform/forms/registry.h"
#include "windows/data_entry_single.h"
#include "windows/notes.h"

using namespace fields;

static const EntrySpec kSpec{
    .caption = "Adjusted Profit- Farm Adjustments for ",
    .table = "AP_FARM",
    .scope = Scope::Business,
    .details =
        {
            Edit("OPEN_ST", "Opening Stock:"),
            Edit("CLOSE_ST", "Closing Stock:"),
            Line("",
                 {Tick("QUALIFIER", "Qualifying Farmer For 100% Stock Relief:"), Button("Definition", "Definition")}),
            Tick("AVG_YN", "Do you wish to claim farm averaging"),
            Edit("PL_1_PART"),
            Edit("PL_2"),
            Edit("PL_3"),
            Note("Note : Profits should be reduced to 74%").From(2001).Until(2001),
        },
};

/// What a clawback of stock relief is worked out from.
static const FieldList kStockNote{
    Edit("PRE_10_TOT", "Adjusted Profit - Farm Adjustments:"),
    Edit("PRE_10_REC", "Previous Stock Decreases taxed as Receipts in the last 7 years:"),
    Edit("STK_RELIEF",
         "Aggregrate stock RELIEF calculated by Ref. to the 11/10 rule for all A/c. periods ended in relevant period:"),
    Edit("STK_CLAW",
         "Aggregrate stock CLAWBACKS calculated by Ref. to the 11/10 rule for all A/c. periods ended in relevant "
         "period:"),
};

class TfrmAp_FarmAdjustments : public TFrmDataEntrySingle {
 public:
  TfrmAp_FarmAdjustments() : TFrmDataEntrySingle(kSpec) {}

 protected:
  void FormCreate() override {
    const Business business = Business::Selected();
    year_ = business.Year();
    setWindowTitle(kSpec.caption + business.name);
    TFrmDataEntrySingle::FormCreate();
  }

  // The two earlier periods are dated back from the year end, one year further for ends up to 5
  // April 1990. An end of 31 December 1995 gives 1994 and 1993; one of 31 December 1989 gives 1987
  // and 1986.
  void FieldsMade() override {
    const int back = year_.end <= QDate(1990, 4, 5) ? 2 : 1;
    Relabel("PL_1_PART", QString("Profit Loss for Preceding %1 months:").arg(Months()));
    Relabel("PL_2", "Profit / Loss for Period Ended " + DateToText(year_.end.addYears(-back)));
    Relabel("PL_3", "Profit / Loss for Period Ended " + DateToText(year_.end.addYears(-back - 1)));
  }

  // A tick that is not "Y", blank included, is stored as "N". PL_1_PART goes back to 0 when its
  // field is hidden, because FarmAverage adds it to the total without asking whether it applies.
  void AfterEdit(Row& farm) override {
    for (const char* tick : {"AVG_YN", "QUALIFIER"}) {
      if (farm.Text(tick) != "Y") farm.Set(tick, "N");
    }
    if (!HasPartPeriod(farm)) farm.Set("PL_1_PART", 0);
  }

  void RowShown(const Row& farm) override {
    Enable({"QUALIFIER", "Definition"},
           farm.Number("CLOSE_ST") > farm.Number("OPEN_ST") && year_.end >= QDate(1995, 4, 5));
    Show({"PL_1_PART"}, HasPartPeriod(farm));
    Show({"PL_2", "PL_3"}, farm.Text("AVG_YN") == "Y");
  }

  void Clicked(const QString&) override { ShowFarmAdjustments(); }

  // After a fall in stock, say from 1,000 to 800, the user is asked for the PRE_10 and STK figures
  // from which StockClawback works out the amount. The years between the two dates have no such
  // question.
  void Compute(Row& farm) override {
    const bool clawsBack = year_.end <= QDate(1993, 4, 5) || year_.end.year() > 2003;
    if (clawsBack && farm.Number("OPEN_ST") > farm.Number("CLOSE_ST"))
      EditInDialog("TfrmNoteAp_FarmAdj", "Adjusted Profit - Farm Adjustments", tbl1, kStockNote);
  }

 private:
  // From 1 January to 31 December is 364 days, by 30.4 gives 11.97 and so 12 months: a full year
  // has no part period to ask for.
  int Months() const { return EvenMonthsBetween(year_.start, year_.end); }
  bool HasPartPeriod(const Row& farm) const { return farm.Text("AVG_YN") == "Y" && Months() < 12; }

  AccountingYear year_;
};
static const FormClass<TfrmAp_FarmAdjustments> kClass("TfrmAp_FarmAdjustments");
