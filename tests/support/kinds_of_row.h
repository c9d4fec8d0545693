#pragma once

#include "common/client_year.h"
#include "common/records.h"

// A row of every kind of income, as its window leaves it, for tests that must hold for all of them.

/// What each kind is worth before tax.
inline constexpr double kAmountOfKind = 4321;

struct KindOfRow {
  const char* name;
  const char* table;
  const char* amounts;  // the columns that hold it, with blanks between them
  Row row{};
  bool isTaxed = true;
  int from = 1998;  // the years that have it; 1998 is 1998-99
  int until = 9999;
  bool isNet = false;  // typed after tax at the standard rate
  int yearsHeld = 0;   // of an account, a fund or a policy, before the tax year

  bool ExistsIn(int year) const { return year >= from && year <= until; }

  /// For TestDatabase::AddClient: the row, and the exchange rate that it may need.
  std::vector<std::pair<QString, Row>> RowsFor(const ClientYear& client) const {
    const double kept = isNet ? 1 - LoadLiaParaRec(client.taxYear, client.database).STAND_RATE : 1;
    Row filled = row;
    for (const QString& column : QString(amounts).split(' ')) filled.Set(column, kAmountOfKind * kept);
    if (table == QString("P_OC_IN")) {
      filled.Set("DAT_ACC_OP", QDate(client.Yr1() - yearsHeld, 6, 1));
      filled.Set("COUNTRY", "France");
    }
    return {{table, filled}, {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}}};
  }
};

inline KindOfRow KindOfPay(const char* category, const char* benefit = "") {
  return {*benefit ? benefit : category,
          "P_SALPEN",
          *benefit ? "GROSS PAY_AMOUNT" : "GROSS",
          {{"CATEG", category}, {"SUBCATEG", benefit}}};
}

inline const Row kLifePolicy{{"TYPE", "Foreign Life Policy"}, {"FROM_EU", true}};
inline const Row kEuFund{{"TYPE", "Offshore Fund"}, {"FROM_EU", true}};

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
     {{"TYPE", "Rent A Room Relief"}, {"NOTROOM", true}},
     true,
     2004},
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
