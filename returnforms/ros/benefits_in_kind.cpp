// Up to 2003 every company car, van and cheap loan has an entry; later there are only totals.

#include "common/numbers.h"
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/ros_boxes.h"
#include "returnforms/ros/employment.h"

namespace ros {

namespace {

/// A kind of benefit that is listed one by one.
struct Listed {
  const char* word;
  int most;
  const ReturnQuery& query;
  bool (*passes)(const Row&);
  const char* benefit;

  /// Says so when the file has no room for all.
  std::vector<Row> Entries() const {
    return RoomFor(most, RowsOf(query, passes),
                   QString("ROS only caters for a maximum of %1 %2 BIK. The file will still be generated but will "
                           "ignore excess %2 BIK.")
                       .arg(most)
                       .arg(word));
  }
  /// Of the entries alone. One that the couple has together counts half for each.
  RosFigure Total() const {
    // The function keeps a pointer to this Listed and must not outlive it; the constants below
    // last as long as the program.
    return [this](Who who) {
      double total = 0;
      // Cut to the same rows as Entries, so that total and entries agree, but without the message,
      // which the user would otherwise get again. Of five cars the fifth adds nothing.
      for (const Row& row : RoomFor(most, RowsOf(query, passes))) {
        const QString owner = row.Text("SELF").toUpper();
        // A joint benefit of 1,000 gives 500 to each; a row of the other person, or with an
        // unknown owner, gives 0.
        total += row.Number(benefit) * (owner == who.Text() ? 1 : owner == "JOINT" ? 0.5 : 0);
      }
      return IfPositive(total);
    };
  }
};

bool IsCar(const Row& vehicle) { return vehicle.Text("CAR_TYPE") == "Car"; }
// Whatever is not exactly "Car" counts as a van, an empty type too, so no vehicle of the table
// falls between the two lists.
bool IsVan(const Row& vehicle) { return !IsCar(vehicle); }
constexpr Listed kCars{"car", 4, P_CARQuery, IsCar, "BIK"};
constexpr Listed kVans{"van", 2, P_CARQuery, IsVan, "BIK"};
constexpr Listed kLoans{"loan", 4, P_PRE_LOQuery, [](const Row&) { return true; }, "BIK_AMT"};

/// With its place among its owner's cars.
struct Car : Row {
  QString ordinal;
};
std::vector<Car> Cars() {
  // Needs at least as many words as kCars has room for, because the count below picks from it
  // without a check.
  const char* ordinals[] = {"first", "second", "third", "fourth"};
  std::vector<Car> cars;
  std::map<QString, int> counts;
  for (const Row& row : kCars.Entries()) {
    const QString owner = row.Text("SELF");
    // Counted for each owner, with joint cars left out: Self, Joint, Self, Spouse become first,
    // blank, second, first.
    cars.push_back({row, owner == "Joint" ? "" : ordinals[counts[owner]++]});
  }
  return cars;
}

bool IsSpouses(const Row& row) { return row.Text("SELF") == "Spouse"; }
double BusinessMiles(const Row& vehicle) { return vehicle.Number("A_M_TOTAL") - vehicle.Number("A_M_PRIVAT"); }
/// N_MNTHS holds days.
int Months(const Row& vehicle) { return (vehicle.Integer("N_MNTHS") + 15) / 30; }

/// The share of the benefit that is taxed, as ROS spells it: for up to 15,000 business miles, then for every thousand.
QString MileageFactor(const Row& car) {
  const QStringList factors{"1.0",  "0.975", "0.95", "0.90", "0.85", "0.80", "0.75", "0.70", "0.65",
                            "0.60", "0.55",  "0.50", "0.45", "0.40", "0.35", "0.30", "0.25"};
  // 15,000 miles or fewer give band 0 and "1.0"; 17,500 give 2.5, raised to 3, and "0.90". Without
  // the max, low mileage would lead to a negative index.
  const double band = RaiseToWhole(std::max(0.0, BusinessMiles(car) - 15000) / 1000);
  // The last factor, in band 16, is reached above 30,000 miles and holds for everything beyond.
  // The comparison comes before the cast, so a band too large for an int is never converted.
  return band < factors.size() ? factors[int(band)] : factors.back();
}

RosElement CarEntries() {
  const RosAttributes details{
      Euro("origvalue", "MART_VALUE"), Text("mileage", MileageFactor), Code("nummonths", Months),
      Flag("roadtax", "ROA"),          Flag("insurance", "INS"),       Flag("service", "REP"),
      Flag("privatefuel", "PRI"),      Euro("reimbursed", "REIM"),     Flag("alternatereduction", "AWAY"),
      Euro("cartotal", "BIK"),
  };
  // Each car becomes one CarBenefitInKind with a CarDetails in it. The ordinal comes from Cars,
  // the other values from the row, by column name or by function.
  return RosElement{
      "CarBenefitInKind", {Text("cartype", &Car::ordinal), Flag("spouse", IsSpouses)}, {{"CarDetails", details}}}
      .ForEach(Cars);
}

RosElement VanEntries() {
  const RosAttributes details{
      Code("nummonmths", Months).Shows(),
      Euro("origvalue", "MART_VALUE"),
      Euro("runningcosts", "RUN_EXPENS"),
      Euro("totalmileage", "A_M_TOTAL"),
      Euro("bussmileage", BusinessMiles),
      Euro("contribution", "REIM"),
      Euro("vantotal", "BIK"),
  };
  return RosElement{"VanBenefitInKind", {Flag("spouse", IsSpouses)}, {{"VanDetails", details}}}.ForEach(
      [] { return kVans.Entries(); });
}

RosElement LoanEntries() {
  const RosAttributes details{
      Euro("amtloan", "VALUE"),        Cents("rateloan", "RATES_INT"), Text("dateloan", "TAKEN").Shows(),
      Euro("intpaidloan", "INT_PAID"), Euro("loantotal", "BIK_AMT"),
  };
  return RosElement{
      "LoanBenefitInKind", {Text("loantype", "LO_TYPE"), Flag("spouse", IsSpouses)}, {{"LoanDetails", details}}}
      .ForEach([] { return kLoans.Entries(); });
}

bool HasMedicalInsurance() { return SumMedicalInsuranceBik(kSelf.who) > 0 || SumMedicalInsuranceBik(kSpouse.who) > 0; }
// Depends on the couple and not on the person: with 600 for the client and none for the spouse,
// the spouse's figure is 0 and not missing.
std::optional<double> MedicalInsurance(Who who) { return If(HasMedicalInsurance(), SumMedicalInsuranceBik(who)); }
std::optional<int> Insurer() {
  if (!HasMedicalInsurance()) return {};
  return InsurerOrBupa(GetRosBikMedicalInsurerCode(), "F1102.F1102_Paye.F1102_BenefitInKind");
}

// One answer for the couple: a fixed text as soon as either of them has remaining benefits.
std::optional<const char*> RemainingKinds() {
  return If(Exceeds(SumRemainingBenefits(kSelf.who), 0) || Exceeds(SumRemainingBenefits(kSpouse.who), 0), "Misc BIK");
}

}  // namespace

// otheramt stands here twice, for years that don't overlap. In 2003 medical insurance has
// attributes of its own, and otheramt takes the sum without it.
RosElement BenefitsInKindElement() {
  return {"BenefitInKind",
          {
              Euro("car", kCars.Total()).Until(2003),
              Euro("van", kVans.Total()).Until(2003),
              Euro("loan", kLoans.Total()).Until(2003),
              Euro("lunch", SumOtherAndAccommodationBik).Until(2002),
              Code("insurer", Insurer).OnlyIn(2003),
              Euro("amtmedinsurance", MedicalInsurance).OnlyIn(2003),
              Euro("amtsharesbik", SumOtherBikShares).From(2004),
              Euro("retirementsavingsamt", SumEmployersPrsa).From(2003),
              Euro("otheramt", SumOtherAndAccommodationBikNonMedical).OnlyIn(2003),
              Euro("otheramt", SumRemainingBenefits).From(2004),
              Text("otherbiktypes", RemainingKinds).From(2005),
          },
          {CarEntries().Until(2003), VanEntries().Until(2003), LoanEntries().Until(2003)}};
}

}  // namespace ros
