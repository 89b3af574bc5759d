/*
 * Starts the game again and again on one folder and compares what it saved with what it has after
 * loading. The two recursive comparisons turn JSON documents into lists of paths, so that a
 * failure names the member that changed. Visit adds to a start the means to get a city busy, to
 * stop between two loading tasks and to take the document out. A game has to be gone before the
 * next one starts on its folder, which is why they live in blocks or as temporaries.
 */
#include <algorithm>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/start.h"
#include "core/analytics/analytics_journal.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "game/save/save_document.h"
#include "game/system/game_tasks.h"
#include "kernel/save/save_service.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "production/garden/patch_zone.h"
#include "tutorial/tutorial_ports.h"
#include "ui/travel/travel_ui_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// Where two documents differ, but for what begins anew, as the guests do: "/zones/S01_ROOM/level:
/// 3, 1".
std::vector<std::string> Differences(const Value& a, const Value& b, const std::string& path = "") {
  // Matched against the end of the path, so a name counts at any depth, and whatever lies beneath
  // it is skipped as well.
  constexpr std::string_view anew[] = {"timestamp",    "sequence",         "parkedSpots",
                                       "baseDuration", "DESK_01/timedJob", "DESK_02/timedJob"};
  if (a == b || std::ranges::any_of(anew, [&](auto end) { return path.ends_with(end); })) return {};
  std::vector<std::string> all;
  auto compare = [&](const std::string& name, const Value& before, const Value& after) {
    for (std::string& each : Differences(before, after, path + "/" + name)) all.push_back(each);
  };
  if (a.IsObject() && b.IsObject()) {
    for (const auto& [name, value] : a.Members()) compare(name, value, b[name]);
    // The loop above has met the members of a; this one adds those that only b has, compared with
    // an empty value, so that a member which appeared is reported too.
    for (const auto& [name, value] : b.Members()) {
      if (a[name].IsNone()) compare(name, {}, value);
    }
  } else if (a.IsList() && b.IsList() && a.Items().size() == b.Items().size()) {
    for (std::size_t i = 0; i < a.Items().size(); ++i) {
      compare(std::to_string(i), a.Items()[i], b.Items()[i]);
    }
  } else {
    // Values of different kinds and lists of different lengths land here as well, and are reported
    // whole: an item inserted at the front would otherwise shift all the others.
    all.push_back(path + ": " + ToJson(a) + ", " + ToJson(b));
  }
  return all;
}

/// What a document had and another has no longer, or otherwise: members that are new are none of
/// it. Cards are drawn and cars are parked anew, the server hands out quests, and times below zero
/// are over.
std::vector<std::string> Losses(const Value& had, const Value& has, const std::string& path = "") {
  constexpr std::string_view anew[] = {
      "/decks/decks2",    "/quests/quests",          "/parkedSpots", "DESK_01/timedJob", "/$type",
      "DESK_02/timedJob", "/S01_PATCH_01/templateId"};
  // Clamped at zero, so a timer that stood at -5 and is 0 now has lost nothing. Otherwise a number
  // may be off by a hundred-thousandth: 1000 may come back as 999.995, but not as 999.9.
  const double before = std::max(had.AsDouble(), 0.0);
  if (had == has || had.IsNone()) return {};
  if (std::ranges::any_of(anew, [&](auto end) { return path.ends_with(end); })) return {};
  if (had.IsNumber() && has.IsNumber() && std::abs(before - has.AsDouble()) <= 1e-5 * before) {
    return {};
  }
  std::vector<std::string> all;
  auto compare = [&](const std::string& name, const Value& before, const Value& after) {
    for (std::string& each : Losses(before, after, path + "/" + name)) all.push_back(each);
  };
  if (had.IsObject() && has.IsObject()) {
    // Only the members it had are walked, unlike in Differences, so a save of fewer features may
    // gain new ones.
    for (const auto& [name, value] : had.Members()) compare(name, value, has[name]);
  } else if (had.IsList() && has.IsList() && had.Items().size() == has.Items().size()) {
    for (std::size_t i = 0; i < had.Items().size(); ++i) {
      compare(std::to_string(i), had.Items()[i], has.Items()[i]);
    }
  } else {
    all.push_back(path + ": " + ToJson(had) + ", " + ToJson(has));
  }
  return all;
}

// Lets a test look into a game at a chosen point of its loading, or fill it with unfinished
// business.
struct Visit : Start {
  using Start::Start;
  /// Builds, a research, goods and a boost are half-way.
  void GetBusy() {
    auto& currencies = Get<economy::ICurrencyService>();
    currencies.MoneyController().AddAmount(1e6);
    currencies.ResearchTokensController().AddAmount(1000);
    auto zones = Get<zones::IZonesSystem>().FindAll<zones::AmbervineZoneController>();
    for (auto* zone : zones) {
      if (zone->CanBeUpgraded()) Get<zones::ZoneBuildUseCase>().LevelUpZone(zone->Model().id);
    }
    // If nothing were being built, the tests that rely on a busy city would pass without proving
    // much.
    EXPECT_TRUE(std::ranges::any_of(zones, [](auto* zone) { return zone->Build->IsBuilding(); }));
    auto& research = Get<economy::IInvestigationsSystem>();
    auto open = research.AvailableInvestigations();
    std::erase_if(open, [](auto* each) { return each->IsAtMaxLevel(); });
    // The longest one comes first, so that it is still running after the 20 seconds below. The
    // boost of 300 seconds has about 280 left by then.
    std::ranges::sort(open, std::greater(), [](auto* each) { return each->Duration(); });
    if (!research.CurrentInvestigation() && !open.empty()) {  // the festival has none
      research.TryStartInvestigation(open[0]->Id());
    }
    Get<liveops::ITimedBonusesSystem>().ActivateTimedBonus(liveops::ITimedBonusesSystem::KITCHEN,
                                                           300, 2);
    engine.RunFor(20);
  }
  template <class Task>
  void WaitForTask() {
    // Returns as soon as the first such task is completed, or after 30 seconds; whether it got
    // there shows only in what the caller checks next.
    engine.RunUntil(
        [this] {
          auto tasks = engine.scenes.FindAll<Task>();
          return !tasks.empty() && tasks[0]->IsCompleted;
        },
        30);
  }
  // The journal has to exist by now, as the result is dereferenced unchecked.
  std::string Reports() {
    return *ReadFile(engine.DataFolder() / core::AnalyticsJournal::kFileName);
  }
  /// That which the game would save now.
  Value Document() {
    // The model is brought up to date from the running game before it is read; without this it
    // could show an earlier state.
    Get<kernel::IPersistentModelGeneratorService>().GeneratePersistentModel();
    Value document = ToValue(
        *Get<kernel::ISaveService>().GetPersistentModel<game::AmbervineGamePersistentModel>());
    return document;
  }
};

// Keeps the names of the tutorial events in the order in which they come, so that a test can
// demand that there were none.
struct Lessons final : tutorial::ITxtEventReceiver {
  void OnEvent(const std::string& name) override { heard.push_back(name); }
  std::vector<std::string> heard;
};

TEST(Loading, KeepsEverythingOfAPlayedGame) {
  for (const char* save :
       {"vantry-8-minutes", "vantry-40-minutes", "vantry-113-minutes", "pellavy-55-minutes"}) {
    SCOPED_TRACE(save);
    TemporaryFolder folder;
    Value played = PlayedSave(save);
    PutSave(folder.GetPath(), played);
    Visit visit(folder.GetPath(), 0);
    // Stops once the save is taken over, before the game has played on and changed what is
    // compared.
    visit.WaitForTask<game::TaskLoadPersistents>();
    // Its levels were of other content, and are worth as much now.
    if (visit.City() == "PELLAVY_02") played.Set("improvements", nullptr);
    EXPECT_THAT(Losses(played, visit.Document()), testing::IsEmpty());
  }
}

constexpr double kThursday = 72, kFriday = 96;  // hours after the first start of a test

/// What the game saves in a city in which much is half-way.
Value LeaveBusyCity(const Path& folder, const std::string& city) {
  Visit(folder, kThursday).Arrive();  // the festival is for whoever was here before
  Visit visit(folder, kFriday);
  visit.Arrive();
  if (city == "LOMERRY_03") {
    visit.Get<ui::TravelUIService>().TravelToEventCity();
    // He has to have left before the second Arrive, which might otherwise be content with the home
    // he is still in.
    visit.player.WaitUntil([&] { return !visit.player.IsHome(); }, 10);
    visit.Arrive();
  }
  EXPECT_EQ(visit.City(), city);
  visit.GetBusy();
  // Quitting is announced before the document is taken, so what the game changes on that occasion
  // is in it.
  visit.engine.scenes.NotifyQuit();
  return visit.Document();
}

TEST(Loading, LetsPatchesGrowWhatThePlayerChose) {
  using production::PatchZoneController;
  TemporaryFolder folder;
  PutSave(folder.GetPath(), PlayedSave("vantry-113-minutes"));
  {
    Start start(folder.GetPath(), 0);
    start.Arrive();
    for (auto* patch : start.Get<zones::IZonesSystem>().FindBuiltZones<PatchZoneController>()) {
      patch->Grow("RICE");
    }
    start.Get<shell::IGameRoot>().SaveNow();
    start.engine.RunFor(1);
  }
  // Six minutes later, on the same folder. The block above has ended the first game, so the crops
  // can only come from what it stored.
  Start start(folder.GetPath(), 0.1);
  start.Arrive();
  auto patches = start.Get<zones::IZonesSystem>().FindBuiltZones<PatchZoneController>();
  EXPECT_GT(
      std::ranges::count(patches, "RICE", [](auto* one) { return one->PatchModel().CropId(); }), 2);
}

TEST(Loading, LosesAMinuteAtMostOfWhoOnlyWatches) {
  // In the second round the clock goes back by half an hour in mid-game, which must not keep the
  // game from saving at its usual pace.
  for (double hoursOfTheClock : {0.0, -0.5}) {
    SCOPED_TRACE(hoursOfTheClock);
    TemporaryFolder folder;
    {
      Start start(folder.GetPath(), 4);
      start.Arrive();
      start.engine.RunFor(2);
      start.Wait(hoursOfTheClock);
      start.engine.RunFor(2);
      start.Get<economy::ICurrencyService>().MoneyController().AddAmount(1e6);
      // Nobody asks for a save or quits after this: the block just ends, and the million is only
      // there again if the game saved by itself within 61 seconds.
      start.engine.RunFor(61);
    }
    Start start(folder.GetPath(), 4.1);
    start.Arrive();
    EXPECT_GT(start.Money(), 1e6);
  }
}

TEST(Loading, TellsOfYesterdayOnce) {
  TemporaryFolder folder;
  PutSave(folder.GetPath(), PlayedSave());
  // Three starts: one on the first day and two at hour 30. The second is cut off at the welcome
  // screen, so the third could tell of the same day again.
  Visit(folder.GetPath(), 0).Arrive();
  Visit(folder.GetPath(), 30).player.WaitFor("WelcomeMenu/claim", 30);  // and is killed
  Visit visit(folder.GetPath(), 30);
  visit.Arrive();
  visit.engine.RunFor(1);
  const std::string reports = visit.Reports(), total = "Suppliers:ANY";
  EXPECT_NE(reports.find(total), std::string::npos);
  // The first and the last find are at the same place, so there is exactly one. The line above
  // rules out that both are npos.
  EXPECT_EQ(reports.find(total), reports.rfind(total));
}

TEST(Loading, ChangesNothingAndTellsNobody) {
  // The festival city has no save of its own; LeaveBusyCity travels there from the first city.
  const struct {
    const char *city, *save;
  } cases[] = {{"VANTRY_01", "vantry-113-minutes"},
               {"PELLAVY_02", "pellavy-55-minutes"},
               {"LOMERRY_03", "vantry-113-minutes"}};
  for (const auto& [city, save] : cases) {
    SCOPED_TRACE(city);
    TemporaryFolder folder;
    PutSave(folder.GetPath(), PlayedSave(save));
    const Value before = LeaveBusyCity(folder.GetPath(), city);
    Visit visit(folder.GetPath(), kFriday);
    // Data is loaded, persistents are not. The listener and the length of the journal are set up
    // in this gap, so that what is heard or written later comes from taking over the save.
    visit.WaitForTask<game::TaskLoadData>();
    Lessons lessons;
    visit.Get<tutorial::ITxtEventService>().AddListener(lessons);
    const std::string reports = visit.Reports();
    visit.WaitForTask<game::TaskLoadPersistents>();
    EXPECT_THAT(Differences(before, visit.Document()), testing::IsEmpty());
    EXPECT_EQ(visit.log.Count(LogLevel::Error), 0);
    // The journal grows at its end, so the part beyond the old length is what loading has added.
    EXPECT_EQ(visit.Reports().substr(reports.size()), "");
    EXPECT_THAT(lessons.heard, testing::IsEmpty());
  }
}

}  // namespace
}  // namespace ambervine::app
