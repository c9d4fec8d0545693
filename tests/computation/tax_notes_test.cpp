/*
 * Checks the notes that the tax computation adds to its result when a client's rows hold something
 * the user should be told about. Small helpers build rows, a table of cases combines them with a
 * tax year, and each case becomes a client of its own. A case expects exactly one note or none, so
 * its rows must also keep other notes quiet; that is why an exchange rate may stand beside the row
 * in question. Many cases come in pairs on the two sides of a limit, a date or a year.
 */
#include "computation/tax_results.h"
#include "computation/tax_situation.h"
#include "tests/support/client_fixture.h"

namespace {

using TableRow = std::pair<QString, Row>;

// INCOME is 500 below the gross rent, which shows that the gross counts for the limit: 4,000 and
// 3,621 add up to 7,621, which is 1 above 7,620, though the incomes together are well below it.
TableRow Room(double rent) {
  return {"PROPERTY", {{"TYPE", "Rent A Room Relief"}, {"GROSSRENTR", rent}, {"INCOME", rent - 500}}};
}
// Of the 9,000, a lease of 1989 frees 2,539.48 in 2004 and leaves 6,460.52 to be taxed. Hence a
// rental loss of 900 fits in, while one of 9,000 is 2,539.48 too much. An empty date brings a note
// of its own.
TableRow Farm(const char* owner, QDate leased = {1989, 1, 1}) {
  return {"PROPERTY", {{"SELF", owner}, {"FL_EXEM", "Y"}, {"FL_LEASE", leased}, {"INCOME", 9000}}};
}
// The note belongs to the tax year in which the date falls: a separation on 1 September 2004 is
// mentioned in 2004 and no longer in 2005.
TableRow Separated(QDate date) { return {"MAR_STAT", {{"STAT", "Separated"}, {"DATE_SEP", date}}}; }
TableRow Widowed(QDate date) { return {"MAR_STAT", {{"STAT", "Widowed"}, {"SP_DOD", date}}}; }
// An age counts for the whole year in which it is reached: born in June 1939, the client is 65 in
// 2004 and gets the note on special savings; born in 1940, not. For woodlands it is the older
// client, born in 1934, who gets no note.
TableRow Born(int year) { return {"MAR_STAT", {{"CL_DOB", QDate(year, 6, 1)}}}; }
// Comes without an exchange rate. The note names each such country once and in alphabetical order,
// so PERU, CHILE, PERU, and MALTA with its rate, give "CHILE, PERU".
TableRow From(const char* country) { return {"P_OC_OTH", {{"COUNTRY", country}, {"GROSS_INC", 100}}}; }
// Brings its own rate, so that the note on missing rates cannot appear beside the one on accounts.
std::vector<TableRow> AccountIn(const char* country) {
  return {{"P_REST", {{"COUNTRY", country}, {"EXCHANGE", 1}}},
          {"P_OC_IN", {{"TYPE", "Foreign Bank Account"}, {"COUNTRY", country}, {"STERLING", 100}}}};
}
const TableRow kMalta{"P_REST", {{"COUNTRY", "MALTA"}, {"EXCHANGE", 2}}};
// The 500 is in foreign currency; at the rate of 2 from kMalta the note speaks of 250.00.
const TableRow kPolicy{"P_OC_IN", {{"TYPE", "Foreign Life Policy"}, {"COUNTRY", "MALTA"}, {"ITAX", 500}}};
// Stands beside UkInterest because sterling without a rate brings a note of its own, as the last
// test shows.
const TableRow kSterling{"STERLING", {{"EXCHANGE", 0.7}}};
TableRow UkInterest(const char* ofStock) { return {"P_GB_NI", {{"CO_STOCK", ofStock}, {"STERLING", 100}}}; }
TableRow Exempt(const char* source) { return {"EXEMPT", {{"SOURCE", source}, {"PROFIT", 900}}}; }
// Takes the columns that silence the note, such as TCR_ADJ or NO_CRED. The row is passed by value,
// so setting a column here leaves the caller's row untouched.
TableRow NonResident(Row more = {}) {
  more.Set("NONRES_S", true);
  return {"MAR_STAT", more};
}
// The note on the PRSI exemption needs class D1, the public sector and a trade of the same person;
// each of the quiet cases changes one of these or sets SECLAIMEXE.
TableRow Teacher(const char* prsiClass, const char* category = "Public Sector Employment") {
  return {"P_SALPEN", {{"CATEG", category}, {"PRSI", prsiClass}, {"GROSS", 45000}}};
}
// A trade, unlike the rows of Farm, which are leased land in PROPERTY.
const TableRow kFarm{"TRADE", {{"ADJ_PROFIT", 15000}}};
// 15% of 9,000 is 1,350, so premiums of 1,400 and a balance of 600 exceed it by the 650.00 in the
// note.
const TableRow kTrade{"TRADE", {{"ADJ_PROFIT", 9000}}};
// With RentalAllowances(9000) and kFarm beside it, the allowances take 9,000 of the farm's 15,000.
// That leaves 6,000 for this loss of 9,000, and 3,000 finds no income.
const TableRow kLosingTrade{"TRADE", {{"CY_LOSS307", 9000}, {"TOT_LOSS2", 9000}}};
const TableRow kPrsa{"P_RETIR", {{"PRSA", true}, {"PREM_PAID", 500}}};
const TableRow kSchool{"SCHOOLS", {{"AMOUNT", 400}}};
const TableRow kUniversity{"P_COVE", {{"RELAT", "University"}, {"RELIEF", "FIVE"}, {"AMOUNT", 500}}};
const TableRow kSpecialSavings{"P_ITI_IN", {{"SPEC_SAV", true}, {"GROSS", 500}, {"TAX_DEDUC", 100}}};

// The profit after allowances is 600.37, but the note leaves out the cents: with nothing claimed
// it says 600.00, and a claim of 600 leaves only 0.37 and brings no note.
TableRow Shop(double lossClaimed) {
  return {"TRADE",
          {{"ADJ_PROFIT", 900.37},
           {"TOT_CAP", 300},
           {"C_Y_CLAIM", 300},
           {"LOSSES_309", 2000},
           {"CYCLAIM309", lossClaimed}}};
}
TableRow Gain(double amount, Row losses = {}) {
  losses.Set("TYPE", "Disposal");
  losses.Set("AMOUNT", amount);
  return {"DISPOSAL", losses};
}
// Brought forward and carried forward again, so nothing was used. The note gives the smaller of
// loss and gain: 2,500.00 beside a gain of 9,000, but 900.00 beside one of 900.
const TableRow kLossOfLastYear = Gain(0, {{"LOSS_BFD", 2500}, {"LOSS_CFD", 2500}});
const Row kLand{{"ACLASS", 4}};
// A gain in class 4 is matched with this loss in class 4, but not with kLossOfLastYear, which has
// no class. With all three present, only 600.00 is noted.
const TableRow kLossOnLand = Gain(0, {{"ACLASS", 4}, {"LOSS_BFD", 600}, {"LOSS_CFD", 600}});
// Three of these make 1,201.20. After a claim of 1,200, the 1.20 left is too little for a note.
const TableRow kFromPounds = Gain(0, {{"LOSS_BFD", 400.4}, {"LOSS_CFD", 400.4}});
// The same 5,000 stands both as a negative amount and in CY_LOSS. That matters only once the same
// person has a gain: alone, or beside a gain of the spouse, the row stays quiet.
const TableRow kEnteredTwice = Gain(-5000, {{"CY_LOSS", 5000}, {"LOSS_CFD", 5000}});
const TableRow kUsedLoss{"DISPOSAL", {{"TYPE", "Acquired"}, {"LOSS_BFD", 2500}, {"LOSS_CFD", 0}}};
// Counts for the client under joint assessment only. In 2005 a gain of 1,270 beside it brings no
// note, whereas with the client's own loss even a gain of 900 does. If the spouse has claimed
// 3,000 of it, 2,000.00 is left to note.
const TableRow kLossOfSpouse = Gain(0, {{"SELF", "Spouse"}, {"CY_LOSS", 5000}, {"LOSS_CFD", 5000}});
// Amounts are added per person and per name in COLLEGE, whatever its capitals: 150 + 100 reach 250
// and are quiet, 249 is noted, and 150 from each spouse is noted as 300.00.
TableRow Gift(const char* to, double amount, Row more = {}) {
  more.Set("COLLEGE", to);
  more.Set("AMOUNT", amount);
  return {"GIFTS", more};
}
/// Rental allowances against 15,000 of other income.
TableRow RentalAllowances(double claimed) {
  // EXUSE covers the 5,000 of kRent, and EXOTH is what other income has to bear. 21,000 against
  // the 15,000 of kFarm leaves 6,000.00 over; a spouse's 9,000 under joint assessment makes
  // 24,000, which is enough.
  return {"C5CAPALL", {{"EXUSE", 5000}, {"EXOTH", claimed}, {"CAPALL", 5000 + claimed}}};
}
const TableRow kRent{"PROPERTY", {{"INCOME", 5000}}};
TableRow Child(int age, Row more = {}) {
  more.Set("KID_AGE", age);
  return {"P_CHILDR", more};
}
// Status and birth date share one row, as Born and kAssessedJointly would each add a MAR_STAT row
// of their own. The child of 30 matters only if children are claimed for and the income is high
// enough: 35,000 brings the note, 33,000 does not.
TableRow Pensioners(bool claimForChildren) {
  return {
      "MAR_STAT",
      {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"CL_DOB", QDate(1937, 5, 12)}, {"EXEMPTION", claimForChildren}}};
}
TableRow Pension(double gross) {
  return {"P_SALPEN", {{"CATEG", "Other Pension (Subject to PAYE Tax)"}, {"GROSS", gross}}};
}
const TableRow kSingle{"MAR_STAT", {{"STAT", "Single"}, {"TYPE_ASS", "Single"}}};
const TableRow kAssessedJointly{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Joint"}}};
// Married but assessed singly: a child of 17 brings no note here, unlike with kSingle, and the
// spouse's losses and gifts are left out.
const TableRow kAssessedAlone{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Single"}}};

struct TaxNotesTest : ClientFixture {
  QStringList Notes() { return ComputeTax(GatherTaxSituation(TheClientYear())).notes; }
};

}  // namespace

TEST_F(TaxNotesTest, OneSentenceWhenTheCaseIsThere) {
  const struct {
    const char* year;
    std::vector<TableRow> rows;
    const char* says;  // null: nothing
  } cases[] = {
      {"2004", {{"TRADE", {{"SELF", "Spouse"}, {"ADJ_PROFIT", 1000}}}}, "spouse's income of 1,000.00"},
      {"2004", {Separated({2004, 9, 1})}, "year of separation"},
      {"2005", {Separated({2004, 9, 1})}, nullptr},
      {"00/01", {Widowed({2001, 2, 1})}, "year of bereavement"},
      {"2002", {Widowed({2002, 2, 1})}, nullptr},
      {"99/00", {NonResident()}, "personal credit of a non-resident"},
      {"98/99", {NonResident()}, nullptr},
      {"2005", {NonResident({{"TCR_ADJ", 400}})}, nullptr},
      {"2005", {NonResident({{"NO_CRED", true}})}, nullptr},
      {"2004", {{"MAR_STAT", {{"STAT", "Divorced"}, {"MAINT_SP", true}}}}, "wholly maintaining"},
      {"2004", {{"MAR_STAT", {{"STAT", "Single"}, {"MAINT_SP", true}}}}, nullptr},
      {"2004", {Room(4000), Room(3621)}, "limit of 7,620.00"},
      {"2004", {Room(7620)}, nullptr},
      {"2001", {Room(5700)}, "limit of 5,637.64"},
      {"00/01", {Room(9000)}, "begins only with 2001"},
      {"2004", {Farm("Joint"), kAssessedJointly}, "a row for each spouse"},
      {"2004", {Farm("Self")}, nullptr},
      {"2004", {Farm("Self", {})}, "without its \"Date of Lease\""},
      {"2003", {{"TRADE", {{"ARTEX", 900}}}}, "artists' income"},
      {"2004", {Exempt("Artists Exemption")}, "artists' income"},
      {"2004", {Exempt("Woodlands")}, "woodlands and stallions"},
      {"98/99", {Exempt("Stallion Fees")}, "woodlands and stallions"},
      {"2004", {Exempt("Woodlands"), Born(1934)}, nullptr},
      {"2004", {Exempt("Greyhound Stud Fees")}, nullptr},
      {"2005", {Teacher("D1"), kFarm}, "Claim PRSI Exemption"},
      {"2005", {Teacher("D1"), kFarm, {"MAR_STAT", {{"SECLAIMEXE", true}}}}, nullptr},
      {"2005", {Teacher("A1"), kFarm}, nullptr},
      {"2005", {Teacher("D1", "Other Pension (Subject to PAYE Tax)"), kFarm}, nullptr},
      {"2005", {Teacher("D1"), {"TRADE", {{"ADJ_PROFIT", 15000}, {"SELF", "Spouse"}}}, kAssessedJointly}, nullptr},
      {"2005", {UkInterest("N"), kSterling}, "source \"EU\""},
      {"2005", {UkInterest("Y"), kSterling}, nullptr},
      {"2004", {UkInterest("N"), kSterling}, nullptr},
      {"2005", AccountIn("SPAIN"), "in other member states"},
      {"2005", AccountIn("SWITZERLAND"), nullptr},
      {"2004", AccountIn("SPAIN"), nullptr},
      {"2004", {From("PERU"), From("CHILE"), From("PERU"), From("MALTA"), kMalta}, "in Currency Table: CHILE, PERU."},
      {"2001", {kMalta, kPolicy}, "without PRSI and levies"},
      {"00/01", {kMalta, kPolicy}, "payments of 250.00 from foreign life policies"},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 900}, {"C_Y_CLAIM", 600}, {"CYCLAIM309", 500}}}}, "trades of 200.00"},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 1200}, {"CYCLAIM309", 500}, {"TOT_LOSS2", 700}}}}, nullptr},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 900}, {"LOSSES_309", 100}, {"CYCLAIM309", 500}}}}, "trades of 400.00"},
      {"2004", {Farm("Self"), {"C5CAPALL", {{"EXCAP", 100}, {"CAPALL", 900}}}}, "rented property of 800.00"},
      {"2004", {Farm("Self"), {"C5CAPALL", {{"TOTL", 100}, {"LOSS", 900}}}}, "Rental losses of 800.00"},
      {"2004", {Farm("Self"), {"C5CAPALL", {{"LOSS", 9000}}}}, "Rental losses of 2,539.48"},
      {"2004", {Farm("Self"), {"C5CAPALL", {{"LOSS", 900}}}}, nullptr},
      {"2005",
       {{"TRADE", {{"ADJ_PROFIT", 900}, {"C_Y_CLAIM", 500}, {"APPORTION", true}, {"APP_PRO", true}, {"APP_AMT", 0.5}}}},
       "allowances of 50.00"},
      {"2004", {{"FE_DED", {{"FED", 900}}}}, "deduction of 900.00"},
      {"2003", {{"FE_DED", {{"FED", 900}}}}, nullptr},
      {"2004", {kPrsa, kTrade}, "PRSA window"},
      {"2004", {kTrade, {"P_RETIR", {{"PRSA", true}, {"REL_NEXT", 500}}}}, "PRSA window"},
      {"2005", {kPrsa, kTrade}, nullptr},
      {"2004", {kTrade, {"P_RETIR", {{"PREM_PAID", 1400}, {"BAL_RELF", 600}}}}, "premiums of 650.00"},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 900}, {"TOT_CAP", 2000}, {"C_Y_CLAIM", 300}}}}, "trades of 600.00"},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 900}, {"TOT_CAP", 2000}, {"CAP_S318", 2000}}}}, nullptr},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 900}, {"CAP_FWD", 600}, {"CAP_CFWD", 600}}}}, "trades of 600.00"},
      {"2004", {{"PROPERTY", {{"INCOME", 5000}}}, {"C5CAPALL", {{"EXUSE", 1000}, {"CF", 9000}}}}, "of 4,000.00"},
      {"2004", {{"PROPERTY", {{"INCOME", 5000}}}, {"C5CAPALL", {{"EXUSE", 5000}, {"CF", 9000}}}}, nullptr},
      {"2004", {kFarm, kRent, RentalAllowances(21000)}, "of 6,000.00 find no income"},
      {"2004", {kFarm, kRent, RentalAllowances(15000)}, nullptr},
      {"2004",
       {kAssessedJointly, kFarm, {"TRADE", {{"SELF", "Spouse"}, {"ADJ_PROFIT", 9000}}}, kRent, RentalAllowances(21000)},
       nullptr},
      {"2004", {kLosingTrade, kRent, kFarm, RentalAllowances(9000)}, "Losses of trades of 3,000.00 found no income"},
      {"2004", {{"TRADE", {{"ADJ_PROFIT", 900.37}, {"TOT_CAP", 2000}, {"C_Y_CLAIM", 900}}}}, nullptr},
      {"2005", {Shop(0)}, "trades of 600.00"},
      {"2005", {Shop(600)}, nullptr},
      {"2005", {{"PROPERTY", {{"INCOME", 5000.2}}}, {"C5CAPALL", {{"EXUSE", 1000}, {"LCF", 9000}}}}, "of 4,000.00"},
      {"2005", {{"PROPERTY", {{"INCOME", 5000.2}}}, {"C5CAPALL", {{"LOSS", 5000}, {"LCF", 9000}}}}, nullptr},
      {"2005", {Gain(9000), kLossOfLastYear}, "losses of 2,500.00 are not"},
      {"2005", {Gain(2000), kLossOfLastYear}, "losses of 2,000.00 are not"},
      {"99/00", {Gain(2000), kLossOfLastYear}, "losses of 2,000.00 are not"},
      {"2005", {Gain(900), kLossOfLastYear}, "losses of 900.00 are not"},
      {"2002", {Gain(9000, {{"CY_CLAIM", 1200}, {"LOSS_CFD", -1200}}), kFromPounds, kFromPounds, kFromPounds}, nullptr},
      {"2005", {Gain(9000, {{"ACLASS", 9}}), kLossOfLastYear}, nullptr},
      {"2005", {Gain(9000, kLand), kLossOfLastYear}, nullptr},
      {"2005", {Gain(9000, kLand), kLossOfLastYear, kLossOnLand}, "losses of 600.00 are not"},
      {"2005", {Gain(9000), kUsedLoss, Gain(0, {{"CY_LOSS", 600}, {"LOSS_CFD", 600}})}, "losses of 600.00 are not"},
      {"2005", {Gain(9000, {{"CY_CLAIM", 2500}, {"LOSS_CFD", -2500}}), kLossOfLastYear}, nullptr},
      {"2005", {Gain(9000), kUsedLoss}, nullptr},
      {"2005", {Gain(9000), kLossOfLastYear, {"CGT_SUM", {{"OVERRIDE", true}}}}, nullptr},
      {"2005", {kAssessedAlone, Gain(9000, {{"SELF", "Spouse"}, {"LOSS_BFD", 2500}, {"LOSS_CFD", 2500}})}, nullptr},
      {"2005", {kAssessedJointly, Gain(9000), kLossOfSpouse}, "losses of 5,000.00 are not"},
      {"2005",
       {kAssessedJointly, Gain(9000), kLossOfSpouse,
        Gain(3000, {{"SELF", "Spouse"}, {"CY_CLAIM", 3000}, {"LOSS_CFD", -3000}})},
       "losses of 2,000.00 are not"},
      {"2005",
       {kAssessedJointly, Gain(9000, {{"CFSPOUSE", 5000}, {"CY_CLAIM", 5000}}),
        Gain(0, {{"SELF", "Spouse"}, {"CY_LOSS", 5000}, {"CFTOSPOUSE", 5000}})},
       nullptr},
      {"2005",
       {kAssessedJointly, Gain(9000), Gain(0, {{"SELF", "Spouse"}, {"CY_LOSS", 5000}, {"CFTOSPOUSE", 5000}})},
       "losses of 5,000.00 are not"},
      {"2005", {kAssessedJointly, Gain(1270), kLossOfSpouse}, nullptr},
      {"98/99", {kAssessedJointly, Gain(1200), kLossOfSpouse}, "losses of 1,200.00 are not"},
      {"2005", {kAssessedAlone, Gain(9000), kLossOfSpouse}, nullptr},
      {"2005", {kAssessedJointly, Gain(9000), kLossOfSpouse, {"CGT_SUM", {{"OVERRIDE", true}}}}, nullptr},
      {"2005", {Gain(-5000)}, "losses of 5,000.00 are above"},
      {"2005", {kEnteredTwice}, nullptr},
      {"2005", {kEnteredTwice, Gain(9000)}, "losses of 5,000.00 count twice"},
      {"98/99", {kEnteredTwice, Gain(3000)}, "losses of 5,000.00 count twice"},
      {"2005", {Gain(-5000, {{"CY_LOSS", 3000}, {"LOSS_CFD", 3000}}), Gain(5000)}, nullptr},
      {"2005", {kEnteredTwice, Gain(9000, {{"SELF", "Spouse"}}), kAssessedJointly}, nullptr},
      {"2005", {kEnteredTwice, Gain(9000), {"CGT_SUM", {{"OVERRIDE", true}}}}, nullptr},
      {"2005", {Gain(3000), Gain(0, {{"CY_LOSS", 5000}, {"CY_CLAIM", 5000}})}, "losses of 2,000.00 are above"},
      {"2005", {{"P_EXPAND", {{"CATEG", "FILM"}, {"AMOUNT", 50000}}}}, "18,250.00 of film"},
      {"2005", {{"P_EXPAND", {{"CATEG", "BES"}, {"AMOUNT", 31750}}}}, nullptr},
      {"2005", {{"SSUP_ANN", {{"EMPLOY", "Mill"}, {"PREM_PAID", 500}, {"DEDUCT_EMP", true}}}}, nullptr},
      {"2005", {Widowed({2001, 2, 1}), Child(18)}, "full-time education"},
      {"2005", {Widowed({2001, 2, 1}), Child(18, {{"SCH_NAME", "UCD"}})}, nullptr},
      {"2005", {Widowed({2001, 2, 1}), Child(18), Child(17)}, nullptr},
      {"2005", {Pensioners(true), Pension(35000), Child(30)}, "raise the exemption limit"},
      {"2005", {Pensioners(true), Pension(35000), Child(30, {{"SCH_NAME", "UCD"}}), Child(17)}, nullptr},
      {"2005", {Pensioners(false), Pension(35000), Child(30)}, nullptr},
      {"2005", {Pensioners(true), Pension(33000), Child(30)}, nullptr},
      {"2005", {kSingle, Child(17)}, "status \"Single Parent\""},
      {"2005", {kSingle, Child(18)}, nullptr},
      {"2005", {kAssessedAlone, Child(17)}, nullptr},
      {"00/01", {kAssessedAlone, Child(18, {{"INCKID", "Y"}})}, "From the age of 18"},
      {"00/01", {kAssessedAlone, Child(18, {{"INCKID", "Y"}, {"MAINT_COST", 900}, {"ALLOWANCE", 900}})}, nullptr},
      {"2001", {kAssessedAlone, Child(18, {{"INCKID", "Y"}, {"ALLOWANCE", 1510.98}})}, "press Edit and then OK"},
      {"2001", {kAssessedAlone, Child(18, {{"INCKID", "Y"}, {"ALLOWANCE", 1510.99}})}, nullptr},
      {"2004", {{"MAR_STAT", {{"STAT", "Divorced"}, {"MANSPPAID", 700}}}}, "Maintenance of 700.00"},
      {"2004", {{"MAR_STAT", {{"STAT", "Married"}, {"TYPE_ASS", "Single"}, {"MANSPPAID", 700}}}}, nullptr},
      {"2004", {{"P_COVE", {{"RELIEF", " "}, {"AMOUNT", 700}}}}, "Covenants of 700.00"},
      {"2004", {Gift("Bothar", 150), Gift("bothar", 100), Gift("Concern", 249)}, "Gifts of 249.00"},
      {"2004", {kAssessedJointly, Gift("Bothar", 150), Gift("Bothar", 150, {{"SELF", "Spouse"}})}, "Gifts of 300.00"},
      {"2004", {kAssessedAlone, Gift("Bothar", 150, {{"SELF", "Spouse"}})}, nullptr},
      {"2004", {Gift("Bothar", 150, {{"G_TYPE", "G"}})}, nullptr},
      {"2001", {Gift("Bothar", 150)}, nullptr},
      {"2001", {kTrade, kSchool}, "under \"Gifts to Approved Bodies\""},
      {"2001", {Teacher("A1"), kSchool}, nullptr},
      {"00/01", {kTrade, kSchool}, nullptr},
      {"2002", {kUniversity}, "university"},
      {"2001", {kUniversity}, nullptr},
      {"2004", {Born(1939), kSpecialSavings}, "may be repayable"},
      {"2004", {Born(1940), kSpecialSavings}, nullptr},
      {"2002", {{"PMEDICAL", {{"PREM_PAID", 500}, {"EMP_PREM", 900}}}}, "Premiums of 500.00 for medical insurance"},
      {"2001", {{"PMEDICAL", {{"PREM_PAID", 500}}}}, nullptr},
      {"2004", {{"PMEDICAL", {{"NET_PREM", 400}}}}, "paid for employees"},
      {"2004", {{"PMEDICAL", {{"SELF", "Spouse"}, {"NET_PREM", 400}}}}, nullptr},
      {"2004", {{"D_SHARES", {{"TAX_DUE", 420}}}}, "Deferred tax of 420.00"},
      {"2002", {{"TRADE", {{"ADDTAX_01", 84}}}}, "Additional tax of 84.00"},
      {"2004", {{"TAX1", {{"PTAX_PAID", 3000}}}}, "Preliminary tax of 3,000.00"},
      {"2004", {{"TAX1", {{"PTAX_PAID", 3000}, {"DATE_PRE", QDate(2004, 10, 1)}}}}, nullptr},
  };
  int clients = 0;
  for (const auto& c : cases) {
    database.AddClient(refNo = QString("C%1").arg(++clients), taxYear = c.year, c.rows);
    const QStringList notes = Notes();
    SCOPED_TRACE(QString("case %1: %2").arg(clients).arg(notes.join(' ')).toStdString());
    EXPECT_EQ(notes.size(), c.says ? 1 : 0);
    // value(0) gives an empty string if there is no note, so the case fails without reading past
    // the end of the list.
    EXPECT_TRUE(!c.says || notes.value(0).contains(c.says));
  }
}

TEST_F(TaxNotesTest, SterlingStaysWithoutARateAfterTheResultIsKept) {
  // Storing creates a STERLING row with a rate of 1 for this income. That row must not pass for a
  // rate that was entered, so the same notes have to come out again afterwards.
  database.AddClient(refNo, taxYear, {{"P_GB_NI", {{"STERLING", 100}}}});
  const TaxSituation situation = GatherTaxSituation(TheClientYear());
  StoreTaxResults(TheClientYear(), situation, ComputeTax(situation));
  EXPECT_TRUE(situation.notes.value(0).contains("under UK Income"));
  EXPECT_EQ(Notes(), situation.notes);
}
