/*
 * Describes page 8 for 2004 and later, with rents and exempt income, and registers it. The rental
 * figures build on each other: gross rents, then the amount before deductions, then whatever no
 * other box explains. They are defined in that order because each is made from the one before when
 * the program starts.
 */
#include "returnforms/core/figures.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/rental_boxes.h"
#include "returnforms/core/return_pages.h"
#include "returnforms/core/trade_boxes.h"

// Let property, and income that is exempt.

namespace {

// Until 2004 this is the rents alone, from 2005 the rents with the clawback. Take rents of 10,000,
// clawback 500, net profit 6,000, repairs 1,000, interest 2,000, designated area relief 800 and
// farm lease exemption 300. For 2004 the box shows 10,000, but the other deductions start from
// 10,500 and come to 700, with the exemption inside them. For 2005 the box shows 10,500 and they
// come to 400, since the exemption then has its own box.
const BoxFigure kGrossRents =
    CutDown(ChangingIn(2005, SumLettingGrossRents, SumLettingGrossRentsWithSection23Clawback));

/// The net profit has the clawback of section 23 relief in both years, the box of gross rents only from 2005.
const BoxFigure kBeforeDeductions =
    ChangingIn(2005, CutDown(Plus(SumLettingGrossRents, SumLettingSection23Clawback)), kGrossRents);

/// What has no box of its own, from the amounts as they stand in theirs.
const BoxFigure kOtherDeductions = Less(kBeforeDeductions, CutDown(CalcLettingNetProfit), CutDown(SumLettingRepairs),
                                        CutDown(SumLettingInterest), CutDown(SumLettingDesignatedAreaAllowance),
                                        ChangingIn(2005, Always(0.0), CutDown(CalcLettingFarmLeaseExemption)));

// TH37 means two things: until 2004 that there are rents, from 2005 that rent-a-room relief was
// given up. The years keep the two entries apart. The earlier tick also stands for a letting that
// brought in nothing, since the count alone is enough. Patent income has one box for profit and
// loss, so a profit of 300 and a loss of 500 give minus 200, while the other exempt activities
// show them separately.
const BoxPanels kBoxes{
    {.heading = "Rental income from property in the State",
     .boxes = {{"Incentive relief claimed as an investor", "INC", "INC_SP", Fmt::TickIf, HasRentalIncentiveAsInvestor,
                2005},
               {"Number of properties let", "TH11", "TH12", Fmt::BlankCut, CountLettings},
               {"Land let, in statute acres", "TH11_A", "TH12_A", Fmt::Blank, SumLetLandArea},
               {"Rents receivable", "TH37", "TH37SP", Fmt::Tick,
                [](Who who) { return kGrossRents.Number(who) > 0 || CountLettings(who) > 0; }, 0, 2004},
               {"Rent-a-room relief given up", "TH37", "TH37SP", Fmt::TickIf, HasRentARoomElectedOut, 2005},
               {"Rent-a-room income within the relief", "TH38", "TH38SP", Fmt::BlankCut, SumRentARoomIncomeKept},
               {"Gross rents", "TH13", "TH14", Fmt::BlankCut, kGrossRents},
               {"Repairs", "TH15", "TH16", Fmt::BlankCut, CutDown(SumLettingRepairs)},
               {"Interest allowed", "TH17", "TH18", Fmt::BlankCut, CutDown(SumLettingInterest)},
               {"Exemption for leases of farm land", "FARM_S", "FARM_SP", Fmt::BlankCut,
                CutDown(CalcLettingFarmLeaseExemption), 2005},
               {"Relief for premises in designated areas", "TH23", "TH24", Fmt::BlankCut,
                CutDown(SumLettingDesignatedAreaAllowance)},
               {"Other deductions", "TH19", "TH20", Fmt::BlankCut, kOtherDeductions},
               {"Net rental profit", "TH27", "TH28", Fmt::BlankCut, CutDown(CalcLettingNetProfit)}}},
    {.heading = "Exempt income",
     .boxes = {{"Artists’ exemption", "ART_S", "ART_SP", Fmt::BlankCut, SumArtistsExemptIncome},
               {"Stallion fees: profit", "STP_S", "STP_SP", Fmt::BlankCut, SumStallionFeesProfit},
               {"Stallion fees: loss", "STL_S", "STL_SP", Fmt::BlankRaised, SumStallionFeesLoss},
               {"Woodlands: profit", "WOODP_S", "WOODP_SP", Fmt::BlankCut, SumWoodlandsProfit},
               {"Woodlands: loss", "WOODL_S", "WOODL_SP", Fmt::BlankRaised, SumWoodlandsLoss},
               {"Greyhound stud fees: profit", "GREYP_S", "GREYP_SP", Fmt::BlankCut, SumGreyhoundStudFeesProfit},
               {"Greyhound stud fees: loss", "GREYL_S", "GREYL_SP", Fmt::BlankRaised, SumGreyhoundStudFeesLoss},
               {"Patent income", "FR11", "FR12", Fmt::BlankRaised,
                [](Who who) { return SumPatentIncomeExemptProfit(who) - SumPatentIncomeExemptLoss(who); }}}},
};

// Both registrations share the table, so a rule that holds for one of them needs a year in its box
// or a ChangingIn in its figure.
const RegisterPages kRegistered{
    Form11Page(8, "2004", "Rental and exempt income", kBoxes),
    AndLater(Form11Page(8, "2005", "Rental and exempt income", kBoxes)),
};

}  // namespace
