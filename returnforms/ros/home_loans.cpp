/*
 * Fills the home loan part of the allowances from the couple's loans and later cuts the interest
 * down to the year's limit. The check works on the filled element, not on the loans: it reads the
 * amounts back, has the excess shared out over them and writes the lowered ones in their place. It
 * must therefore run after the element is filled. The limit is one for the couple, and depends on
 * the marital status and on whether the element claims a first loan.
 */
#include "common/dates.h"
#include "common/numbers.h"
#include "common/tax_years.h"
#include "facts/reliefs.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/ros/allowances.h"
#include "returnforms/ros/personal.h"

namespace ros {

namespace {

/// What is left to pay of interest that is relieved at source.
constexpr double kNetShare = 0.8;

// A loan without a date can be claimed too, so the date may be unset while this is true.
struct FirstLoan {
  bool isClaimed = false;
  QDate taken{};
};

/// Any loan that they pay interest on, the client's before the spouse's. A first-time buyer stays one for some years
/// only.
FirstLoan FirstLoanOfCouple() {
  const auto isTooOld = [](const Row& loan) {
    const QDate taken = loan.Date("TAKEN");
    // A loan without a date doesn't count as too old. It stays claimed, and the check can ask for
    // the date.
    return IsDateSet(taken) && taken < FirstDayOfFirstTimeBuyers(ReturnYear());
  };
  const Condition first = AllOf(AllOf(IsHomeLoan, IsOfFirstTimeBuyer), AllOf(Not(isTooOld), "INT_PAID > 0"));
  for (const RosPerson* person : kCouple) {
    // The count and the lookup use the same condition and owner, so the date comes from a loan
    // that was counted.
    if (CountByOwnerFiltered(P_BRIDGEQuery, person->who, first) > 0)
      return {true, TextToDate(LookupFieldByFilterAndOwner(P_BRIDGEQuery, "TAKEN", first, person->who))};
  }
  return {};
}

std::optional<double> RelievedAtSource(Who who) { return IfPositive(SumHomeLoanInterestWithTrs(who)); }
// The factor undoes kNetShare: 800 paid after relief is 1000 gross, and 1000 * 0.8 is 800 again.
// The two must change together.
std::optional<double> GrossOfRelieved(Who who) { return IfPositive(SumHomeLoanInterestWithTrs(who) * 1.25); }

int LimitOf(bool isFirstLoan) {
  const TLiaParaRec& figures = ReturnParam.LiaPara;
  // Whoever is neither married nor widowed gets the single person's limit, also with a status that
  // ROS doesn't know.
  switch (RosMaritalStatus()) {
    case kRosMarried:
      return int(isFirstLoan ? figures.MI_FTB_M : figures.MI_OTH_M);
    case kRosWidowed:
      return int(isFirstLoan ? figures.MI_FTB_W : figures.MI_OTH_W);
    default:
      return int(isFirstLoan ? figures.MI_FTB_S : figures.MI_OTH_S);
  }
}

// Takes a copy, but one that points to the same elements, so the change reaches the file. An
// amount cut to nothing is dropped, because a zero that is put would be written.
void Lower(RosValues persons, const char* name, double amount) {
  if (amount == persons.Amount(name)) return;
  if (amount > 0)
    persons.Put(name, amount);
  else
    persons.Drop(name);
}

}  // namespace

RosElement HomeLoansElement() {
  return {"HomeLoans",
          {
              Flag("firsthomeloan", [] { return FirstLoanOfCouple().isClaimed; }),
              Text("loandate", [] { return FirstLoanOfCouple().taken; }),
              Euro("homeloanint", SumHomeLoanInterestWithoutTrs),
              Euro("homeloanintgranted", RelievedAtSource).WrittenFrom(2003),
              Euro("homeloangrossintgranted", GrossOfRelieved).WrittenFrom(2003),
          }};
}

HomeLoanInterest LimitHomeLoanInterest(HomeLoanInterest interest, int limit) {
  // Starts below zero by the limit, so that what is left after adding the amounts is the part
  // above it. With 1000, 500, 800 and 0 against a limit of 2000 it becomes 300, and the first
  // amount falls to 700. Against 800 it becomes 1500, which takes the first two and leaves the
  // third whole. Under the limit it stays negative and nothing is cut.
  double excess = -limit;
  for (const double amount : interest) excess += RoundHalfUp(amount);
  for (double& amount : interest) {
    const double cut = std::max(0.0, std::min(amount, excess));
    amount -= cut;
    excess -= cut;
  }
  return interest;
}

void CheckHomeLoans(RosValues& allowances, Findings& findings) {
  const bool isFirstLoan = allowances.IsSet("firsthomeloan");
  findings.If(
      isFirstLoan && allowances.Lacks("loandate"),
      "Allowances(11002): Home Loan date cannot be empty if you are indicating that this is the first home loan.");

  const char *plain = "homeloanint", *gross = "homeloangrossintgranted";
  const RosValues own = allowances.Of(kSelf), spouses = allowances.Of(kSpouse);
  // The order decides who loses first: the spouse's plain interest, then the client's, then the
  // relieved interest in the same order. The loop below relies on it, with plain amounts at i and
  // gross ones at i + 2.
  const HomeLoanInterest paid{spouses.Amount(plain), own.Amount(plain), spouses.Amount(gross), own.Amount(gross)};
  const int limit = LimitOf(isFirstLoan);
  const HomeLoanInterest allowed = LimitHomeLoanInterest(paid, limit);
  // An exact comparison is enough, since amounts that aren't cut come back unchanged.
  findings.If(allowed != paid, QString("Allowances.Home Loan Interest(11052): Home Loan interest limited to %1 (home "
                                       "loan interest amounts adjusted ).")
                                   .arg(limit));
  for (const int i : {0, 1}) {
    const RosValues& persons = i == 0 ? spouses : own;
    Lower(persons, plain, allowed[i]);
    // Without a cut the net amount stays as it was filled. After one it follows the gross: 1000
    // lowered to 600 makes it 480.
    if (allowed[i + 2] == paid[i + 2]) continue;
    Lower(persons, gross, allowed[i + 2]);
    Lower(persons, "homeloanintgranted", allowed[i + 2] * kNetShare);
  }
}

}  // namespace ros
