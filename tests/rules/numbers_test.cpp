/*
 * Checks that a number is read from the start of a text, whatever follows it, and that text
 * without one gives no value.
 */
#include "rules/numbers.h"

#include <gtest/gtest.h>

namespace ambervine::rules {
namespace {

TEST(Numbers, ACellMayHoldMoreThanItsNumber) {
  EXPECT_EQ(ReadWhole(" +12 pieces"), 12);
  EXPECT_EQ(ReadWhole("-3"), -3);
  // Stops at the limits of int.
  EXPECT_EQ(ReadWhole("99999999999"), 2147483647);
  EXPECT_EQ(ReadWhole("-99999999999"), -2147483648);
  for (const char* none : {"", " ", "+", "x1", "+-1"}) EXPECT_FALSE(ReadWhole(none)) << none;
  EXPECT_EQ(ReadNumber(" 0.5x"), 0.5);
  for (const char* none : {"", "nan", "inf", "1e999", "."}) EXPECT_FALSE(ReadNumber(none)) << none;
}

}  // namespace
}  // namespace ambervine::rules
