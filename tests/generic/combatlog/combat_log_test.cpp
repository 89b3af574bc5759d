/*
 * Checks how battles are filtered, what one entry tells about itself and how a refresh is
 * answered. Entries go into the warehouse of a container below the client's services, and the
 * CombatLogSystem reads them from there. Refreshing needs that container to be started first,
 * while searching doesn't.
 */
#include "generic/combatlog/combat_log.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/records/json.h"
#include "server/client.h"

namespace ambervine::generic {
namespace {

class CombatLog : public testing::Test {
 protected:
  // The id argument overrides whatever the record holds, so the short records in the tests can
  // leave it out.
  void Add(const std::string& id, const char* record) {
    auto entry =
        std::make_shared<CombatLogEntryDynamicModel>(FromJson<CombatLogEntryDynamicModel>(record));
    entry->id = id;
    services.Get<kernel::IWarehouse<CombatLogEntry>>().Register(
        id, std::make_shared<CombatLogEntry>(entry));
  }
  // Joins the ids in the order in which the entries come, so order is checked along with content.
  static std::string Ids(CombatLogEntries entries) {
    std::string ids;
    for (const auto& entry : entries) ids += entry->GetId();
    return ids;
  }

  TemporaryFolder folder;
  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  server::Client client{server, folder.GetPath()};
  Container services{&client.engine.Services()};
};

TEST_F(CombatLog, FindsTheBattlesThatMatch) {
  services.Install<DiCombatLogInstaller>();
  auto& log = services.Get<CombatLogSystem>();
  // Taken while the log is empty and kept. The result is a view that searches each time it is
  // walked, which is why the same object later gives all four battles.
  CombatLogEntries all = log.FindEntries("", EVictoryFilter::None, ETypeFilter::None);
  EXPECT_EQ(Ids(all), "");
  Add("a", R"({"context": "arena", "isVictory": true})");
  Add("b", R"({"context": "Arena", "isVictory": true, "isDefense": true})");
  // Flags that are left out count as false: this one is a lost defence, and "d" is a lost attack.
  Add("c", R"({"isDefense": true})");
  Add("d", R"({"context": "arena"})");
  EXPECT_EQ(Ids(all), "abcd") << "it looks anew";
  using enum EVictoryFilter;
  struct Case {
    const char* context;
    EVictoryFilter victory;
    ETypeFilter type;
    const char* expected;
  };
  // An empty context and None let everything through, and the conditions are combined. The context
  // is compared with case, so "arena" finds "a" and "d" but not "b" with its "Arena".
  for (const Case& it : {Case{"arena", None, ETypeFilter::None, "ad"},
                         {"", Victory, ETypeFilter::None, "ab"},
                         {"", Victory, ETypeFilter::Attack, "a"},
                         {"", Defeat, ETypeFilter::Defense, "c"},
                         {"arena", Defeat, ETypeFilter::Attack, "d"}}) {
    EXPECT_EQ(Ids(log.FindEntries(it.context, it.victory, it.type)), it.expected);
  }
}

TEST_F(CombatLog, ABattleTellsWhatItChanged) {
  LogCapture log;
  auto record = std::make_shared<CombatLogEntryDynamicModel>(FromJson<CombatLogEntryDynamicModel>(
      R"({"id": "a", "opponentClanVisuals": {"flag": "red"}, "resourceDeltas": {"gold": -30},
          "itemDeltas": {"SWORD": 1}})"));
  CombatLogEntry entry(record);
  EXPECT_EQ(entry.GetResourceDelta("gold"), -30);
  // A resource that the battle didn't touch gives 0 and no warning; the empty log below covers
  // this call too. A missing visual gives an empty string and does warn.
  EXPECT_EQ(entry.GetResourceDelta("wood"), 0);
  EXPECT_EQ(entry.GetItemDelta("SWORD"), 1);
  EXPECT_EQ(entry.GetOpponentClanVisual("flag"), "red");
  EXPECT_TRUE(log.Entries().empty());
  EXPECT_EQ(entry.GetOpponentClanVisual("shield"), "");
  EXPECT_TRUE(log.Has(LogLevel::Warning,
                      "No visual element shield found in combat log entry a for the opponents"));
}

TEST_F(CombatLog, TheServerAnswersARefresh) {
  services.Install<DiCombatLogInstaller>();
  auto& log = services.Get<CombatLogSystem>();
  LogCapture output;
  std::string answers;
  auto note = [&](bool isOk) { answers += isOk ? "yes " : "no "; };
  // Before the container starts, the refresh fails at once through the call-back and sends
  // nothing, so the server counts two requests for three calls.
  log.RefreshData(note);
  EXPECT_EQ(answers, "no ") << "nobody has bound the request yet";
  services.Start();
  // A refresh without a call-back is allowed and still reaches the server.
  log.RefreshData(nullptr);
  log.RefreshData(note);
  EXPECT_TRUE(client.engine.RunUntil([&] { return answers == "no yes "; }, 10)) << answers;
  EXPECT_EQ(server.CountOf("CombatLog/RefreshData"), 2);
}

}  // namespace
}  // namespace ambervine::generic
