// Every window of the menu that takes a client's data is given a row through its controls.
#include <QtTest/QTest>

#include "shell/menu_items.h"
#include "tests/business/figures.h"
#include "windows/entry_form.h"

namespace {

// One trial: a window, the table its row must land in, and what is typed. The typed text is made
// of COLUMN=value parts separated by single spaces, so no value can hold a space: "AMOUNT=900
// TAX=180" fills two fields. The same text serves afterwards to check the stored row.
struct Entry {
  const char* window;
  const char* table;
  QString typed;  // in this order: at least what the window insists on
  // Becomes the fixture's tax year before the window opens. It is written as the program writes
  // it, so 1997/98 is "97/98".
  const char* year = "2004";
};
// GoogleTest finds this by its name and parameter and, through PrintToStringParamName, makes the
// name of the test from it. A window must therefore appear once in the list, and its name may hold
// only letters, digits and underscores.
void PrintTo(const Entry& entry, std::ostream* out) { *out << entry.window; }

// Windows may share a table: MAR_STAT and AP_MOTOR are each filled from more than one, with
// different columns. A new window for client data needs a line here, or a place among those typed
// in place, or else AreAllGivenARow fails. A line whose window is not on the menu fails as well,
// when StoresItUnderClientAndYear looks up its item.
const Entry kEntries[] = {
    {"TfrmPersonalDetails", "MAR_STAT", "CL_DOB=01/05/1960"},
    {"TfrmCaseIandII", "TRADE", "COMP_NAM=Forge YR_BEGIN=01/01/2004 YEAR_END=31/12/2004 COMP_REF=F1 ADJ_PROFIT=900"},
    {"TfrmCase3", "P_UNTAX", "LEND_NAM=Bank INCOME=900"},
    {"TfrmScheduleF", "P_MAN_CO", "COMPANY=Quay TYPE=Other DAT_D=01/05/2004 NETAMOUNT=800"},
    {"TfrmCaseV", "PROPERTY", "AD1=Quay TYPE_A=Other COST=90000"},
    {"TFrmCaseVCapAll", "C5CAPALL", "PY=900"},
    {"TfrmChargeableAssets", "DISPOSAL", "DESC=Field CA_VALUE=900 DAT_ACQ=01/05/2004"},
    {"TfrmExemptIncome", "EXEMPT", "PROFIT=900"},
    {"TfrmGiftsandinheritances", "INHEIRT", "DESCRIP=Farm AMOUNT=900", "2003"},
    {"TfrmCGTSummary", "CGT_SUM", "OVERRIDE=True SHARESQ=900", "2005"},

    {"TfrmScheduleE", "P_SALPEN", "EMPLOY=Mill PRSI=A1 GROSS=9000 TAX=900"},
    {"TfrmBIKMotorVehicle", "P_CAR", "EMPLOY=Shop MAKE=Van MART_VALUE=20000 A_M_TOTAL=9000"},
    {"TfrmBIKShare", "P_SHARES", "EMPLOY=Shop DATE_ISS=01/05/2004 NO_SHARES=10 M_V_SHRS=900"},
    {"TfrmBIKPrefLoan", "P_PRE_LO", "LEND_NAM=Shop VALUE=9000 INT_PAID=90"},
    {"TfrmBIKAccommodation", "P_ACCOM", "EMPLOY=Shop ACC_NAME=Lodge RENT_PAID=9000"},
    {"TfrmBIKOther", "P_OTHER", "EMPLOY=Shop DESC=Club VALUE=900"},
    {"TfrmBIKDeferedShare", "D_SHARES", "EMPLOY=Shop DATE_ISS=01/05/2004 NO_SHARES=10 M_V_SHRS=900"},

    {"TFRMIRISHTAXINTEREST", "P_ITI_IN", "ACCNO=77 GROSS=900"},
    {"TfrmDealDevLand", "P_DEVLND", "NATURE=Site PROFIT=900"},
    {"TFRMADMINESTATE", "P_INC_AD", "ESTATE_NAM=Uncle GROSS=900"},
    {"TfrmIncomeCov", "P_INC_RE", "COVE=Aunt GROSS=900"},
    {"TFRMNONEXPATROY", "P_INDUC", "SOURCE=Valve AMOUNT=900 TAX=180"},
    {"TFRMSEONCHILD", "P_INC_SE", "NAME=Ann GROSS=900"},
    {"TFRMOTHERPROFITS", "P_PRO_IN", "SOURCE=Talks GROSS=900"},
    {"TFRMOTHEREARNINGS", "EARNING", "SOURCE=Talks GROSS=900"},
    {"TfrmMaintenanceRec", "MAR_STAT", "REC_MSNAME=Pat MAN_REC=900"},
    {"TfrmAnnuities", "ANNUIT", "SOURCE=Trust GROSS=900 TAX=180"},

    {"TFRMUKINTEREST", "P_GB_NI", "NAME=Leeds STERLING=900"},
    {"TfrmUKDISTRIB", "P_DISTRI", "NAME=Quay DATE=01/05/2004 NETT=900"},
    {"TfrmUKTRADE", "P_TRADE", "DESC=Stall TAXABLE=900"},
    {"TfrmUKEMPLPENS", "P_EMPLOY", "EMPLOYER=Mill GROSS_INC=900"},
    {"TfrmUKRental", "P_RENTIN", "AD1=Leeds TAXABLE=900"},
    {"TfrmUKOther", "P_OTHERI", "SOURCE=Talks GROSS_INC=900"},
    {"TfrmUKExemptIncome", "UKEXEMPT", "SOURCE2=Award GROSS=900"},

    {"TFRMOTHCOUNTINTER", "P_OC_IN", "COUNTRY=Canada NAME=Bank STERLING=900"},
    {"TfrmOCDISTRIB", "P_OC_DIS", "COUNTRY=Canada NAME=Quay DATE=01/05/2004 NETT=900"},
    {"TfrmOTHCOUNTTRADE", "P_OC_TRA", "COUNTRY=Canada DESC=Stall TAXABLE=900"},
    {"TFRMOTHCOUNTEMPL", "P_OC_EMP", "COUNTRY=Canada EMPLOYER=Mill GROSS_INC=900"},
    {"TfrmOCRENTAL", "P_OC_RI", "COUNTRY=Canada TAXABLE=900"},
    {"TFRMOTHCOUNTINT", "P_OC_OTH", "COUNTRY=Canada SOURCE=Talks GROSS_INC=900"},
    {"TfrmForeignExemptIncome", "FOREXEMT", "COUNTRY=Canada SOURCE2=Award GROSS_INC=900"},
    {"TfrmRemittances", "REMIT", "EMPLOY=Mill INCOME=900 BIK_OTH=90 MART_VALUE=20000"},

    {"TfrmMedicalInsurance", "PMEDICAL", "COMP_NAME=Mutual EMP_PREM=900"},
    {"TfrmUnReimbursedMed", "REIN_MED", "EXPEN1=900 REIN1=90", "2001"},
    {"TFrmHealthExpenses", "HEALTHEX", "SERVICES=900 ANNUALDE=125"},
    {"TfrmPHI", "PPER_INS", "COMPANY=Mutual PREM_PAID=900"},
    {"TfrmHouseKeeper", "HOUSE_K", "NAME=Nora SALERY=9000"},
    {"TfrmServiceCharges", "SERVICE", "AMOUNT=90"},
    {"TfrmCollegeFees", "COLLEG", "COLLEGE=UCD COURSE=Law FEE_AMOUNT=900"},
    {"TfrmRentPaid", "MAR_STAT", "RENT_AD1=Quay PREVIOUS=900"},
    {"TfrmHomeAlarms", "ALARM", "I_NAME=Bells COST=700", "97/98"},
    {"TfrmBESFilmInvestment", "P_EXPAND", "COMPANY=Quay INVDATE=01/05/2004 AMOUNT=900"},
    {"TfrmSignificantBuildings", "P_SIGNIF", "ADDRESS1=Tower EXPEND=900"},
    {"TfrmNonResidentPayments", "P_PAY_RE", "NAME=Smith GROSS=900"},
    {"TfrmARDependTaxp", "P_DREL_D", "SURNAME=Murphy NAME=Nora TP_INCOME=900"},
    {"TfrmCHILDREN", "P_CHILDR", "SURNAME=Murphy NAME=Ann KID_DOB=01/05/1999"},
    {"TfrmDependentRelatives", "P_DREL_M", "NAME=Nora SURNAME=Murphy TP_CONT=900"},
    {"TfrmGiftsThirdLevelInstit", "GIFTS", "COLLEGE=UCD AMOUNT=900 DATE_DON=01/05/2004"},
    {"TfrmGiftsToSchools", "SCHOOLS", "SCHOOL=Scoil DATE_DON=01/05/2004 AMOUNT=900"},
    {"TfrmForEarningDeductions", "FE_DED", "EMPLOYER=Shop TOTQUALINC=9000"},
    {"TfrmTradeUnionSubscription", "TRADEU", "TUNION=Bakers ENDEDCURR=90"},
    {"TfrmRetirementReliefSportsperson", "SPORTS", "PROFESSION=Jockey CESSATION=01/05/2004 AMOUNT=900"},
    {"TfrmOtherAllowanceCredit", "ALLOWANC", "AMOUNT=900"},

    {"TfrmLoanInterest", "P_BRIDGE", "AMOUNT=90000 TAKEN=01/05/2000 INT_PAID=900"},
    {"TfrmDeedsOfCovenant", "P_COVE", "DATE_D=01/05/2004 COVENTEE=Nora AMOUNT=900"},
    {"TfrmRetirementAnnuities", "P_RETIR", "NAME=Mutual PREM_DAT=01/05/2004 PREM_PAID=900"},
    {"TfrmExpensesInEmployment", "PEXPENSE", "EMPLOY=Shop DESCRIPT=Tools EXP_PAID=90"},
    {"TfrmPensionContributions", "SSUP_ANN", "EMPLOY=Shop DATEPREM=01/05/2004 PREM_PAID=900"},
    {"TfrmMaintenancePay", "MAR_STAT", "MSNAME=Pat MAN_PAID=900"},
    {"TfrmCapitalAllowances", "P_CAPALL", "EMPLOY=Shop TYPE_ASS=Desk COST=900"},
    {"Tfrmotheroutg", "P_OTH_OU", "PAIDTO=Trust GROSS=900"},
    {"TfrmPRSA", "PRSA", "PRSAPROV=Mutual PRSA1=True AMTDIRECT=900"},

    {"TfrmOwnedMotorExpenses", "AP_MOTOR", "REG_NO=04D1 DAT_ACQ=01/05/2004 EXPENSE1=900 COST=30000"},
    {"TfrmLeasedCars", "AP_MOTOR",
     "REG_NO=04D1 DATE_AGREE=01/05/2004 DATE_LEAS=01/05/2004 DATE_FIRST=01/05/2004 LIST_PRICE=30000"},
    {"TfrmAp_FarmAdjustments", "AP_FARM", "OPEN_ST=800 CLOSE_ST=900"},
    {"TfrmAP_additions", "AP_ADD", "REPAIRS=900"},
    {"TfrmAP_Deductions", "AP_LESS", "DISP_FA_P=900"},
    {"TfrmWearTear", "ASSET_DB", "FILE_REF=A1 DESCRIPT=Lathe RATE=20 COST=9000 TAX_WDV=900"},
    {"TfrmWearTear2003", "ASSET_DB", "FILE_REF=A1 DESCRIPT=Lathe DATEAQ=01/05/2004 COST=9000"},
    {"TfrmFreeDeprec", "FREE_DB", "FILE_REF=A1 DESCRIPT=Lathe COST=9000 PUR_DATE=01/05/1990"},
    {"TfrmCapMotor", "MOTOR_DB", "REG_NO=04D1 DAT_ACQ=01/05/2003 COST=9000 WDV=900"},
    {"TfrmRepCap1013", "FARM_DB", "FILE_REF=A1 PUR_DATE=01/05/2003 O_COST=9000 RATE=15"},

    {"TfrmPrelimTax", "TAX1", "YEAR=2004 PRE_TAX=900"},
    {"TfrmQueryFromRev", "QUERYREV", "Q_DATE=01/05/2004 QUERANT=Nolan"},
    {"TfrmStatutoryForms", "TU_DATA", "COMPANY=Inn ACC_RECIEV=01/05/2005"},
    {"TfrmStatSubmissions", "STAT", "DAT2BRET=31/10/2005"},
    {"TfrmLevies", "LEVY", "PRSI=900"},
    {"TfrmTaxAdmin", "TAXADMIN", "DATE_INFO=01/05/2006", "2005"},
};

/// They have neither Add nor Edit, and tests of their own.
const QStringList kTypedInPlace{"TFRMAP_PARTNERSALARIES", "TfrmAp_NetProfitSetup", "TFrmSupDocListing"};

/// The items of the menu that take a client's data, by their window.
std::map<QString, MenuItem> EntryItems() {
  const QStringList ofPractice{"Profit Entry", "Allowance Entry", "Data Input"};
  std::map<QString, MenuItem> items;
  for (const MenuNode& node : MenuNodes()) {
    // Entry nodes count by their kind; these three are let in by caption, so renaming one of them
    // on the menu drops its windows from the check.
    if (node.kind != MenuNode::Entry && !ofPractice.contains(node.caption)) continue;
    for (const MenuItem& item : node.items) {
      // A target that is itself a node leads to a further menu and not to a window. When two items
      // open the same window, emplace keeps the first.
      if (!FindMenuNode(item.target)) items.emplace(item.target, item);
    }
  }
  return items;
}

// Compares in one direction only, from the menu to the list, and names each window that nobody
// tries.
TEST(EntryWindows, AreAllGivenARow) {
  QStringList tried = kTypedInPlace;
  for (const Entry& entry : kEntries) tried << entry.window;
  for (const auto& [window, item] : EntryItems()) EXPECT_TRUE(tried.contains(window)) << qPrintable(window);
}

/// A client with what some windows ask for first: an employment, a currency and a business.
struct AddingARow : BusinessWindowFixture, testing::WithParamInterface<Entry> {
  AddingARow() {
    taxYear = GetParam().year;
    // Entries refer to these rows by name: EMPLOY=Shop picks the employment, COUNTRY=Canada the
    // currency and COMPANY=Inn the business. Changing a value here means changing the entries that
    // choose it.
    Add("P_SALPEN",
        {{"SELF", "Self"}, {"EMPLOY", "Shop"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"PENSION", "Y"}});
    Add("P_REST", {{"COUNTRY", "Canada"}, {"EXCHANGE", 1.5}});
    Trade();
    Add("TRADE", Figures("SELF=Self COMP_NAM=Inn TRADE=T"));
  }

  /// The control of a column that the user finds, turning pages where the window has them.
  QWidget* Offered(const QString& column) const {
    // Bounds the search, so that a column the window doesn't offer ends in an exception that names
    // it and not in an endless turning of pages.
    constexpr int kMostPages = 8;
    for (int page = 0; page < kMostPages; ++page) {
      for (const Binding* binding : window->findChildren<Binding*>()) {
        QWidget* control = binding->Control();
        // Several controls may be bound to one column, some on pages not shown or switched off.
        // Only one that can be seen and used is taken, as a user would.
        if (binding->TheColumn().name == column && control->isVisible() && control->isEnabled()) return control;
      }
      // The key goes to whatever has the focus, so the page turns from where the last entry left
      // off.
      QTest::keyClick(QApplication::focusWidget(), Qt::Key_PageDown, Qt::ControlModifier);
    }
    throw std::runtime_error("Nothing takes " + column.toStdString());
  }

  /// A column may be shown a second time under the same name, so the keys go to the control itself.
  void Enter(const QString& column, const QString& text) {
    QWidget* control = Offered(column);
    const auto* list = qobject_cast<QComboBox*>(control);
    // A list that can't be typed into gets its value by choosing. One that can be edited is
    // treated as a plain field below.
    if (list && !list->isEditable()) return Choose(control->objectName(), text);
    // A box is ticked whatever the text says, so an entry can ask for True but not for False.
    if (qobject_cast<QCheckBox*>(control)) return Tick(control->objectName());
    control->setFocus(Qt::TabFocusReason);
    // Selects what the field already shows, such as a default, so that the typed text replaces it
    // and isn't added to it.
    QTest::keyClick(control, Qt::Key_A, Qt::ControlModifier);
    QTest::keyClicks(control, text);
  }

  /// Rows of the table that belong to another client or year, or to none.
  int Strays(const QString& table) {
    // The view has no filter, while RowsOf gives the rows of this client and year. Two rows in all
    // against one from RowsOf makes 1, a row stored under the wrong key; 0 means that all are in
    // place.
    View all(Database::At(folder), table);
    all.Open();
    return all.RowCount() - int(RowsOf(table).size());
  }
};

// Opens the window, types the row through its controls, presses OK and closes, and only then reads
// the table. That way it sees what was stored and not what the window still shows.
TEST_P(AddingARow, StoresItUnderClientAndYear) {
  const Entry& entry = GetParam();
  // Questions that come up on the way are closed without an answer; left open, a modal one would
  // hold up the test.
  const auto user = InDialogs([](Form& question) { question.Close(); });
  // The cast gives null when the window was refused or is no entry form; the messages printed with
  // the failure then say why.
  const auto* form = dynamic_cast<EntryForm*>(Open(entry.window));
  ASSERT_TRUE(form) << qPrintable(messages.Take().join('\n'));
  // A window of a single row has made it by now, or does so on Edit.
  const bool hasList = window->findChild<QAction*>("Add");
  // Counted after the window has opened and before anything is added. Where there is a list, rows
  // made by the fixture are included: with Shop already in P_SALPEN, a new employment makes 2. A
  // window of a single row must end with exactly one, whether it found the row or made it.
  const size_t expected = hasList ? RowsOf(entry.table).size() + 1 : 1;

  Click(hasList ? "sbtnSummaryAdd" : "sbtnViewEdit");
  // The value is everything after the first equals sign. Parts are typed in the order written,
  // which matters where one field depends on an earlier one.
  for (const QString& part : entry.typed.split(' ')) Enter(part.section('=', 0, 0), part.section('=', 1));
  Click("bbtnOk");
  if (window->findChild<QPushButton*>("bbtnPanelOk") && !IsVisible("bbtnOk")) Click("bbtnPanelOk");  // a last question
  // Menus that are still off are taken as the sign that OK was refused, in which case nothing was
  // stored and the checks below would mislead.
  ASSERT_TRUE(session.MenusEnabled) << "refused: " << qPrintable(messages.Take().join('\n'));
  // Read before Close, after which form can no longer be relied on.
  const bool isOfBusiness = form->Spec().scope == Scope::Business;
  Close();

  const std::vector<Row> rows = RowsOf(entry.table);
  // Stops here on a wrong count. Since at least one row is expected, back() below never meets an
  // empty list.
  ASSERT_EQ(rows.size(), expected);
  // The last row is taken for the new one, and each typed column is compared with it.
  ExpectFigures(rows.back(), entry.typed);
  EXPECT_EQ(Strays(entry.table), 0);
  // A window that belongs to a business must also have stored the name of the one that is open;
  // for the others the column isn't looked at.
  EXPECT_TRUE(!isOfBusiness || rows.back().Text("COMP_NAM") == business);
  if (entry.table == QString("C5CAPALL")) return;  // its section is that of the properties
  // Throws when the menu doesn't offer the window, which fails the test.
  const MenuItem item = EntryItems().at(entry.window);
  // Each section the item stands for must be flagged with 2 once the row is in.
  for (const QString& section : item.columns) EXPECT_EQ(MenuFlag(section), 2) << "or no computation reads the row";
}

INSTANTIATE_TEST_SUITE_P(EveryWindow, AddingARow, testing::ValuesIn(kEntries), testing::PrintToStringParamName());

}  // namespace
