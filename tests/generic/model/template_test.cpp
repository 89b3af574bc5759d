/*
 * Plays the template's data through a real login: a client logs in to a test server, builds its
 * models from the records it receives, and the tests look at the hero and his equipment. The first
 * test repeats this under two cultures with one data folder, so that the same player returns. The
 * second talks to the server directly and looks at the raw reply.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "engine/texts/culture.h"
#include "generic/model/task_init_warehouses.h"
#include "kernel/data/game_dynamic_model.h"
#include "server/caller.h"
#include "server/client.h"

namespace ambervine::server {
namespace {

using generic::StatType;

/// A game of the template's data, logged in to a server that has them.
class Town {
 public:
  // The login must come before the task, because it brings the records that the models are made
  // of. The hero's id is only known afterwards, as it ends with the user's id. If he isn't found,
  // hero stays empty and the test has to check it.
  Town(const TestServer& server, const Path& dataFolder) : client(server, dataFolder) {
    client.engine.Services().Install<generic::DIWarehousesInstaller>();
    EXPECT_TRUE(client.LogIn());
    client.engine.scenes.Main().Create("start").Add<generic::TaskInitWarehouses>().DoStart();
    std::string id = "MAIN_PLAYER-" + client.Get<kernel::UserModel>().id_user;
    hero = client.Get<kernel::IWarehouse<generic::Character>>().Find(id);
  }
  /// Without the sessions that are counted.
  std::string Records() {
    // The statistics are cleared in the live data, not in a copy, because the session count would
    // differ between two logins.
    auto& data = client.Get<kernel::GameDynamicModel>();
    data.statistics.clear();
    return ToJson(data);
  }

  Client client;
  std::shared_ptr<generic::Character> hero;
};

TEST(Template, ANewPlayerFindsHisHeroWithHisHelmet) {
  std::string language = Culture::Current().Name();
  LogCapture log;
  TemporaryFolder folder;
  TestServer server({.contentFolder = "content/template", .signingKey = "key"});
  std::string records;
  // Spanish writes decimals with a comma, so the second round would show numbers read or written
  // by the current culture. The shared folder makes both rounds the same user, hence the single
  // registration at the end.
  for (const char* name : {"en-US", "es-ES"}) {
    Culture::SetCurrent(name);
    Town town(server, folder.GetPath());
    ASSERT_TRUE(town.hero);
    // The helmet accounts for the 10 above HP. The sword then adds 50, which makes 160.
    EXPECT_EQ(town.hero->GetStatValue(StatType::MAX_HP), 110);
    EXPECT_EQ(town.hero->GetStatValue(StatType::HP), 100);
    EXPECT_EQ(town.client.Get<kernel::UserController>().GetUserCurrentLevel(), 0);
    town.hero->EquipItem(town.client.Get<kernel::IWarehouse<generic::Item>>().Find("SWORD_1"));
    EXPECT_EQ(town.hero->GetStatValue(StatType::MAX_HP), 160) << name;
    // The first round stores its records, so the comparison only tells something in the second.
    if (records.empty()) records = town.Records();
    EXPECT_EQ(town.Records(), records) << "the second login brings the same";
  }
  // The culture is shared by the whole process, so later tests need the former one back.
  Culture::SetCurrent(language);
  EXPECT_EQ(server.CountOf("User/Register"), 1);
}

TEST(Template, APlayerWhoIsBroughtBackBeginsAnewOnce) {
  TestServer server({.contentFolder = "content/template", .bringsPlayersBack = true});
  Caller caller(server);
  caller.LogIn("index100007");
  EXPECT_EQ(caller.LastDynamicData()["characters"]["MAIN_PLAYER"]["id"].AsText(),
            "MAIN_PLAYER-index100007");
  // The same id logs in again, and his six items must be neither lost nor doubled.
  caller.LogIn("index100007");
  EXPECT_EQ(caller.LastDynamicData()["items"].Members().size(), 6u);
}

}  // namespace
}  // namespace ambervine::server
