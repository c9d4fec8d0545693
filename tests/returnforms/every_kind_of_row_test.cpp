#include "common/numbers.h"
#include "common/tax_years.h"
#include "computation/income_totals.h"
#include "computation/tax_situation.h"
#include "platform/forms/messages.h"
#include "plugins/engine/page_run.h"
#include "plugins/forms.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/income_left_out.h"
#include "returnforms/ros/years.h"
#include "tests/returnforms/box_fixture.h"
#include "tests/support/kinds_of_row.h"

// What the computation taxes stands on one page of every return, not on two; or on none, and then the user is told.

namespace {

const QString kAmount = QString::number(kAmountOfKind);

struct Return {
  const char* name;
  IncomeReturn form;
  int from, until;
};
constexpr Return kReturns[] = {{"Form 11", IncomeReturn::Form11, 1998, 2005},
                               {"Form 12", IncomeReturn::Form12, 2002, 2005},
                               {"Form 12D", IncomeReturn::Form12D, 2003, 2004},
                               {"the ROS file", IncomeReturn::RosFile, 2002, 2005}};

/// The form of 2001 has the total of all benefits on one page, and asks for these among them on the next.
bool IsItemisedOverleaf(const KindOfRow& kind, int year) {
  return year == 2001 && QStringList{"P_ACCOM", "P_OTHER"}.contains(kind.table);
}

struct EveryKindOfRowTest : BoxFixture {
  const MessageRecorder messages;

  void OpenWith(const KindOfRow& kind) { OpenAnother(taxYear, kind.RowsFor(TheClientYear())); }

  /// Gains from policies and funds stand outside the total income, and only their tax is kept.
  double TaxedAmount() const {
    const TaxSituation situation = GatherTaxSituation(TheClientYear());
    if (SumOf(situation.otherTax).Total() > 0) {
      const ForeignFigures abroad = GatherForeignIncomeTotals(LoadMenuRec(TheClientYear()), folder).self;
      return abroad.policyGains + abroad.personalPolicyGains + SumOf(situation.income).Total();
    }
    return RoundToCents(SumOf(situation.income).Total() - SumOf(situation.deductions).Total() +
                        situation.CrossBorderPay());
  }

  QStringList PagesOfDocument(ReturnForm form) {
    QStringList pages;
    for (int number = 2; const ReturnPage* page = FindPage(form, number, taxYear); ++number) {
      TMailMergeArray table;
      PageRun run{table, flags};
      FillPage(*page, run);
      if (table.RowAsText(1).contains('"' + kAmount)) pages << QString::number(number);
    }
    return pages;
  }

  QStringList PagesOnPictures(int year) const {
    const scanned::FormYear& form = year == 1998   ? scanned::Form1998()
                                    : year == 1999 ? scanned::Form1999()
                                                   : scanned::Form2000();
    QStringList pages;
    for (int number = 2; number <= std::ssize(form.pages); ++number) {
      scanned::PageRun run(form, TheClientYear());
      run.Fill(form.Page(number));
      if (std::ranges::any_of(form.Page(number).panels, [&](const auto& panel) { return Shows(panel, run); }))
        pages << QString::number(number);
    }
    return pages;
  }
  static bool Shows(const scanned::Panel& panel, const scanned::PageRun& run) {
    for (const scanned::Item& item : panel.items) {
      for (const scanned::Cell& cell : item.cells)
        if (run.Get(cell.box).Text().startsWith(kAmount)) return true;
    }
    return false;
  }

  static QStringList SectionsOfFile(int year) {
    QStringList sections;
    for (const XmlElement& section : ros::BuildRosDocument(ros::FindRosYear(year)).root.children) {
      if (WriteXml(section).contains('"' + kAmount.toLatin1())) sections << section.name;
    }
    return sections;
  }

  /// The pages on which a box holds the amount; of a file, the sections.
  QStringList PagesWithTheAmount(IncomeReturn form, int year) {
    if (form == IncomeReturn::RosFile) return SectionsOfFile(year);
    if (form == IncomeReturn::Form12) return PagesOfDocument(ReturnForm::Form12);
    if (form == IncomeReturn::Form12D) return PagesOfDocument(ReturnForm::Form12D);
    return year < 2001 ? PagesOnPictures(year) : PagesOfDocument(ReturnForm::Form11);
  }

  /// What is wrong with the returns of the open client, who has one row of this kind.
  QStringList Faults(const KindOfRow& kind, int year) {
    QStringList faults;
    bool isOnForm11 = false;
    for (const Return& made : kReturns) {
      if (year < made.from || year > made.until) continue;
      const QStringList pages = kind.isTaxed ? PagesWithTheAmount(made.form, year) : QStringList();
      if (made.form == IncomeReturn::Form11) isOnForm11 = !pages.isEmpty();
      const QString notice = NoticeOfIncomeLeftOut(made.form, TheClientYear());
      const bool isLeftOut = kind.isTaxed && pages.isEmpty();
      const auto fault = [&](const QString& text) {
        faults << QString("%1 on %2: %3").arg(kind.name, made.name, text);
      };
      if (pages.size() > 1 && !IsItemisedOverleaf(kind, year)) fault("on pages " + pages.join(" and "));
      if (isLeftOut && notice.isEmpty()) fault("left out in silence");
      if (!isLeftOut && !notice.isEmpty()) fault("nothing is left out, but: " + notice);
      if (isLeftOut && !notice.isEmpty() && notice.contains("Form 11 on paper has a place") != isOnForm11)
        fault("wrong advice: " + notice);
    }
    return faults;
  }
};

struct EveryKindOfRowInYearTest : EveryKindOfRowTest, testing::WithParamInterface<const char*> {};

}  // namespace

TEST_P(EveryKindOfRowInYearTest, StandsOnOnePageOrTheUserIsTold) {
  taxYear = GetParam();
  const int year = GetCalendarYearOfTaxYear(taxYear);
  QStringList faults;
  for (const KindOfRow& kind : kKindsOfRow) {
    if (!kind.ExistsIn(year)) continue;
    OpenWith(kind);
    EXPECT_EQ(TaxedAmount(), kind.isTaxed ? kAmountOfKind : 0) << kind.name;
    faults << Faults(kind, year);
  }
  EXPECT_TRUE(faults.isEmpty()) << qPrintable(faults.join('\n'));
}
INSTANTIATE_TEST_SUITE_P(, EveryKindOfRowInYearTest,
                         testing::Values("98/99", "99/00", "00/01", "2001", "2002", "2003", "2004", "2005"),
                         [](const auto& year) { return std::to_string(GetCalendarYearOfTaxYear(year.param)); });

TEST_F(EveryKindOfRowTest, TheNoticeNamesAllThatIsLeftOutAndWhereItGoes) {
  Open({{"TRADE", {{"ADJ_PROFIT", 900}}},
        {"P_SHARES", Of("Spouse", {{"BIK_SHRS", 50}})},
        {"P_ITI_IN", {{"EU_IRL", "E"}, {"GROSS", 30}}},
        {"P_OC_IN", kLifePolicy}});
  EXPECT_EQ(NoticeOfIncomeLeftOut(IncomeReturn::Form12D, TheClientYear()),
            "This form has no place for, and leaves out: profits of trades and professions; share options. Form 11 on "
            "paper has a place for this income.\n"
            "This form has no place for, and leaves out: interest from the EU. Form 11 on paper has none either: "
            "declare this income to the Revenue in a letter.");
  EXPECT_FALSE(NoticeOfIncomeLeftOut(IncomeReturn::RosFile, TheClientYear()).contains("policy")) << "it paid nothing";
}

// The computation goes by the short year's figure; the return of 2001 shows up to the limit of a whole year.
TEST_F(EveryKindOfRowTest, BusinessExpansionOf2001HasTwoLimits) {
  taxYear = "2001";
  Open({{"P_EXPAND", {{"CATEG", "BES"}, {"AMOUNT", 30000}}}});
  EXPECT_EQ(ComputeTax(GatherTaxSituation(TheClientYear())).enterpriseScheme.self, 23490.15);
  EXPECT_EQ(CalcBesRelief("SELF"), 30000);
}
