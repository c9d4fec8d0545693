/*
 * Shows rent-a-room income, the letting account and the rental capital allowances. The figures of
 * the letting account are named constants, since each is used twice: in its own box and in the
 * calculation of the other deductions. That calculation works backwards from the net result, so
 * the boxes of the panel agree with each other. The constants must stand above the panels that
 * copy them.
 */
#include "returnforms/core/rental_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/panels/rents.h"

// Let property.

namespace {

// The other expenses are what remains of these as their boxes show them.
const BoxFigure kGross = CutDown(SumLettingGrossRents), kClawback = CutDown(SumLettingSection23Clawback),
                kRepairs = CutDown(SumLettingRepairs), kInterest = CutDown(SumLettingInterest),
                kDesignated = CutDown(SumLettingDesignatedAreaAllowance), kNet = CutDown(CalcLettingNetProfit);
// Turns the sign of the net result: a net of -500 gives 0 - (-500) = 500 as the loss.
const BoxFigure kLoss = Less(Always(0.0), kNet);

// The other deductions are a remainder, not a sum of expenses. With gross rents of 10,000, no
// clawback, a net profit of 6,000, repairs of 1,000 and interest of 2,000, they come to 1,000. A
// new box for an expense must therefore be subtracted here too, or its amount would be counted
// twice.
const BoxPanels kBoxes{
    {.heading = "Rent a room",
     .boxes = {{"Income within the relief", "TH38", "TH38SP", Fmt::BlankCut, SumRentARoomIncomeKept},
               {"The relief is given up", "TH37", "TH37SP", Fmt::TickIf, HasRentARoomElectedOut}}},
    {.heading = "Rental income from property in the State",
     .boxes = {{"Number of properties let", "TH11", "TH12", Fmt::BlankCut, CountLettings},
               {"Of these, with incentive reliefs", "TH11_TI", "TH12_TI", Fmt::BlankCut, CountLettingsWithIncentives},
               {"Land let, in statute acres", "TH11_A", "TH12_A", Fmt::Blank, SumLetLandArea},
               {"Gross rents", "TH13", "TH14", Fmt::BlankCut, kGross},
               {"Clawback of section 23 relief", "S23CLAW_S", "S23CLAW_SP", Fmt::BlankCut, kClawback},
               {"Repairs", "TH15", "TH16", Fmt::BlankCut, kRepairs},
               {"Interest allowed", "TH17", "TH18", Fmt::BlankCut, kInterest},
               {"Relief for premises in designated areas", "TH23", "TH24", Fmt::BlankCut, kDesignated},
               {"Other deductions", "TH19", "TH20", Fmt::BlankCut,
                Less(Plus(kGross, kClawback), kNet, kRepairs, kInterest, kDesignated)},
               {"Net rental profit", "TH27", "TH28", Fmt::BlankCut, kNet},
               OnlyIf(kLoss, {"Net rental loss", "RENTLOSS_S", "RENTLOSS_SP", Fmt::BlankCut, kLoss})}},
    With(Only("TH33 TH36 TH39 AgainstOtherIncomeS", AsIn(2004, RentalAllowancesInWholeEuro())),
         {{"Capital allowances available for set-off", "CAPALLOWAVAIL_S", "CAPALLOWAVAIL_SP", Fmt::BlankRaised,
           SumRentalExcessAllowanceTotal},
          {"Excess allowances carried forward", "XSCAPALLOW_S", "XSCAPALLOW_SP", Fmt::BlankRaised,
           SumRentalCapitalAllowanceCarriedForward}}),
};

const RegisterPages kRegistered{AndLater(Form12Page(5, "2005", "Rental income", kBoxes, "REFNO TH25 TH26"))};

}  // namespace
