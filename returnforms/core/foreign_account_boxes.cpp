#include "returnforms/core/foreign_account_boxes.h"

namespace {

constexpr char kLifePolicy[] = "TYPE = 'Foreign Life Policy'";
constexpr char kBankAccount[] = "TYPE = 'Foreign Bank Account'";
constexpr char kNonEuFund[] = "TYPE = 'Offshore Fund' and FROM_EU <> TRUE";
constexpr char kEuFund[] = "TYPE = 'Offshore Fund' and FROM_EU = TRUE";

QString New(const char* kind) {
  return QString("%1 and DAT_ACC_OP >= '%2'").arg(kind, ReturnYearStart.toString("dd/MM/yyyy"));
}

int CountOfCouple(const QString& filter) { return CountFiltered(filter, P_OC_INQuery); }
QString First(const char* column, const QString& filter, Who who) {
  return LookupFieldByFilterAndOwner(P_OC_INQuery, column, filter, who);
}
double SumInEuro(const char* column, const QString& filter, Who who) {
  return SumForeignInEuro(column, P_OC_INQuery, filter, who);
}

/// The columns of a name and its address.
using Address = std::array<const char*, 4>;
constexpr Address kInstitution = {"NAME", "AD1", "AD2", "AD3"};
constexpr Address kIntermediary = {"INT_NAME", "INT_ADD1", "INT_ADD2", "INT_ADD3"};

QString OnOneLine(const Address& address, int count, const QString& filter, Who who) {
  if (count > 1) return "Multiple";
  QStringList texts;
  for (const char* column : address) texts << First(column, filter, who);
  return JoinLines(texts);
}

QString OnTwoLines(const Address& address, Who who) {
  const auto text = [&](int place) { return First(address[place], New(kBankAccount), who); };
  return (text(0) + '\r' + JoinLines({text(1), text(2), text(3)})).trimmed();
}

}  // namespace

int CountForeignLifePolicies() { return CountOfCouple(kLifePolicy); }
int CountNewForeignLifePolicies(Who who) { return CountByOwnerFiltered(P_OC_INQuery, who, New(kLifePolicy)); }
double SumNewForeignLifePolicyInitialAmount(Who who) {
  return SumByOwnerFiltered("INIT_AMT", P_OC_INQuery, New(kLifePolicy), who);
}
QString GetNewForeignLifePolicyIntermediary(Who who) {
  return OnOneLine(kIntermediary, CountNewForeignLifePolicies(who), New(kLifePolicy), who);
}
QString GetNewForeignLifePolicyNameAndAddress(Who who) {
  return OnOneLine(kInstitution, CountNewForeignLifePolicies(who), New(kLifePolicy), who);
}
QString GetForeignLifePolicyTerms(Who who) { return GetOnlyText("TERMS", P_OC_INQuery, New(kLifePolicy), who); }
QString GetForeignLifePolicyIntermediaryName(Who who) { return First("INT_NAME", New(kLifePolicy), who); }
double SumForeignLifePolicyIncomeInEuro(Who who) { return SumInEuro("STERLING", kLifePolicy, who); }
double SumForeignLifePolicyForeignTaxInEuro(Who who) { return SumInEuro("FTAX", kLifePolicy, who); }
double SumForeignLifePolicyIrishTaxInEuro(Who who) { return SumInEuro("ITAX", kLifePolicy, who); }
double SumForeignLifePolicyNonRelevantIncomeInEuro(Who who) { return SumInEuro("NONREL43", kLifePolicy, who); }
double SumForeignLifePolicyGainsInEuro(Who who) { return SumInEuro("GAIN43", kLifePolicy, who); }

int CountNonEuOffshoreFunds() { return CountOfCouple(kNonEuFund); }
QString GetNewNonEuOffshoreFundIntermediary(Who who) {
  return OnOneLine(kIntermediary, CountNonEuOffshoreFunds(), New(kNonEuFund), who);
}
QString GetNewNonEuOffshoreFundNameAndAddress(Who who) {
  return OnOneLine(kInstitution, CountNonEuOffshoreFunds(), New(kNonEuFund), who);
}
double SumNewNonEuOffshoreFundInitialAmountInEuro(Who who) { return SumInEuro("INIT_AMT", New(kNonEuFund), who); }
QString GetNewNonEuOffshoreFundDate(Who who) { return First("DAT_ACC_OP", New(kNonEuFund), who); }

int CountNewEuOffshoreFunds() { return CountOfCouple(New(kEuFund)); }
QString GetNewEuOffshoreFundIntermediary(Who who) {
  return OnOneLine(kIntermediary, CountNewEuOffshoreFunds(), New(kEuFund), who);
}
QString GetNewEuOffshoreFundNameAndAddress(Who who) {
  return OnOneLine(kInstitution, CountNewEuOffshoreFunds(), New(kEuFund), who);
}
double SumNewEuOffshoreFundInitialAmountInEuro(Who who) { return SumInEuro("INIT_AMT", New(kEuFund), who); }
QString GetNewEuOffshoreFundDate(Who who) { return First("DAT_ACC_OP", New(kEuFund), who); }
double SumEuOffshoreFundIncomeInEuro(Who who) { return SumInEuro("STERLING", kEuFund, who); }
double SumEuOffshoreFundForeignTaxInEuro(Who who) { return SumInEuro("FTAX", kEuFund, who); }
double SumEuOffshoreFundIrishTaxInEuro(Who who) { return SumInEuro("ITAX", kEuFund, who); }

int CountNewForeignBankAccounts() { return CountOfCouple(New(kBankAccount)); }
double SumNewForeignBankAccountInitialAmount(Who who) {
  return SumByOwnerFiltered("INIT_AMT", P_OC_INQuery, New(kBankAccount), who);
}
QString GetNewForeignBankAccountDate(Who who) { return First("DAT_ACC_OP", New(kBankAccount), who); }
QString GetNewForeignBankAccountNameAndAddress(Who who) { return OnTwoLines(kInstitution, who); }
QString GetNewForeignBankAccountIntermediary(Who who) { return OnTwoLines(kIntermediary, who); }

QString GetForeignAccountsScheduleNote2001(TF11ScheduleFlags& flags) {
  const QString opened = "DAT_ACC_OP >= '05/04/2001' and DAT_ACC_OP <= '31/12/2001'";
  const auto hasOpened = [&](const QString& kind) { return CountOfCouple(opened + " and " + kind) > 0; };
  // The page's own tables leave the United Kingdom out.
  const bool inUk = CountClientYearRows(ReturnParam.TheClientYear(), "P_GB_NI", opened, "BOTH") > 0;
  if (inUk) flags.UkIncome = true;
  if (!hasOpened(kBankAccount)) return inUk ? "See attached Schedules 11.7A, 11.7B" : "None";
  flags.ForeignIncome = true;
  return inUk && !hasOpened("TYPE = 'Offshore Fund'") ? "See attached Schedules 11.7A, 11.7B, 11.8A"
                                                      : "See attached Schedules 11.8A";
}
