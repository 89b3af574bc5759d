/*
 * Checks where GameStaticModel takes a data bundle from and that a bundle counts only if its text
 * has the expected MD5 sum. SetAndSave fills the model from a given text and keeps it, and
 * UseBundleInCache looks among the files that come with the program and in what was kept. The
 * table of lamps shows which text was used in the end.
 */
#include "kernel/data/game_static_model.h"

#include <gtest/gtest.h>

#include "engine/crypto/crypto.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "kernel/analytics_recorder.h"
#include "kernel/data/game_table.h"
#include "kernel/server/core_server_settings.h"
#include "kernel/server/security_signer.h"

namespace ambervine::kernel {

// The smallest record that can fill a table. The table's name, "lamps", is both the key in the
// JSON text and the name by which the container finds it.
struct Lamp {
  std::string id;
};
RECORD(Lamp);
RECORD_FIELDS(Lamp, id)
GAME_TABLE(Lamp, lamps)

namespace {

TEST(GameBundle, ComesFromWhereItsChecksumIsRight) {
  const std::string first = R"({"lamps": {"A": {"id": "A"}}, "items": {"I": {}}})";
  const std::string second = R"({"lamps": {"B": {"id": "B"}}})";
  const std::string firstSum = crypto::Md5Hex(first), secondSum = crypto::Md5Hex(second);
  // The folder and the recorder are declared before the engine, so they outlive the services that
  // use them.
  TemporaryFolder content;
  AnalyticsRecorder analytics;
  Engine engine({.contentFolder = content.GetPath()});
  Container& services = engine.Services();
  services.Instance<core::IAnalyticsProvider>(analytics);
  services.Keep(CoreServerSettings());
  services.Single<CallSecuritySigner, ISecuritySigner>();
  services.Single<GameStaticModel>();
  services.Install<GameTablesInstaller>();
  auto& data = services.Get<GameStaticModel>();
  auto& lamps = services.Get<GameTable<Lamp>>("lamps");
  auto fill = [&](const std::string& text) { FillFromJson(text, data); };
  auto find = [&](const std::string& checksum) {
    // Empties the model first, so that whatever it holds afterwards comes from this search.
    data.Clear();
    EXPECT_TRUE(lamps.empty() && data.items.empty());
    return data.UseBundleInCache(fill, "town", checksum);
  };
  auto comeWithTheProgram = [&](const std::string& checksum, const std::string& text) {
    // The file's name carries the checksum it is looked up by, which doesn't prove that its
    // content matches.
    WriteFile(content.GetPath() / "data_bundles" / ("town-" + checksum + ".json"), text);
  };

  EXPECT_FALSE(find(firstSum));
  // The text is in order but has another checksum.
  EXPECT_FALSE(data.SetAndSave(fill, "town", secondSum, first));
  // The checksum is right but the text is no complete JSON, so it is refused as well.
  EXPECT_FALSE(data.SetAndSave(fill, "town", crypto::Md5Hex("{"), "{"));
  EXPECT_TRUE(lamps.empty());
  EXPECT_TRUE(data.SetAndSave(fill, "town", firstSum, first));
  EXPECT_TRUE(find(firstSum)) << "it was kept";
  EXPECT_TRUE(lamps.Get("A"));

  comeWithTheProgram(secondSum, second);
  EXPECT_TRUE(find(secondSum));
  EXPECT_TRUE(lamps.Get("B"));
  // This file bears the first sum and holds the second text. Its content is checked, and the kept
  // bundle is used instead.
  comeWithTheProgram(firstSum, second);
  EXPECT_TRUE(find(firstSum)) << "what came with the program is another one";
  EXPECT_TRUE(lamps.Get("A"));

  // Overwrites the kept bundle with valid JSON of another checksum. The file in the folder is
  // wrong too, so no source remains.
  engine.preferences.SetText("gdf", second);
  EXPECT_FALSE(find(firstSum)) << "what was kept is damaged";
}

}  // namespace
}  // namespace ambervine::kernel
