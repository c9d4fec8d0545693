/*
 * Decides what the file of a tax year looks like and has it made. A table holds the sections,
 * checks and switches from one year until the next entry, and FindRosYear copies the entry that
 * applies and puts the wanted year into it. The generators are registered under the years they
 * serve, but take the year from ReturnYear() when they run. From 2005 on the same call can fetch a
 * calculation instead of making a file.
 */
#include "returnforms/ros/years.h"

#include "common/last_year.h"
#include "common/tax_years.h"
#include "returnforms/core/f11_main.h"
#include "returnforms/ros/calculation.h"
#include "returnforms/ros/frame/upload_file.h"

namespace ros {

namespace {

// Applies to 2002 and 2003; the entry for 2004 names no such check.
void CheckEarningsAbroad(RosValues& file, Findings& findings) {
  findings.If(file.IsSet("foreignearnings") && file.IsSet("transborder"),
              "F1102({11901|11902}): Cannot have a value for both foreign earnings %1 and Salary on which Trans Border "
              "Worker Relief %1");
}

void CheckWorkAtSea(RosValues& file, Findings& findings) {
  // Both findings below need a transborder amount, so without one there is nothing to compare.
  if (!file.IsSet("transborder")) return;
  const QString both = "Cannot have a value for both Salary on which Trans Border Worker Relief %1 and Amount of ";
  findings.If(file.IsSet("seaclaim"), "F1105({11907|11908}): " + both + "Seafarers Claim %1");
  findings.If(file.IsSet("seasalary"), "F1105({11909|11910}): " + both + "Sea Salary {self|Claim spouse}");
}

/// Each holds until the next one.
const RosYear kYears[] = {
    {.year = 2002,
     .zeros = Zeros::Stand,
     .sections = {"VEMO", "Personal", "Trade", "Rental", "Invest", "PayeInterim", "Paye", "OtherIrish", "Uk", "Foreign",
                  "Exempt", "AllowancesInterim", "Allowances", "CapitalGains", "ChargesDeductions"},
     .checkPerson = CheckEarningsAbroad},
    {.year = 2004,
     .zeros = Zeros::LeftOut,
     .sections = {"VEMO", "Personal", "Trade", "Rental", "Invest", "PayeInterim", "Paye", "OtherIrish", "Uk", "Foreign",
                  "Exempt", "AllowancesInterim", "Allowances", "CapitalGains", "PropertyIncentives",
                  "ChargesDeductions"},
     .carriesFindings = true},
    {.year = 2005,
     .zeros = Zeros::LeftOut,
     .sections = {"ORVO", "Personal", "Trade", "Rental", "Invest", "PayeInterim", "Paye", "OtherIrish", "UkForeign",
                  "Exempt", "AllowancesInterim", "Allowances", "CapitalGains", "PropertyIncentives",
                  "ChargesDeductions"},
     .checkPerson = CheckWorkAtSea,
     .carriesFindings = true,
     .hasLineForEachTag = true},
};

// The years here and the entries of kYears must fit together: FindRosYear throws for a year it
// can't place.
const RegisterRosGenerator kGenerators[] = {{{"2002", "2003"}, GenerateRosXml2002},
                                            {{"2004"}, GenerateRosXml2004},
                                            {YearsOfReturnsFrom(2005), GenerateRosXml2005}};

}  // namespace

RosYear FindRosYear(int year) {
  // Looks for the first entry that is later than the year; the one before it applies. For 2003
  // that finds 2004 and so gives the entry of 2002. This needs kYears in ascending order.
  const auto next = std::ranges::find_if(kYears, [&](const RosYear& later) { return later.year > year; });
  // For 2001 the first entry is already later and has none before it, so std::prev would leave the
  // table. A year after the last entry finds the end and takes that of 2005, up to
  // kLastYearOfReturns.
  if (next == std::begin(kYears) || year > kLastYearOfReturns)
    throw std::runtime_error("There is no ROS file for " + std::to_string(year) + ".");
  RosYear found = *std::prev(next);
  // Changed in the copy, so a file of 2003 made from the entry of 2002 still carries its own year.
  found.year = year;
  return found;
}

void GenerateRosXml2002() { MakeRosFile(FindRosYear(ReturnYear())); }
void GenerateRosXml2004() { MakeRosFile(FindRosYear(ReturnYear())); }
void GenerateRosXml2005() {
  const RosYear year = FindRosYear(ReturnYear());
  ReturnParam.RosCalculation ? FetchRosCalculation(year) : MakeRosFile(year);
}

}  // namespace ros
