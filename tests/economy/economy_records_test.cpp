/*
 * Checks how the highest level of a token entity follows from its lists of costs.
 */
#include "economy/data/economy_records.h"

#include <gtest/gtest.h>

#include "engine/records/json.h"

namespace ambervine::economy {
namespace {

TEST(TokenEntityRows, HaveTheLevelsThatAllTheirListsDescribe) {
  // The shortest list decides: 5 token costs, 4 resources and 5 amounts give 4, nulls included.
  // Lists whose entries are all null or 0 are ignored, so the third case stays at 5.
  const struct {
    const char* costs;  // beside the tokens
    int maxLevel;
  } cases[] = {
      {"", 5},
      {R"(, "level_up_resources": [["a"], null, ["a"], ["a"]],
            "level_up_resources_amounts": [[1], [1], [1], [1], [1]])",
       4},
      {R"(, "level_up_resources": [null], "level_up_resources_amounts": [[0]])", 5},
      {R"(, "level_up_resources_amounts": [[3]])", 1},
  };
  for (const auto& test : cases) {
    auto entity = FromJson<AmbervineGameTokenEntityStaticModel>(
        R"({"level_up_tokens": [1, 2, 3, 4, 5])" + std::string(test.costs) + "}");
    EXPECT_EQ(entity.MaxLevel(), test.maxLevel) << test.costs;
  }
}

}  // namespace
}  // namespace ambervine::economy
