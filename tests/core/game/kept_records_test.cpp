/*
 * Checks that records which the predicate does not claim are set aside on loading and written back
 * beside the current ones, until another load replaces them.
 */
#include "core/game/kept_records.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"

namespace ambervine::core {
namespace {

TEST(KeptRecords, BelongToTheLastLoad) {
  KeptRecords kept;
  auto isJar = [](const std::string& id, const Value&) { return id == "JAR"; };
  kept.Load(FromJson<Value>(R"({"JAR": 1, "VASE": 2})"), isJar);
  EXPECT_EQ(ToJson(kept.With(FromJson<Value>(R"({"JAR": 3})"))), R"({"JAR":3,"VASE":2})");
  // Nothing here is unclaimed, so the VASE of the first load must not return.
  kept.Load(FromJson<Value>(R"({"JAR": 4})"), isJar);
  EXPECT_TRUE(kept.IsEmpty());
  EXPECT_EQ(ToJson(kept.With(FromJson<Value>(R"({"JAR": 4})"))), R"({"JAR":4})");
}

}  // namespace
}  // namespace ambervine::core
