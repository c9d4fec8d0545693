#include "utilities/rollforward/carry_rules.h"

#include "business/allowances/carry_registers.h"
#include "common/cgt_functions.h"
#include "common/client_year.h"
#include "common/dates.h"
#include "common/former_rows.h"
#include "common/numbers.h"
#include "common/schema.h"
#include "common/tax_years.h"
#include "computation/allowances.h"
#include "entry/income/case5.h"
#include "entry/income/preferential_loans.h"
#include "entry/income/trades.h"
#include "entry/personal_details.h"
#include "entry/reliefs/children.h"
#include "entry/reliefs/dependent_relatives.h"
#include "entry/reliefs/service_charges.h"
#include "entry/year_figures.h"
#include "facts/investments.h"
#include "facts/trades.h"
#include "platform/fail.h"
#include "utilities/common/closing_figures.h"
#include "windows/entry_form.h"

namespace {

/// One step of a table's rule, made of any function on a row. It may ask for the run, and answer whether the row goes
/// on.
class Step {
 public:
  template <class Function>
  requires std::invocable<Function, Row&> || std::invocable<Function, Row&, Carrying&> Step(Function function)
      : run_([function](Row& row, [[maybe_unused]] Carrying& carrying) {
          const auto call = [&] {
            if constexpr (std::invocable<Function, Row&>)
              return function(row);
            else
              return function(row, carrying);
          };
          if constexpr (std::is_void_v<decltype(call())>)
            return call(), true;
          else
            return call();
        }) {}

  bool Run(Row& row, Carrying& carrying) const { return run_(row, carrying); }

 private:
  std::function<bool(Row&, Carrying&)> run_;
};

/// DIV1 to DIV4 for "DIV".
QStringList OfQuarters(const QStringList& stems) {
  QStringList columns;
  for (const QString& stem : stems) {
    for (int quarter = 1; quarter <= 4; ++quarter) columns << stem + QString::number(quarter);
  }
  return columns;
}

/// 29 February becomes the 28th; no date stays none.
Step AYearLater(const QStringList& dates) {
  return [dates](Row& row) {
    for (const QString& date : dates) row.Set(date, row.Date(date).addYears(1));
  };
}

/// For what is paid or received within the tax year. A date from January to 5 April 2002 is in its year already: the
/// short year 2001 had no such days.
Step NextYear(const QStringList& dates) {
  return [dates](Row& row, const Carrying& carrying) {
    for (const QString& date : dates) {
      const QDate paid = row.Date(date);
      const bool isOf2002 = paid >= QDate(2002, 1, 1) && paid <= QDate(2002, 4, 5);
      if (carrying.year.to != "2002" || !isOf2002) row.Set(date, paid.addYears(1));
    }
  };
}

Step Set(const QStringList& columns, const Value& value) {
  return [columns, value](Row& row) {
    for (const QString& column : columns) row.Set(column, value);
  };
}

Step Clear(const QStringList& columns) { return Set(columns, {}); }

/// The closing figure stays too: a year that nobody opens closes with what it began with.
Step Becomes(const char* opening, const char* closing) {
  return [opening, closing](Row& row) { row.Set(opening, row.Get(closing)); };
}

/// What was claimed in excess was never relieved.
Step NotBelowZero(const QStringList& closing) {
  return [closing](Row& row) {
    for (const QString& column : closing)
      if (row.Number(column) < 0) row.Set(column, 0);
  };
}

Step IfFilled(const char* column, const Value& value) {
  return [column, value](Row& row) {
    if (!row.IsEmpty(column)) row.Set(column, value);
  };
}

/// For a holding whose dividends are entered one by one.
Step IfDivided(const Step& step) {
  return [step](Row& row, Carrying& carrying) { return row.Text("DIV") != "Y" || step.Run(row, carrying); };
}

/// Of a special savings account the date is that of its opening.
Step UnlessSsiaAccount(const Step& step) {
  return [step](Row& row, Carrying& carrying) { return IsSsiaAccount(row) || step.Run(row, carrying); };
}

QDate StartOfYear(const Carrying& carrying) { return carrying.taxYears.Selected().START_DATE; }

double SpousesShare(const Row& row) {
  const QString owner = row.Text("SELF").toUpper();
  return owner == "SPOUSE" ? 1 : owner == "JOINT" ? 0.5 : 0;
}

// --- Sections that end. Their rows would count in the new year, where no window could show or delete them. ---

void UnmarkEndedSections(Row& menu, const Carrying& carrying) {
  for (const auto& [table, section] : EndedSections()) {
    if (HasSectionEnded(table, carrying.year.Yr1())) menu.Set(Schema::MenuColumnsOf(table).first(), 0);
  }
}

// --- Income ---

/// Accounts that end in the new year already belong to it, also when last year had them too: those to a date up to
/// 5 April 2002 serve 2001 and 2002.
bool AreOfNewYear(QDate endOfAccounts, const Carrying& carrying) {
  return !carrying.year.IsPreliminary() && endOfAccounts >= StartOfYear(carrying);
}

/// A short first period is followed by the day after it.
void CarryAccountingPeriod(Row& trade, Carrying& carrying) {
  const QDate begin = trade.Date("YR_BEGIN"), end = trade.Date("YEAR_END");
  if (AreOfNewYear(end, carrying)) {
    carrying.notes.insert(QString("%1: %2 keeps its accounts to %3; they may have been declared for %4 already")
                              .arg(trade.Text("REF_NO"), trade.Text("COMP_NAM"), DateToText(end), carrying.year.from));
    return;
  }
  QDate next = end.addDays(1);
  if (next.month() == 2 && next.day() == 29) next = next.addDays(1);  // a whole year that was carried to the 28th
  const QDate yearLater = begin.addYears(1);
  trade.Set("YR_BEGIN", next.isValid() ? std::min(next, yearLater) : yearLater);
  trade.Set("YEAR_END", end.addYears(1));
}

void CarryEndOfAccounts(Row& accounts, const Carrying& carrying) {
  const QDate end = accounts.Date("PER_ENDED");
  if (!AreOfNewYear(end, carrying)) accounts.Set("PER_ENDED", end.addYears(1));
}

/// Of a trade that has ceased no more accounts are awaited.
bool AwaitsAccounts(const Row& accounts, const Carrying& carrying) {
  std::vector<Row> trades = carrying.LastYears("TRADE", accounts);
  std::erase_if(trades, [&](const Row& trade) { return trade.Text("COMP_NAM") != accounts.Text("COMPANY"); });
  return trades.empty() || !std::ranges::all_of(trades, HasCeased);
}

/// What a trade lost was claimed against other income. Where there was too little of that, the rest goes on.
void KeepUnusedLoss(Row& trade, Carrying& carrying) {
  const double excess = LossesClaimedInExcess(trade), ofTrade = LossAgainstOtherIncome(trade);
  if (excess > 0) {  // was never relieved
    RetotalLosses(trade);
    trade.Set("LOSS_C_FWD", trade.Number("LOSS_C_FWD") + excess);
  }
  if (ofTrade <= 0) return;
  const auto& [situation, tax] = carrying.oldYear.Of(trade.Text("REF_NO"));
  const double claimed = situation.LossesSetOff();
  const double ofAssessed = situation.household.couple ? 1 : 1 - SpousesShare(trade);
  if (claimed <= 0 || tax.unusedLosses <= 0) return;
  const double unused = RoundToCents(ofTrade * ofAssessed * tax.unusedLosses / claimed);
  trade.Set("LOSS_C_FWD", trade.Number("LOSS_C_FWD") + unused);
}

/// Averaging needs last year's whole profit; PL_1_PART has one only for the rest of a broken year.
void CarryFarmProfits(Row& farm, const Carrying& carrying) {
  farm.Set("PL_3", farm.Get("PL_2"));
  farm.Set("PL_2", farm.Get("PL_1_PART"));
  for (const Row& profit : carrying.LastYears("AP_PROFI", farm)) {
    if (profit.Text("COMP_NAM") == farm.Text("COMP_NAM") && !profit.IsEmpty("ADJ_FARM"))
      farm.Set("PL_2", profit.Get("ADJ_FARM"));
  }
}

void CarryCarOfBusiness(Row& car, const Carrying& carrying) {
  if (!car.IsEmpty("DATE_FIRST")) car.Set("DATE_FIRST", StartOfYear(carrying));
}

/// Allowances and losses are claimed in the summary of a person's rents, so a property's own balance never sees a
/// claim.
Step ShareOfRents(std::map<QString, Remainder> Carrying::*remainders, const QString& ofSummary, const char* closing,
                  const QStringList& openings) {
  return [=](Row& property, Carrying& carrying) {
    double brought = std::max(property.Number(closing), 0.0);
    if (const std::vector<Row> summary = carrying.LastYears("C5CAPALL", property); !summary.empty()) {
      const Remainder whole{summary[0].Number(ofSummary), summary[0].Number(ofSummary + "SP")};
      Remainder& left = (carrying.*remainders).try_emplace(property.Text("REF_NO"), whole).first->second;
      brought = left.Take(property, brought);
    }
    for (const QString& column : openings + QStringList(closing)) property.Set(column, brought);
  };
}

/// Before 2004 every property is "Other", unseen. No return has a box for an incentive under that; without a
/// classification the window asks for one.
void ForgetHiddenClassification(Row& property, const Carrying& carrying) {
  if (carrying.year.Yr1() < 2004 || property.Text("TYPE_A") != "Other") return;
  const auto isItsType = [&](const Item& type) { return type.value.Text() == property.Text("TYPE"); };
  if (std::ranges::any_of(PropertyTypes("Residential"), isItsType)) property.Clear("TYPE_A");
}

/// An estimate grosses the net dividends up at the standard rate.
void EstimateDividends(Row& holding, const Carrying& carrying) {
  if (!carrying.year.IsPreliminary()) return;
  const double rate = carrying.liaPara.STAND_RATE;
  double net = 0;
  for (const QString& quarter : OfQuarters({""})) {
    const double ofQuarter = holding.Number("NETAMOUNT" + quarter);
    holding.Set("GROSS" + quarter, ofQuarter / (1 - rate));
    holding.Set("TAX" + quarter, ofQuarter * rate / (1 - rate));
    net += ofQuarter;
  }
  if (net == 0) net = holding.Number("NETAMOUNT");  // a single dividend
  holding.Set("NETAMOUNT", net);
  holding.Set("GROSS", net / (1 - rate));
  holding.Set("TAX_CREDIT", net * rate / (1 - rate));
}

/// A loss is claimed on the row of the gain, whose balance then is below 0: only a person's sum says what is left.
void CarryCapitalLoss(Row& asset, Carrying& carrying) {
  if (asset.IsEmpty("LOSS_CFD")) return;
  const auto [left, isFirst] = carrying.capitalLosses.try_emplace(asset.Text("REF_NO"));
  if (isFirst) {
    for (const Row& one : carrying.LastYears("DISPOSAL", asset)) {
      left->second.self += one.Number("LOSS_CFD") * (1 - SpousesShare(one));
      left->second.spouse += one.Number("LOSS_CFD") * SpousesShare(one);
    }
  }
  const double brought = left->second.Take(asset, asset.Number("LOSS_CFD"));
  for (const char* column : {"LOSS_BFD", "TO_LOSS", "LOSS_CFD"}) asset.Set(column, brought);
}

/// A disposal goes on only for the loss that is left of it. Its land was sold last year.
bool CarryDisposal(Row& asset) {
  if (!IsDisposal(asset)) return true;
  if (asset.Number("ACRE") != 0) asset.Set("ACRE", 0);
  return asset.Integer("LOSS_CFD") > 0;
}

/// The client keeps the country, at the new year's rate. Rates that were set up for the new year already stay.
bool CarryCountry(Row& country, const Carrying& carrying) {
  const Value name = country.Get("COUNTRY");
  const ClientYear newYear{country.Text("REF_NO"), carrying.year.to, carrying.folder};
  if (newYear.Open("P_REST")->Rows().Locate({{"COUNTRY", name}})) return false;
  const OrvoQueryPtr rate =
      OpenTableRows("D_REST", {{"YEAR", carrying.year.OfFigures()}, {"COUNTRY", name}}, carrying.folder);
  for (const char* column : {"EXCHANGE", "CURRENCY"}) country.Set(column, rate->FieldByName(column));
  return rate->RecordCount() > 0;
}

// --- Employments and their benefits. The year 2001 has nine months. ---

bool IsShortYear(const Carrying& carrying) { return carrying.year.to == "2001"; }

/// From 2004 the pay on the P60 holds the benefits: last year's would be taxed twice.
Step IsInPay(const char* benefit) {
  return [benefit](Row& row, const Carrying& carrying) {
    if (carrying.year.Yr1() >= 2004 && !carrying.year.IsPreliminary()) row.Set(benefit, 0);
  };
}

/// Into the short year a benefit shrinks, out of it it grows again.
void ScaleBenefit(Row& benefit, const char* amount, const Carrying& carrying) {
  if (IsShortYear(carrying)) benefit.Set(amount, benefit.Number(amount) * kShortYearShare);
  if (carrying.year.to == "2002") benefit.Set(amount, benefit.Number(amount) / kShortYearShare);
}

void CarryEmployment(Row& employment, const Carrying& carrying) {
  constexpr int kYearsOfJobAssist = 3;
  if (carrying.year.IsPreliminary()) employment.Set("NWEEKS", 52);
  if (IsShortYear(carrying)) employment.Set("NWEEKS", kShortYearWeeks);
  if (employment.Text("RJA") != "Y") return;
  employment.Set("RJA_YEAR", employment.Integer("RJA_YEAR") + 1);
  if (employment.Integer("RJA_YEAR") <= kYearsOfJobAssist) return;
  employment.Set("RJA", "N");
  employment.Clear("RJA_YEAR");
}

/// N_MNTHS of a car counts days.
void CarryCar(Row& car, const Carrying& carrying) {
  ScaleBenefit(car, "BIK", carrying);
  car.Set("N_MNTHS", IsShortYear(carrying) ? kShortYearDays : std::max(car.Number("N_MNTHS"), 365.0));
  car.Set("A_M_PRIVAT", IsShortYear(carrying) ? kShortYearMiles : 5000);
}

void CarryAccommodation(Row& house, const Carrying& carrying) {
  ScaleBenefit(house, "ACC_BIK", carrying);
  house.Set("ACC_MNTHS", IsShortYear(carrying) ? kShortYearMonths : std::max(house.Integer("ACC_MNTHS"), 12));
}

void CarryPreferentialLoan(Row& loan, const Carrying& carrying) {
  const double rate = SpecifiedRate(loan, carrying.bikPara), lastRate = SpecifiedRate(loan, carrying.lastBikPara);
  const double change = rate > 0 && lastRate > 0 ? rate - lastRate : 0;  // a year may lack its rates
  loan.Set("BIK_AMT", std::max(loan.Number("BIK_AMT") + loan.Number("VALUE") * change, 0.0));
  loan.Set("N_MNTHS", IsShortYear(carrying) ? kShortYearMonths : 12);
}

/// The yearly claim goes on until the cost is used up.
void CarryAssetOfEmployment(Row& asset) {
  const int claimed = asset.Integer("ALRED_CL") + asset.Integer("ALL_CLAMED");
  const double left = std::max(asset.Number("COST") - claimed, 0.0);
  asset.Set("ALRED_CL", claimed);
  if (asset.Number("ALL_CLAMED") > left) asset.Set("ALL_CLAMED", left);
}

/// An amount that was typed stays.
void CarryFlatRateExpenses(Row& expenses, const Carrying& carrying) {
  const auto listedFor = [&](const QString& year) {
    return FlatRateExpenses(expenses.Text("DESCRIPT"), year, carrying.folder);
  };
  const std::optional<double> now = listedFor(carrying.year.OfFigures());
  if (now && listedFor(carrying.year.from) == expenses.Number("EXP_PAID")) expenses.Set("EXP_PAID", *now);
}

// --- The family, reliefs and the menu ---

bool IsMarried(const Row& status) { return status.Text("STAT") == "Married"; }

/// Since 2001 everybody of 70 has one.
void GiveMedicalCards(Row& status, const Carrying& carrying) {
  constexpr int kAgeOfMedicalCard = 70, kOldestSpouse = 100;
  if (carrying.year.Yr1() < 2001) return;
  const int age = CalcAgeInYears(status.Date("CL_DOB"), StartOfYear(carrying));
  const int spousesAge = CalcAgeInYears(status.Date("SP_DOB"), StartOfYear(carrying));
  if (age >= kAgeOfMedicalCard) status.Set("S_MEDHOLD", true);
  if (IsMarried(status) && spousesAge >= kAgeOfMedicalCard && spousesAge <= kOldestSpouse)
    status.Set("SP_MEDHOLD", true);
}

void CarryPersonalDetails(Row& status, const Carrying& carrying) {
  if (!IsMarried(status)) EmptyColumns(status, kTicksOfSpouse);
  GiveMedicalCards(status, carrying);
  CalcBlindAllowance(status, carrying.allSched);
  status.Set("AGE_ALLOW", CalcAgeAllowance(RecordOf<TMarStatRec>(status), carrying.allSched));
}

void RecomputeChildAllowance(Row& child, const Carrying& carrying) {
  child.Set("KID_AGE", child.Integer("KID_AGE") + 1);
  child.Set("ALLOWANCE", CalcIncapacitatedChildAllowance(child, carrying.allSched));
}

/// The income on file is that of twelve months; the ceiling of the short year is for nine.
double IncomeInNewYear(double income, const Carrying& carrying) {
  return IsShortYear(carrying) ? income * kShortYearShare : income;
}

// An allowance of 0 wasn't claimed, and isn't now.
void RecomputeRelativeAllowance(Row& relative, const Carrying& carrying) {
  if (relative.Number("ALLOWANCE") <= 0) return;
  Row inNewYear = relative;
  inNewYear.Set("TOTAL", IncomeInNewYear(relative.Number("TOTAL"), carrying));
  relative.Set("ALLOWANCE", CalcDependentRelativeAllowance(carrying.year.Yr1(), inNewYear, carrying.allSched));
}

void RecomputeDependentTaxpayerAllowance(Row& relative, const Carrying& carrying) {
  if (relative.Number("ALLOWANCE") <= 0) return;
  const double income = IncomeInNewYear(relative.Number("TP_INCOME"), carrying);
  relative.Set("ALLOWANCE", CalcDependentTaxpayerAllowance(income, carrying.allSched));
}

/// A first-time buyer stays one for some years only.
void CarryHomeLoan(Row& loan, const Carrying& carrying) {
  const QDate earliest = FirstDayOfFirstTimeBuyers(carrying.year.Yr1());
  if (loan.Text("FIRST") == "Y" && loan.Date("TAKEN") < earliest) loan.Set("FIRST", "N");
}

/// In 2002 the limit ended for all but tag systems, whose own has changed since.
void CarryServiceCharges(Row& charges, const Carrying& carrying) {
  const bool isTagged = charges.Logical("TAGSYS") && charges.Number("AMOUNT") > 0;
  if (isTagged || carrying.year.to.startsWith("2002"))
    charges.Set("ALLOWANCE", ServiceChargesAllowance(charges, carrying.year.Yr1(), carrying.allSched));
}

/// The returns of 00/01 and of the short year were due in the same year, in January and in October.
void CarryCriticalDate(Row& form, const Carrying& carrying) {
  const QDate due = form.Date("DAT2BRET");
  if (!IsShortYear(carrying))
    form.Set("DAT2BRET", due.addYears(1));
  else if (due == QDate(2002, 1, 31))
    form.Set("DAT2BRET", QDate(2002, 10, 31));
}

/// A section that held data last year is marked as selected.
void ClampMenuFlags(Row& menu) {
  for (const Column& column : menu.TheColumns()->All()) {
    if (column.name != "REF_NO" && column.name != "YEAR") menu.Set(column.name, std::min(menu.Integer(column.name), 1));
  }
}

constexpr bool kNotTicked = true;  // of the ticks that are stored inverted

// A table without a line here is copied as it stands.
const std::map<QString, std::vector<Step>> kRules = {
    {"TRADE",
     {std::not_fn(HasCeased), CarryAccountingPeriod, Becomes("CAP_FWD", "CAP_CFWD"), KeepUnusedLoss,
      Becomes("LOSSES_309", "LOSS_C_FWD"), Set({"DLANDINC", "ADJPROF_01", "PROFASS_01", "ADDINC_01", "ADDTAX_01"}, 0)}},
    {"AP_FARM", {Becomes("OPEN_ST", "CLOSE_ST"), CarryFarmProfits}},
    {"AP_MOTOR", {CarryCarOfBusiness}},
    {"ASSET_DB", {[](Row& asset, const Carrying& carrying) { return CarryWearAndTear(asset, carrying.year.from); }}},
    {"FREE_DB", {CarryFreeDepreciation}},
    {"FARM_DB", {CarryFarmBuilding}},
    {"MOTOR_DB", {CarryMotorVehicle}},

    {"PROPERTY",
     {ShareOfRents(&Carrying::rentalAllowances, "CF", "EXCAP_CF", {"EXCAP_PY", "T_EXCAP1", "T_EXCAP2"}),
      ShareOfRents(&Carrying::rentalLosses, "LCF", "LOSS_CFWD", {"LOSSES_FWD", "TO1_LOSS"}),
      ForgetHiddenClassification}},
    {"C5CAPALL",
     {NotBelowZero({"CF", "LCF", "CFSP", "LCFSP"}), Becomes("PY", "CF"), Becomes("LFWD", "LCF"),
      Becomes("PYSP", "CFSP"), Becomes("LFWDSP", "LCFSP")}},
    {"P_UNTAX", {NextYear({"DAT_REC", "DIV1", "DIV2"}), IfFilled("INCOME2", 0), IfFilled("CERT2", "N")}},
    {"P_ITI_IN", {NextYear({"DIV1", "DIV2"}), UnlessSsiaAccount(NextYear({"DAT_REC"}))}},
    {"ANNUIT", {NextYear({"DATE_ANN"})}},
    {"P_MAN_CO", {NextYear({"DAT_D"}), IfDivided(NextYear(OfQuarters({"DIV"}))), EstimateDividends}},
    {"P_DISTRI",
     {NextYear({"DATE"}), IfDivided(NextYear(OfQuarters({"DIV"}))),
      IfDivided(Set(OfQuarters({"NETT", "TAX", "GROSS"}), 0))}},
    {"P_OC_DIS",
     {NextYear({"DATE"}), IfDivided(NextYear(OfQuarters({"DIV"}))),
      IfDivided(Set(OfQuarters({"NETT", "FTAX", "ITAX", "GROSS"}), 0))}},
    {"P_REST", {CarryCountry}},
    {"DISPOSAL", {CarryCapitalLoss, CarryDisposal}},

    {"P_SALPEN", {CarryEmployment}},
    {"P_CAR", {CarryCar, IsInPay("BIK")}},
    {"P_ACCOM", {CarryAccommodation, IsInPay("ACC_BIK")}},
    {"P_PRE_LO", {CarryPreferentialLoan, CarryHomeLoan, IsInPay("BIK_AMT")}},
    {"P_OTHER", {IsInPay("VALUE")}},
    {"P_CAPALL", {CarryAssetOfEmployment}},
    {"PEXPENSE", {CarryFlatRateExpenses}},
    {"P_SHARES", {NextYear({"DATE_ISS"})}},

    {"MAR_STAT",
     {NextYear({"MANP_DATE", "MANPS_DATE"}), Clear({"SEEXEMFROM", "SEEXEMTO", "SPEXEMFROM", "SPEXEMTO"}),
      CarryPersonalDetails}},
    {"P_CHILDR", {RecomputeChildAllowance}},
    {"P_DREL_M", {RecomputeRelativeAllowance}},
    {"P_DREL_D", {RecomputeDependentTaxpayerAllowance}},
    {"P_BRIDGE", {CarryHomeLoan}},
    {"P_RETIR", {AYearLater({"PREM_DAT"})}},
    {"SSUP_ANN", {AYearLater({"DATEPREM"})}},
    {"P_OTH_OU", {NextYear({"DATE"})}},
    {"P_EXPAND", {AYearLater({"INVDATE"})}},
    {"GIFTS", {NextYear({"DATE_DON"})}},
    {"SCHOOLS", {NextYear({"DATE_DON"})}},
    {"SERVICE", {CarryServiceCharges}},

    {"STAT", {CarryCriticalDate, Clear({"DAT_RET"}), Set({"SUB_DATE"}, kNotTicked), Set({"TAX_RET"}, false)}},
    {"TU_DATA",
     {AwaitsAccounts, CarryEndOfAccounts, Clear({"ACC_RECIEV", "ACC_FINAL", "SUB_REV"}),
      Set({"CHECKDATE"}, kNotTicked)}},
    {"MENU", {ClampMenuFlags, UnmarkEndedSections}},
};

/// The year, when it has its figures.
CarryYear WithFigures(const CarryYear& year, const QString& folder) {
  for (const char* table : {"ALLSCHED", "LIA_PARA"}) {
    if (OpenTableRows(table, {{"YEAR", year.OfFigures()}}, folder)->RecordCount() > 0) continue;
    Fail(QString("The tax year %1 has no figures in %2 yet, so nobody can be carried into it.").arg(year.to, table));
  }
  return year;
}

}  // namespace

double Remainder::Take(const Row& row, double wanted) {
  const double ofSpouse = SpousesShare(row), ofSelf = 1 - ofSpouse;
  if (ofSelf > 0) wanted = std::min(wanted, self / ofSelf);
  if (ofSpouse > 0) wanted = std::min(wanted, spouse / ofSpouse);
  const double taken = std::max(wanted, 0.0);
  self -= taken * ofSelf;
  spouse -= taken * ofSpouse;
  return taken;
}

Carrying::Carrying(Database& database, const CarryYear& year, RunLog& log)
    : folder(database.Folder()),
      year(WithFigures(year, folder)),
      allSched(LoadAllSchedRec(year.OfFigures(), folder)),
      liaPara(LoadLiaParaRec(year.OfFigures(), folder)),
      bikPara(LoadBikParaRec(year.OfFigures(), folder)),
      lastBikPara(LoadBikParaRec(year.from, folder)),
      euro(database, year, log),
      oldYear(folder, year.from) {
  Init_TaxYears(folder, year.OfFigures(), taxYears);
}

void Carrying::Prepare(const QString& table, Row& row) const {
  WorkOutClosingFigures(table, row);
  euro.Convert(table, row);
}

std::vector<Row> Carrying::LastYears(const QString& table, const Row& row) const {
  std::vector<Row> rows = ClientYear{row.Text("REF_NO"), year.from, folder}.Rows(table);
  for (Row& one : rows) Prepare(table, one);
  return rows;
}

bool HasTableRule(const QString& table) { return kRules.contains(table); }

bool ApplyTableRules(const QString& table, Row& row, Carrying& carrying) {
  if (HasSectionEnded(table, carrying.year.Yr1())) {
    const EndedSection& section = EndedSections().at(table);
    carrying.notes.insert(QString("%1: %2 is not carried: %3").arg(row.Text("REF_NO"), section.name, section.advice));
    return false;
  }
  const auto rule = kRules.find(table);
  return rule == kRules.end() ||
         std::ranges::all_of(rule->second, [&](const Step& step) { return step.Run(row, carrying); });
}
