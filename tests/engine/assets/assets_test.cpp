/*
 * Loads and lists assets from a temporary folder to pin down how they are found and how long they
 * are kept. A loaded asset is shared between callers. ReleaseUnused gives it up once nobody holds
 * it, and a changed file is seen after that.
 */
#include "engine/assets/assets.h"

#include <gtest/gtest.h>

namespace ambervine {
namespace {

TEST(Assets, AreFoundByTypeAndPathWithoutEnding) {
  TemporaryFolder folder;
  WriteFile(folder.GetPath() / "content/game/cities.json", "{}");
  WriteFile(folder.GetPath() / "content/game/coin.png", "picture");
  WriteFile(folder.GetPath() / "secret.txt", "hidden");
  // The root is the content folder, so secret.txt lies beside it and must not be reached.
  Assets assets(folder.GetPath() / "content");

  auto cities = assets.Load<TextAsset>("game/cities");
  ASSERT_TRUE(cities);
  EXPECT_EQ(cities->text, "{}");
  EXPECT_EQ(assets.Load<TextAsset>("game/cities"), cities);
  EXPECT_FALSE(assets.Load<Picture>("game/cities"));
  EXPECT_FALSE(assets.Load<TextAsset>("../secret"));
  EXPECT_EQ(assets.List("game"), (std::vector<std::string>{"game/cities", "game/coin"}));
  EXPECT_TRUE(assets.List("nothing").empty());

  WriteFile(folder.GetPath() / "content/game/cities.json", "{\"a\":1}");
  assets.ReleaseUnused();
  EXPECT_EQ(assets.Load<TextAsset>("game/cities")->text, "{}") << "somebody still holds it";
  cities = nullptr;
  assets.ReleaseUnused();
  EXPECT_EQ(assets.Load<TextAsset>("game/cities")->text, "{\"a\":1}");
}

}  // namespace
}  // namespace ambervine
