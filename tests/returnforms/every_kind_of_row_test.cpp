#include "computation/tax_situation.h"
#include "platform/forms/messages.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/ros/years.h"
#include "tests/returnforms/box_fixture.h"

// What the computation taxes stands on one page of the return: not on none, and not on two.

namespace {

constexpr double kAmount = 4321;

struct Kind {
  const char* name;
  const char* table;
  const char* amounts;  // the columns that hold it, with blanks between them
  Row row{};
  bool isTaxed = true;
  int from = 2002;
};

Kind Pay(const char* category, const char* benefit = "") {
  return {*benefit ? benefit : category,
          "P_SALPEN",
          *benefit ? "GROSS PAY_AMOUNT" : "GROSS",
          {{"CATEG", category}, {"SUBCATEG", benefit}}};
}

const Kind kKinds[] = {
    {"trade", "TRADE", "ADJ_PROFIT", {{"TRADE", true}, {"COMP_NAM", "Shop"}}},
    {"government stock", "P_UNTAX", "INCOME", {{"TYPE", 0}}},
    {"exchequer bills", "P_UNTAX", "INCOME", {{"TYPE", 1}}},
    {"credit union", "P_UNTAX", "INCOME", {{"TYPE", 2}}},
    {"other loans", "P_UNTAX", "INCOME", {{"TYPE", 3}}},
    {"deposit", "P_ITI_IN", "GROSS", {{"EU_IRL", "I"}}},
    {"loan stock", "P_ITI_IN", "GROSS", {{"EU_IRL", "I"}, {"LOAN_ST", true}}},
    {"special savings", "P_ITI_IN", "GROSS", {{"EU_IRL", "I"}, {"SPEC_SAV", true}}, false},
    {"EU interest", "P_ITI_IN", "GROSS", {{"EU_IRL", "E"}}},
    {"development land", "P_DEVLND", "PROFIT"},
    {"settlement", "P_INC_SE", "GROSS"},
    {"estate", "P_INC_AD", "GROSS", {{"TAX", 7}}},
    {"covenant", "P_INC_RE", "GROSS"},
    {"royalty", "P_INDUC", "AMOUNT", {{"OWN_PAT", "N"}}},
    {"own patent", "P_INDUC", "AMOUNT", {{"OWN_PAT", "Y"}}, false},
    {"other profits", "P_PRO_IN", "GROSS"},
    {"other earnings", "EARNING", "GROSS"},
    {"annuity", "ANNUIT", "GROSS"},
    {"maintenance", "MAR_STAT", "MAN_REC", {{"REC_MAINT", "Y"}}},
    {"rent", "PROPERTY", "GROSSRENTR INCOME", {{"TYPE", "Ordinary Rental Property"}, {"INVESTOR", "Investor"}}},
    {"room", "PROPERTY", "GROSSRENTR INCOME", {{"TYPE", "Rent A Room Relief"}}, false},
    {"room without relief", "PROPERTY", "GROSSRENTR INCOME", {{"TYPE", "Rent A Room Relief"}, {"NOTROOM", true}}},
    Pay("Employment - Subject to PAYE tax"),
    Pay("Irish Employment - Subject to PAYE tax"),
    Pay("Foreign Employment - Subject to PAYE tax"),
    Pay("Public Sector Employment"),
    Pay("Employment (Non - PAYE)"),
    Pay("Employment/Pension (Non - PAYE)"),
    Pay("Pension (Non - PAYE)"),
    Pay("Other Pension (Subject to PAYE Tax)"),
    Pay("Annuity Pension payable under RAC \\ PRSA"),
    Pay("Early Farm Retirement Pension"),
    Pay("Social Welfare Pension", "Old Age Pension"),
    Pay("Social Welfare Pension", "Disability Benefit"),
    Pay("Social Welfare Pension", "Carers Income"),
    {"lump sum", "P_SALPEN", "REC_AMT", {{"CATEG", "Employment - Subject to PAYE tax"}, {"OTH_PAY", "Y"}}},
    {"car", "P_CAR", "BIK", {{"CAR_TYPE", "Car"}}},
    {"accommodation", "P_ACCOM", "ACC_BIK"},
    {"cheap loan", "P_PRE_LO", "BIK_AMT"},
    {"share option", "P_SHARES", "BIK_SHRS"},
    {"other benefit", "P_OTHER", "VALUE"},
    {"benefit in shares", "P_OTHER", "VALUE", {{"SHARES", true}}},
    {"employer's PRSA", "P_OTHER", "VALUE", {{"PRSA", true}}},
    {"dividend", "P_MAN_CO", "GROSS", {{"TYPE", "Other"}, {"ELIGIBLE", "N"}}},
    {"dividend that was a patent's", "P_MAN_CO", "GROSS", {{"TYPE", "Other"}, {"ELIGIBLE", "Y"}}},
    {"patent dividend", "P_MAN_CO", "GROSS", {{"TYPE", "Patent Royalty"}, {"ELIGIBLE", "Y"}}, false},
    {"UK interest", "P_GB_NI", "STERLING"},
    {"UK interest taxed there", "P_GB_NI", "STERLING", {{"TAX", 7}}},
    {"UK interest taxed here", "P_GB_NI", "STERLING", {{"ITAX", 7}}},
    {"UK dividend", "P_DISTRI", "GROSS"},
    {"UK trade", "P_TRADE", "TAXABLE"},
    {"UK trade taxed there", "P_TRADE", "TAXABLE", {{"TAX_DEDUC", 7}}},
    {"UK pay", "P_EMPLOY", "GROSS_INC", {{"E_TYPE", "E"}}},
    {"UK pension", "P_EMPLOY", "GROSS_INC", {{"E_TYPE", "P"}}},
    {"cross-border pay", "P_EMPLOY", "TB_REL", {{"E_TYPE", "E"}, {"CBR", true}}},
    {"UK rent", "P_RENTIN", "GROSSRENTR INCOME TAXABLE"},
    {"other UK income", "P_OTHERI", "GROSS_INC"},
    {"foreign account", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Bank Account"}}},
    {"foreign account taxed there", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Bank Account"}, {"FTAX", 7}}},
    {"foreign account taxed here", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Bank Account"}, {"ITAX", 7}}},
    {"fund in the EU", "P_OC_IN", "STERLING", {{"TYPE", "Offshore Fund"}, {"FROM_EU", true}}},
    {"fund outside the EU", "P_OC_IN", "STERLING", {{"TYPE", "Offshore Fund"}}},
    {"life policy", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Life Policy"}, {"FROM_EU", true}}},
    {"foreign trade", "P_OC_TRA", "TAXABLE"},
    {"foreign rent", "P_OC_RI", "GROSSRENTR INCOME TAXABLE"},
    {"foreign dividend", "P_OC_DIS", "GROSS", {{"SOURCE", "O"}, {"FTAX", 7}}},
    {"US dividend", "P_OC_DIS", "GROSS", {{"SOURCE", "U"}, {"FTAX", 7}}, true, 2005},
    {"Canadian dividend", "P_OC_DIS", "GROSS NETT", {{"SOURCE", "C"}, {"FTAX", 7}}, true, 2005},
    {"foreign pay", "P_OC_EMP", "GROSS_INC", {{"E_TYPE", "E"}}},
    {"foreign pay taxed there", "P_OC_EMP", "GROSS_INC", {{"E_TYPE", "E"}, {"FTAX", 7}}},
    {"foreign pension", "P_OC_EMP", "GROSS_INC", {{"E_TYPE", "P"}}},
    {"other foreign income", "P_OC_OTH", "GROSS_INC"},
    {"remitted pay", "REMIT", "INCOME", {{"EMP_FLAG", true}}},
    {"other remittance", "REMIT", "INCOME"},
    {"remitted benefit", "REMIT", "BIK_OTH", {{"EMP_FLAG", true}}},
};

struct EveryKindOfRowTest : BoxFixture {
  ReturnForm form = ReturnForm::Form11;

  /// The pages on which a box holds the amount.
  QStringList PagesWithTheAmount() {
    QStringList pages;
    for (int number = 3; number <= 22; ++number) {
      const ReturnPage* page = FindPage(form, number, taxYear);
      if (!page) continue;
      TMailMergeArray table;
      PageRun run{table, flags};
      FillPage(*page, run);
      if (table.RowAsText(1).contains('"' + QString::number(kAmount))) pages << QString::number(number);
    }
    return pages;
  }

  /// The sections of the ROS file in which an attribute holds the amount.
  static QStringList SectionsWithTheAmount() {
    QStringList sections;
    for (const XmlElement& section : ros::BuildRosDocument(ros::FindRosYear(ReturnYear())).root.children) {
      if (WriteXml(section).contains('"' + QByteArray::number(kAmount))) sections << section.name;
    }
    return sections;
  }

  /// The kinds that are taxed but don't stand on one page, each with its pages.
  QStringList Strays(int year, ReturnOutput output = ReturnOutput::Word) {
    taxYear = QString::number(year);
    QStringList strays;
    int clients = 0;
    for (const Kind& kind : kKinds) {
      if (year < kind.from) continue;
      refNo = QString("K%1").arg(++clients);
      Row row = kind.row;
      for (const QString& column : QString(kind.amounts).split(' ')) row.Set(column, kAmount);
      if (kind.table == QString("P_OC_IN")) row.Set("DAT_ACC_OP", QDate(year, 1, 1)), row.Set("COUNTRY", "France");
      Open({{kind.table, row}, {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}}});
      const TaxSituation situation = GatherTaxSituation(TheClientYear());
      const double taxed = SumOf(situation.income).Total() + situation.CrossBorderPay();
      EXPECT_EQ(taxed, kind.isTaxed ? kAmount : 0) << kind.name;
      const QStringList pages = output == ReturnOutput::Ros ? SectionsWithTheAmount() : PagesWithTheAmount();
      if (kind.isTaxed && pages.size() != 1)
        strays << QString("%1: %2").arg(kind.name, pages.isEmpty() ? "no page" : pages.join(" and "));
    }
    return strays;
  }
};

}  // namespace

// The form of 2004 has no box for interest from the EU.
TEST_F(EveryKindOfRowTest, StandsOnOnePageIn2004) { EXPECT_EQ(Strays(2004).join("; "), "EU interest: no page"); }

TEST_F(EveryKindOfRowTest, StandsOnOnePageIn2005) { EXPECT_EQ(Strays(2005).join("; "), ""); }

// The help names what these shorter forms have no box for.
TEST_F(EveryKindOfRowTest, StandsOnOnePageOfForm12) {
  form = ReturnForm::Form12;
  EXPECT_EQ(Strays(2002).join("; ").remove(": no page"), "EU interest; cross-border pay; fund in the EU; life policy");
  for (const int year : {2003, 2004})
    EXPECT_EQ(Strays(year).join("; ").remove(": no page"), "EU interest; fund in the EU; life policy") << year;
  EXPECT_EQ(Strays(2005).join("; ").remove(": no page"),
            "loan stock; EU interest; development land; royalty; other profits; other earnings; share option; remitted "
            "benefit");
}

TEST_F(EveryKindOfRowTest, StandsOnOnePageOfForm12D) {
  form = ReturnForm::Form12D;
  EXPECT_EQ(Strays(2003).join("; "), "EU interest: no page");
  EXPECT_EQ(Strays(2004).join("; "), "trade: no page; EU interest: no page; share option: no page");
}

TEST_F(EveryKindOfRowTest, StandsInOneSectionOfTheRosFile) {
  const MessageRecorder notices;
  EXPECT_EQ(Strays(2004, ReturnOutput::Ros).join("; "), "EU interest: no page");
  EXPECT_EQ(Strays(2005, ReturnOutput::Ros).join("; "), "");
}

// The computation goes by the short year's figure; the return of 2001 shows up to the limit of a whole year.
TEST_F(EveryKindOfRowTest, BusinessExpansionOf2001HasTwoLimits) {
  taxYear = "2001";
  Open({{"P_EXPAND", {{"CATEG", "BES"}, {"AMOUNT", 30000}}}});
  EXPECT_EQ(ComputeTax(GatherTaxSituation(TheClientYear())).enterpriseScheme.self, 23490.15);
  EXPECT_EQ(CalcBesRelief("SELF"), 30000);
}
