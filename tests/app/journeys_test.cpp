/*
 * Travels back and forth between cities within one running engine and checks that nothing of the
 * city left behind stays on. After an arrival the listeners of the buttons and the values of the
 * bonuses are gathered into a map from names to numbers, which has to equal the map of the
 * previous visit to that city. At the end a fresh start from the same folder has to give the same
 * map too, and memory is compared over the last round trip.
 */
#include <algorithm>
#include <limits>
#include <map>
#include <set>
#include <string>
#include <vector>

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <malloc.h>

#include "app/start.h"
#include "economy/data/economy_records.h"
#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "shell/bonuses/bonuses_system.h"
#include "ui/kit/button.h"
#include "ui/travel/travel_ui_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

std::string PathOf(const SceneObject& object) {
  return (object.Parent() ? PathOf(*object.Parent()) + "/" : "") + object.Name();
}

/// How many hear each button, and what each bonus amounts to: a city that keeps something of the
/// one before has more of both.
std::map<std::string, double> PortraitOf(Start& start) {
  std::map<std::string, double> portrait;
  for (const auto& button : start.engine.scenes.FindAll<ui::Button>(Inactive::Include)) {
    // A new entry starts at 0, and buttons that share a path add up in one entry.
    double& listeners = portrait[PathOf(button->Object())];
    button->onClick.Deliver([&](const auto&) { return ++listeners > 0; });
  }
  // Improvements and investigations can name the same bonus; the set has it asked for once.
  std::set<std::string> ids;
  for (auto* each : start.Get<economy::IImprovementsSystem>().Improvements()) {
    ids.insert(each->StaticModel().BonusId);
  }
  for (auto* each : start.Get<economy::IInvestigationsSystem>().AvailableInvestigations()) {
    ids.insert(each->StaticModel().bonusId);
  }
  auto& bonuses = start.Get<shell::IBonusesSystem>();
  for (const std::string& id : ids) {
    portrait["bonus " + id] = bonuses.GetGlobalBonus(id);
    for (const auto* zone : start.Get<zones::IZonesSystem>().All()) {
      const std::string& zoneId = zone->Model().id;
      portrait["bonus " + id + " of " + zoneId] = bonuses.GetLocalBonus(zoneId, id);
    }
  }
  return portrait;
}

/// What one has more of than the other.
std::vector<std::string> Differences(const std::map<std::string, double>& a,
                                     const std::map<std::string, double>& b) {
  std::vector<std::string> names;
  for (const auto& [name, amount] : a) {
    // Finds what is missing in b or has another amount there. The second loop adds only what a
    // lacks, so no name comes twice: {x:1, y:2} against {y:3, z:1} gives x, y, z.
    if (!b.contains(name) || b.at(name) != amount) names.push_back(name);
  }
  for (const auto& [name, amount] : b) {
    if (!a.contains(name)) names.push_back(name);
  }
  return names;
}

/// Bytes, without pictures that are just being made. Always 0 where the sanitizers are at work.
double MemoryInUse(Engine& engine) {
  double least = std::numeric_limits<double>::max();
  for (int frame = 0; frame < 60; ++frame) {
    engine.Frame();
    const auto memory = mallinfo2();
    // Adds blocks that malloc mapped separately to those in its arenas. The least of 60 frames is
    // kept, as passing allocations only raise the sum.
    least = std::min(least, static_cast<double>(memory.uordblks + memory.hblkhd));
  }
  return least;
}

void TravelTo(Start& start, const std::string& city) {
  LogCapture log;  // which would grow with each journey
  auto& travel = start.Get<ui::TravelUIService>();
  // The order of the cases matters: from the festival the way leads back to the main city, be it
  // Vantry or Pellavy, and only between those two is it the next city.
  if (city == "LOMERRY_03") {
    travel.TravelToEventCity();
  } else if (start.City() == "LOMERRY_03") {
    travel.TravelToMainCity();
  } else {
    travel.TravelToNextCity(true);
  }
  // Waits for the departure first, or Arrive could be content with the city that is being left.
  start.player.WaitUntil([&] { return !start.player.IsHome(); }, 10);
  start.Arrive();
  start.engine.RunFor(3);
  EXPECT_EQ(start.City(), city);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
}

TEST(Journeys, LeadToCitiesAsAfterAStartAndLeaveNothingBehind) {
  constexpr double kThursday = 72, kFriday = 96;  // hours after the first start of a test
  TemporaryFolder folder;
  PutSave(folder.GetPath(), PlayedSave());
  // A temporary that ends with this statement, so its game is over before the next start uses the
  // folder.
  Start(folder.GetPath(), kThursday).Arrive();  // the festival is for whoever was here before

  const char *vantry = "VANTRY_01", *pellavy = "PELLAVY_02", *festival = "LOMERRY_03";
  std::map<std::string, std::map<std::string, double>> portraits;
  std::vector<double> memory;
  {
    Start start(folder.GetPath(), kFriday);
    start.Arrive();
    start.engine.RunFor(3);
    portraits[vantry] = PortraitOf(start);
    for (const char* city : {festival, vantry, festival, vantry, pellavy, festival, pellavy,
                             festival, pellavy, festival}) {
      SCOPED_TRACE(city);
      TravelTo(start, city);
      const auto portrait = PortraitOf(start);
      // A first visit has nothing to be compared with and is only recorded.
      if (portraits.contains(city)) {
        EXPECT_THAT(Differences(portrait, portraits[city]), testing::IsEmpty());
      }
      portraits[city] = portrait;
      memory.push_back(MemoryInUse(start.engine));
    }
    // Entries 7 and 9 were both taken in the festival city, with one trip to Pellavy between them,
    // so the size of the city itself cancels out. Up to 300000 bytes may be added.
    EXPECT_LT(memory[9] - memory[7], 3e5) << "but for the latest answers, which the server keeps";
    start.engine.scenes.NotifyQuit();
  }
  Start start(folder.GetPath(), kFriday);
  start.Arrive();
  start.engine.RunFor(3);
  // Compared with the portrait of whichever city the save leads to.
  EXPECT_THAT(Differences(PortraitOf(start), portraits[start.City()]), testing::IsEmpty());
}

}  // namespace
}  // namespace ambervine::app
