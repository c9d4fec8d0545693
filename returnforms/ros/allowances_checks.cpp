/*
 * Looks for allowances that are incomplete or contradict each other. CheckAllowancesOfPerson runs
 * a table of companion fields and one comparison of amounts; CheckAllowances takes the section as
 * a whole and hands home loans, health expenses, the carer and rent to functions of their own.
 * Nothing is returned: what is wrong goes into the Findings, through Need as a label of field and
 * code or through If as a full message.
 */
#include "returnforms/ros/allowances.h"

namespace ros {

namespace {

/// Where the first is set, the second can't be empty.
struct Companion {
  // In the label, braces hold the wording for the client and, after the bar, for the spouse, as
  // the row on amtloan shows.
  const char *given, *needed, *label;
};
// A rule runs one way, so fields that need each other have a row for each direction: the three on
// the sea allowance take six rows. jobyear may stand alone, since no row has it as given.
const Companion kCompanions[] = {
    {"jobsalary", "jobyear", "Allowances.jobyear%1({11010|11012})"},
    {"amtjobclaim", "jobsalary", "Allowances.jobsalary%1({11014|11016})"},
    {"amtjobclaim", "jobyear", "Allowances.jobyear%1({11015|11017})"},
    {"seanodays", "seasalary", "Allowances.seasalary%1({11018|11020})"},
    {"seanodays", "seaclaim", "Allowances.seaclaim%1({11019|11021})"},
    {"seasalary", "seanodays", "Allowances.seanodays%1({11022|11024})"},
    {"seasalary", "seaclaim", "Allowances.seaclaim%1({11023|11025})"},
    {"seaclaim", "seanodays", "Allowances.seanodays%1({11026|11028})"},
    {"seaclaim", "seasalary", "Allowances.seasalary%1({11027|11029})"},
    {"amtloan", "intpaid", "Allowances.intpaid%1,({11034|11035})"},
    {"intpaid", "amtloan", "Allowances.amtloan{self (11036)|spouse,(11037)}"},
};

void CheckRentPaid(const RosValues& rent, Findings& findings) {
  if (rent.IsSet("rentaddress1")) {
    findings.If(rent.Lacks("landlord"),
                "Allowances(11005): Line 1 of Address of Rented Property but Name of Landlord not entered.");
    findings.If(
        rent.Lacks("lordaddress1"),
        "Allowances(11006): Line 1 of Address of Rented Property but Line 1 of Address of Landlord not entered.");
  }
  // The caller has already seen that there is a RentAllowance, so a missing address is a finding
  // by itself.
  findings.If(rent.Lacks("rentaddress1"),
              "Allowances(11008): Rent paid entered but Line 1 of Address of Rented Property not entered.");
  // The number is optional, so an empty one is passed over before the test.
  findings.If(rent.IsSet("landlordppsn") && !IsValidPpsNumber(rent.Text("landlordppsn")),
              "Allowances(11038): PPSN number for landlord not valid.");
}

void CheckCarer(const RosValues& carer, Findings& findings) {
  const bool isPaid = carer.IsSet("incappersonallow");
  findings.Need(isPaid && carer.Lacks("amtincapperson"), "Allowances.amtincapperson,(11030)");
  findings.If(isPaid && !carer.IsAnySet({"indicateincap", "indicateincaprelative"}),
              "Allowances(11031): Amount paid for employing a carer entered but person incapacitated has not been "
              "indicated.");
  findings.Need(carer.IsSet("amtincapperson") && carer.Lacks("incappersonallow"),
                "Allowances.incappersonallow,(11032)");
}

}  // namespace

void CheckAllowancesOfPerson(RosValues& allowances, Findings& findings) {
  for (const auto& [given, needed, label] : kCompanions) {
    findings.Need(allowances.IsSet(given) && allowances.Lacks(needed), label);
  }
  // A claim of 5,000 on a salary of 4,000 is reported. Without a salary there is nothing to
  // compare with, and the table has already asked for it.
  findings.If(
      allowances.IsSet("jobsalary") && Exceeds(allowances.Amount("amtjobclaim"), allowances.Amount("jobsalary")),
      "Allowances({11011|11013}): Amount of Job Assistance due for %1 cannot be greater than Job Assistance "
      "salary.");
}

void CheckAllowances(RosValues& allowances, Findings& findings) {
  CheckHomeLoans(allowances, findings);
  CheckHealthExpenses(allowances, findings);
  CheckCarer(allowances, findings);
  if (allowances.Has("RentAllowance")) CheckRentPaid(allowances, findings);
  findings.If(allowances.IsSet("healthinsurer") && !allowances.IsSet("amthealth"),
              "Allowances(11004): Name of Authorized Permanent Health Insurer entered but no amount paid entered.");
  findings.If(Exceeds(allowances.Amount("sctagsystemself"), 195),
              "Allowances(11039): The sum of Service Charges Tag System for self and spouse cannot be greater than "
              "Euro 195.");
  findings.EndOrderOfCodes();
  findings.Need(allowances.IsSet("amtmedinsurance") && allowances.Lacks("insurer"), "Allowances.insurer(11001)");
}

}  // namespace ros
