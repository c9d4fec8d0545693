/*
 * Fills the boxes for benefits, cars, loans and share options, and describes where they stand on
 * the page. Each panel joins a heading, a function that fills and the items with their positions;
 * the functions read rows and sums from the PageRun and write to boxes by name. Client and spouse
 * have boxes of their own, whose names come from the same small helpers in the filling and in the
 * layout. FillBenefits also writes the other benefits and their note, which are laid out in
 * PreferentialLoans, so a page needs both panels.
 */
#include "common/numbers.h"
#include "facts/employments.h"
#include "plugins/panels/panels.h"

namespace scanned {
namespace {

constexpr char kSchedule[] = "See Attached Schedule 11.11";
constexpr char kShares[] = "QRLblSharesSelf QRLblSharesSpouse";

/// The boxes of the two differ in their ending: %1 in a name.
struct Person {
  bool isClient;
  const char *ending, *word;
  // A row belongs to exactly one of the two: what IsClients doesn't give to the client is the
  // spouse's.
  bool Owns(const Row& row) const { return IsClients(row, Owner::AnyCase) == isClient; }
};
constexpr Person kClient{true, "_S", "Self"}, kSpouse{false, "_SP", "Spouse"};

// arg replaces every %1 at once, so a single pattern names a whole column: "P420MAM%1 P420YOM%1"
// gives "P420MAM_S P420YOM_S" and then "P420MAM_SP P420YOM_SP".
QStringList OfEach(const QString& boxes) { return {boxes.arg(kClient.ending), boxes.arg(kSpouse.ending)}; }
// As in the other pairs below, the box for yes comes first.
QString CostsBorne(Person who) {
  return QString("QRImageEMPL_BEAR_COSTS%1_YES QRImageEMPL_BEAR_COSTS%1_NO").arg(who.ending);
}
QString HasLoan(Person who) { return QString("QRImagePREF_LOAN%1_YES QRImagePREF_LOAN%1_NO").arg(who.ending); }
// These boxes carry the word in their names instead of the ending: QRTickSelf… and QRTickSpouse….
QString Exercised(Person who) {
  return QString("QRTick%1ExcerciseShareOptionsYes QRTick%1ExcerciseShareOptionsNo").arg(who.word);
}
QString Deferred(Person who) {
  return QString("QRTickDidDeferShareOption%1 QRTickNotDeferShareOption%1").arg(who.word);
}

// A row without an EMPLOY counts as no vehicle, whatever its type.
bool IsVehicle(const Row& row, const char* type) { return !row.IsEmpty("EMPLOY") && row.Text("CAR_TYPE") == type; }
Couple Sum(const PageRun& run, const char* table, const ::Amount& amount) {
  return run.Sum(table, amount, Owner::AnyCase);
}
Couple SharesOfPensionable(const PageRun& run) {
  return Sum(run, "P_SHARES", AmountIf("BIK_SHRS", [](const Row& row) { return IsYes(row, "PENSION"); }));
}

void FillBenefits(PageRun& run) {
  const Couple other = Sum(run, "P_OTHER", "VALUE");
  const Couple withoutPanel = other + Sum(run, "P_SHARES", "BIK_SHRS") + Sum(run, "P_ACCOM", "ACC_BIK");
  // Where the form asks about share options, shares with PENSION set are reported as a gain by
  // FillShareOptions, and must not be in the total as well. Of shares worth 500 with 200
  // pensionable, the total keeps 300.
  const Couple apart = run.rules.asksShareOptions ? SharesOfPensionable(run) : Couple();
  const Couple total = withoutPanel - apart + Sum(run, "P_CAR", "BIK") + Sum(run, "P_PRE_LO", "BIK_AMT");
  run.Set("P420TOT_S P420TOT_SP", total, FixedOrNone);
  // Unlike the total, an amount of zero is spelt out here as "None".
  run.Set("P420OB_S P420OB_SP", other, [](double sum) { return Value(sum == 0 ? "None" : FormatFixed(sum)); });
  // FillCars lists only rows of type "Car", so one of type "Oth" has no boxes and needs the
  // schedule.
  const bool hasVan = !run.RowsOf("P_CAR", [](const Row& row) { return IsVehicle(row, "Oth"); }).empty();
  // The sum still holds the pensionable shares: they leave the total, but the reference to the
  // schedule stays.
  run.Refer("P420OBDESC", kSchedule, Schedule::BIK, hasVan || withoutPanel.Both() > 0);
}

void FillCars(PageRun& run) {
  const Rows cars = run.RowsOf("P_CAR", [](const Row& row) { return IsVehicle(row, "Car"); });
  // The boxes stand in the order of the values that the function below returns; change both
  // together.
  const Listing listing{OfEach("P420MAM%1 P420YOM%1 P420OMV%1 P420TAM%1 P420TPM%1"), "See Attached", Schedule::BIK};
  const bool fits = run.ListForEach(listing, cars, [](const Row& car) {
    return Values{car.Get("MAKE"), car.Get("YEARMANU"), car.Number("MART_VALUE"), car.Number("A_M_TOTAL"),
                  car.Number("A_M_PRIVAT")};
  });
  if (!fits) run.Set("P420MAM_SP", "Schedule 11.11");  // the note runs across both columns

  for (const Person& who : {kClient, kSpouse}) {
    // The ticks follow the first car of each person; further cars of the same person don't change
    // them.
    const auto car = std::ranges::find_if(cars, [&](const Row& row) { return who.Owns(row); });
    Values borne;
    // The test for end() comes first, since a person without a car has no row to read. All four
    // costs are then false.
    for (const char* cost : {"ROA", "INS", "REP", "PRI"}) borne << Value(car != cars.end() && car->Text(cost) == "Y");
    run.MarkEach(
        QString("QRImageROAD_TAX%1 QRImageINSURANCE%1 QRImageSERVICE_REPAIR%1 QRImagePRIVATE_FUEL%1").arg(who.ending),
        borne);
    // One cost borne is enough for yes. Without a car the answer is no.
    run.MarkYesNo(CostsBorne(who), borne.contains(Value(true)));
  }
}

void FillPreferentialLoans(PageRun& run) {
  const Rows loans = run.RowsOf("P_PRE_LO");
  run.ListForEach({OfEach("P420TOL%1 P420AOL%1 P420ROI%1 P420IP%1"), kSchedule, Schedule::BIK}, loans,
                  [](const Row& loan) {
                    // The type that IsPrincipalResidenceLoan recognises goes before the LO_TYPE of
                    // the row.
                    return Values{IsPrincipalResidenceLoan(loan) ? "Principal Pr. Residence" : loan.Text("LO_TYPE"),
                                  NoneIfZero(loan.Number("VALUE")), loan.Number("RATES_INT"), loan.Number("INT_PAID")};
                  });
  // Asked of all the loans, so the answer holds even when they don't fit into the boxes.
  for (const Person& who : {kClient, kSpouse})
    run.MarkYesNo(HasLoan(who), std::ranges::any_of(loans, [&](const Row& row) { return who.Owns(row); }));
}

void FillShareOptions(PageRun& run) {
  // Each row counts as 1, so this is a number of deferrals and not an amount.
  const Couple deferrals = run.Sum("D_SHARES", [](const Row&) { return 1.0; });
  // Adds an amount to a count, which works because only the sign and zero are used below. AtLeast
  // keeps a negative sum from cancelling a deferral: -50 and one deferral give 1, thus yes.
  const Couple exercised = run.Sum("P_SHARES", "BIK_SHRS", Owner::AllButSpouse).AtLeast(0) + deferrals;
  run.MarkYesNo(Exercised(kClient), exercised.self > 0);
  run.MarkYesNo(Exercised(kSpouse), exercised.spouse > 0);
  run.MarkYesNo(Deferred(kClient), deferrals.self > 0);
  run.MarkYesNo(Deferred(kSpouse), deferrals.spouse > 0);
  // Without any exercise or deferral the gain is zero for both. AtLeast applies only to the
  // deferred shares, not to the whole sum.
  const Couple gain =
      exercised.IsZero() ? Couple() : SharesOfPensionable(run) + run.Sum("D_SHARES", "BIK_SHRS").AtLeast(0);
  run.MarkEach(kShares, {FixedOrNone(gain.self), FixedOrNone(gain.spouse)});
}

}  // namespace

Panel Benefits() {
  return {"20. Benefits-in-kind and preferential loans",
          FillBenefits,
          {Texts("Total value of the benefits", "P420TOT_S P420TOT_SP", {575, 667}, 513)}};
}

// The second question in each pair has no caption, because the first one's stands for the whole
// row; DrawCaption passes over an empty one.
Panel Cars() {
  return {"Car made available by an employer",
          FillCars,
          {Texts("Make and model", "P420MAM_S P420MAM_SP", {290, 412}, 548, 100),
           Texts("Year of manufacture", "P420YOM_S P420YOM_SP", {330, 450}, 566),
           Texts("Original market value", "P420OMV_S P420OMV_SP", {330, 450}, 582),
           Texts("Total annual mileage", "P420TAM_S P420TAM_SP", {330, 450}, 599),
           Texts("Private mileage", "P420TPM_S P420TPM_SP", {330, 450}, 617),
           YesNo("Does the employer bear any running costs?", CostsBorne(kClient), {321, 376}, 655),
           YesNo("", CostsBorne(kSpouse), {441, 497}, 655),
           Ticks("If so: road tax", "QRImageROAD_TAX_S QRImageROAD_TAX_SP", {376, 499}, 687, 10),
           Ticks("Insurance", "QRImageINSURANCE_S QRImageINSURANCE_SP", {378, 499}, 705, 10),
           Ticks("Service and repair", "QRImageSERVICE_REPAIR_S QRImageSERVICE_REPAIR_SP", {378, 499}, 721, 10),
           Ticks("Private fuel", "QRImagePRIVATE_FUEL_S QRImagePRIVATE_FUEL_SP", {378, 499}, {738, 735}, 10)}};
}

// P420OB_S, P420OB_SP and P420OBDESC are filled by FillBenefits, the others by
// FillPreferentialLoans.
Panel PreferentialLoans() {
  return {"Preferential loan and other benefits",
          FillPreferentialLoans,
          {YesNo("Was there a loan from an employer?", HasLoan(kClient), {324, 381}, 790),
           YesNo("", HasLoan(kSpouse), {445, 501}, 790),
           Texts("Amount of the loan", "P420AOL_S P420AOL_SP", {338, 454}, 841),
           Texts("Rate of interest", "P420ROI_S P420ROI_SP", {336, 452}, 859),
           Texts("Type of loan", "P420TOL_S P420TOL_SP", {289, 412}, 876, 117),
           Texts("Interest paid", "P420IP_S P420IP_SP", {336, 452}, 894),
           Texts("Value of other benefits", "P420OB_S P420OB_SP", {339, 455}, 911), Note("P420OBDESC", 32, 940, 240)}};
}

Panel ShareOptions() {
  return {"Share options",
          FillShareOptions,
          {Texts("Gain on shares and options", kShares, {575, 667}, 1022),
           YesNo("Were options exercised in the year?", Exercised(kClient), {591, 625}, 1038),
           YesNo("", Exercised(kSpouse), {683, 717}, 1038),
           YesNo("Is the tax on the gain deferred?", Deferred(kClient), {591, 625}, 1053),
           YesNo("", Deferred(kSpouse), {683, 717}, 1053)}};
}

}  // namespace scanned
