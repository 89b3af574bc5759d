/*
 * Checks which messages of Debug reach the log and how it cuts long texts into pieces.
 */
#include "core/log/debug.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"

namespace ambervine::core {

TEST(Debug, OnlyTheInternalMessagesAreWritten) {
  Engine engine;
  SceneObject& oven = engine.scenes.Lasting().Create("oven");
  LogCapture log;
  Debug::LogError("lost", 7, &oven);
  Debug::InternalLogErrorFormat("{0} is hot", &oven);
  Debug::DisableLogs();
  Debug::InternalLog("dropped");
  // The switch is thrown by static calls, so leaving it off could silence later tests in this
  // process.
  Debug::EnableLogs();
  ASSERT_EQ(log.Entries().size(), 1u);
  EXPECT_EQ(log.Entries()[0].message, "oven is hot");
}

TEST(Debug, ChopsTexts) {
  EXPECT_EQ(Debug::Chop("0123456789", 4), (std::vector<std::string>{"0123", "4567", "89"}));
  EXPECT_EQ(Debug::Chop("012345678901", 4).size(), 3u);
  // Lengths count UTF-16 units and characters stay whole: a and ñ take one each, the sushi two,
  // which would make 4, so it opens the next piece with 2 + 1 = 3.
  EXPECT_EQ(Debug::Chop("añ🍣o", 3), (std::vector<std::string>{"añ", "🍣o"}));
  EXPECT_TRUE(Debug::Chop("", 4).empty());
  EXPECT_TRUE(Debug::Chop("x", 0).empty());
}

}  // namespace ambervine::core
