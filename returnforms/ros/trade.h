#pragma once

#include "returnforms/ros/frame/section.h"

namespace ros {

/// A row of TRADE, with its row of ACCINFO if it has one.
struct RosBusiness {
  Row row;
  std::optional<Row> accounts;
};

/// How a trade's accounts reach the Revenue.
enum RosAccounts { kSubmittedBefore = 0, kOfPartnership = 1, kExtract = 2, kLargeTurnover = 4 };
/// Above it the whole accounts must be sent.
constexpr double kMostTurnover = 13'000'000;

/// The file has room for three trades: the first two businesses, and all from the third on.
struct RosTrade {
  std::vector<RosBusiness> businesses;
  bool isThird = false;

  const Row& First() const { return businesses.front().row; }
  bool IsSingle() const { return businesses.size() == 1; }
  /// From 2005 on a business by itself may declare a part of its accounts.
  double ShareOfAccounts() const;

  /// Nothing for a business without accounts.
  std::optional<int> AccountsCode() const;
  /// The accounts were sent apart, so that the file has no extract.
  bool IsOnPaper() const;
};

/// What the section says of a trade's accounts, in the order of the file.
std::vector<RosElement> TradeAccountsElements();
void CheckTrade(RosValues& trade, Findings& findings);

}  // namespace ros
