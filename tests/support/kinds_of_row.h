/*
 * Holds two tables of test data, kKindsOfRow for incomes and kKindsOfRelief for reliefs, with the
 * code that turns an entry into database rows. An entry keeps only the columns that set its kind
 * apart; ExistsIn() tells whether it applies to a year, and RowsFor() or Rows() builds pairs of
 * table name and row. Both work on copies, so the shared entries stay as they are. The constant
 * rows that entries copy stand above the tables, because they must be initialised first.
 */
#pragma once

#include "common/client_year.h"
#include "common/records.h"

// A row of every kind of income and of relief, as its window leaves it, for tests that must hold for all of them.

/// What each kind is worth before tax.
inline constexpr double kAmountOfKind = 4321;

// Entries are mostly filled by position, so a new field belongs at the end and needs a default;
// one in the middle would shift the values of the entries below. Entries that skip to a late field
// name their fields instead.
struct KindOfRow {
  const char* name;
  const char* table;
  // Each column gets the whole amount, not a share of it: "GROSSRENTR INCOME" puts 4321 in both.
  // Only a single blank may stand between two names, as a second one would yield an empty column
  // name.
  const char* amounts;  // the columns that hold it, with blanks between them
  // The columns that mark the kind. RowsFor() sets the amounts afterwards, so a column named in
  // both ends up with the amount.
  Row row{};
  // Not used in building the rows; it tells a test what to expect. It is false for special
  // savings, an own patent, a room and a patent dividend.
  bool isTaxed = true;
  int from = 1998;  // the years that have it; 1998 is 1998-99
  // Both ends are included, and 9999 stands for no end.
  int until = 9999;
  bool isNet = false;  // typed after tax at the standard rate
  // Moves the opening date back, and has an effect only in P_OC_IN, the one table for which
  // RowsFor() sets that date.
  int yearsHeld = 0;   // of an account, a fund or a policy, before the tax year

  bool ExistsIn(int year) const { return year >= from && year <= until; }

  /// For TestDatabase::AddClient: the row, and the exchange rate that it may need.
  std::vector<std::pair<QString, Row>> RowsFor(const ClientYear& client) const {
    // Turns the amount before tax into what is typed after tax. At a standard rate of 0.20, 4321 *
    // 0.80 = 3456.80 is stored. The rate is loaded only for net kinds and comes from the client's
    // own year and database.
    const double kept = isNet ? 1 - LoadLiaParaRec(client.taxYear, client.database).STAND_RATE : 1;
    Row filled = row;
    for (const QString& column : QString(amounts).split(' ')) filled.Set(column, kAmountOfKind * kept);
    // Compared as a QString, since == on two char pointers would compare addresses.
    if (table == QString("P_OC_IN")) {
      // The account is opened on 1 June of the client's first year, less the years held: with
      // Yr1() at 2004 and yearsHeld at 2, on 1 June 2002.
      filled.Set("DAT_ACC_OP", QDate(client.Yr1() - yearsHeld, 6, 1));
      filled.Set("COUNTRY", "France");
    }
    // The exchange rate goes along with every kind, foreign or not. Its country must be spelled as
    // in the rows that name one, and a rate of 1 leaves amounts the same after conversion.
    return {{table, filled}, {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}}};
  }
};

// With a benefit, the entry is named after it and the amount goes into PAY_AMOUNT as well as
// GROSS; without one, it is named after the category and only GROSS is filled. The benefit may be
// empty but not null, as its first character is read. The entry keeps the pointers it is given, so
// pass string literals.
inline KindOfRow KindOfPay(const char* category, const char* benefit = "") {
  return {*benefit ? benefit : category,
          "P_SALPEN",
          *benefit ? "GROSS PAY_AMOUNT" : "GROSS",
          {{"CATEG", category}, {"SUBCATEG", benefit}}};
}

// Shared by the entries for policies, which differ in the column that holds the amount, in their
// years or in the years held. A change here reaches all of them.
inline const Row kLifePolicy{{"TYPE", "Foreign Life Policy"}, {"FROM_EU", true}};
inline const Row kEuFund{{"TYPE", "Offshore Fund"}, {"FROM_EU", true}};

// Several entries may use the same table and differ only in marker columns such as TYPE, CATEG or
// E_TYPE. Where a kind is recorded differently over time, entries split the years between them:
// the balancing charge goes into BAL_CHG and ADJ_PROFIT from 2005, while the one above the
// allowances, for 1998 to 2004, fills BAL_CHG alone and sets TOT_CAP and C_Y_CLAIM to the negative
// amount. When one such range changes, its counterpart has to change too, or a year is covered
// twice or not at all.
inline const KindOfRow kKindsOfRow[] = {
    {"trade", "TRADE", "ADJ_PROFIT", {{"TRADE", true}, {"COMP_NAM", "Shop"}}},
    {"balancing charge", "TRADE", "BAL_CHG ADJ_PROFIT", {{"TRADE", true}, {"COMP_NAM", "Shop"}}, true, 2005},
    {"balancing charge above the allowances",
     "TRADE",
     "BAL_CHG",
     {{"TRADE", true}, {"COMP_NAM", "Shop"}, {"TOT_CAP", -kAmountOfKind}, {"C_Y_CLAIM", -kAmountOfKind}},
     true,
     1998,
     2004},
    {"government stock", "P_UNTAX", "INCOME", {{"TYPE", 0}}},
    {"exchequer bills", "P_UNTAX", "INCOME", {{"TYPE", 1}}},
    {"credit union", "P_UNTAX", "INCOME", {{"TYPE", 2}}},
    {"other loans", "P_UNTAX", "INCOME", {{"TYPE", 3}}},
    {"deposit", "P_ITI_IN", "GROSS", {{"EU_IRL", "I"}}},
    {"loan stock", "P_ITI_IN", "GROSS", {{"EU_IRL", "I"}, {"LOAN_ST", true}}},
    {"special savings", "P_ITI_IN", "GROSS", {{"EU_IRL", "I"}, {"SPEC_SAV", true}}, false},
    {"EU interest", "P_ITI_IN", "GROSS", {{"EU_IRL", "E"}}},
    {"EU interest marked special savings", "P_ITI_IN", "GROSS", {{"EU_IRL", "E"}, {"SPEC_SAV", true}}},
    {"development land", "P_DEVLND", "PROFIT"},
    {"settlement", "P_INC_SE", "GROSS"},
    {"estate", "P_INC_AD", "GROSS", {{"TAX", 7}}},
    {"covenant", "P_INC_RE", "GROSS"},
    {"royalty", "P_INDUC", "AMOUNT", {{"OWN_PAT", "N"}}},
    {"own patent", "P_INDUC", "AMOUNT", {{"OWN_PAT", "Y"}}, false},
    {"other profits", "P_PRO_IN", "GROSS"},
    {"other earnings", "EARNING", "GROSS"},
    {"annuity", "ANNUIT", "GROSS"},
    {"maintenance", "MAR_STAT", "MAN_REC", {{"REC_MAINT", "Y"}}},
    {.name = "maintenance net", .table = "MAR_STAT", .amounts = "MAN_REC", .row = {{"REC_MAINT", "N"}}, .isNet = true},
    {"rent", "PROPERTY", "GROSSRENTR INCOME", {{"TYPE", "Ordinary Rental Property"}, {"INVESTOR", "Investor"}}},
    {"clawback", "PROPERTY", "S23CB INCOME", {{"TYPE", "Section 23 Property"}, {"INVESTOR", "Investor"}}},
    {"room", "PROPERTY", "GROSSRENTR INCOME", {{"TYPE", "Rent A Room Relief"}}, false},
    {"room without relief",
     "PROPERTY",
     "GROSSRENTR INCOME",
     {{"TYPE", "Rent A Room Relief"}, {"NOTROOM", true}, {"INVESTOR", "Owner"}},
     true,
     2004},
    {"rent of an owner-occupier",
     "PROPERTY",
     "GROSSRENTR INCOME",
     {{"TYPE", "Ordinary Rental Property"}, {"INVESTOR", "Owner"}}},
    KindOfPay("Employment - Subject to PAYE tax"),
    KindOfPay("Irish Employment - Subject to PAYE tax"),
    KindOfPay("Foreign Employment - Subject to PAYE tax"),
    {"public sector pay", "P_SALPEN", "GROSS", {{"CATEG", "Public Sector Employment"}}, true, 2004},
    KindOfPay("Employment (Non - PAYE)"),
    KindOfPay("Employment/Pension (Non - PAYE)"),
    KindOfPay("Pension (Non - PAYE)"),
    KindOfPay("Other Pension (Subject to PAYE Tax)"),
    KindOfPay("Annuity Pension payable under RAC \\ PRSA"),
    KindOfPay("Early Farm Retirement Pension"),
    KindOfPay("Social Welfare Pension", "Old Age Pension"),
    KindOfPay("Social Welfare Pension", "Disability Benefit"),
    KindOfPay("Social Welfare Pension", "Carers Income"),
    {"lump sum", "P_SALPEN", "REC_AMT", {{"CATEG", "Employment - Subject to PAYE tax"}, {"OTH_PAY", "Y"}}},
    {"car", "P_CAR", "BIK", {{"CAR_TYPE", "Car"}}},
    {"accommodation", "P_ACCOM", "ACC_BIK"},
    {"cheap loan", "P_PRE_LO", "BIK_AMT"},
    {"share option", "P_SHARES", "BIK_SHRS"},
    {"other benefit", "P_OTHER", "VALUE"},
    {"benefit in shares", "P_OTHER", "VALUE", {{"SHARES", true}}},
    {"employer's PRSA", "P_OTHER", "VALUE", {{"PRSA", true}}},
    {"dividend", "P_MAN_CO", "GROSS", {{"TYPE", "Other"}, {"ELIGIBLE", "N"}}},
    {"shares in lieu", "P_MAN_CO", "GROSS", {{"TYPE", "Shares in Lieu of Dividends"}, {"ELIGIBLE", "N"}}},
    {"dividend that was a patent's", "P_MAN_CO", "GROSS", {{"TYPE", "Other"}, {"ELIGIBLE", "Y"}}},
    {"patent dividend", "P_MAN_CO", "GROSS", {{"TYPE", "Patent Royalty"}, {"ELIGIBLE", "Y"}}, false},
    {"UK interest", "P_GB_NI", "STERLING"},
    {"UK interest taxed there", "P_GB_NI", "STERLING", {{"TAX", 7}}},
    {"UK interest taxed here", "P_GB_NI", "STERLING", {{"ITAX", 7}}},
    {"UK dividend", "P_DISTRI", "GROSS"},
    {"UK trade", "P_TRADE", "TAXABLE"},
    {"UK trade taxed there", "P_TRADE", "TAXABLE", {{"TAX_DEDUC", 7}}},
    {"UK pay", "P_EMPLOY", "GROSS_INC", {{"E_TYPE", "E"}}},
    {"UK pension", "P_EMPLOY", "GROSS_INC", {{"E_TYPE", "P"}}},
    {"cross-border pay", "P_EMPLOY", "TB_REL", {{"E_TYPE", "E"}, {"CBR", true}}},
    {"UK rent", "P_RENTIN", "GROSSRENTR INCOME TAXABLE"},
    {"other UK income", "P_OTHERI", "GROSS_INC"},
    {"foreign account", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Bank Account"}}},
    {"foreign account taxed there", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Bank Account"}, {"FTAX", 7}}},
    {"foreign account taxed here", "P_OC_IN", "STERLING", {{"TYPE", "Foreign Bank Account"}, {"ITAX", 7}}},
    {"fund in the EU", "P_OC_IN", "STERLING", kEuFund},
    {"fund outside the EU", "P_OC_IN", "STERLING", {{"TYPE", "Offshore Fund"}}},
    {"life policy", "P_OC_IN", "STERLING", kLifePolicy},
    {"policy's other payment", "P_OC_IN", "FTAX", kLifePolicy, true, 2001},
    {"policy's gain", "P_OC_IN", "ITAX", kLifePolicy, true, 2001},
    {"policy's gain at 43%", "P_OC_IN", "GAIN43", kLifePolicy, true, 2001},
    {"fund's gain", "P_OC_IN", "ITAX", kEuFund, true, 2001},
    {.name = "policy of an earlier year",
     .table = "P_OC_IN",
     .amounts = "STERLING",
     .row = kLifePolicy,
     .yearsHeld = 2},
    {.name = "fund of an earlier year", .table = "P_OC_IN", .amounts = "STERLING", .row = kEuFund, .yearsHeld = 2},
    {"foreign trade", "P_OC_TRA", "TAXABLE"},
    {"foreign rent", "P_OC_RI", "GROSSRENTR INCOME TAXABLE"},
    {"foreign dividend", "P_OC_DIS", "GROSS", {{"SOURCE", "O"}, {"FTAX", 7}}},
    {"US dividend", "P_OC_DIS", "GROSS", {{"SOURCE", "U"}, {"FTAX", 7}}, true, 2005},
    {"Canadian dividend", "P_OC_DIS", "GROSS NETT", {{"SOURCE", "C"}, {"FTAX", 7}}, true, 2005},
    {"foreign pay", "P_OC_EMP", "GROSS_INC", {{"E_TYPE", "E"}}},
    {"foreign pay taxed there", "P_OC_EMP", "GROSS_INC", {{"E_TYPE", "E"}, {"FTAX", 7}}},
    {"foreign pension", "P_OC_EMP", "GROSS_INC", {{"E_TYPE", "P"}}},
    {"other foreign income", "P_OC_OTH", "GROSS_INC"},
    {"remitted pay", "REMIT", "INCOME", {{"EMP_FLAG", true}}},
    {"other remittance", "REMIT", "INCOME"},
    {"remitted benefit", "REMIT", "BIK_OTH", {{"EMP_FLAG", true}}},
};

/// What most reliefs claim.
inline constexpr double kAmountOfRelief = 613;

// Made for comparing two clients, one with Rows(false) and one with Rows(true), that differ in
// nothing but the claim. Here the years come before the base row, unlike in KindOfRow, so an entry
// that fills by position and has a base row must write out its years, even 1998 and 9999.
struct KindOfRelief {
  const char* name;
  const char* table;
  // Laid over the base row, so where both have a column, the claim's value wins.
  Row claim;  // lowers the tax
  int from = 1998;
  int until = 9999;
  // There with and without the claim, so that its own effect on the tax cancels out in a
  // comparison. Left empty, the table gets no row until the relief is claimed.
  Row row{};  // the claim is a part of this

  // Both ends count: the tax on share options has 2003 twice and so exists in that year alone.
  bool ExistsIn(int year) const { return year >= from && year <= until; }

  /// With a pay of 60,000.
  std::vector<std::pair<QString, Row>> Rows(bool isClaimed) const {
    // Reliefs tied to an employment, such as those in SSUP_ANN, PEXPENSE and P_CAPALL, name the
    // same "Mill" in EMPLOY; the spelling has to agree.
    const Row pay{{"EMPLOY", "Mill"}, {"CATEG", "Employment - Subject to PAYE tax"}, {"GROSS", 60000}};
    std::vector<std::pair<QString, Row>> rows{{"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}}};
    const bool isOfPay = table == QString("P_SALPEN");
    // A relief that is itself part of the pay goes into the pay row below. Adding the pay here too
    // would give the client a second employment of 60,000.
    if (!isOfPay) rows.emplace_back("P_SALPEN", pay);
    Row own = isOfPay ? Merged(pay, row) : row;
    if (isClaimed) own = Merged(own, claim);
    // A row without columns is left out. For the unclaimed gift, only P_REST and P_SALPEN remain.
    if (own.TheColumns()) rows.emplace_back(table, own);
    return rows;
  }

 private:
  // Takes the first row by value and changes that copy, so the constants passed in stay intact.
  // Columns of the second row replace those of the same name and the others are added: pay with
  // top slicing keeps its GROSS of 60000 and gains OTH_PAY, PAY_AMT and REC_AMT.
  static Row Merged(Row row, const Row& more) {
    // An empty row has no column list to go through, which is the case for entries without a base
    // row.
    if (more.TheColumns()) {
      for (const Column& column : more.TheColumns()->All()) row.Set(column.name, more.Get(column.name));
    }
    return row;
  }
};

/// Tax that was deducted from an income.
inline KindOfRelief TaxIn(const char* table, const char* income, const char* tax = "TAX", Row row = {}) {
  // The income belongs to the base row, so it is there with or without the claim and only the 613
  // of tax makes the difference.
  row.Set(income, 3000);
  // Tables with this prefix get the country for which Rows() adds an exchange rate.
  if (QString(table).startsWith("P_OC")) row.Set("COUNTRY", "France");
  // The table doubles as the name, so names are not unique: P_INDUC, P_OC_TRA and P_OC_EMP each
  // come up twice among the reliefs.
  return {table, table, {{tax, kAmountOfRelief}}, 1998, 9999, row};
}

// A trade with a profit, so that allowances and earlier losses have something to be set against.
// The entry for the trade's loss has a row of its own without these profits.
inline const Row kShop{{"TRADE", true}, {"COMP_NAM", "Shop"}, {"ADJ_PROFIT", 20000}, {"ADJ_PRO2", 20000}};
// The blindness is in the base row, so the guide dog entry measures only what the dog adds.
inline const Row kBlind{{"STAT", "Single"}, {"BLIND", true}, {"PMED_CERT", "Y"}};

// What must exist before a relief can be claimed belongs in the base row, as the employer's home
// loan shows with its VALUE and INT_PAID. The entries for trades write 613 out, so a change of
// kAmountOfRelief does not reach them. The share options carry a fixed issue date of 1 August
// 2003, which ties them to their single year; widening the range would call for another date.
inline const KindOfRelief kKindsOfRelief[] = {
    {"charge", "P_OTH_OU", {{"GROSS", kAmountOfRelief}, {"TAX_DEDUC", "N"}}},
    {"charge paid after tax", "P_OTH_OU", {{"GROSS", kAmountOfRelief}, {"TAX_DEDUC", "Y"}}},
    {"maintenance", "MAR_STAT", {{"MAN_PAID", kAmountOfRelief}, {"MAINT1", "Y"}}, 1998, 9999, {{"STAT", "Separated"}}},
    {"scheme abroad", "SSUP_ANN", {{"EMPLOY", "Mill"}, {"MIGRANT", true}, {"PREM_PAID", kAmountOfRelief}}},
    {"scheme abroad, later", "SSUP_ANN", {{"EMPLOY", "Mill"}, {"MIGRANT", true}, {"AMTREL2", kAmountOfRelief}}},
    {"employer's scheme", "SSUP_ANN", {{"EMPLOY", "Mill"}, {"PREM_PAID", kAmountOfRelief}}},
    {"retirement annuity", "P_RETIR", {{"PREM_PAID", kAmountOfRelief}}},
    {"gift", "GIFTS", {{"AMOUNT", kAmountOfRelief}, {"G_TYPE", "D"}}},
    {"gift to a sports body", "GIFTS", {{"AMOUNT", kAmountOfRelief}, {"G_TYPE", "S"}}},
    {"gift to a school", "SCHOOLS", {{"AMOUNT", kAmountOfRelief}}, 1998, 2004},
    {"medical insurance", "PMEDICAL", {{"PREM_PAID", kAmountOfRelief}}, 1998, 2001},
    {"medical insurance from the employer", "PMEDICAL", {{"EMP_PREM", kAmountOfRelief}}, 1998, 2002},
    {"health insurance", "PPER_INS", {{"PREM_PAID", kAmountOfRelief}}},
    {"BES", "P_EXPAND", {{"CATEG", "BES"}, {"AMOUNT", kAmountOfRelief}}},
    {"film", "P_EXPAND", {{"CATEG", "FILM"}, {"AMOUNT", kAmountOfRelief}}},
    {"college fee", "COLLEG", {{"FEE_AMOUNT", kAmountOfRelief}, {"TOWHOM", "Self"}}},
    {"rent", "MAR_STAT", {{"PREVIOUS", kAmountOfRelief}, {"RENT_ALLOW", kAmountOfRelief}}},
    {"home loan", "P_BRIDGE", {{"TYPE", "O"}, {"TRS_GRANT", "N"}, {"INT_PAID", kAmountOfRelief}}},
    {"loan to buy into a company",
     "P_BRIDGE",
     {{"TYPE", "I"}, {"CO_TYPE", "PR"}, {"INT_PAID", kAmountOfRelief}, {"RELIEF", kAmountOfRelief}}},
    {"employer's home loan",
     "P_PRE_LO",
     {{"MOR_RELF", kAmountOfRelief}},
     2001,
     2004,
     {{"LO_TYPE", "Principal"}, {"VALUE", 9000}, {"INT_PAID", 700}}},
    {"expenses of an employment", "PEXPENSE", {{"EMPLOY", "Mill"}, {"EXP_PAID", kAmountOfRelief}}},
    {"capital allowance of an employment", "P_CAPALL", {{"EMPLOY", "Mill"}, {"ALL_CLAMED", kAmountOfRelief}}},
    {"Revenue Job Assist", "P_SALPEN", {{"RJA", "Y"}, {"RJA_YEAR", 1}}},
    {"top slicing relief",
     "P_SALPEN",
     {{"TSR", kAmountOfRelief}},
     1998,
     9999,
     {{"OTH_PAY", "Y"}, {"PAY_AMT", 9000}, {"REC_AMT", 9000}}},
    {"foreign earnings", "FE_DED", {{"FED", kAmountOfRelief}, {"NOQUALDAYS", 100}}, 1998, 2003},
    {"trade's allowances", "TRADE", {{"C_Y_CLAIM", 613}, {"P_M_AMT", 613}, {"TOT_CAP", 613}}, 1998, 9999, kShop},
    {"trade's earlier loss",
     "TRADE",
     {{"CYCLAIM309", 613}, {"LOSSES_309", 613}, {"TO2LOSS309", 613}},
     1998,
     9999,
     kShop},
    {"trade's loss",
     "TRADE",
     {{"CY_LOSS307", 613}, {"TOT_LOSS2", 613}},
     1998,
     9999,
     {{"TRADE", true}, {"COMP_NAM", "Shop"}}},
    {"significant building", "P_SIGNIF", {{"EXPEND", kAmountOfRelief}}},
    {"dependent relative", "P_DREL_M", {{"NAME", "Ann"}, {"ALLOWANCE", 60}, {"TP_CONT", 900}}},
    {"relative one depends on", "P_DREL_D", {{"NAME", "Ann"}, {"ALLOWANCE", 60}}, 1998, 2004},
    {"guide dog", "MAR_STAT", {{"GUIDEDOG_S", "Y"}, {"BLIND_ALLO", 825}}, 1998, 9999, kBlind},
    {"other allowance", "ALLOWANC", {{"DESC", "Other"}, {"TYPE", "Allow"}, {"AMOUNT", kAmountOfRelief}}, 2004},
    {"other credit", "ALLOWANC", {{"DESC", "Other"}, {"TYPE", "Credit"}, {"AMOUNT", kAmountOfRelief}}, 2004},
    {"new shares", "ALLOWANC", {{"DESC", "New Shares in a Company"}, {"AMOUNT", kAmountOfRelief}}, 2004},
    {"seafarer", "ALLOWANC", {{"DESC", "Seafarer Allowance"}, {"SEA_DAYS", 200}, {"AMOUNT", kAmountOfRelief}}, 2004},
    {"sportsperson", "SPORTS", {{"CLAIM", true}, {"AMOUNT", kAmountOfRelief}}, 2002},
    TaxIn("P_DEVLND", "PROFIT"),
    TaxIn("P_PRO_IN", "GROSS"),
    TaxIn("EARNING", "GROSS"),
    TaxIn("P_INC_SE", "GROSS"),
    TaxIn("P_INC_AD", "GROSS"),
    TaxIn("P_INC_RE", "GROSS"),
    TaxIn("P_INDUC", "AMOUNT", "TAX", {{"OWN_PAT", "N"}}),
    TaxIn("P_INDUC", "AMOUNT", "TAX", {{"OWN_PAT", "Y"}}),
    TaxIn("P_TRADE", "TAXABLE", "TAX_DEDUC"),
    TaxIn("P_GB_NI", "STERLING", "ITAX"),
    TaxIn("P_EMPLOY", "GROSS_INC", "TAX_DEDUC", {{"E_TYPE", "E"}}),
    TaxIn("P_OC_TRA", "TAXABLE", "FTAX"),
    TaxIn("P_OC_TRA", "TAXABLE", "ITAX"),
    TaxIn("P_OC_EMP", "GROSS_INC", "ITAX", {{"E_TYPE", "P"}}),
    TaxIn("P_OC_EMP", "GROSS_INC", "ITAX", {{"E_TYPE", "P"}, {"FTAX", 100}}),
    {"tax on share options",
     "P_SHARES",
     {{"REL_TAX", kAmountOfRelief}},
     2003,
     2003,
     {{"BIK_SHRS", 3000}, {"DATE_ISS", QDate(2003, 8, 1)}}},
};
