#pragma once

#include "returnforms/ros/frame/section.h"

namespace ros {

// Elements and checks of the section on allowances that have files of their own

RosElement HomeLoansElement();
/// Takes off what is above the year's limit.
void CheckHomeLoans(RosValues& allowances, Findings& findings);

RosElement HealthExpensesElement();
void CheckHealthExpenses(const RosValues& allowances, Findings& findings);

void CheckAllowancesOfPerson(RosValues& allowances, Findings& findings);
void CheckAllowances(RosValues& allowances, Findings& findings);

/// A couple's interest on home loans in the order in which an excess is taken off: the spouse's and the client's
/// without relief at source, then theirs with it, gross.
using HomeLoanInterest = std::array<double, 4>;
/// The amounts count against the limit in whole euro, as the file has them.
HomeLoanInterest LimitHomeLoanInterest(HomeLoanInterest interest, int limit);

}  // namespace ros
