/*
 * Works out the amounts, ticks and texts for allowance, relief and credit boxes. The input comes
 * from the shared ReturnParam (marital status, limits, rates) and from the open table queries,
 * which small helpers sum, count or look up for one owner or for "BOTH". Nearly everything here
 * only reads. The exceptions are CalcHomeCarerTestE12, which writes to the page, and
 * GetSchedule1143Note, which also sets a schedule flag. ReturnParam and the queries must therefore
 * be loaded for the client and year before a box is asked for.
 */
#include "returnforms/core/allowance_boxes.h"

#include "common/family.h"
#include "common/formats.h"
#include "common/numbers.h"
#include "computation/allowances.h"
#include "computation/income_totals.h"
#include "computation/tax_steps.h"
#include "facts/children.h"
#include "facts/limits.h"
#include "facts/reliefs.h"
#include "returnforms/core/employment_boxes.h"

namespace {

constexpr char kClaimed[] = "CLAIM = TRUE";
constexpr char kCeased[] = "PERMAN = TRUE";

// The order decides which reason is shown: a claim beats age, and age beats the medical card.
// Somebody over 70 with a card and no claim gets "Over 70". A claim with a blank reason gives
// "Unknown" and not "", because "" means that the person pays the levy.
QString LevyExemptionReason(Who who, bool claimed, const QString& reason, bool hasMedicalCard) {
  if (claimed) return reason.trimmed().isEmpty() ? "Unknown" : reason.trimmed();
  if (IsOlderThan(who, 70)) return "Over 70";
  return hasMedicalCard ? "Medical Card Holder" : "";
}

// Shared by the widowed and the one-parent tick. Each adds its own test of the marital status, so
// at most one of the two can be set.
bool HasSingleParentCredit() {
  return CalcSingleParentCredit(ReturnParam.MarStat, ReturnParam.LiaPara, ReturnParam.DataPath) > 0;
}

double SumInvestments(const Amount& amount, const Condition& filter, Who who) {
  return SumByOwnerFiltered(amount, P_EXPANDQuery, filter, who);
}

// The cap applies to the sum of whatever the filter selects, not to each investment. The seed
// capital and other parts are thus capped separately and need not add up to CalcBesRelief: with a
// limit of 30,000, parts of 20,000 and 25,000 stay as they are, while the whole is cut to 30,000.
double BesRelief(const Condition& filter, Who who) {
  return std::min(SumInvestments("AMOUNT", filter, who), ReturnParam.LiaPara.BES_MAX);
}

}  // namespace

bool IsIncapacitatedOrAged65Self() { return ReturnParam.MarStat.S_INC || IsOlderThan("SELF", 65); }
bool IsIncapacitatedOrAged65Spouse() { return ReturnParam.MarStat.SP_INC || IsOlderThan("SPOUSE", 65); }

QString GetDateOfBirthIfAged65(Who who) {
  const TMarStatRec& status = ReturnParam.MarStat;
  // Whatever is not "SELF" reads the spouse's date, so "BOTH" has no meaning here.
  return IsOlderThan(who, 65) ? DateToText(who == "SELF" ? status.CL_DOB : status.SP_DOB) : "";
}

QString GetHealthLevyExemptionReasonSelf() {
  const TMarStatRec& status = ReturnParam.MarStat;
  return LevyExemptionReason("SELF", status.SECLAIMLEV, status.LEVY_S, status.S_MEDHOLD);
}

QString GetHealthLevyExemptionReasonSpouse() {
  const TMarStatRec& status = ReturnParam.MarStat;
  return LevyExemptionReason("SPOUSE", status.SPCLAIMLEV, status.LEVY_SP, status.SP_MEDHOLD);
}

bool TickExemptionLimitChildIncrease() {
  return ReturnParam.MarStat.EXEMPTION && CountChildren(ReturnParam.TheClientYear()) > 0;
}

bool TickIncapacitatedChild() { return HasIncapacitatedChild(ReturnParam.MarStat, ReturnParam.DataPath); }
bool TickWidowedParentCredit() { return GetMaritalStatus(ReturnParam.MarStat) == "Widowed" && HasSingleParentCredit(); }

bool TickOneParentFamilyCredit() {
  const QString status = GetMaritalStatus(ReturnParam.MarStat);
  return (status == "Single Parent" || status == "Separated" || status == "Divorced") && HasSingleParentCredit();
}

double SumHouseKeeperAllowances(Who who) { return SumByOwner("ALLOWANCE", HOUSE_KQuery, who); }
double SumAllHouseKeeperAllowances() { return SumHouseKeeperAllowances("BOTH"); }

bool TickDependentRelativeSelf() { return SumHouseKeeperAllowances("SELF") > 0; }
bool TickDependentRelativeSpouse() { return SumHouseKeeperAllowances("SPOUSE") > 0; }
bool TickDependentRelativeRelative() { return SumHouseKeeperAllowances("RELATIVE") > 0; }
int CountDependentRelatives() { return CountByOwner(P_DREL_MQuery, "BOTH"); }
double SumDependentRelativeAllowances() { return SumByOwner("ALLOWANCE", P_DREL_MQuery, "BOTH"); }
// Rows with a blank reason or 'None' are passed over, so that they don't hide a reason given for
// another relative.
QString GetDependentRelativeClaimFor() {
  return LookupFieldByFilter(P_DREL_MQuery, "CLAIMFOR", "CLAIMFOR <> '' and CLAIMFOR <> 'None'");
}
double SumRelativeDependedOnAllowances() { return SumByOwner("ALLOWANCE", P_DREL_DQuery, "BOTH"); }
// Up to 2004 both kinds of relative count; from 2005 the relatives on whom the client depends drop
// out. With 800 and 200 the sum is 1,000 for 2004 and 800 for 2005. The credit below is taken from
// this sum and so changes with it.
double SumAllowancesForRelatives() {
  return SumDependentRelativeAllowances() + (ReturnYear() < 2005 ? SumRelativeDependedOnAllowances() : 0);
}
// The rate is applied as a fraction: 1,000 at 0.2 gives 200.
double CalcDependentRelativeCredit() { return SumAllowancesForRelatives() * ReturnParam.LiaPara.STAND_RATE; }

std::optional<HomeCarer> FindHomeCarer() {
  const TF11Param& param = ReturnParam;
  const TMarStatRec& status = param.MarStat;
  // Also in the year of a death.
  const bool hasCredit = !param.IsWithoutSpouse && GetHomeCarerCredit() > 0;
  // A credit stands in for the marital status, so a client who no longer counts as "Married" can
  // still pass.
  const bool isCouple = GetMaritalStatus(status) == "Married" || hasCredit;
  const bool hasChild = HasChildNotIncapacitated(status, param.DataPath);
  const bool hasIncapacitatedChild = HasIncapacitatedChild(status, param.DataPath);
  const bool hasRelative = HasRelativeInCare(status, param.DataPath);

  if (!isCouple || !(hasChild || hasIncapacitatedChild || hasRelative)) return {};
  const double self = CalcTotalIncomeSelf(param.TheClientYear(), param.MenuFlags);
  const double spouse = CalcTotalIncomeSpouse(param.TheClientYear(), param.MenuFlags);
  // Each person's carer's income comes off before the two are compared, as it can change who has
  // the lower income. With 30,000 for one, and 6,000 including 2,000 of carer's income for the
  // other, the result is 4,000.
  const double lower = std::min(self - SumCarersIncome("SELF"), spouse - SumCarersIncome("SPOUSE"));
  // An income equal to the ceiling is already too high. A credit lifts the limit altogether, and
  // the income is then returned even when it is above it.
  if (lower >= param.AllSched.HCARE_CEIL && !hasCredit) return {};
  // Only one reason can be returned. An incapacitated child goes before another child, and a
  // relative counts only when there is neither.
  if (hasIncapacitatedChild) return HomeCarer{HomeCarer::IncapacitatedChild, lower};
  return HomeCarer{hasChild ? HomeCarer::Child : HomeCarer::Relative, lower};
}

void CalcHomeCarerTestE12(PageRun& run) {
  const std::optional<HomeCarer> carer = FindHomeCarer();
  run.Set("E12", carer ? FormatFixed(carer->income) : FormatAmountOrNone(0));
  // The enum value is the index into this array: Child gives E34, IncapacitatedChild E35 and
  // Relative E36. Reordering the enum in the header would tick the wrong box.
  if (carer) run.Set(std::array{"E34", "E35", "E36"}[carer->caresFor], "X");
}

// Without an open query there is no credit, which FindHomeCarer treats like a credit of zero.
double GetHomeCarerCredit() { return COMP_PARQuery ? COMP_PARQuery->FieldByName("HC_CREDIT").Number() : 0; }

// The flag is only ever switched on here. When there is nothing to show it keeps the value it had.
QString GetSchedule1143Note(TF11ScheduleFlags& flags) {
  if (SumHomeAlarmBlindAndRentAllowances() <= 0) return "";
  flags.Allowances = true;
  return "See Attached Schedule 11.43";
}

double SumHomeAlarmBlindAndRentAllowances() {
  // The alarm costs are summed over table rows, while the other two are single figures in the
  // marital status record that already stand for the couple.
  return SumByOwner("COST", ALARMQuery, "BOTH") + ReturnParam.MarStat.BLIND_ALLO + ReturnParam.MarStat.RENT_ALLOW;
}

double SumCollegeFeesPaid(Who who) { return SumByOwner("FEE_AMOUNT", COLLEGQuery, who); }
QString GetCollegeCourse(Who who) { return LookupFieldByOwner(who, COLLEGQuery, "COURSE"); }
QString GetCollegeName(Who who) { return LookupFieldByOwner(who, COLLEGQuery, "COLLEGE"); }
QString GetCollegeCourseType(Who who) { return LookupFieldByOwner(who, COLLEGQuery, "TYPE"); }
QString GetCollegeCourseYears(Who who) { return LookupFieldByOwner(who, COLLEGQuery, "YRS"); }
int CountCollegeFeesWhere(const QString& filter) { return CountFiltered(filter, COLLEGQuery); }
QString GetCollegeFeeField(const QString& field, const QString& filter) {
  return LookupFieldByFilter(COLLEGQuery, field, filter);
}
// The name comes from a second lookup with the same filter. The filter should single out one
// student, so that both lookups speak of the same row.
QString GetCollegeStudent(const QString& filter) {
  const QString student = GetCollegeFeeField("TOWHOM", filter);
  return student == "Child" ? GetCollegeFeeField("NAME", filter) : student;
}

// GIFTSQuery is summed without a filter, so gifts to sports bodies are part of this figure. Adding
// SumGiftsToSportsBodies to it would count them twice.
double SumGiftsToApprovedBodies(Who who) {
  return SumByOwner("AMOUNT", GIFTSQuery, who) + SumByOwner("AMOUNT", SCHOOLSQuery, who);
}
double SumGiftsToSportsBodies(Who who) { return SumByOwnerFiltered("AMOUNT", GIFTSQuery, IsGiftToSportsBody, who); }
double SumServiceChargesExcludingTagSystem(Who who) {
  return SumByOwnerFiltered("AMOUNT", SERVICEQuery, "TAGSYS = FALSE", who);
}
double SumSignificantBuildingExpenditure(Who who) { return SumByOwner("EXPEND", P_SIGNIFQuery, who); }

double CalcBesRelief(Who who) { return BesRelief(IsBesInvestment, who); }
double CalcBesReliefNotSeedCapital(Who who) { return BesRelief(AllOf(IsBesInvestment, "SEEDCAP = FALSE"), who); }
double CalcBesReliefSeedCapital(Who who) { return BesRelief(AllOf(IsBesInvestment, "SEEDCAP = TRUE"), who); }
// This and the next method differ only in the amount summed for each row; both leave the limits to
// FilmRelief. The balance further down is read as relief already worked out, so it is merely
// capped at FILM_MAX.
double CalcFilmInvestmentRelief(Who who) {
  return FilmRelief(SumInvestments(InvestedAndUnused, IsFilmInvestment, who), ReturnParam.LiaPara);
}
double CalcFilmReliefOfYear(Who who) {
  return FilmRelief(SumInvestments("AMOUNT", IsFilmInvestment, who), ReturnParam.LiaPara);
}
double CalcFilmReliefBalance(Who who) {
  return std::min(SumInvestments("BAL_RELF", IsFilmInvestment, who), ReturnParam.LiaPara.FILM_MAX);
}

double SumSportspersonReliefClaimed(Who who) { return SumByOwnerFiltered("AMOUNT", SPORTSQuery, kClaimed, who); }
bool HasSportspersonReliefClaim(Who who) { return CountByOwnerFiltered(SPORTSQuery, who, kClaimed) > 0; }
bool HasSportspersonPermanentCessation(Who who) { return CountByOwnerFiltered(SPORTSQuery, who, kCeased) > 0; }
QString GetSportspersonProfession(Who who) { return LookupFieldByOwner(who, SPORTSQuery, "PROFESSION"); }
// Takes the date only from a row marked as a permanent cessation, in step with
// HasSportspersonPermanentCessation.
QString GetSportspersonCessationDate(Who who) {
  return LookupFieldByFilterAndOwner(SPORTSQuery, "CESSATION", kCeased, who);
}

// ALLOWANCQuery holds several kinds of allowance in one table, and only the filter tells them
// apart. Methods that describe the same allowance must use the same filter, or the text, days,
// amounts and dates would come from different rows.
QString GetSeafarerAllowanceDescription(Who who) {
  return LookupFieldByFilterAndOwner(ALLOWANCQuery, "OTHER", IsSeafarerAllowance, who);
}
QString GetSeafarerAllowanceDays(Who who) {
  return LookupFieldByFilterAndOwner(ALLOWANCQuery, "SEA_DAYS", IsSeafarerAllowance, who);
}
double SumOtherAllowances(Who who) { return SumByOwnerFiltered("AMOUNT", ALLOWANCQuery, IsNewSharesRelief, who); }
double SumOtherAllowancePriorYearsClaimed(Who who) {
  return SumByOwnerFiltered("PREVYRS", ALLOWANCQuery, IsNewSharesRelief, who);
}
QString GetOtherAllowanceSharePurchaseDate(Who who) {
  return LookupFieldByFilterAndOwner(ALLOWANCQuery, "DATESHARES", IsNewSharesRelief, who);
}
double SumOtherCredits(Who who) { return SumByOwnerFiltered("AMOUNT", ALLOWANCQuery, IsOtherCredit, who); }

// The limit is cut to whole units, not the deduction: with a limit of 31,743.50, a sum of 40,000
// gives 31,743, while 1,000.40 stays as it is. Ask for one person at a time, since "BOTH" would
// squeeze two people under a single limit.
double CalcForeignEarningsDeductionForPerson(Who who) {
  return std::min(SumByOwner("FED", FE_DEDQuery, who), CutToWhole(ForeignEarningsLimit(ReturnYear())));
}

// A row can hold an amount in either column or in both, so the two are added under the same
// filter.
double SumTradeUnionSubscriptions(Who who) {
  return SumByOwnerFiltered("ENDED2001", TRADEUQuery, IsSubscriptionToRelieve, who) +
         SumByOwnerFiltered("ENDEDCURR", TRADEUQuery, IsSubscriptionToRelieve, who);
}
