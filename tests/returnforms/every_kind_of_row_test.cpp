/*
 * Checks for each tax year that what the computation taxes or relieves can be found on the
 * returns, or that NoticeOfIncomeLeftOut says it is missing and where it should go. The fixture
 * opens a client with one kind of row and turns each return, be it a document, scanned pictures or
 * the ROS file, into the same text of box="value" per page. Faults and the relief test then search
 * that text and compare it with the notice. The helpers work on the client opened last and on
 * taxYear, so both must be in place before contents are read.
 */
#include "common/last_year.h"
#include "common/numbers.h"
#include "common/tax_years.h"
#include "computation/income_totals.h"
#include "computation/tax_results.h"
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
constexpr char kGoesOnForm11[] = " on Form 11 on paper.";

struct Return {
  const char* name;
  IncomeReturn form;
  int from, until;

  bool ExistsIn(int year) const { return year >= from && year <= until; }
};
// Form 11 must stay first: the loops note whether it has the amount before they judge the advice
// given on the other returns. Both end years are included, so Form 12D exists in 2003 and 2004.
constexpr Return kReturns[] = {{"Form 11", IncomeReturn::Form11, 1998, kLastYearOfReturns},
                               {"Form 12", IncomeReturn::Form12, 2002, kLastYearOfReturns},
                               {"Form 12D", IncomeReturn::Form12D, 2003, 2004},
                               {"the ROS file", IncomeReturn::RosFile, 2002, kLastYearOfReturns}};

/// The form of 2001 has the total of all benefits on one page, and asks for these among them on the next.
bool IsItemisedOverleaf(const KindOfRow& kind, int year) {
  return year == 2001 && QStringList{"P_ACCOM", "P_OTHER"}.contains(kind.table);
}

struct EveryKindOfRowTest : BoxFixture {
  MessageRecorder messages;

  void OpenWith(const KindOfRow& kind) { OpenAnother(taxYear, kind.RowsFor(TheClientYear())); }

  /// The tax of another client, whose return is opened with the results.
  double Compute(const Rows& rows) {
    OpenAnother(taxYear, rows);
    const TaxSituation situation = GatherTaxSituation(TheClientYear());
    const TaxComputation tax = ComputeTax(situation);
    StoreTaxResults(TheClientYear(), situation, tax);
    // The results were stored after the client was opened, so the return is closed and opened
    // again; otherwise its pages would be filled without them.
    CloseReturnData();
    OpenReturn(TheClientYear(), LoadMenuRec(TheClientYear()));
    return tax.netTax;
  }

  /// Gains from policies and funds stand outside the total income, and only their tax is kept.
  double TaxedAmount() const {
    const TaxSituation situation = GatherTaxSituation(TheClientYear());
    if (SumOf(situation.otherTax).Total() > 0) {
      const ForeignFigures abroad = GatherForeignIncomeTotals(LoadMenuRec(TheClientYear()), folder).self;
      return abroad.policyGains + abroad.personalPolicyGains + SumOf(situation.income).Total();
    }
    // Rounding removes the remainders of subtracting doubles, as the caller compares with the
    // exact amount.
    return RoundToCents(SumOf(situation.income).Total() - SumOf(situation.deductions).Total() +
                        situation.CrossBorderPay());
  }

  /// What each page holds by its number, or each section of a file: box="value", with blanks between them.
  using Contents = std::vector<std::pair<QString, QString>>;

  Contents ContentsOfDocument(ReturnForm form) {
    Contents pages;
    // Page 1 is passed over, and the first number without a page ends the loop, so a gap in the
    // numbers would hide the pages after it.
    for (int number = 2; const ReturnPage* page = FindPage(form, number, taxYear); ++number) {
      // A new table per page keeps a value of one page from turning up on the next, where it would
      // look like an amount declared twice.
      TMailMergeArray table;
      PageRun run{table, flags};
      FillPage(*page, run);
      QString boxes;
      for (const QString& box : page->fields.split(' ')) boxes += box + "=\"" + table.GetValue(box) + "\" ";
      pages.emplace_back(QString::number(number), boxes);
    }
    return pages;
  }
  Contents ContentsOfPictures(int year) const {
    // Any year but 1998 and 1999 gets the form of 2000, so callers must keep to years before 2001,
    // as ContentsOf does.
    const scanned::FormYear& form = year == 1998   ? scanned::Form1998()
                                    : year == 1999 ? scanned::Form1999()
                                                   : scanned::Form2000();
    Contents pages;
    for (int number = 2; number <= std::ssize(form.pages); ++number) {
      scanned::PageRun run(form, TheClientYear());
      run.Fill(form.Page(number));
      QString boxes;
      for (const scanned::Panel& panel : form.Page(number).panels) {
        for (const scanned::Item& item : panel.items) {
          for (const scanned::Cell& cell : item.cells) boxes += cell.box + "=\"" + run.Get(cell.box).Text() + "\" ";
        }
      }
      pages.emplace_back(QString::number(number), boxes);
    }
    return pages;
  }
  static Contents ContentsOfFile(int year) {
    Contents sections;
    // XML attributes have the same shape as the boxes of a page, name="value", so the searches
    // below work on the file too. A section with all that is nested in it counts as one page.
    for (const XmlElement& section : ros::BuildRosDocument(ros::FindRosYear(year)).root.children)
      sections.emplace_back(section.name, WriteXml(section));
    return sections;
  }
  Contents ContentsOf(IncomeReturn form, int year) {
    if (form == IncomeReturn::RosFile) return ContentsOfFile(year);
    if (form == IncomeReturn::Form12) return ContentsOfDocument(ReturnForm::Form12);
    if (form == IncomeReturn::Form12D) return ContentsOfDocument(ReturnForm::Form12D);
    return year < 2001 ? ContentsOfPictures(year) : ContentsOfDocument(ReturnForm::Form11);
  }

  QStringList PagesWithTheAmount(IncomeReturn form, int year) {
    QStringList pages;
    for (const auto& [page, values] : ContentsOf(form, year)) {
      // The closing quote is left out so that an amount of 12 would be found both as 12 and as
      // 12.00. It would match 123 as well, so kAmountOfKind must not be the start of another
      // figure. A page is listed once even if several of its boxes hold the amount.
      if (values.contains('"' + kAmount)) pages << page;
    }
    return pages;
  }

  /// What is wrong with the returns of the open client, who has one row of this kind.
  QStringList Faults(const KindOfRow& kind, int year) {
    QStringList faults;
    bool isOnForm11 = false;
    for (const Return& made : kReturns) {
      if (!made.ExistsIn(year)) continue;
      const QStringList pages = kind.isTaxed ? PagesWithTheAmount(made.form, year) : QStringList();
      if (made.form == IncomeReturn::Form11) isOnForm11 = !pages.isEmpty();
      const QString notice = NoticeOfIncomeLeftOut(made.form, TheClientYear());
      // A kind that isn't taxed has no pages either, but it isn't left out: for it the notice must
      // not say that income is missing.
      const bool isLeftOut = kind.isTaxed && pages.isEmpty();
      const auto fault = [&](const QString& text) {
        faults << QString("%1 on %2: %3").arg(kind.name, made.name, text);
      };
      if (pages.size() > 1 && !IsItemisedOverleaf(kind, year)) fault("on pages " + pages.join(" and "));
      if (isLeftOut && notice.isEmpty()) fault("left out in silence");
      if (!isLeftOut && notice.contains("leaves out income")) fault("nothing is left out, but: " + notice);
      // The notice must send the user to Form 11 exactly when Form 11 has the amount. If Form 11
      // itself leaves it out, isOnForm11 is false and the notice must name another way.
      if (isLeftOut && !notice.isEmpty() && notice.contains(kGoesOnForm11) != isOnForm11)
        fault("wrong advice: " + notice);
    }
    return faults;
  }
};

/// Every amount and tick, with its page and box.
std::set<QString> FiguresIn(const EveryKindOfRowTest::Contents& pages) {
  static const QRegularExpression kBox("(\\w+)=\"([^\"]*)\"");
  std::set<QString> figures;
  for (const auto& [page, boxes] : pages) {
    for (const QRegularExpressionMatch& box : kBox.globalMatch(boxes)) {
      const QString value = box.captured(2).trimmed();
      if (value.toDouble() > 0 || value == "X" || value == "true") figures.insert(page + ' ' + box.captured());
    }
  }
  return figures;
}

struct EveryKindOfRowInYearTest : EveryKindOfRowTest, testing::WithParamInterface<QString> {};

}  // namespace

TEST_P(EveryKindOfRowInYearTest, StandsOnOnePageOrTheUserIsTold) {
  taxYear = GetParam();
  const int year = GetCalendarYearOfTaxYear(taxYear);
  QStringList faults;
  for (const KindOfRow& kind : kKindsOfRow) {
    if (!kind.ExistsIn(year)) continue;
    OpenWith(kind);
    EXPECT_EQ(TaxedAmount(), kind.isTaxed ? kAmountOfKind : 0) << kind.name;
    // Faults reads the client that OpenWith has just opened. The texts are gathered over all
    // kinds, so one run reports them together.
    faults << Faults(kind, year);
  }
  EXPECT_TRUE(faults.isEmpty()) << qPrintable(faults.join('\n'));
}

TEST_P(EveryKindOfRowInYearTest, EveryReliefIsClaimedOrTheUserIsTold) {
  taxYear = GetParam();
  const int year = GetCalendarYearOfTaxYear(taxYear);
  QStringList faults;
  for (const KindOfRelief& kind : kKindsOfRelief) {
    if (!kind.ExistsIn(year)) continue;
    const double taxWithout = Compute(kind.Rows(false));
    // These figures have to be read before the next Compute, which puts another client in place of
    // this one.
    std::map<IncomeReturn, std::set<QString>> without;
    for (const Return& made : kReturns) {
      if (made.ExistsIn(year)) without[made.form] = FiguresIn(ContentsOf(made.form, year));
    }
    // This also opens the client with the relief, whose returns the loop below reads, so the call
    // is more than a check.
    EXPECT_LT(Compute(kind.Rows(true)), taxWithout) << kind.name;
    bool isOnForm11 = false;
    for (const Return& made : kReturns) {
      if (!made.ExistsIn(year)) continue;
      // Drops the messages of earlier returns, so that those taken below were raised while this
      // one was built and checked.
      messages.Take();
      // A relief counts as claimed when a figure appears that wasn't there without it, whether new
      // or changed; one that merely disappears isn't enough. The algorithm needs sorted ranges,
      // which std::set provides.
      const bool isClaimed = !std::ranges::includes(without[made.form], FiguresIn(ContentsOf(made.form, year)));
      if (made.form == IncomeReturn::Form11) isOnForm11 = isClaimed;
      const QString notice = NoticeOfIncomeLeftOut(made.form, TheClientYear());
      const QString said = messages.Take().filter("ROS does not").join(' ') + notice;
      const auto fault = [&](const QString& text) {
        faults << QString("%1 on %2: %3").arg(kind.name, made.name, text);
      };
      // Claimed without a message and left out with one are the two right outcomes; the other two
      // pairs are faults.
      if (isClaimed != said.isEmpty()) fault(isClaimed ? "claimed, but: " + said : "left out in silence");
      const bool isAdvised = notice.isEmpty() || notice.endsWith("(claim it on Form Rent 1).");
      if (!isAdvised && notice.contains(kGoesOnForm11) != isOnForm11) fault("wrong advice: " + notice);
    }
  }
  EXPECT_TRUE(faults.isEmpty()) << qPrintable(faults.join('\n'));
}
// The calendar year serves as the name because GoogleTest accepts letters, digits and underscores
// there, and the slash in 98/99 would be refused.
INSTANTIATE_TEST_SUITE_P(, EveryKindOfRowInYearTest,
                         testing::ValuesIn(QStringList{"98/99", "99/00", "00/01"} + YearsOfReturnsFrom(2001)),
                         [](const auto& year) { return std::to_string(GetCalendarYearOfTaxYear(year.param)); });

TEST_F(EveryKindOfRowTest, TheNoticeNamesAllThatIsLeftOutAndWhereItGoes) {
  Open({{"TRADE", {{"ADJ_PROFIT", 900}}},
        {"P_SHARES", Of("Spouse", {{"BIK_SHRS", 50}})},
        {"P_ITI_IN", {{"EU_IRL", "E"}, {"GROSS", 30}}},
        {"P_OC_IN", kLifePolicy},
        {"GIFTS", {{"AMOUNT", 250}}},
        {"EARNING", {{"GROSS", 90}, {"TAX", 20}}},
        {"P_PRO_IN", {{"GROSS", 90}, {"TAX", 20}}}});
  // Entries are grouped by where they can go: income that Form 11 takes, income that it has no
  // place for either, and then reliefs. Several rows carry tax, but it is named once.
  EXPECT_EQ(
      NoticeOfIncomeLeftOut(IncomeReturn::Form12D, TheClientYear()),
      "This form leaves out income for which it has no place: profits of trades and professions; share options. "
      "Declare this on Form 11 on paper.\n"
      "This form leaves out income for which it has no place: interest from the EU. Declare this in a letter "
      "to the Revenue, as Form 11 has no place for it either.\n"
      "This form leaves out reliefs for which it has no place: gifts to approved bodies; tax that was deducted from "
      "income. Claim this on Form 11 on paper.");
  EXPECT_FALSE(NoticeOfIncomeLeftOut(IncomeReturn::RosFile, TheClientYear()).contains("policy")) << "it paid nothing";

  // Form 11 of 2003 has a place for one of the two taxes.
  OpenAnother("2003", {{"P_INC_SE", {{"GROSS", 90}, {"TAX", 20}}}, {"EARNING", {{"GROSS", 90}, {"TAX", 20}}}});
  // Although Form 11 can take one tax and not the other, the words must not appear twice, once for
  // each destination.
  EXPECT_EQ(NoticeOfIncomeLeftOut(IncomeReturn::Form12, TheClientYear()).count("tax that was deducted"), 1);

  OpenAnother("2005", {{"P_PAY_RE", {{"GROSS", 9000}, {"TAX_DEDUC", 1800}}}});
  EXPECT_EQ(NoticeOfIncomeLeftOut(IncomeReturn::Form12, TheClientYear()),
            "This form leaves out tax for which it has no place: tax kept back from payments to non-residents. Declare "
            "this on Form 11 on paper.");

  const Rows rolledOver{{"DISPOSAL", {{"ROLLED", true}, {"ROLLCHG", 30000}}}};
  OpenAnother("00/01", rolledOver);
  // The notice for Form 11 can't send the user to Form 11, so the advice is a letter.
  EXPECT_EQ(NoticeOfIncomeLeftOut(IncomeReturn::Form11, TheClientYear()),
            "This form leaves out income for which it has no place: rolled-over gains that became chargeable. Declare "
            "this in a letter to the Revenue.");
  OpenAnother("2001", rolledOver);
  EXPECT_EQ(NoticeOfIncomeLeftOut(IncomeReturn::Form11, TheClientYear()), "");
}

// Entries of a former spouse stay on file.
TEST_P(EveryKindOfRowInYearTest, WhoHasNoSpouseDeclaresWhatTheComputationTaxes) {
  taxYear = GetParam();
  const int year = GetCalendarYearOfTaxYear(taxYear);
  // The first of September lies within the tax year whether that starts in April or in January.
  const QDate inYear(year, 9, 1);
  // 38500 stands just in entries that concern the spouse, 8600 and 7400 in joint ones, so a figure
  // found on a return tells which entry it came from.
  const Row pay{{"CATEG", "Employment - Subject to PAYE tax"}, {"GROSS", 38500}, {"TAX", 38500}, {"EMPLOY", "Mill"}};
  const Row rent{{"TYPE", "Ordinary Rental Property"}, {"GROSSRENTR", 8600}, {"INCOME", 8600}};
  const Row trade{{"TRADE", true}, {"ADJ_PROFIT", 7400}};
  // In the year of death there still is a spouse for the return, in the year after there isn't.
  // Being married but assessed as Single keeps the spouse's entries in.
  const struct {
    Row status;
    bool hasSpouse;
  } cases[] = {{{{"STAT", "Single"}}, false},
               {{{"STAT", "Separated"}, {"DATE_SEP", inYear}}, false},
               {{{"STAT", "Widowed"}, {"SP_DOD", inYear.addYears(-1)}}, false},
               {{{"STAT", "Widowed"}, {"SP_DOD", inYear}}, true},
               {{{"STAT", "Married"}, {"TYPE_ASS", "Single"}}, true}};
  for (const auto& [status, hasSpouse] : cases) {
    Row ofCouple = status;
    for (const char* column : {"MANSPPAID", "MANSPREC", "REPAIDSP"}) ofCouple.Set(column, 38500);
    OpenAnother(taxYear,
                {{"MAR_STAT", ofCouple},
                 {"P_SALPEN", Of("Spouse", pay)},
                 {"DISPOSAL",
                  Of("Spouse",
                     {{"TYPE", "Disposal"}, {"ACLASS", 1}, {"CONSID", 38500}, {"AMOUNT", 38500}, {"DAT_DIS", inYear}})},
                 {"PROPERTY", Of("Joint", rent)},
                 {"TRADE", Of("Joint", trade)}});
    for (const Return& made : kReturns) {
      if (!made.ExistsIn(year)) continue;
      SCOPED_TRACE(status.Text("STAT").toStdString() + " on " + made.name);
      QString contents;
      for (const auto& [page, values] : ContentsOf(made.form, year)) contents += values;
      EXPECT_EQ(contents.contains("\"38500"), hasSpouse);
      EXPECT_EQ(contents.contains("\"8600"), hasSpouse && year < 2001) << "joint rows count by half from 2001 on";
      // Half of the joint rent, 8600 / 2 = 4300, is the client's own and must stay when there is
      // no spouse.
      EXPECT_TRUE(hasSpouse || contents.contains("\"4300"));
      EXPECT_FALSE(!hasSpouse && contents.contains("\"7400"));
      EXPECT_FALSE(!hasSpouse && contents.contains("incomeforspouse=\"true"));
      EXPECT_EQ(NoticeOfIncomeLeftOut(made.form, TheClientYear()).contains("Entries of a spouse"), !hasSpouse);
    }
  }
}

TEST_F(EveryKindOfRowTest, TheUserIsToldOfADisposalWithoutItsGain) {
  const Row sale{{"TYPE", "Disposal"}, {"CA_VALUE", 1000}, {"CONSID", 5000}};
  // Each variant changes one column of a sale that must be reported, so that column alone explains
  // the silence: a price of 900 is below the cost of 1000, and an INDXC of 5000 equals the price.
  const auto with = [&](const char* column, const Value& value) {
    Row row = sale;
    row.Set(column, value);
    return Rows{{"DISPOSAL", row}};
  };
  const struct {
    const char* year;
    Rows rows;
    bool isTold;
  } cases[] = {{"2004", {{"DISPOSAL", sale}}, true},
               {"2005", {{"DISPOSAL", sale}}, true},
               {"2004", with("CONSID", 900), false},
               {"2004", with("INDXC", 5000), false},
               {"2004", with("AMOUNT", 4000), false},
               {"2004", with("CY_LOSS", 10), false},
               {"2004", with("PPRREL", true), false},
               {"2004", with("TYPE", "Acquired"), false},
               {"2005", {{"DISPOSAL", sale}, {"CGT_SUM", {{"PPR_S", 5000}}}}, false},
               {"2005", {{"DISPOSAL", sale}, {"CGT_SUM", {{"OVERRIDE", true}}}}, false}};
  for (const auto& [year, rows, isTold] : cases) {
    OpenAnother(year, rows);
    for (const IncomeReturn form : {IncomeReturn::Form11, IncomeReturn::Form12, IncomeReturn::RosFile})
      EXPECT_EQ(NoticeOfIncomeLeftOut(form, TheClientYear()).contains("Gain For Year"), isTold)
          << "case " << refNo.toStdString();
  }
}

TEST_F(EveryKindOfRowTest, TheUserIsToldOfAGainWithoutItsTax) {
  const auto sold = [](QDate date, int rate, double gain = 3500, int assetClass = 1) {
    const Row sale{{"TYPE", "Disposal"}, {"DAT_DIS", date}, {"RATE", rate}, {"AMOUNT", gain}, {"ACLASS", assetClass}};
    return std::pair<QString, Row>{"DISPOSAL", sale};
  };
  // 5 April 2001 belongs to 00/01 and 6 April to 2001, which runs to 31 December. A rate of 26
  // passes in 00/01 but is named in 2001 and 2005. Asset class 9 and OVERRIDE silence that, and a
  // loss needs neither a fitting rate nor a date in the year.
  const struct {
    const char* year;
    Rows rows;
    const char* names;  // null: nothing is said
  } cases[] = {{"00/01", {sold({2001, 4, 5}, 26)}, nullptr},
               {"00/01", {sold({2001, 4, 6}, 26)}, "Disposal Date"},
               {"2001", {sold({2001, 4, 6}, 20), sold({2001, 12, 31}, 40)}, nullptr},
               {"2001", {sold({2001, 4, 5}, 20)}, "Disposal Date"},
               {"2001", {sold({2001, 4, 6}, 26)}, "Rate"},
               {"2005", {sold({2004, 12, 31}, 20)}, "Disposal Date"},
               {"2005", {sold({2005, 6, 10}, 26)}, "Rate"},
               {"2005", {sold({2005, 6, 10}, 26, 3500, 9)}, nullptr},
               {"2005", {sold({2004, 6, 10}, 26, -500)}, nullptr},
               {"2005", {sold({2005, 6, 10}, 26), {"CGT_SUM", {{"OVERRIDE", true}}}}, nullptr}};
  for (const auto& [year, rows, names] : cases) {
    OpenAnother(year, rows);
    for (const IncomeReturn form : {IncomeReturn::Form11, IncomeReturn::Form12, IncomeReturn::RosFile}) {
      const QString notice = NoticeOfIncomeLeftOut(form, TheClientYear());
      SCOPED_TRACE(QString("case %1: %2").arg(refNo, notice).toStdString());
      // Two quotation marks stand for one quoted column, so a notice that named both the date and
      // the rate would fail too.
      EXPECT_EQ(notice.count('"'), names ? 2 : 0);
      EXPECT_TRUE(notice.contains(names ? QString("\"%1\"").arg(names) : ""));
    }
  }
}

TEST_F(EveryKindOfRowTest, InvestmentsHaveTheLimitsOfTheComputation) {
  // Open takes no year, unlike OpenAnother, so the year must be set first.
  taxYear = "2001";
  Open({{"P_EXPAND", {{"CATEG", "BES"}, {"AMOUNT", 30000}}}, {"P_EXPAND", {{"CATEG", "FILM"}, {"AMOUNT", 30000}}}});
  const TaxComputation tax = ComputeTax(GatherTaxSituation(TheClientYear()));
  // Of 30000 in each investment the computation allows 23490.15 and 18792.12, the second being 80
  // percent of the first. The box functions must return the same figures, or the form would claim
  // a relief other than the one behind the tax.
  EXPECT_EQ(tax.enterpriseScheme.self, 23490.15);
  EXPECT_EQ(CalcBesRelief("SELF"), tax.enterpriseScheme.self);
  EXPECT_EQ(tax.film.self, 18792.12);
  EXPECT_EQ(CalcFilmInvestmentRelief("SELF"), tax.film.self);
}
