/*
 * Plays one save through a chain of starts that break off at random moments, and checks at each
 * arrival that nothing earned was lost or given twice. A Life keeps the folder, the clock and what
 * the player last had, while every Round makes a new Start on them. Round compares first, then
 * claims the welcome, then lets Act save, note the holdings and spend or travel until End closes
 * the run. The random numbers come from a seed, so a chain can be played again.
 */
#include <chrono>
#include <cstdlib>
#include <optional>

#include <gtest/gtest.h>

#include "app/ending.h"
#include "app/start.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/base/random.h"
#include "game/system/game_system.h"
#include "kernel/boot/restart_manager.h"
#include "liveops/purchases/paid_with_gems.h"
#include "liveops/purchases/purchase_notes.h"
#include "liveops/purchases/purchase_service.h"
#include "ui/travel/travel_ui_service.h"
#include "world/city/city_system.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zone_data.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

/// All that a player has worked for, in one city.
struct Holdings {
  std::string city;
  double money = 0;  // with what is in the tip jars, and what was paid for all that stands
  int gems = 0;
  int finished = 0;  // levels that are built
  int research = 0;
};

/// Something that is sold in these trials: its id is its price. The save counts what was received.
struct Souvenirs final : liveops::IPaidWithGems {
  void GivePaid(const std::string& id) override { _statistics->AddInt(kCount, std::stoi(id)); }
  int Worth() const { return _statistics->GetInt(kCount); }
  static constexpr const char* kType = "Souvenir";

 private:
  static constexpr const char* kCount = "SOUVENIRS";
  Inject<economy::StatisticsSystem> _statistics;
};

/// A player with two hours behind him, whose program ends at random moments: while it starts, when
/// he is welcomed, on a journey, with a purchase under way, between a payment and its answer. Some
/// ends are asked for, others come.
class Life {
 public:
  // The save is written once; each Round goes on from what the one before it left in the folder.
  explicit Life(std::uint64_t seed) : _random(seed) { PutSave(_folder.GetPath(), PlayedSave()); }

  void Round() {
    // The clock only moves forward, by three minutes to four hours, so each start finds some time
    // away.
    _hours += _random.Range(0.05f, 4.0f);
    Start start = Start::WithDoor(_folder.GetPath(), _hours);
    // Done anew for every start, before the Game scene loads: a purchase that the last run left
    // unanswered may be settled in this one, and needs its type to be known.
    start.engine.scenes.Extend("Game", [](Scene& scene) {
      scene.Services().Single<Souvenirs>();
      scene.Services().Role<Souvenirs, liveops::IPaidWithGems>(Souvenirs::kType);
    });
    // Nothing is compared on this way out. _had and _paid keep their values, so the next round
    // that gets further still answers for them.
    if (Happens(15)) {
      start.engine.RunFor(_random.Range(0.0f, 6.0f));
      return End(start, "in the start");
    }
    bool isWelcomed = false;
    start.player.WaitUntil(
        [&] {
          isWelcomed = start.player.CanTap("WelcomeMenu/claim");
          return isWelcomed || (start.player.IsHome() && start.Get<shell::IGameRoot>().IsPlaying());
        },
        30);
    // Has to come before the claim, whose money could otherwise cover up a loss.
    Compare(start);
    EXPECT_TRUE(isWelcomed || !_isUnpaid) << "the time away was lost";
    if (isWelcomed) {
      // Set before the run may break off and cleared only after the money has come, so an
      // unclaimed welcome must be offered again in a later round.
      _isUnpaid = true;
      start.engine.RunFor(_random.Range(0.0f, 3.0f));
      if (Happens(30)) return End(start, "at the welcome");
      double before = start.Money();
      start.player.Tap("WelcomeMenu/claim");
      start.WaitUntilHome();
      EXPECT_GT(start.Money(), before);
      _isUnpaid = false;
    }
    Act(start);
  }

 private:
  // Counts on Range leaving out its upper bound for whole numbers, as the pick from kFaults does
  // too. For 15 the draws 0 to 14 count, which are 15 in 100.
  bool Happens(int percent) { return _random.Range(0, 100) < percent; }

  // Adds up wealth in a form that building does not change: money that goes into a level comes
  // back into the sum as the cost of that level.
  static Holdings HoldingsOf(Start& start) {
    Holdings has;
    has.city = start.Get<world::CitySystem>().CurrentLoadedCity()->staticModel.id;
    has.money = start.Money();
    has.gems = start.Get<economy::ICurrencyService>().GetGems();
    auto& jars = start.Get<economy::ITipJarSystem>();
    for (const std::string& id : jars.TipJarIds()) has.money += jars.GetTipJar(id)->Amount();
    for (zones::ZoneController* zone : start.Get<zones::IZonesSystem>().All()) {
      auto& model = dynamic_cast<const zones::AmbervineZoneModel&>(zone->Model());
      bool isPaid = zone->Build->IsBuilding() || zone->Model().readyToCompleteBuild;
      // A level under way is paid but not yet in the model's level. A zone at level 2 that is
      // building counts the costs of levels 1, 2 and 3 but only 2 finished levels; when it is
      // ready to complete, finished becomes 3.
      int paid = zone->Model().level + (isPaid ? 1 : 0);
      for (int level = 1; level <= paid; ++level) has.money += model.GetBuildCost(level);
      has.finished += zone->Model().level + (zone->Model().readyToCompleteBuild ? 1 : 0);
    }
    for (auto* research : start.Get<economy::IInvestigationsSystem>().AvailableInvestigations()) {
      has.research += research->Level();
    }
    return has;
  }

  // Lower bounds only, since the city goes on earning and building. Before the first snapshot
  // there is nothing to compare with.
  void Compare(Start& start) {
    Holdings now = HoldingsOf(start);
    if (_had && _had->city == now.city) {
      constexpr double kSeeds = 200;  // that the farmers have bought since
      EXPECT_GE(now.money, _had->money - kSeeds);
      EXPECT_GE(now.finished, _had->finished);
      EXPECT_GE(now.research, _had->research);
      _hasBuilt |= now.finished > _had->finished;
    } else if (_had) {
      // After a journey the old city's holdings no longer count, so only the new city and a least
      // sum are checked.
      EXPECT_EQ(now.city, "PELLAVY_02");
      EXPECT_GE(now.money, 50000);
    }
    _had = now;
  }

  void Act(Start& start) {
    start.engine.RunFor(_random.Range(0.0f, 5.0f));
    auto& game = *start.engine.scenes.FindAll<game::GameSystem>()[0];
    auto& travel = start.Get<ui::TravelUIService>();
    bool travels = travel.HasNextCity() && Happens(15);
    if (travels) start.Get<economy::ICurrencyService>().MoneyController().AddAmount(200'000);
    Happens(50) ? game.SaveNow() : game.SaveSoon();
    const int before = _had->finished;
    // Taken after the save is asked for and before anything is spent, so the next start has to
    // bring back at least this.
    _had = HoldingsOf(start);
    _hasBuilt |= _had->finished > before;
    if (travels) {
      _paid.reset();  // finished quests bring gems on the way
      travel.TravelToNextCity(false);
      start.engine.RunFor(_random.Range(0.0f, 4.0f));
      if (Happens(30)) start.engine.Services().Get<kernel::RestartManager>().Restart();
      if (Happens(30)) start.engine.RunFor(_random.Range(0.0f, 4.0f));
      return End(start, "on a journey");
    }
    CompareGems(start);
    // 7 is the price of all three souvenirs, 1 + 2 + 4.
    if (Happens(50) && _had->gems >= 7) {
      BuySouvenirs(start);
      return End(start, "between payments and their answers");
    }
    Buy(start);
    // Set even when Buy found nothing to do; that merely loosens the next comparison from equal to
    // at least.
    _hasSpentElse = true;
    End(start, "with a purchase under way");
  }

  /// What the server has taken gems for, the player has, and nothing else.
  void CompareGems(Start& start) {
    // A purchase from the run before may still be open. Counting earlier would miss gems that are
    // taken while the goods are yet to come.
    auto& notes = start.Get<liveops::PurchaseNotes>();
    start.engine.RunUntil([&] { return !notes.FindUnanswered(); }, 10);
    start.engine.RunFor(0.2);
    _hasBuilt |= HoldingsOf(start).finished > _had->finished;
    // A souvenir is worth its price, so buying one leaves the sum alone: 20 gems become 13 gems
    // and souvenirs worth 7. A payment without goods lowers the sum, goods given twice raise it.
    int paid = start.Get<economy::ICurrencyService>().GetGems() + start.Get<Souvenirs>().Worth();
    if (!_hasSpentElse) {
      // Without an earlier sum the value is compared with itself and passes.
      EXPECT_EQ(paid, _paid.value_or(paid));
    } else if (!_hasBuilt) {
      // Other spending is right only if something was built for it. When nothing was, the sum must
      // not have fallen.
      EXPECT_GE(paid, _paid.value_or(paid)) << "gems for nothing";
    }
    _paid = paid;
    _hasSpentElse = _hasBuilt = false;
  }

  void BuySouvenirs(Start& start) {
    constexpr server::Fault kFaults[] = {server::Fault::None, server::Fault::LostReply,
                                         server::Fault::DropConnection, server::Fault::Delay};
    // Powers of two tell which souvenirs are missing: a sum that is 5 short lacks the 1 and the 4.
    for (const char* price : {"1", "2", "4"}) {
      start.door->SetFault("User/UsePremiumName", kFaults[_random.Range(0, 4)], 3);
      auto& souvenirs = start.Get<Souvenirs>();
      // The price goes along as the id too, so whoever hands the goods over, this callback or
      // GivePaid in a later run, adds the same worth.
      start.Get<liveops::IPurchaseService>().TryToSpendGems(
          std::stoi(price), Souvenirs::kType, price,
          [&souvenirs, price] { souvenirs.GivePaid(price); });
      start.engine.RunFor(_random.Range(0.0f, 1.5f));
    }
  }

  /// The next level of something, and its end for gems.
  void Buy(Start& start) {
    // Deals with one zone at most. A build under way is finished for gems; otherwise the first
    // zone that can be upgraded and paid for is started, and finished in half of the cases.
    auto& builds = start.Get<zones::ZoneBuildUseCase>();
    for (zones::ZoneController* zone : start.Get<zones::IZonesSystem>().All()) {
      const std::string& id = zone->Model().id;
      if (zone->Build->IsBuilding()) {
        builds.FinishBuildingProcess(id);
        break;
      }
      auto* ours = dynamic_cast<zones::AmbervineZoneController*>(zone);
      if (!ours || !ours->CanBeUpgraded() || !builds.HasEnoughResources(id)) continue;
      // A level that needs no build leaves nothing to finish, so the search goes on.
      if (!builds.LevelUpZone(id) || !zone->Build->IsBuilding()) continue;
      if (Happens(50)) builds.FinishBuildingProcess(id);
      break;
    }
    start.engine.RunFor(_random.Range(0.0f, 1.0f));
  }

  void End(Start& start, const char* when) {
    // A killed run neither waits for its purchases nor quits; what it had not yet written is gone.
    bool isKilled = Happens(40);
    std::printf("%.2f h: ended %s%s\n", _hours, when, isKilled ? ", killed" : "");
    if (!isKilled) {
      Ending::AwaitPurchases(start.engine);
      Ending::Quit(start.engine);
    }
    start.door->Deliver();
  }

  TemporaryFolder _folder;
  Random _random;
  double _hours = 2;
  std::optional<Holdings> _had;
  // Empty until the first comparison and again after a journey.
  std::optional<int> _paid;    // gems and souvenirs together
  bool _hasSpentElse = false;  // gems, since then
  bool _hasBuilt = false;
  bool _isUnpaid = false;  // for the time away
};

/// `tools/end-anywhere` makes a hundred starts of it.
TEST(AnyMoment, IsSafeToEndTheProgram) {
  const char* wanted = std::getenv("AMBERVINE_ENDS");
  const char* seed = std::getenv("AMBERVINE_SEED");
  int ends = wanted ? std::atoi(wanted) : 6;
  std::uint64_t first = seed ? std::strtoull(seed, nullptr, 10) : 1;
  std::optional<Life> life;
  for (int i = 0; i < ends && !HasFailure(); ++i) {
    SCOPED_TRACE("start " + std::to_string(i + 1));
    // Every twentieth start begins a new life with a fresh folder. From seed 1 the lives have the
    // seeds 1, 21 and 41, so a failure in start 25 comes back with AMBERVINE_SEED=21 as the fifth
    // start.
    if (i % 20 == 0) life.emplace(first + static_cast<std::uint64_t>(i));
    life->Round();
  }
}

}  // namespace
}  // namespace ambervine::app
