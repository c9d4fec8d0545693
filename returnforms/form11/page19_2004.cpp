#include "common/formats.h"
#include "common/numbers.h"
#include "returnforms/core/capital_gains_boxes.h"
#include "returnforms/core/return_pages.h"

// Health expenses, and the figures of the self-assessment.

namespace {

QString Amount(double amount) { return FormatAmountOrBlank(1, amount); }

/// A box of the client's health expenses. Without any on file the page leaves it as it is.
template <class Figure>
Box Health(const char* caption, const char* field, Fmt format, Figure figure, int from = 0, int to = 9999) {
  return {caption,
          field,
          "",
          format,
          BoxRule([=](PageRun& run) {
            if (HEALTHEXQuery) run.Set(field, figure());
          }),
          from,
          to};
}

double Column(const char* column, int mode) {
  return RoundAmountByMode(mode, HEALTHEXQuery->FieldByName(column).Number());
}
Box Expense(const char* caption, const char* field, const char* column) {
  return Health(caption, field, Fmt::Blank1, [column] { return Amount(Column(column, 3)); });
}
Box Reimbursement(const char* caption, const char* column) {
  return Health(caption, column, Fmt::Blank1, [column] { return Amount(Column(column, 2)); });
}

constexpr const char* kExpenses[] = {"SERVICES", "PRESCRIBED", "DIAGNOSTIC", "ORTHOPTIC", "PHYSIO",     "APPLICANCE",
                                     "DENTAL",   "EDUCATION",  "SPEECH",     "HOSPITAL",  "NURSINGHME", "OTHERAMT"};
constexpr const char* kDeductions[] = {"SUMPUBLIC", "SUMVHI", "SUMOTHER", "ANNUALDE"};

template <std::size_t count>
double Sum(const char* const (&columns)[count], int mode) {
  double sum = 0;
  for (const char* column : columns) sum += Column(column, mode);
  return sum;
}
double TotalExpenses() { return Sum(kExpenses, 3); }
double TotalDeductions() { return Sum(kDeductions, 2); }

QString Text(const char* column) { return HEALTHEXQuery->FieldByName(column).Text().trimmed(); }

/// The further persons in one box. Nothing follows an empty first one.
QString Joined(std::initializer_list<const char*> columns) {
  QString joined;
  for (const char* column : columns) {
    if (column == *columns.begin())
      joined = Text(column);
    else if (!joined.isEmpty() && !Text(column).isEmpty())
      joined += ", " + Text(column);
  }
  return joined;
}

QString NursingHome() { return Text("NAME") + (Text("ADDRESS1").isEmpty() ? "" : ", " + Text("ADDRESS1")); }

/// Tax due or overpaid, and what remains after the preliminary tax.
void SelfAssessment(PageRun& run) {
  for (const char* field : {"T1", "T2", "T71", "T71B", "T72", "T73"}) run.Set(field, "");
  if (!ReturnParam.FillSelfAssessment) return;
  const auto set = [&run](const char* field, double amount) { run.Set(field, FormatAmountOrBlank(3, amount)); };
  const double due = CalcFinalTaxDue(), overpaid = CalcFinalTaxOverpaid();
  const double preliminary = TAX1Query->FieldByName(ReturnParam.TaxYear == "2005" ? "PRELIM_P" : "PTAX_PAID").Number();
  set("T1", due);
  set("T2", overpaid);
  if (due > 0) {
    set("T71", preliminary);
    set("T72", due - preliminary);
    set("T73", preliminary - due);
  } else {
    set("T71B", preliminary);
    set("T73", overpaid + preliminary);
  }
}

const BoxPanels kBoxes{
    {.heading = "Health expenses: persons for whom they were paid",
     .boxes = {Health("Name", "NAME1", Fmt::Text, [] { return Text("NAME1"); }),
               Health("Relationship", "RELAT1", Fmt::Text, [] { return Text("RELATION1"); }),
               Health("Further names", "NAME2", Fmt::Text,
                      [] {
                        return Joined({"NAME2", "NAME3", "NAME4"});
                      }),
               Health("Their relationships", "RELAT2", Fmt::Text,
                      [] {
                        return Joined({"RELATION2", "RELATION3", "RELATION4"});
                      }),
               Health(
                   "Annual income of a dependant", "ANNINC", Fmt::Blank1,
                   [] { return FormatAmountOrBlank(2, HEALTHEXQuery->FieldByName("ANNUALINC").Number()); }, 0, 2004),
               Health(
                   "Source of the dependant's income", "DEPSOUR", Fmt::Text, [] { return Text("DEPSOURCE"); }, 0,
                   2004)},
     .columns = ""},
    {.heading = "Expenses",
     .boxes = {Expense("Services of a practitioner", "SERVICES", "SERVICES"),
               Expense("Prescribed drugs and medicines", "PRESCRIBED", "PRESCRIBED"),
               Expense("Diagnostic procedures", "DIAG", "DIAGNOSTIC"),
               Expense("Orthoptic or similar treatment", "ORTHO", "ORTHOPTIC"),
               Expense("Physiotherapy", "APPL", "PHYSIO"),
               Expense("Medical, surgical or nursing appliance", "APPLIANCE", "APPLICANCE"),
               Expense("Qualifying dental expenses", "DENTAL", "DENTAL"),
               Expense("Educational psychological assessment of a child", "EDU", "EDUCATION"),
               Expense("Speech and language therapy for a child", "SPEECH", "SPEECH"),
               Expense("Hospital", "HOS", "HOSPITAL"), Expense("Approved nursing home", "NURSE", "NURSINGHME"),
               Health("Name and address of the nursing home", "NURSE_NAME", Fmt::Text, NursingHome, 2005),
               Expense("Other qualifying expenses", "OTHERAMT", "OTHERAMT"),
               Health("Their detail", "OTHER", Fmt::Text, [] { return Text("OTHER"); }),
               Health("Total expenses", "TOTALEXP", Fmt::Blank1, [] { return Amount(TotalExpenses()); })},
     .columns = ""},
    {.heading = "Less sums received or receivable, and the annual deduction",
     .boxes = {Reimbursement("From a public or local authority", "SUMPUBLIC"),
               Reimbursement("Under a policy of insurance", "SUMVHI"), Reimbursement("Otherwise", "SUMOTHER"),
               Reimbursement("Annual deduction", "ANNUALDE"),
               Health("Total deduction", "TOTDEDUC", Fmt::Blank1, [] { return Amount(TotalDeductions()); }),
               Health("Amount on which relief is claimed", "RELIEFAMT", Fmt::Blank1,
                      [] { return Amount(MaxFloat(TotalExpenses() - TotalDeductions(), 0)); })},
     .columns = ""},
    {.heading = "Self-assessment",
     .boxes = {{"Tax due", "T1", "", Fmt::Blank3, BoxRule(SelfAssessment)},
               {"Preliminary tax paid", "T71", "", Fmt::Blank3},
               {"Balance payable", "T72", "", Fmt::Blank3},
               {"Tax overpaid", "T2", "", Fmt::Blank3},
               {"Preliminary tax paid, where tax was overpaid", "T71B", "", Fmt::Blank3},
               {"Balance overpaid", "T73", "", Fmt::Blank3}},
     .columns = ""},
};

void FillF11Page192004(PageRun& run) { FillBoxes(kBoxes, run); }
void FillF11Page192005(PageRun& run) { FillBoxes(kBoxes, run); }

const RegisterPages kRegistered{
    Form11Page(19, "2004", "Health expenses and self-assessment",
               "W REFNO TAXNO BCODE NAME1 NAME2 RELAT1 RELAT2 ANNINC DEPSOUR SERVICES PRESCRIBED DIAG ORTHO "
               "APPL APPLIANCE DENTAL EDU SPEECH HOS NURSE OTHERAMT OTHER TOTALEXP SUMPUBLIC SUMVHI SUMOTHER "
               "ANNUALDE TOTDEDUC RELIEFAMT T1 T2 T71 T72 T73 T71B",
               FillF11Page192004, kBoxes),
    Form11Page(19, "2005", "Health expenses and self-assessment",
               "W REFNO TAXNO BCODE NAME1 NAME2 RELAT1 RELAT2 SERVICES PRESCRIBED DIAG ORTHO APPL APPLIANCE "
               "DENTAL EDU SPEECH HOS NURSE NURSE_NAME OTHERAMT OTHER TOTALEXP SUMPUBLIC SUMVHI SUMOTHER "
               "ANNUALDE TOTDEDUC RELIEFAMT T1 T2 T71 T72 T73 T71B",
               FillF11Page192005, kBoxes),
};

}  // namespace
