#pragma once

#include <memory>
#include <set>
#include <string>
#include <utility>
#include <vector>

#include "app/trial/gifts.h"
#include "app/trial/shop.h"
#include "engine/container/container.h"

namespace ambervine {
class Clock;
}
namespace ambervine::economy {
class AmbervineQuestSystem;
class IRequirementsSystem;
class ITipJarSystem;
class OrderedMissionsSystem;
class QuestController;
class QuestRewards;
class ReusableMissionsSystem;
}  // namespace ambervine::economy
namespace ambervine::production {
class ManualToolsUseCases;
class PatchZoneController;
}  // namespace ambervine::production
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::ui {
class TravelUIService;
}
namespace ambervine::zones {
class ISuppliersSystem;
class WarehouseController;
}  // namespace ambervine::zones

namespace ambervine::app {

/// Plays by itself, so that one sees how a city fares. Every four seconds he collects tips, claims
/// quests, looks after garden and stores, and buys what a quest asks for and staff for empty
/// places, for which he saves, else the cheapest thing. He takes each gift that he is offered.
class SimplePlayer final : public Tickable {
 public:
  void Tick() override;
  /// Since he could last afford anything.
  double SecondsWithoutOffer() const;
  /// What he has bought since the last call and hadn't before, and the quests that have paid, such
  /// as "+VANTRY_01_2".
  std::vector<std::string> TakeNewThings() { return std::exchange(_newThings, {}); }
  /// The quests that have paid since the last call.
  std::vector<std::string> TakeRewards() { return std::exchange(_newRewards, {}); }
  /// Those that have appeared since the last call, and whether they were done by then.
  std::vector<std::pair<std::string, bool>> TakeNewQuests() {
    return std::exchange(_newQuests, {});
  }

 private:
  using Quests = std::vector<std::shared_ptr<economy::QuestController>>;
  void CollectTips() const;
  void ClaimQuests();
  void NoteNewQuests();
  void NoteReward(const economy::QuestController& quest);
  void OpenWhatIsBuilt() const;
  void WorkInTheGarden() const;
  /// Each patch another crop, as far as there are enough, and first what runs short.
  void ChooseCrops(const std::vector<production::PatchZoneController*>& patches) const;
  /// No good may take the place of the others.
  void BalanceStores() const;
  void StockStations() const;
  /// There is a next city, and he has the money for it.
  bool CanTravel() const;
  /// To the next city, once this one's story is told.
  bool Travel() const;
  /// Answers whether that was a trifle for him, so that he doesn't think long before the next one.
  bool Buy();
  Quests CurrentQuests() const;
  /// Whether it is a new thing that waits for this one, this one itself, or where it will stand.
  bool IsOpenedBy(const std::string& id, const Offer& offer) const;
  bool IsWanted(const Offer& offer) const;
  /// A quest asks for more of it.
  bool IsGoal(const std::string& statistic) const;
  zones::WarehouseController* Warehouse() const;

  Inject<Clock> _clock;
  Inject<shell::IGameRoot> _game;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<economy::AmbervineQuestSystem> _quests;
  Inject<economy::OrderedMissionsSystem> _firstMissions;
  Inject<economy::ReusableMissionsSystem> _missions;
  Inject<economy::QuestRewards> _rewards;
  Inject<production::ManualToolsUseCases> _tools;
  Inject<ui::TravelUIService> _travel;
  Inject<zones::ISuppliersSystem> _suppliers;
  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ZoneBuildUseCase> _building;
  Inject<Gifts> _gifts;
  Inject<Shop> _shop;
  std::vector<std::string> _newThings, _newRewards;
  std::vector<std::pair<std::string, bool>> _newQuests;
  std::set<std::string> _claimed, _seen;
  double _nextTime = 0;
  double _lastOfferTime = 0;
};

}  // namespace ambervine::app
