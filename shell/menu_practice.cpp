#include "common/last_year.h"
#include "shell/menu_items.h"

using Item = MenuItem;

namespace {

const QString kNotAvailable = "Not available for this tax year";
const QString kNoForm11 = "Not an applicable tax year!";
const QString kRosSoon = "The ROS Link will be enabled shortly.";

const Gate kGeneral{"GENADM", Gate::Client};
const Gate kProfit{"APROFIT", Gate::Business};
const Gate kCapital{"CAPITAL", Gate::Business};
const Gate kCapitalReports{"CAPITAL", Gate::Client};

/// Reports for one limit on the cost of a car: one of its own for the highest, one that takes the limit for the others.
/// The limits were fixed in Irish pounds up to 2000 and in euro afterwards.
std::vector<Item> LimitItems(std::vector<Item> items, const QString& highest, const QString& other) {
  constexpr std::pair<const char*, const char*> kLimits[] = {
      {"17,000", "21,585.55"}, {"16,500", "20,950.67"}, {"16,000", "20,315.80"}, {"15,500", "19,680.94"},
      {"15,000", "19,046.07"}, {"14,000", "17,776.33"}, {"13,000", "16,506.59"}, {"10,000", "12,697.38"}};
  for (const auto& [pounds, euro] : kLimits) {
    const auto target = [&, isHighest = pounds == kLimits[0].first](const QString& limit) {
      return isHighest ? highest : QString("%1(%2)").arg(other, QString(limit).remove(','));
    };
    items.push_back(Item(pounds, target(pounds)).Listed(0, 2000));
    items.push_back(Item(euro, target(euro)).Listed(2001));
  }
  return items;
}

}  // namespace

std::vector<MenuNode> PracticeNodes() {
  using enum MenuNode::Kind;
  return {
      MenuNode("Adjusted Profit", 0, "", Other, kProfit),
      MenuNode("Profit Entry", 1, "LV_Adjusted_DE", Other, kProfit,
               {
                   {"Owned Motor Vehicles", "TfrmOwnedMotorExpenses"},
                   {"Leased Cars", "TfrmLeasedCars"},
                   {"Partner Salaries", "TFRMAP_PARTNERSALARIES"},
                   {"Net Profit Setup", "TfrmAp_NetProfitSetup"},
                   {"Farm Adjustments", "TfrmAp_FarmAdjustments"},
                   {"Additions", "TfrmAP_additions"},
                   {"Deductions", "TfrmAP_Deductions"},
               }),
      MenuNode("Profit Reports", 1, "LV_Adjusted_Profit_Reports", Other, kProfit,
               {
                   {"Adjusted Profit", "TFrmAP_Rep_Adjusted_Profit"},
                   {"Allocation of Profits", "TFrmAP_Rep_Allocation_Profits"},
               }),
      MenuNode("Motor Reports", 1, "LV_Adjusted_Motor", Other, kProfit,
               {
                   {"Summary of Restrictions", "TFRMAP_Rep_MotorExpensesRestrict"},
                   {"Current Year Additions", "TFrmAP_Rep_MotorExp_Additions"},
                   {"Current Year Disposals", "TFrmAp_Rep_MotorExp_Disposals"},
               }),
      MenuNode("Motor Expense Restrictions", 1, "LV_Adjusted_Restrict", Other, kProfit,
               LimitItems({}, "TFrmAp_Rep_MotorExp_17000_Restrict", "TFrmAP_Rep_MotorExp")),
      MenuNode("Disallowed Lease Charges", 1, "LV_Adjusted_Lease", Other, kProfit,
               LimitItems({{"22,000", "TFrmAP_Rep_disallowlease_22000"}}, "TFrmAP_Rep_disallowlease_17000",
                          "TFrmAp_Rep_DisallowLease")),
      MenuNode("Profit Utilities", 1, "LV_Adjusted_Utilities", Other, kProfit,
               {
                   {"Transfer to PT", "Tfrm_TransferToKestra"},
                   {"Transfer to CA", "Tfrm_ApTransfertoCA"},
                   {"Transfer from CA", "TfrmAp_TransferFromCA"},
                   Item{"Copy Adjusted Profit", "TFrmCopyAP"}.WithoutClient(),
               }),
      MenuNode("Capital Allowances", 0, "", Other, kCapital),
      MenuNode("Allowance Entry", 1, "lvCapAllDataEntry", Other, kCapital,
               {
                   {"Wear and Tear", "TfrmWearTear"},
                   {"Wear Tear after 04/12/2002", "TfrmWearTear2003"},
                   {"Free Depreciation", "TfrmFreeDeprec"},
                   {"Motor Vehicles", "TfrmCapMotor"},
                   {"Farm Buildings", "TfrmRepCap1013"},
               }),
      MenuNode("Claims Review", 1, "lvCapAllClaims", Other, kCapital,
               {
                   {"Wear and Tear", "TfrmWEARANDTEARCLAIMSREVIEW"},
                   {"Free Depreciation", "TfrmCLAIMSREVIEWASSQUALFREEDEP"},
                   {"Motor Vehicles", "TfrmMotorVehiclesClaimsReview"},
                   {"Farm Buildings", "TfrmFarmBuildingsClaimsReview"},
               }),
      MenuNode("Summary of Net Claims", 1, "lvCapAllNetClaims", Other, kCapital,
               {
                   {"Wear and Tear", "TfrmWEARTEARSUMMARYNETCLAIMS"},
                   {"Free Depreciation", "TfrmFreeDepreciationSummaryofNetClaims"},
                   {"Motor Vehicles", "TfrmSummaryofNetClaimsMotorVehicles"},
                   {"Farm Buildings", "TfrmFarmBuildingsSummaryofNetClaims"},
               }),
      MenuNode("Disposals Review", 1, "lvCapAllDisposals", Other, kCapital,
               {
                   {"Wear and Tear", "TfrmWearTearDisposalsReview"},
                   {"Free Depreciation", "TfrmFreeDepreciationDisposalsReview"},
                   {"Motor Vehicles", "TfrmMotorVehiclesDisposalsReview"},
                   {"Farm Buildings", "TfrmFarmBuildingsDisposalsReview"},
               }),
      MenuNode("Wear and Tear", 1, "ListView_CapAll_Wear", Other, kCapitalReports,
               {
                   {"Fixed Asset Additions", "TfrmRepCap2001"},
                   {"Fixed Asset Disposals", "TfrmRepCap2002"},
                   {"Fixed Asset Register 1", "Tfrmrepcap2003"},
                   {"Summary Of Claims.", "TfrmRepCap2004"},
               }),
      MenuNode("Free Depreciation", 1, "ListView_CapAll_Free", Other, kCapitalReports,
               {
                   {"Fixed Asset Disposals", "TfrmRepCap2006"},
                   {"Fixed Asset Register 2", "TfrmRepCap2008"},
                   {"Summary Of Claims.", "TfrmRepCap2007"},
               }),
      MenuNode("Motor Vehicles", 1, "ListView_CapAll_Motor", Other, kCapitalReports,
               {
                   {"Additions", "TfrmRepCap2010"},
                   {"Disposals", "TfrmRepCap2011"},
                   {"Current Year Claims", "TfrmRepCap2012"},
                   {"Summary Of Claims.", "TfrmRepCap2013"},
               }),
      MenuNode("Farm Buildings", 1, "ListView_CapAll_Farm", Other, kCapitalReports,
               {
                   {"Additions", "TfrmRepCap2014"},
                   {"Disposals", "TfrmRepCap2015"},
                   {"Current Year Claims", "TfrmRepCap2016"},
                   {"Summary Of Claims.", "TfrmRepCap2017"},
               }),
      MenuNode("Final Reports", 1, "ListView_CapAll_Final", Other, kCapitalReports,
               {
                   {"Final Report", "TfrmRepCap2018"},
               }),
      MenuNode("General", 1, "ListView_CapAll_General", Other, kCapitalReports,
               {
                   {"Capital Allowance Summary", "TFRMRepCapGeneral"},
               }),
      MenuNode("Allowance Utilities", 1, "ListViewCapUtil", Other, kCapital,
               {
                   {"Define Rates", "TfrmRepCap3001"},
                   {"Transfer to PT", "TfrmRepCap3002"},
                   {"Accelerated Allowances", "TfrmRepCap3003"},
                   {"Rates of Capital Allowances", "TfrmRepCap3004"},
                   {"Copy Capital Allowances", "TFrmCopyCapAll"},
               }),
      MenuNode("General Administration", 0, "", Other, kGeneral),
      MenuNode("Data Input", 1, "ListView_GenAd_Input", Other, kGeneral,
               {
                   Item{"Preliminary and Final Tax", "TfrmPrelimTax"}.Listed(0, 2004),
                   Item{"Query from Revenue", "TfrmQueryFromRev"}.Listed(0, 2004),
                   {"Accounts", "TfrmStatutoryForms"},
                   Item{"Statutory Submissions", "TfrmStatSubmissions"}.Listed(0, 2004),
                   Item{"Levies", "TfrmLevies"}.Listed(0, 2004),
                   Item{"Supporting Documentation", "TFrmSupDocListing"}.Listed(0, 2004),
                   Item{"Tax Admin", "TfrmTaxAdmin"}.Listed(2005),
               }),
      MenuNode("Letters", 1, "ListView_GenAd_Letters", Letters, {"GENADM"}),
      MenuNode("Practice Reports", 1, "ListView_GenAd_Reports", Other, kGeneral,
               {
                   {"Client listing", "TFRMREPCLIENTLISTING"},
                   {"Client Address Listing", "TfrmREPCLIENTADDRESSLISTING"},
                   {"New Client listing", "TFRMREPNEWCLIENTLISTING"},
                   {"Income Threshold", "TFRMREPINCOMETHRESHOLD"},
                   {"Company Directors Listing", "TFRMREPCOMPANYDIRECTORSLISTING"},
                   {"Work In Progress", "TFRMREPWORKINPROGRESS"},
                   {"Withholding Tax", "TFRMREPWITHHOLDINGTAX"},
                   {"Rental Income", "TFRMREPRENTALINCOME"},
                   {"Client by Tax District", "TFRMREPCLIENTBYTAXDISTRICT"},
                   {"Statutory Submissions", "TFRMREPSTATUTORYSUBMISSIONS"},
                   {"Outstanding Queries", "TFRMREPOUTSTANDINGQUERIES"},
                   {"Stat Forms Not Submitted", "TFRMREPSTATFORMSNOTSUBMITTED"},
                   {"Documents not Received", "TfrmReport_Supporting_Documents_Not_Received"},
                   {"Documents Received", "TfrmReport_Supporting_Documents_Received"},
                   {"Accounts not Received", "TfrmAccountsNotReceived2"},
                   {"Received Not Finalised", "TFRMREPACCOUNTSRECENOTFINALISED"},
                   {"Finalised not Submitted", "TFRMREPACCOUNTSFINALISEDNOTSUB"},
                   {"Final Assesment", "TfrmReportFinalAssesment"},
                   {"Final Accounts Received", "TFRMREPACCOUNTSAGREED"},
                   {"Final Accounts not Received", "TFRMREPACCOUNTSAGREEDNOTREC2"},
                   {"Notices not Received", "TFRMREPNOTICESNOTRECEIVED"},
                   {"Notices Received", "TFRMREPNOTICESRECEIVED"},
                   {"Prelim Tax not Paid", "TrepPrelimTaxNotPaid2"},
                   {"Preliminary Tax Paid", "TFRMPrelimTaxPaid2"},
                   {"Outstanding Liabilities", "TfrmReport_Outstanding_Liability"},
                   {"Refunds Received", "TfrmReport_Refunds_Received"},
                   {"Outstanding Refund Claims", "TfrmReport_Outstanding_Refund_Claims"},
                   {"Preliminary & Final Tax Details", "TfrmReport_Preliminary_Final_Tax_Details"},
                   {"History Of Selected Client", "TfrmReport_History_Selected_Client"},
               }),
      MenuNode("Tax Planning", 1, "ListView_GenAd_Planning", Other, kGeneral,
               {
                   {"SSA Report", "TfrmReportSSA"},
                   {"Potential SSA", "TfrmPotentialSSA"},
                   {"Potential SIA", "TfrmPotentialSIA"},
                   {"Clients with no PHI", "TfrmREPORTNoPHI"},
                   {"Potential Extra PHI", "TfrmReportExtraPHI"},
                   {"No Retirement Annuities", "TfrmreportNoRetirementAnnuities"},
                   {"Potential for Extra Retirement Annuities ", "TfrmReportRetirementAnnuities"},
                   {"Unutilised Retirement Annuities", "TfrmReportUnutilisedAnnuities"},
                   {"BES Contributions", "TfrmBESContributions"},
                   {"Potential BES Clients", "TfrmReportPotentialBES"},
                   {"Potential for Extra BES", "TfrmReportPotentialExtraBES"},
                   {"Film Investments reports", "TfrmReportFilmInvestments"},
               }),
      MenuNode("Forms", 0, "ListView_Forms", Other, {"FORMS", Gate::Client},
               {
                   Item{"Form 11", "TfrmFORM11_1997_98"}.Listed(0, 1998).Only(1998, 1998, kNoForm11),
                   Item{"Form 11", "TfrmFORM11_1999_00"}.Listed(1999, 1999),
                   Item{"Form 11", "TfrmFORM11_2000_01"}.Listed(2000, 2000),
                   Item{"Form 11", "TFrmForm11(0)"}.Listed(2001).Only(2001, kLastYearOfReturns, kNoForm11),
                   {"Form Rent 1", "TFormFormRent1(1)"},
                   Item{"Form MED 1", "TFrmMed1"}.Marked("MED.LCK", "Awaiting Revenue Approval"),
                   Item{"Form 12", "TFrmForm12"}.Only(2002, kLastYearOfReturns, kNotAvailable),
                   Item{"Form 12D", "TFrmForm12D"}.Only(2003, 2004, kNotAvailable),
               }),
      MenuNode("ROS", 0, "ListView_ROS", Other, {"ROS", Gate::Client, {2002, kLastYearOfReturns}},
               {
                   Item{"ROS Data", "TFrmROSDATA"}.Marked("ROS.LCK", kRosSoon),
                   Item{"ROS Form 11", "TFrmForm11(1)"}.Marked("ROS.LCK", kRosSoon),
                   {"ROS File Viewer", "FilingReader.exe"},
                   {"ROS Computation", "TFrmROSComputation"},
               }),
      MenuNode("Maintenance", 0, "ListView_Maintenance", Other, {"MAINTENACE"},
               {
                   Item{"Client Maintenance", "TfrmClientMaintenance"}.Right("USERMAINTENANCE"),
                   {"Practice Details", "TfrmPractice"},
                   {"Practice Partners", "TfrmPartner"},
                   {"Practice Managers", "TfrmManager"},
                   {"Practice Seniors", "TfrmSenior"},
                   {"Tax Inspectors", "TfrmTaxInspector"},
                   {"Client Batches", "TfrmbatchFiles"},
                   {"Banks", "TfrmBanks"},
                   {"Local Authorities", "TfrmLocalAuthor"},
                   {"Currency Table", "TfrmCurrencyTable"},
                   {"Life Assurance Companies", "TfrmLifeAssurance"},
                   {"Building Societies", "TfrmBuildSoc"},
                   {"Business Types", "TfrmBusinessType"},
                   {"Goverment Stocks", "TfrmGovermentStocks"},
                   {"Client Notes", "TFrmClientNote"},
                   {"AP Link", "LEDGERLINK.DLL"},
                   Item{"User Rights", "TfrmUserRights1"}.Right("USERRIGHTS"),
                   Item{"FT Interactive Data", "TFormFT"}.Only(2003, kLastYearOfReturns, kNotAvailable),
               }),
      MenuNode("System Administration", 0, "ListView_SysAdmin", Other, {"SYSADM"},
               {
                   {"Connected Users", "TfrmUsersMonitor"},
                   {"Purge Locks", "LOCK_PURGE.exe"},
                   {"Align Forms", "ALIGN.exe"},
                   {"Change Pad", "changepad.exe"},
                   {"Turn ON Security", "BRENLOW.DLL"},
               }),
  };
}
