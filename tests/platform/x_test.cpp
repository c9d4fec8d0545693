/*
 * Checks that a QString made from one letter has size 1.
 */
#include <gtest/gtest.h>
TEST(A, B) { QString s = "x"; EXPECT_EQ(s.size(), 1); }
