/*
 * Plays the weekend festival and the chests through the whole game, as a row of program starts
 * that share one save folder. A Visit is one such start, so many hours after the first; its end
 * tells the scenes that the game quits, and the next Visit in that folder goes on from what was
 * left. So Visits stand in blocks or as bare temporaries wherever one must be over before the next
 * begins. Hours count from Monday at nine: 87 is the midnight at which Friday and the festival
 * begin, 159 the midnight at which Monday begins and the festival is over.
 */
#include <cmath>

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/start.h"
#include "core/game/save_part.h"
#include "economy/cards/cards_system.h"
#include "economy/currencies/gems_controller.h"
#include "economy/data/economy_records.h"
#include "economy/economy_ports.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/statistics/statistics_system.h"
#include "economy/tokens/token_entities_system.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "liveops/events/rotating_events_shortcuts.h"
#include "liveops/events/rotating_events_system.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "liveops/spins/spins_system.h"
#include "people/data/people_records.h"
#include "people/premium/premium_employees_system.h"
#include "ui/gifts/rotating_events_menu.h"
#include "ui/research/investigations_models.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/shop/shop_shelves.h"
#include "ui/travel/travel_ui_service.h"
#include "world/builders/builders.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

// Hours after the first start of a test, which is on a Monday at nine.
constexpr double kThursday = 72, kFriday = 96, kMonday = 159, kWeeksLater = kFriday + 21 * 24;

/// A start in which the player has taken what he earned while he was away.
struct Visit : Start {
  // Arrive runs within the constructor, so a test finds the player already arrived. Its answer is
  // dropped here; a test that wants one gets it from TravelToFestival.
  Visit(const Path& folder, double hours) : Start(folder, hours) { Arrive(); }
  // The body of a destructor runs before the base class is taken down, so the engine is still
  // whole when its scenes hear of the end.
  ~Visit() { engine.scenes.NotifyQuit(); }
  /// Answers like `Arrive`.
  bool TravelToFestival() {
    // The wait stands between the request and Arrive because the journey may not have begun yet:
    // Arrive could otherwise find the player still in the city that he is leaving.
    Get<ui::TravelUIService>().TravelToEventCity();
    player.WaitUntil([this] { return !player.IsHome(); }, 10);
    return Arrive();
  }
  /// Claims them all. The prize behind them wants a guest.
  void FinishQuests() {
    Get<economy::IUpdateQuestsService>().AddQuestStatisticValue("CLIENTS_SERVED_ON_TABLE", 1);
    auto& missions = Get<economy::ReusableMissionsSystem>();
    // Takes the first of the list afresh each time, since a claimed quest leaves it, and lets a
    // second pass for that. It doesn't ask whether a quest is completed, and it ends only when the
    // list is empty.
    while (!missions.CurrentQuests().empty()) {
      missions.ClaimQuest(missions.CurrentQuests()[0]->Id(), {});
      engine.RunFor(1);
    }
  }
  int Gems() { return Get<economy::GemsController>().GetAmount(); }
  double Tokens() {
    return Get<economy::ICurrencyService>().ResearchTokensController().GetAmount();
  }
  double Points() { return Get<economy::StatisticsSystem>().GetDouble("EVENT_POINTS"); }
  /// The cards that were in it; -1 when it stays closed.
  int Open(const char* chest) {
    // Tells the three outcomes apart: -2 while neither callback has answered, -1 after a refusal,
    // otherwise the sum. A caller who gets -2 knows that no answer came within the limit below.
    int cards = -2;
    Get<liveops::ISpinsSystem>().ClaimSpin(
        chest,
        [&](const auto& prizes) {
          cards = 0;
          // Adds up the values and not the prizes: two prizes with the values 2 and 1 make 3
          // cards.
          for (const auto& prize : prizes) cards += prize.value;
        },
        [&] { cards = -1; });
    engine.RunUntil([&] { return cards != -2; }, 10);
    return cards;
  }
};

TEST(Festival, BringsPointsInLomerryAndPrizesAtHome) {
  TemporaryFolder folder;
  // This temporary ends with the statement, so the first start has quit before Friday's begins.
  EXPECT_FALSE(
      Visit(folder.GetPath(), kThursday).Get<liveops::IRotatingEventsSystem>().HasAnyActiveEvent());
  {
    Visit friday(folder.GetPath(), kFriday);
    friday.TravelToFestival();
    ASSERT_EQ(friday.City(), "LOMERRY_03");
    EXPECT_TRUE(friday.Get<world::IBuildersService>().HasMaxBuilders()) << "no pack counts here";
    // Points have to come from the running restaurant first. The 250 are added on top, so the next
    // start can only ask for at least 250.
    EXPECT_TRUE(friday.engine.RunUntil([&] { return friday.Points() > 0; }, 300));
    friday.Get<liveops::RotatingEventsUseCases>().AddBaseEventPoints(250);
  }
  {
    Visit saturday(folder.GetPath(), kFriday + 24);
    EXPECT_EQ(saturday.City(), "LOMERRY_03");
    EXPECT_GE(saturday.Points(), 250);
    EXPECT_EQ(saturday.Gems(), 50);
    EXPECT_FALSE(saturday.Get<people::IPremiumEmployeesSystem>().PremiumEmployee())
        << "whom gems would bring only to the festival";
    // Earned at the festival, to be found again at home by the starts below.
    saturday.Get<economy::ICurrencyService>().ResearchTokensController().AddAmount(7);
  }
  {
    // Hour 599 is a Friday at eight, three weeks on. The festival that he played is over, and its
    // prizes are shown but not yet paid.
    Visit early(folder.GetPath(), kWeeksLater - 1);
    early.player.WaitFor("RotatingEventsMenu/travel");
    early.engine.RunFor(3);
    EXPECT_EQ(early.Gems(), 50) << "they wait until he takes them";
    EXPECT_EQ(early.Tokens(), 7) << "they come home with him";
  }
  // The second start, 30 hours after the first, expects the same sums: what was taken once must
  // not be paid again.
  for (int i = 0; i < 2; ++i) {
    Visit later(folder.GetPath(), kWeeksLater + i * 30);
    EXPECT_EQ(later.City(), "VANTRY_01");
    if (i == 0) {
      later.player.Tap("RotatingEventsMenu/travel");  // "Take it"
    }
    later.engine.RunFor(3);
    EXPECT_TRUE(later.player.IsHome());
    // He had 50 gems. The tests below expect 3 for 50 points; the 250 points here reach further
    // and bring 4 more.
    EXPECT_EQ(later.Gems(), 50 + 3 + 4);
    EXPECT_EQ(later.Tokens(), 7 + 3);
    // Another festival is already running, and the old points must not count for it.
    EXPECT_EQ(later.Points(), 0);
    EXPECT_TRUE(later.Get<liveops::IRotatingEventsSystem>().HasAnyActiveEvent());
    EXPECT_EQ(later.log.Count(LogLevel::Error), 0);
  }
}

TEST(Festival, LeavesTheStarOfTheDayAtHome) {
  TemporaryFolder folder;
  // Follows the pointer unchecked, so it may be called only at home: at the festival there is no
  // premium employee, as the test above expects.
  auto starOf = [](Visit& visit) {
    return visit.Get<people::IPremiumEmployeesSystem>().PremiumEmployee()->staticModel->id;
  };
  std::string first;
  {
    Visit thursday(folder.GetPath(), kThursday);
    first = starOf(thursday);
  }
  Visit friday(folder.GetPath(), kFriday);
  const std::string second = starOf(friday);
  // Had the star not changed overnight, the last comparison could not tell today's star from one
  // kept since Thursday.
  ASSERT_NE(second, first);
  friday.TravelToFestival();
  for (const ui::ShopShelfModel& shelf : friday.Get<ui::ShopShelves>().Get()) {
    EXPECT_FALSE(shelf.star) << "it would say that they all work for him";
  }
  friday.Get<economy::ICurrencyService>().ResearchTokensController().AddAmount(7);
  friday.Get<ui::TravelUIService>().TravelToMainCity();
  // The way home needs the same wait as the way there, before Arrive.
  friday.player.WaitUntil([&] { return !friday.player.IsHome(); }, 10);
  friday.Arrive();
  EXPECT_EQ(friday.City(), "VANTRY_01");
  EXPECT_EQ(starOf(friday), second);
  EXPECT_EQ(friday.Tokens(), 7) << "there is no research at the festival";
}

TEST(Festival, HasEarnedNothingBeforeItBegins) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  // Neither the day since Thursday nor the three weeks after the first festival may count as time
  // in which the restaurant there has earned something.
  for (double hours : {kFriday, kWeeksLater}) {
    Visit visit(folder.GetPath(), hours);
    EXPECT_FALSE(visit.TravelToFestival()) << hours;
    EXPECT_EQ(visit.City(), "LOMERRY_03");
  }
}

TEST(Festival, WaitsForWhoeverIsStillLearningToHire) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  Visit friday(folder.GetPath(), kFriday);
  auto& lessons = *friday.engine.scenes.Find("Game")->Services().Find<core::ISavePart>("tutorials");
  // Loads a save in which the given lesson is the only completed one, and gives the menu two
  // seconds to follow. The answer is whether the button to the festival can be tapped.
  auto canLeaveKnowing = [&](const char* lesson) {
    lessons.LoadSaveModel(FromJson<Value>(R"({"completedTutorials": [")" + std::string(lesson) +
                                          R"("], "canDoTutorials": true})"));
    friday.engine.RunFor(2);
    return friday.player.CanTap("MainMenu/event");
  };
  EXPECT_FALSE(canLeaveKnowing("NEW_TUT_INITIAL_3"));
  EXPECT_TRUE(canLeaveKnowing("NEW_TUT_EMPLOYEE"));
}

TEST(Festival, LeavesTheResearchOfHomeAtHome) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  Visit friday(folder.GetPath(), kFriday);
  friday.TravelToFestival();
  auto& research = friday.Get<ui::UIInvestigationsService>();
  for (const char* id :
       {"INV_WAREHOUSE_SMART_STORAGE", "INV_PLANT_GROWTH", "NIGIRI_HUMBLE_QUALITY"}) {
    EXPECT_FALSE(research.CanStart(id)) << id << " would be left behind";
  }
  const auto model =
      friday.Get<ui::InvestigationsUIModelService>().GetInvestigationInnovationUIModel(
          "INV_PLANT_GROWTH");
  // An ASSERT, because the next line reads the first element, which an empty list doesn't have.
  ASSERT_EQ(model->needs.size(), 1u);
  EXPECT_EQ(model->needs[0].Name, "Only at home");
}

/// Also to before it began, while he is there.
TEST(Festival, KeepsTheRestaurantWhenTheClockIsSetBack) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  {
    Visit friday(folder.GetPath(), kFriday);
    friday.TravelToFestival();
    // Raises the room from level 1 to 2, which marks this restaurant: one that was set up anew
    // would show 1.
    friday.Get<zones::IZonesSystem>().Find("S03_ROOM")->LevelUp();
  }
  // The hours 73 and 48 both lie before the beginning at 87, and 48 even before the player's first
  // start. At 97 the clock is right again, and nothing may have been lost on the way.
  for (double hours : {kThursday + 1, kThursday - 24, kFriday + 1}) {
    Visit visit(folder.GetPath(), hours);
    EXPECT_EQ(visit.City(), "LOMERRY_03") << hours;
    EXPECT_EQ(visit.Get<zones::IZonesSystem>().Find("S03_ROOM")->Model().level, 2) << hours;
    // Lets the start play on for a while, so that a loss that comes only after the arrival shows
    // in the next round.
    visit.engine.RunFor(2);
  }
}

TEST(Festival, SaysWhenTheNextOneBegins) {
  TemporaryFolder folder;
  // Makes a start at the given hour and rounds the wait to whole hours; -1 stands for no known
  // date. All calls share the folder, so they must go forward in time.
  auto hoursToNext = [&](double hours) {
    Visit visit(folder.GetPath(), hours);
    auto wait = visit.Get<liveops::IRotatingEventsSystem>().SecondsToNextEvent();
    return wait ? std::lround(*wait / 3600.0) : -1;
  };
  EXPECT_EQ(hoursToNext(0), -1) << "there is none on the player's first day";
  // 24 + 63 = 87, the midnight before Friday. From Thursday at nine it is 72 + 15, the same
  // moment.
  EXPECT_EQ(hoursToNext(24), 63) << "before it is announced";
  EXPECT_EQ(hoursToNext(kThursday), 15);
  EXPECT_EQ(hoursToNext(kFriday), 0);
  // 160 + 95 = 255, which is 87 and a week of 168 hours.
  EXPECT_EQ(hoursToNext(kMonday + 1), 95);
}

TEST(Festival, TellsItsStoryAnewEachWeekend) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  // Both weekends run through the same checks. What the first one changes below, the level, the
  // statistics and the claimed quest, must be gone in the second.
  for (double hours : {kFriday, kFriday + 7 * 24}) {
    Visit friday(folder.GetPath(), hours);
    friday.TravelToFestival();
    auto& missions = friday.Get<economy::ReusableMissionsSystem>();
    auto quests = [&] {
      std::string ids;
      for (const auto& quest : missions.CurrentQuests()) ids += quest->GetStaticModel().id + " ";
      return ids;
    };
    friday.engine.RunFor(3);
    EXPECT_EQ(quests(), "LOMERRY_01_1 LOMERRY_01_2 LOMERRY_01_3 ") << "also during the first day";
    EXPECT_FALSE(missions.CurrentQuests().back()->IsCompleted()) << "the room is small again";
    EXPECT_NE(missions.CharacterStaticModel(), nullptr);
    constexpr const char* kMaki = "S03_KITCHEN_CONVERTER__MAKI_LEVEL";
    EXPECT_EQ(friday.Get<economy::StatisticsSystem>().GetInt(kMaki), 0) << "nor stands this";
    friday.Get<economy::IUpdateQuestsService>().SetQuestStatisticValue(kMaki, 1);
    friday.Get<zones::IZonesSystem>().Find("S03_ROOM")->LevelUp();
    // The quest looks at the statistic, so it is set by hand beside the level of the room itself.
    friday.Get<economy::IUpdateQuestsService>().SetQuestStatisticValue("S03_ROOM_LEVEL", 2);
    EXPECT_TRUE(missions.CurrentQuests().back()->IsCompleted());
    missions.ClaimQuest(missions.CurrentQuests().back()->Id(), {});
    friday.engine.RunFor(3);
    EXPECT_EQ(quests(), "LOMERRY_01_1 LOMERRY_01_2 ");
    // Saves while the festival is still open and lets a second pass before the start ends, so that
    // the next weekend really finds the old progress.
    friday.Get<shell::IGameRoot>().SaveNow();
    friday.engine.RunFor(1);
  }
}

TEST(Festival, BringsNewQuestsOnceThePrizeOfTheLastOnesIsTaken) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  for (double hours : {kFriday, kFriday + 7 * 24}) {
    Visit friday(folder.GetPath(), hours);
    friday.TravelToFestival();
    friday.engine.RunFor(2);
    auto& missions = friday.Get<economy::ReusableMissionsSystem>();
    // In the first week no quests have been finished yet. In the second the three claimed ones
    // have left their prize behind, and it must be taken before new quests come.
    EXPECT_EQ(missions.CanClaimRewardQuest(), hours != kFriday);
    if (missions.CanClaimRewardQuest()) missions.ClaimRewardQuest({});
    friday.engine.RunFor(3);
    ASSERT_EQ(missions.CurrentQuests().size(), 3u);
    while (!missions.CurrentQuests().empty()) {
      missions.ClaimQuest(missions.CurrentQuests()[0]->Id(), {});
      friday.engine.RunFor(1);
    }
    friday.Get<shell::IGameRoot>().SaveNow();
    friday.engine.RunFor(1);
  }
}

TEST(Festival, TellsOfItsEndAlsoWhoIsBusyOrOnTheWay) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  {
    // Six minutes before the end. The 0.2 hours of StayFor lead past it while the settings are
    // open, and the news may come only after they are closed.
    Visit monday(folder.GetPath(), kMonday - 0.1);
    monday.TravelToFestival();
    monday.player.Tap("MainMenu/settings");
    monday.player.WaitFor("SettingsMenu/close");
    monday.player.StayFor(0.2);
    monday.engine.RunFor(5);
    monday.player.Tap("SettingsMenu/close");
    monday.player.WaitFor("RotatingEventsMenu/travel", 10);
  }
  {
    // Hour 303 lies in the second festival, which runs from 255 to 327. The last start at 375
    // comes after its end.
    Visit friday(folder.GetPath(), kMonday + 6 * 24);
    friday.TravelToFestival();
  }
  Visit later(folder.GetPath(), kMonday + 9 * 24);
  EXPECT_EQ(later.City(), "VANTRY_01");
  later.player.Tap("OneButtonGenericPopup/accept");
  later.engine.RunFor(5);
  EXPECT_TRUE(later.player.IsHome()) << "he was told once";
}

TEST(Festival, ShowsItsPrizesToWhoLooksAtItsEndFromHome) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  Visit monday(folder.GetPath(), kMonday - 0.1);
  monday.TravelToFestival();
  monday.Get<liveops::RotatingEventsUseCases>().AddBaseEventPoints(50);
  monday.Get<ui::TravelUIService>().TravelToMainCity();
  monday.player.WaitUntil([&] { return !monday.player.IsHome(); }, 10);
  monday.Arrive();
  monday.player.Tap("MainMenu/event");
  monday.player.WaitFor("RotatingEventsMenu/travel");
  // The end passes while the menu is open: six minutes are 0.1 hours, and the journeys have
  // already taken some of them.
  monday.engine.RunFor(6 * 60);
  EXPECT_EQ(monday.Gems(), 50) << "they wait until he takes them";
  monday.player.Tap("RotatingEventsMenu/travel");
  monday.engine.RunFor(3);
  EXPECT_EQ(monday.Gems(), 50 + 3);
  EXPECT_TRUE(monday.player.IsHome());
}

/// Who still has his first quests at home.
TEST(Festival, PaysItsQuestsAtTheNextStartOfWhoWasThereAtItsEnd) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  {
    Visit monday(folder.GetPath(), kMonday - 0.1);
    monday.TravelToFestival();
    monday.engine.RunFor(3);
    monday.FinishQuests();
    monday.player.StayFor(0.2);
    monday.engine.RunFor(2);
  }
  Visit later(folder.GetPath(), kMonday + 1);
  later.engine.RunFor(3);
  // The 2 gems are for the quests alone; no points were added here.
  EXPECT_EQ(later.Gems(), 50 + 2);
}

/// The gems of a prize that he has left there are told with those of the festival.
TEST(Festival, PaysItsQuestsWhenItEndsWhileThePlayerIsAtHome) {
  for (int points : {0, 50}) {
    const int prize = points == 0 ? 0 : 3;
    // Within the loop, so that each number of points gets a new player with 50 gems.
    TemporaryFolder folder;
    Visit(folder.GetPath(), kThursday);
    {
      Visit monday(folder.GetPath(), kMonday - 0.1);
      monday.TravelToFestival();
      monday.engine.RunFor(3);
      monday.Get<liveops::RotatingEventsUseCases>().AddBaseEventPoints(points);
      monday.FinishQuests();
      monday.Get<ui::TravelUIService>().TravelToMainCity();
      monday.player.WaitUntil([&] { return !monday.player.IsHome(); }, 10);
      monday.Arrive();
      EXPECT_EQ(monday.Gems(), 50) << "he may go back";
      monday.player.WaitFor("RotatingEventsMenu/travel", 6 * 60);
      monday.engine.RunFor(1);
      const auto told = monday.Get<ui::RotatingEventsUIModelService>().GetMenuUIModel().won;
      // One entry only: the gems of the quests and those of the points are told as one sum, "+2"
      // without points and "+5" with 50 of them.
      ASSERT_EQ(told.size(), 1u);
      EXPECT_EQ(told[0].amount, "+" + std::to_string(prize + 2));
      monday.player.Tap("RotatingEventsMenu/travel");
      monday.engine.RunFor(3);
      EXPECT_EQ(monday.Gems(), 50 + prize + 2);
    }
    Visit later(folder.GetPath(), kMonday + 1);
    later.engine.RunFor(5);
    EXPECT_TRUE(later.player.IsHome()) << "he was told once";
    EXPECT_EQ(later.Gems(), 50 + prize + 2);
  }
}

TEST(Festival, GreetsAStrangerOnlyOnce) {
  TemporaryFolder folder;
  Visit(folder.GetPath(), kThursday);
  std::string greeters;
  for (int week = 0; week < 4; ++week) {
    Visit friday(folder.GetPath(), kFriday + week * 7 * 24);
    friday.TravelToFestival();
    friday.engine.RunFor(3);
    greeters += friday.Get<economy::ReusableMissionsSystem>().CharacterStaticModel()->id + " ";
  }
  // After the third greeting comes the second again and not the first, which is for strangers.
  EXPECT_EQ(greeters, "LISBECK_FESTIVAL LISBECK_FESTIVAL_2 LISBECK_FESTIVAL_3 LISBECK_FESTIVAL_2 ");
}

TEST(Chests, OpenOnceADayOrForGems) {
  TemporaryFolder folder;
  {
    Visit today(folder.GetPath(), 0);
    EXPECT_EQ(today.Open("DAILY_CHEST"), 3);
    EXPECT_EQ(today.Open("DAILY_CHEST"), -1);
    EXPECT_EQ(today.Open("GEM_CHEST"), 8);
    // Of the 50 gems the chest has taken 30. The 20 that are left don't pay for another, hence the
    // refusal below.
    EXPECT_EQ(today.Gems(), 20) << "two cards of one kind level it up, and none is spare yet";
    EXPECT_EQ(today.Open("GEM_CHEST"), -1);
    int levels = 0;
    for (auto* entity : today.Get<economy::TokenEntitiesSystem>().Find()) levels += entity->Level();
    EXPECT_GT(levels, 0);
  }
  {
    // Hour 14 is eleven at night on the same day, and 15.5 is half past midnight. The chest opens
    // again with the new day, not 24 hours after the last time.
    Visit evening(folder.GetPath(), 14);
    EXPECT_EQ(evening.Open("DAILY_CHEST"), -1);
  }
  Visit tomorrow(folder.GetPath(), 15.5);
  EXPECT_EQ(tomorrow.Open("DAILY_CHEST"), 3);
}

TEST(Festival, BeginsOnAnyDayForDevelopers) {
  TemporaryFolder folder;
  Visit monday(folder.GetPath(), 0);
  monday.engine.scenes.FindAll<liveops::RotatingEventsShortcuts>().at(0)->SimulateEvent();
  // The simulation leaves the current place by itself, so this journey has to be finished before
  // the one to the festival is asked for.
  monday.player.WaitUntil([&] { return !monday.player.IsHome(); }, 10);
  monday.Arrive();
  monday.TravelToFestival();
  EXPECT_EQ(monday.City(), "LOMERRY_03");
  EXPECT_TRUE(monday.Get<liveops::IRotatingEventsSystem>().HasAnyActiveEvent());
}

}  // namespace
}  // namespace ambervine::app
