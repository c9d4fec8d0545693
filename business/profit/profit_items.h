/*
 * Tables for the sections of the adjusted profit computation, pairing the captions of its sheet
 * with the columns that hold the amounts. An item that is broken down further carries a number
 * that ties it to rows of AP_OTHER. Expenses with a private share have a type of their own, as
 * they need three columns in place of one. There is no code here, so whatever reads the tables has
 * to do the adding up and leave out what doesn't count.
 */
#pragma once

// The items of AP_ADD and AP_LESS as the computation's sheet lists them. Only an amount above 0 counts.

struct ProfitItem {
  const char* caption;
  const char* column;
  // 0 marks an item without such rows. The numbers 1 to 5 are each used once across the tables
  // below, so a new list needs another one.
  int source = 0;               // of the rows of AP_OTHER that say what it is made of
  // Comes after source, so a row that sets it has to spell out the 0 before it.
  const char* above = nullptr;  // a line over it, and over the next items that have the same
};

inline constexpr ProfitItem kDisallowableItems[] = {
    {"    Depreciation", "DEPR"},
    {"    Amortisation", "AMORT"},
    {"    Increase in Bad Debts Provisions", "BAD_GEN_I"},
    {"    Increase in Other Provisions", "OTH_GEN_I"},
    {"    Loss on Disposal of Fixed Assets", "DISP_FA_L"},
    {"    Loss on Sale of Investments", "SL_INV_L"},
    {"    Business Entertainment Expenses", "BUS_ENT_X"},
    {"    Interest/Penalties on Overdue Tax", "INT_OD_TX"},
    {"    Capital Expenditure", "CAP_EXP"},
    {"    Patent Royalties", "PAT_ROY"},
    {"    Other ", "WH_DIS_OTH", 3},
};

inline constexpr ProfitItem kPartiallyDisallowableItems[] = {
    {"    Repairs", "REPAIRS"},
    {"    Subscriptions and Donations", "DONATE"},
    {"    Legal & Professional Charges", "LEG_PROF"},
    {"    Leasing Charges", "LEAS_CHG"},
    {"    Lease Interest", "LEAS_INT"},
    {"    Other ", "P_DIS_OTH", 1},
};

/// An expense of which a share is private.
struct PrivateShare {
  const char *caption, *charge, *percent, *disallowed;
};

// REPAIR here and REPAIRS among the partially disallowable items are different columns.
inline constexpr PrivateShare kPrivateShares[] = {
    {"    Light & Heat", "LIGHT", "LIGHT_PER", "LIGHT_NET"},
    {"    Insurance", "INSUR", "INSUR_PER", "INSUR_NET"},
    {"    Repairs", "REPAIR", "REP_PER", "REP_NET"},
    {"    Telephone", "PHONE", "PHONE_PER", "PHONE_NET"},
};

inline constexpr ProfitItem kAppropriations[] = {
    {"    - Private Expenses", "PRIVATE"},
    {"    - Mortage Interest - Personal", "MOR_INT_P", 0, ""},
    {"    - Goods for Own Use", "GOODS_OWN"},
    {"    Other ", "EX_TRD_OTH", 2},
};

inline constexpr const char* kGeneralProvisions = "    Decrease in General Provisions";

// The two rows for provisions name one constant, so their line is the same by address as well as
// by text. They have to stay next to each other to share it.
inline constexpr ProfitItem kTaxDeductibleItems[] = {
    {"    Profit on Disposal of Fixed Assets", "DISP_FA_P"},
    {"    Profit on Disposal of Investments", "DISP_INV_P"},
    {"       - Bad Debts ", "BAD_GEN_D", 0, kGeneralProvisions},
    {"       - Other ", "OTH_GEN_D", 0, kGeneralProvisions},
    {"    Capital Grants", "CAP_GRNTS"},
    {"    Capital Receipts", "CAP_REC"},
    {"    Artists Exempt Earnings", "ART_EXMPT"},
    {"    Exempt Patent Royalties", "PAT_RYLT"},
    {"    Lease Premium Deduction", "LES_PREM"},
    {"    Acquisition of Know-how", "KNOW_HOW"},
    {"    Urban Renewal Rent Deduction", "U_R_RENT"},
    {"    Scientific Research", "SCI_RES"},
    {"    Acquisition of Patents", "ACQ_PAT"},
    {"    Registration/Renewal of Trademarks", "REG_PAT"},
    {"    Restrictive Covenants (Post 24.4.92)", "REST_COVN"},
    {"    Other ", "TAX_DED_OT", 4},
};

// PAT_RYLTNE, the PAT_RYLT of the deductible items and the PAT_ROY of the disallowable ones are
// three separate columns.
inline constexpr ProfitItem kNonTradeIncome[] = {
    {"    Dividends Receivable - Irish", "DIV_REC_I"},
    {"    Dividends Receivable - Foreign", "DIV_REC_O"},
    {"    Interest Receivable", "INT_REC"},
    {"    Rent Receivable", "RENT_REC"},
    {"    Dealing in or Developing Land", "DEV_LAND"},
    {"    Non Exempt Patent Royalties", "PAT_RYLTNE"},
    {"    Other ", "NON_TRD_OT", 5},
};
