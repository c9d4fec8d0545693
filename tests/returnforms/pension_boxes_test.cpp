/*
 * Checks the pension, PRSA and retirement annuity boxes for a client and the spouse. Contribution,
 * Pension and Annuity build rows that hold one amount in many columns, and kRows gives the rows
 * amounts of different size, so that an expected sum can be taken apart into its rows. One test
 * compares the whole table after opening those rows. The other opens a fresh return for each case,
 * to see when the relief allowed is the maximum and when it is only what was claimed.
 */
#include "returnforms/core/pension_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

/// The same amounts, so that a figure shows which rows it is made of.
Row Contribution(const char* owner, double amount, Row more = {}) {
  more.Set("SELF", owner);
  for (const char* column : {"TOTAMT", "AMTRELIEF", "AMTCONTRIB", "AMTDIRECT", "PRIOR", "AMTDEDUC"}) {
    more.Set(column, amount);
  }
  return more;
}

// Fills the pension columns and hands the row on to Contribution for the owner and the shared
// columns, so one SSUP_ANN row can feed the PRSA boxes as well as the pension boxes.
Row Pension(const char* owner, double amount, Row more = {}) {
  for (const char* column : {"PREM_PAID", "OCCUP", "AMTREL2", "PRSA_CLA", "AVC_NET", "AVC_CLA", "AVC_PREV"}) {
    more.Set(column, amount);
  }
  return Contribution(owner, amount, more);
}

Row Annuity(const char* owner, double amount, Row more = {}) {
  more.Set("SELF", owner);
  for (const char* column : {"PREM_PAID", "REL_NEXT", "BAL_RELF", "RAC_NET", "RAC_CLA"}) more.Set(column, amount);
  return more;
}

// Each source has its own size: 1 and 2 in PRSA, 10 to 200 in P_RETIR, thousands in SSUP_ANN. So
// 1010 is the client's pension with the PRSA contract of 10, and 1001 is the same pension with the
// PRSA row of 1. The 50000 marked MIGRANT would stand out in a sum that it doesn't belong to.
const BoxFixture::Rows kRows{
    {"MAR_STAT", {{"STAT", "Married"}, {"SP_DOB", QDate(1972, 4, 5)}}},
    {"P_RETIR", Annuity("Self", 100, {{"OCCUPATION", "Baker"}, {"SING_PREM", "Y"}})},
    {"P_RETIR", Annuity("Spouse", 200, {{"SING_PREM", "Y"}, {"DEPEND", true}})},
    {"P_RETIR", Annuity("Self", 10, {{"PRSA", true}, {"SING_PREM", "Y"}, {"NAME", "Insurer"}})},
    {"PRSA", Contribution("Self", 1, {{"EMPLOYPRSA", true}, {"PRSA1", true}, {"PRSADATE", QDate(2004, 5, 6)}})},
    {"PRSA", Contribution("Spouse", 2, {{"PRSA1NET", true}, {"PRSAPROV", "Bank"}})},
    {"SSUP_ANN", Pension("Self", 1000, {{"DEDUCT_EMP", true}, {"PRSACERT", "PRSA 1"}})},
    {"SSUP_ANN", Pension("Spouse", 2000, {{"PROVIDER", "Fund"}, {"PRSACERT", "PRSA 2 AVC (Net Pay)"}})},
    {"SSUP_ANN", Pension("Self", 50000, {{"MIGRANT", true}, {"PROVIDER", "Abroad"}})},
    {"COMP_PAR",
     {{"RET_P_S", 11},
      {"RET_P_SP", 22},
      {"RETIRE_S", 33},
      {"RETIRE_SP", 44},
      {"RET_CL_S", 50},
      {"RET_CL_SD", 5},
      {"RET_CL_SP", 60},
      {"RET_CL_SPD", 6}}},
};

// SumPrsaTotalClaimed is four times 1001 for the client and four times 2002 for the spouse. The
// client's pension has DEDUCT_EMP, which leaves 0 for premiums not deducted by the employer. The
// relief claimed joins two columns of COMP_PAR: 50 and 5 make 55, 60 and 6 make 66.
const std::vector<BoxCase> kBoxes{
    BOX(CountNonPrsaRetirementAnnuities, 1),
    BOX(CountPrsaRetirementAnnuities, 1, 0),
    BOX(SumRetirementAnnuityPremiumsPaid, 100, 200),
    BOX(SumRetirementAnnuityReliefNextYear, 100, 200),
    BOX(SumRetirementAnnuityReliefBalance, 100, 200),
    BOX(SumRetirementAnnuityNetPay, 100, 200),
    BOX(SumRetirementAnnuityClaimed, 100, 200),
    BOX(GetRetirementAnnuityOccupation, "Baker", ""),
    BOX(TickSinglePremiumRetirementAnnuity, true, false),
    BOX(TickSinglePremiumReliefBalance, true),
    BOX(HasRetirementAnnuityHolderBornBefore1972, true),
    BOX(SumPrsaPremiumsPaid, 1010, 0),
    BOX(SumPrsaTotalClaimed, 4004, 8008),
    BOX(SumPrsaNextYearPaymentsClaimed, 1001, 2002),
    BOX(SumPrsaEmployerContributionsTotal, 1001, 2002),
    BOX(SumPrsaPaidDirectly, 1001, 2002),
    BOX(SumPrsaPriorYearUnrelieved, 1001, 2002),
    BOX(SumPrsaDeductedFromSalary, 1001, 2002),
    BOX(HasPrsaEmployerContributionS66, true, false),
    BOX(GetPrsaStartDate, "06/05/2004", ""),
    BOX(GetPrsaContributionProvider, "", "Bank"),
    BOX(TickPrsa1, true, false),
    BOX(TickPrsa1NetPay, false, true),
    BOX(TickPrsa2AvcNetPay, false),
    BOX(SumPrsaContributions, 1010, 2000),
    BOX(SumPrsaUnusedReliefBalance, 1010, 2000),
    BOX(SumPrsaReliefNextYear, 1010, 2000),
    BOX(GetPrsaOrPensionProvider, "Insurer", "Fund"),
    BOX(SumPrsaNetPayDeductions, 1000, 2000),
    BOX(SumPensionOccupationalContributions, 1000, 2000),
    BOX(SumPensionEmployerPrsaContributions, 1000, 2000),
    BOX(SumPensionPremiumsNotDeductedByEmployer, 0, 2000),
    BOX(SumMigrantPensionPremiums, 50000, 0),
    BOX(SumMigrantPensionPaidNextYear, 50000, 0),
    BOX(TickPrsa1Certificate, true, false),
    BOX(TickPrsa1NetPayCertificate, false),
    BOX(TickPrsa2AvcNetPayCertificate, false, true),
    BOX(SumPrsaClaimed, 1000, 2000),
    BOX(SumAvcNetPay, 1000, 2000),
    BOX(SumAvcClaimed, 1000, 2000),
    BOX(SumAvcClaimedPreviousYear, 1000, 2000),
    BOX(GetRetirementAnnuityReliefMaximum, 11, 22),
    BOX(GetNetRelevantEarnings, 33, 44),
    BOX(SumRetirementAnnuityReliefClaimed, 55, 66),
    BOX(GetRetirementAnnuityReliefAllowed, 55, 66),
};

struct PensionBoxes : BoxFixture {};

TEST_F(PensionBoxes, TellWhatEachPersonPays) {
  Open(kRows);
  Expect(kBoxes);
  // BOTH adds the two people up: 33 and 44 make 77, 55 and 66 make 121.
  EXPECT_EQ(GetNetRelevantEarnings("BOTH"), 77);
  EXPECT_EQ(SumRetirementAnnuityReliefClaimed("BOTH"), 121);
  // The limit falls inside 1972: a spouse born on 5 April counts, one born on 6 April doesn't. The
  // date is changed in the open return, so this must come after the table, which expects true.
  ReturnParam.MarStat.SP_DOB = QDate(1972, 4, 6);
  EXPECT_FALSE(HasRetirementAnnuityHolderBornBefore1972());
  ExpectAnswersForDemonstration(kBoxes);
}

// The maximum is 5000 and the claim 900, so the answer shows which of the two was taken. Only the
// client's own PRSA with a premium, or a contract for dependants, brings it down to 900. The table
// that counts for a PRSA also depends on the year: the PRSA row that shares the maximum in 2004
// has no effect in 2005, where the SSUP_ANN row does.
TEST_F(PensionBoxes, AnnuitiesTakeTheMaximumUnlessSomethingSharesIt) {
  const struct {
    const char* beside;
    std::pair<QString, Row> row;
    double limit;
    const char* year = "2004";
  } cases[] = {
      {"nothing", {"P_RETIR", Annuity("Self", 100)}, 5000},
      {"the spouse's PRSA", {"P_RETIR", Annuity("Spouse", 100, {{"PRSA", true}})}, 5000},
      {"a PRSA without a premium", {"P_RETIR", Annuity("Self", 0, {{"PRSA", true}})}, 5000},
      {"an employer's scheme", {"SSUP_ANN", Of("Self", {{"PREM_PAID", 100}})}, 5000},
      {"a PRSA contract", {"P_RETIR", Annuity("Self", 100, {{"PRSA", true}})}, 900},
      {"a contract for dependants", {"P_RETIR", Annuity("Self", 100, {{"DEPEND", true}})}, 900},
      {"a PRSA up to 2004", {"PRSA", Contribution("Self", 100)}, 900},
      {"a PRSA from 2005 on", {"SSUP_ANN", Contribution("Self", 100)}, 900, "2005"},
      {"a PRSA that no window of 2005 shows", {"PRSA", Contribution("Self", 100)}, 5000, "2005"},
  };
  for (const auto& one : cases) {
    // Every case needs a return of its own, as a row left from the case before could share the
    // maximum too.
    OpenAnother(one.year, {one.row, {"COMP_PAR", {{"RET_P_S", 5000}, {"RET_CL_S", 900}}}});
    EXPECT_EQ(GetRetirementAnnuityReliefAllowed("SELF"), one.limit) << "beside " << one.beside;
  }
}

}  // namespace
