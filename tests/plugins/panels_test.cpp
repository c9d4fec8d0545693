/*
 * Fills pages of the forms for 1998, 1999 and 2000 from small sets of database rows and compares
 * chosen boxes with an expected text. A case names a page, the rows of a new client and the boxes;
 * Try runs it for each year asked, through NewClient and Filled. The expected text begins with the
 * places of the raised schedules, if there are any, followed by the box values in the order in
 * which the case names them. Dates in the rows are written relative to the tax year, so that one
 * case can serve several forms.
 */
#include "tests/plugins/page_fixture.h"

namespace {

struct Case {
  int page;
  QStringList rows;
  // Boxes separated by blanks. In the expected text a ticked one reads X and an unticked one is
  // empty.
  const char* names;
  /// One for all years, or one for each from 1998-99 on; null where the year isn't asked.
  std::vector<const char*> expected;
};

struct Panels : PageFixture {
  // Puts a fresh client on file for each year, so that nothing stored for one form reaches the
  // next. The expected texts must be one or as many as Years() has: with two, the index would run
  // past the end at the third year.
  void Try(const std::vector<Case>& cases) {
    for (const Case& one : cases) {
      for (size_t i = 0; i < Years().size(); ++i) {
        const char* expected = one.expected[one.expected.size() == 1 ? 0 : i];
        if (!expected) continue;
        NewClient(*Years()[i], one.rows);
        EXPECT_EQ(Filled(*Years()[i], one.page, one.names), expected)
            << qPrintable(taxYear + ", " + one.names + " of\n" + one.rows.join('\n'));
      }
    }
  }
};

TEST_F(Panels, NameOneTradeAndAddUpSeveral) {
  // Empty parts of the address are skipped, so AD1 and AD3 give "Quay Cork". The day of YEAR_END
  // supplies the 9 in TR_YRND_DY.
  const char* const vet = "TRADE: TYPE Vet; AD1 Quay; AD3 Cork; PTAX_REF 123; YEAR_END 09/10/{1}; ADJ_PROFIT 700";
  // Beside the first trade this one turns the name into a reference to a schedule and blanks the
  // other text boxes. The profits are still added up: TRADE_ADPR is 700 + 50 = 750, while D1_F1_SP
  // holds the joint 50 alone.
  const char* const farm = "TRADE: SELF Joint; ADJ_PROFIT 50; CY_LOSS309 9; TOT_LOSS2 9; DLAND True; DLANDINC 5";
  // The boxes agree in all three years, but only the form for 2000 raises its first schedule for a
  // single trade.
  const char* const one = "Vet|Quay Cork||9|3|None";
  Try({{2,
        {vet},
        "TRADE_TYPE TRADE_ADDR TR_YRBG_DY TR_YRND_DY TRADE_REF3 SecondTrade",
        {one, one, "1: Vet|Quay Cork||9|3|None"}},
       {2,
        {vet, farm},
        "TRADE_TYPE TRADE_REF3 SecondTrade TRADE_ADPR D1_F1_SP S_381_YES S_392_NO",
        {"1: Please see attached Schedule 11.1|||750|50|X|X"}},
       {2, {vet}, "QRImageTick1", {nullptr, nullptr, "1: X"}},
       {2, {farm}, "QRImageTick1", {nullptr, nullptr, "1: "}}});
}

TEST_F(Panels, TakeRentsAndIrishIncome) {
  // The summary's claims leave those of the row out; the spouse's loss finds only 500 of rents.
  const char* const jointRent = "PROPERTY: SELF Joint; INCOME 8000; CY_CLAIM 20; EXCAP_USE 3";
  // For the spouse, 800 from before and 3000 of the year make the 3800 claimed, of which 3500 is
  // used against rents of 4000. That leaves room for 500 of the loss of 900, so D7_F7_SP is 4000 -
  // 500 = 3500. The client's box is 4000 - 1000 = 3000.
  const char* const summary =
      "C5CAPALL: SUR 4000; LFWD 1000; LOSS 1000; SURSP 4000; PYSP 800; CYSP 3000; "
      "EXUSESP 3500; EXOTHSP 300; CAPALLSP 3800; LOSSSP 900";
  // With this loss on file the joint 8000 is halved: the client shows 4000 - 3000 = 1000 and the
  // spouse 4000 - 20 = 3980. The joint 90 of a later case has no other row beside it and goes
  // whole to the spouse's box: 90 - 20 = 70.
  const char* const ownLoss = "PROPERTY: INCOME -3000";
  // A single lender is named in the box. Three of them are added up to 600 and raise a schedule,
  // while the spouse's 50 keeps a box of its own.
  const char* const lender = "P_UNTAX: LEND_NAM An Post; INCOME 200";
  // From 1999 on a loan and an annuity together are replaced by references, with the total 80 + 15
  // = 95. The form for 1998 names the lender and totals only the 80.
  const char* const stock = "4 5: See attached Schedule 11.4B|See attached Schedule 11.||95";
  // The exempt leases of 7000 and 1000 leave 2000, so 6000 is exempt, whereas a loss on an exempt
  // lease counts in full: 6000 - 2000 = 4000. Special savings show as 0 unless AGE_ALLOW is set.
  // An own patent's 900 stays out of P_INDUC's boxes, which show 70 - 10 = 60, the tax of 10 and
  // their sum. Maintenance received is grossed up: 1482 / 0.76 = 1950 with tax of 468, but 1482 /
  // 0.78 = 1900 with 418 on the form for 2000.
  Try({{3,
        {"PROPERTY: FL_EXEM Y; FL_LEASE 01/03/1996; FL_LDESC Over 7; INCOME 7000", "PROPERTY: FL_EXEM Y; INCOME 1000"},
        "D7_F7_S",
        {"6: 2000", "7: 2000", "7: 2000"}},
       {3,
        {"PROPERTY: FL_EXEM Y; INCOME -2000", "PROPERTY: INCOME 6000"},
        "D7_F7_S",
        {"6: 4000", "7: 4000", "7: 4000"}},
       // Of the joint rent half is the client's, whose own loss comes off it. The form keeps the rent of rooms.
       {3, {ownLoss, jointRent}, "D7_F7_S D7_F7_SP T7_S7_SP", {"6: 1000|3980|3", "7: 1000|3980|3", "7: 1000|3980|3"}},
       {3, {ownLoss, "PROPERTY: TYPE Rent A Room Relief; INCOME 5000"}, "D7_F7_S", {"6: 2000", "7: 2000", "7: 2000"}},
       {3,
        {ownLoss, "PROPERTY: SELF Joint; FL_EXEM Y; INCOME 8000", "MAR_STAT: STAT Widowed; SP_DOD 05/04/1995"},
        "D7_F7_S",
        {"6: 1000", "7: 1000", "7: 1000"}},
       {3,
        {"PROPERTY: SELF Joint; INCOME 90; CY_CLAIM 20; EXCAP_PY 7; EXCAP_OTH 3"},
        "D7_F7_SP T7_S7_SP QRLabelSection5CapAllFWDSelf QRLabelSection5CapAllFWDSpouse "
        "QRImageCapAllAgainstOtherIncomeYesSpouse",
        {nullptr, nullptr, "70|3|none|7|X"}},
       {3, {jointRent, summary}, "D7_F7_S D7_F7_SP T7_S7_S T7_S7_SP", {"3000|3500|0|3800"}},
       {3,
        {jointRent, summary},
        "QRLabelSection5CapAllFWDSpouse QRLabelSection5CapAllYearSpouse QRLabellossesFwdSelf "
        "QRImageCapAllAgainstOtherIncomeYesSpouse",
        {nullptr, nullptr, "800|3000|1000|X"}},
       {3, {lender}, "P3_6_1 P3_6_1S P3_6_1SP P3_6_2 P3_6_2S", {"An Post|200|None||None"}},
       {3,
        {lender, lender, lender, "P_UNTAX: SELF Spouse; INCOME 50"},
        "P3_6_1S P3_6_1SP P3_6_2S",
        {"5: 600|50|", "6: 600|50|", "6: 600|50|"}},
       {3,
        {"P_ITI_IN: LOAN_ST True; LEND_NAM ESB; GROSS 80", "ANNUIT: GROSS 15"},
        "P3_9_1 P3_9_2 P3_9_1S P3_9_TOTS",
        {"ESB||80|80", stock, stock}},
       {3, {"ANNUIT: GROSS 0"}, "P3_9_1", {"", "5: See attached Schedule 11.4C", "5: "}},
       {3, {"P_ITI_IN: SPEC_SAV True; GROSS 30"}, "P3_8_S", {"0"}},
       {3, {"P_ITI_IN: SPEC_SAV True; GROSS 30", "MAR_STAT: AGE_ALLOW 400"}, "P3_8_S", {"30"}},
       {3,
        {"P_INDUC: OWN_PAT Y; AMOUNT 900", "P_INDUC: OWN_PAT N; AMOUNT 70; TAX 10"},
        "P3_10_IN_S P3_10TAX_S P3_10TOT_S",
        {"3: 60|10|70"}},
       {3,
        {"MAR_STAT: MANSPREC 1482; SPMAINT1 Y; REC_MSPNAM Kane; MSPNAME Lane"},
        "P3_11_WHOM P3_11_GRSP P3_11_TAX",
        {"Kane|1950|468", "Kane|1950|468", "Kane|1900|418"}},
       {3,
        {"MAR_STAT: MAN_REC 10; REC_MAINT Y", "P_INC_RE: COVE Kane; GROSS 5"},
        "P3_11_TYPE P3_11_WHOM P3_11_GR_S",
        {"2: See attached Schedule 11.6a||15"}},
       {3,
        {"P_MAN_CO: TYPE Shares in Lieu of Dividends; GROSS 1",
         "P_MAN_CO: TYPE Patent Royalty; GROSS 40; TAX_CREDIT 4"},
        "P3_12_GR_S P3_12PAT_S P3_12_TX_S",
        {"1: 40||4", "1: 1|40|", "1: 1|40|"}}});
}

TEST_F(Panels, GiveEachPersonOneLumpSumCarAndLoan) {
  // One payment for each person fits the boxes. A joint payment beside one of the spouse's does
  // not, so the first box refers to the schedule and the spouse's amount is left blank.
  const QString payment = "P_SALPEN: OTH_PAY Y; PAY_TYPE Bonus; PAY_AMT 9; SELF %1";
  const QString car = "P_CAR: EMPLOY Mill; CAR_TYPE Car; MAKE Saloon; INS Y; BIK 10; SELF %1";
  // With two cars the reference is split over the boxes of both persons, "See Attached" in the
  // client's and "Schedule 11.11" in the spouse's, although both cars are the spouse's. The
  // benefits are added up to 20.00.
  const char* const cars = "P420MAM_S P420MAM_SP QRImageINSURANCE_SP QRImageEMPL_BEAR_COSTS_S_NO P420TOT_SP";
  // The 70 for shares counts in P420TOT_S up to 1999. The form for 2000 has a box of its own for
  // it, so there P420TOT_S says None and the ticks about share options come into play.
  const char* const shares =
      "P420TOT_S QRLblSharesSelf QRTickSelfExcerciseShareOptionsYes QRTickDidDeferShareOptionSpouse";
  Try({{4, {payment.arg("Self"), payment.arg("Spouse")}, "P3_18NAT_S P3_18PAYSP", {"Bonus|9", "Bonus|9", "4: Bonus|9"}},
       {4, {payment.arg("Joint"), payment.arg("Spouse")}, "P3_18NAT_S P3_18PAYSP", {"4: See Attached Schedule 11.10|"}},
       {4,
        {"P_SALPEN: CATEG Social Welfare Pension; PAY_AMOUNT 9"},
        "QRLlbPanel12Self",
        {"", "", "4: See Schedule 11.10"}},
       {4, {car.arg("Spouse")}, cars, {"|Saloon|X|X|10.00"}},
       {4, {car.arg("Spouse"), car.arg("Spouse")}, cars, {"2: See Attached|Schedule 11.11|X|X|20.00"}},
       {4,
        {"P_PRE_LO: LO_TYPE Principal"},
        "P420TOL_S P420AOL_S QRImagePREF_LOAN_S_YES QRImagePREF_LOAN_SP_NO",
        {"Principal Pr. Residence|None|X|X"}},
       {4,
        {"P_SHARES: PENSION Y; BIK_SHRS 70", "D_SHARES: SELF Spouse"},
        shares,
        {"2: 70.00|||", "2: 70.00|||", "2: None|70.00|X|X"}},
       {4,
        {"P_SALPEN: CATEG Other Pension (Subject to PAYE Tax); EMPLOY Fund; GROSS 60; TAX 6", "P_CAPALL: ALL_CLAMED 2",
         "EARNING: GROSS 3"},
        "P3_15DESC P3_15_S P3_17_S P419TOT_S OTHERIN_S",
        {"1 3: Fund|60|6|2.00|3"}}});
}

TEST_F(Panels, ConvertIncomeFromAbroad) {
  // Amounts are divided by this rate. A distribution of 100 with a credit of 25 gives 75 / 0.8 =
  // 93.75, 25 / 0.8 = 31.25 and 125 in total; from 1999 on the credit box is 0. Of the
  // employments, 1998 shows (40 - 8) / 0.8 = 40 and 80 / 0.8 = 100 apart, later forms (80 + 40) /
  // 0.8 = 150 together.
  const char* const rate = "STERLING: EXCHANGE 0.8";
  // The dates lie at the edges of the tax year: 05/04/{1} is the day before it starts and
  // 05/04/{2} its last day. The form for 2000 refers to schedule 11.8A alone.
  const char* const opened = "2: See attached Schedules 11.8A, 11.8B|None";
  // A single payment is spelled out, with the empty part of the address skipped. A second one
  // replaces the texts by a reference, but the amounts stay apart by person, 900 and 70.
  const char* const rent = "P_PAY_RE: TYPE Rent; NAME Kane; AD1 Quay; AD3 Nice; GROSS 900";
  const char* const rents = "P528TYPEOP P528NAME P528ADDRES P528_GRA_S P528_GRASP";
  // A country's rate in P_REST divides the foreign amounts but not the Irish tax: 4000 / 200 - 400
  // / 200 = 18, beside an ITAX of 3. Chile has no rate on file, so its 7 stays as it is. For a
  // foreign life policy both taxes are shown as 0.
  Try({{5,
        {rate, "P_DISTRI: GROSS 100; TAX_CREDIT 25"},
        "P421AMT_S P421UKT_S P421TOT_S",
        {"3: 93.75|31.25|125", "3: 93.75|0|125", "3: 93.75|0|125"}},
       {5,
        {rate, "P_EMPLOY: E_TYPE E; GROSS_INC 80", "P_EMPLOY: E_TYPE P; GROSS_INC 40; TAX_DEDUC 8"},
        "P422AMT_S P423TOT_S",
        {"3: 40|100", "3: 150|0", "3: 150|0"}},
       {5,
        {"P_REST: COUNTRY Spain; EXCHANGE 200", "P_OC_RI: COUNTRY Spain; TAXABLE 4000; FTAX 400; ITAX 3",
         "P_OC_DIS: COUNTRY Chile; GROSS 7"},
        "P524AMT_S P524ITAX_S P525TOT_S",
        {"2: 18|3|7"}},
       {5,
        {"P_OC_IN: TYPE Foreign Life Policy; STERLING 70; FTAX 20; ITAX 30"},
        "P524ITAX_S P525FTAX_S P525AMT_S",
        {"2: 0|0|70"}},
       {5,
        {"P_GB_NI: DAT_ACC_OP 05/04/{1}", "P_OC_IN: TYPE Offshore Fund",
         "P_OC_IN: TYPE Foreign Bank Account; DAT_ACC_OP 05/04/{2}"},
        "P526DEPHOL P527NAM_AD",
        {opened, opened, "2: See attached Schedules 11.8A|None"}},
       {5, {rent}, rents, {"Rent|Kane|Quay Nice|900|0"}},
       {5, {rent, "P_PAY_RE: SELF Spouse; GROSS 70"}, rents, {"1: See attached Schedule 11.19|||900|70"}}});
}

TEST_F(Panels, TakeChargesPremiumsAndLoans) {
  // Paid in March before the tax year ends, so its 50 belongs in P6311998_S. The premium of
  // 31/01/{3} falls after that end and goes to P6311999_S instead.
  const char* const single = "P_RETIR: NAME Life; PREM_DAT 10/03/{2}; PREM_PAID 50; SING_PREM Y";
  const char* const premiums = "QRImageP631_1 QRImageP631_2 QRImageP631_3 P6311998_S P6311999_S";
  // A second loan of this kind blanks the lender, the date and the first-loan tick and raises a
  // schedule, while the interest is added up: 30 + 30 = 60.
  const char* const home = "P_BRIDGE: TYPE O; LEND_NAM EBS; FIRST Y; TAKEN 06/04/1993; INT_PAID 30";
  const char* const homes = "P632LENDNA P632_DAT3 QRImageFirstLoanYes QRImagePrefLoanNo P632INTP_S";
  // Only this loan counts in InvestmentLoans: the one with CO_TYPE PU beside it leaves the box at
  // 600 instead of 601.
  const char* const partner = "P_BRIDGE: TYPE I; CO_TYPE PA; AMOUNT 600";
  // Maintenance paid with MAINT1 N is grossed up, 780 / 0.76 = 1026.32 and for 2000 780 / 0.78 =
  // 1000, but with Y it stays at 5. The relief boxes for premiums are blank until COMP_PAR has
  // figures, then show 40 + 10 = 50. A preferential loan shows 4 + 1 = 5, and a P_BRIDGE row
  // marked PRELOAN with the same interest must not add to it again.
  Try({{6,
        {"MAR_STAT: MAN_PAID 780; MAINT1 N"},
        "P530_GRA_S QRImageP503Tax_Deducted",
        {"1026.32|X", "1026.32|X", "1000|X"}},
       {6,
        {"P_COVE: SELF Joint; AMOUNT 20"},
        "P529_GRASP P530_TOP P530_GRA_S",
        {"20||0", "20||0", "6: 0|,See attached Schedule 11.20|20"}},
       {6, {"P_COVE: AMOUNT 20", "MAR_STAT: MAN_PAID 5; MAINT1 Y"}, "P530_GRA_S", {"5", "5", "5 6: 25"}},
       {6, {single}, premiums, {"X|X|X|50|None", "X|||50|None", "X|||50|None"}},
       {6,
        {single, "P_RETIR: PREM_DAT 31/01/{3}; PREM_PAID 8"},
        premiums,
        {"3: |||50|8", "3: X|||50|8", "3: X|||50|8"}},
       {6, {single}, "P631AMT_S P631AMT_SP", {"|"}},
       {6, {single, "COMP_PAR: RET_CL_S 40; RET_CL_SD 10"}, "P631AMT_S P631AMT_SP", {"50|None"}},
       {6, {single, "MAR_STAT: STAT Married; SP_DOB 05/04/1970"}, "P631DOB_S3 P631DOBSP3", {"|", "|1970", "|1970"}},
       {6, {single, "MAR_STAT: STAT Single; SP_DOB 05/04/1970"}, "P631DOBSP3", {""}},
       {6, {home}, homes, {"EBS|1993|X|X|30"}},
       {6, {home, home}, homes, {"2: See attached Schedule 11.18|||X|60"}},
       {6, {"P_PRE_LO: LO_TYPE Principal; INT_PAID 4; BIK_AMT 1"}, homes, {"1: See attached Schedule 11.11||||5"}},
       {6,
        {"P_PRE_LO: LO_TYPE Principal; INT_PAID 4; BIK_AMT 1", "P_BRIDGE: TYPE O; PRELOAN Y; INT_PAID 4"},
        homes,
        {"1: See attached Schedule 11.11||||5"}},
       {6, {partner, "P_BRIDGE: TYPE I; CO_TYPE PU; AMOUNT 1"}, "InvestmentLoans QRImagePrefLoanNo2", {"600|X"}},
       {6,
        {"P_BRIDGE: TYPE I; CO_TYPE PR; PRELOAN Y", partner, partner},
        "P632BLNAME",
        {"1 2: See attached Schedules 11.11 & 11.18"}}});
}

TEST_F(Panels, AskAboutTheFamily) {
  // These boxes are on page 7 up to 1999 and on page 6 in 2000, hence the two cases with null for
  // the years not asked. In 2000 a joint couple gets neither the tick nor the name.
  const char* const couple = "MAR_STAT: STAT Married; TYPE_ASS Joint; SP_NAME Eva; MAIDEN Ward; S_NSTAT True";
  // Enough for the one-parent tick in 2000 when the client is divorced. A child with an income of
  // 20000 brings no tick to a separated client.
  const char* const child = "P_CHILDR: INCKID N";
  // The dates of death decide what a widowed client's page shows: a death on 05/04/1995 puts 1995
  // on the form for 1999 only, and one on 06/04/1997 brings the spouse's year of birth on the form
  // for 1998 only. A carer's allowance goes to the spouse's box for SELF Spouse and otherwise to
  // the client's, even for a relative.
  Try({{7, {couple}, "QRImageMarried P634SPFNAM P634SPMAID", {"X|Eva|", "X|Eva|", nullptr}},
       {6, {couple}, "QRImageMarried P634SPFNAM", {nullptr, nullptr, "|"}},
       {7,
        {"MAR_STAT: STAT Widowed; SP_DOB 01/01/1920; SP_DOD 05/04/1995; SMED_CERT Y", child},
        "P847DOB3SP P634SPDOD3 QRImageBLIND_S QRImageWidowedParentAllowance",
        {"|||X", "|1995||X", "|||X"}},
       {7, {"MAR_STAT: STAT Widowed; SP_DOB 01/01/1920; SP_DOD 06/04/1997"}, "P847DOB3SP", {"1920", "", ""}},
       {7, {"MAR_STAT: STAT Divorced", child}, "QRImageOneParentFamily", {"", "", "9: X"}},
       {7, {"MAR_STAT: STAT Separated", "P_CHILDR: KID_INC 20000"}, "QRImageOneParentFamily", {""}},
       {7,
        {"MAR_STAT: EXEMPTION True", "P_CHILDR: INCKID Y; ALLOWANCE 500"},
        "QRImageIncreased_DependentChildren",
        {"8: X", "8: X", "9: X"}},
       {7,
        {"P_DREL_M: NAME Nan; SURNAME Ward; ALLOWANCE 110"},
        "P736NAME1 P736CONT1",
        {"Nan Ward|100", "Nan Ward|0", "Nan Ward|0"}},
       {7, {"HOUSE_K: SELF Spouse; ALLOWANCE 80", "P_DREL_D: ALLOWANCE 1"}, "CARER_S CARER_SP", {"0|80"}},
       {7,
        {"HOUSE_K: ALLOWANCE 80", "MAR_STAT: S_INC True; SP_INC True"},
        "CARER_S CARER_SP QRImagePermanentIncapacitySelf QRImagePermanentIncapacitySpouse",
        {"80|0|X|"}},
       {7, {"HOUSE_K: SELF Relative; ALLOWANCE 80", "MAR_STAT: S_INC True; SP_INC True"}, "CARER_S CARER_SP", {"80|0"}},
       {7,
        {"GIFTS: SELF Spouse; AMOUNT 5", "PPER_INS: COMPANY Life"},
        "P743GIFTSP P743GDESC",
        {"2 4: 5|See Attached Schedule 11.G9", "2 4: 5|See Attached Schedule 11.G9", "3 5: 5|"}}});
}

TEST_F(Panels, NameTheHomeCarerByTotalIncome) {
  // With a young child and a spouse who earns 9000, the client is named as carer whenever the
  // client's own income is low enough.
  const QStringList family{"MAR_STAT: STAT Married; TYPE_ASS Joint", "P_CHILDR: KID_AGE 4",
                           "TRADE: SELF Spouse; ADJ_PROFIT 9000"};
  // An income of 4000 is too much, so nobody is named. The other amounts show what counts: special
  // savings do not, but P_INC_SE does even when marked as the spouse's (10 + 5 = 15); GROSS_A and
  // GROSS_B add to GROSS (30 + 1 + 2 = 33); foreign income is converted without deducting ITAX
  // (4000 / 200 = 20).
  const std::pair<QStringList, const char*> cases[] = {
      {{"P_UNTAX: INCOME 4000"}, "|None"},
      {{"P_ITI_IN: GROSS 10", "P_ITI_IN: GROSS 5000; SPEC_SAV True", "P_INC_SE: SELF Spouse; GROSS 5"},
       "1 9: Self|15.00"},
      {{"P_OTHER: VALUE 5000"}, "1 9: Self|0.00"},  // a benefit without any employment
      {{"P_MAN_CO: TYPE Manufacturing - Other; EXTYPE B; GROSS 30", "P_MAN_CO: TYPE Other; GROSS_A 1; GROSS_B 2"},
       "1 9: Self|33.00"},
      {{"P_REST: COUNTRY Spain; EXCHANGE 200", "P_OC_IN: COUNTRY Spain; STERLING 4000; ITAX 1"}, "1 9: Self|20.00"},
      {{"P_DISTRI: GROSS 100; TAX_CREDIT 20"}, "1 9: Self|100.00"}};
  for (const auto& [rows, expected] : cases) {
    NewClient(scanned::Form2000(), family + rows);
    EXPECT_EQ(Filled(scanned::Form2000(), 7, "Lbl36name lbl36Amount"), expected) << qPrintable(rows[0]);
  }
  // The last case had no sterling rate on file, and filling its page has stored a rate of 1.
  EXPECT_EQ(TheClientYear().FirstRow("STERLING").Number("EXCHANGE"), 1);

  // Where the rate can't be stored the page comes out all the same.
  NewClient(scanned::Form2000(), family + QStringList{"P_DISTRI: GROSS 100"});
  Database::SetReadOnly(true);
  // Undoes the setting even if the check below throws, since it is not tied to this client and
  // would hinder later tests.
  const auto writable = qScopeGuard([] { Database::SetReadOnly(false); });
  EXPECT_EQ(Filled(scanned::Form2000(), 7, "lbl36Amount"), "1 9: 100.00");
}

TEST_F(Panels, TakeGainsAndDirectorships) {
  // The two gains fall on the first and the last day of the tax year, so both must count.
  const QStringList gains{"DISPOSAL: TYPE Disposal; DAT_DIS 06/04/{1}; AMOUNT 1500",
                          "DISPOSAL: TYPE Disposal; DAT_DIS 05/04/{2}; AMOUNT 800; SELF Spouse"};
  const char* const exempt = "P851EXE_S P851EXE_SP P852DESC";
  // The exemption is at most 1000 a person and never more than the gain, so the married spouse
  // gets 800. A single client's page leaves the spouse's box at 0, and a disposal with RETROF
  // takes only the client's own exemption away. Losses come off first: 1500 - 500 - 100 = 900, all
  // of it exempt, while the spouse's 800 less 900 stops at 0. Without any gain, -70 is shown as it
  // is and nothing is exempt.
  Try({{8,
        gains + QStringList{"MAR_STAT: STAT Single"},
        exempt,
        {"1: 1000|0|NONE", "1: 1000|0|NONE", "2: 1000|0|None"}},
       {8, gains + QStringList{"MAR_STAT: STAT Married"}, "P851EXE_SP", {"1: 800", "1: 800", "2: 800"}},
       {8,
        gains + QStringList{"MAR_STAT: STAT Married", "DISPOSAL: TYPE Disposal; RETROF True"},
        "P851EXE_S P851EXE_SP",
        {"1: 0|800", "1: 0|800", "2: 0|800"}},
       {8,
        {"DISPOSAL: TYPE Disposal; DAT_DIS 06/04/{1}; AMOUNT -70"},
        "P851AMT_S P851EXE_S",
        {"1: -70|0", "1: -70|0", "2: -70|0"}},
       {8,
        gains + QStringList{"MAR_STAT: STAT Married", "DISPOSAL: TYPE Acquired; CY_CLAIM 500; BFCLAIM 100",
                            "DISPOSAL: TYPE Acquired; CY_CLAIM 900; SELF Spouse"},
        "P851AMT_S P851EXE_S P851AMT_SP P851EXE_SP",
        {"1: 900|900|0|0", "1: 900|900|0|0", "2: 900|900|0|0"}},
       {8, {"DISPOSAL: DAT_ACQ 06/04/{1}; DESC Site; CA_VALUE 9500"}, "P852DESC", {"Site   £9500"}},
       {8,
        {"P_SALPEN: DIRECTOR Y; EMPLOY Mill; SHARE 40; SELF Spouse"},
        "P846NAME1 P846PC1 P846PC1_SP P846PC2",
        {"Mill|None|40|None"}},
       {8, {"ALARM: COST 30", "MAR_STAT: RENT_ALLOW 500"}, "P741_SELF", {"3 4: 530", "3 4: 530", "4 5: 530"}}});
}

}  // namespace
