/*
 * Checks that AssertionSystem returns the tested condition itself and sends an error event, here
 * caught as text by AnalyticsRecorder, only when the chosen mode asks for one.
 */
#include "kernel/data/assertion_system.h"

#include <gtest/gtest.h>

#include "kernel/analytics_recorder.h"

namespace ambervine::kernel {

TEST(AssertionSystem, ReportsWhatFailsAndAnswersTheCondition) {
  AnalyticsRecorder analytics;
  Container container;
  container.Instance<core::IAnalyticsProvider>(analytics);
  container.Install<DiAssertionSystemInstaller>();
  auto& assertions = container.Get<AssertionSystem>();
  using enum EErrorMode;

  // Floats are equal within a tolerance: a difference of 0.0000005 passes, and 0.000002 below does
  // not.
  EXPECT_TRUE(assertions.IsEqual(1.0f, 1.0000005f, "near", OnFalse));
  EXPECT_TRUE(assertions.IsTrue(true, "fine", OnFalse));
  EXPECT_TRUE(analytics.lines.empty());
  EXPECT_FALSE(assertions.IsEqual(1.0f, 1.000002f, "far", OnFalse));
  EXPECT_FALSE(assertions.IsTrue(false, "Lights on", OnFalse));
  EXPECT_TRUE(
      analytics.Has("ASSERTION_FAILED: Lights on\nExpected: true Received: False\nStack: "));
  EXPECT_TRUE(analytics.Has("::TestBody()")) << "the stack names functions";
  // OnTrue reports when the condition holds, while the answer remains true.
  EXPECT_TRUE(assertions.IsEqual(std::string("a"), "a", "inverted", OnTrue));
  EXPECT_TRUE(analytics.Has("inverted\nExpected: Not a Received: a"));
  // One line each for "far", "Lights on" and "inverted".
  EXPECT_EQ(analytics.lines.size(), 3u);
}

}  // namespace ambervine::kernel
