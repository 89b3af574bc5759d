/*
 * Loads saves from played games, many of them damaged on purpose, and checks that the game keeps
 * what it can't read, loses no more than the wrong value, and waits when its own data are broken.
 * A test changes a save as a JSON value, puts it into a temporary folder and starts the game on
 * it; where the outcome of a first run matters, a second start uses the same folder. The last two
 * tests use whole saves to check where the player is led when a dish lacks something.
 */
#include <cstring>
#include <limits>
#include <string>

#include <gtest/gtest.h>

#include "app/start.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quests_shortcuts.h"
#include "game/save/save_document.h"
#include "kernel/save/save_service.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/quests/quests_ui_service.h"
#include "world/city/city_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

bool IsPart(const std::string& name) {
  // What the record type has no field for is a part of the save; the fields it knows are its own.
  return !RecordType::Of(typeid(game::AmbervineGamePersistentModel))->FindField(name);
}

/// The same with another number in the place of each.
Value WithNumbers(const Value& value, double number) {
  // Whole numbers are asked for first, so that they stay whole in the copy. The other numbers
  // become doubles.
  if (std::holds_alternative<std::int64_t>(value.Get())) return static_cast<std::int64_t>(number);
  if (value.IsNumber()) return number;
  // Text and whatever else is neither a number, a list nor an object stays as it is in this copy.
  // Lists and objects are rebuilt from their changed contents, to any depth.
  Value changed = value;
  if (value.IsList()) {
    Value::List items;
    for (const Value& item : value.Items()) items.push_back(WithNumbers(item, number));
    changed = items;
  }
  for (const auto& [name, member] : value.Members()) {
    changed.Set(name, WithNumbers(member, number));
  }
  return changed;
}

TEST(PlayedSaves, KeepWhatCannotBeReadAndLoadTheRest) {
  TemporaryFolder folder;
  Value document = PlayedSave();
  const char* unreadable[] = {"analyticsPersistentData", "employeeDraft", "managers", "quests",
                              "statistics"};
  for (const char* part : unreadable) document.Set(part, Value::List{1});
  // Takes the place of the list set in the loop: this part is an object, as a readable one would
  // be, and goes wrong further in.
  document.Set("quests", FromJson<Value>(R"({"quests": []})"));
  PutSave(folder.GetPath(), document);
  {
    Start start(folder.GetPath(), 2);
    start.player.WaitFor("WelcomeMenu/claim", 30);
    start.player.Tap("WelcomeMenu/claim");
    start.WaitUntilHome();
    for (const char* part : unreadable) {
      EXPECT_TRUE(start.log.Has(LogLevel::Error, "The saved part " + std::string(part))) << part;
    }
    // A zone's level from the same save, which shows that the rest was loaded.
    EXPECT_EQ(start.Get<zones::IZonesSystem>().Find("S01_ROOM")->Model().level, 3);
    // The first game quits and is destroyed at the end of this block, before the second one opens
    // the same folder.
    start.engine.scenes.NotifyQuit();
  }
  Start start(folder.GetPath(), 2);
  start.WaitUntilHome();
  auto saved =
      start.Get<kernel::ISaveService>().GetPersistentModel<game::AmbervineGamePersistentModel>();
  for (const char* part : unreadable) {
    // The unread value is kept under a longer name, such as managersUnreadable, and must be
    // exactly what was put there even after a further start.
    EXPECT_EQ(saved->parts[std::string(part) + "Unreadable"], document[part]) << part;
  }
}

TEST(PlayedSaves, LoseOnlyTheValueThatIsWrong) {
  const Value played = PlayedSave();
  const double money = played["currency"]["money"]["amount"].AsDouble();
  TemporaryFolder folder;
  // A nested value is changed in a copy and set back level by level: coins into currency, currency
  // into document. Leaving out a step would leave the save undamaged.
  Value document = played, currency = played["currency"], coins = currency["money"];
  coins.Set("accumulatedAmount", Value::List());
  currency.Set("money", std::move(coins));
  document.Set("currency", std::move(currency));
  Value zones = document["zones"], warehouse = zones["S01_WAREHOUSE"];
  warehouse.Set("storageSaveModel", "nonsense");
  zones.Set("S01_WAREHOUSE", std::move(warehouse));
  document.Set("zones", std::move(zones));
  for (const char* name : {"version", "cityLevel", "rotatingEventProgress"}) {
    document.Set(name, "nonsense");
  }
  PutSave(folder.GetPath(), document);
  Start start(folder.GetPath(), 2);
  start.player.WaitFor("WelcomeMenu/claim", 30);
  // Compared before the reward is claimed, since claiming could change the sum. The amount
  // survives although the value beside it in the same object is wrong.
  EXPECT_EQ(start.Money(), money);
  // Likewise the warehouse keeps its level although its storage cannot be read.
  EXPECT_EQ(start.Get<zones::IZonesSystem>().Find("S01_WAREHOUSE")->Model().level,
            played["zones"]["S01_WAREHOUSE"]["level"].AsInt());
  start.player.Tap("WelcomeMenu/claim");
  start.WaitUntilHome();
  EXPECT_TRUE(std::filesystem::exists(folder.GetPath() / "Save/LocalSave.json.replaced1"));
}

/// Whoever plays on without them would lose what he has there.
TEST(PlayedSaves, WaitForGameDataThatAreBroken) {
  struct Slip {
    // The first slip drops the commas after closing braces, so the table is no longer valid JSON.
    // The second stays valid but renames a city that the save refers to.
    const char *table, *right, *wrong;
  } slips[] = {{"quests", "},", "}"}, {"cities", "VANTRY_01", "VANTRI_01"}};
  for (const auto& [table, right, wrong] : slips) {
    SCOPED_TRACE(table);
    TemporaryFolder folder, content;
    std::filesystem::copy(FindContentFolder(), content.GetPath(),
                          std::filesystem::copy_options::recursive);
    const Path file = content.GetPath() / "game" / (table + std::string(".json"));
    const std::string text = *ReadFile(file);
    std::string broken = text;
    // The search goes on from the replacement itself. It comes to an end because the wrong text
    // doesn't contain the right one.
    for (std::size_t at = 0; (at = broken.find(right, at)) != std::string::npos;) {
      broken.replace(at, std::strlen(right), wrong);
    }
    WriteFile(file, broken);
    PutSave(folder.GetPath(), PlayedSave());
    {
      Start start(folder.GetPath(), 2, content.GetPath());
      start.player.WaitFor("LoginErrorPopup/accept", 30);
      // The game is left at the message for a while and then quits, which gives it every occasion
      // to write over the save.
      start.engine.RunFor(20);
      start.engine.scenes.NotifyQuit();
    }
    // The table is put right, but the save folder is the one from the failed start. Reaching the
    // welcome and the city shows that the player's game was still there.
    WriteFile(file, text);
    Start start(folder.GetPath(), 2, content.GetPath());
    start.player.WaitFor("WelcomeMenu/claim", 30);
    EXPECT_EQ(start.Get<world::CitySystem>().CurrentLoadedCity()->staticModel.id, "VANTRY_01");
  }
}

/// Whoever wrote them. What isn't limited asks for all memory, or overflows.
TEST(PlayedSaves, AreWholeWhateverNumbersTheyHold) {
  // The largest and smallest 32-bit integers. Adding 1 to the first, or negating the second, would
  // overflow an int.
  for (double number : {2147483647.0, -2147483648.0}) {
    SCOPED_TRACE(number);
    TemporaryFolder folder;
    const Value played = PlayedSave();
    Value document = played;
    for (const auto& [name, part] : played.Members()) {
      // Only the parts are changed. The record's own fields keep their values.
      if (IsPart(name)) document.Set(name, WithNumbers(part, number));
    }
    PutSave(folder.GetPath(), document);
    Start start(folder.GetPath(), 2);
    start.player.WaitFor("WelcomeMenu/claim", 30);
    start.player.Tap("WelcomeMenu/claim");
    start.WaitUntilHome();
    // The game runs on, so that the numbers are also used in calculations and not just read.
    start.engine.RunFor(20);
    for (const zones::ZoneController* zone : start.Get<zones::IZonesSystem>().All()) {
      EXPECT_GE(zone->Model().level, 0);
      // Levels from the save have to be brought into the range from 0 to the zone's maximum,
      // whichever extreme was stored.
      EXPECT_LE(zone->Model().level, zone->Model().staticModel.maxLevel) << zone->Model().id;
    }
  }
}

TEST(PlayedSaves, LeadToThePatchThatADishWaitsFor) {
  TemporaryFolder folder;
  PutSave(folder.GetPath(), PlayedSave());
  Start start(folder.GetPath(), 2);
  ASSERT_TRUE(start.Arrive());
  auto& orders = start.Get<ui::OrdersUIService>();
  auto& warehouse = *start.Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>();
  // With both ingredients in stock, nothing but the making is left for this dish, so its station's
  // menu is expected. Nothing is stocked for the skewer, and that leads to the crops.
  for (const char* part : {"RICE", "AVOCADO"}) warehouse.SetAmount(part, 20, false);
  orders.NavigateToWhatLacks("MAKI_AVOCADO");
  start.player.WaitFor("ZoneMenu/close");
  orders.NavigateToWhatLacks("PUMPKIN_SKEWER");
  start.player.WaitFor("CropsMenu/close");
}

TEST(PlayedSaves, LeadFromAQuestToWhatItsDishWaitsFor) {
  TemporaryFolder folder;
  PutSave(folder.GetPath(), PlayedSave());
  Start start(folder.GetPath(), 2);
  ASSERT_TRUE(start.Arrive());
  auto shortcuts = start.engine.scenes.FindAll<economy::QuestsShortcuts>().at(0);
  auto& missions = start.Get<economy::OrderedMissionsSystem>();
  std::string rolls;  // the quest for cucumber maki, whose station is there
  // Each round completes the current quests and looks for the wanted goal. If it isn't there, the
  // quests and, when possible, the reward quest are claimed to bring up the next ones. The limit
  // of 30 rounds ends the search if the goal never comes.
  for (int i = 0; i < 30 && rolls.empty(); ++i) {
    shortcuts->CompleteActiveQuests();
    for (const auto& quest : shortcuts->CurrentQuests()) {
      if (quest->GetStaticModel().goal_parameter[0] == "SALES_MAKI_KAPPA") rolls = quest->Id();
    }
    // Left before the claiming below, as a claimed quest could no longer be navigated from.
    if (!rolls.empty()) break;
    for (const auto& quest : shortcuts->CurrentQuests()) shortcuts->ClaimQuest(quest->Id());
    start.engine.RunFor(0.5);
    if (missions.CanClaimRewardQuest()) shortcuts->ClaimRewardQuest();
    start.engine.RunFor(0.5);
  }
  ASSERT_FALSE(rolls.empty());
  start.engine.RunFor(5);  // until the rewards have landed
  start.player.WaitUntilHome();
  auto& warehouse = *start.Get<zones::IZonesSystem>().FindFirst<zones::WarehouseController>();
  auto& quests = start.Get<ui::QuestsUIService>();
  // Sells the whole stock of cucumber, so that the quest's dish lacks it and the way leads to the
  // crops.
  warehouse.SellItem("CUCUMBER", warehouse.GetItemAmount("CUCUMBER"));
  quests.OnQuestNavigationRequested(rolls);
  start.player.WaitFor("CropsMenu/close");
  // The same quest is asked again with nothing changed but the stock. Now the ingredients are
  // there, and the station is the place to go.
  for (const char* part : {"RICE", "CUCUMBER"}) warehouse.SetAmount(part, 20, false);
  quests.OnQuestNavigationRequested(rolls);
  start.player.WaitFor("ZoneMenu/close");
}

}  // namespace
}  // namespace ambervine::app
