/*
 * Describes the window for trades and partnerships as data: which columns it shows, on which page,
 * under what caption and in which years. The lists come first and are gathered into kTradeSpec,
 * which TfrmCaseIandII hands to its base class. Columns without a prefix belong to TRADE, those
 * with ACCINFO. to the accounts the window adds under that name. Totals shown read-only are worked
 * out in trades.cpp, which finds columns, group names and panel titles by their text, so a name
 * changed here has to change there too.
 */
#include "entry/income/trade_fields.h"

#include "facts/trades.h"

using namespace fields;

// RowShown in trades.cpp steers parts of this page. PTAX_REF, NO_PARTS and SHARE_PER open only
// once TRADE is stored as false, a partnership; DLANDINC needs DLAND; the group is shown or hidden
// by its name, Apportionment. APP_AMT is a fraction of 1: with APPORTION ticked, CheckTrade lets
// 0.75 through and turns away 75.
static const FieldList kDetails = {
    Edit("COMP_REF", "Business Reference:"),
    Lines("Address:", {"AD1", "AD2", "AD3"}),
    Edit("COMM_DATE", "Commencement Date:"),
    Tick("MAIN", "Main Trade/Partnership"),
    Choice("TRADE", "Type:", {{"Trade", true}, {"Partnership", false}}),
    Edit("PTAX_REF", "Tax Reference:"),
    Edit("NO_PARTS", "Number of Partners:"),
    Edit("SHARE_PER", "Share %:").Length(3),
    Line("Residential Development Land:", {Tick("DLAND", "Separate Trade"), Edit("DLANDINC", "Income")}),
    Tick("CESS", "Income ceased During the year"),
    Edit("CESSDATE", "Date of Cessation"),
    Tick("APPORTION", "Apportion Profit / Acc Menu").From(2005),
    Line("Apportion By:", {Edit("APP_AMT"), Tick("APP_PRO", "Adjusted Profit"), Tick("APP_ACC", "Accounts Menu")})
        .Named("Apportionment")
        .From(2005),
};

// RetotalCapitalAllowances fills the four read-only amounts. A new amount has to go into its sum
// and into kCapital in TotalsAfter, or the totals will not follow it. BAL_CHG ends here with 2004
// because only up to then is it taken off the pool; from 2005 it is entered in the Adjusted Profit
// panel.
static const FieldList kCapAllowances = {
    Edit("P_M_AMT", "Plant and Machinery:"),
    Edit("I_B_AMT", "IBA and/or FBA:"),
    Edit("O_AMT", "Other:"),
    Edit("CAP_C_Y", "Capital Allowances C/Y:").ReadOnly(),
    Edit("CAP_FWD", "Capital Allowances B/F:"),
    Edit("BAL_ALL", "Balancing Allowances:"),
    Edit("BAL_CHG", "Balancing Charges:").Until(2004),
    Edit("TOT_CAP", "Available Pool / Net Charges:").ReadOnly(),
    Edit("C_Y_CLAIM", "Used Against Profit:"),
    Edit("TOT_CAP2", "Available for Set Off / Carry Forward:").ReadOnly(),
    Edit("CAP_S318", "Used S381/392:"),
    Edit("CAP_CFWD", "Capital Allowances Carried Forward:").ReadOnly(),
    Tick("POOLING", "Pooling Election").Until(2004),
};

// Names with 307 belong under S381 and those with 309 under S382, which is the order of the cells.
// TOT_LOSS2 has no counterpart, as it comes off the 307 side alone. CY_318_307 is also written
// from CAP_S318 when the capital allowances are totalled, which replaces a figure typed here.
// LOSS_C_FWD stands outside the table because it joins both sides.
static const FieldList kLosses = {
    Table({"S381", "S382"},
          {
              Line("Losses B/Back or B/Fwd:", {Edit("LOSSES_307").Until(2004), Edit("LOSSES_309")}),
              Line("Current Year Losses:", {Edit("CY_LOSS307"), Edit("CY_LOSS309").Until(2004)}),
              Line("S392 Capital Allowances:", {Edit("CY_318_307"), Edit("CY_318_309")}),
              Line("Total Losses:", {Edit("TO2LOSS307").ReadOnly(), Edit("TO2LOSS309").ReadOnly()}),
              Line("Case I and II C/Y Claim:", {Edit("CYCLAIM307").Until(2004), Edit("CYCLAIM309")}),
              Line("Against Other Income:", {Edit("TOT_LOSS2")}),
              Line("Loss Available C/B or C/F:", {Edit("LOSSAVL307").ReadOnly(), Edit("LOSSAVL309").ReadOnly()}),
              Line("Carried Back:", {Edit("LOSS_CB307").Until(2004), Edit("LOSS_CB309")}),
          }),
    Edit("LOSS_C_FWD", "Losses C/Fwd:").ReadOnly(),
};

// The basis period is entered above the pages, in kTradeSpec, and only shown here. NET_CREDIT is
// the difference of two amounts cut to whole euro: 120.90 and 20.50 give 120 - 20 = 100.
static const FieldList kWithholdingTax = {
    Line("Basis Period for Profits Assessed in Current Year:",
         {Edit("YR_BEGIN").ReadOnly(), Edit("YEAR_END", "to:").ReadOnly()}),
    Edit("SUFFERED", "Withholding Tax for Credit Period:"),
    Edit("REFUNDED", "Interim Refunds:"),
    Edit("NET_CREDIT", "Net Withholding Tax Credit:").ReadOnly(),
};

// Not static, because FormCreate walks through this list to relabel the fields; captions without
// %1 come through unchanged. A const object is private to its file unless declared extern, so the
// header with that declaration has to stay included.
const FieldList kTradeReview = {
    Edit("ADJPROF_01", "%1 adjusted profit for corresponding period"),
    Edit("PROFASS_01", "Profits assessed in %1 year of assessment"),
    Edit("ADDINC_01", "Additional Income assessable in %1"),
    Edit("ADDTAX_01", "Additional Income Tax Due"),
    Edit("REV_ASSES", "Revised profits assessable in %1 year of assessment"),
};

// The codes are what the row stores, and they do not follow the order on screen: 4 stands before
// 2. Keep each with its sentence when the list changes. RowShown shows the earlier return only for
// 0, and CopyTrade gives 2 to a copy whose TYPE is empty.
static Field AccountsType(const QString& turnover) {
  return Choice(
      "ACCINFO.TYPE", {},
      {
          {"You have previously submitted accounts information relating to this return.", "0"},
          {"The income is from a partnership and the accounts have been / will be submitted manually.", "1"},
          {"The turnover is in excess of " + turnover + " and the accounts have been / will be submitted manually.",
           "4"},
          {"None of the above.", "2"},
      });
}

// Runs while kAccounts is initialized, so the list is fetched once and not each time the window
// opens.
static Items EarlierReturns() {
  // Held in a variable so that begin and end belong to the same list; two calls would give
  // iterators into two.
  const QStringList returns = ReturnsWithAccounts();
  return {returns.begin(), returns.end()};
}

// ACCINFO.TYPE stands here twice with adjoining years, so that one wording applies at a time: €13
// million up to 2004, €20 million from 2005. A further limit needs an Until on the last one and a
// new From. In captions && shows as one ampersand, since Qt takes a single one as the mark of a
// shortcut key.
static const FieldList kAccounts = {Pages({
    Box("Accounts Type",
        {
            AccountsType("€13 million").Until(2004),
            AccountsType("€20 million").From(2005),
            Pick("ACCINFO.TAX_RETURN",
                 "State the income tax return to which accounts were submitted:", EarlierReturns())
                .OrNone(),
        }),
    Box("Income && Trading",
        {
            Edit("ACCINFO.SALES", "Sales \\ Receipts \\ Turnover"),
            Edit("ACCINFO.GMS", "Receipts from Goverment Agencies (GMS, Etc.)"),
            Edit("ACCINFO.OTHER", "Other income including tax exempt income"),
            Edit("ACCINFO.PURCHASES", "Purchases"),
            Edit("ACCINFO.TRADINGPRO", "Gross Trading Profits"),
        }),
    Box("Expenses/Deductions",
        {
            Edit("ACCINFO.SALARIES", "Salaries \\ Wages, Staff costs"),
            Edit("ACCINFO.SUBCONT", "Sub-Contractors"),
            Edit("ACCINFO.CONSULTANT", "Consultancy, Professional fees"),
            Edit("ACCINFO.SUBSIST", "Motor, Travel and Subsistence"),
            Edit("ACCINFO.REPAIR", "Repairs \\ Renewals"),
            Edit("ACCINFO.WRITEOFF", "Depreciation, Goodwill \\ Capital write off"),
            Edit("ACCINFO.BADDEBTS", "Provisions including bad debts (indicate + or -)"),
            Edit("ACCINFO.EXPENSES", "Other Expenses (Total)"),
        }),
    Box("Capital A/C && Bal Sheet",
        {
            Edit("ACCINFO.CAPITAL", "Cash \\ Capital Introduced"),
            Edit("ACCINFO.DRAWINGS", "Drawings  (Net of tax and Pension Contributions)"),
            Edit("ACCINFO.CLOSINGBAL", "Closing Capital Balance (Indicate + or - )"),
            Edit("ACCINFO.STOCK", "Stock, Work in progress, Finished goods"),
            Edit("ACCINFO.DEBTORS", "Debtors and Prepayments"),
            Edit("ACCINFO.CASHBANK", "Cash \\ Bank (Debit)"),
            Edit("ACCINFO.LOANS", "Bank \\ Loans \\ Overdraft (Credit)"),
            Edit("ACCINFO.CDEBIT", "Client Account Balances (Debit)"),
            Edit("ACCINFO.CCREDIT", "Client Account Balances (Credit)"),
            Edit("ACCINFO.ACCURALS", "Creditors and Accruals"),
            Edit("ACCINFO.TAXCREDIT", "Tax Creditors"),
            Edit("ACCINFO.NETASSETS", "Net Assets (Indicate + or - )"),
        }),
    Box("Adj. Profit",
        {
            Edit("ACCINFO.NETPROFIT", "Net Profit per Accounts"),
            Edit("ACCINFO.NETLOSS", "Net Loss per Accounts"),
        }),
    Box("Adjustments",
        {
            Edit("ACCINFO.MOTOREXP", "Motor Expenses"),
            Edit("ACCINFO.DONATIONS", "Donations (Political and charitable) \\ Entertainment"),
            Edit("ACCINFO.LIGHTHEAT", "Light, Heat and Phone"),
            Edit("ACCINFO.NETGAIN", "Net gain on sale of fixed \\ chargeable assets"),
            Edit("ACCINFO.NETLOSS2", "Net loss on sale of fixed \\ chargeable assets"),
            Memo("ACCINFO.DETAILS", "Additional Information").Length(500),
        }),
})};

// These ticks share the ACCINFO row with the amounts of kAccounts, and some names are close:
// STOCKS is a tick here, STOCK an amount there. OTHERNOTES and OTHERCHNG are both captioned Other,
// while OTHER is income.
static const FieldList kAccountNotes = {
    Box("Reservations in the Accountant's Report",
        {
            Tick("ACCINFO.ACCEPT", "Acceptance of management assurances"),
            Tick("ACCINFO.BREAKDOWN", "Accounting Breakdown"),
            Tick("ACCINFO.SUBSTAN", "Unable to substantiate cash transactions"),
            Tick("ACCINFO.OTHERNOTES", "Other"),
        }),
    Box("Change of accounting policies",
        {
            Tick("ACCINFO.DEPREC", "Depreciation of fixed assets"),
            Tick("ACCINFO.STOCKS", "Stocks and work in progress"),
            Tick("ACCINFO.PROPERTY", "Property development transaction"),
            Tick("ACCINFO.OTHERCHNG", "Other"),
        }),
    Box("Business Activities", {Tick("ACCINFO.CHANGE", "Change in nature of business activities")}),
};

/// An allowance of one incentive scheme, for owners who occupy the building and for those who let it.
static Field Incentive(const QString& caption, const QString& column) {
  // RESURB gives RESURBO for the owner occupier and RESURBI for the investor. The order has to
  // match the headings of the tables in kIncentives.
  return Line(caption, {Edit(column + "O"), Edit(column + "I")});
}
static Field LessorIncentive(const QString& caption, const QString& column) {
  return Line(caption, {Edit(""), Edit(column + "I")});
}

// Clicked opens this panel by its title, so the two texts must agree. The prefixes RES and IND
// keep apart schemes found in both boxes: Urban Renewal is RESURB in one and INDURB in the other.
// The totals in trades.cpp read none of these amounts.
static const PanelSpec kIncentives{
    "Property Incentives",
    {Line({},
          {
              Box("Residential Property", {Table({"Owner Occupier", "Investor -  Lessor"},
                                                 {
                                                     Incentive("Urban Renewal", "RESURB"),
                                                     Incentive("Town Renewal", "RESTOWN"),
                                                     LessorIncentive("Seaside Resort", "RESSEA"),
                                                     Incentive("Rural Renewal", "RESRUR"),
                                                     Incentive("Living over the Shop", "RESSHOP"),
                                                     Incentive("Park and Ride", "RESPARK"),
                                                     LessorIncentive("Student Accommodation", "RESSTUD"),
                                                 })}),
              Box("Industrial Building Allowance", {Table({"Owner Occupier", "Investor -  Lessor"},
                                                          {
                                                              Incentive("Urban Renewal", "INDURB"),
                                                              Incentive("Town Renewal", "INDTOWN"),
                                                              Incentive("Seaside Resort", "INDSEA"),
                                                              Incentive("Rural Renewal", "INDRUR"),
                                                              Incentive("Car Parks", "INDCARP"),
                                                              Incentive("Living over the Shop", "INDSHOP"),
                                                              Incentive("Enterprise Areas", "INDENT"),
                                                              Incentive("Park and Ride", "INDPARK"),
                                                              Incentive("Hotels", "INDHOTL"),
                                                              Incentive("Holiday Cottages", "INDCOTG"),
                                                              Incentive("Holiday Hostel", "INDHOST"),
                                                              Incentive("Guest Home", "INDGEST"),
                                                              Incentive("Nursing Homes", "INDNURS"),
                                                              Incentive("Housing for elderly/infirm", "INDELDR"),
                                                              Incentive("Convalescent Homes ", "INDCONV"),
                                                              Incentive("Private Hospitals", "INDHOSP"),
                                                              Incentive("Sports Clinics", "INDSPRT"),
                                                              Incentive("Childcare Buildings", "INDCHLD"),
                                                          })}),
          })},
};

// Of the amounts beside the pages, C_Y_CLAIM is typed under Cap Allowances, while UTIL_LOSS and
// NET_CREDIT are worked out. From 2005 entering ADJ_PROFIT opens the Adjusted Profit panel, and
// PanelDone writes the sum back: 4200 and 800 make 5000. CopyTrade swaps the stored words Self and
// Spouse, so they cannot be reworded here alone. Designated initializers must keep the order in
// which EntrySpec declares its members.
const EntrySpec kTradeSpec{
    .caption = "Case I/II Trade or Partnership",
    .table = "TRADE",
    .menuColumn = "CASE1_2",
    .help = 6001,
    .grid =
        {
            {"SELF", "Self/Spouse"},
            {"TYPE", "Business Type"},
            {"ADJ_PROFIT", "Adjusted Profit"},
            {"ARTEX", "Artists Exempt "},
            {"C_Y_CLAIM", "Capital Allowances"},
            {"UTIL_LOSS", "Losses"},
            {"NET_CREDIT", "Withholding Tax"},
            {"YR_BEGIN", "Period Start"},
            {"YEAR_END", "Period End"},
        },
    .owner = {.items = {{"Se&lf", "Self"}, {"&Spouse", "Spouse"}}},
    .details =
        {
            Edit("COMP_NAM", "Business Name:").Hint("you can only edit this field when you have added a new record"),
            List("TYPE", "Business Type:").ItemsFrom("BTYPE", "NAME"),
            Line("Basis Period from:",
                 {Edit("YR_BEGIN"), Edit("YEAR_END", "to:"), Tick("ACC_DATE", "Change in Accounting Date")}),
            Pages({
                Box("Details", kDetails),
                Box("Cap Allowances", kCapAllowances),
                Box("Losses", kLosses),
                Box("Withholding Tax", kWithholdingTax),
                Box("Review of Income Tax", kTradeReview),
                Box("Accounts", kAccounts),
                Box("Account Notes", kAccountNotes).Until(2003),
            }),
        },
    .amounts =
        {
            Edit("ADJ_PROFIT", "Adjusted Profit:"),
            Edit("ARTEX", "Artists Exempt Income:").Until(2003),
            Edit("C_Y_CLAIM", "Capital Allowances :").ReadOnly(),
            Edit("UTIL_LOSS", "Losses : ").ReadOnly(),
            Edit("NET_CREDIT", "Withholding Tax :").ReadOnly(),
            Button("cmdPropertyIncentives", "Property Incentives"),
        },
    .panels =
        {
            kIncentives,
            {"Adjusted Profit",
             {Edit("ADJ_PRO2", "Adjusted Profit:"), Edit("BAL_CHG", "Balancing Charges:")},
             "COMP_NAM"},
        },
    .onlyFor = {{HasCeased, {"CESSDATE"}}},
};
