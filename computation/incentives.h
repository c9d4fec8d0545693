#pragma once

#include "common/sums.h"

// Property-based incentives: the reliefs of the schemes by which owners and investors were drawn to build.

enum class ClaimedBy { Owner, Investor };
enum class Building { Residential, Industrial };

/// Where the claims under one scheme stand.
struct Incentive {
  const char* type;   // of a property, as a filter
  const char* trade;  // the middle of its columns in table TRADE: RES or IND before it, O or I behind

  /// What a person claims, in the rows of PROPERTY and of TRADE.
  double Sum(RowsRef properties, RowsRef trades, Who who, ClaimedBy claimedBy, Building building) const;
};

// The schemes that also relieve a person's own home.
inline constexpr Incentive kUrbanRenewal{"(TYPE = 'Urban Renewal Outside Dublin' or TYPE = 'Urban Renewal in Dublin')",
                                         "URB"};
inline constexpr Incentive kTownRenewal{"TYPE = 'Town Renewal'", "TOWN"};
inline constexpr Incentive kRuralRenewal{"TYPE = 'Rural Renewal Scheme'", "RUR"};
inline constexpr Incentive kLivingOverTheShop{"TYPE = 'Living over the Shop'", "SHOP"};
inline constexpr Incentive kParkAndRide{"TYPE = 'Park and Ride'", "PARK"};

/// Under all five.
double SumReliefOnOwnHome(RowsRef properties, RowsRef trades, Who who);
