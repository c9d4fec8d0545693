/*
 * Checks the machinery that turns a panel of boxes into fields, and the search for countries whose
 * exchange rate is missing. Panels are built in the tests from fixed figures, narrowed to the year
 * 2004 and filled into one row of text. The exchange rate tests store foreign income and rates
 * instead.
 */
#include "returnforms/core/figures.h"
#include "returnforms/core/missing_rates.h"
#include "tests/returnforms/box_fixture.h"

namespace {

struct Boxes : BoxFixture {
  Boxes() { Open({}); }
  QString Values(const BoxPanel& panel) {
    // The field names are taken from the narrowed panels, so a box that ended in 2003, such as
    // OLD, leaves no gap in the text.
    const BoxPanels panels = PanelsOfYear({panel}, 2004);
    return Fill([&](PageRun& run) { FillBoxes(panels, run); }, FieldsOf(panels).join(' '));
  }
};

TEST_F(Boxes, ASharedPanelTakesTheFormsWayOfWritingAmounts) {
  const BoxPanel panel{
      .heading = "Shared",
      .boxes = {{"", "A", "", Fmt::BlankRaised, Always(1.2)},
                Beside("", {{"", "B", "", Fmt::Count, Always(2)}, {"", "C", "", Fmt::BlankCut, Always(0.0)}}),
                {"", "D", "", Fmt::BlankRaised, TotalOf{{Always(1.2), Always(1.2)}}},
                {"", "OLD", "", Fmt::BlankCut, Always(1.0), 0, 2003}}};
  // Amounts are raised before they are added: 1.2 + 1.2 becomes 2 + 2 = 4, not 2.4 raised to 3.
  EXPECT_EQ(Values(panel), "2,2, ,4");
  EXPECT_EQ(Values(AmountsAs(Fmt::None2, panel)), "1.20,2,None,2.40");
  // C shares a row with B and goes with it, although it is not named.
  EXPECT_EQ(Values(Without("A B", panel)), "4");
  EXPECT_THROW(Without("MISSPELT", panel), std::logic_error);
}

TEST_F(Boxes, AreAskedForWhomTheyStand) {
  // A box without a second field is asked for BOTH, and one with "-" there for SELF alone. Two
  // field names split the box between SELF and SPOUSE.
  const BoxFigure person = [](Who who) { return who.Text(); }, isClient = [](Who who) { return who == "SELF"; };
  EXPECT_EQ(Values({.heading = "Persons",
                    .boxes = {{"", "A", "", Stands::Left, person},
                              {"", "B", "-", Stands::Left, person},
                              Otherwise("None", OnlyIf(isClient, {"", "C", "D", Stands::Left, person})),
                              {"", "Y/N", "YSP/NSP", Fmt::YesNoIf, isClient}}}),
            "BOTH,SELF,SELF,None,X,,,X");
}

using ExchangeRates = BoxFixture;

TEST_F(ExchangeRates, AreMissedWhereAmountsNeedThem) {
  const auto income = [](const char* country, double amount) -> std::pair<QString, Row> {
    return {"P_OC_OTH", Of("Self", {{"COUNTRY", country}, {"GROSS_INC", amount}})};
  };
  Rows rows{income("Norway", 5),
            income("Chile", 5),
            income("Norway", 6),
            income("Peru", 0),
            income("France", 5),
            {"P_REST", {{"COUNTRY", "France"}, {"EXCHANGE", 1}}},
            {"P_REST", {{"COUNTRY", "Chile"}}},
            {"P_GB_NI", Of("Self", {{"STERLING", 5}})}};
  Open(rows);
  // Each country is listed once and in order. Peru is left out because its amount is 0, and Chile
  // stays in because its row has no rate.
  EXPECT_EQ(CountriesWithoutExchangeRate(), QStringList({"Chile", "Norway", "United Kingdom"}));
  rows.push_back({"STERLING", {{"EXCHANGE", 1}}});
  OpenAnother("2004", rows);
  // France passes with a rate of 1, but for sterling a 1 counts as not entered.
  EXPECT_TRUE(CountriesWithoutExchangeRate().contains("United Kingdom")) << "a computation leaves that rate";
  rows.back().second.Set("EXCHANGE", 0.7);
  OpenAnother("2004", rows);
  EXPECT_EQ(CountriesWithoutExchangeRate(), QStringList({"Chile", "Norway"}));
}

}  // namespace
