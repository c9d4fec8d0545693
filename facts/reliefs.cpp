/*
 * Tests single rows of the relief tables and adds up the amounts on which relief is claimed. Where
 * the treatment of a row changed over time, the test takes the year as well and ignores the mark
 * outside its years. Several kinds are defined as the opposite of another, so a blank or
 * unexpected mark still puts the row on one side.
 */
#include "facts/reliefs.h"

// A loan without a type counts as a home loan, though it is neither a mortgage nor a bridging
// loan.
bool IsHomeLoan(const Row& row) { return row.Text("TYPE") != "I"; }
bool IsMortgage(const Row& row) { return row.Text("TYPE") == "O"; }
bool IsBridgingLoan(const Row& row) { return row.Text("TYPE") == "B"; }
bool IsBusinessInvestmentLoan(const Row& row) {
  return !IsHomeLoan(row) && (row.Text("CO_TYPE") == "PR" || row.Text("CO_TYPE") == "PA");
}
bool IsRelievedAtSource(const Row& row, int year) { return year >= 2002 && row.Text("TRS_GRANT") == "Y"; }
bool IsEmployersLoan(const Row& row) { return row.Text("PRELOAN") == "Y"; }
bool IsAmongBenefits(const Row& row, int year) { return year < 2005 && IsEmployersLoan(row); }
bool IsOfFirstTimeBuyer(const Row& row) { return row.Text("FIRST") == "Y"; }

bool IsPrsaContract(const Row& row) { return row.Logical("PRSA"); }
bool IsAnnuityContract(const Row& row) { return !IsPrsaContract(row); }
bool IsForDependants(const Row& row) { return row.Logical("DEPEND"); }
double AnnuityToRelieve(const Row& row) {
  return row.Number("PREM_PAID") + row.Number("BAL_RELF") + row.Number("REL_NEXT");
}

bool IsMigrantMember(const Row& row) { return row.Logical("MIGRANT"); }
bool IsDeductedByEmployer(const Row& row) { return row.Logical("DEDUCT_EMP"); }
double SumOfPrsaParts(const Row& row) {
  return row.Number("AMTDIRECT") + row.Number("AMTCONTRIB") + row.Number("PRIOR") + row.Number("AMTRELIEF");
}
double PrsaToRelieve(const Row& row, int year) {
  const double total = row.Number("TOTAMT");
  // With a TOTAMT of 1000 and parts that add up to 1200, relief is on 1000 for 2002 and on 1200
  // from 2003.
  return year < kFirstYearOfTaxedPrsas ? total : std::max(total, SumOfPrsaParts(row));
}

double MedicalPremiums(const Row& row) { return row.Number("PREM_PAID") + row.Number("EMP_PREM"); }

bool IsGiftToSportsBody(const Row& row) {
  // The tick is read only while G_TYPE is empty, so it can't overrule a type that was entered.
  return row.Text("G_TYPE") == "S" || (row.IsEmpty("G_TYPE") && row.Logical("SPORTSB"));
}

bool IsFilmInvestment(const Row& row) { return row.Text("CATEG") == "FILM"; }
bool IsBesInvestment(const Row& row) { return row.Text("CATEG") == "BES"; }
double InvestedAndUnused(const Row& row) { return row.Number("AMOUNT") + row.Number("BAL_RELF"); }

bool IsSeafarerAllowance(const Row& row) { return row.Text("DESC") == "Seafarer Allowance"; }
bool IsNewSharesRelief(const Row& row) { return row.Text("DESC") == "New Shares in a Company"; }
// DESC "Other" covers allowances and credits alike, and TYPE tells them apart; a row with neither
// TYPE passes neither test.
bool IsOtherAllowance(const Row& row) { return row.Text("DESC") == "Other" && row.Text("TYPE") == "Allow"; }
bool IsOtherCredit(const Row& row) { return row.Text("DESC") == "Other" && row.Text("TYPE") == "Credit"; }

// Anything but the two named values is unrelieved, a blank one too, which also keeps such a row
// out of the university covenants.
bool IsUnrelievedCovenant(const Row& row) { return row.Text("RELIEF") != "FULL" && row.Text("RELIEF") != "FIVE"; }
bool IsRelievedCovenantToUniversity(const Row& row) {
  return row.Text("RELAT") == "University" && !IsUnrelievedCovenant(row);
}

bool IsClaimedByCarer(const Row& row) {
  return QStringList{"Over65", "PermIncap", "DepRel"}.contains(row.Text("CLAIMFOR"));
}

bool IsPaidAfterTax(const Row& row) { return row.Text("TAX_DEDUC") == "Y"; }

bool IsSubscriptionToRelieve(const Row& row) { return !row.Logical("RELIEF"); }
