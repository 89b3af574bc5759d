#include "app/trial/simple_player.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/missions/quest_rewards.h"
#include "economy/missions/reusable_missions_system.h"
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
#include "zones/zone/zones_system.h"

namespace ambervine::app {

namespace {
/// Dearer things than this part of a journey's price can wait until the next city.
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
  if (!Travel()) Buy();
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

void SimplePlayer::ClaimQuests() const {
  economy::QuestClaimListener rewards(_rewards.Get());
  for (const auto& quest : CurrentQuests()) {
    if (!quest->IsCompleted() || quest->IsClaimed()) continue;
    _firstMissions->ClaimQuest(quest->Id(), rewards);
    _missions->ClaimQuest(quest->Id(), rewards);
  }
  if (_firstMissions->CanClaimRewardQuest()) _firstMissions->ClaimRewardQuest(rewards);
  if (_missions->CanClaimRewardQuest()) _missions->ClaimRewardQuest(rewards);
}

bool SimplePlayer::IsWanted(const Offer& offer) const {
  return std::ranges::any_of(CurrentQuests(), [&](const auto& quest) {
    const kernel::QuestStaticModel& wish = quest->GetStaticModel();
    const auto* shown = dynamic_cast<const shell::AmbervineQuestStaticModel*>(&wish);
    return !quest->IsCompleted() && (std::ranges::count(wish.goal_parameter, offer.statistic) > 0 ||
                                     (shown && offer.isNew && shown->focusId == offer.id));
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

bool SimplePlayer::Travel() const {
  const double cost = _travel->NextCityCost();
  if (!_travel->HasNextCity() || !_currencies->MoneyController().CanAffordPrice(cost)) return false;
  _travel->TravelToNextCity(false);
  return true;
}

void SimplePlayer::Buy() {
  std::vector<Offer> offers = _shop->Offers();
  if (_travel->HasNextCity()) {
    std::erase_if(offers, [this](const Offer& offer) {
      return offer.price > _travel->NextCityCost() / kJourneyShare;
    });
  }
  auto isAffordable = [this](const Offer& offer) {
    return _currencies->MoneyController().CanAffordPrice(offer.price);
  };
  if (std::ranges::any_of(offers, isAffordable)) _lastOfferTime = _clock->Time();
  auto choice = std::ranges::min_element(
      offers, {}, [this](const Offer& offer) { return std::pair(!IsWanted(offer), offer.price); });
  if (choice == offers.end() || !isAffordable(*choice)) return;
  if (choice->buy() && choice->isNew) _newThings.push_back(choice->id);
}

// Goods

zones::WarehouseController* SimplePlayer::Warehouse() const {
  return _zones->FindFirst<zones::WarehouseController>();
}

void SimplePlayer::WorkInTheGarden() const {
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
    if (_tools->TryHarvest(id, amount) && amount > 0) {
      Warehouse()->TryAddAmount(plot->Patch()->PatchModel().CropId(), amount);
    }
    _tools->Seed(id);
    _tools->Irrigate(id);
  }
}

void SimplePlayer::ChooseCrops(const std::vector<production::PatchZoneController*>& patches) const {
  for (std::size_t i = 0; i < patches.size(); ++i) {
    std::vector<std::string> crops = patches[i]->GetAllPatchCrops();
    std::erase_if(crops, [&](const auto& id) { return !patches[i]->CanProduceAvailableCrop(id); });
    if (crops.empty()) continue;
    const std::string& crop = crops[i % crops.size()];
    if (patches[i]->PatchModel().CropId() != crop) patches[i]->SetCropToProduce(crop);
  }
}

void SimplePlayer::BalanceStores() const {
  zones::WarehouseController* warehouse = Warehouse();
  if (!warehouse) return;
  const auto suppliers = _suppliers->GetAvailableProducts();
  const int goods = std::max(2, static_cast<int>(suppliers.size()));
  const int share = warehouse->Capacity() / goods;
  const Table<std::string, int> stored = warehouse->Storage->RawData.Items();
  for (const auto& [item, amount] : stored) {
    if (amount > share) warehouse->SellItem(item, amount - share);
  }
  for (zones::SupplierController* supplier : suppliers) {
    const bool isScarce = warehouse->GetItemAmount(supplier->Product()) < share / 2;
    const int order = isScarce ? supplier->MaxAmount() / goods : 0;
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
      const int wanted =
          station->BehaviourSub->GetMaxOutputCapacity() / static_cast<int>(recipes.size());
      if (station->BehaviourSub->GetOutputCapacity(item) != wanted) {
        station->BehaviourSub->SetOutputCapacity(item, wanted, false);
      }
    }
  }
}

}  // namespace ambervine::app
