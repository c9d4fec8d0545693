/*
 * Holds the catalogue of supporting documents as one constant table. An entry names the table
 * whose rows stand for documents, the flag columns that record them, and the columns shown in the
 * window and in the reports. Where several kinds share a table, a predicate picks the rows of
 * each; where a column alone doesn't give the value, a small function does. The same entry thus
 * drives listing, display and saving, so a new kind is mostly a matter of adding an entry.
 */
#include "practice/administration/document_kinds.h"

#include "common/session.h"
#include "computation/allowances.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/reliefs.h"

namespace {

// The exact opposite of IsLoanStock, so each row of P_ITI_IN belongs to one of the two kinds that
// share the table, and to no more than one.
bool IsDeposit(const Row& interest) { return !IsLoanStock(interest); }
// Goes by the type alone: a loan counts with "I" there and with no other value, a blank included.
bool IsAnyInvestmentLoan(const Row& loan) { return loan.Text("TYPE") == "I"; }
/// The State sends none for its pensions.
bool HasP60(const Row& employment) { return !IsSocialWelfarePayment(employment); }
// The opposite of IsUntaxedDividend, which splits P_UNTAX between its two kinds without a gap or
// an overlap.
bool IsUntaxedInterest(const Row& income) { return !IsUntaxedDividend(income); }

/// The personal details keep a certificate, and the returns claim by it, only for somebody who is marked as eligible.
void ClaimBlindAllowance(Row& status) {
  // One certificate of the two is enough to mark the row. The mark is only ever set here: changing
  // a certificate to "N" or blank leaves BLIND as it was.
  if (status.Text("PMED_CERT") == "Y" || status.Text("SMED_CERT") == "Y") status.Set("BLIND", true);
  // Comes after the mark because it works on the same row and would otherwise see the old one. It
  // also runs when neither certificate is "Y", so the allowance is worked out again after a
  // certificate is taken back.
  CalcBlindAllowance(status, session.CurrentAllSched);
}

/// The window of the deposits asks for ACCNO; older rows may have their number where loan stock has its quantity.
Value AccountOfDeposit(const Row& deposit) { return deposit.Get(deposit.IsEmpty("ACCNO") ? "L_AC_NO" : "ACCNO"); }

}  // namespace

// The table is built on the first call and stays unchanged until the program ends, so callers may
// keep references to its entries. The shared lists above the table must be declared first, since
// static locals are initialised in the order in which control reaches them and the entries copy
// from them.
const std::vector<DocumentKind>& DocumentKinds() {
  using List = std::vector<DocumentKind::Shown>;
  // Without a third value the function pointer stays null, which means that the column itself is
  // shown.
  static const DocumentKind::Shown kOwner{"SELF", "SELF/SPOUSE"};
  // Serves the three kinds in P_BRIDGE and the preferential loans in P_PRE_LO, so a column named
  // here must exist in both tables.
  static const List kLoanGrid{
      {"LEND_NAM", "INSTITUTION"}, kOwner, {"INTCERTREC", "CERTIFICATE ON FILE"}, {"L_AC_NO", "ACCOUNT NO"}};
  // Shared by untaxed interest and untaxed dividends, which lie in the same table. Their report
  // columns differ: the dividends are printed without an account number.
  static const List kUntaxedGrid{
      {"LEND_NAM", "INSTITUTION"}, {"CERT_REC", "CERTIFICATE ON FILE"}, kOwner, {"ACCNO", "ACCOUNT NO"}};
  // Used by the loan stock and by the three kinds in P_BRIDGE. Preferential loans have a list of
  // their own, because there the lender is titled as the employer.
  static const List kLoanPrinted{{"LEND_NAM", "Institution"}, {"L_AC_NO", "Account"}};
  // Members that an entry leaves out have a meaning: without isOfKind each row of the table
  // counts, and without otherCaption or printedName the name is used in that place too. These
  // three texts are independent, so correcting a spelling in one leaves the others as they are.
  // The blind person's certificate is the special case: it has two flags in a single row, prints
  // no columns of its own, and has a follow-up in flagged. Deposits pass AccountOfDeposit to both
  // grid and reports, so that older rows show the same number in either. Designators must keep the
  // order of the struct's members.
  static const std::vector<DocumentKind> kKinds{
      {.name = "Loan Stock Interest Received Certificate",
       .className = "TfrmSupLoanInterestCert",
       .otherCaption = "Loan Stock Interest Received",
       .table = "P_ITI_IN",
       .isOfKind = IsLoanStock,
       .flags = {"CERT"},
       .grid = {kOwner,
                {"LOAN", "LOAN"},
                {"LEND_NAM", "INSTITUTION"},
                {"CERT", "CERTIFICATE ON FILE"},
                {"L_AC_NO", "QUANTITY"}},
       .printed = kLoanPrinted},
      {.name = "Deposit Interest Received Certificate",
       .className = "TfrmSupDepositInterest",
       .table = "P_ITI_IN",
       .isOfKind = IsDeposit,
       .flags = {"CERT"},
       .grid = {kOwner,
                {"LEND_NAM", "INSTITUTION"},
                {"CERT", "CERTIFICATE ON FILE"},
                {"ACCNO", "ACCOUNT NO", AccountOfDeposit}},
       .printed = {{"LEND_NAM", "Institution"}, {"ACCNO", "Account", AccountOfDeposit}}},
      {.name = "P60",
       .className = "TfrmSupP60",
       .table = "P_SALPEN",
       .isOfKind = HasP60,
       .flags = {"P60"},
       .grid = {kOwner, {"EMPLOY", "EMPLOYER"}, {"DESC", "POSITION"}, {"P60", "P60 ON FILE"}},
       .printed = {{"EMPLOY", "Employer"}, {"DESC", "Position"}}},
      {.name = "Bridging Loan Interest Paid Certificate",
       .className = "TfrmSubBridgingLoanIntCert",
       .table = "P_BRIDGE",
       .isOfKind = IsBridgingLoan,
       .flags = {"INTCERTREC"},
       .grid = kLoanGrid,
       .printed = kLoanPrinted},
      {.name = "Mortgage Loan Interest Paid Certificate",
       .className = "TfrmSubMortLoanIntCert",
       .table = "P_BRIDGE",
       .isOfKind = IsMortgage,
       .flags = {"INTCERTREC"},
       .grid = kLoanGrid,
       .printed = kLoanPrinted},
      {.name = "Business Invesment Loan Interest Paid Certificate",
       .className = "TfrmSubBusInvLoanIntCert",
       .otherCaption = "Business Investment Loan Interest Paid Certificate",
       .table = "P_BRIDGE",
       .isOfKind = IsAnyInvestmentLoan,
       .flags = {"INTCERTREC"},
       .grid = kLoanGrid,
       .printed = kLoanPrinted},
      {.name = "Untaxed Interest Received Certificate",
       .className = "TfrmSubUntaxIntRecCert",
       .table = "P_UNTAX",
       .isOfKind = IsUntaxedInterest,
       .flags = {"CERT_REC"},
       .grid = kUntaxedGrid,
       .printed = {{"LEND_NAM", "Institution"}, {"ACCNO", "Account"}}},
      {.name = "Untaxed Dividend Received Certificate",
       .className = "TfrmSubUntaxDividendCert",
       .table = "P_UNTAX",
       .isOfKind = IsUntaxedDividend,
       .flags = {"CERT_REC"},
       .grid = kUntaxedGrid,
       .printed = {{"LEND_NAM", "Institution"}}},
      {.name = "Medical Insurance Policy",
       .className = "TfrmSupMedicalInsPolicy",
       .table = "PMEDICAL",
       .flags = {"CERT_REC"},
       .grid = {{"COMP_NAME", "COMPANY"}, {"CERT_REC", "POLICY ON FILE"}, kOwner, {"POLNO", "POLICY NO"}},
       .printed = {{"COMP_NAME", "Company"}, {"POLNO", "Policy No."}}},
      {.name = "Permanent Health Insurance",
       .className = "TfrmSupPermanentHealthIns",
       .table = "PPER_INS",
       .flags = {"POLI_FILE"},
       .grid = {{"COMPANY", "COMPANY"}, {"POLICY", "POLICY NO"}, {"POLI_FILE", "POLICY ON FILE"}, kOwner},
       .printed = {{"COMPANY", "Company"}, {"POLICY", "Policy No."}},
       .printedName = "Permenant Health Insurance"},
      {.name = "Medical Certificate Blind person",
       .className = "TfrmSupMedicalCertBlind",
       .otherCaption = "Medical Certificate Blind Person",
       .table = "MAR_STAT",
       .flags = {"PMED_CERT", "SMED_CERT"},
       .grid = {{"PMED_CERT", "TAX PAYER / CERTIFICATE RECEIVED"}, {"SMED_CERT", "SPOUSE / CERTIFICATE RECEIVED"}},
       .printed = {},
       .flagged = ClaimBlindAllowance},
      {.name = "Irish Dividend Counterfoil",
       .className = "TfrmSupIrishDividendCounter",
       .table = "P_MAN_CO",
       .flags = {"COUN"},
       .grid = {kOwner, {"COMPANY", "COMPANY"}, {"COUN", "COUNTERFOIL ON FILE"}, {"TYPE", "TYPE"}},
       .printed = {{"COMPANY", "Company"}, {"TYPE", "Type"}}},
      {.name = "Preferential Loan Interest Paid Certificate",
       .className = "TfrmSupPreferentialLoanIntCert",
       .table = "P_PRE_LO",
       .flags = {"INTCERTREC"},
       .grid = kLoanGrid,
       .printed = {{"LEND_NAM", "Employer"}, {"L_AC_NO", "Account"}}},
      {.name = "UK Interest Received Certificate",
       .className = "TfrmSupUKInterestRecCert",
       .table = "P_GB_NI",
       .flags = {"CERT_REC"},
       .grid = {{"NAME", "INSTITUTION"}, {"CERT_REC", "CERTIFICATE ON FILE"}, kOwner, {"ACCNO", "ACCOUNT NO"}},
       .printed = {{"NAME", "Institution"}, {"ACCNO", "Account"}}},
      {.name = "UK Distributions",
       .className = "TfrmSupUKDistributions",
       .otherCaption = "UK Distribution",
       .table = "P_DISTRI",
       .flags = {"COUN_REC"},
       .grid = {kOwner, {"NAME", "INSTITUTION"}, {"COUN_REC", "COUNTERFOIL ON FILE"}},
       .printed = {{"NAME", "Company"}}},
      {.name = "UK Employment",
       .className = "TfrmSupUKEmployment",
       .table = "P_EMPLOY",
       .flags = {"CERT"},
       .grid = {kOwner, {"EMPLOYER", "EMPLOYER"}, {"CERT", "CERTIFICATE ON FILE"}},
       .printed = {{"EMPLOYER", "Employer"}}},
      {.name = "Other Countries Interest",
       .className = "TfrmSupOtherCountInterest",
       .table = "P_OC_IN",
       .flags = {"CERT_REC"},
       .grid = {{"COUNTRY", "COUNTRY"},
                kOwner,
                {"NAME", "INSTITUTION"},
                {"ACCNO", "ACCOUNT NO"},
                {"CERT_REC", "CERTIFICATE ON FILE"}},
       .printed = {{"COUNTRY", "Country"}, {"NAME", "Institution"}, {"ACCNO", "Account"}}},
      {.name = "Other Countries Distribution ",
       .className = "TfrmSupOtherCountDistribution",
       .otherCaption = "Other Countries Distributions",
       .table = "P_OC_DIS",
       .flags = {"COUN_REC"},
       .grid = {{"COUNTRY", "COUNTRY"}, kOwner, {"NAME", "INSTITUTION"}, {"COUN_REC", "COUNTERFOIL ON FILE"}},
       .printed = {{"COUNTRY", "Country"}, {"NAME", "Company"}}},
      {.name = "Other Countries Employment",
       .className = "TFrmSupOtherCountEmploy",
       .table = "P_OC_EMP",
       .flags = {"CERT"},
       .grid = {{"COUNTRY", "COUNTRY"}, kOwner, {"EMPLOYER", "EMPLOYER"}, {"CERT", "CERTIFICATE ON FILE"}},
       .printed = {{"COUNTRY", "Country"}, {"EMPLOYER", "Employer"}}},
      {.name = "Superannuation",
       .className = "TfrmSupSuperannuation",
       .table = "SSUP_ANN",
       .flags = {"COPY"},
       .grid = {{"COMPANY", "COMPANY"}, kOwner, {"COPY", "COPY ON FILE"}, {"EMPLOY", "EMPLOYER"}},
       .printed = {{"COMPANY", "Company"}, {"EMPLOY", "Employer"}}},
  };
  return kKinds;
}
