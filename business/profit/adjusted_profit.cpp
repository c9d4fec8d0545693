/*
 * Works out the adjusted profit of the selected business, stores the results in AP_PROFI and
 * delivers the sheet as a document. It also holds the division among partners and the storing of
 * results, which the allocation report uses too.
 */
#include "business/profit/adjusted_profit.h"

#include "business/profit/profit_sheet.h"
#include "computation/run_computation.h"
#include "platform/forms/messages.h"
#include "platform/word/deliver.h"
#include "reports/frame/report_layout.h"

Partnership::Partnership(const Business& business, int partner, const Row& trade)
    : sharePercent(trade.Number("SHARE_PER")) {
  // The amounts stay 0 and `hasPartners` false, though the share has been read already.
  if (trade.Logical("TRADE")) return;  // what stands there is of partners who have left
  for (const Row& salary : business.Rows("AP_PART")) {
    hasPartners = true;
    salaries += salary.Number("DRAWING");
    if (salary.Integer("PART_NO") == partner) ownSalary = salary.Number("DRAWING");
  }
}

void StoreProfitResults(const Business& business, std::initializer_list<std::pair<const char*, double>> results) {
  if (session.DBReadOnly) return;
  // The row must be there already, as it is edited and not added; both reports make sure of that
  // first.
  const auto profit = business.Open("AP_PROFI");
  profit->Edit();
  for (const auto& [column, amount] : results) profit->Set(column, amount);
  profit->Post();
}

namespace {
void ComputeAdjustedProfit() {
  const QString path = PathOfSheet("apcomput.rtf");
  // Must come before the removal, which would take a changed document with it.
  KeepChangedDocument(path);
  QFile::remove(path);  // so that a run that fails leaves no sheet of another business
  const Business business = Business::Selected();
  if (business.Rows("AP_PROFI").empty()) return ShowMessage("Profit Per Accounts Has Not Been Entered");
  const AccountingYear year = business.Year();
  const ProfitComputation computation = ComputeProfit(business, year);
  StoreProfitResults(business, {{"ADJ_PROF", computation.profit},
                                {"PTR_ADJ_P", computation.clientsPart},
                                {"ADJ_FARM", computation.beforeAveraging}});
  DeliverDocument(MakeProfitSheet(business, year, computation.lines), path);
}

const ReportClass kClass("TFrmAP_Rep_Adjusted_Profit", ComputeAdjustedProfit);
}  // namespace
