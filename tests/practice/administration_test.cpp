/*
 * Works the practice's forms for tax payments, accounts, submissions, levies and documents by
 * typing, picking and clicking, then compares the fields shown with the rows stored. A typical
 * test puts rows on file with Add, opens a form, begins an edit or a new row, changes fields and
 * confirms with Ok, which returns the messages raised. Much of it is about the tax due, which
 * follows the other figures while it is worked out but is kept in several cases where it was typed
 * by hand.
 */
#include "platform/files/launch.h"
#include "practice/administration/document_kinds.h"
#include "tests/practice/practice_fixture.h"

namespace {

struct Administration : PracticeFixture {
  // Taken once when the fixture is built, so a test that runs over midnight would compare with the
  // day before.
  const QString kToday = DateToText(QDate::currentDate());
};

}  // namespace

TEST_F(Administration, FinalTaxFollowsItsFiguresButNotOverWhatWasTyped) {
  Add("TAX1", {{"YEAR", "2003"}, {"FIN_TAX", 50}, {"SURCHARGE", 5}, {"PTAX_PAID", 20}});
  // Has no YEAR of its own and is found under 2004, the selected year.
  Add("TAX1", {{"USE100", "M"}, {"FIN_TAX", 1000}, {"DISPLAC90", 900}, {"NDISPLACED", 1100}});
  Open("TfrmPrelimTax");
  EXPECT_EQ(Shown("FinalTaxPayable"), "1000.00") << "the selected year's";
  GoTo("2003");
  EXPECT_EQ(Shown("FinalTaxPayable"), "55.00") << "nothing has been paid yet";

  BeginEdit("2004");
  EXPECT_EQ(Shown("TAX_DUE"), "1000.00");
  // An amount without its date is not yet a payment, so the tax due stays at 1000 until DATE_PRE
  // is entered and then falls to 1000 - 400 = 600.
  Type("PRE_TAX", "400");
  EXPECT_EQ(Shown("TAX_DUE"), "1000.00");
  Type("DATE_PRE", "31102004");
  Press(Qt::Key_Tab);
  EXPECT_EQ(Shown("TAX_DUE"), "600.00");
  // The option decides which figure counts as paid. Y takes NDISPLACED, so 1000 - 1100 = -100, and
  // a negative amount brings up the date of a claim instead of a date of payment.
  Pick("USE100", "Y");
  EXPECT_EQ(Shown("TAX_DUE"), "-100.00");
  EXPECT_TRUE(IsVisible("DATE_CLM") && !IsVisible("DATFINPAID"));
  Pick("USE100", "N");
  Type("TAX_PAID", "30");
  Type("ADJUST", "5");
  // N takes DISPLAC90: 1000 - 900 - 30 + 5 = 75.
  EXPECT_EQ(Shown("TAX_DUE"), "75.00");
  Type("TAX_DUE", "80");
  Type("AGREELIAB", "");
  Type("DATE_PRE", "");
  EXPECT_EQ(Shown("PreliminaryPaid"), "0.00");
  Ok();
  BeginEdit("2004");
  EXPECT_EQ(Shown("TAX_DUE"), "80.00");
  Type("AGREELIAB", "90");
  Ok();
  // An agreed liability replaces the computed tax: 90 - 30 = 60. The 900 of preliminary tax is
  // stored but has no date any more, so it is not deducted.
  EXPECT_EQ(RowsOf("TAX1")[0].Number("TAX_DUE"), 60) << "less what was paid";
  EXPECT_EQ(RowsOf("TAX1")[0].Number("PTAX_PAID"), 900);
  BeginEdit("2004");
  Type("AGREELIAB", "");
  Ok();
  // Back to the computed tax, still without the undated 900: 1000 - 30 + 5 = 975.
  EXPECT_EQ(RowsOf("TAX1")[0].Number("TAX_DUE"), 975) << "as computed, since nothing is agreed any more";
}

TEST_F(Administration, PassingTheAgreedLiabilityUndoesNoPayment) {
  Add("TAX1", {{"FIN_TAX", 1000}, {"PTAX_PAID", 400}, {"AGREELIAB", 700}, {"TAX_DUE", 5}});
  Open("TfrmPrelimTax");
  BeginEdit("2004");
  Control("AGREELIAB")->setFocus();
  // The 5 on file gives way to the agreed 700, and the 400 is not deducted because it has no date.
  EXPECT_EQ(Shown("TAX_DUE"), "700.00");
  Type("TAX_PAID", "650");
  EXPECT_EQ(Shown("TAX_DUE"), "50.00") << "of what was agreed, not of the 600 that were computed";
  // Visiting the agreed liability again must leave this typed 0 alone and not bring back 700 - 650
  // = 50.
  Type("TAX_DUE", "0");
  Control("AGREELIAB")->setFocus();
  EXPECT_EQ(Shown("TAX_DUE"), "0.00");
}

TEST_F(Administration, AComputationChangesTheTaxDueOnlyWhereItWasWorkedOut) {
  const LaunchRecorder programs;
  // 600 is exactly 1000 - 400, so the computation takes it for its own earlier result and renews
  // it.
  Add("TAX1", {{"FIN_TAX", 1000}, {"PTAX_PAID", 400}, {"TAX_DUE", 600}});
  Open("compute.rtf");  // no income, no tax
  EXPECT_EQ(RowsOf("TAX1")[0].Number("TAX_DUE"), 0) << "the 400 were never paid";
  // Restores the tax that the first computation set to 0. The 555 matches neither 1000 nor 1000 -
  // 400, so it counts as typed and is kept.
  RunSQL(folder, "UPDATE TAX1 SET FIN_TAX = 1000, TAX_DUE = 555");
  Open("compute.rtf");
  EXPECT_EQ(RowsOf("TAX1")[0].Number("TAX_DUE"), 555);
}

TEST_F(Administration, APaymentInTaxAdminComesOffTheTaxDue) {
  taxYear = "2005";
  Select();
  Add("TAX1", {{"FIN_TAX", 1000}, {"PTAX_PAID", 400}, {"TAX_DUE", 600}});
  // Enters a preliminary payment in the other form and returns the tax due that is then on file. A
  // second payment replaces the first instead of adding to it: 1000 - 350 = 650.
  const auto dueAfterPaying = [&](const char* amount) {
    Open("TfrmTaxAdmin");
    Click("sbtnViewEdit");
    Type("PRELIM_P", amount);
    Ok();
    Close();
    return RowsOf("TAX1")[0].Number("TAX_DUE");
  };
  EXPECT_EQ(dueAfterPaying("300"), 700);
  EXPECT_EQ(dueAfterPaying("350"), 650);
  Open("TfrmPrelimTax");
  BeginEdit("2005");
  EXPECT_EQ(Shown("PreliminaryPaid") + ' ' + Shown("FinalTaxPayable"), "350.00 650.00");
  Type("TAX_DUE", "80");
  Ok();
  Close();
  EXPECT_EQ(dueAfterPaying(""), 80) << "as it was typed";
}

TEST_F(Administration, ABalanceInTaxAdminSettlesWhatWasAgreed) {
  taxYear = "2005";
  Select();
  Add("TAX1", {{"FIN_TAX", 1000}, {"AGREELIAB", 700}, {"TAX_DUE", 700}});
  // Removing the date in the second round makes the balance unpaid again, so the agreed 700 is due
  // once more although BAL_AMT is still filled in.
  for (const auto& [paidOn, due] : {std::pair("27102006", 0), {"", 700}}) {
    Open("TfrmTaxAdmin");
    Click("sbtnViewEdit");
    Type("BAL_AMT", "700");
    Type("DATE_BAL", paidOn);
    Ok();
    Close();
    EXPECT_EQ(RowsOf("TAX1")[0].Number("TAX_DUE"), due);
  }
}

TEST_F(Administration, PreliminaryTaxFollowsEarlierYearsThatWereComputedBefore) {
  Add("TAX1", {{"YEAR", "2003"}, {"FIN_TAX", 11900}});
  Open("TfrmPrelimTax");
  BeginAdd();
  Pick("USE100", "Y");
  // Y takes the tax of the year before, so 2004 finds the 11900 of 2003, while 2002 and 2005 have
  // no such row. The loop has to end with 2005, which the next choice relies on.
  for (const auto& [year, payable] : {std::pair("2004", "11900.00"), {"2002", ""}, {"2005", ""}}) {
    Choose("YEAR", year);
    EXPECT_EQ(Shown("PTAX_PAID"), payable) << year;
  }
  Pick("USE100", "E");
  // E looks two years back, from 2005 to 2003, and adds a twentieth: 11900 * 1.05 = 12495.
  EXPECT_EQ(Shown("PTAX_PAID"), "12495.00");
  Ok();

  RunSQL(folder, "UPDATE TAX1 SET DISPL105E = NULL, PTAX_PAID = NULL WHERE YEAR = '2005'");
  Close();
  Open("TfrmPrelimTax");
  BeginEdit("2005");
  EXPECT_EQ(Shown("PTAX_PAID"), "12495.00") << "a row from before";
}

TEST_F(Administration, WhatWasPaidByAnEstimateStaysPaid) {
  const int thisYear = QDate::currentDate().year();
  // The current year is not taken to be among the tax years on file, so it is added before a row
  // can use it.
  Add("TAXYEARS", {{"TAX_YEAR", QString::number(thisYear)},
                   {"YR1", thisYear},
                   {"START_DATE", QDate(thisYear, 1, 1)},
                   {"END_DATE", QDate(thisYear, 12, 31)}});
  const struct {
    QString year;
    Value onFile;
    double paid;
  } cases[] = {{"2004", 10008, 10008}, {"2004", Value(), 22698}, {QString::number(thisYear), 10008, 22698}};
  // A stored payment of 10008 is kept for 2004 although DISPLAC90 now says 22698, leaving 25220 -
  // 10008 = 15212 due. With nothing stored, or for the current year, 22698 is taken and 2522 is
  // due.
  for (const auto& one : cases) {
    database->Empty("TAX1");
    Add("TAX1",
        {{"YEAR", one.year}, {"USE100", "N"}, {"FIN_TAX", 25220}, {"DISPLAC90", 22698}, {"PTAX_PAID", one.onFile}});
    Open("TfrmPrelimTax");
    BeginEdit(one.year);
    Type("DATE_PRE", "29102004");
    Ok();
    EXPECT_EQ(Texts("TAX1", "PTAX_PAID"), QStringList(NumberToText(one.paid))) << qPrintable(one.year);
    EXPECT_EQ(Texts("TAX1", "TAX_DUE"), QStringList(NumberToText(25220 - one.paid)));
    BeginEdit(one.year);
    // Leaving the option and choosing it again is a new decision, which takes the present estimate
    // even where 10008 was stored. Cancelling keeps it off the file.
    Pick("USE100", "M");
    Pick("USE100", "N");
    EXPECT_EQ(Shown("PTAX_PAID"), "22698.00") << "chosen now";
    Click("bbtnCancel");
    Close();
  }
}

TEST_F(Administration, AManualAmountWithItsDateIsPaidWithoutAnOption) {
  Open("TfrmPrelimTax");
  BeginAdd();
  Choose("YEAR", "2004");
  Type("PRE_TAX", "5000");
  Type("DATE_PRE", "29102004");
  Ok();
  EXPECT_EQ(Texts("TAX1", "PTAX_PAID"), QStringList("5000"));

  // As a computation left them that found no option.
  const std::tuple<const char*, const char*, double, const char*, double> cases[] = {
      {"M", "ADJUST", 0, "5000", 4000},
      {"M", "TAX_PAID", 9000, "", 0},
      {"M", "ADJUST", -5000, "", 4000},
      {"M", "TAX_DUE", 80, "5000", 80},
      {"N", "DISPLAC90", 8100, "", 9000}};
  // The manual 5000 becomes the payment only where nothing on file speaks against it. A TAX_PAID
  // of 9000 already covers the tax, and an ADJUST of -5000 has already taken the amount off, so
  // deducting it again would count it twice. A typed tax due of 80 stays, though the payment is
  // recorded. With option N the manual amount is not used, and all 9000 is due.
  for (const auto& [option, column, amount, paid, due] : cases) {
    database->Empty("TAX1");
    Row tax{{"FIN_TAX", 9000}, {"USE100", option}, {"PRE_TAX", 5000}, {"DATE_PRE", QDate(2004, 10, 29)}};
    tax.Set(column, amount);
    Add("TAX1", tax);
    BeginEdit("2004");
    Ok();
    EXPECT_EQ(Texts("TAX1", "PTAX_PAID"), QStringList(paid)) << option << ' ' << column;
    EXPECT_EQ(RowsOf("TAX1")[0].Number("TAX_DUE"), due) << option << ' ' << column;
  }
}

TEST_F(Administration, ANewRowOfTaxNeedsAYearOfItsOwn) {
  Add("TAX1", {});
  Open("TfrmPrelimTax");
  BeginAdd();
  Choose("YEAR", "2004");
  EXPECT_EQ(messages.Take(), QStringList("Entry already on file for Tax Year"));
  // The refused year has been cleared from the field, so the row cannot be saved until another is
  // chosen.
  EXPECT_EQ(Ok(), QStringList("Tax Year cannot be blank"));
  Choose("YEAR", "2002");
  Pick("USE100", "M");
  Type("PRE_TAX", "400");
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_EQ(Texts("TAX1", "YEAR"), QStringList({"2004", "2002"}));
  EXPECT_EQ(Texts("TAX1", "TAX_DUE").last(), "") << "no refund of a year that was never computed";
  // An agreed liability gives even a year that was never computed a tax due, and removing it
  // leaves the field blank again, not 0.
  for (const auto& [agreed, due] : {std::pair("7300", "7300"), {"", ""}}) {
    BeginEdit("2002");
    Type("AGREELIAB", agreed);
    Ok();
    EXPECT_EQ(Texts("TAX1", "TAX_DUE").last(), due);
  }
}

TEST_F(Administration, AccountsTakeThePeriodOfTheirBusiness) {
  // From 1 October to 30 June makes the 9 months expected in PERIOD.
  Add("TRADE",
      {{"COMP_NAM", "Shop"}, {"TRADE", true}, {"YR_BEGIN", QDate(2003, 10, 1)}, {"YEAR_END", QDate(2004, 6, 30)}});
  Open("TfrmStatutoryForms");
  BeginAdd();
  Choose("COMPANY", "Shop");
  EXPECT_EQ(Shown("PER_ENDED") + ' ' + Shown("PERIOD"), "30/06/2004 9");
  // The businesses offered depend on the kind chosen, so changing it clears the company and the
  // period taken from it.
  Choose("TRADE", "Partnership");
  EXPECT_EQ(Shown("COMPANY") + Shown("PER_ENDED") + Shown("PERIOD"), "");
  Control("COMPANY")->setFocus();
  Press(Qt::Key_Tab);
  EXPECT_EQ(messages.Take(), QStringList("No Entry Exists for Selected Business."));

  // Has no YR_BEGIN, so the end of the period is filled in but its length stays blank.
  Add("TRADE", {{"COMP_NAM", "Firm & Co"}, {"TRADE", false}, {"YEAR_END", QDate(2004, 3, 31)}});
  Tick("dbckdate");
  Choose("COMPANY", "Firm & Co");
  EXPECT_EQ(Ok(), QStringList());
  const Row accounts = RowsOf("TU_DATA").at(0);
  for (const auto& [column, text] : {std::pair<const char*, QString>("TRADE", "F"),
                                     {"PER_ENDED", "31/03/2004"},
                                     {"PERIOD", ""},
                                     {"SUB_REV", kToday},
                                     {"CHECKDATE", "False"}})
    EXPECT_EQ(accounts.Text(column), text) << column;
}

TEST_F(Administration, AFormIsDueInTheYearAfterAndEnteredOnce) {
  const QString form11 = "Form 11 Return of Income";
  database->Append("STATFORM", {{"DESC", "Leap"}, {"DATE", "29/02"}});
  database->Append("STATFORM", {{"DESC", "Whenever"}, {"DATE", "n/a"}});
  // The due date falls in the year after the one in which the tax year ends: 98/99 gives 2000. A
  // day that does not exist then, such as 29/02 in 2005, or a date that cannot be read leaves the
  // field blank. Form 11 for 2004 comes last because the duplicate check below needs it on file
  // for the selected year.
  for (const auto& [year, form, due] : {std::tuple<QString, QString, QString>("98/99", form11, "31/10/2000"),
                                        {"2003", "Leap", "29/02/2004"},
                                        {"2004", "Leap", ""},
                                        {"2004", "Whenever", ""},
                                        {"2004", form11, "31/10/2005"}}) {
    taxYear = year;
    Select();
    Open("TfrmStatSubmissions");
    BeginAdd();
    Choose("DESC", form);
    EXPECT_EQ(Shown("DAT2BRET"), due) << qPrintable(year + form);
    EXPECT_EQ(Ok(), QStringList());
    Close();
  }
  EXPECT_EQ(RowsOf("STAT").back().Text("CODE"), "0001");

  Open("TfrmStatSubmissions");
  BeginAdd();
  Choose("DESC", form11);
  EXPECT_EQ(Ok(), QStringList("Form already entered for client for tax year2004"));
  Click("bbtnCancel");
  BeginEdit(form11);
  EXPECT_EQ(Shown("dbckdate"), "N") << "nothing stored is no tick";
  Tick("dbckdate");
  EXPECT_EQ(Shown("DAT_RET"), kToday);
  // Taking the tick away clears the date that setting it has filled in.
  Tick("dbckdate");
  EXPECT_EQ(Ok(), QStringList());
  EXPECT_TRUE(RowsOf("STAT").back().IsEmpty("DAT_RET"));
}

TEST_F(Administration, TheBalanceOfLeviesFollowsTotalAndPayment) {
  Open("TfrmLevies");
  BeginAdd();
  for (const char* levy : {"PRSI", "HEALTH", "EMPLOY"}) Type(levy, "10");
  // The levies are not added up for the user: the total stays blank until typed, and the balance
  // is 100.5 - 40 = 60.5.
  EXPECT_EQ(Shown("TOTAL"), "");
  Type("TOTAL", "100.5");
  Type("PAID", "40");
  Ok();
  EXPECT_EQ(RowsOf("LEVY").at(0).Number("BALANCE"), 60.5);
}

TEST_F(Administration, EveryKindOfDocumentHasItsRowsAndOnlyItsFlagsToChange) {
  // Several kinds can share a table and tell their rows apart by a flag or type. One row of each
  // sort lets the check for exactly one line show that a kind leaves out the others.
  for (const bool flag : {true, false}) {
    Add("P_ITI_IN", {{"LOAN_ST", flag}});
    Add("P_UNTAX", {{"DIV", flag}});
  }
  for (const char* type : {"B", "O", "I"}) Add("P_BRIDGE", {{"TYPE", type}});
  for (const DocumentKind& kind : DocumentKinds()) {
    SCOPED_TRACE(kind.className);
    // Adds a row only to an empty table, since a second one would break the count of one line.
    if (RowsOf(kind.table).empty()) Add(kind.table, {});
    for (const auto& shown : kind.printed) EXPECT_GE(database->ColumnsOf(kind.table)->Find(shown.column), 0);
    ASSERT_TRUE(Open(kind.className));
    const QAbstractItemModel& lines = *List().model();
    ASSERT_EQ(lines.rowCount(), 1);
    int editable = 0;
    for (int i = 0; i < lines.columnCount(); ++i) {
      EXPECT_NO_THROW(lines.index(0, i).data());
      editable += lines.flags(lines.index(0, i)).testFlag(Qt::ItemIsEditable);
    }
    EXPECT_EQ(editable, kind.flags.size());
    // Counted beforehand because another kind with the same table may already have set a Y. Of the
    // three keys only Y may change anything: X is refused with the message, and Delete must leave
    // the Y in place.
    const qsizetype before = Texts(kind.table, kind.flags[0]).count("Y");
    Press(Qt::Key_Y);
    Press(Qt::Key_X);
    Press(Qt::Key_Delete);
    Close();
    EXPECT_EQ(messages.Take(), QStringList("Only 'Y 'or 'N' are valid characters"));
    EXPECT_EQ(Texts(kind.table, kind.flags[0]).count("Y"), before + 1);
  }
}

TEST_F(Administration, ABlindPersonsCertificateBringsTheCredit) {
  if (RowsOf("MAR_STAT").empty()) Add("MAR_STAT", {});
  for (const auto& [key, credit] : {std::pair(Qt::Key_Y, 800), {Qt::Key_N, 0}}) {
    Open("TfrmSupMedicalCertBlind");
    Press(key);
    Close();
    EXPECT_EQ(RowsOf("MAR_STAT").at(0).Number("BLIND_CRED"), credit);
    // N takes the credit away but leaves BLIND set.
    EXPECT_TRUE(RowsOf("MAR_STAT").at(0).Logical("BLIND"));
  }
}

TEST_F(Administration, AFlagCanBePickedInItsCell) {
  Add("P_SALPEN", {{"P60", "N"}});
  Open("TfrmSupP60");
  Press(Qt::Key_F2);
  Press(Qt::Key_Up);
  // Read without closing the form, so picking the value in the cell must store it at once.
  EXPECT_EQ(Texts("P_SALPEN", "P60"), QStringList("Y"));
}
