/*
 * Answers the boxes on foreign life policies, offshore funds and bank accounts. A box function
 * joins a condition for the kind of account, narrowed by New where only new ones count, with a
 * count, a sum or a lookup over P_OC_INQuery. Bank accounts in the United Kingdom are read from
 * P_GB_NIQuery as well. Counts are taken either for one person or for the couple, and that choice
 * decides when a text turns into "Multiple".
 */
#include "returnforms/core/foreign_account_boxes.h"

#include "facts/abroad.h"

namespace {

// Built afresh at each call, so the limit follows ReturnYearStart as it then stands. An account
// opened on that very day is new.
Condition New(const Condition& kind) {
  return AllOf(kind, QString("DAT_ACC_OP >= '%1'").arg(ReturnYearStart.toString("dd/MM/yyyy")));
}

int CountOfCouple(const Condition& filter) { return CountFiltered(filter, P_OC_INQuery); }
QString First(const char* column, const Condition& filter, Who who) {
  return LookupFieldByFilterAndOwner(P_OC_INQuery, column, filter, who);
}
double SumInEuro(const char* column, const Condition& filter, Who who) {
  return SumForeignInEuro(column, P_OC_INQuery, filter, who);
}

/// The columns of a name and its address.
using Address = std::array<const char*, 4>;
constexpr Address kInstitution = {"NAME", "AD1", "AD2", "AD3"};
constexpr Address kIntermediary = {"INT_NAME", "INT_ADD1", "INT_ADD2", "INT_ADD3"};

// The caller passes the count, since some boxes count the person's accounts and others the
// couple's. Every column is looked up with the same filter and person, so the name and address
// belong together.
QString OnOneLine(const Address& address, int count, const Condition& filter, Who who) {
  if (count > 1) return "Multiple";
  QStringList texts;
  for (const char* column : address) texts << First(column, filter, who);
  return JoinLines(texts);
}

// New bank accounts. Those in the United Kingdom have a table of their own, and come after the others.
Condition NewInUk() { return New(IsDepositInUk); }
QString FirstOfNewAccounts(const char* column, Who who) {
  // An account in the United Kingdom is shown only when the person has no new one elsewhere. Each
  // column repeats this test with the same result, so date, name and address come from the same
  // table.
  const bool isInUk = CountByOwnerFiltered(P_OC_INQuery, who, New(IsForeignBankAccount)) == 0;
  return isInUk ? LookupFieldByFilterAndOwner(P_GB_NIQuery, column, NewInUk(), who)
                : First(column, New(IsForeignBankAccount), who);
}

QString OnTwoLines(const Address& address, Who who) {
  const auto text = [&](int place) { return FirstOfNewAccounts(address[place], who); };
  // Trimming removes the line break when either side is empty: a name without an address gives the
  // name alone.
  return (text(0) + '\r' + JoinLines({text(1), text(2), text(3)})).trimmed();
}

}  // namespace

int CountForeignLifePolicies() { return CountOfCouple(IsForeignLifePolicy); }
int CountNewForeignLifePolicies(Who who) { return CountByOwnerFiltered(P_OC_INQuery, who, New(IsForeignLifePolicy)); }
double SumNewForeignLifePolicyInitialAmount(Who who) {
  // Adds the amounts as they are entered, without an exchange rate, unlike the sums for the funds.
  return SumByOwnerFiltered("INIT_AMT", P_OC_INQuery, New(IsForeignLifePolicy), who);
}
QString GetNewForeignLifePolicyIntermediary(Who who) {
  return OnOneLine(kIntermediary, CountNewForeignLifePolicies(who), New(IsForeignLifePolicy), who);
}
QString GetNewForeignLifePolicyNameAndAddress(Who who) {
  return OnOneLine(kInstitution, CountNewForeignLifePolicies(who), New(IsForeignLifePolicy), who);
}
QString GetForeignLifePolicyTerms(Who who) { return GetOnlyText("TERMS", P_OC_INQuery, New(IsForeignLifePolicy), who); }
QString GetForeignLifePolicyIntermediaryName(Who who) { return First("INT_NAME", New(IsForeignLifePolicy), who); }
// Whatever the column's name says, its amounts are converted by the rate of each row's country.
// Policies from earlier years count too, as New is not applied.
double SumForeignLifePolicyIncomeInEuro(Who who) { return SumInEuro("STERLING", IsForeignLifePolicy, who); }
double SumForeignLifePolicyForeignTaxInEuro(Who who) { return SumInEuro("FTAX", IsForeignLifePolicy, who); }
double SumForeignLifePolicyIrishTaxInEuro(Who who) { return SumInEuro("ITAX", IsForeignLifePolicy, who); }
double SumForeignLifePolicyNonRelevantIncomeInEuro(Who who) { return SumInEuro("NONREL43", IsForeignLifePolicy, who); }
double SumForeignLifePolicyGainsInEuro(Who who) { return SumInEuro("GAIN43", IsForeignLifePolicy, who); }

int CountNonEuOffshoreFunds() { return CountOfCouple(IsNonEuOffshoreFund); }
QString GetNewNonEuOffshoreFundIntermediary(Who who) {
  // The count covers the couple's funds of all years while the filter takes new ones only. One old
  // fund and one new one make 2, so the text is "Multiple".
  return OnOneLine(kIntermediary, CountNonEuOffshoreFunds(), New(IsNonEuOffshoreFund), who);
}
QString GetNewNonEuOffshoreFundNameAndAddress(Who who) {
  return OnOneLine(kInstitution, CountNonEuOffshoreFunds(), New(IsNonEuOffshoreFund), who);
}
double SumNewNonEuOffshoreFundInitialAmountInEuro(Who who) {
  return SumInEuro("INIT_AMT", New(IsNonEuOffshoreFund), who);
}
QString GetNewNonEuOffshoreFundDate(Who who) { return First("DAT_ACC_OP", New(IsNonEuOffshoreFund), who); }

int CountNewEuOffshoreFunds() { return CountOfCouple(New(IsEuOffshoreFund)); }
QString GetNewEuOffshoreFundIntermediary(Who who) {
  // Here the count is of new funds alone, so an old fund beside one new one leaves the name in the
  // box. One new fund each for client and spouse makes 2, and both boxes say "Multiple".
  return OnOneLine(kIntermediary, CountNewEuOffshoreFunds(), New(IsEuOffshoreFund), who);
}
QString GetNewEuOffshoreFundNameAndAddress(Who who) {
  return OnOneLine(kInstitution, CountNewEuOffshoreFunds(), New(IsEuOffshoreFund), who);
}
double SumNewEuOffshoreFundInitialAmountInEuro(Who who) { return SumInEuro("INIT_AMT", New(IsEuOffshoreFund), who); }
QString GetNewEuOffshoreFundDate(Who who) { return First("DAT_ACC_OP", New(IsEuOffshoreFund), who); }
double SumEuOffshoreFundIncomeInEuro(Who who) { return SumInEuro("STERLING", IsEuOffshoreFund, who); }
double SumEuOffshoreFundForeignTaxInEuro(Who who) { return SumInEuro("FTAX", IsEuOffshoreFund, who); }
double SumEuOffshoreFundIrishTaxInEuro(Who who) { return SumInEuro("ITAX", IsEuOffshoreFund, who); }

int CountNewForeignBankAccounts() {
  // The two tables are counted apart and added: 2 new accounts elsewhere and 1 in the United
  // Kingdom give 3.
  return CountOfCouple(New(IsForeignBankAccount)) + CountFiltered(NewInUk(), P_GB_NIQuery);
}
double SumNewForeignBankAccountInitialAmount(Who who) {
  return SumByOwnerFiltered("INIT_AMT", P_OC_INQuery, New(IsForeignBankAccount), who) +
         SumByOwnerFiltered("INIT_AMT", P_GB_NIQuery, NewInUk(), who);
}
QString GetNewForeignBankAccountDate(Who who) { return FirstOfNewAccounts("DAT_ACC_OP", who); }
QString GetNewForeignBankAccountNameAndAddress(Who who) { return OnTwoLines(kInstitution, who); }
QString GetNewForeignBankAccountIntermediary(Who who) { return OnTwoLines(kIntermediary, who); }

QString GetForeignAccountsScheduleNote2001(TF11ScheduleFlags& flags) {
  // Both days belong to the period. The dates are fixed, so this note suits the 2001 return alone.
  const QString opened = "DAT_ACC_OP >= '05/04/2001' and DAT_ACC_OP <= '31/12/2001'";
  const auto hasOpened = [&](const Condition& kind) { return CountOfCouple(AllOf(kind, opened)) > 0; };
  // The page's own tables leave the United Kingdom out.
  const bool inUk = CountClientYearRows(ReturnParam.TheClientYear(), "P_GB_NI", opened, "BOTH") > 0;
  // Flags are only set here and never cleared, so a schedule that another box has asked for still
  // goes with the return.
  if (inUk) flags.UkIncome = true;
  // Without a new bank account outside the United Kingdom, the note names the two United Kingdom
  // schedules or says "None", and ForeignIncome is left alone.
  if (!hasOpened(IsForeignBankAccount)) return inUk ? "See attached Schedules 11.7A, 11.7B" : "None";
  flags.ForeignIncome = true;
  return inUk && !hasOpened(IsOffshoreFund) ? "See attached Schedules 11.7A, 11.7B, 11.8A"
                                            : "See attached Schedules 11.8A";
}
