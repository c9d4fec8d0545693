/*
 * Lists income and reliefs that the form has no box for, on the few lines it offers. A fixed table
 * says which items belong to which form, and FillListing puts those with an amount on the next
 * free line. The visible boxes only lay out the fields: one unprinted box ahead of them fills all
 * lines in a single pass, because the line of an item depends on the items before it. Both sides
 * build the field names from the line number and must stay in step.
 */
#include "returnforms/form12/listing.h"

#include "facts/trades.h"
#include "returnforms/core/allowance_boxes.h"
#include "returnforms/core/charge_boxes.h"
#include "returnforms/core/figures.h"
#include "returnforms/core/foreign_income_boxes.h"
#include "returnforms/core/investment_boxes.h"
#include "returnforms/core/loan_boxes.h"
#include "returnforms/core/trade_boxes.h"
#include "returnforms/core/uk_boxes.h"

namespace {

// Listings are single bits, so an item can name several forms by joining them. kForm12 doesn't
// include Form 12D.
constexpr int kUpTo2003 = kForm12Of2002 | kForm12Of2003;
constexpr int kForm12 = kUpTo2003 | kForm12Of2004;

// Form 12D of 2003 uses the panel number of 2003. The form of 2004 shows neither number.
struct ListedItem {
  int listings;
  const char* panelIn2002;
  const char* panelIn2003;
  const char* description;
  BoxFigure amount;
};

const std::vector<ListedItem>& Items() {
  // The order here is the order on the form and decides which items get the lines when there are
  // too many. Gifts to sports bodies are taken off the approved bodies, as they have an entry of
  // their own.
  static const std::vector<ListedItem> items{
      {kForm12 | kForm12DOf2003, "2-4", "2-4", "Income from Trades, Professions Or Vocations",
       SumOf(TRADEQuery, "ADJ_PROFIT")},
      {kForm12 | kForm12DOf2003, "5", "5", "Resdential Development Land", SumOf(TRADEQuery, "DLANDINC", DealsInLand)},
      {kForm12 | kForm12DOf2003, "6", "6", "Artists Exemption", SumArtistsExemptIncome},
      {kForm12, "7", "7", "Credit for Withholding Tax", SumOf(TRADEQuery, "SUFFERED")},
      {kForm12, "16", "15", "Items from Qualifying Patents", SumPatentRoyalties},
      {kForm12, "17", "16", "Settlements,Covenants, Estate Income", CalcIncomeReceivedUnderDeduction},
      {kUpTo2003, "18(b)", "17(b)", "Distribution out of exempt patent income", SumExemptPatentDistributions},
      {kForm12, "31-38", "31-38", "Foreign income other than pensions/UK dividend",
       Plus(InEuro(SumGbNiEmploymentWithoutRelief), SumForeignEmploymentGrossInEuro, SumRemittancesEmployment,
            SumRemittancesNotEmployment, CalcUkIncomeNotTaxedAtSourceInEuro, SumForeignIncomeNotTaxedAbroadInEuro,
            CalcIncomeTaxedAbroadInEuro)},
      {kForm12, "40", "40", "Rents etc.,paid to non residents", SumPaymentsToNonResidentsGross},
      {kForm12, "41", "41", "Clawback of Employer's TRS", SumMedicalInsuranceNetPremiums},
      {kUpTo2003, "54", "53", "BES/Film Relief", Plus(CalcBesRelief, CalcFilmInvestmentRelief)},
      {kForm12 | kForm12DOf2003, "56", "55", "Donations to Approved Bodies",
       Less(SumGiftsToApprovedBodies, SumGiftsToSportsBodies)},
      {kUpTo2003 | kForm12DOf2003, "57", "56", "Donations to Sports Approved Bodies", SumGiftsToSportsBodies},
      {kUpTo2003 | kForm12DOf2003, "59", "58", "Retirement Relief for Certain Sportspersons",
       SumSportspersonReliefClaimed},
  };
  return items;
}

int LinesOf(Listing listing) { return listing == kForm12Of2002 || listing == kForm12Of2004 ? 3 : 2; }
bool NamesPanels(Listing listing) { return listing != kForm12Of2004; }

struct ListingRow {
  QString description;
  QString panel{};
  QString self{};
  QString spouse{};
};

// The form of 2004 has no PN fields, so these are skipped there. The other fields are written even
// when the row leaves them empty, which clears what an earlier item put on the line.
void SetPanelListingRow(PageRun& run, Listing listing, int line, const ListingRow& row) {
  const QString number = QString::number(line);
  if (NamesPanels(listing)) run.Set("PN" + number, row.panel);
  run.Set("DR" + number, row.description);
  run.Set("S" + number, row.self);
  run.Set("SP" + number, row.spouse);
}

void FillListing(PageRun& run, Listing listing) {
  int line = 0;
  for (const ListedItem& item : Items()) {
    if (!(item.listings & listing)) continue;
    const double self = item.amount.Number("SELF"), spouse = item.amount.Number("SPOUSE");
    // The couple's sum decides: 500 for one and nothing for the other is listed, but 500 against a
    // loss of 600 is not.
    if (self + spouse <= 0) continue;
    // The test comes before the line is advanced, so items that just fill the form pass. With room
    // for two, a third item finds line at 2, replaces the second item with the notice and ends the
    // listing. The user is told because the form then no longer shows everything.
    if (line == LinesOf(listing)) {
      run.TellUser("This form leaves out income or reliefs: its list has no room for them. Make a Form 11 instead.");
      return SetPanelListingRow(run, listing, line, {"Too many Panels, Use a Form 11"});
    }
    SetPanelListingRow(run, listing, ++line,
                       {item.description, listing == kForm12Of2002 ? item.panelIn2002 : item.panelIn2003,
                        FormatAmountOrNone(self), FormatAmountOrNone(spouse)});
  }
}

}  // namespace

BoxPanel OtherIncomeAndReliefs(Listing listing) {
  BoxPanel panel{.heading = "Income and reliefs without a box on this form",
                 .boxes = {Unprinted([listing](PageRun& run) { FillListing(run, listing); })},
                 .columns = NamesPanels(listing) ? "Panel of Form 11|Self|Spouse" : "Self|Spouse"};
  // Each line gives a box for the description and a group for the amounts, in fields such as DR1,
  // S1 and SP1. The panel number goes in front of the amounts to match the order in columns.
  for (int line = 1; line <= LinesOf(listing); ++line) {
    const auto numbered = [line](const char* text) { return QString(text).arg(line); };
    std::vector<Box> figures{{"", numbered("S%1"), numbered("SP%1"), Stands::Right}};
    if (NamesPanels(listing)) figures.insert(figures.begin(), {"", numbered("PN%1"), "", Stands::Centre});
    panel.boxes.push_back({numbered("Item %1"), numbered("DR%1")});
    panel.boxes.push_back(Beside("Amount", figures));
  }
  return panel;
}
