// Medical and dental expenses that nobody made good. Zeros are left out here in every year.

#include "returnforms/ros/allowances.h"

namespace ros {

namespace {

// A column without a value becomes an empty Value, so the callers can ask for its number or text
// without a test.
Value Claim(const QString& column) { return FirstOf(HEALTHEXQuery, column).value_or(Value()); }

RosAttribute Figure(const char* name, const char* column) {
  return Euro(name, FromFirstRow(HEALTHEXQuery, column)).NeverZero();
}
// Gives nothing instead of 0 when there is no relief. Both amtmedexpenses and medicalrelief take
// it from here, so the summary and the details agree.
std::optional<double> Relief() { return IfPositive(Claim("RELIEFAMT").Number()); }

/// The claim has room for four dependants, the file for two.
RosFigure FromSecondOn(const QString& column) {
  // Dependants 2, 3 and 4 share the file's second place, parted by commas, so the query needs the
  // column with each of these suffixes. The column name is captured by value because the figure is
  // read after this call has ended.
  return [column] {
    return JoinFilled({Claim(column + '2').Text(), Claim(column + '3').Text(), Claim(column + '4').Text()}, ", ");
  };
}

/// What a family pays for drugs in a year before the health board does.
double MostForDrugs() {
  // The table serves 2002 to 2004, and at() throws for an earlier year. The check asks for the
  // limit even when there are no drug expenses, so such a year would fail for any client. From
  // 2005 on the year's parameters have it, and a new year needs no entry here.
  const std::map<int, double> earlier{{2002, 696}, {2003, 840}, {2004, 936}};
  return ReturnYear() < 2005 ? earlier.at(ReturnYear()) : ReturnParam.AllSched.DRUG_L;
}

}  // namespace

RosElement HealthExpensesElement() {
  const RosAttributes expenses{
      Text("dependentname1", FromFirstRow(HEALTHEXQuery, "NAME1")),
      Text("dependentname2", FromSecondOn("NAME")),
      Text("dependentrelationship1", FromFirstRow(HEALTHEXQuery, "RELATION1")),
      Text("dependentrelationship2", FromSecondOn("RELATION")),
      Figure("dependentannualincome", "ANNUALINC"),
      Text("dependentincomesource", FromFirstRow(HEALTHEXQuery, "DEPSOURCE")),
      Figure("services", "SERVICES"),
      Figure("drugsexpenses", "PRESCRIBED"),
      Figure("diagnosticexpenses", "DIAGNOSTIC"),
      Figure("orthopticexpenses", "ORTHOPTIC"),
      Figure("physioexpenses", "PHYSIO"),
      Figure("applianceexpenses", "APPLICANCE"),
      Figure("hospitalexpenses", "HOSPITAL"),
      Figure("nursinghomeexpenses", "NURSINGHME"),
      Figure("dentalexpenses", "DENTAL"),
      Figure("otherexpenses", "OTHERAMT"),
      Figure("assessments", "EDUCATION"),
      Figure("speechtherapy", "SPEECH"),
      Figure("totalexpenses", "TOTALEXP"),
  };
  const RosAttributes deductions{
      Figure("publicdeduction", "SUMPUBLIC"),
      Figure("insdeduction", "SUMVHI"),
      Figure("compensation", "SUMOTHER"),
      Figure("deduction", "ANNUALDE").Beside(),
      Figure("totaldeductions", "TOTDEDUC").Beside(),
      Euro("medicalrelief", Relief),
  };
  // The relief stands on the outer element and the particulars two levels below it. The check
  // finds MedExpenses and Deductions by name at any depth, so it needs no path, but the names must
  // stay the same in both places.
  return {"MedicalExpenses",
          {Euro("amtmedexpenses", Relief)},
          {{"MedicalExpensesDtls", {}, {{"MedExpenses", expenses}, {"Deductions", deductions}}}}};
}

void CheckHealthExpenses(const RosValues& allowances, Findings& findings) {
  findings.If(allowances.IsSet("amtmedexpenses") && !allowances.Has("MedExpenses"),
              "Allowances(11003): Net Qualifying Medical and Dental Expenses entered but no corresponding Medical "
              "Expenses Details.");
  // A claim without this element isn't asked for a deduction at all.
  if (allowances.Has("Deductions")) {
    // A missing deduction reads as 0 here. It therefore brings both findings, 11040 because it is
    // lacking and 11041 because 0 is neither 125 nor 250.
    const double deduction = allowances.Amount("deduction");
    findings.Need(allowances.Lacks("deduction"), "Allowances.deduction,(11040)");
    findings.If(
        deduction != 125 && deduction != 250,
        "Allowances(11041): Medical Expenses deduction must be euro125 for one person or euro250 for two people.");
  }
  // The limit itself is allowed: for 2003, 840 passes and 841 is reported. Without drug expenses
  // the amount is 0 and nothing is found.
  findings.If(Exceeds(allowances.Amount("drugsexpenses"), MostForDrugs()),
              QString("Allowances(11042): Drug Expenses cannot be greater than e%1 for %2.")
                  .arg(NumberToText(MostForDrugs()))
                  .arg(ReturnYear()));
}

}  // namespace ros
