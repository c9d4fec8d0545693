/*
 * Checks the boxes for charges paid: maintenance, covenants and other outgoings. One test compares
 * single figures for each person, the other the combined line of kind, payee, address, amount and
 * relation. Both rest on the standard rate that the fixture stores before a return is opened.
 */
#include "returnforms/core/charge_boxes.h"

#include "tests/returnforms/box_fixture.h"

namespace {

Row Covenant(const char* owner, double amount, const char* beneficiary) {
  return {{"SELF", owner},   {"AMOUNT", amount}, {"RELAT", beneficiary}, {"COVENTEE", "Ann"},
          {"AD1", "1 Quay"}, {"AD2", "Cork"},    {"RELATION", "Parent"}, {"DATE_D", QDate(2000, 2, 3)}};
}
Row Outgoing(const char* owner, double gross, const char* taxDeducted) {
  return {
      {"SELF", owner}, {"GROSS", gross}, {"TAX_DEDUC", taxDeducted}, {"PAIDTO", "Bob"}, {"DATE", QDate(2004, 5, 6)}};
}

const BoxFixture::Rows kRows{
    {"MAR_STAT",
     {{"MAN_PAID", 800}, {"MAINT1", "N"}, {"MANP_DATE", QDate(2004, 1, 2)}, {"MANSPPAID", 50}, {"SPMAINT1", "Y"}}},
    {"P_OTH_OU", Outgoing("Self", 10, "Y")},
    {"P_OTH_OU", Outgoing("Self", 20, "N")},
    {"P_OTH_OU", Outgoing("Spouse", 30, "N")},
    {"P_COVE", Covenant("Joint", 100, "Incapacitated Person")},
    {"P_COVE", Covenant("Self", 4, "Persons Aged 65 or Over")},
    {"P_COVE", Covenant("Spouse", 6, "Incapacitated Minor")},
    {"P_PAY_RE", {{"SELF", "Joint"}, {"GROSS", 70}}},
};

// Maintenance marked N is grossed up by the standard rate, 800 / (1 - 0.2) = 1000, while the
// spouse's 50 marked Y stays. The 30 of other outgoings is 10 + 20 for the client and a single row
// for the spouse. The totals are 1000 + 30 + 54 = 1084 and 50 + 30 + 56 = 136, without the 35 paid
// to non-residents.
const std::vector<BoxCase> kBoxes{
    BOX(GetMaintenancePaid, 800, 50),
    BOX(GetMaintenancePaymentDate, "02/01/2004", ""),
    BOX(CalcMaintenancePaidGross, 1000, 50),
    BOX(SumOtherOutgoingsGross, 30),
    BOX(SumOtherOutgoingsGrossTaxDeducted, 10, 0),
    BOX(SumOtherOutgoingsGrossNotTaxDeducted, 20, 30),
    BOX(GetOtherOutgoingDate, "Multiple", "06/05/2004"),
    BOX(SumPaymentsToNonResidentsGross, 35),
    BOX(CountCovenants, 2),
    BOX(SumCovenantPayments, 54, 56),
    BOX(SumCovenantsForPersonsOver65, 4, 0),
    BOX(SumCovenantsForIncapacitatedPersons, 50),
    BOX(SumCovenantsForIncapacitatedMinors, 0, 6),
    BOX(GetCovenantee, "Ann"),
    BOX(GetCovenantDate, "03/02/2000"),
    BOX(GetCovenantRelation, "Parent"),
    BOX(CalcTotalChargesPaid, 1084, 136),
    BOX(SumChargesPaidTaxDeducted, 10, 0),
    BOX(CalcChargesPaidNotTaxDeducted, 1074, 136),
    BOX(TickChargesPaidNetOfTax, true, false),
};

struct ChargeBoxes : BoxFixture {
  // Open loads LiaPara, so the rate has to be in the database before a test calls it.
  ChargeBoxes() { Add("LIA_PARA", {{"STAND_RATE", 0.2}}); }

  /// The person's charges in one line, with commas between its parts.
  static QString Details(Who who) {
    const TOtherCharges charges = GetOtherChargesDetails(who);
    return QStringList{charges.Kind, charges.Payee, charges.Address, charges.Amount, charges.Relation}.join(',');
  }
};

TEST_F(ChargeBoxes, TellWhatEachPersonPays) {
  Open(kRows);
  Expect(kBoxes);
  EXPECT_EQ(CalcMaintenancePaidGross("BOTH"), 1050);
  ExpectAnswersForDemonstration(kBoxes);
}

TEST_F(ChargeBoxes, DescribeThemInOneLine) {
  const std::pair<QString, Row> maintenance{
      "MAR_STAT", {{"MAN_PAID", 800}, {"MSNAME", "Eve"}, {"MSADD1", "2 Hill"}, {"MANSPPAID", 0}}};
  const std::pair<QString, Row> covenant{"P_COVE", Covenant("Joint", 100, "Incapacitated Person")};
  // Several charges of one kind keep the name of that kind but show the payee as Various, even if
  // it is the same person. Charges of different kinds become Other Charges with Various
  // throughout, and their amounts are added: 1000 + 50 = 1050. Maintenance without a mark is
  // grossed up as well, and without charges only None is left.
  const struct {
    Rows rows;
    const char* client;
    const char* spouse;
  } cases[] = {
      {{maintenance}, "Maint Payment,Eve,2 Hill,1000.00,", ",,,None,"},
      {{maintenance, covenant}, "Other Charges,Various,Various,1050.00,Various", "Deeds,Ann,1 Quay Cork ,50.00,Parent"},
      {{covenant, covenant}, "Deeds,Various,,100.00,", "Deeds,Various,,100.00,"},
      {{{"P_OTH_OU", Outgoing("Spouse", 10, "Y")}}, ",,,None,", "Other Charges,Bob,,10.00,"},
  };
  int client = 1;
  for (const auto& [rows, ofClient, ofSpouse] : cases) {
    // A fresh number for each case keeps the rows of earlier cases out of its sums.
    refNo = QString("CLIENT%1").arg(client++);
    Open(rows);
    EXPECT_EQ(Details("SELF"), ofClient);
    EXPECT_EQ(Details("SPOUSE"), ofSpouse);
  }
}

}  // namespace
