// Outgoings, reliefs and annuities: one report for each schedule.
#include "reports/schedulereport.h"

namespace {
// A row hook takes the place of the sheet's own Add, so it must call Add itself; otherwise the fee
// would be neither printed nor in the totals. The address comes afterwards because it belongs
// below the row.
void PrintCollege(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Lines({row.Text("ADDRESS1"), row.Text("ADDRESS2"), row.Text("ADDRESS3")}, 2);
}

// The column is headed "Name & Address": the row itself supplies the name and these lines the
// address.
void PrintRelative(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  report.Lines({row.Text("ADDRESS1"), row.Text("ADDRESS2"), row.Text("ADDRESS3")});
}

void PrintDeed(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  QStringList address = {row.Text("AD1"), row.Text("AD2"), row.Text("AD3")};
  // Empty parts go before the rest is joined, so that no stray commas remain: "Main Street", ""
  // and "Cork" become "Main Street, Cork". When nothing is left, the further line is omitted
  // altogether, caption included.
  address.removeAll("");
  // The 5 is the full width of the sheet: three columns of text, and the amount split into one
  // column for the client and one for the spouse. It has to change along with the columns of this
  // report.
  if (!address.isEmpty()) report.Child({{"Address: " + address.join(", "), 5}});
}

// The blank between the names is added whatever they hold, so a missing first name leaves it in
// front of the surname.
QString RelativesName(const Row& row) { return row.Text("NAME").trimmed() + " " + row.Text("SURNAME").trimmed(); }

/// The client's part, in per cent, of what all contribute to a relative's upkeep.
double Contributed(const Row& row) {
  const double own = row.Number("TP_CONT"), others = row.Number("OTH_CONT");
  // This test comes first so that two zeros aren't divided by each other. A relative to whom
  // nobody else contributes is the client's entirely, even when the client's own figure is 0 too.
  if (others == 0) return 100;
  // With 300 of the client's own and 100 from others this gives 300 / 400 * 100 = 75.
  return own == 0 ? 0 : own / (others + own) * 100;
}

// Only the exact text "Other" counts as direct; an empty TYPE comes out as a designated fund.
QString NatureOfInvestment(const Row& row) { return row.Text("TYPE") == "Other" ? "Direct" : "Via Designated Fund"; }

void PrintAlarm(ScheduleSheet& sheet, PrintFlow& report, const Row& row) {
  sheet.Add(row);
  // The spans follow the six columns of this report: nothing under "For Whom", the relative's
  // address under the name and tax number, the installer's under the next two, and no text under
  // "Cost". The loop variable is a QString because adding two plain literals wouldn't join them.
  for (const QString line : {"1", "2", "3"})
    report.Child({"", {row.Text("REL_ADD" + line), 2}, {row.Text("I_ADD" + line), 2}});
}

// Without a caption, "Self" and "Spouse" stand with nothing above them. It must be defined before
// the table below, which copies it while the statics of this file are being initialised in order.
const ReportColumn kAmount = {"", "AMOUNT", "0.00", Split::SelfSpouse};

// Constructing this object at start-up registers the reports; their queries and hooks run when one
// is opened. What an entry leaves out falls back to the defaults of ScheduleReport, as the
// annuities do for their heading and for the message when there are no rows. The deeds set noData
// to nullptr and so are shown even when empty. A mask without a split, as on "% Contributed",
// aligns the figures but leaves the column blank in the line of totals.
const ScheduleReports kReports({
    {.className = "TFrmRepgiftstothirdlevelinstitutions",
     .table = "GIFTS",
     .schedule = "Schedule 11.G9",
     .title = "Gifts/Donations to Approved Bodies",
     .columns = {{"Approved Body", "TYPE"},
                 {"Institution", "COLLEGE"},
                 {"Date\nReceived", "DATE_DON"},
                 {"Cert", "CERT"},
                 kAmount},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},

    {.className = "TfrmRepFeesPrivateColleges",
     .table = "COLLEG",
     .schedule = "Schedule 11.A",
     .title = "Fees Paid to Private Colleges",
     .columns = {{"Student", "TOWHOM"},
                 {"Name", "NAME"},
                 {"College", "COLLEGE"},
                 {"Course", "COURSE"},
                 {"Fees", "FEE_AMOUNT", "0.00", Split::Sum}},
     .heading = "For Period Ended ",
     .totals = "Report Totals  ",
     .noData = kNoRelevantData,
     .row = PrintCollege},

    {.className = "TfrmRepDependentRelatives",
     .table = "P_DREL_M",
     .schedule = "Schedule 11.14",
     .title = "Dependent Relatives",
     .columns = {{"Name & Address", RelativesName},
                 {"Relationship", "REL_TO_CL"},
                 {"Date of\nBirth", "REL_DOB"},
                 {"Income", "TOTAL", "0.00", Split::Sum},
                 {"% Contributed", Contributed, "0.00"}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData,
     .row = PrintRelative},

    {.className = "TFrmRepPermanentHealthInsurance",
     .table = "PPER_INS",
     .schedule = "Schedule 11.15",
     .title = "Permanent Health Insurance",
     .columns = {{"Name of Company", "COMPANY"},
                 {"Policy No.", "POLICY"},
                 {"Premium Paid", "PREM_PAID", "0.00", Split::Sum}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},

    {.className = "TfrmRepBESFilm",
     .table = "P_EXPAND",
     .schedule = "Schedule 11.45",
     .title = "Business Expansion Scheme/Film Investment",
     .columns = {{"Company", "COMPANY"}, {"Nature Of Investment", NatureOfInvestment}, {"BES/Film", "CATEG"}, kAmount},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},

    {.className = "TFrmRep_RetirementAnnuities",
     .table = "P_RETIR",
     .schedule = "Schedule 11.16",
     .title = "Retirement Annuities",
     .columns = {{"Occupation", "OCCUPATION"},
                 {"Insurance Company", "NAME"},
                 {"Contract", "CONT_NO"},
                 {"Date", "PREM_DAT"},
                 {"Premium Paid", "PREM_PAID", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},

    {.className = "TFrmRepDeedsofCovenant",
     .table = "P_COVE",
     .schedule = "Schedule 11.20",
     .title = "Deeds of Covenant",
     .columns = {{"Covenantee", "COVENTEE"},
                 {"Date of Deed", "DATE_D"},
                 {"Relationship\nto Payer", "RELATION"},
                 {"Amounts Paid By", "AMOUNT", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = nullptr,
     .row = PrintDeed},

    {.className = "TFrmRepPaymentstoNonResidents",
     .table = "P_PAY_RE",
     .schedule = "Schedule 11.19",
     .title = "Rent Etc Paid To Non Residents",
     .columns = {{"Nature of Payment", "TYPE"},
                 {"Payee", "NAME"},
                 {"Amount\nPaid", "GROSS", "0.00", Split::SelfSpouse},
                 {"Tax\nDeducted", "TAX_DEDUC", "0.00", Split::SelfSpouse}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData},

    {.className = "TFRMREPORTANNUITIES",
     .table = "ANNUIT",
     .schedule = "Schedule 11.4c",
     .title = "Annuities",
     .columns = {{"Source", "SOURCE"},
                 {"Description", "DESCRIPT"},
                 {"Date", "DATE_ANN"},
                 {"Gross", "GROSS", "0.00", Split::SelfSpouse},
                 {"Tax Deducted", "TAX", "0.00", Split::SelfSpouse}},
     .totals = "Report Totals  "},

    {.className = "TfrmRepHomeAlarm",
     .table = "ALARM",
     .schedule = "Schedule 11.C",
     .title = "Home Alarms",
     .columns = {{"For Whom", "FOR_WHOM"},
                 {"Relative", "REL_NAME"},
                 {"Relative\nTax No.", "RELTAXREF"},
                 {"Installer", "I_NAME"},
                 {"Installer\nTax No.", "INSTAXREF"},
                 {"Cost", "COST", "0.00", Split::Sum}},
     .heading = "For Period Ended ",
     .noData = kNoRelevantData,
     .row = PrintAlarm},
});
}  // namespace
