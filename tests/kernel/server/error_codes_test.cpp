/*
 * Looks up the names of error codes and checks that codes without one, negative ones included,
 * give the fallback text of the caller.
 */
#include "kernel/server/error_codes.h"

#include <gtest/gtest.h>

namespace ambervine::kernel {

TEST(ErrorCodes, HaveNamesButForThoseOfOthers) {
  EXPECT_EQ(ErrorCodesInverse::GetStringFromCode(101, "Unknown"), "ResultSessionAnotherDevice");
  EXPECT_EQ(ErrorCodesInverse::GetStringFromCode(2102, "Unknown"), "FlashSalesInvalidStaticId");
  for (int code : {7, -1, 2201, 20000}) {
    EXPECT_EQ(ErrorCodesInverse::GetStringFromCode(code, "Unknown"), "Unknown");
  }
}

}  // namespace ambervine::kernel
