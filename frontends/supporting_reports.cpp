/*
 * Keeps the table of schedules that can go with a return, shows them as tick boxes and prints the
 * chosen reports as one job. The table is the single source: the boxes take their names and
 * captions from it, and a ticked box is traced back by its name to the class names of its reports.
 * PrintReports then opens the forms in the order it is given.
 */
#include "frontends/supporting_reports.h"

#include "common/session.h"
#include "platform/forms/registry.h"
#include "platform/print/printing.h"

// One name without a form is enough to make this false.
bool SupportingReport::IsBuilt() const { return std::ranges::all_of(Reports(), HasForm); }

// The table is built at the first call and kept, so references to its rows stay valid.
const std::vector<SupportingReport>& SupportingReports() {
  using Flags = TF11ScheduleFlags;
  // Each box name must be unique, as ReportsIfTicked takes the first row that matches. Report
  // names need exactly one blank between them, since a second would yield an empty name. A report
  // may serve two schedules, as TFrmRepScheduleESummary does for employments and for benefits;
  // with both ticked, each returns it.
  static const std::vector<SupportingReport> reports{
      {"CheckBoxTPV", "Trade, Profession Or Vocation", "TFRMREPORTTRADEINCOME TFRMREPORTTRADEINCOMELOSSES",
       &Flags::Trade},
      {"CheckBoxLandProperty", "Rental and Other Income From Land  and Property", "TFrmRepCaseVRentalIncome"},
      {"CheckBoxUntaxedInState", "Untaxed Interest/Dividends Arising In State",
       "TFRMREPORTUNTAXIRINTEREST TFRMREPORTUNTAXEDIRISHDIVIDENDS"},
      {"CheckBoxPatRoy", "Non Exempt Patent Royalties", "TFRMREPORTNONEXEMPTPATENTROYALTIES", &Flags::PatentRoyalties},
      {"CheckBoxITI", "Income From Which Irish Tax Was Deducted",
       "TFrmRepIrishTaxedDepositInterest TFRMREPORTIRISHTAXEDINTERESTLOANSTOCKS"},
      {"CheckBoxCovenant", "Income Received  Under Settlement",
       "TFRMREPORTSETTLEMENTSONCHILDREN TFRMREPORTADMINISTRATIONOFESTATES TFRMREPORTINCOMEFROMCOVENANTS",
       &Flags::Settlements},
      {"CheckBoxDistribution", "Distributions Of Companies", "TFrmRepScheduleFSummary"},
      {"CheckBoxEmployments", "Employment including Directorships", "TFrmRepScheduleESummary", &Flags::Employments},
      {"CheckBoxBik", "Benefits-In-Kind and Preferential Loans", "TFrmRepScheduleESummary", &Flags::BenefitsInKind},
      {"CheckBoxExpinEmp", "Expenses in Employment", "TFrmRepExpensesinEmployment", &Flags::EmploymentExpenses},
      {"CheckBoxOther", "Income From Sources Not Shown Elsewhere",
       "TFRMREPOROTHERPROFITSINCOME TFRMREPORTOTHEREARNINGS TFRMREPORTDEALINGDEVELOPMENTLAND", &Flags::OtherIncome},
      {"CheckBoxGb", "Income From Great Britain and N.I",
       "TfrmRepUKInterest TfrmRepUKDistrib TfrmRepUKTrade TfrmRepUKEmploy TfrmRepUKRental TfrmRepUKMisc",
       &Flags::UkIncome},
      {"CheckBoxOc", "Foreign Income",
       "TfrmRepOCInterest TfrmRepOCDistrib TfrmRepOCTrade TfrmRepOCEmploy TfrmRepOCRental TfrmRepOCMisc",
       &Flags::ForeignIncome},
      {"CheckBoxRpn", "Rents Payable To Non-Residents", "TFrmRepPaymentstoNonResidents"},
      {"CheckBoxDc", "Payments Made Under Deeds Of Covenant", "TFrmRepDeedsofCovenant", &Flags::Covenants},
      {"CheckBoxOch", "Other Charges e.g. Annuities/Maintenance", "TFrmRepOtherOutgoings", &Flags::OtherCharges},
      {"CheckBoxAei", "Artist Exempt Income", "TFRMREPORTTRADEINCOME"},
      {"CheckBoxRa", "Retirement Annuities", "TFrmRep_RetirementAnnuities", &Flags::RetirementAnnuities},
      {"CheckBoxIPF", "Interest Paid in Full", "TFrmRepLoanInterest", &Flags::InterestPaid},
      {"CheckBoxALC", "Allowances for Children", "TFRMREPCHILDREN", &Flags::Children},
      {"CheckBoxAll", "Summary of Allowances", "TFrmRepSummaryofAllowances", &Flags::Allowances},
      {"CheckBoxDep", "Dependent Relatives", "TfrmRepDependentRelatives"},
      {"CheckBoxCollege", "Fees Paid to Private Colleges", "TfrmRepFeesPrivateColleges"},
      {"CheckBoxGifts", "Gifts To 3rd Level Institutions", "TFrmRepgiftstothirdlevelinstitutions"},
      {"CheckBoxSchools", "Gifts made to designated schools", "TFRMRepGiftsDesignatedSchools"},
      {"CheckBoxPHI", "Permanent Health Insurance", "TFrmRepPermanentHealthInsurance", &Flags::HealthInsurance},
      {"CheckBoxINV", "BES / Film Investment", "TfrmRepBESFilm"},
      {"CheckBoxAlarm", "Home Alarms", "TfrmRepHomeAlarm", &Flags::HomeAlarms},
      {"CheckBoxCGT", "Capital Gains Tax", "TfrmRepChargeableAssets"},
      {"CheckBoxANN", "Annuities", "TFRMREPORTANNUITIES"},
      {"CheckBoxGiftsinherit", "Gifts and Inheritances", "TFRMREPGiftsAndInherit"},
      {"CheckBoxIncomeSummary", "Gross Income Summary", "TfrmRepIncomeSummary"},
  };
  return reports;
}

ScheduleBoxes::ScheduleBoxes(const std::function<bool(const SupportingReport&)>& isOffered) {
  auto* boxes = new QGridLayout(this);
  boxes->setContentsMargins(0, 0, 0, 0);
  // Half the table, rounded down, still fits two columns because the home alarms take no place.
  // The 32 rows give 16 lines for at most 31 visible boxes.
  const int lines = int(SupportingReports().size()) / 2;
  int place = 0;
  for (const SupportingReport& report : SupportingReports()) {
    // An empty function offers everything. A schedule that isn't offered gets no box at all, so
    // Box gives null for it.
    if (isOffered && !isOffered(report)) continue;
    auto* box = new QCheckBox(report.caption, this);
    box->setObjectName(report.box);
    if (report.flag == &TF11ScheduleFlags::HomeAlarms) {  // only the return asks for it
      // The box still exists as a child, so Box finds it and it can be ticked from code. Leaving
      // before the place is counted avoids a gap in the grid.
      box->hide();
      continue;
    }
    // Fills the first column before the second: place 15 is its last line, and place 16 is row 0
    // of column 1.
    boxes->addWidget(box, place % lines, place / lines);
    ++place;
  }
  boxes->setHorizontalSpacing(24);
  boxes->setRowStretch(lines, 1);
}

QStringList ScheduleBoxes::ReportsIfTicked(const QString& name) const {
  // Tests for null first, as the year may not offer this schedule.
  if (!Box(name) || !Box(name)->isChecked()) return {};
  // The result is used without a check: the boxes are named from this same table, so a name that
  // has a box has a row.
  const SupportingReport& report =
      *std::ranges::find_if(SupportingReports(), [&](const SupportingReport& one) { return name == one.box; });
  return report.Reports();
}

void PrintReports(const QStringList& classNames, QWidget* parent) {
  // Asked before the session is touched, so Cancel leaves no trace.
  if (!ChoosePrinter(parent)) return;
  session.BatchPrinting = true;
  // Clears the mark even when a report throws. It sets false and doesn't restore an earlier value,
  // so calls can't be nested.
  const auto done = qScopeGuard([] { session.BatchPrinting = false; });
  // Declared after the guard and therefore destroyed before it: the mark holds for the whole life
  // of the batch.
  PrintBatch batch("Income Schedule Reports");
  for (const QString& name : classNames) OpenForm(name);
  batch.Print();
}
