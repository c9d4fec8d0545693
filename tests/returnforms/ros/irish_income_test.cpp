/*
 * Checks other Irish income, maintenance, charges, interest, exempt income, rents and property
 * incentives in the ROS document. Net amounts are turned into gross ones, joint ones are halved,
 * and losses and allowances are fitted to the rent. Tests run the same rows through several years
 * to show where an amount moves, is added elsewhere or is no longer declared.
 */
#include "tests/returnforms/ros/ros_fixture.h"

namespace {

using RosIrishIncome = RosFixture;

// A half rounds away from zero on both sides, and -0.4 gives a plain 0. Length counts after
// rounding, so 99999999.4 fits into eight characters. The number with nine is still written,
// beside a finding.
TEST_F(RosIrishIncome, RoundsAwayFromZeroAndTellsOfLongNumbers) {
  Build(2003, {{"P_INC_RE", {{"GROSS", 0.5}}},
               {"P_INC_RE", Of("Spouse", {{"GROSS", -0.5}})},
               {"P_INC_SE", {{"GROSS", -0.4}}},
               {"P_INC_SE", Of("Spouse", {{"GROSS", 99999999.4}})},
               {"P_INDUC", {{"OWN_PAT", "N"}, {"AMOUNT", 100000000}}}});
  EXPECT_EQ(At("OtherIrish/Other", "covenantself covenantspouse settlementself settlementspouse exemptself"),
            "1 -1 0 99999999 100000000");
  EXPECT_EQ(document.findings.trimmed(), "Error: Numeric field '100000000' greater than 8 characters");
}

// A yes or no about deducted tax belongs to an amount. The spouse's settlement has tax but no
// gross, so 2004 writes the answer alone and reports the amount as empty. REC_SPMAI1 would give
// false by itself, but MAINTDEDSP makes it true and leaves the 300 as entered.
TEST_F(RosIrishIncome, SaysWhetherTaxWasDeductedOnlyOfIncomeThatIsThere) {
  const Rows rows{{"P_INC_RE", {{"GROSS", 500}}},
                  {"P_INC_SE", Of("Spouse", {{"TAX", 20}})},
                  {"MAR_STAT", {{"MANSPREC", 300}, {"REC_SPMAI1", "Y"}}},
                  {"ROSDATA", {{"UIOTHTAXSE", true}, {"MAINTDEDSP", true}}}};
  Build(2004, rows);
  EXPECT_EQ(At("OtherIrish/Other"),
            "covenantself=500 covenanttaxdeductself=false maintspouse=300 mainttaxdeductspouse=true "
            "settlementtaxdeductspouse=true");
  EXPECT_EQ(document.findings.trimmed(), "OtherIrish.settlementspouse(10610) cannot be empty");
  Build(2003, rows);
  EXPECT_EQ(At("OtherIrish/Other", "covenantspouse covenanttaxdeductspouse"), "0 -");
  EXPECT_EQ(Within("OtherIrish"), "Other") << "zeros alone make no element";
  EXPECT_EQ(Codes(), "") << "a zero is an answer";
}

// "N" marks an amount entered after tax at 20 percent, so 8000 / 0.8 = 10000 and 800 / 0.8 = 1000
// are declared with the tax as deducted. "Y" leaves the amount as it is.
TEST_F(RosIrishIncome, DeclaresMaintenanceBeforeTaxAndSaysThatItWasDeducted) {
  const Row status{{"MAN_REC", 8000}, {"REC_MAINT", "N"}, {"MANSPREC", 500},  {"REC_SPMAI1", "Y"},
                   {"MAN_PAID", 300}, {"MAINT1", "Y"},    {"MANSPPAID", 800}, {"SPMAINT1", "N"}};
  for (const int year : {2002, 2004, 2005}) {
    Build(year, {{"MAR_STAT", status}});
    EXPECT_EQ(At("OtherIrish/Other", "maintself mainttaxdeductself maintspouse mainttaxdeductspouse"),
              "10000 true 500 false")
        << year;
    EXPECT_EQ(At("ChargesDeductions/MaintPayments",
                 "maintpayself mainttaxdeductedself maintpayspouse mainttaxdeductedspouse"),
              "300 false 1000 true")
        << year;
  }
}

// The joint covenant adds nothing to either person, so the client's 600 stands alone. An unknown
// insurer falls back to number 1 and leaves a notice.
TEST_F(RosIrishIncome, ClaimsCharges) {
  Build(2005, {{"P_COVE", {{"RELAT", "Incapacitated Person"}, {"AMOUNT", 600}}},
               {"P_COVE", Of("Joint", {{"RELAT", "Incapacitated Person"}, {"AMOUNT", 400}})},
               {"P_OTH_OU", Of("Spouse", {{"PAIDTO", "Credit House"}, {"GROSS", 300}})},
               {"PMEDICAL", {{"COMP_NAME", "Harbour Health"}, {"NET_PREM", 800}}},
               {"ROSDATA", {{"FIRSTMAINT", true}}}});
  EXPECT_EQ(At("ChargesDeductions/DeedCovenant"), "deedincapself=600");
  EXPECT_EQ(At("ChargesDeductions/Annuity"),
            "annuitypaytype=Credit House annuitypayspouse=300 annuityfirstclaim=false");
  EXPECT_EQ(At("ChargesDeductions/TaxRelief"), "insurer=1 payment=800");
  EXPECT_EQ(notices, QStringList("F1105_ChargesDeductions.insurer not found - defaulting to Bupa"));
  EXPECT_EQ(Codes(), "10903");
}

// The same account moves from the SSIA element in 2002 to a count and a sum under RetentionTax in
// 2004. For stallion fees the loss comes off even below zero, 1000 - 2500 = -1500. The patent
// income with the same figures is not declared there.
TEST_F(RosIrishIncome, DeclaresInterestAndExemptIncome) {
  const Rows rows{{"P_ITI_IN", Of("Spouse", {{"GROSS", 250}, {"SSIA_ACC", true}, {"LEND_NAM", "Harbour Bank"}})},
                  {"EXEMPT", {{"SOURCE", "Stallion Fees"}, {"PROFIT", 1000}, {"LOSS", 2500}}},
                  {"EXEMPT", {{"SOURCE", "Patent Income"}, {"PROFIT", 1000}, {"LOSS", 2500}}}};
  Build(2002, {rows[0]});
  EXPECT_EQ(At("Invest/SSIA"), "ssiaself=false ssiaspouse=true banknamespouse=Harbour Bank");
  Build(2004, rows);
  EXPECT_EQ(Within("Invest"), "RetentionTax");
  EXPECT_EQ(At("Invest/RetentionTax"), "noaccountspouse=1 amountspouse=250");
  EXPECT_EQ(At("Exempt/OtherExempt"), "stallionfeeself=-1500");
  Build(2005, rows);
  EXPECT_EQ(At("Exempt"), "none");
}

// The plain rental property that the next three tests extend with their own amounts.
const Row kFlat{{"TYPE", "Ordinary Rental Property"}};

// The client has half of the joint flat: rent 800, repairs 300, other costs 600 and relief 100.
// The costs make 1000, but until 2003 no more than the 800 of rent is declared. In 2002 the relief
// is still part of the other expenses, 600 + 100 = 700. The rented room counts as a property until
// 2004 and no longer in 2005.
TEST_F(RosIrishIncome, DeclaresRentsAsEachYearAsks) {
  const Rows rows{
      {"PROPERTY",
       Of("Joint", With(kFlat, {{"GROSSRENTR", 1600}, {"REPAIRS", 600}, {"OTHER", 1200}, {"DES_AREA", 200}}))},
      {"PROPERTY", {{"TYPE", "Rent A Room Relief"}, {"RENTROOM", true}, {"GROSSRENTR", 7620}, {"INCOME", 7620}}}};
  const std::tuple<int, const char*, const char*> cases[] = {{2002, "true 7620 800 700 - 2", "10303"},
                                                             {2003, "true 7620 800 600 100 2", ""},
                                                             {2004, "true 7620 1000 600 100 2", ""},
                                                             {2005, "- 7620 1000 600 100 1", ""}};
  for (const auto& [year, values, codes] : cases) {
    Build(year, rows);
    EXPECT_EQ(At("Rental/Land",
                 "rentaroomself rentaroomincomeself expensesself otherexpensesself reliefexpensesself properties"),
              values);
    EXPECT_EQ(Codes(), codes) << year;
  }
}

// Up to 2004 the clawback stands apart from the rent, and an answer in ROSDATA replaces the
// computed 50000 unless it is 0. In 2005 it is part of the rent, 12000 + 50000 = 62000, so
// clawself must be left out or it would count twice. The answer of 45000 has no effect then.
TEST_F(RosIrishIncome, DeclaresAClawbackOnce) {
  const Row flat = With(kFlat, {{"GROSSRENTR", 12000}, {"S23CB", 50000}, {"REPAIRS", 1000}});
  const std::tuple<int, int, const char*> cases[] = {{2002, 0, "12000 11000 50000"},
                                                     {2004, 0, "12000 11000 50000"},
                                                     {2004, 45000, "12000 11000 45000"},
                                                     {2005, 45000, "62000 61000 -"}};
  for (const auto& [year, answered, values] : cases) {
    Build(year, {{"PROPERTY", flat}, {"ROSDATA", {{"CLAWSE", answered}}}});
    EXPECT_EQ(At("Rental/Land", "rentself netrentself") + ' ' + At("Rental/RentalCapital", "clawself"), values) << year;
  }
}

// The loss comes first, then earlier allowances, then current ones, each within the rent still
// left: 1000 - 600 leaves 400, which takes 300 and 100. An excess in EXOTH needs some income to
// stand against, so the loss gives way by 1, as in 1999 and 1. Without any rent the loss is
// declared whole and questioned. In 2005 the amounts are not cut to the rent: 700 + 700 exceeds
// 1000.
TEST_F(RosIrishIncome, SetsLossesAgainstTheRentBeforeAllowances) {
  const struct {
    int year, rent, loss, earlier, current, excess;
    const char *claimed, *codes;
  } cases[] = {
      {2003, 1000, 600, 300, 400, 0, "600 300 100", ""}, {2004, 1000, 600, 500, 300, 0, "600 400 0", ""},
      {2003, 2000, 2000, 0, 0, 5000, "1999 1 0", ""},    {2004, 1, 1, 0, 0, 5000, "- 1 -", ""},
      {2004, 0, 500, 0, 0, 0, "500 - -", "10306 10350"}, {2005, 1000, 0, 700, 700, 0, "- 700 700", ""},
  };
  for (const auto& one : cases) {
    Build(one.year,
          {{"PROPERTY", With(kFlat, {{"GROSSRENTR", one.rent}})},
           {"C5CAPALL", {{"CYC", one.loss}, {"PY", one.earlier}, {"CY", one.current}, {"EXOTH", one.excess}}}});
    EXPECT_EQ(At("Rental/Land", "lossself") + ' ' + At("Rental/RentalCapital", "capitalselfA capitalselfB"),
              one.claimed);
    EXPECT_EQ(Codes(), one.codes) << one.claimed;
  }
}

// Without a PROPERTY row the amounts brought forward make no element, and they cause no finding
// either.
TEST_F(RosIrishIncome, DeclaresWhatIsBroughtForwardOnlyBesideRents) {
  Build(2005, {{"C5CAPALL", {{"PY", 300}, {"LFWD", 500}}}});
  EXPECT_EQ(At("Rental"), "none");
  EXPECT_EQ(Codes(), "");
}

// Each joint claim of 200 is halved. At keeps the order of the attributes, so the comparison
// covers their sequence too. Guest homes are entered first, yet 2004 leaves them out and 2005 puts
// them behind the other schemes of both persons.
TEST_F(RosIrishIncome, ListsIncentivesPersonByPersonAndLaterSchemesLast) {
  const auto building = [](const char* type, const char* claimedBy) {
    return Of("Joint", {{"TYPE", type}, {"TYPE_A", "Industrial"}, {"INVESTOR", claimedBy}, {"INCENTIV", 200}});
  };
  const Rows rows{{"PROPERTY", building("Guest Homes", "Owner")},
                  {"PROPERTY", building("Hotels", "Investor")},
                  {"PROPERTY", building("Town Renewal", "Owner")}};
  const std::string of2004 =
      "indtownrenewalownerself=100 indhotelinvestorself=100 indtownrenewalownerspouse=100 indhotelinvestorspouse=100";
  Build(2004, rows);
  EXPECT_EQ(At("PropertyIncentives/Industrial"), of2004);
  Build(2005, rows);
  EXPECT_EQ(At("PropertyIncentives/Industrial"), of2004 + " indguesthomeownerself=100 indguesthomeownerspouse=100");
}

}  // namespace
