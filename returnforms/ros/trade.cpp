/*
 * Turns the rows of TRADE into at most three trades for the ROS file and lays out what each
 * declares. TradesOfReturn joins the rows with their accounts, may drop exempt artists, and then
 * groups them; the frame fills TradeElements once for each group. Most amounts come through Total,
 * which reads a business's own row for the first two trades and a sum over the later ones for the
 * third. Where a figure makes sense for one business only, IsSingle decides.
 */
#include "returnforms/ros/trade.h"

#include "common/numbers.h"
#include "facts/trades.h"
#include "returnforms/core/incentive_boxes.h"
#include "returnforms/core/trade_boxes.h"

namespace ros {

namespace {

// What GetLaterTradesOwner answers
constexpr int kOwnedByBoth = 0;
constexpr int kOwnedBySpouse = 2;

std::vector<RosBusiness> Businesses() {
  std::vector<RosBusiness> businesses;
  const std::vector<Row> accounts = RowsOf(ACCINFOQuery);
  for (const Row& row : RowsOf(TRADEQuery)) {
    // Accounts are matched by ACCID and not by position, and a trade without a match is kept with
    // empty accounts.
    const auto its = std::ranges::find(accounts, row.Integer("ACCID"), [](auto& one) { return one.Integer("ACCID"); });
    businesses.push_back({row, its == accounts.end() ? std::nullopt : std::optional(*its)});
  }
  return businesses;
}

/// Leaving such a trade out loses neither income that is taxed nor tax that was withheld.
bool IsWhollyExempt(const RosBusiness& business) {
  const auto has = [&](const char* column) { return business.row.Number(column) > 0; };
  return has("ARTEX") && !has("ADJ_PROFIT") && !has("BAL_CHG") && DevelopmentLandProfit(business.row) <= 0 &&
         !has("SUFFERED");
}

/// Up to 2003 an artist's exempt income is entered with a trade, and the client may ask to declare it as that alone.
void LeaveOutArtists(std::vector<RosBusiness>& businesses) {
  // The client's wish is read from UICOVTAXSP, whatever that name suggests.
  if (ReturnYear() >= 2004 || !RosAnswers().UICOVTAXSP) return;
  // Trades are dropped only when there is no third one. Its totals are asked for by column alone
  // and would not follow a shortened list.
  if (businesses.size() <= 2) {
    std::erase_if(businesses, IsWhollyExempt);
  } else if (SumArtistsExemptIncome(kSelf.who) > 0 || SumArtistsExemptIncome(kSpouse.who) > 0) {
    Notice("There are more than 2 trades, therefore artists exemption income WILL have trade data included.");
  }
}

std::vector<RosTrade> TradesOfReturn() {
  std::vector<RosBusiness> businesses = Businesses();
  LeaveOutArtists(businesses);
  std::vector<RosTrade> trades;
  for (RosBusiness& business : businesses) {
    // Once there are three, further businesses join the last: five of them make groups of 1, 1 and
    // 3. The flag is set when the third is opened, even if it stays the only business in it.
    if (trades.size() < 3) trades.push_back({{}, trades.size() == 2});
    trades.back().businesses.push_back(std::move(business));
  }
  // Moving the businesses out emptied the elements but not the list, so its size still is their
  // number. Exactly three need no warning, as the third then has one owner of its own.
  if (ReturnYear() >= 2004 && businesses.size() > 3 && GetLaterTradesOwner() == kOwnedByBoth) {
    Notice(RosFileLabel() +
           "_Trade: Warning - ROS accepts only 3 trades. Third and subsequent trades are not all for the same person "
           "(self/spouse). This could cause problems with uploading the file.");
  }
  return trades;
}

/// The third trade's is whole euro.
double Total(const RosTrade& trade, const QString& column) {
  return trade.isThird ? SumTradeFieldFromThirdTrade(column) : trade.First().Number(column);
}

auto Sum(const QStringList& columns) {
  // The columns are captured by value, because the figure outlives the list it was made from.
  return [columns](const RosTrade& trade) {
    double sum = 0;
    for (const QString& column : columns) sum += Total(trade, column);
    return sum;
  };
}
auto IsClaimed(const QStringList& columns) {
  return [sum = Sum(columns)](const RosTrade& trade) { return sum(trade) > 0; };
}

QString Description(const RosTrade& trade) {
  return trade.IsSingle() ? trade.First().Text("TYPE") : QString("%1 Trades").arg(trade.businesses.size());
}

bool IsSpouses(const RosTrade& trade) {
  // A group counts as the spouse's only if all of it is; one owned by both is declared as the
  // client's own.
  return trade.IsSingle() ? trade.First().Text("SELF") != "Self" : GetLaterTradesOwner() == kOwnedBySpouse;
}

std::optional<QDate> Cessation(const RosTrade& trade) {
  const QDate ceased = trade.First().Date("CESSDATE");
  // A group has no single date, and a cessation in another year is left out. An empty date has the
  // year 0 and so drops out too.
  return If(trade.IsSingle() && ceased.year() == ReturnYear(), ceased);
}

/// Of amounts that each business has by itself.
auto SumOver(double (*amount)(const Row& business)) {
  return [amount](const RosTrade& trade) {
    double sum = 0;
    for (const RosBusiness& business : trade.businesses) sum += amount(business.row);
    // The sum is rounded, not each part: 100.4 and 100.4 give 201, where rounded parts would give
    // 200.
    return trade.isThird ? RoundHalfEven(sum) : sum;
  };
}

/// The window's total has the year's loss and allowances too. That of a row that was carried forward may be 0.
double LossesBroughtForward(const RosTrade& trade) {
  // A total of 9000 with a loss of 2000 and allowances of 1000 from this year leaves 6000 brought
  // forward. The larger figure is taken, so a row showing 0 doesn't hide it.
  const double ofTotal = Total(trade, "TO2LOSS309") - Total(trade, "CY_LOSS309") - Total(trade, "CY_318_309");
  return std::max(Total(trade, "LOSSES_309"), ofTotal);
}

std::optional<int> CountFurther(const RosTrade& trade) {
  // The first business of the group is not counted: a third trade made of four gives 3.
  return If(!trade.IsSingle(), int(trade.businesses.size()) - 1);
}

bool HasPool(const RosTrade& trade) { return trade.IsSingle() && PoolsPlant(trade.First()); }
bool HasIncentives(const RosTrade& trade) { return trade.IsSingle() && HasTradePropertyIncentives(trade.First()); }
bool IsAskedForIncentives(const RosTrade& trade) { return ReturnYear() >= 2005 && trade.IsSingle(); }

std::vector<RosElement> TradeElements() {
  std::vector<RosElement> elements{
      {"TradeInfo",
       {
           Text("tradedes", Description).Shows(),
           Flag("incomeforspouse", IsSpouses),
           Text("cease", Cessation),
           Euro("profitdevelop", SumOver(DevelopmentLandProfit)),
           Euro("profityear", Sum({"ADJ_PROFIT"})).Until(2004),
           Euro("profityear", SumOver(ApportionedProfit)).From(2005),
           Euro("balcharges", Sum({"BAL_CHG"})),
           Euro("unusedcap", Sum({"CAP_FWD"})),
           Code("moretradno", CountFurther).From(2004),
       }},
      RosElement{"TradeCapital",
                 {
                     Euro("machinery", Sum({"P_M_AMT", "BAL_ALL"})),
                     Euro("industrial", Sum({"I_B_AMT"})),
                     Euro("other", Sum({"O_AMT"})),
                     Flag("addunused", IsClaimed({"CAP_S318"})),
                     Flag("expplantmachinery", HasPool),
                     Flag("propertyincentive", HasIncentives).From(2005),
                 }}
          .AlwaysIf(IsAskedForIncentives),
      {"Losses",
       {
           Euro("priorloss", Sum({"CYCLAIM309"})).Until(2004),
           Euro("priorloss", LossesBroughtForward).From(2005),
           Euro("currentloss", Sum({"CY_LOSS307", "CY_LOSS309"})),
           Flag("setloss", IsClaimed({"TOT_LOSS2"})),
       }},
      {"PSWT", {Cents("pswt", Sum({"SUFFERED"}))}},
      {"Review",
       {
           Flag("havechangedperiod", IsClaimed({"ADJPROF_01", "PROFASS_01", "ADDINC_01", "ADDTAX_01"})),
           Euro("adjustedprofits", Sum({"ADJPROF_01"})),
           Euro("profitsassessed", Sum({"PROFASS_01"})),
           Euro("additionalincome", Sum({"ADDINC_01"})),
           Cents("additionalincometax", Sum({"ADDTAX_01"})),
       }},
  };
  // The accounts follow Review in the file, so they are appended last.
  std::ranges::copy(TradeAccountsElements(), std::back_inserter(elements));
  return elements;
}

const RegisterRosSection kTrade({
    .element = RosElement{"Trade", {}, TradeElements()}.ForEach(TradesOfReturn),
    .check = CheckTrade,
    .zeros = Zeros::Stand,
    .heading = "Trade %1 errors",
});

}  // namespace

double RosTrade::ShareOfAccounts() const {
  // A factor for the amounts in the accounts, where 1 means the whole. A group is always declared
  // whole, as is every trade before 2005.
  return ReturnYear() >= 2005 && IsSingle() ? ShareOfTrade(First(), "APP_ACC") : 1;
}

}  // namespace ros
