/*
 * Turns the rows of the marked sections into figures for the client and the spouse, and those into
 * income by schedule. Most schedules are described as lists of sources, each naming a table, an
 * amount per row and the figure it adds to; one template opens the tables and does the sums. What
 * a single row can't tell, such as limits on losses, is worked out afterwards on the sums or on
 * reopened rows. The set-off of rental losses abroad happens only when all records are gathered
 * together, so the UK and foreign totals taken alone don't have it.
 */
#include "computation/income_totals.h"

#include "common/exchange_rates.h"
#include "common/schema.h"
#include "common/sums.h"
#include "common/tax_years.h"
#include "computation/employers_prsa.h"
#include "computation/rents.h"
#include "facts/abroad.h"
#include "facts/employments.h"
#include "facts/investments.h"
#include "facts/maintenance.h"
#include "facts/trades.h"

namespace {

/// What the rows of a section add to a figure.
template <class Figures>
struct Source {
  // Sources of one table should stand next to each other, as the query is reused only from one
  // source to the next.
  const char* table;
  // Several sources may name the same figure; their amounts add up.
  double Figures::*figure;
  Amount amount;
  // Has an effect only for figures that have a taxedAbroad list. The tax isn't added to any sum,
  // so a total of it needs a source of its own.
  std::optional<Amount> taxAbroad{};  // on that amount
};

// Finds the mark by the field's name in the MENU record. A column that matches no int field gives
// 0, the same as an unmarked section.
int FlagOf(const QString& column, const TMenuRec& menu) {
  int flag = 0;
  TMenuRec::VisitFields(menu, [&](const char* name, const auto& field) {
    // Fields of other types are left out at compile time, since the assignment below need not
    // compile for them.
    if constexpr (std::is_same_v<decltype(field), const int&>)
      if (column == QLatin1String(name)) flag = field;
  });
  return flag;
}

// Keeps income and tax row by row instead of as sums, so that each source abroad can be looked at
// by itself. The caller must have checked that the source has a taxAbroad.
template <class Figures>
void ListTaxedAbroad(const Source<Figures>& source, RowsRef rows, OfCouple<Figures>& totals) {
  const QString table = source.table;
  const bool isRent = table == "P_RENTIN" || table == foreign_income::kRents.table;
  for (int i = 0; rows && i < rows->RowCount(); ++i) {
    const Row row = rows->RowAt(i);
    const double income = source.amount(row), tax = (*source.taxAbroad)(row);
    // This also keeps a row from being listed twice: sources that split one table by a filter
    // share the same tax, but the income is 0 in the one whose filter the row fails.
    if (income <= 0 || tax <= 0) continue;
    const QString owner = row.Text("SELF");
    // A joint row with income 100 and tax 20 gives each of the couple an entry of 50 and 10.
    const double share = owner == "Joint" ? 0.5 : 1;
    const TaxedAbroad part{income * share, tax * share, isRent};
    if (owner == "Self" || owner == "Joint") totals.self.taxedAbroad.push_back(part);
    if (owner == "Spouse" || owner == "Joint") totals.spouse.taxedAbroad.push_back(part);
  }
}

template <class Figures>
OfCouple<Figures> Gather(const std::vector<Source<Figures>>& sources, const TMenuRec& menu, const QString& database) {
  OfCouple<Figures> totals;
  OrvoQueryPtr rows;
  QString open;
  for (const Source<Figures>& source : sources) {
    // Consecutive sources of one table share a query. A table that comes back later in the list is
    // opened again, which costs time but doesn't change the sums.
    if (open != source.table) rows = OpenSection(source.table, menu, database);
    open = source.table;
    const auto [self, spouse] = SharesOf(source.amount, rows);
    totals.self.*source.figure += self;
    totals.spouse.*source.figure += spouse;
    // Figures without such a list skip this at compile time, so one template serves all schedules.
    if constexpr (requires { totals.self.taxedAbroad; }) {
      if (source.taxAbroad) ListTaxedAbroad(source, rows, totals);
    }
  }
  return totals;
}

/// Losses of earlier years go only against the profit of their own trade (section 382 TCA 1997). Rows of one name are
/// one trade.
double OlderLossesAboveProfit(RowsRef trades, Who who, const Amount& profit) {
  // Case is ignored, so "Shop" and "SHOP" are one trade and their rows share their profits and
  // losses.
  const auto nameOf = [](const Row& trade) { return trade.Text("COMP_NAM").toLower(); };
  std::set<QString> names;
  for (int i = 0; trades && i < trades->RowCount(); ++i) names.insert(nameOf(trades->RowAt(i)));
  double above = 0;
  for (const QString& name : names) {
    const auto isOfTrade = [&](const Row& row) { return nameOf(row) == name; };
    const double left = SumByOwnerFiltered(profit, trades, isOfTrade, who);
    // Done per trade because spare profit in one must not absorb losses of another. With profit
    // 100 and older losses 150 in one trade, and 200 and 50 in a second, 50 is above the profit,
    // although the profits together exceed the losses. A trade at a loss counts as profit 0.
    above += std::max(0.0, SumByOwnerFiltered(LossOfEarlierYearsClaimed, trades, isOfTrade, who) - std::max(0.0, left));
  }
  return above;
}

/// Losses are used up to the profit, which a balancing charge raises; those brought forward come after the allowances.
void LimitLosses(TradeFigures& trade, double netAllowances, double lossesForward, double ofEarlierYears,
                 double lossesOfYear) {
  // Negative net allowances mean that charges exceed them: -300 becomes a balancing charge of 300.
  trade.balancingCharge = std::max(0.0, -netAllowances);
  const double profit = trade.adjustedProfit - trade.apportionedAway;
  // With profit 1000, allowances 300, 900 brought forward, 500 of the year and no balancing
  // charge, forward is min(700, 900) = 700. The year's losses then get min(300, 500) = 300, so
  // 1000 is used and 400 is cut. Neither part falls below 0 when there is no profit.
  const double forward = std::min(std::max(0.0, profit - trade.capitalAllowances), lossesForward);
  const double used = forward + std::min(std::max(0.0, profit + trade.balancingCharge - forward), lossesOfYear);
  // Added, not assigned: the figure already holds the losses set against other income.
  trade.lossesUsed += used;
  // Within what was brought forward, losses of earlier years count as used first.
  trade.olderLosses = std::min(forward, ofEarlierYears);
  trade.lossesCut = lossesForward + lossesOfYear - used;
}

/// Only the rents that losses leave are taxed here too, and so have the tax abroad credited.
void LimitRentsTaxedAbroad(std::vector<TaxedAbroad>& sources, double rents) {
  // The rents are handed out in list order. With 50 left and sources of 40 and 30, the first keeps
  // 40 and the second 10; later ones get 0 but stay in the list, and their tax isn't changed.
  for (TaxedAbroad& source : sources) {
    if (!source.isRent) continue;
    source.income = std::min(source.income, rents);
    rents -= source.income;
  }
}

void SetOffRentalLosses(UKFigures& uk, ForeignFigures& foreign) {
  // Both pairs are copied before anything changes, so each side's result rests on the original
  // rents and losses of the other.
  const RentsAbroad ofUk{uk.rents, uk.rentalLosses}, ofOthers{foreign.rents, foreign.rentalLosses};
  uk.rents = TaxedRentsAbroad(ofUk, ofOthers);
  const double setOff = foreign.rents - TaxedRentsAbroad(ofOthers, ofUk);
  // The reduction comes off rents with Irish tax first. If rents of 100, of which 30 are taxed,
  // fall to 40, the set-off is 60: 30 off the taxed rents and 30 off the untaxed.
  const double ofTaxed = std::min(setOff, foreign.taxedRents);
  foreign.rents -= setOff;
  foreign.taxedRents -= ofTaxed;
  // Foreign rents are also contained in the two "other" figures, so these must fall by the same
  // amounts or the totals would still include the lost rents. UK rents are added as a figure of
  // their own and need no such step.
  foreign.taxedOther -= ofTaxed;
  foreign.untaxedOther -= setOff - ofTaxed;
  // Must follow the set-off, as it needs the final rents.
  LimitRentsTaxedAbroad(uk.taxedAbroad, uk.rents);
  LimitRentsTaxedAbroad(foreign.taxedAbroad, foreign.rents);
}

// The record comes by value, so putting in the client's key leaves the caller's record alone while
// its marks still apply.
OfCouple<IncomeBySchedule> IncomeOfYear(const ClientYear& client, TMenuRec menu) {
  menu.REF_NO = client.refNo;
  menu.YEAR = client.taxYear;
  return GatherIncome(menu, client.database);
}

}  // namespace

OrvoQueryPtr OpenSection(const QString& table, const TMenuRec& menu, const ClientYear& client) {
  // The first menu column that the schema gives for the table decides; only a value above 0 opens
  // it. Callers must reckon with null.
  return FlagOf(Schema::MenuColumnsOf(table).value(0), menu) > 0 ? client.Open(table) : nullptr;
}

OfCouple<double> SharesOf(const Amount& amount, RowsRef rows) {
  return {SumByOwner(amount, rows, "SELF"), SumByOwner(amount, rows, "SPOUSE")};
}

TTradeTotalsRec GatherTradeTotals(const TMenuRec& menu, const QString& database) {
  // Before 2005 nothing is apportioned away: the whole profit and the whole claim count.
  const bool apportions = GetCalendarYearOfTaxYear(menu.YEAR) >= 2005;
  const auto apportionedAway = [=](const Row& row) {
    // With an adjusted profit of 1200, no balancing charge and an apportioned profit of 900, 300
    // is left out of the year.
    return apportions ? row.Number("ADJ_PROFIT") - row.Number("BAL_CHG") - ApportionedProfit(row) : 0;
  };
  const auto allowances = [=](const Row& row) {
    return row.Number("C_Y_CLAIM") - (apportions ? AllowancesApportionedAway(row) : 0);
  };
  // Losses against other income go into two figures: lossesUsed, which grows below by what the
  // profit absorbs, and lossesSetOff, which stays as it is.
  const std::vector<Source<TradeFigures>> sources = {
      {"TRADE", &TradeFigures::adjustedProfit, "ADJ_PROFIT"},
      {"TRADE", &TradeFigures::capitalAllowances, allowances},
      {"TRADE", &TradeFigures::withholdingTax, "NET_CREDIT"},
      {"TRADE", &TradeFigures::apportionedAway, apportionedAway},
      {"TRADE", &TradeFigures::developmentLand, DevelopmentLandProfit},
      {"TRADE", &TradeFigures::lossesUsed, LossAgainstOtherIncome},
      {"TRADE", &TradeFigures::lossesSetOff, LossAgainstOtherIncome},
      {"TRADE", &TradeFigures::lossesOfCeased, AmountIf(LossAgainstOtherIncome, HasCeased)},
      {"P_SIGNIF", &TradeFigures::significantBuildings, "EXPEND"},
  };
  TTradeTotalsRec totals = Gather(sources, menu, database);
  // Opened again because limiting the older losses needs the rows by trade name, while the totals
  // hold only sums.
  const OrvoQueryPtr trades = OpenSection("TRADE", menu, database);
  const auto profit = [&](const Row& row) { return row.Number("ADJ_PROFIT") - apportionedAway(row) - allowances(row); };
  const auto limit = [&](TradeFigures& trade, Who who) {
    const auto sum = [&](const Amount& amount) { return SumByOwner(amount, trades, who); };
    // This excess is taken out of both the losses brought forward and those of earlier years, as
    // the latter are treated as part of the former. Otherwise the profit of another trade could
    // absorb it.
    const double above = OlderLossesAboveProfit(trades, who, profit);
    LimitLosses(trade, sum("TOT_CAP"), sum(LossBroughtForwardClaimed) - above, sum(LossOfEarlierYearsClaimed) - above,
                sum(LossOfYearAgainstProfit));
    // LimitLosses assigns lossesCut, so the excess held back from it can only be added afterwards.
    trade.lossesCut += above;
  };
  limit(totals.self, "SELF");
  limit(totals.spouse, "SPOUSE");
  return totals;
}

OfCouple<double> GatherUntaxedIrishTotals(const TMenuRec& menu, const QString& database) {
  return SharesOf("INCOME", OpenSection("P_UNTAX", menu, database));
}

TUKIncomeTotalsRec GatherUKIncomeTotals(const TMenuRec& menu, const QString& database) {
  // An unmarked case gives zeros at once, even if sections under it are marked.
  if (menu.CASE3_UK <= 0) return {};
  const double rate = GetSterlingExchangeRate(ClientYearOf(menu, database));
  // From 1999 the tax credit is no part of a distribution.
  const bool net = GetCalendarYearOfTaxYear(menu.YEAR) >= 1999;
  const auto inSterling = [rate](const Amount& amount) {
    // Dividing turns sterling into the year's currency: at a rate of 0.8, 80 becomes 100. Rate and
    // amount are copied into the function, which outlives this call inside the list of sources.
    return Amount([=](const Row& row) { return amount(row) / rate; });
  };
  const auto distribution = [net](const Row& row) {
    // A GROSS of 1000 with a credit of 100 counts as 900 from 1999 and as 1000 before.
    return row.Number("GROSS") - (net ? row.Number("TAX_CREDIT") : 0);
  };
  using UK = UKFigures;
  // Tax withheld in the UK appears twice on purpose: as a source of ukTax for the sum, and beside
  // the income for the list by row. Interest has no tax beside it and so never enters that list.
  // ITAX is Irish tax and isn't converted.
  const std::vector<Source<UK>> sources = {
      // By the treaty only Ireland taxes interest: what was withheld is claimed back there.
      {"P_GB_NI", &UK::taxedInterest, inSterling(AmountIf("STERLING", HasIrishTax))},
      {"P_GB_NI", &UK::untaxedInterest, inSterling(AmountIf("STERLING", HasNoIrishTax))},
      {"P_GB_NI", &UK::ukTax, inSterling("TAX")},
      {"P_GB_NI", &UK::irishTax, "ITAX"},
      {"P_DISTRI", &UK::distributions, inSterling(distribution), inSterling("IR_EFF_TC")},
      {"P_DISTRI", &UK::ukTax, inSterling("IR_EFF_TC")},  // what Ireland credits of the tax on them
      {"P_TRADE", &UK::trade, inSterling("TAXABLE"), inSterling("TAX_DEDUC")},
      {"P_TRADE", &UK::ukTax, inSterling("TAX_DEDUC")},
      {"P_EMPLOY", &UK::employment, inSterling(AmountIf("GROSS_INC", IsEmploymentAbroad)), inSterling("TAX_DEDUC")},
      {"P_EMPLOY", &UK::pensions, inSterling(AmountIf("GROSS_INC", IsPensionAbroad)), inSterling("TAX_DEDUC")},
      {"P_EMPLOY", &UK::ukTax, inSterling("TAX_DEDUC")},
      {"P_EMPLOY", &UK::crossBorderPay, inSterling("TB_REL")},
      {"P_EMPLOY", &UK::pensionable, inSterling(AmountIf("GROSS_INC", IsPensionableAbroad))},
      {"P_EMPLOY", &UK::pensionable, inSterling(AmountIf("TB_REL", IsPensionableAbroad))},
      {"P_RENTIN", &UK::rents, inSterling("TAXABLE"), inSterling("TAX_DEDUC")},
      {"P_RENTIN", &UK::ukTax, inSterling("TAX_DEDUC")},
      {"P_RENTIN", &UK::rentalLosses, inSterling(RentalLossInUk)},
      {"P_OTHERI", &UK::other, inSterling("GROSS_INC"), inSterling("TAX_DEDUC")},
      {"P_OTHERI", &UK::ukTax, inSterling("TAX_DEDUC")},
  };
  return Gather(sources, menu, database);
}

TForeignIncomeTotalsRec GatherForeignIncomeTotals(const TMenuRec& menu, const QString& database) {
  using Foreign = ForeignFigures;
  const auto taxOnDividend = [year = GetCalendarYearOfTaxYear(menu.YEAR)](const Row& row) {
    return CreditedTaxOnDividend(row, year);
  };
  if (menu.CASE3_FOR <= 0) return {};
  // Opened directly and not as a section, so the exchange rates are found whether or not a mark is
  // set for them.
  const OrvoQueryPtr rates = ClientYearOf(menu, database).Open("P_REST");
  const auto atRate = [&](const Amount& amount) {
    // The rates are held by reference, so these amounts must not be used after this function
    // returns. The sums are done before that.
    return Amount([=, &rates](const Row& row) { return InYearsCurrency(amount(row), row, rates); });
  };
  const auto both = [](const char* one, const char* other) {
    return [=](const Row& row) { return row.Number(one) + row.Number(other); };
  };
  // These figures stand outside the totals; the loop below adds the sources that make up the
  // income.
  std::vector<Source<Foreign>> sources = {
      {"P_OC_IN", &Foreign::relevantPayments, atRate(AmountIf("STERLING", IsPolicyOrEuFund))},
      {"P_OC_IN", &Foreign::policyGains, atRate(AmountIf(both("FTAX", "ITAX"), IsPolicyOrEuFund))},
      {"P_OC_IN", &Foreign::personalPolicyGains, atRate(AmountIf(both("NONREL43", "GAIN43"), IsForeignLifePolicy))},
  };
  for (const foreign_income::Kind& kind : foreign_income::kAll) {
    // Tax on distributions depends on the year and has its own calculation; other kinds take the
    // foreign tax of the row.
    const Amount foreignTax = kind == foreign_income::kDistributions ? Amount(taxOnDividend) : Amount(ForeignTaxOf);
    const auto add = [&](double Foreign::*figure, const Amount& amount, std::optional<Amount> taxAbroad = {}) {
      sources.push_back({kind.table, figure, amount, taxAbroad});
    };
    // The gross goes to one of four figures, by whether it is earned and whether Irish tax was
    // deducted. Both sources carry the same foreign tax, and the filter decides which of them
    // lists the row.
    add(kind.isEarned ? &Foreign::untaxedEarned : &Foreign::untaxedOther, atRate(AmountIf(kind.gross, HasNoIrishTax)),
        atRate(foreignTax));
    add(kind.isEarned ? &Foreign::taxedEarned : &Foreign::taxedOther, atRate(AmountIf(kind.gross, HasIrishTax)),
        atRate(foreignTax));
    if (kind == foreign_income::kEmployments) {
      // This and the figures added below for employments and rents are parts of income already
      // counted above. Adding them to a total would count it twice.
      add(&Foreign::employment, atRate(kind.gross));
      add(&Foreign::pensions, atRate(AmountIf(kind.gross, IsPensionAbroad)));
      add(&Foreign::pensionable, atRate(AmountIf(kind.gross, IsPensionableAbroad)));
    }
    if (kind == foreign_income::kRents) {
      add(&Foreign::rents, atRate(kind.gross));
      add(&Foreign::taxedRents, atRate(AmountIf(kind.gross, HasIrishTax)));
      add(&Foreign::rentalLosses, atRate(RentalLossAbroad));
    }
    add(&Foreign::foreignTax, atRate(foreignTax));
    // Irish tax is taken as it stands, while foreign tax is converted at the rate.
    add(&Foreign::irishTax, IrishTaxOf);
  }
  return Gather(sources, menu, database);
}

TCaseIVTotalsWithAnnuitiesRec GatherCaseIVTotals(const TMenuRec& menu, const QString& database) {
  using Four = CaseIVFigures;
  // Nothing here depends on the year or a rate, so the list is built once and serves later calls.
  // An amount that captures something of one call must not be added to it.
  static const std::vector<Source<Four>> kSources = {
      {"P_ITI_IN", &Four::loanStocks, AmountIf("GROSS", IsLoanStock)},
      {"P_ITI_IN", &Four::otherTax, AmountIf("TAX_DEDUC", IsLoanStock)},
      {"P_ITI_IN", &Four::specialSavings, AmountIf("GROSS", IsSpecialSavings)},
      {"P_ITI_IN", &Four::depositInterest, AmountIf("GROSS", IsOrdinaryDeposit)},
      {"P_ITI_IN", &Four::euInterest, AmountIf(AmountIf("GROSS", IsEuInterest), IsOrdinaryDeposit)},
      {"P_ITI_IN", &Four::depositTax, AmountIf("TAX_DEDUC", IsOrdinaryDeposit)},
      {"P_DEVLND", &Four::developmentLand, "PROFIT"},
      {"P_DEVLND", &Four::otherTax, "TAX"},
      {"P_INC_AD", &Four::estates, "GROSS"},
      {"P_INC_AD", &Four::otherTax, "TAX"},
      {"P_INC_RE", &Four::covenants, "GROSS"},
      {"P_INC_RE", &Four::otherTax, "TAX"},
      {"P_INDUC", &Four::patentRoyalties, "AMOUNT"},
      {"P_INDUC", &Four::ownPatents, AmountIf("AMOUNT", IsOwnPatent)},
      {"P_INDUC", &Four::otherTax, "TAX"},
      {"P_PRO_IN", &Four::otherProfits, "GROSS"},
      {"P_PRO_IN", &Four::otherTax, "TAX"},
      {"EARNING", &Four::otherEarnings, "GROSS"},
      {"EARNING", &Four::otherTax, "TAX"},
      {"ANNUIT", &Four::annuities, "GROSS"},
      {"ANNUIT", &Four::otherTax, "TAX"},
  };
  TCaseIVTotalsWithAnnuitiesRec totals = Gather(kSources, menu, database);
  const OrvoQueryPtr settlements = OpenSection("P_INC_SE", menu, database);
  // Taken separately because the template would split the rows between the couple, whereas here
  // the rows of both, and their tax, go to the client.
  totals.self.settlements = SumByOwner("GROSS", settlements, "BOTH");
  totals.self.otherTax += SumByOwner("TAX", settlements, "BOTH");
  return totals;
}

TRentalTotalsRec GatherRentalTotals(const TMenuRec& menu, const QString& database) {
  const OrvoQueryPtr properties = OpenSection("PROPERTY", menu, database);
  const auto income = [&](Who who) {
    // The exemption is worked out on a person's properties together, so it can't be a source that
    // looks at one row.
    return SumRentsAfterExemption(properties, who, GetCalendarYearOfTaxYear(menu.YEAR));
  };
  return {{income("SELF")}, {income("SPOUSE")}};
}

TScheduleETotalsRec GatherScheduleETotals(const TMenuRec& menu, const QString& database) {
  using E = ScheduleEFigures;
  // Each kind of benefit has two sources: the full value for its own figure and the pensionable
  // part for a shared one. That part is contained in the benefits and must not be added to them.
  static const std::vector<Source<E>> kSources = {
      {"P_SALPEN", &E::income, AmountIf("GROSS", IsScheduleEIncome)},
      {"P_SALPEN", &E::lumpSums, AmountIf("REC_AMT", IsScheduleEIncome)},
      {"P_SALPEN", &E::topSlicingRelief, AmountIf("TSR", IsScheduleEIncome)},
      {"P_SALPEN", &E::tax, AmountIf("TAX", IsScheduleEIncome)},
      {"P_CAR", &E::cars, "BIK"},
      {"P_CAR", &E::pensionableBenefits, AmountIf("BIK", IsPensionable)},
      {"P_ACCOM", &E::accommodation, "ACC_BIK"},
      {"P_ACCOM", &E::pensionableBenefits, AmountIf("ACC_BIK", IsPensionable)},
      {"P_PRE_LO", &E::loans, "BIK_AMT"},
      {"P_PRE_LO", &E::pensionableBenefits, AmountIf("BIK_AMT", IsPensionable)},
      {"P_SHARES", &E::shareOptions, "BIK_SHRS"},
      {"P_SHARES", &E::pensionableBenefits, AmountIf("BIK_SHRS", IsPensionable)},
      {"P_OTHER", &E::otherBenefits, "VALUE"},
      {"P_OTHER", &E::pensionableBenefits, AmountIf("VALUE", IsPensionable)},
  };
  TScheduleETotalsRec totals = Gather(kSources, menu, database);
  const auto open = [&](const char* table) { return OpenSection(table, menu, database); };
  const OrvoQueryPtr prsas = open("PRSA"), pensions = open("SSUP_ANN"), others = open("P_OTHER");
  const int year = GetCalendarYearOfTaxYear(menu.YEAR);
  // This amount is worked out from three tables together, so it is added after the sums by row. It
  // raises the other benefits but not the pensionable ones.
  totals.self.otherBenefits += SumPrsaBesideBenefits(year, prsas, pensions, others, "SELF");
  totals.spouse.otherBenefits += SumPrsaBesideBenefits(year, prsas, pensions, others, "SPOUSE");
  return totals;
}

TScheduleFTotalsWithSharesRec GatherScheduleFTotals(const TMenuRec& menu, const QString& database) {
  using F = ScheduleFFigures;
  // Both sources use the same filter, so a distribution that doesn't count brings in no tax
  // either.
  static const std::vector<Source<F>> kSources = {
      {"P_MAN_CO", &F::distributions, AmountIf("GROSS", IsTaxableDistribution)},
      {"P_MAN_CO", &F::tax, AmountIf("TAX_CREDIT", IsTaxableDistribution)},
  };
  return Gather(kSources, menu, database);
}

double SumRemittedIncome(RowsRef remittances, Who who) { return SumByOwner("INCOME", remittances, who); }

double SumRemittedBik(RowsRef remittances, Who who) { return SumByOwner(RemittedBenefits, remittances, who); }

OfCouple<MaintenanceFigures> GatherMaintenanceReceived(const TMenuRec& menu, const QString& database) {
  if (menu.MAINTREC <= 0) return {};
  const TMarStatRec marStat = LoadMarStatRec(ClientYearOf(menu, database));
  const double rate = LoadLiaParaRec(menu.YEAR, database).STAND_RATE;
  // Gross and tax are worked out from the same payment at the standard rate, so the two figures
  // belong together.
  const auto figures = [&](Who who) {
    const MaintenancePayment received = MaintenanceReceivedBy(who, marStat);
    return MaintenanceFigures{received.Gross(rate), received.Tax(rate)};
  };
  return {figures("SELF"), figures("SPOUSE")};
}

IncomeRecords GatherIncomeRecords(const TMenuRec& menu, const QString& database) {
  const OrvoQueryPtr remittances = OpenSection("REMIT", menu, database);
  const auto remitted = [&](Who who) { return SumRemittedIncome(remittances, who) + SumRemittedBik(remittances, who); };
  // Not const, because the set-off below changes both before they are copied into the result.
  TUKIncomeTotalsRec uk = GatherUKIncomeTotals(menu, database);
  TForeignIncomeTotalsRec foreign = GatherForeignIncomeTotals(menu, database);
  // Up to 2004 the returns declare the profits alone.
  if (GetCalendarYearOfTaxYear(menu.YEAR) >= 2005) {
    // The client's rental losses meet only the client's rents, and the spouse's only the spouse's.
    SetOffRentalLosses(uk.self, foreign.self);
    SetOffRentalLosses(uk.spouse, foreign.spouse);
  }
  return {.trade = GatherTradeTotals(menu, database),
          .untaxedIrish = GatherUntaxedIrishTotals(menu, database),
          .uk = uk,
          .foreign = foreign,
          .remittances = {remitted("SELF"), remitted("SPOUSE")},
          .caseIV = GatherCaseIVTotals(menu, database),
          .maintenance = GatherMaintenanceReceived(menu, database),
          .rents = GatherRentalTotals(menu, database),
          .scheduleE = GatherScheduleETotals(menu, database),
          .scheduleF = GatherScheduleFTotals(menu, database)};
}

// Profits enter before capital allowances and losses, since this is gross income. Amounts from
// abroad are split by Irish tax: those without it go to Case III, UK interest and foreign income
// with it to Case IV. Special savings are in neither.
OfCouple<IncomeBySchedule> GatherIncome(const TMenuRec& menu, const QString& database) {
  const IncomeRecords r = GatherIncomeRecords(menu, database);
  const auto incomeOf = [&](Who who) {
    return IncomeBySchedule{
        .caseI_II = r.trade.Of(who).adjustedProfit,
        .caseIII =
            r.untaxedIrish.Of(who) + r.uk.Of(who).Untaxed() + r.foreign.Of(who).Untaxed() + r.remittances.Of(who),
        .caseIV = r.caseIV.Of(who).Total() + r.uk.Of(who).taxedInterest + r.foreign.Of(who).Taxed() +
                  r.maintenance.Of(who).gross,
        .caseV = r.rents.Of(who).income,
        .scheduleE = r.scheduleE.Of(who).income + r.scheduleE.Of(who).lumpSums + r.scheduleE.Of(who).Benefits(),
        .scheduleF = r.scheduleF.Of(who).distributions};
  };
  return {incomeOf("SELF"), incomeOf("SPOUSE")};
}

double CalcTotalIncomeSelf(const ClientYear& client, const TMenuRec& menu) {
  return IncomeOfYear(client, menu).self.Total();
}

double CalcTotalIncomeSpouse(const ClientYear& client, const TMenuRec& menu) {
  return IncomeOfYear(client, menu).spouse.Total();
}

// Gathers once and adds both, as calling the two functions above would read the tables twice.
double CalcTotalIncome(const ClientYear& client, const TMenuRec& menu) {
  const auto income = IncomeOfYear(client, menu);
  return income.self.Total() + income.spouse.Total();
}
