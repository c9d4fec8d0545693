// Every personal allowance and tax credit of the year, each in the column in which that year gives it.
#include "computation/allowances.h"
#include "reports/frame/report_layout.h"

namespace {
/// An amount that is missing leaves its column empty.
struct Line {
  QString caption{};
  std::optional<double> credit{};
  std::optional<double> allowance{};
  const char* mask = "#";
};

std::optional<double> AboveZero(double amount) { return amount > 0 ? std::optional(amount) : std::nullopt; }
std::optional<double> NotZero(double amount) { return amount != 0 ? std::optional(amount) : std::nullopt; }

/// The amount of a section counts only while the section is marked, the spouse's while both are assessed together.
double If(int mark, double amount) { return mark > 0 ? amount : 0; }

double QueryHomeCarerCredit() { return ReportRow("COMP_PAR").Number("HC_CREDIT"); }

std::vector<Line> AllowanceLines() {
  const ClientYear client = ReportClient();
  const QString& database = client.database;
  const TMarStatRec marStat = LoadMarStatRec(client);
  const TMenuRec menu = LoadMenuRec(client);
  const TLiaParaRec liaPara = LoadLiaParaRec(client.taxYear, database);
  const TAllSchedRec allSched = LoadAllSchedRec(client.taxYear, database);
  const int year = YearOfReport().yr1;
  const double rate = year < 2001 ? 1 : liaPara.STAND_RATE;
  const bool withSpouse = IsAssessedWithSpouse(marStat, database);
  const char* assessed = WhoIsAssessed(marStat, database);
  const BlindAmounts blind = BlindAmountsDue(marStat, allSched, database);

  const auto from1999 = [&](double credit) { return year < 1999 ? std::nullopt : std::optional(credit * rate); };
  const auto allowance = [](const char* caption, double amount) { return Line{caption, {}, AboveZero(amount)}; };
  const auto credit = [](const char* caption, std::optional<double> amount) { return Line{caption, amount}; };
  // An allowance up to 1999, a credit afterwards.
  const auto moving = [&](const char* caption, std::optional<double> amount) {
    return year < 2000 ? Line{caption, {}, amount} : Line{caption, amount};
  };

  Line parent{"Single/Widowed Parent", from1999(CalcSingleParentCredit(marStat, liaPara, database)),
              If(menu.Q_CHIL, CalcSingleParentAllowance(marStat, liaPara, database))};
  if (parent.credit.value_or(0) + *parent.allowance <= 0) parent = {};
  const double maintained = If(menu.DEP_REL, SumDependentRelativeAllowance(marStat, database) * rate);
  const bool isAdjusted = marStat.ALL_ADJ != 0 || marStat.TCR_ADJ != 0;

  std::vector<Line> lines = {
      marStat.NO_CRED ? Line()
                      : Line{"Personal", from1999(CalcPersonalCredit(marStat, liaPara, database)),
                             CalcPersonalAllowance(marStat, liaPara, database)},
      parent,
      year < 1999 ? allowance("Age", CalcAgeAllowance(marStat, allSched))
                  : credit("Age", NotZero(CalcAgeCredit(marStat, allSched) * rate)),
      {"Blind Person's", AboveZero(blind.credit), AboveZero(blind.allowance)},
      moving("Incapacitated Children",
             AboveZero(If(menu.Q_CHIL, SumIncapacitatedChildAllowance(marStat, database) * rate))),
      moving("Dependent Relative - Maintained by Taxpayer", NotZero(maintained)),
      moving(maintained != 0 ? "                  - On Whom The Taxpayer Depends"
                             : "Dependent Relative - On Whom The Taxpayer Depends",
             AboveZero(If(menu.DEP_TAX, SumRelativeDependedOnAllowance(marStat, database) * rate))),
      allowance("Housekeeper", If(menu.H_KEEPER, SumHousekeeperAllowance(marStat, database))),
      moving("PAYE Taxpayer", AboveZero(RoundHalfEven(CalcSelfPayeAllowance(marStat, liaPara) * rate))),
      moving("PAYE Spouse", AboveZero(If(withSpouse, RoundHalfEven(CalcSpousePayeAllowance(marStat, liaPara) * rate)))),
      allowance("PRSI Taxpayer", GetSelfPrsiAllowance(marStat)),
      allowance("PRSI Spouse", If(withSpouse, GetSpousePrsiAllowance(marStat))),
      moving("Rent Payable For Private Accommodation", AboveZero(GetRentAllowance(marStat) * rate)),
      moving("Service Charges", AboveZero(If(menu.S_CHAR, RoundHalfEven(SumServiceCharges(marStat, database) * rate)))),
      moving("College Fees", AboveZero(If(menu.COL_FEE, SumCollegeFeesCapped(client, allSched, assessed) * rate))),
      allowance("Home Alarms", If(menu.H_ALARM, SumHomeAlarmCosts(marStat, database))),
      allowance("Gifts to Approved Bodies", If(menu.GIFT2_3RD, SumThirdLevelGifts(marStat, database))),
      allowance("Permanent Health Insurance", If(menu.PHI, SumPermanentHealthPremiums(marStat, database))),
      moving("Medical Insurance Relief",
             AboveZero(If(menu.MED_INS, SumMedicalInsurancePremiums(marStat, database) * rate))),
      allowance("Unreimbursed Medical Expenses", GetUnreimbursedMedicalTotal(marStat)),
      credit("Gifts to Designated Schools",
             AboveZero(If(menu.GIFT_SCH, RoundHalfEven(SumSchoolGifts(marStat, database) * rate)))),
      isAdjusted ? Line{"Adjustments", marStat.TCR_ADJ, marStat.ALL_ADJ, "0.00"} : Line(),
      credit("Home Carers", NotZero(RoundHalfEven(QueryHomeCarerCredit()))),
      credit("Trade Union Subscription",
             NotZero(If(menu.TRADEU, RoundHalfEven(CalcTradeUnionRelief(client, assessed, allSched.TRADE_U) * rate)))),
  };
  std::erase_if(lines, [](const Line& line) { return !line.credit && !line.allowance; });
  return lines;
}

void PrintSummaryOfAllowances() {
  const std::vector<Line> lines = AllowanceLines();
  const auto isFilled = [&](std::optional<double> Line::*column) {
    return std::ranges::any_of(lines, [&](const Line& line) { return IsAmount((line.*column).value_or(0)); });
  };
  if (!isFilled(&Line::credit) && !isFilled(&Line::allowance)) return TFRMREPORTLAYOUT::TellNoData(kNoRelevantData);

  const bool hasCredits = YearOfReport().yr1 >= 1999 || isFilled(&Line::credit);
  TFRMREPORTLAYOUT report("Summary of Allowances", IncomeHead("Schedule 11.43"));
  report.Title("Summary");
  report.Columns({{"Description"}, {hasCredits ? "Tax Credits" : "", Place::Decimal}, {"Allowances", Place::Decimal}});
  double credits = 0, allowances = 0;
  for (const Line& line : lines) {
    const auto text = [&](std::optional<double> amount) { return amount ? Mask(line.mask).Text(*amount) : QString(); };
    report.Row({line.caption, text(line.credit), text(line.allowance)});
    credits += line.credit.value_or(0);
    allowances += line.allowance.value_or(0);
  }
  if (hasCredits)
    PrintTotals(report, "Report Totals  ", {credits, allowances});
  else
    PrintTotals(report, {"Report Totals  ", 2}, {allowances});
  report.Show();
}

const ReportClass kClass("TFrmRepSummaryofAllowances", PrintSummaryOfAllowances);
}  // namespace
