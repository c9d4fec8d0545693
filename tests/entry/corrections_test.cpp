// Whoever puts a row right ends with the tax and the return of whoever typed it right at once.
#include "computation/tax_situation.h"
#include "platform/forms/fieldset.h"
#include "tests/returnforms/box_fixture.h"
#include "tests/support/window_fixture.h"

namespace {

using Rows = std::vector<std::pair<QString, Row>>;

// The table of corrections copies these rows when it is built, so they have to be defined above
// it: within one file such constants are set up from top to bottom.
const Row kPay{{"SELF", "Self"},   {"CATEG", "Employment - Subject to PAYE tax"},
               {"EMPLOY", "Mill"}, {"PRSI", "A1"},
               {"GROSS", 60000},   {"PENSION", "N"}};
// Client and spouse were born ten years apart, so a figure that still used the spouse's age after
// the correction could differ from one that used the client's.
const Row kMarried{
    {"STAT", "Married"}, {"TYPE_ASS", "Joint"}, {"CL_DOB", QDate(1940, 5, 1)}, {"SP_DOB", QDate(1930, 5, 1)}};

Row PensionablePay() {
  // Works on a copy, so that the other entries keep the row with PENSION N.
  Row pay = kPay;
  pay.Set("PENSION", "Y");
  return pay;
}

Row Interest(const char* source, double tax) {
  return {{"SELF", "Self"}, {"EU_IRL", source}, {"LOAN", "Building Society"}, {"GROSS", 1000}, {"TAX_DEDUC", tax}};
}

Row BritishPay(const char* pension, const char* hasAllowance) {
  return {{"SELF", "Self"},    {"EMPLOYER", "Mill"},   {"E_TYPE", "E"},
          {"P_TYPE", pension}, {"PALL", hasAllowance}, {"GROSS_INC", 30000}};
}

/// What is typed, with "; " between the steps: a field, and its text, its choice, or Y and N.
const struct Correction {
  // The name only labels a failure. The year is set before the client is selected, since boxes and
  // rules depend on it.
  const char *name, *window, *year;
  Rows onFile;  // the row that is edited, if the window has one, and what else counts
  // The correction is also typed alone, on the untouched row, to get the expected figures. It must
  // therefore name whatever the right row needs, even where the mistake has already set it, and it
  // must differ from the mistake.
  const char *mistake, *correction;
} kCorrections[] = {
    {"no lump sum",
     "TfrmScheduleE",
     "2004",
     {{"P_SALPEN", kPay}},
     "OTH_PAY Y; PAY_TYPE Cessation; PAY_AMT 20000; REC_AMT 10000; TSR 500",
     "OTH_PAY N"},
    {"a pension without a lump sum",
     "TfrmScheduleE",
     "2004",
     {{"P_SALPEN", kPay}},
     "OTH_PAY Y; PAY_AMT 20000; REC_AMT 10000; TSR 500",
     "CATEG Other Pension (Subject to PAYE Tax)"},
    {"a pension, not a director's pay",
     "TfrmScheduleE",
     "2004",
     {{"P_SALPEN", kPay}},
     "DIRECTOR Y; SHARE 50",
     "CATEG Other Pension (Subject to PAYE Tax)"},
    {"pay, for which no annuity is relieved",
     "TfrmScheduleE",
     "2004",
     {{"P_SALPEN", PensionablePay()}, {"P_RETIR", {{"SELF", "Self"}, {"PREM_PAID", 5000}}}},
     "CATEG Other Pension (Subject to PAYE Tax)",
     "CATEG Employment - Subject to PAYE tax"},
    {"a state pension, which bears no tax",
     "TfrmScheduleE",
     "2004",
     {{"P_SALPEN", kPay}},
     "TAX 3000",
     "CATEG Social Welfare Pension; SUBCATEG Old Age Pension"},
    {"too many shares for a relative",
     "TfrmScheduleE",
     "2004",
     {{"P_SALPEN", kPay}},
     "REL_FLAG Y; REL_NAME Parent; REL_VAL Y",
     "DIRECTOR Y; SHARE 16"},
    {"a house, not land",
     "TfrmCaseV",
     "2004",
     {{"P_SALPEN", kPay}, {"PROPERTY", {{"SELF", "Self"}, {"GROSSRENTR", 10000}, {"INCOME", 10000}}}},
     "TYPE_A Other; TYPE Farm Land; FL_LEASE 01/06/2003; FL_LDESC 7 or more; FL_EXEM Y",
     "TYPE Ordinary Rental Property"},
    {"a house, not a room",
     "TfrmCaseV",
     "2002",
     {{"P_SALPEN", kPay}, {"PROPERTY", {{"SELF", "Self"}, {"GROSSRENTR", 5000}, {"INCOME", 5000}}}},
     "TYPE Rent A Room Relief; RENTROOM Y",
     "TYPE Ordinary Rental Property"},
    {"a company, not a film",
     "TfrmBESFilmInvestment",
     "2004",
     {{"P_SALPEN", kPay}, {"P_EXPAND", {{"SELF", "Self"}, {"INVDATE", QDate(2004, 5, 1)}, {"AMOUNT", 5000}}}},
     "CATEG Film Investment; BAL_RELF 3000",
     "CATEG BES; TYPE Other"},
    {"a trade that goes on",
     "TfrmCaseIandII",
     "2004",
     {{"TRADE",
       {{"SELF", "Self"},
        {"COMP_NAM", "Shop"},
        {"COMP_REF", "S1"},
        {"YR_BEGIN", QDate(2004, 1, 1)},
        {"YEAR_END", QDate(2004, 12, 31)},
        {"ADJ_PROFIT", 30000}}}},
     "CESS Y; CESSDATE 30/11/2004",
     "CESS N"},
    {"no spouse",
     "TfrmPersonalDetails",
     "2003",
     {{"P_SALPEN", kPay}, {"MAR_STAT", kMarried}},
     "SP_MEDHOLD Y; UASP Y; SP_INSTATE Y; SP_NSTAT Y; SP_INC Y; NONRES_SP Y",
     "STAT Divorced"},
    {"no spouse, in a year without unemployment assistance",
     "TfrmPersonalDetails",
     "2005",
     {{"P_SALPEN", kPay}, {"MAR_STAT", kMarried}},
     "SP_MEDHOLD Y; SP_INSTATE Y; SP_NSTAT Y; SP_INC Y",
     "STAT Single"},
    {"interest from the EU, not of special savings here",
     "TFRMIRISHTAXINTEREST",
     "2004",
     {{"P_SALPEN", kPay}, {"P_ITI_IN", Interest("I", 0)}},
     "SPEC_SAV Special Savings; GROSS 1000",
     "EU_IRL EU; GROSS 1000"},
    {"interest from the EU after all, taxed as high as here",
     "TFRMIRISHTAXINTEREST",
     "2004",
     {{"P_SALPEN", kPay}, {"P_ITI_IN", Interest("E", 200)}},
     "EU_IRL Irish; EU_IRL EU",
     "EU_IRL EU"},
    {"no gains",
     "TfrmCGTSummary",
     "2005",
     {{"P_SALPEN", kPay}},
     "OVERRIDE Y; NO_OTHER 2; OTHER 9000; GAIN_S 9000; NETGAIN_S 7730; SELF_20A 7730; SELFT_20A 1546; REFUND Y",
     "OVERRIDE N"},
    {"the gains of the assets",
     "TfrmCGTSummary",
     "2005",
     {{"DISPOSAL",
       {{"SELF", "Self"},
        {"TYPE", "Disposal"},
        {"ACLASS", 1},
        {"DAT_DIS", QDate(2005, 2, 1)},
        {"RATE", 20},
        {"CONSID", 5000},
        {"AMOUNT", 2000}}}},
     "OVERRIDE Y; GAIN_S 9000; REFUND Y",
     "OVERRIDE N"},
    {"an asset that is still there",
     "TfrmChargeableAssets",
     "2002",
     {{"DISPOSAL",
       {{"SELF", "Self"}, {"TYPE", "Acquired"}, {"ACLASS", 1}, {"CA_VALUE", 5000}, {"DAT_ACQ", QDate(2002, 2, 1)}}}},
     "TYPE Disposal; DAT_DIS 01/06/2002; RATE 20; CONSID 9000; AMOUNT 4000",
     "TYPE Acquired"},
    {"a smaller dividend from abroad",
     "TfrmOCDISTRIB",
     "2004",
     {{"P_SALPEN", kPay},
      {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}},
      {"P_OC_DIS", {{"SELF", "Self"}, {"COUNTRY", "France"}, {"SOURCE", "O"}, {"DIV", "N"}}}},
     "NETT 17000; FTAX 3000",
     "NETT 1700; FTAX 300"},
    {"a smaller dividend, whose foreign tax is limited",
     "TfrmOCDISTRIB",
     "2005",
     {{"P_SALPEN", kPay},
      {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}},
      {"P_OC_DIS", {{"SELF", "Self"}, {"COUNTRY", "France"}, {"SOURCE", "O"}, {"DIV", "N"}, {"LIMIT", true}}}},
     "NETT 17000; FTAX 4000",
     "NETT 1700; FTAX 400"},
    {"a dividend that didn't come from the U.S.",
     "TfrmOCDISTRIB",
     "2005",
     {{"P_SALPEN", kPay},
      {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}},
      {"P_OC_DIS", {{"SELF", "Self"}, {"COUNTRY", "France"}, {"SOURCE", "O"}, {"DIV", "N"}}}},
     "SOURCE U.S.; GROSS 10000",
     "SOURCE Other; NETT 8000; FTAX 1000; LIMIT N"},
    {"the same, of which only the gross and the tax are known",
     "TfrmOCDISTRIB",
     "2005",
     {{"P_SALPEN", kPay},
      {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}},
      {"P_OC_DIS", {{"SELF", "Self"}, {"COUNTRY", "France"}, {"SOURCE", "O"}, {"DIV", "N"}, {"GROSS", 10000}}}},
     "SOURCE U.S.",
     "SOURCE Other; FTAX 1000; LIMIT N"},
    {"an employment, not a pension",
     "TfrmUKEMPLPENS",
     "2005",
     {{"STERLING", {{"EXCHANGE", 0.7}}}, {"P_EMPLOY", BritishPay("G", "N")}},
     "E_TYPE Pension",
     "E_TYPE Employment"},
    {"an employment after all",
     "TfrmUKEMPLPENS",
     "2005",
     {{"STERLING", {{"EXCHANGE", 0.7}}}, {"P_EMPLOY", BritishPay("O", "Y")}},
     "E_TYPE Pension; E_TYPE Employment",
     "E_TYPE Employment"},
};

struct CorrectionsTest : WindowFixture {
  // Figures closes the return itself; this also covers a test that is left halfway by an
  // exception.
  ~CorrectionsTest() override { CloseReturnData(); }

  void Begin(const QString& year, const Rows& onFile) {
    // A new number for each run, CLIENT1, CLIENT2 and so on, keeps the rows of one run out of the
    // figures of the next. It has to be set before the rows are added and the client is selected.
    refNo = QString("CLIENT%1").arg(++clients_);
    taxYear = year;
    database.AddClient(refNo, year, onFile);
    Select();
  }

  void Edit() {
    // A window with a list starts there, but may show the single record once that has been saved.
    // The list's button then still exists without being visible, so finding it isn't enough.
    auto* ofList = window->findChild<QWidget*>("sbtnSummaryEdit");
    Click(ofList && ofList->isVisible() ? "sbtnSummaryEdit" : "sbtnViewEdit");
  }

  void Do(const QString& steps) {
    for (const QString& step : steps.split("; ")) {
      // The first word is the field and the rest, spaces included, is the value: "CATEG Social
      // Welfare Pension" sets CATEG to the last three words. "EMPLOY " has an empty rest and
      // clears the field.
      const QString field = step.section(' ', 0, 0), what = step.section(' ', 1);
      window->findChild<FieldSet*>()->Focus(field);
      // The kind of control decides how the value gets in. A check box is clicked only if it shows
      // the other state, because a click toggles it: "OTH_PAY N" on a box that is already off must
      // do nothing, which is the usual case when the correction is typed alone.
      if (qobject_cast<QLineEdit*>(Control(field)))
        Type(field, what);
      else if (!qobject_cast<QCheckBox*>(Control(field)))
        Choose(field, what);
      else if (Shown(field) != what)
        Tick(field);
    }
  }

  /// The tax, and every box of Form 11.
  std::map<QString, QString> Figures() {
    // Works from what is on file, so the window has to be saved and closed before this is called.
    const TaxComputation tax = ComputeTax(GatherTaxSituation(TheClientYear()));
    std::map<QString, QString> figures{{"tax", NumberToText(tax.netTax)}};
    BoxFixture::OpenReturn(TheClientYear(), LoadMenuRec(TheClientYear()));
    for (int number = 1; number <= 22; ++number) {
      const ReturnPage* page = FindPage(ReturnForm::Form11, number, taxYear);
      // Form 11 needn't have every one of these numbers in every year, and a page without fields
      // has nothing to compare.
      if (!page || page->fields.isEmpty()) continue;
      // A new table and new flags for each page, so that no value of the page before shows up in a
      // box that this one leaves empty.
      TMailMergeArray table;
      TF11ScheduleFlags flags;
      PageRun run{table, flags};
      FillPage(*page, run);
      // The page number is part of the key, as two pages may have a field of the same name. The
      // client's number is cut out of the value, because the two runs that are compared have
      // different clients and would differ wherever it is printed.
      for (const QString& field : page->fields.split(' ', Qt::SkipEmptyParts))
        figures[QString("page %1 %2").arg(number).arg(field)] = table.GetValue(field).remove(refNo);
    }
    CloseReturnData();
    return figures;
  }

  // Lists what differs as "tax: 1200 for 1000", the actual figure before the expected one, and is
  // empty if nothing does. Both maps must come from the same year: a name that is missing from the
  // first makes at() throw.
  static QString Differences(const std::map<QString, QString>& figures, const std::map<QString, QString>& expected) {
    QStringList differences;
    for (const auto& [name, figure] : expected)
      if (figures.at(name) != figure) differences << name + ": " + figures.at(name) + " for " + figure;
    return differences.join("; ");
  }

  int clients_ = 0;
};

}  // namespace

TEST_F(CorrectionsTest, LeaveNothingBehind) {
  for (const Correction& one : kCorrections) {
    // Indexed by isCorrected: the first holds the figures of the correction typed alone, the
    // second those after the mistake was saved and then put right.
    std::map<QString, QString> figures[2];
    for (const bool isCorrected : {false, true}) {
      Begin(one.year, one.onFile);
      Open(one.window);
      for (const char* steps : {one.mistake, one.correction}) {
        // Compares the pointers, not the texts, which works because steps is a copy of one of the
        // two.
        if (steps == one.mistake && !isCorrected) continue;
        Edit();
        Do(steps);
        Click("bbtnOk");
        // The menus are enabled again once the record is saved, so this catches a refused OK,
        // after which the comparison would mean nothing. The messages are taken only if the check
        // fails.
        EXPECT_TRUE(session.MenusEnabled) << one.name << ": " << messages.Take().join(' ').toStdString();
      }
      // Closing comes first because a window may still write then, as the one for chargeable
      // assets does with its summary.
      Close();
      figures[isCorrected] = Figures();
    }
    EXPECT_EQ(Differences(figures[true], figures[false]), "") << one.name;
  }
}

TEST_F(CorrectionsTest, AChoiceCanBeTakenBackUntilItIsSaved) {
  Begin("2004", {{"P_SALPEN", kPay}});
  Open("TfrmScheduleE");
  Edit();
  // The last step empties the employer, so that OK is refused while the category is wrong. What
  // the pension makes meaningless is only disabled at this point.
  Do("DIRECTOR Y; SHARE 50; CATEG Other Pension (Subject to PAYE Tax); EMPLOY ");
  EXPECT_FALSE(IsEnabled("SHARE"));
  Click("bbtnOk");
  EXPECT_EQ(messages.Take(), QStringList("Employer/Source is a Mandatory Field"));
  Do("EMPLOY Mill; CATEG Employment - Subject to PAYE tax");
  // The refused save must not have cleared the director's share, or going back to an employment
  // would lose it.
  EXPECT_EQ(Shown("DIRECTOR") + Shown("SHARE"), "Y50");
  Click("bbtnOk");
  EXPECT_EQ(RowsOf("P_SALPEN").at(0).Text("SHARE"), "50");
  // Passing through the pension category must not replace the stored N by a default.
  EXPECT_EQ(RowsOf("P_SALPEN").at(0).Text("PENSION"), "N") << "as somebody chose";
}
