/*
 * Plays a city by simple rules, in rounds at least four seconds apart. Tick first collects and
 * claims what is due, opens finished buildings and tends garden, stores and stations; then he
 * tries to travel, and only if he stays does he buy and use his gifts. The current quests steer
 * purchases and crops through IsWanted and IsGoal. What is new on the way is noted in _newQuests,
 * _newRewards and _newThings.
 */
#include "app/trial/simple_player.h"

#include <algorithm>
#include <tuple>

#include "economy/currencies/currency_service.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quest_rewards.h"
#include "economy/missions/reusable_missions_system.h"
#include "economy/quests/quest_generator.h"
#include "economy/quests/quest_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/tips/tip_jar_system.h"
#include "engine/base/clock.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/manual_tools.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "shell/data/framework_records.h"
#include "shell/game/game_root.h"
#include "ui/travel/travel_ui_service.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {

namespace {
/// Dearer things than this part of a journey's price can wait until the next city, unless a quest
/// asks for them.
constexpr int kJourneyShare = 10;
}  // namespace

void SimplePlayer::Tick() {
  constexpr double kInterval = 4;  // seconds
  if (!_game->IsPlaying() || _clock->Time() < _nextTime) return;
  _nextTime = _clock->Time() + kInterval;
  CollectTips();
  ClaimQuests();
  OpenWhatIsBuilt();
  WorkInTheGarden();
  BalanceStores();
  StockStations();
  // Once he has set out, the round ends, so no purchase or gift is spent on the city he leaves.
  if (Travel()) return;
  constexpr int kTaps = 3;
  // Buy is true only after a trifle, so a dearer purchase ends the shopping of this round.
  for (int i = 0; i < kTaps && Buy(); ++i) {
  }
  _gifts->OpenLunchBoxes();
  _gifts->UseForOffers();
}

void SimplePlayer::CollectTips() const {
  for (const std::string& id : _tipJars->TipJarIds()) {
    economy::ITipJarController* jar = _tipJars->GetTipJar(id);
    if (jar && jar->HasToCollect()) jar->Collect();
  }
}

// Quests

SimplePlayer::Quests SimplePlayer::CurrentQuests() const {
  Quests quests = _firstMissions->CurrentQuests();
  const Quests& more = _missions->CurrentQuests();
  quests.insert(quests.end(), more.begin(), more.end());
  return quests;
}

void SimplePlayer::NoteNewQuests() {
  for (const auto& quest : CurrentQuests()) {
    // The insertion fails for a known id, so a quest is noted once, with its state at first sight.
    if (!_seen.insert(quest->Id()).second) continue;
    _newQuests.emplace_back(quest->GetStaticModel().id, quest->IsCompleted());
  }
}

void SimplePlayer::ClaimQuests() {
  NoteNewQuests();
  economy::QuestClaimListener rewards(_rewards.Get());
  // CurrentQuests merges both systems into a new list, so a claim that changes theirs does not
  // disturb the loop. The merged list does not tell where a quest came from, so both are asked to
  // claim it.
  for (const auto& quest : CurrentQuests()) {
    if (!quest->IsCompleted() || quest->IsClaimed()) continue;
    _firstMissions->ClaimQuest(quest->Id(), rewards);
    _missions->ClaimQuest(quest->Id(), rewards);
    NoteReward(*quest);
  }
  if (_firstMissions->CanClaimRewardQuest()) _firstMissions->ClaimRewardQuest(rewards);
  if (_missions->CanClaimRewardQuest()) {
    NoteReward(*_missions->GetRewardQuest());
    _missions->ClaimRewardQuest(rewards);
  }
}

void SimplePlayer::NoteReward(const economy::QuestController& quest) {
  // An id is noted once, however often it comes back; the plus sign tells rewards from purchases
  // in _newThings.
  if (!_claimed.insert(quest.Id()).second) return;
  _newRewards.push_back(quest.GetStaticModel().id);
  _newThings.push_back("+" + _newRewards.back());
}

bool SimplePlayer::IsOpenedBy(const std::string& id, const Offer& offer) const {
  if (!offer.isNew) return false;
  const zones::ZoneController* goal = _zones->Find(id);
  const zones::ZoneController* around = goal ? goal->Hierarchy->ParentZone() : nullptr;
  if (offer.id == id || (around && offer.id == around->Model().id)) return true;
  auto needs = _requirements->GetTotalLevelRequirements(offer.id, 1);
  return std::ranges::any_of(
      needs, [&](const auto* need) { return need->StaticModel().RequiredId == id; });
}

bool SimplePlayer::IsWanted(const Offer& offer) const {
  if (offer.fillsPlace) return true;
  return std::ranges::any_of(CurrentQuests(), [&](const auto& quest) {
    const kernel::QuestStaticModel& wish = quest->GetStaticModel();
    const auto* shown = dynamic_cast<const shell::AmbervineQuestStaticModel*>(&wish);
    // Finished quests no longer count. The focus matters only for quests whose model has one, as
    // the cast gives null for the others.
    return !quest->IsCompleted() && (std::ranges::count(wish.goal_parameter, offer.statistic) > 0 ||
                                     (shown && IsOpenedBy(shown->focusId, offer)));
  });
}

bool SimplePlayer::IsGoal(const std::string& statistic) const {
  return std::ranges::any_of(CurrentQuests(), [&](const auto& quest) {
    return !quest->IsCompleted() &&
           std::ranges::count(quest->GetStaticModel().goal_parameter, statistic) > 0;
  });
}

// Purchases

void SimplePlayer::OpenWhatIsBuilt() const {
  for (zones::ZoneController* zone :
       _zones->Find([](const auto& each) { return each.Model().readyToCompleteBuild; })) {
    _building->CompleteBuildingProcess(zone->Model().id);
  }
}

double SimplePlayer::SecondsWithoutOffer() const {
  return _clock->Time() - _lastOfferTime;
}

bool SimplePlayer::CanTravel() const {
  return _travel->HasNextCity() &&
         _currencies->MoneyController().CanAffordPrice(_travel->NextCityCost());
}

bool SimplePlayer::Travel() const {
  // He wants to know how the city's story ends.
  const auto* story = _quests->GetQuestGroup(economy::IQuestGeneratorService::UNIQUE_GROUP);
  if (!CanTravel() || (story && story->TotalQuests() > 0)) return false;
  _travel->TravelToNextCity(false);
  return true;
}

bool SimplePlayer::Buy() {
  std::vector<Offer> offers = _shop->Offers();
  if (_travel->HasNextCity()) {
    // With a next city for 50,000 this drops what costs more than 5,000, but keeps what is wanted
    // at any price.
    std::erase_if(offers, [this](const Offer& offer) {
      return offer.price > _travel->NextCityCost() / kJourneyShare && !IsWanted(offer);
    });
  }
  auto isAffordable = [this](const Offer& offer) {
    return _currencies->MoneyController().CanAffordPrice(offer.price);
  };
  // Noted even if he then declines to buy, so SecondsWithoutOffer grows only while none of the
  // remaining offers is affordable.
  if (std::ranges::any_of(offers, isAffordable)) _lastOfferTime = _clock->Time();
  // Wanted offers come first, and among equals the cheapest: a wanted one for 300 goes before
  // another for 20. If the choice is too dear, he buys nothing at all and saves for it.
  auto choice = std::ranges::min_element(
      offers, {}, [this](const Offer& offer) { return std::pair(!IsWanted(offer), offer.price); });
  if (choice == offers.end() || !isAffordable(*choice)) return false;
  // While a quest asks for money, or the journey is already affordable, he spends only on what is
  // wanted.
  if ((IsGoal("MAX_REACH_MONEY") || CanTravel()) && !IsWanted(*choice)) return false;
  constexpr double kTrifle = 0.1;  // of what he has
  // Worked out before buying, while the money is still there: of 1,000, a price of 99 is a trifle
  // and 100 is not.
  const bool isTrifle = choice->price < kTrifle * _currencies->MoneyController().GetAmount();
  if (!choice->buy()) return false;
  if (choice->isNew) _newThings.push_back(choice->id);
  return isTrifle;
}

// Goods

zones::WarehouseController* SimplePlayer::Warehouse() const {
  return _zones->FindFirst<zones::WarehouseController>();
}

void SimplePlayer::WorkInTheGarden() const {
  // Each type gets a call of its own, so crops that already grow are compared only within that
  // type.
  for (const char* type : {production::PatchTypes::GARDEN, production::PatchTypes::FISHING}) {
    ChooseCrops(_zones->Find<production::PatchZoneController>([&](const auto& patch) {
      return patch.IsBuilt() && patch.Model().staticModel.zoneType == type;
    }));
  }
  for (auto* plot : _zones->Find<production::PlotZoneController>([](const auto& each) {
         return each.IsBuilt() && each.Patch() && !each.Patch()->HasFarmerAssigned();
       })) {
    const std::string& id = plot->Model().id;
    int amount = 0;
    // Harvest comes first, so that a plot emptied now can be seeded and watered in the same round.
    if (_tools->TryHarvest(id, amount) && amount > 0) {
      Warehouse()->TryAddAmount(plot->Patch()->PatchModel().CropId(), amount);
    }
    _tools->Seed(id);
    _tools->Irrigate(id);
  }
}

void SimplePlayer::ChooseCrops(const std::vector<production::PatchZoneController*>& patches) const {
  zones::WarehouseController* warehouse = Warehouse();
  if (!warehouse) return;
  // A capacity of 400 gives 40 and 10; from 600 on they stay at 60 and 15.
  const int enough = std::min(warehouse->Capacity() / 10, 60), scarce = enough / 4;
  auto isAskedFor = [this](const std::string& id) { return IsGoal("COLLECT_RAW_MATERIALS_" + id); };
  std::set<std::string> growing;
  for (production::PatchZoneController* patch : patches) {
    std::vector<std::string> crops = patch->GetAllPatchCrops();
    std::erase_if(crops, [&](const auto& id) { return !patch->CanProduceAvailableCrop(id); });
    if (crops.empty()) continue;
    // A crop that no earlier patch grows comes first, then one that a quest asks for, then the one
    // with the least in store.
    auto next = std::ranges::min_element(crops, {}, [&](const std::string& id) {
      return std::tuple(growing.contains(id), !isAskedFor(id), warehouse->GetItemAmount(id));
    });
    // What grows would be lost, so he changes only when it is worth it.
    const std::string& current = patch->PatchModel().CropId();
    const bool isSpare = growing.contains(current) && !growing.contains(*next);
    const int stored = warehouse->GetItemAmount(current), other = warehouse->GetItemAmount(*next);
    // With 40 and 10 as limits, a crop that is out of stock replaces one with more than 10 stored,
    // but a crop with 5 left replaces only one with more than 40. If the next crop is the current
    // one, no case holds and nothing is replanted.
    const bool isWorthIt = isAskedFor(*next) ? !isAskedFor(current)
                           : other == 0      ? stored > scarce
                                             : other < scarce && stored > enough;
    const bool isKnown = std::ranges::count(crops, current) > 0;
    if (!isKnown || isSpare || isWorthIt) {
      patch->SetCropToProduce(*next);
    }
    // Read again, since the crop may just have changed; later patches then prefer others.
    growing.insert(patch->PatchModel().CropId());
  }
}

void SimplePlayer::BalanceStores() const {
  zones::WarehouseController* warehouse = Warehouse();
  if (!warehouse) return;
  const auto suppliers = _suppliers->GetAvailableProducts();
  // A capacity of 300 and three suppliers give 100 each; the least divisor of 2 also covers one
  // supplier or none.
  const int share = warehouse->Capacity() / std::max(2, static_cast<int>(suppliers.size()));
  // A copy, because selling changes the storage during the loop.
  const Table<std::string, int> stored = warehouse->Storage->RawData.Items();
  for (const auto& [item, amount] : stored) {
    if (amount > share) warehouse->SellItem(item, amount - share);
  }
  // The whole lorry brings what runs short.
  auto isScarce = [&](const zones::SupplierController* supplier) {
    return warehouse->GetItemAmount(supplier->Product()) < share / 2;
  };
  // Counted after the sale. With two scarce products, each gets half of its supplier's MaxAmount,
  // and the others are set to 0.
  const int scarce = std::max(1, static_cast<int>(std::ranges::count_if(suppliers, isScarce)));
  for (zones::SupplierController* supplier : suppliers) {
    const int order = isScarce(supplier) ? supplier->MaxAmount() / scarce : 0;
    if (order != supplier->Amount()) _suppliers->MakeOrUpdateRequest(supplier->Product(), order);
  }
}

void SimplePlayer::StockStations() const {
  using production::ConverterZoneController;
  for (auto* station : _zones->Find<ConverterZoneController>([](const auto& each) {
         return each.IsBuilt() &&
                each.Converter().ConverterType == production::eConverterType::CONTINUOUS;
       })) {
    const auto recipes = station->RecipesSub->AvailableRecipes();
    for (const production::RecipeStaticModel* recipe : recipes) {
      const std::string& item = recipe->Item->Id;
      // An equal part for each recipe, rounded down: 20 for three gives 6 each. Without recipes
      // the loop does not run, so nothing is divided by zero.
      const int wanted =
          station->BehaviourSub->GetMaxOutputCapacity() / static_cast<int>(recipes.size());
      if (station->BehaviourSub->GetOutputCapacity(item) != wanted) {
        station->BehaviourSub->SetOutputCapacity(item, wanted, false);
      }
    }
  }
}

}  // namespace ambervine::app
