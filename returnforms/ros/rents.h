#pragma once

namespace ros {

/// What a person sets against the net rent, in the order in which it is used.
struct RentClaims {
  double losses = 0;
  double earlierAllowances = 0;
  double currentAllowances = 0;
};
/// What the rent leaves of the claims. Without a net rent they stay as they are, and the check speaks up.
RentClaims LimitToNetRent(RentClaims claims, double netRent);

}  // namespace ros
