/*
 * Assembles panels for employees' returns, partly from new boxes and partly by altering the shared
 * panels that Form 11 uses. Each function returns a description whose figures are functions, so
 * the rows are read when a box is filled and not when the panel is built. Whatever such a figure
 * needs must therefore be copied into it. Boxes carry the years in which they apply, which lets
 * one panel serve several forms whose fields have changed.
 */
#include "returnforms/form12/income_panels.h"

#include "facts/employments.h"
#include "returnforms/core/benefit_boxes.h"
#include "returnforms/core/employment_boxes.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/panels/addresses.h"
#include "returnforms/panels/benefits.h"
#include "returnforms/panels/employments.h"
#include "returnforms/panels/income_abroad.h"
#include "returnforms/panels/investments.h"
#include "returnforms/panels/rents.h"

namespace {

// Public sector pay is added here so that it reaches the employer, the particulars and the totals
// of PayeEmployments alike.
bool IsAnyPayUnderPaye(const Row& row) { return IsPayUnderPaye(row) || IsPublicSectorPay(row); }

/// The boxes on one kind of rows of P_SALPEN. Particulars are those of a person's only row. The functions of
/// employment_boxes.h won't do here: they leave out public sector pay and the early farm retirement pension, which have
/// boxes of their own on Form 11 but not on these forms.
struct PayeRows {
  Condition kind;

  BoxFigure Count() const { return CountOf(P_SALPENQuery, kind); }
  BoxFigure Text(const char* column) const { return TextOf(P_SALPENQuery, column, kind); }
  BoxFigure Sum(const char* column) const { return SumOf(P_SALPENQuery, column, kind); }

  Box Payer(const char* caption, const char* self, const char* spouse) const {
    // The condition is copied instead of reached through this, because the PayeRows object is a
    // local of the panel function and is gone by the time the box is filled.
    const auto payer = [kind = kind](Who who) { return GetOnlyText("EMPLOY", P_SALPENQuery, kind, who); };
    return OnlyIf(Count(), Box{caption, self, spouse, Stands::Left, payer});
  }
  // Two jobs leave these boxes out, since one address or number can't stand for both. The boxes
  // made with Sum still add up both jobs.
  Box Particular(const char* caption, const char* self, const char* spouse, Stands place, const char* column) const {
    return OnlyIf(IsOne(Count()), Box{caption, self, spouse, place, Text(column)});
  }
  Box NumberInBoxes(const char* caption, const char* self, const char* spouse) const {
    return OnlyIf(IsOne(Count()), CharacterBoxes(caption, self, spouse, Text("EMPREG")));
  }
};

QString Company(const Row& directorship) { return directorship.Text("EMPLOY"); }

// A share of " 25 " becomes "25%", while a blank one stays empty instead of showing a lone percent
// sign.
QString ShareHeld(const Row& directorship) {
  const QString share = directorship.Text("SHARE").trimmed();
  return share.isEmpty() ? "" : share + '%';
}

}  // namespace

BoxPanel InCents(const BoxPanel& panel, const QString& butFields) {
  const BoxPanel inCents = AmountsAs(Fmt::None2, panel);
  // The exempt boxes are picked from the panel as it was passed in, not from inCents, where their
  // format has already been changed.
  return butFields.isEmpty() ? inCents : Replacing(inCents, Only(butFields, panel).boxes);
}
BoxPanels InCents(const BoxPanels& panels) { return AmountsAs(Fmt::None2, panels); }

// The further addresses are added before the employer's number, so they follow the address panel's
// own boxes directly.
BoxPanels WhoReturnsToWhom(const std::vector<Box>& furtherAddresses) {
  const Box employer{"Employer's registered number", "EMPREG", "", Stands::Left, GetEmployerRegistrationNumber};
  return {With(With(TaxpayerAndResidence(), furtherAddresses), {employer}), TaxOffice(), TaxAgent(), Declaration()};
}

// The registered number is one text up to 2004 and is spread over single character boxes from
// 2005, in other fields. The two boxes must not overlap in their years, or both would be filled.
// The tax has a box from 2005 on.
BoxPanel PayeEmployments() {
  const PayeRows jobs{IsAnyPayUnderPaye};
  constexpr char kNumber[] = "Employer's registered number";
  return {.heading = "Employments subject to PAYE",
          .boxes = {jobs.Payer("Employer", "P3_13_DESC", "P3_13_DESCSP"),
                    Until(2004, jobs.Particular("Address", "F50", "F50SP", Stands::Left, "ADDRESS")),
                    Until(2004, jobs.Particular(kNumber, "F51", "F51SP", Stands::Centre, "EMPREG")),
                    From(2005, jobs.NumberInBoxes(kNumber, "EMP_S_REG", "EMP_SP_REG")),
                    jobs.Particular("Relationship to the employer, if any", "F52", "F52SP", Stands::Centre, "REL_NAME"),
                    Until(2004, jobs.Particular("Nature of the employment", "F53", "F53SP", Stands::Left, "DESC")),
                    {"Gross income", "FR13", "FR14", Fmt::BlankCut, jobs.Sum("GROSS")},
                    {"Tax deducted", "FR13_T", "FR14_T", Fmt::BlankRaised, jobs.Sum("TAX"), 2005}}};
}

// This follows PayeEmployments with the same change of the number in 2005, but has no boxes for a
// relationship or the nature of the work. A new year for one panel probably concerns the other
// too.
BoxPanel PayePensions() {
  const PayeRows pensions{IsPensionUnderPaye};
  constexpr char kNumber[] = "Payer's registered number";
  return {.heading = "Pensions subject to PAYE",
          .boxes = {pensions.Payer("Payer", "P3_15DESC", "P3_15DESCSP"),
                    Until(2004, pensions.Particular("Address", "F542", "F54SP2", Stands::Left, "ADDRESS")),
                    Until(2004, pensions.Particular(kNumber, "F552", "F55SP2", Stands::Centre, "EMPREG")),
                    From(2005, pensions.NumberInBoxes(kNumber, "PEN_S_REG", "PEN_SP_REG")),
                    {"Gross pension", "FR19", "FR20", Fmt::BlankCut, pensions.Sum("GROSS")},
                    {"Tax deducted", "FR19_T", "FR20_T", Fmt::BlankRaised, pensions.Sum("TAX"), 2005}}};
}

// Every place gives two boxes, one for the company and one for the share, with fields numbered
// from 1, such as DIR_S1 and DIRP_SP1. The order of the stored rows decides who gets which place.
BoxPanel Directorships(const QString& heading, int places, const RowTest& passes) {
  BoxPanel panel{.heading = heading};
  for (int place = 1; place <= places; ++place) {
    const auto box = [&](const QString& caption, const QString& field, QString (*text)(const Row&)) {
      // This captures by value, as place changes with the loop and both it and the test are needed
      // long after this function has returned.
      const auto figure = [=](Who who) -> QString {
        const std::vector<Row> held = RowsOf(
            P_SALPENQuery, [&](const Row& row) { return row.Text("SELF").toUpper() == who.Text() && passes(row); });
        if (std::ssize(held) < place) return "";
        // The last place says "Multiple" even if it would hold just one more company. With three
        // places and three directorships, two are named and the third reads "Multiple" in both of
        // its boxes; with two, it stays empty.
        return place == places ? "Multiple" : text(held[place - 1]);
      };
      return Box{caption, field + "_S" + QString::number(place), field + "_SP" + QString::number(place), Stands::Centre,
                 figure};
    };
    panel.boxes.push_back(box(place < places ? QString("Company %1").arg(place) : "Further companies", "DIR", Company));
    panel.boxes.push_back(box("Shares held", "DIRP", ShareHeld));
  }
  return panel;
}

BoxPanel SocialWelfareWithDates() {
  return With(SocialWelfarePensions(),
              {{"The benefit began on", "F54", "F54SP", Stands::Centre, GetSocialWelfareBenefitStartDate},
               {"The benefit ended on", "F55", "F55SP", Stands::Centre, GetSocialWelfareBenefitEndDate}});
}

BoxPanel LumpSumsWithEmployer() {
  return With(LumpSums(),
              {{"Paid by", "EMPLOYNAME", "EMPLOYSPNAME", Stands::Left, GetEmploymentOtherPaymentEmployer, 2003}});
}

// Both boxes show the same sum. Their years meet without a gap or an overlap at the end of 2004,
// so one of them applies in any year.
BoxPanel WithholdingTax() {
  const BoxFigure suffered = SumOf(TRADEQuery, "SUFFERED");
  return {.heading = "Withholding tax on professional fees",
          .boxes = {{"Tax suffered", "TH9", "TH10", Fmt::None2, suffered, 0, 2004},
                    {"Tax suffered", "PROF_SERV", "PROF_SERV_SP", Fmt::BlankRaised, suffered, 2005}}};
}

BoxPanel ShareOptionsWithRelevantTax() {
  return Replacing(ShareOptions(), {{"The tax is deferred", "DIDSELFDEFERSHARES", "DIDSPOUSEDEFERSHARES", Fmt::TickIf,
                                     SumDeferredShareBik},
                                    {"Relevant tax on shares issued from 30 June on", "F32", "F33", Fmt::None2,
                                     SumDeferredShareRelevantTaxIssuedFromJune30}});
}

BoxPanel RentsAndRooms() { return Replacing(Rents(), {RentARoomClaim()}); }

// The box for other income is dropped first, and then all amounts but those of TH108 and TH110 go
// to the cent.
BoxPanel RentalAllowancesOfEmployees() {
  return InCents(Without("NotAgainstOtherIncomeS", RentalAllowancesInWholeEuro()), "TH108 TH110");
}

BoxPanel DepositInterest() {
  return Replacing(TaxedInterest(),
                   {{"Number of deposit accounts", "TH49", "TH50", Fmt::CountNone, CountDepositInterests, 0, 2004}});
}

// The panel is taken in its shape of 2003 before two of its boxes are picked, so the year of the
// page doesn't decide which boxes there are to pick from.
BoxPanel LoanStock() {
  return Only("NoAgreeS FR3", AsIn(2003, LoanStockAndRoyalties()), "Loan stock interest and annuities");
}

BoxPanel CrossBorderRelief() {
  return {.heading = "Employment in Great Britain or Northern Ireland", .boxes = {CrossBorderIncome()}};
}

BoxPanel IncomeNotShownElsewhere(const char* self, const char* spouse, const char* nameOfBenefits) {
  // Each kind but the last brings its own comma, so a caller's nameOfBenefits must end with one as
  // well. Development land and other earnings together give "Development Land,Other
  // Earnings/Profits".
  const auto kinds = [nameOfBenefits](Who who) {
    QString text;
    if (SumDevelopmentLandDealingProfit(who) > 0) text += "Development Land,";
    if (SumRemittanceBenefitsInKind(who) > 0) text += nameOfBenefits;
    if (SumOtherEarningsAndProfits(who) > 0) text += "Other Earnings/Profits";
    return text;
  };
  // Development land has its own amount box, and the other two kinds share one. With 300 of other
  // earnings and 200 of benefits, the shared box shows 500.
  return {.heading = "Income from sources not shown elsewhere",
          .boxes = {{"Kinds of income", "DESC_OTHIN", "", Stands::Left, kinds},
                    {"Dealing in development land", "F20", "F21", Fmt::None2, SumDevelopmentLandDealingProfit},
                    {"Other earnings and profits, and benefits of a foreign employment", self, spouse, Fmt::None2,
                     Plus(SumOtherEarningsAndProfits, SumRemittanceBenefitsInKind)}}};
}
