/*
 * Lists the couple's bank accounts, life policies and funds abroad, and tells what each entry
 * lacks. The table kKinds drives both: a kind gives the test for its rows, the names of its
 * attributes and the texts and codes of its findings. For the list, RowsOfKind picks the rows,
 * Holdings limits them and adds the exchange rate, and Converted divides the amounts by it. For
 * the findings, CheckForeignHoldings reads the filled entries back and takes the payment names
 * from the same Payments that declared them.
 */
#include "returnforms/ros/foreign_holdings.h"

#include "common/exchange_rates.h"
#include "facts/abroad.h"
#include "platform/forms/messages.h"

namespace ros {

namespace {

constexpr int kMostOfAKind = 10;

/// A row of P_OC_IN, or a bank account of P_GB_NI. For a policy or fund STERLING is the relevant payment, FTAX any
/// other, ITAX the gain.
struct Holding : Row {
  double rate;  // 0 when its country has none
};

/// Nothing without a rate.
auto Converted(const QStringList& columns) {
  return [columns](const Holding& holding) -> std::optional<double> {
    // The result is empty rather than 0, since these attributes may keep a zero and would then
    // state an amount that isn't known. It also guards the division below.
    if (holding.rate == 0) return {};
    double sum = 0;
    for (const QString& column : columns) sum += holding.Number(column);
    // The rate counts foreign units to one of the return's currency: 300 at a rate of 1.5 gives
    // 200.
    return sum / holding.rate;
  };
}

// Up to 2004 all payments and gains of a policy from outside the EU are taxed at the higher rate, and the others'
// amounts at that rate are written only when there are any.
bool IsAllAtHigherRate(const Row& policy) { return ReturnYear() < 2005 && !policy.Logical("FROM_EU"); }
RosFigure AtLowerRate(const char* column) {
  return [=](const Holding& policy) { return IsAllAtHigherRate(policy) ? std::nullopt : Converted({column})(policy); };
}
// Take 100 in the lower column and 50 in the higher. In 2004 a policy from outside the EU declares
// nothing at the lower rate and 150 at the higher, before conversion; one from the EU declares 100
// and 50.
RosFigure AtHigherRate(const char* column, const char* atLowerRate) {
  return [=](const Holding& policy) {
    if (IsAllAtHigherRate(policy)) return Converted({column, atLowerRate})(policy);
    // The empty result must come before the conversion, because a converted 0 would be kept and
    // written. From 2005 that 0 is wanted.
    return ReturnYear() < 2005 && policy.Number(column) == 0 ? std::nullopt : Converted({column})(policy);
  };
}

/// Name, terms or date, and amount: each needs the others.
struct Particulars {
  const char *name, *detail, *amount;
  // The findings when one of the three is missing
  const char *withoutName, *withoutDetail, *amountLabel;
};

// One missing particular gives one finding, and a lone one gives two: a name by itself lacks both
// its amount and its detail. All three or none give nothing.
void CheckParticulars(const Particulars& of, const RosValues& entry, Findings& findings) {
  const bool hasName = entry.IsSet(of.name), hasDetail = entry.IsSet(of.detail), hasAmount = entry.IsSet(of.amount);
  findings.Need((hasName || hasDetail) && entry.Lacks(of.amount), of.amountLabel);
  findings.If((hasAmount || hasDetail) && !hasName, of.withoutName);
  findings.If((hasAmount || hasName) && !hasDetail, of.withoutDetail);
}

/// A policy or a fund in the EU is declared for what it paid. The codes count up from this one.
void CheckPayments(const Particulars& of, const QString& element, int code, const QStringList& payments,
                   const RosValues& entry, Findings& findings) {
  // The order is that of the codes given out in the loop below.
  const QStringList particulars{of.name, of.detail, of.amount};
  // Only the first three payments satisfy this, so a policy with nothing but amounts at the higher
  // rate is still told. The list must hold at least three names.
  findings.If(entry.IsAnySet(particulars) && !entry.IsAnySet(payments.first(3)),
              element + QString("(%1): ").arg(code) +
                  "One of 'Relevant payment taxable at 20%', 'Non-Relevant payment taxable @ 23%', 'Gain taxable @ "
                  "23%' must be completed.");
  // From here on it is the other way round: a payment was declared, so every particular is needed.
  if (!entry.IsAnySet(payments)) return;
  // The three codes skipped belong to the texts of CheckParticulars. For policies the first
  // finding has 10850 and the loop goes on with 10854, 10855 and 10856. The count rises for each
  // particular, lacking or not, so each keeps its own code.
  code += 4;
  for (const QString& name : particulars) {
    findings.Need(entry.Lacks(name), QString("%1.%2(%3)").arg(element, name).arg(code++));
  }
}

struct Kind {
  const char* element;
  const char* answer;  // whether a person has any
  bool (*passes)(const Row&);
  RosYears anyDateIn;  // in other years only what was newly opened
  const char* tooMany;
  Particulars particulars;
  // 0 means that the kind declares no payments and has none checked.
  int paymentsCode = 0;

  // A kind is recognised by its test, so giving the table another function for the same rows would
  // also change the answer here.
  bool IsAccount() const { return passes == IsForeignBankAccount; }
  bool IsPolicy() const { return passes == IsForeignLifePolicy; }
};
// No return year is as early as 0, so only new holdings pass.
constexpr RosYears kNever{.until = 0};
// The order here is that of the flags, of the elements and of the findings within each round.
// Funds in the EU count whatever their date from 2004 on, those outside it in 2004 only; in other
// years both must be new. The table is a compile-time constant, so it is ready when the list of
// another file asks for its element before main starts.
constexpr Kind kKinds[] = {
    {"ForeignAccounts",
     "foreignacc",
     IsForeignBankAccount,
     kNever,
     "There are more than 10 Foreign Bank accounts. ROS only accepts 10 bank accounts, extra ones are being ignored.",
     {"bankname", "dateacct", "amountdeposited",
      "ForeignAccounts(10841): Foreign account bank name cannot be empty if either of amount deposited or date account "
      "opened have been completed.",
      "ForeignAccounts(10842): Foreign account date account opened cannot be empty if either of amount deposited or "
      "bank name have been completed.",
      "ForeignAccounts.amountdeposited(10840)"}},
    {"LifePolicies",
     "lifepolicie",
     IsForeignLifePolicy,
     kNever,
     "There are more than 10 Foreign Life Policies. ROS only accepts 10 policies, extra ones are being ignored.",
     {"namecommencer", "policyterms", "premiumspay",
      "LifePolicies(10853): Foreign policy Name of person who commenced the life policy cannot be empty if either of "
      "Annual premiums payable or policy terms have been completed.",
      "LifePolicies(10852): Foreign policy terms cannot be empty if either of Name of person who commenced the life "
      "policy or Annual premiums payable have been completed.",
      "LifePolicies.premiumspay(10851)"},
     10850},
    {"OffshoreFunds",
     "offshoresect747d",
     IsEuOffshoreFund,
     {.from = 2004},
     "There are more than 10 Euro / EEA Offshore Funds. ROS only accepts 10 Offshore Funds, extra ones are being "
     "ignored.",
     {"fundname", "datefund", "amountacquired",
      "OffshoreFunds(10863): Foreign Offshore Funds Name of offshore fund cannot be empty if either of Amount of "
      "capital invested or Date material interest was acquired have been completed.",
      "OffshoreFunds(10862): Foreign Offshore Funds Date material interest was acquired cannot be empty if either of "
      "Name of offshore fund or Amount of capital invested have been completed.",
      "OffshoreFunds.amountacquired(10861)"},
     10860},
    {"OtherOffshoreFunds",
     "otheroffshore",
     IsNonEuOffshoreFund,
     {2004, 2004},
     "There are more than 10 non-Euro / non-EEA Offshore Funds. ROS only accepts 10 Offshore Funds, extra ones are "
     "being ignored.",
     {"fundname", "datefund", "amountacquired",
      "OffshoreFunds(10872): Foreign Offshore Funds Name of offshore fund cannot be empty if either of Amount of "
      "capital invested or Date material interest was acquired have been completed.",
      "OffshoreFunds(10871): Foreign Offshore Funds Date material interest was acquired cannot be empty if either of "
      "Name of offshore fund or Amount of capital invested have been completed.",
      "OffshoreFunds.amountacquired(10870)"}},
};

std::vector<Row> RowsOfKind(const Kind& kind) {
  std::vector<Row> rows = RowsOf(P_OC_INQuery, [&](const Row& row) {
    return kind.passes(row) && (IsNewHolding(row, ReturnYear()) || kind.anyDateIn.Holds(ReturnYear()));
  });
  // Deposits in the United Kingdom are kept in a table of their own. They follow the other
  // accounts and must be new in the return year as well.
  if (kind.IsAccount()) {
    const auto isNewInUk = [](const Row& row) { return IsDepositInUk(row) && IsNewHolding(row, ReturnYear()); };
    std::ranges::move(RowsOf(P_GB_NIQuery, isNewInUk), std::back_inserter(rows));
  }
  return rows;
}

std::vector<Holding> Holdings(const Kind& kind) {
  std::vector<Holding> holdings;
  for (const Row& row : RoomFor(kMostOfAKind, RowsOfKind(kind), kind.tooMany)) {
    // The first deposit stays in the currency of its account.
    const double rate = kind.IsAccount() ? 1 : DataSetExchangeRate(row.Text("COUNTRY"), P_RESTQuery);
    // The holding is kept all the same: its name and address are written, and its converted
    // amounts are left out. Accounts never come here, as their rate is 1.
    if (rate == 0) ShowMessage("ROS Error: Exchange rate not found");
    holdings.push_back({row, rate});
  }
  return holdings;
}

/// A joint one answers for neither.
bool HasAny(const Kind& kind, Who who) {
  // The same limit applies as in Holdings, so the answer isn't yes on account of a holding that
  // the list leaves out. No text is passed along, since Holdings already brings the notice.
  return std::ranges::any_of(RoomFor(kMostOfAKind, RowsOfKind(kind)),
                             [&](const Row& row) { return row.Text("SELF").toUpper() == who.Text(); });
}

// The first three must remain the relevant payment, the other payment and the gain, because
// CheckPayments counts on their place. What applies to policies alone comes after them.
RosAttributes Payments(const Kind& kind) {
  if (!kind.paymentsCode) return {};
  const RosAttribute relevant = Euro("relevanttaxable", Converted({"STERLING"})).KeepsZero();
  if (!kind.IsPolicy()) {
    return {relevant, Euro("nonrelevanttaxable", Converted({"FTAX"})).KeepsZero(),
            Euro("gaintaxable", Converted({"ITAX"})).KeepsZero()};
  }
  return {
      relevant,
      Euro("nonrelevanttaxable", AtLowerRate("FTAX")).KeepsZero(),
      Euro("gaintaxable", AtLowerRate("ITAX")).KeepsZero(),
      Euro("nonrelevanttaxable43", AtHigherRate("NONREL43", "FTAX"))
          .KeepsZero()
          .RenamedIn(2004, "nonrelevanttaxablegainrt"),
      Euro("gaintaxable43", AtHigherRate("GAIN43", "ITAX")).KeepsZero().RenamedIn(2004, "gaintaxablegainrt"),
  };
}

RosElement Entries(const Kind& kind) {
  RosAttribute amount = Euro(kind.particulars.amount, Converted({"INIT_AMT"}));
  // The capital put into a fund in the EU is the one amount among the kinds that isn't marked to
  // keep its zero.
  const bool isEuFund = kind.passes == IsEuOffshoreFund;
  // The flag for the spouse is false for a joint holding as well as for self's.
  const RosAttributes attributes{
      Flag("spouse", [](const Row& row) { return row.Text("SELF") == "Spouse"; }),
      Text(kind.particulars.name, "NAME"),
      Text("address1", "AD1"),
      Text("address2", "AD2"),
      Text("address3", "AD3"),
      Text(kind.particulars.detail, kind.IsPolicy() ? "TERMS" : "DAT_ACC_OP"),
      isEuFund ? amount : std::move(amount).KeepsZero(),
      Text("nameintermediary", "INT_NAME"),
      Text("addressintermediary1", "INT_ADD1"),
      Text("addressintermediary2", "INT_ADD2"),
      Text("addressintermediary3", "INT_ADD3"),
  };
  // The lambda holds a reference to the kind and runs long after this returns, so the kind must be
  // an entry of kKinds and not a local copy.
  return RosElement{kind.element, attributes + Payments(kind)}.ForEach([&kind] { return Holdings(kind); });
}

// The findings of one entry are collected apart and returned as one text, which is empty when
// nothing is lacking.
QString Lacks(const Kind& kind, const RosValues& entry) {
  Findings findings;
  CheckParticulars(kind.particulars, entry, findings);
  QStringList payments;
  for (const RosAttribute& payment : Payments(kind)) payments << payment.name;
  // The condition is needed: without payments the list of names is empty, and CheckPayments takes
  // three from it.
  if (kind.paymentsCode) CheckPayments(kind.particulars, kind.element, kind.paymentsCode, payments, entry, findings);
  return findings.Text();
}

}  // namespace

RosElement ForeignHoldingsElement() {
  RosElement holdings{"ForeignAccountDetails", {}};
  for (const Kind& kind : kKinds) {
    holdings.attributes.push_back(Flag(kind.answer, [&kind](Who who) { return HasAny(kind, who); }));
    holdings.elements.push_back(Entries(kind));
  }
  return holdings;
}

void CheckForeignHoldings(RosValues& section, Findings& findings) {
  // The findings made so far are closed off first, for those below go round by round and their
  // codes don't rise throughout.
  findings.EndOrderOfCodes();
  // Position comes before kind: two accounts and one policy are told as first account, first
  // policy, second account.
  for (int i = 0; i < kMostOfAKind; ++i) {
    for (const Kind& kind : kKinds) {
      const std::vector<RosValues> entries = section.Entries(kind.element);
      // A kind with fewer entries is passed over in the later rounds.
      if (i < std::ssize(entries)) findings.RunOnIf(true, Lacks(kind, entries[i]));
    }
  }
}

}  // namespace ros
