/*
 * Checks that the predicates on an employment's category divide the categories among them without
 * overlap, and that Schedule E income is their union. The text in CATEG alone decides, so no
 * database is needed.
 */
#include "facts/employments.h"

#include <gtest/gtest.h>

TEST(EmploymentFactsTest, EveryCategoryIsOfOneKind) {
  bool (*const kinds[])(const Row&) = {IsPayUnderPaye,        IsPublicSectorPay,  IsPayWithoutPaye,
                                       IsPensionWithoutPaye,  IsOtherPayePension, IsFarmRetirementPension,
                                       IsSocialWelfarePayment};
  const std::pair<const char*, bool (*)(const Row&)> cases[] = {
      {"Employment - Subject to PAYE tax", IsPayUnderPaye},
      {"Irish Employment - Subject to PAYE tax", IsPayUnderPaye},
      {"Foreign Employment - Subject to PAYE tax", IsPayUnderPaye},
      {"Foreign Employment - Subject to PAYE", IsPayUnderPaye},  // as the narrower column of old databases holds it
      {"Public Sector Employment", IsPublicSectorPay},
      {"Employment (Non - PAYE)", IsPayWithoutPaye},
      {"Employment/Pension (Non - PAYE)", IsPayWithoutPaye},
      {"Pension (Non - PAYE)", IsPensionWithoutPaye},
      {"Other Pension (Subject to PAYE Tax)", IsOtherPayePension},
      {"Annuity Pension payable under RAC \\ PRSA", IsOtherPayePension},
      {"Early Farm Retirement Pension", IsFarmRetirementPension},
      {"Social Welfare Pension", IsSocialWelfarePayment},
      {"", nullptr},
  };
  for (const auto& [category, itsKind] : cases) {
    const Row row{{"CATEG", category}};
    // Function pointers are compared, so a row has to satisfy its own predicate and fail the other
    // six. The empty category has nullptr, which equals none of them, so all must say no. A new
    // predicate must also be added to kinds, or its answers go unchecked.
    for (const auto kind : kinds) EXPECT_EQ(kind(row), kind == itsKind) << category;
    EXPECT_EQ(IsScheduleEIncome(row), itsKind != nullptr) << category;
  }
}
