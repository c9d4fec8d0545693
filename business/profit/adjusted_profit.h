#pragma once

#include "business/business.h"

/// Of the two amounts that restrict a car's expenses the lower one; the first when the second is 0.
inline double LowerRestriction(double oneThird, double expenses) {
  return expenses != 0 && expenses <= oneThird ? expenses : oneThird;
}

inline bool IsLeased(const Row& car) { return car.Text("CAR") == "L"; }

/// How a partnership's profit is divided: salaries first, the rest by shares.
struct Partnership {
  /// As the client sees it, who is partner 1.
  explicit Partnership(const Business& business) : Partnership(business, 1, business.OnlyRow("TRADE")) {}
  /// As the partner of this number does, whose share stands in `trade`.
  Partnership(const Business& business, int partner, const Row& trade);

  bool hasPartners = false;
  double salaries = 0;
  double ownSalary = 0;
  double sharePercent = 0;

  double ShareOfRest(double profit) const { return (profit - salaries) * sharePercent / 100; }
  double PartnersProfit(double profit) const { return ShareOfRest(profit) + ownSalary; }
};

inline constexpr const char* kProfitNotComputed = "Adjusted Profit has Not been Computed under Profit Reports";
/// Keeps results in the business's row of AP_PROFI, unless the session only reads.
void StoreProfitResults(const Business& business, std::initializer_list<std::pair<const char*, double>> results);
