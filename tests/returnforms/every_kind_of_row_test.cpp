#include "computation/tax_situation.h"
#include "platform/forms/messages.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/ros/years.h"
#include "tests/returnforms/box_fixture.h"
#include "tests/support/kinds_of_row.h"

// What the computation taxes stands on one page of the return: not on none, and not on two.

namespace {

const QStringList kNotYetHeld{
    "balancing charge",       "maintenance net",      "clawback",    "policy's other payment",
    "policy's gain",          "policy's gain at 43%", "fund's gain", "policy of an earlier year",
    "fund of an earlier year"};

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
      if (table.RowAsText(1).contains('"' + QString::number(kAmountOfKind))) pages << QString::number(number);
    }
    return pages;
  }

  /// The sections of the ROS file in which an attribute holds the amount.
  static QStringList SectionsWithTheAmount() {
    QStringList sections;
    for (const XmlElement& section : ros::BuildRosDocument(ros::FindRosYear(ReturnYear())).root.children) {
      if (WriteXml(section).contains('"' + QByteArray::number(kAmountOfKind))) sections << section.name;
    }
    return sections;
  }

  /// The kinds that are taxed but don't stand on one page, each with its pages.
  QStringList Strays(int year, ReturnOutput output = ReturnOutput::Word) {
    taxYear = QString::number(year);
    QStringList strays;
    int clients = 0;
    for (const KindOfRow& kind : kKindsOfRow) {
      if (year < kind.from || kNotYetHeld.contains(kind.name)) continue;
      refNo = QString("K%1").arg(++clients);
      Open(kind.RowsFor(TheClientYear()));
      const TaxSituation situation = GatherTaxSituation(TheClientYear());
      const double taxed = SumOf(situation.income).Total() + situation.CrossBorderPay();
      EXPECT_EQ(taxed, kind.isTaxed ? kAmountOfKind : 0) << kind.name;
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
