/*
 * Checks that exempt or already relieved amounts stay off the forms and out of the ROS file, and
 * that an employer's PRSA contribution typed in two windows counts once. Rows that must drop out
 * are paired with rows that must stay, so the expected total shows which got through. ExpectPages
 * opens another client per case and compares page boxes, while the checks on the file call Build
 * first and then read attributes with At. The PRSA test also holds the declared sums against the
 * income from GatherTaxSituation.
 */
#include "computation/tax_situation.h"
#include "tests/returnforms/ros/ros_fixture.h"

// What is exempt, or was relieved at source, isn't on a return again; what two windows ask for stands there once.

namespace {

struct CountedOnceTest : RosFixture {
  struct Case {
    const char* year;
    ReturnForm form;
    int page;
    const char* fields;
    const char* values;
  };
  // Blanks are removed from the whole result, so expected values must be written without any: a
  // text of several words appears run together.
  void ExpectPages(const Rows& rows, const std::vector<Case>& cases) {
    for (const auto& [year, form, page, fields, values] : cases) {
      OpenAnother(year, rows);
      EXPECT_EQ(PageValues(page, fields, form).remove(' ').toStdString(), values)
          << year << ", page " << page << " of form " << int(form);
    }
  }
};

using enum ReturnForm;

}  // namespace

TEST_F(CountedOnceTest, RoyaltiesOfOwnPatentsAreNotDeclared) {
  const auto royalty = [](const char* isOwn, double amount) {
    return std::pair<QString, Row>("P_INDUC", Of("Self", {{"OWN_PAT", isOwn}, {"AMOUNT", amount}, {"TAX", 5}}));
  };
  // The exempt 900 drops out and 70 is left, but the tax of both rows still counts: 5 + 5 = 10.00.
  ExpectPages({royalty("Y", 900), royalty("N", 70)},
              {{"2001", Form11, 4, "FR1 P3_10_IN_S FR5 P3_10TAX_S", "1.00,70.00,70.00,10.00"},
               {"2002", Form11, 9, "FR1 P3_10_IN_S P3_10TAX_S", "1.00,70.00,10.00"},
               {"2004", Form11, 9, "P3_10_IN_S P3_10TXD_S", ",70"},
               {"2003", Form12D, 4, "P3_10_IN_S P3_10TXD_S", "None,70.00"}});
}

TEST_F(CountedOnceTest, InterestRelievedByTheLenderIsNotClaimed) {
  const auto loan = [](const char* type, const char* relievedAtSource, double interest) {
    return std::pair<QString, Row>(
        "P_BRIDGE",
        Of("Self",
           {{"TYPE", type}, {"TRS_GRANT", relievedAtSource}, {"INT_PAID", interest}, {"LEND_NAM", relievedAtSource}}));
  };
  // In 2001 all four loans count: 900 + 400 + 70 + 8 = 1378. In the later years the two with Y
  // fall away and 70 + 8 = 78 is left, which Form 12 of 2005 splits by type into 70 and 8.
  ExpectPages({loan("O", "Y", 900), loan("B", "Y", 400), loan("O", "N", 70), loan("B", "N", 8)},
              {{"2001", Form11, 7, "S24", "1378.00"},
               {"2002", Form11, 14, "S24", "78.00"},
               {"2002", Form12, 7, "S24", "78.00"},
               {"2004", Form12, 7, "S24", "78.00"},
               {"2004", Form12D, 9, "S24", "78.00"},
               {"2005", Form12, 10, "INT BRINT", "70,8"}});
  // The relieved loan comes first, so a box filled from the first row without a look at TRS_GRANT
  // would not show N.
  ExpectPages({loan("O", "Y", 900), loan("O", "N", 70)}, {{"2002", Form11, 14, "S19 S24", "N,70.00"}});
}

TEST_F(CountedOnceTest, SubscriptionsRelievedByThePayrollAreNotClaimed) {
  const auto subscription = [](bool isRelieved, double amount) {
    return std::pair<QString, Row>("TRADEU", Of("Self", {{"RELIEF", isRelieved}, {"ENDEDCURR", amount}}));
  };
  ExpectPages({subscription(true, 90), subscription(false, 7)},
              {{"2004", Form11, 18, "S1", "7"},
               {"2003", Form12, 8, "N11 N51", "TradeUnionSubs...,7.00"},
               {"2004", Form12D, 10, "S1", "7.00"}});
  ExpectPages({subscription(true, 90)}, {{"2005", Form11, 18, "S22", ""}, {"2005", Form12, 13, "S22", ""}});
  Build(2002, {subscription(true, 90), subscription(false, 7)});
  EXPECT_EQ(At("Allowances/TradeUnion", "tradeunionsubself"), "7");
}

// The questions agree with the amounts below them.
TEST_F(CountedOnceTest, APrsaIsPaidByThePersonTheEmployerOrBoth) {
  const auto prsa = [](const char* column) { return BoxFixture::Rows{{"PRSA", Of("Self", {{column, 900}})}}; };
  for (const char* own : {"AMTDIRECT", "AMTDEDUC"}) {
    ExpectPages(prsa(own), {{"2002", Form11, 14, "S50 S54 S72 S73", "X,900.00,,X"},
                            {"2004", Form11, 17, "S54", "900"},
                            {"2004", Form12D, 8, "S54 S72 S73", "900.00,,X"}});
  }
  // Here the employer alone pays, so the tick moves from S73 to S72 and the amount from S54 to
  // S76.
  ExpectPages(prsa("AMTCONTRIB"), {{"2002", Form12, 6, "S50 S54 S72 S73 S76", ",None,X,,900.00"}});
}

// It is typed with the PRSA, among the benefits in kind, or in both windows.
TEST_F(CountedOnceTest, AnEmployersPrsaIsDeclaredAsItIsTaxed) {
  const auto paid = [](int year, const char* employer, double amount) {
    return std::pair<QString, Row>(year < 2005 ? "PRSA" : "SSUP_ANN",
                                   Of("Self", {{"EMPLOY", employer}, {"AMTCONTRIB", amount}}));
  };
  const auto benefit = [](const char* employer, double amount) {
    return std::pair<QString, Row>("P_OTHER", Of("Self", {{"EMPLOY", employer}, {"PRSA", true}, {"VALUE", amount}}));
  };
  const struct {
    int year, page;
    const char* boxes;
  } forms[] = {{2003, 10, "BIK_PRSA BIK_MISC"}, {2004, 11, "BIK_PRSA BIK_MISC"}, {2005, 11, "BIK_PRSA BIK_MISC"}};
  for (const auto& [year, page, boxes] : forms) {
    // Per employer the larger amount counts, not the sum: 600 and 500 from Mill give 600, and
    // Mill's 600 with 20 and 300 from Bank gives 900. A row without an employer is matched with
    // Mill's benefit, so 600 typed twice stays 600.
    const struct {
      const char* name;
      Rows rows;
      double taxed;
    } cases[] = {
        {"with the PRSA", {paid(year, "Mill", 600)}, 600},
        {"among the benefits", {benefit("Mill", 600)}, 600},
        {"in both", {paid(year, "Mill", 600), benefit("Mill", 500)}, 600},
        {"of two employers", {paid(year, "Mill", 600), paid(year, "Bank", 20), benefit("Bank", 300)}, 900},
        {"without an employer in one", {paid(year, "", 600), benefit("Mill", 600)}, 600},
    };
    for (const auto& [name, rows, taxed] : cases) {
      Build(year, rows);
      SCOPED_TRACE(QString("%1, %2").arg(name).arg(year).toStdString());
      EXPECT_EQ(SumOf(GatherTaxSituation(TheClientYear()).income).self, taxed);
      double declared = 0;
      // Which box carries the amount is left open: a text that is no number converts to 0, so just
      // the sum has to agree.
      for (const QString& amount : PageValues(page, boxes).split(',')) declared += amount.toDouble();
      EXPECT_EQ(declared, taxed) << "on Form 11";
      declared = 0;
      for (const QString& amount :
           QString::fromStdString(At("Paye/BenefitInKind", "retirementsavingsamtself otheramtself")).split(' '))
        declared += amount.toDouble();
      EXPECT_EQ(declared, taxed) << "in the file";
    }
  }
  // The row made for 2003 serves 2002 too, as the table changes in 2005.
  ExpectPages({paid(2003, "Mill", 600)}, {{"2002", Form12, 5, "P420OB_S FR34", "None,None"},
                                          {"2003", Form12, 5, "P420OB_S FR34", "600.00,600.00"},
                                          {"2003", Form12D, 5, "P420OB_S FR34", "600.00,600.00"}});
}
