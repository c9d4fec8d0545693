/*
 * Writes the notice that tells the user which entries of a client a return leaves out, and what to
 * do about them. A table lists kinds of entries with the forms and years that have no place for
 * them; those that are on file and lack a place are gathered by kind, and by whether Form 11 could
 * take them. Further checks then look for a spouse's entries, rents of owner-occupied property and
 * disposals whose gain is missing or would escape tax. Each finding takes a line of the text,
 * which is empty if there is none.
 */
#include "returnforms/core/income_left_out.h"

#include "common/cgt_functions.h"
#include "common/schema.h"
#include "computation/allowances.h"
#include "computation/income_totals.h"
#include "facts/abroad.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/maintenance.h"
#include "facts/property.h"
#include "facts/reliefs.h"

namespace {

using enum IncomeReturn;

/// The years in which a return has no place for something; 1998 is 1998-99.
struct Gap {
  IncomeReturn form;
  // Both ends belong to the gap. The defaults cover all years, so {Form12} alone says that Form 12
  // has no place in any year.
  int from = 0;
  int until = 9999;
};
// The year is the last one without a place: after Until(2004, Form12), Form 12 has a place from
// 2005 on. From(2005, Form12) is the reverse, with 2005 as the first year without one.
Gap Until(int year, IncomeReturn form) { return {form, 0, year}; }
Gap From(int year, IncomeReturn form) { return {form, year}; }
Gap In(int year, IncomeReturn form) { return {form, year, year}; }

// The values serve as indices into kWords and into the lists of names in NoticeOfIncomeLeftOut, so
// a new kind needs its words at the same position.
enum Kind { Income, Relief, Tax };
// Also sets the order in which the kinds appear in the notice.
constexpr Kind kKinds[] = {Income, Relief, Tax};
/// What a kind is called, and what the client does with it.
constexpr std::pair<const char*, const char*> kWords[] = {
    {"income", "Declare"}, {"reliefs", "Claim"}, {"tax", "Declare"}};

/// Needs no word on where it goes.
constexpr char kRentPaid[] = "rent paid (claim it on Form Rent 1)";

// One kind of row that some return can't show. It is split over several entries where the gaps
// depend on the row.
struct Entry {
  Kind kind;
  const char* name;    // several lines may share it
  // Split at each single blank, so a double blank would ask for a table without a name.
  const char* tables;  // with blanks between them
  // One matching row in one of the tables is enough for the entry to count as on file.
  Condition rows;
  std::vector<Gap> gaps;

  // A form has a place unless a gap names both the form and the year. With {Form11, 2001, 2004},
  // Form 11 has no place in 2003 but has one in 2005.
  bool HasPlaceOn(IncomeReturn form, int year) const {
    return std::ranges::none_of(
        gaps, [&](const Gap& gap) { return gap.form == form && year >= gap.from && year <= gap.until; });
  }
};

// One taxed payment, to either person, is enough.
bool HasMaintenanceAfterTax(const Row& status) {
  const auto record = RecordOf<TMarStatRec>(status);
  return MaintenanceReceivedBy("SELF", record).WasTaxed() || MaintenanceReceivedBy("SPOUSE", record).WasTaxed();
}

bool KeepsGuideDog(const Row& status) {
  const auto isYes = [&](const char* column) { return status.Text(column) == "Y"; };
  // The certificate and the guide dog must belong to the same person: a certificate of one spouse
  // and a dog of the other don't count together.
  return status.Logical("BLIND") &&
         ((isYes("PMED_CERT") && isYes("GUIDEDOG_S")) || (isYes("SMED_CERT") && isYes("GUIDDOG_SP")));
}

/// The test of every kind of row holds this table against the pages.
std::vector<Entry> EntriesWithGaps(const ClientYear& client) {
  const int year = client.Yr1();
  // The amounts of a holding in P_OC_IN are tested in three groups, because the forms gained a
  // place for each of them in different years.
  const Condition payments = "STERLING > 0", gains = "FTAX > 0 or ITAX > 0", gainsAt43 = "NONREL43 > 0 or GAIN43 > 0";
  // Takes a holding with an amount in at least one of the groups that isn't new in this year. The
  // year is captured by value, since the condition lives on in the returned entries after this
  // function has ended.
  const Condition ofOlderHolding = AllOf(AnyOf(payments, AnyOf(gains, gainsAt43)),
                                         [year](const Row& holding) { return !IsNewHolding(holding, year); });
  // The window of loans may name an employer's loan too, and has a place on every return.
  const bool isAmongLoans = CountClientYearRows(client, "P_BRIDGE", IsEmployersLoan, "BOTH") > 0;
  // The answer for P_BRIDGE is worked out once and copied in, so testing a row of P_PRE_LO needs
  // no further query.
  const auto isEmployersLoanAlone = [=](const Row& loan) { return !isAmongLoans && loan.Number("MOR_RELF") > 0; };
  // Names that several entries share are kept in one place, because the notice drops repeats by
  // comparing the text. A small difference in wording would list the same thing twice.
  const char* const schemeAbroad = "contributions to a pension scheme abroad";
  const char* const tradeReliefs = "capital allowances and losses of a trade";
  const char* const taxDeducted = "tax that was deducted from income";
  // To read an entry, take the interest from the EU: Form 11 has no place for it from 2001 to
  // 2004, Forms 12 and 12D have none in any year, and the ROS file has none until 2004. For 2003
  // the notice therefore advises a letter, as Form 11 can't take it either; for 2005 on Form 12 it
  // points to Form 11. Change the years here together with the pages, as the notice trusts this
  // table.
  return {
      {Income, "profits of trades and professions", "TRADE", "ADJ_PROFIT > 0", {From(2004, Form12D)}},
      {Income, "balancing charges", "TRADE", "BAL_CHG > 0", {{Form12}, {Form12D}}},
      {Income,
       "interest from the EU",
       "P_ITI_IN",
       AllOf(IsEuInterest, "GROSS > 0"),
       {{Form11, 2001, 2004}, {Form12}, {Form12D}, Until(2004, RosFile)}},
      {Income, "interest on loan stock", "P_ITI_IN", AllOf(IsLoanStock, "GROSS > 0"), {From(2005, Form12)}},
      {Income, "profits from dealing in development land", "P_DEVLND", "PROFIT > 0", {From(2005, Form12)}},
      {Income, "patent royalties", "P_INDUC", AllOf(Not(IsOwnPatent), "AMOUNT > 0"), {From(2005, Form12)}},
      {Income, "other profits", "P_PRO_IN", "GROSS > 0", {From(2005, Form12)}},
      {Income, "other earnings", "EARNING", "GROSS > 0", {From(2005, Form12)}},
      {Income, "annuities", "ANNUIT", "GROSS > 0", {Until(1998, Form11)}},
      {Relief,
       "the tax deducted from maintenance received, which is shown net",
       "MAR_STAT",
       HasMaintenanceAfterTax,
       {{Form12}}},
      {Income, "share options", "P_SHARES", "BIK_SHRS > 0", {From(2005, Form12), From(2004, Form12D)}},
      {Income, "shares in lieu of dividends", "P_MAN_CO", AllOf(IsSharesInLieu, "GROSS > 0"), {Until(1998, Form11)}},
      {Income, "pay with cross-border relief", "P_EMPLOY", "TB_REL > 0", {Until(2000, Form11), Until(2002, Form12)}},
      {Income,
       "relevant payments from life policies and EU funds abroad",
       "P_OC_IN",
       AllOf(IsPolicyOrEuFund, payments),
       {Until(2004, Form12)}},
      {Income,
       "gains and non-relevant payments from life policies and EU funds abroad",
       "P_OC_IN",
       AllOf(IsPolicyOrEuFund, gains),
       {Until(2000, Form11), {Form12}}},
      {Income,
       "gains and payments from foreign life policies that are taxed at 43%",
       "P_OC_IN",
       AllOf(IsForeignLifePolicy, gainsAt43),
       {Until(2004, Form11), {Form12}, {Form12D}}},
      {Income,
       "income from a foreign life policy of an earlier year",
       "P_OC_IN",
       AllOf(IsForeignLifePolicy, ofOlderHolding),
       {{RosFile}}},
      {Income,
       "income from an EU offshore fund of an earlier year",
       "P_OC_IN",
       AllOf(IsEuOffshoreFund, ofOlderHolding),
       {Until(2003, RosFile)}},
      {Income, "remittances", "REMIT", "INCOME > 0", {Until(2000, Form11)}},
      {Income, "rolled-over gains that became chargeable", "DISPOSAL", "ROLLCHG > 0", {Until(2000, Form11)}},
      {Income,
       "benefits from an employment abroad",
       "REMIT",
       [](const Row& row) { return RemittedBenefits(row) > 0; },
       {Until(2000, Form11), From(2005, Form12)}},
      {Relief,
       "charges paid without deducting tax",
       "P_OTH_OU",
       AllOf(Not(IsPaidAfterTax), "GROSS > 0"),
       {From(2004, Form11)}},
      {Relief,
       schemeAbroad,
       "SSUP_ANN",
       AllOf(IsMigrantMember, "PREM_PAID > 0"),
       {{Form11, 2001, 2004}, Until(2004, Form12), {Form12D}, Until(2004, RosFile)}},
      {Relief,
       schemeAbroad,
       "SSUP_ANN",
       AllOf(IsMigrantMember, "AMTREL2 > 0"),
       {Until(2004, Form11), Until(2004, Form12), {Form12D}, Until(2004, RosFile)}},
      {Relief,
       "gifts to approved bodies",
       "GIFTS",
       AllOf(Not(IsGiftToSportsBody), "AMOUNT > 0"),
       {From(2005, Form12), From(2004, Form12D)}},
      {Relief,
       "gifts to sports bodies",
       "GIFTS",
       AllOf(IsGiftToSportsBody, "AMOUNT > 0"),
       {From(2004, Form12), From(2004, Form12D)}},
      {Relief, "gifts to designated schools", "SCHOOLS", "AMOUNT > 0", {From(2004, Form12D)}},
      {Relief,
       "interest on a loan to buy into a company or partnership",
       "P_BRIDGE",
       AllOf(IsBusinessInvestmentLoan, "INT_PAID > 0"),
       {{Form12}}},
      {Relief,
       "interest on an employer's home loan",
       "P_PRE_LO",
       isEmployersLoanAlone,
       {{Form11, 2002, 2004}, Until(2004, Form12), {Form12D}, Until(2004, RosFile)}},
      {Relief, tradeReliefs, "TRADE", "C_Y_CLAIM > 0 or CYCLAIM309 > 0", {{Form12}, In(2003, Form12D)}},
      {Relief, tradeReliefs, "TRADE", "CYCLAIM307 > 0 or TOT_LOSS2 > 0", {Until(2004, Form12), In(2003, Form12D)}},
      {Relief, tradeReliefs, "TRADE", "ADJ_PROFIT <= 0 and TOT_LOSS2 > 0", {From(2004, Form12D)}},
      {Relief, "capital allowances of an employment", "P_CAPALL", "ALL_CLAMED > 0", {From(2005, Form12)}},
      {Relief,
       "Revenue Job Assist",
       "P_SALPEN",
       ClaimsJobAssist,
       {Until(2001, Form11), Until(2004, Form12), {Form12D}}},
      {Relief, "top slicing relief", "P_SALPEN", "TSR > 0", {{Form11}, {Form12}, {Form12D}}},
      {Relief, "foreign earnings deduction", "FE_DED", "FED > 0", {Until(2000, Form11)}},
      {Relief, kRentPaid, "MAR_STAT", "RENT_ALLOW > 0", {Until(2004, Form12), {Form12D}}},
      {Relief, "guide dog", "MAR_STAT", KeepsGuideDog, {{Form11, 2002, 2003}, Until(2003, Form12)}},
      {Relief,
       "other allowances",
       "ALLOWANC",
       AllOf(IsOtherAllowance, "AMOUNT > 0"),
       {From(2004, Form11), From(2004, Form12), From(2004, Form12D), From(2004, RosFile)}},
      // In 2005 the file itself speaks of these and of significant buildings.
      {Relief,
       "other credits",
       "ALLOWANC",
       AllOf(IsOtherCredit, "AMOUNT > 0"),
       {From(2004, Form12), From(2004, Form12D), In(2004, RosFile)}},
      {Relief,
       "new shares in a company",
       "ALLOWANC",
       AllOf(IsNewSharesRelief, "AMOUNT > 0"),
       {In(2004, Form12), In(2004, Form12D), In(2004, RosFile)}},
      {Relief,
       "seafarer's allowance",
       "ALLOWANC",
       AllOf(IsSeafarerAllowance, "AMOUNT > 0"),
       {In(2004, Form12), In(2004, Form12D), In(2004, RosFile)}},
      {Relief,
       "significant buildings",
       "P_SIGNIF",
       "EXPEND > 0",
       {Until(2000, Form11), From(2005, Form12), Until(2004, RosFile)}},
      {Relief,
       taxDeducted,
       "P_DEVLND P_PRO_IN EARNING",
       "TAX > 0",
       {Until(2003, Form11), Until(2004, Form12), {Form12D}}},
      {Relief, taxDeducted, "P_INC_SE P_INC_AD P_INC_RE", "TAX > 0", {{Form12}}},
      {Relief, taxDeducted, "P_INDUC", AllOf(Not(IsOwnPatent), "TAX > 0"), {Until(2004, Form12)}},
      {Relief,
       taxDeducted,
       "P_INDUC",
       AllOf(IsOwnPatent, "TAX > 0"),
       {From(2003, Form11), {Form12}, {Form12D}, {RosFile}}},
      {Relief, taxDeducted, "P_TRADE P_RENTIN P_OTHERI", "TAX_DEDUC > 0", {Until(2004, Form12)}},
      {Relief, taxDeducted, "P_GB_NI", HasIrishTax, {Until(2001, Form11), {Form12}}},
      {Relief, taxDeducted, "P_EMPLOY", AllOf(IsEmploymentAbroad, "TAX_DEDUC > 0"), {Until(2004, Form12)}},
      {Relief, taxDeducted, "P_OC_IN P_OC_TRA P_OC_RI P_OC_DIS P_OC_OTH", HasForeignTax, {Until(2004, Form12)}},
      {Relief, taxDeducted, "P_OC_EMP", AllOf(IsEmploymentAbroad, HasForeignTax), {Until(2004, Form12)}},
      {Relief, taxDeducted, "P_OC_IN P_OC_TRA P_OC_RI P_OC_DIS P_OC_OTH", HasIrishTax, {{Form12}}},
      {Relief, taxDeducted, "P_OC_EMP", AllOf(HasIrishTax, Not(HasForeignTax)), {{Form12}}},
      {Relief, taxDeducted, "P_OC_EMP", AllOf(HasIrishTax, HasForeignTax), {{Form11, 2002, 2004}, {Form12}, {Form12D}}},
      {Tax, "tax kept back from payments to non-residents", "P_PAY_RE", "TAX_DEDUC > 0", {From(2005, Form12)}},
      {Relief, "relevant tax paid on share options", "P_SHARES", "REL_TAX > 0", {In(2003, Form12), In(2003, Form12D)}},
  };
}

// Opens the tables once as if the client still had a spouse and compares the number of rows. Three
// rows for the couple against two for the client alone mean that one is the spouse's.
bool HasEntriesOfSpouse(const ClientYear& client, const TMenuRec& menu) {
  ClientYear couple = client;
  couple.isWithoutSpouse = false;
  return std::ranges::any_of(Schema::Tables(), [&](const QString& table) {
    const OrvoQueryPtr all = OpenSection(table, menu, couple);
    // OpenSection can give null, so that is tested before the rows are counted.
    return all && all->RecordCount() > client.Open(table)->RecordCount();
  });
}

/// From 2004 on what is entered as owner-occupied isn't among the lettings of the forms on paper.
bool LeavesOutOwnersRents(IncomeReturn form, int year) {
  // The first year differs by form: for 2004 the rent is left out of Form 11 but not of Form 12.
  // The other returns aren't affected.
  return (form == Form11 && year >= 2004) || (form == Form12 && year >= 2005);
}
// Picks taxable rents that aren't lettings. The two amounts are added, so either of them alone can
// bring a property into the notice.
bool HasRentOfOwner(const Row& property) {
  return IsTaxableRent(property) && !IsLetting(property) &&
         property.Number("GROSSRENTR") + property.Number("S23CB") > 0;
}

/// Sold above its cost, but without a gain, a loss or a relief: the user works the gain out and types it.
bool LacksGain(const Row& asset) {
  // The price has to beat the higher of the two figures. With CA_VALUE 10,000 and INDXC 12,000, a
  // CONSID of 11,500 is no sign of a missing gain, although it is above the first.
  const double cost = std::max(asset.Number("CA_VALUE"), asset.Number("INDXC"));
  const QStringList reliefs{"ROLLREL", "PPRREL", "RETRWF", "RETROF", "OTHREL"};
  // A gain, a loss or a single ticked relief explains the disposal, and the asset isn't reported.
  return IsDisposal(asset) && asset.Number("CONSID") > cost && asset.Number("AMOUNT") == 0 &&
         asset.Number("CY_LOSS") == 0 &&
         std::ranges::none_of(reliefs, [&](const QString& relief) { return asset.Logical(relief); });
}
/// From 2005 on the year's summary has the reliefs; whoever overrides it types the gains there.
bool SettlesGains(const Row& summary) {
  // Each relief has two columns here, where an asset has one flag. One amount above zero in any of
  // them is enough, and it silences the notice about missing gains for all assets of the client.
  const QStringList reliefs{"PPR_S",    "PPR_SP",    "RETRWF_S", "RETRWF_SP",
                            "RETROF_S", "RETROF_SP", "OTHREL_S", "OTHREL_SP"};
  return summary.Logical("OVERRIDE") ||
         std::ranges::any_of(reliefs, [&](const QString& relief) { return summary.Number(relief) > 0; });
}

// Disposals that IsDisposalOfOtherClass turns down aren't held to these two rates.
bool HasNoRateOfGains(const Row& asset) {
  const int rate = asset.Integer("RATE");
  return IsDisposalOfOtherClass(asset) && rate != 20 && rate != 40;
}
/// Why a return would have a gain without its tax.
QStringList FaultsOfGains(const ClientYear& client, RowsRef assets) {
  // Where the summary was typed, the single assets aren't checked for their date or rate.
  if (HasTypedCgtSummary(client)) return {};
  // Both checks look only at disposals with a gain above zero, so a loss with a wrong date or rate
  // isn't reported.
  const auto isAny = [&](const Condition& faulty) {
    return CountFiltered(AllOf(AllOf(IsDisposal, "AMOUNT > 0"), faulty), assets) > 0;
  };
  QStringList faults;
  if (isAny(Not(IsDisposedOfIn(client.taxYear, client.database))))
    faults << "its \"Disposal Date\" is not in the tax year";
  // Rates are checked from 2001 on. An asset can fail both tests, and the two faults are then told
  // separately.
  if (client.Yr1() >= 2001 && isAny(HasNoRateOfGains)) faults << "its \"Rate\" is neither 20 nor 40";
  return faults;
}

}  // namespace

// Builds the notice for one kind of return. It only reads the client's data, and works from the
// couple's entries as they are on file, not from the queries of an open return.
QString NoticeOfIncomeLeftOut(IncomeReturn form, const ClientYear& ofCouple) {
  const TMarStatRec status = LoadMarStatRec(ofCouple);
  // From here on the client is taken as the return takes them. Otherwise entries of a spouse whom
  // the return ignores would be listed as having no place on the form.
  const ClientYear client = ForReturn(ofCouple, status);
  const int year = client.Yr1();
  const TMenuRec menu = LoadMenuRec(client);
  const auto isOnFile = [&](const Entry& entry) {
    return std::ranges::any_of(QString(entry.tables).split(' '), [&](const QString& table) {
      // MAR_STAT is opened directly, while the other tables go by the client's menu.
      const OrvoQueryPtr rows = table == "MAR_STAT" ? client.Open(table) : OpenSection(table, menu, client);
      return CountFiltered(entry.rows, rows) > 0;
    });
  };
  // One list for each kind in both arrays: what Form 11 could take instead, and what it can't take
  // either.
  std::array<QStringList, std::size(kKinds)> onForm11, nowhere;
  for (const Entry& entry : EntriesWithGaps(client)) {
    // The place on the form is tested first, as it needs no data; tables are opened only for
    // entries that this return can't show.
    if (entry.HasPlaceOn(form, year) || !isOnFile(entry)) continue;
    // If the return is Form 11 itself, all names end up in the second array, because a place on
    // Form 11 was ruled out just above.
    QStringList& names = (entry.HasPlaceOn(Form11, year) ? onForm11 : nowhere)[entry.kind];
    // Entries with a shared name are listed once, however many of them match.
    if (!names.contains(entry.name)) names << entry.name;
  }
  // Form 11 says for itself which part of something it has no place for.
  for (const Kind kind : kKinds)
    erase_if(nowhere[kind], [&](const QString& name) { return onForm11[kind].contains(name); });

  QStringList sentences;
  const QString made = form == RosFile ? "file" : "form";
  // Makes one line for a kind, such as "This form leaves out income for which it has no place:
  // balancing charges. Declare this on Form 11 on paper."
  const auto tell = [&](Kind kind, const QStringList& names, const QString& where) {
    if (names.isEmpty()) return;
    const auto& [what, verb] = kWords[kind];
    // Rent paid carries its own advice, so the closing words are dropped if it is the only name.
    // Beside other names they are still added, for the sake of those.
    sentences << "This " + made + " leaves out " + what + " for which it has no place: " + names.join("; ") + "." +
                     (names == QStringList{kRentPaid} ? "" : " " + QString(verb) + " this " + where + ".");
  };
  const QString inLetter = "in a letter to the Revenue";
  for (const Kind kind : kKinds) {
    tell(kind, onForm11[kind], "on Form 11 on paper");
    // The advice for Form 11 is shorter, as it would make no sense to add there that Form 11 has
    // no place either.
    tell(kind, nowhere[kind], form == Form11 ? inLetter : inLetter + ", as Form 11 has no place for it either");
  }
  // The flag is tested first, since the comparison may have to open many tables.
  if (client.isWithoutSpouse && HasEntriesOfSpouse(client, menu))
    sentences << "Entries of a spouse are still on file. This " + made + " leaves them out, as the marital status is " +
                     status.STAT + ".";
  // The form and year are tested before the properties are opened, so other returns skip the
  // query.
  if (LeavesOutOwnersRents(form, year) && CountFiltered(HasRentOfOwner, OpenSection("PROPERTY", menu, client)) > 0)
    sentences
        << "This " + made +
               " leaves out the rent of a property that is entered as \"Owner Occupier\". Choose \"Investor\" for "
               "it under Case V, and make the " +
               made + " again.";
  const OrvoQueryPtr assets = OpenSection("DISPOSAL", menu, client);
  // A typed summary, or one with reliefs, accounts for the missing gain, so the user isn't asked
  // for it.
  if (CountFiltered(LacksGain, assets) > 0 && !SettlesGains(client.FirstRow("CGT_SUM")))
    sentences
        << "An asset was disposed of above its cost, but has neither a gain nor a loss or relief. Enter its \"Gain "
           "For Year\" under Chargeable Assets, and make the " +
               made + " again.";
  // Gives a line for each fault, not for each asset: three assets with a wrong date are told once.
  for (const QString& fault : FaultsOfGains(client, assets))
    sentences << "An asset was disposed of with a gain, but " + fault +
                     ". Correct it under Chargeable Assets, and make the " + made + " again.";
  return sentences.join('\n');
}
