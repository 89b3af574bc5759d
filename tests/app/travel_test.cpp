#include <algorithm>
#include <chrono>
#include <functional>
#include <stdexcept>
#include <string>
#include <utility>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "economy/economy_ports.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quests_shortcuts.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/quests/quest_controller.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "game/save/save_document.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/data/records/game_records.h"
#include "kernel/save/save_remote_service.h"
#include "kernel/save/save_service.h"
#include "kernel/server/core_server_settings.h"
#include "liveops/events/rotating_events_system.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/employees_system.h"
#include "people/employees/employees_ui_use_cases.h"
#include "people/traits/employee_traits.h"
#include "production/water/water_system.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/menus/loading_curtain.h"
#include "ui/player.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/travel/travel_ui_service.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "world/camera/camera_service.h"
#include "world/city/city_system.h"
#include "world/world_ports.h"
#include "zones/game/world_indicators.h"
#include "zones/game/zones_shortcuts.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/zone/zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

// Settle finishes this research. Afterwards it tells the two kinds of journey apart: locked again
// in the next city, still unlocked when the player comes home from an event.
constexpr const char* kResearch = "INV_NIGIRI_KAPPA_RECIPE";

/// What runs as long as there are no events.
struct Festival final : world::ICityRotatingEventsService,
                        liveops::IRotatingEventsPersistenceService {
  // Turns both interfaces at once: HasEvent answers the opposite of LoadPersistentModel. A test
  // may set it between two restarts, as the object belongs to the fixture and not to the scene.
  bool isOver = false;
  bool HasEvent() const override { return !isOver; }
  bool LoadPersistentModel(const Value&) override { return isOver; }
  std::string EventCityId() const override { return "LOMERRY_03"; }
  // Progress saved under the festival's own id is taken up again, and any other id is refused.
  bool ShouldLoadPreviousEventProgress(const std::string& event) const override {
    return event == GetCurrentEventID();
  }
  std::string GetCurrentEventID() const override { return "LOMERRY_FESTIVAL"; }
};

// Breaks a journey partway: the reset of the investigations throws, after the staff has already
// been sent away. Whatever was changed before that has to be put back.
struct LostNotes final : economy::IInvestigationsSystem {
  void ResetAllInvestigations() override { throw std::runtime_error("The notes are lost"); }
};

/// A server that takes the game's copy, and never says so.
struct SilentCopy final : kernel::ISaveRemoteService {
  // Neither callback is called, so whoever waits for the answer goes on waiting. Storing the
  // success callback also keeps what it has captured alive until the next save replaces it.
  void Save(const std::string&, const std::string&, int, std::function<void()> onSuccess,
            OnError) override {
    kept = std::move(onSuccess);
  }
  // Both ways of loading fail at once with kNoCopy, so starting the game does not hang as saving
  // does.
  void LoadServerCall(const std::string&, OnText, OnError onError) override { onError(kNoCopy); }
  void LoadWebRequest(const std::string&, OnText, OnError onError) override { onError(kNoCopy); }
  std::function<void()> kept;
};

class Travel : public testing::Test {
 protected:
  // Replacements made with Extend have to be registered before this, because Start brings up the
  // scene that they are meant for.
  void Enter() {
    application.Start();
    WaitForTheCity();
  }
  void WaitForTheCity() {
    // Being home is not enough, since the splash screen may still be loaded above the city.
    player.WaitUntil([this] { return player.IsHome() && !engine.scenes.IsLoaded("Splash"); }, 30);
  }
  // Waits for the curtain to appear before waiting for it to go. Without the first step the second
  // would be satisfied at once, before the journey had begun, and the test would go on in the old
  // city. Inactive curtains count too, so the object itself must be gone.
  void WaitForTheJourney() {
    auto hasCurtain = [this] {
      return !engine.scenes.FindAll<ui::LoadingCurtain>(Inactive::Include).empty();
    };
    player.WaitUntil(hasCurtain, 5);
    player.WaitUntil([&] { return !hasCurtain(); }, 30);
    WaitForTheCity();
  }
  void HoldFestival() {
    // The same object answers for both interfaces, so the city's view of the event and the saved
    // progress cannot disagree.
    engine.scenes.Extend("Game", [this](Scene& scene) {
      scene.Services().Instance<world::ICityRotatingEventsService>(festival).Instead();
      scene.Services().Instance<liveops::IRotatingEventsPersistenceService>(festival).Instead();
    });
  }
  template <class T>
  T& Get() {
    // Looks the scene up on each call and so reaches the services of the one that stands now. It
    // needs "Game" to be loaded, and a reference from it should not be kept over a journey or a
    // restart.
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  economy::CurrencyController& Money() {
    return Get<economy::ICurrencyService>().MoneyController();
  }
  std::string City() { return Get<world::CitySystem>().CurrentLoadedCity()->staticModel.id; }
  int LevelOf(const std::string& zone) {
    return Get<zones::IZonesSystem>().Find(zone)->Model().level;
  }
  /// Something of all that a city has.
  void Settle() {
    // Leaves a mark in each system that the journeys are checked against, with amounts that are
    // easy to tell apart: 3 rice, 12 in the tip jar, 96 water, 7 research tokens and a parking
    // count of 5.
    auto& employees = Get<people::IEmployeesSystem>();
    people::EmployeeController& loyal = *employees.CreateEmployee(false);
    // The trait is set before the hiring, so that a loyal waiter can be looked for in the next
    // city's room.
    loyal.SetTraits({Get<people::IEmployeeTraitsService>().GetTrait("LOYAL")});
    employees.AssociateToZone(employees.HireEmployee(loyal), "S01_ROOM");
    // The next city is expected to begin with exactly two people. With no more than two here,
    // nobody's leaving would show.
    ASSERT_GT(employees.EmployeeAmount(), 2);
    Get<economy::IInvestigationsSystem>().TryFinishInvestigation(kResearch);
    Get<zones::ISuppliersSystem>().GetSupplier("RICE")->SetAmount(3);
    Get<economy::ITipJarSystem>().GetTipJar(economy::ROOM_TIP_ID)->Add(12);
    Get<production::IWaterController>().AddWater(96);
    Get<economy::ICurrencyService>().ResearchTokensController().SetAmount(7);
    Get<economy::StatisticsSystem>().SetInt("PARKING_COUNT", 5);
  }
  /// The zones whose signs stand behind the buttons at the side, when all of them are there.
  std::vector<std::string> HiddenZones() {
    auto& hud = *Get<ui::AmbervineUISystem>().MainMenu();
    std::vector<Rect> buttons;
    for (const char* name : {"build", "event", "video", "chests", "settings", "stations"}) {
      hud.ShowButton(name, true, 1);
    }
    // The buttons are first shown together and a frame passes before their rectangles are read, so
    // that the layout has them in place.
    engine.Frame();
    for (const char* name : {"build", "event", "video", "chests", "settings", "stations"}) {
      buttons.push_back(hud.GetButton(name).GetRect({View::kWidth, View::kHeight}));
    }
    std::vector<std::string> hidden;
    for (const auto& view : engine.scenes.FindAll<zones::ZoneView>()) {
      // The pivot of the sign is projected to the screen, where it can be compared with the
      // rectangles of the buttons. Only this point counts, not the size of the sign.
      Vector2 sign =
          Get<world::CameraService>().Camera().WorldToScreen(view->buildIndicatorPivot->Position());
      if (std::ranges::any_of(buttons, [&](const Rect& each) { return each.Contains(sign); })) {
        hidden.push_back(view->id);
      }
    }
    return hidden;
  }
  /// Until then the quests' screen leads to no other city.
  void FinishFirstQuests() {
    auto quests = engine.scenes.FindAll<economy::QuestsShortcuts>().at(0);
    auto& missions = Get<economy::OrderedMissionsSystem>();
    // A round takes one second: complete and claim the quests, wait, claim the reward of the
    // group, wait. The limit of 60 rounds ends a loop that makes no progress, and the assertion
    // below then reports it.
    for (int i = 0; i < 60 && missions.ActiveQuestGroup(); ++i) {
      quests->CompleteActiveQuests();
      for (const auto& quest : quests->CurrentQuests()) quests->ClaimQuest(quest->Id());
      engine.RunFor(0.5);
      if (missions.CanClaimRewardQuest()) quests->ClaimRewardQuest();
      engine.RunFor(0.5);
    }
    ASSERT_EQ(missions.ActiveQuestGroup(), nullptr);
    engine.RunFor(5);  // until the rewards have landed
    player.WaitUntilHome();
  }
  // Runs while the members still exist, so whatever reacts to quitting finds the engine, the
  // application and the replaced services alive.
  void TearDown() override { engine.scenes.NotifyQuit(); }

  // The order of these members matters. They are destroyed from the last to the first, so player,
  // application and engine go before the services lent to the scene and before the log that
  // records them.
  Festival festival;
  LostNotes notes;
  SilentCopy copy;
  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};
};

TEST_F(Travel, BeginsAnewInTheNextCityForItsPrice) {
  Enter();
  FinishFirstQuests();
  Settle();
  // 1000 below the 110000 that a journey needs, so the tap brings the popup with one button. With
  // 110000 the same tap offers the choice of two.
  Money().SetAmount(109000);
  player.Tap("MainMenu/quests");
  player.Tap("QuestsMenu/city/open");
  player.WaitFor("OneButtonGenericPopup/accept");  // he reads what awaits him
  player.Tap("OneButtonGenericPopup/accept");
  Money().SetAmount(110000);
  engine.scenes.FindAll<economy::QuestsShortcuts>().at(0)->CompleteActiveQuests();
  player.Tap("QuestsMenu/city/open");
  player.Tap("TwoButtonsGenericPopup/accept");
  WaitForTheJourney();
  ASSERT_EQ(City(), "PELLAVY_02");
  EXPECT_EQ(Money().GetAmount(), 50000);
  auto& employees = Get<people::IEmployeesSystem>();
  // Settle left more than two people behind. Here there are two, both with a workplace, and the
  // one in the room is loyal like the waiter hired there.
  ASSERT_EQ(employees.EmployeeAmount(), 2);
  EXPECT_EQ(employees.AssignedEmployees().size(), 2u);
  const auto* waiter = employees.FindEmployeesAtZone("S02_ROOM").at(0);
  EXPECT_TRUE(waiter->EmployeeModel().IsLoyal());
  EXPECT_EQ(Get<economy::StatisticsSystem>().GetInt("WAITERS_COUNT"), 1) << "for its quests";
  EXPECT_FALSE(Get<economy::IInvestigationsSystem>().IsUnlocked(kResearch));
  EXPECT_EQ(Get<zones::ISuppliersSystem>().GetSupplier("RICE")->Amount(), 0);
  EXPECT_EQ(Get<economy::ITipJarSystem>().GetTipJar(economy::ROOM_TIP_ID)->Amount(), 0);
  EXPECT_EQ(Get<production::IWaterController>().GetFillAmount(), 0) << "the tank stays there";
  // 7 from Settle and 6 from quests make 13. Tokens and the parking count cross over, while
  // research, rice, tips and water begin anew.
  EXPECT_EQ(Get<economy::ICurrencyService>().ResearchTokensController().GetAmount(), 7 + 2 + 4)
      << "with what the last quests have brought";
  EXPECT_EQ(Get<economy::StatisticsSystem>().GetInt("PARKING_COUNT"), 5);
  // Has to be asked before the next step, which logs an error on purpose.
  EXPECT_EQ(log.Count(LogLevel::Error), 0);

  auto& travel = Get<ui::TravelUIService>();
  EXPECT_FALSE(travel.HasNextCity());
  // The city just reached now counts as the main one, so this request is refused. The three
  // seconds give a journey begun by mistake time to show.
  travel.TravelToMainCity();
  engine.RunFor(3);
  EXPECT_TRUE(log.Has(LogLevel::Error, "but we are already in the main city"));
  EXPECT_EQ(City(), "PELLAVY_02");

  engine.scenes.FindAll<zones::ZonesShortcuts>().at(0)->MaxAllZonesNoRestrictions();
  for (const zones::ZoneController* zone : Get<zones::IZonesSystem>().All()) {
    EXPECT_TRUE(zone->IsAtMaxLevel()) << zone->Model().id;
  }
}

TEST_F(Travel, ShowsEveryPlaceOfACityBesideTheButtons) {
  // Registered before entering, since the third city can be reached only while an event runs.
  HoldFestival();
  Enter();
  EXPECT_THAT(HiddenZones(), testing::IsEmpty());
  Money().SetAmount(120000);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  WaitForTheJourney();
  ASSERT_EQ(City(), "PELLAVY_02");
  EXPECT_THAT(HiddenZones(), testing::IsEmpty());
  Get<ui::TravelUIService>().TravelToEventCity();
  WaitForTheJourney();
  ASSERT_EQ(City(), "LOMERRY_03");
  EXPECT_THAT(HiddenZones(), testing::IsEmpty());
}

TEST_F(Travel, LeadsToTheRicePatchFirst) {
  Enter();
  Get<ui::TravelUIService>().TravelToNextCity(true);
  WaitForTheJourney();
  EXPECT_EQ(Get<ui::ZonesUIModelService>().FindZoneReadyToUpgrade(), "S02_PATCH_01");
  auto& draft = Get<people::IEmployeeDraftSystem>();
  // Passes over the candidates marked as video employees and gives null when no other is left,
  // which ends the loop below.
  auto candidate = [&] {
    for (people::EmployeeController* each : draft.Candidates()) {
      if (!each->EmployeeModel().isVideoEmployee) return each;
    }
    // The cast gives both returns the same pointer type, without which the lambda's return type
    // could not be deduced.
    return static_cast<people::EmployeeController*>(nullptr);
  };
  Money().SetAmount(1e6);
  while (people::EmployeeController* each = candidate()) {
    // Stops the test at the first hire that fails, as the same candidate would otherwise come up
    // again without end.
    ASSERT_TRUE(Get<people::EmployeesUIUseCases>().HireEmployeeFromDraft(each->Id(), false));
  }
  engine.RunFor(10);
  EXPECT_TRUE(candidate()) << "who could become a farmer";
}

TEST_F(Travel, CostsNothingWhenItFails) {
  engine.scenes.Extend("Game", [&](Scene& scene) {
    scene.Services().Instance<economy::IInvestigationsSystem>(notes).Instead();
  });
  Enter();
  // Taken before the journey, to show afterwards that those sent away before the exception are
  // back.
  int staff = Get<people::IEmployeesSystem>().EmployeeAmount();
  ASSERT_GT(staff, 0) << "who leaves before the notes are lost";
  // One short of 110000, so the journey is refused before anything is prepared. The 110007 further
  // down is enough to get as far as the exception.
  Money().SetAmount(109999);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#TRAVEL# could not afford travel cost"));
  Money().SetAmount(110007);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  WaitForTheJourney();
  EXPECT_TRUE(log.Has(LogLevel::Error, "#TRAVEL# something went wrong preparing the city = 2"));
  EXPECT_EQ(City(), "VANTRY_01");
  // At least, not exactly: the full amount must be back, and the city may have earned more
  // meanwhile.
  EXPECT_GE(Money().GetAmount(), 110007);
  EXPECT_EQ(Get<people::IEmployeesSystem>().EmployeeAmount(), staff);
  EXPECT_TRUE(Get<kernel::ISaveService>().GetPersistentModel<game::AmbervineGamePersistentModel>());
}

/// When he comes back to the window, say.
TEST_F(Travel, GoesOnAfterARestartOnTheWay) {
  Enter();
  Money().SetAmount(120000);
  Get<ui::TravelUIService>().TravelToNextCity(false);
  // Long enough for the journey to be under way and too short for it to be over, so the restart
  // falls in between.
  engine.RunFor(0.3);
  engine.Services().Get<kernel::RestartManager>().Restart();
  // Gives the restart time to take the old city away. Otherwise the wait below could be satisfied
  // by the city that is about to go.
  engine.RunFor(1);
  WaitForTheCity();
  EXPECT_EQ(City(), "PELLAVY_02");
  EXPECT_TRUE(engine.scenes.FindAll<ui::LoadingCurtain>(Inactive::Include).empty());
}

TEST_F(Travel, IsForgottenWhenTheCityGoesBeforeItBegins) {
  Enter();
  // Taken from the old scene and used after the restart has been ordered. The request then comes
  // too late and must be dropped, whereas a journey begun before the restart is carried on.
  auto& travel = Get<ui::TravelUIService>();
  engine.Services().Get<kernel::RestartManager>().Restart();
  engine.RunFor(0.1);  // the splash screen covers it already
  travel.TravelToNextCity(true);
  engine.RunFor(1);
  WaitForTheCity();
  EXPECT_EQ(City(), "VANTRY_01");
  EXPECT_TRUE(engine.scenes.FindAll<ui::LoadingCurtain>(Inactive::Include).empty());
}

TEST_F(Travel, GoesOnAfterARestartWhileItsLastSaveIsOnTheWay) {
  engine.scenes.Extend("Game", [this](Scene& scene) {
    scene.Services().Instance<kernel::ISaveRemoteService>(copy).Instead();
  });
  Enter();
  Get<ui::TravelUIService>().TravelToNextCity(true);
  // The server has not answered the save, so even after three seconds the player is still at home.
  // The restart then has to find the journey in what was saved here.
  engine.RunFor(3);
  EXPECT_EQ(City(), "VANTRY_01");
  engine.Services().Get<kernel::RestartManager>().Restart();
  engine.RunFor(1);
  WaitForTheCity();
  EXPECT_EQ(City(), "PELLAVY_02");
  EXPECT_TRUE(engine.scenes.FindAll<ui::LoadingCurtain>(Inactive::Include).empty());
}

TEST_F(Travel, TellsThePlayerThatTheServerIsAway) {
  Enter();
  auto& server = engine.Services().Get<kernel::CoreServerSettings>();
  // A reference into the server list, so the exchange below changes the address that the game
  // itself uses.
  std::string& address = server.serverList[server.CurrentServer()];
  const std::string home = std::exchange(address, "http://127.0.0.1:9/");
  Get<ui::TravelUIService>().TravelToNextCity(true);
  player.WaitFor("LoginErrorPopup/accept", 60);
  // Put back before the popup is accepted, so that what follows the tap can reach the server
  // again.
  address = home;
  player.Tap("LoginErrorPopup/accept");
  WaitForTheCity();
  EXPECT_EQ(City(), "PELLAVY_02");
  EXPECT_TRUE(engine.scenes.FindAll<ui::LoadingCurtain>(Inactive::Include).empty());
}

TEST_F(Travel, LeavesBothCitiesAsTheyAreForAnEvent) {
  HoldFestival();
  Enter();
  Settle();
  auto& zones = Get<zones::IZonesSystem>();
  zones.Find("S01_TABLE_01")->Model().level = 1;
  Money().SetAmount(700);
  Money().AddAmountWithAnimationFromUIPoint(80, {0, 0});  // still flies when he leaves
  Get<zones::IZonesWorldIndicatorsService>().SpawnIndicator({}, "MONEY", -30);  // still rises
  int staff = Get<people::IEmployeesSystem>().EmployeeAmount();
  Get<ui::TravelUIService>().TravelToEventCity();
  WaitForTheJourney();
  ASSERT_EQ(City(), "LOMERRY_03");
  EXPECT_TRUE(engine.scenes.FindAll<zones::ZoneWorldIndicatorWidget>().empty());
  // The event city has a purse of its own: about 2000, not the 780 or so from home.
  EXPECT_NEAR(Money().GetAmount(), 2000, 50);
  Money().SetAmount(1234);
  EXPECT_LT(Get<economy::StatisticsSystem>().GetDouble("MAX_REACH_MONEY"), 1234)
      << "it pays for nothing at home";
  Get<zones::IZonesSystem>().Find("S03_TABLE_01")->Model().level = 1;
  int festivalStaff = Get<people::IEmployeesSystem>().EmployeeAmount();

  player.StayFor(3);
  Get<ui::TravelUIService>().TravelToMainCity();
  player.WaitFor("WelcomeMenu/claim", 30);  // not behind the curtain
  player.Tap("WelcomeMenu/claim");
  WaitForTheJourney();
  ASSERT_EQ(City(), "VANTRY_01");
  // 700 in hand and the 80 still flying at departure make 780, so money on its way is not lost.
  EXPECT_GE(Money().GetAmount(), 780);
  EXPECT_EQ(LevelOf("S01_TABLE_01"), 1);
  EXPECT_EQ(Get<people::IEmployeesSystem>().EmployeeAmount(), staff);
  EXPECT_TRUE(Get<economy::IInvestigationsSystem>().IsUnlocked(kResearch));
  EXPECT_EQ(Get<zones::ISuppliersSystem>().GetSupplier("RICE")->Amount(), 3);
  EXPECT_GE(Get<economy::ITipJarSystem>().GetTipJar(economy::ROOM_TIP_ID)->Amount(), 12);

  // The second visit shows that the festival city was kept as well: its money, the level of its
  // table and its staff.
  Get<ui::TravelUIService>().TravelToEventCity();
  WaitForTheJourney();
  ASSERT_EQ(City(), "LOMERRY_03");
  EXPECT_GE(Money().GetAmount(), 1234);
  EXPECT_EQ(LevelOf("S03_TABLE_01"), 1);
  EXPECT_EQ(Get<people::IEmployeesSystem>().EmployeeAmount(), festivalStaff);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST_F(Travel, TellsEachCitysStoryWhereItWasLeft) {
  HoldFestival();
  Enter();
  FinishFirstQuests();
  // Puts the id and progress of the current quests into one text, so that a whole state can be
  // compared at once. The second before it lets fresh counts reach the visible progress.
  auto quests = [this] {
    engine.RunFor(1);
    std::string all;
    for (const auto& quest : Get<economy::ReusableMissionsSystem>().CurrentQuests()) {
      all += quest->Id() + " " + quest->GetDynamicModel().visual_progress.at(0) + " ";
    }
    return all;
  };
  auto& counting = Get<economy::IUpdateQuestsService>();
  counting.AddQuestStatisticValue("SALES_MAKI_KAPPA", 5);
  const std::string home = quests();
  EXPECT_TRUE(home.starts_with("VANTRY_01_1_1 0/1 VANTRY_01_2_1 5/12 ")) << home;
  Get<ui::TravelUIService>().TravelToEventCity();
  WaitForTheJourney();
  EXPECT_TRUE(quests().starts_with("LOMERRY_01_1_1 ")) << quests();
  // Counts under the same name as the 5 at home. If the two cities shared their progress, home
  // would later show 8/12 instead of 5/12.
  Get<economy::IUpdateQuestsService>().AddQuestStatisticValue("SALES_MAKI_KAPPA", 3);
  engine.Services().Get<kernel::RestartManager>().Restart();
  engine.RunFor(5);
  WaitForTheCity();
  EXPECT_TRUE(quests().starts_with("LOMERRY_01_1_1 ")) << quests();
  Get<ui::TravelUIService>().TravelToMainCity();
  WaitForTheJourney();
  EXPECT_EQ(quests(), home);

  Get<ui::TravelUIService>().TravelToEventCity();
  WaitForTheJourney();
  // Set while the player is at the festival, so the restart finds no event to return to and has to
  // bring him home.
  festival.isOver = true;
  engine.Services().Get<kernel::RestartManager>().Restart();
  engine.RunFor(5);
  WaitForTheCity();
  ASSERT_EQ(City(), "VANTRY_01");
  EXPECT_EQ(quests(), home) << "though the server thought that he was still there";
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

}  // namespace
}  // namespace ambervine::app
