// Part of every test program, with the precompiled header of the tests.
#include <exception>

#include <gtest/gtest.h>

#include "engine/base/log.h"

namespace {

/// Whoever looks for what went wrong finds it in the log that the test held back.
bool HasTestFailed() {
  if (std::uncaught_exceptions() > 0) return true;
  const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
  return test && test->result()->Failed();
}

[[maybe_unused]] const bool isInstalled = [] {
  ambervine::LogCapture::isWanted = HasTestFailed;
  return true;
}();

}  // namespace
