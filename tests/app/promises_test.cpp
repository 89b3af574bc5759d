/*
 * Compares what the screens tell the player with what then happens in a running game, for two
 * played saves and a festival. A trial reads a text, takes a figure, carries out the action and
 * takes the figure again; Told turns the text into a number with a margin for rounding, and
 * Compare holds it against the measured change or the new total. Figure knows how to measure each
 * id, with Raise for bonuses of the city. The figure before has to be taken ahead of the action,
 * since the actions change the game for good.
 */
#include <cmath>
#include <functional>
#include <map>
#include <optional>
#include <regex>
#include <set>
#include <string>

#include <gtest/gtest.h>

#include "app/start.h"
#include "core/formatting/number_text.h"
#include "economy/data/economy_records.h"
#include "economy/improvements/improvements_system.h"
#include "economy/missions/quest_rewards.h"
#include "economy/quests/quest_controller.h"
#include "economy/quests/quest_system.h"
#include "economy/requirements/requirements_system.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistics_system.h"
#include "kernel/data/records/game_records.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "liveops/video_paths/video_paths_system.h"
#include "liveops/vips/vips_system.h"
#include "people/clients/client_controller.h"
#include "people/clients/clients_services.h"
#include "people/clients/clients_system.h"
#include "people/draft/employee_draft_system.h"
#include "people/employees/delivery_man_controller.h"
#include "people/employees/employees_system.h"
#include "people/game/ambervine_people_view.h"
#include "people/traits/employee_traits.h"
#include "people/vehicles/parking_zone.h"
#include "people/vehicles/vehicles_system.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/garden_bonuses.h"
#include "production/products/products_service.h"
#include "production/water/water_system.h"
#include "production/workers/converter_worker_controller.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/globals/globals_system.h"
#include "ui/farm/choose_crop_ui_service.h"
#include "ui/gifts/video_rewards_ui_service.h"
#include "ui/gifts/vips_ui_models.h"
#include "ui/quests/quests_models.h"
#include "ui/research/investigations_models.h"
#include "ui/shop/shop_shelves.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/travel/travel_ui_service.h"
#include "ui/zones/amounts/amount_models.h"
#include "ui/zones/build/build_card.h"
#include "ui/zones/menu/level_panel.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "ui/zones/products/product_info_service.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/table_seats.h"
#include "zones/game/zone_job.h"
#include "zones/game/zone_queue.h"
#include "zones/queue/queue_view.h"
#include "zones/room/counter.h"
#include "zones/room/hall.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/timed_jobs/timed_jobs_system.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {
namespace {

using namespace economy;
using namespace people;
using namespace production;
using namespace zones;

// Screens tell what a level, an improvement, a research, a star, a card or a boost will bring.
// These trials read that, let it happen, and measure what has come of it. A share, such as "+12%",
// is told as a part of a sum that the player sees, and which rises by just that; or as what that
// sum becomes ("15% › 27%").

/// A figure as it is written: "+39%", "136.2", "12.4K" or "1m 20s". It is rounded, so half of its
/// last digit is forgiven.
struct Told {
  // Adds up the numbers in the text, each times its unit: "1m 20s" gives 60 + 20 = 80, as "s"
  // isn't matched and counts as 1. Signs are passed over, so "-10%" and "+10%" both give 0.1.
  explicit Told(const std::string& text) {
    static const std::regex kMarks("<[^>]*>|,"), kNumber(R"((\d+)(\.\d+)?([%KMBmh]?))");
    static const std::map<std::string, double> kUnits{
        {"", 1}, {"%", 0.01}, {"K", 1e3}, {"M", 1e6}, {"B", 1e9}, {"m", 60}, {"h", 3600}};
    // Takes out tags, whose digits would be read as figures, and commas, so that "1,234" is one
    // number.
    const std::string plain = std::regex_replace(text, kMarks, "");
    for (std::sregex_iterator each(plain.begin(), plain.end(), kNumber), end; each != end; ++each) {
      const double unit = kUnits.at(each->str(3));
      value += std::stod(each->str(1) + each->str(2)) * unit;
      // Group 2 includes the point, so its length less one is the number of decimals. "136.2"
      // gives 0.051, "12.4K" gives 51 and "39%" gives 0.0051. The last number decides, being the
      // finest: 0.51 for "1m 20s". The extra hundredth lets an exact half pass.
      slack = 0.51 * unit / std::pow(10, std::max<int>(each->length(2) - 1, 0));
    }
  }
  double value = 0, slack = 0;
};

class Promises : public testing::TestWithParam<const char*> {
 protected:
  void SetUp() override {
    constexpr double kSoon = 2, kFriday = 97;  // hours after the first start
    if (IsFestival()) {
      // The festival has no prepared save. A first start at hour 0 is played until arrival and
      // then closed, and the second one takes up its folder at hour 97.
      start.emplace(folder.GetPath(), 0);
      start->Arrive();
      start->engine.scenes.NotifyQuit();
    } else {
      PutSave(folder.GetPath(), PlayedSave(GetParam()));
    }
    // For the festival this replaces the first run: emplace destroys the old value before it
    // builds the new one, so two runs don't share the folder.
    start.emplace(folder.GetPath(), IsFestival() ? kFriday : kSoon);
    start->Arrive();
    if (IsFestival()) {
      Get<ui::TravelUIService>().TravelToEventCity();
      start->player.WaitUntil([this] { return !start->player.IsHome(); }, 10);
      start->Arrive();
    }
    // Traits would mix into the measured speeds and capacities, so the staff starts without them.
    for (auto* employee : Get<IEmployeesSystem>().Employees()) employee->SetTraits({});
    // An older game bought it for a tank that isn't built yet.
    constexpr const char* kPump = "S02_WATER_TANK_WATER_GENERATION_SPEED";
    Get<IImprovementsSystem>().GetImprovement(kPump)->SetLevel(0);
  }
  void TearDown() override { start->engine.scenes.NotifyQuit(); }
  static bool IsFestival() { return GetParam() == std::string("festival"); }
  template <class T>
  T& Get(const std::string& id = "") {
    return start->engine.scenes.Find("Game")->Services().Get<T>(id);
  }
  template <class T>
  std::vector<T*> Zones() {
    return Get<IZonesSystem>().FindAll<T>();
  }
  template <class T>
  std::vector<T*> BuiltZones() {
    return Get<IZonesSystem>().FindBuiltZones<T>();
  }
  // The measured value loses its sign because Told drops it from the text: "-10%" is held against
  // 0.1 for a change of -0.1. The small addition covers floating-point error, as in texts whose
  // own margin is tiny.
  void Compare(const std::string& place, const std::string& text, double happens) {
    const Told told(text);
    EXPECT_NEAR(told.value, std::abs(happens), told.slack + 1e-4) << place << ": " << text;
  }
  void CompareLine(const std::string& place, const ui::AttributeUIModel& line, double before,
                   double now) {
    const std::string told = ui::LineOf(line).change;
    // A text that starts with the arrow tells the new total, any other the change. When a figure
    // goes from 0.15 to 0.27, "› 27%" is held against 0.27 and "+12%" against the difference.
    Compare(place, told, told.starts_with("›") ? now : now - before);
  }
  /// As the place's sheet has it.
  std::string Shown(const ZoneController& zone, const char* id) {
    return Get<ui::ZoneAttributesUIModelsService>()
        .GetAttribute(zone.Model().id, id)
        .FormattedValue;
  }
  /// How each figure is measured, at a place or in the city.
  double Figure(const std::string& id, AmbervineZoneController* zone = nullptr);
  /// By what part a bonus of the city raises a measure.
  double Raise(const std::string& bonusId, const std::function<double()>& measure);
  void BuyImprovements(AmbervineZoneController& zone);

  TemporaryFolder folder;
  std::optional<Start> start;
};

// Cancels the bonus by an entry of its own, measures again and sets that entry back to 0. A
// measure of 12 with the bonus and 10 without gives 12 / 10 - 1 = 0.2. The measure is called
// twice, so it has to read the present state and mustn't be 0 without the bonus.
double Promises::Raise(const std::string& bonusId, const std::function<double()>& measure) {
  auto& bonuses = Get<shell::IBonusesSystem>();
  const double with = measure();
  bonuses.UpdateGlobalBonus(bonusId, "trial", -bonuses.GetGlobalBonus(bonusId));
  const double without = measure();
  bonuses.UpdateGlobalBonus(bonusId, "trial", 0);
  return with / without - 1;
}

// Picks the way of measuring by id. A cast gives null for a zone of another kind, so an id that
// reads table, patch or station has to come with such a zone. Research and cards call this without
// one, which suits the ids of the city.
double Promises::Figure(const std::string& id, AmbervineZoneController* zone) {
  auto& products = Get<IProductsService>();
  auto* table = dynamic_cast<TableZoneController*>(zone);
  auto* counter = dynamic_cast<CounterZoneController*>(zone);
  auto* parking = dynamic_cast<ParkingZoneController*>(zone);
  auto* patch = dynamic_cast<PatchZoneController*>(zone);
  auto* station = dynamic_cast<ConverterZoneController*>(zone);
  auto* waiter = Get<IEmployeesSystem>().Find<DeliveryManController>(
      [](auto& one) { return one.AssociatedZone->AssociatedZoneId().ends_with("_ROOM"); });
  auto isOpen = [&](const ZoneController* place) {  // as far as this zone's level decides
    // Climbs from the place through its parents until it meets this zone or the top. A pending
    // need for this zone on the way means its level is still too low; reaching the top means the
    // place belongs elsewhere.
    for (; place && place != zone; place = place->Hierarchy->ParentZone()) {
      for (auto* need :
           Get<IRequirementsSystem>().GetPendingLevelRequirements(place->Model().id, 1)) {
        if (need->StaticModel().RequiredId == zone->Model().id) return false;
      }
    }
    return place == zone;
  };
  auto more = [&](const std::string& item) {  // than the base price
    // Takes the stars out of the price, so that just the other bonuses remain. A price of 24 with
    // a quality factor of 2 and a base price of 10 gives 24 / 2 / 10 - 1 = 0.2.
    const double price = products.GetItemPrice(item) / products.GetItemQualitySellBonus(item, 0);
    return price / products.GetItem(item)->SellPrice - 1;
  };

  // Both sides are added, so that one id serves places that make energy and places that use it.
  if (id == "ENERGY") return zone->GetCurrentEnergyGenerated() + zone->GetCurrentEnergyConsumed();
  if (id == "SEATS_AMOUNT") return table->GetAmountOfUnlockedSeats();
  if (id == "DIRT_PROBABILITY") return table->GetDirtProbability();
  if (id == "QUEUE_LENGHT") {
    // The smaller one counts: if the level allows 8 guests but the view has room for 6, the figure
    // is 6.
    return std::min(counter->GetCurrentQueueCapacity(), counter->Queue->View()->Capacity());
  }
  if (id == "QUEUE_DURATION") return counter->GetQueueWaitTime();
  // Counters and parking zones share this id, so the counter is asked for first and the next line
  // is left to parking.
  if (id == "SLOTS_AMOUNT" && counter) return counter->GetTotalAvailableDesks();
  if (id == "SLOTS_AMOUNT") return parking->GetTotalSpots();
  if (id == "UNLOCK_PLOT") return static_cast<double>(patch->Plots().size());
  if (id == "STORAGE_AMOUNT" && station) return station->BehaviourSub->GetMaxOutputCapacity();
  // What isn't a station has to be a warehouse here; for another zone the cast to a reference
  // throws.
  if (id == "STORAGE_AMOUNT") return dynamic_cast<WarehouseController&>(*zone).Capacity();
  if (id == "CONVERTER_MAX_AUTO_RESTOCK") return station->AutoRestockSub->MaxAmount();
  if (id == "WORKERS_AMOUNT") {
    return std::ranges::count_if(Zones<WorkstationZoneController>(), isOpen);
  }
  if (id == "SUPPLIER_AMOUNT") return Get<SuppliersSystem>().GetSupplierMaxAmount();
  if (id == "SUPPLIER_DURATION") return Get<SuppliersSystem>().Duration();
  if (id == "WATER_STORAGE_CAPACITY") return Get<WaterSystem>().GetCapacity();
  if (id == "WATER_GENERATION_COOLDOWN") return Get<IWaterDataProvider>().Cooldown();
  if (id.starts_with("CARRY_CAPACITY")) return waiter->GetGlobalStorageCapacity();
  if (id == "MOVEMENT_SPEED") {
    // Brought up to date first, as the speed is read from the view below.
    waiter->UpdateMovementSpeed();
    const bool isLoaded = !waiter->Storage->RawData.IsEmpty();
    const auto& usual = *waiter->Attributes;
    // The usual speed differs with and without a load, so the one that fits the waiter's hands is
    // taken. A speed of 3 where 2.5 is usual gives 0.2.
    return waiter->AmbervineView()->Speed() /
               (isLoaded ? usual.MovementSpeedLoad() : usual.MovementSpeed()) -
           1;
  }
  if (id == "GROW_SPEED") return Get<GardenBonusesService>().GetGrowSpeed(*patch) - 1;
  // Takes the first patch that grows the right kind and reads its sheet, so the result is as exact
  // as the text shown there.
  for (auto* any : Zones<PatchZoneController>()) {
    const bool growsFish = dynamic_cast<FishingPatchZoneController*>(any) != nullptr;
    if (id == (growsFish ? "FISH_GROW_SPEED" : "PLANT_GROW_SPEED")) {
      return Told(Shown(*any, "GROW_SPEED")).value;
    }
  }
  // Reached when the loop has met no fishing patch; the bonus itself then stands in for the
  // figure.
  if (id == "FISH_GROW_SPEED")
    return Get<shell::IBonusesSystem>().GetGlobalBonus(id);  // no fish here
  if (id == "PRODUCE_SPEED") {
    return Get<ConverterBonusesService>().GetProductionBonusWithoutWorker(station, 1) - 1;
  }
  // The last recipe of the station stands for its dishes.
  if (id == "SELL_PRICE") return more(station->Converter().Recipes.back()->Item->Id);
  if (id == "NIGIRI_HUMBLE_SELL_PRICE") return more("NIGIRI_HUMBLE");
  if (id == "PRODUCT_QUALITY") {  // for one star
    // The second argument counts from the stars that the dish has now. With 3 stars it is -2,
    // which comes to one star.
    const int stars = products.GetItemQuality("NIGIRI_HUMBLE");
    return products.GetItemQualitySellBonus("NIGIRI_HUMBLE", 1 - stars);
  }
  if (id == "MORE_CLIENTS") {
    return Raise(id, [&] { return Get<IVehiclesSystem>().CarsPerMinute(); });
  }
  if (id == "ZONE_BUILD_SPEED") {
    // A bonus on speed shortens the time, so the inverse is measured: from 10 down to 8 the rate
    // goes from 0.1 to 0.125, a raise of 0.25.
    return Raise(id, [&] { return 1 / Zones<TableZoneController>()[0]->Build->Duration(); });
  }
  if (id == "CLIENTS_CONSUME_SPEED") {  // of all that goes on, only meals get quicker
    double most = 0;
    for (const auto& job : Get<ITimedJobsSystem>().CurrentJobs()) {
      // Jobs that the bonus doesn't touch give 0, so the largest raise is that of a meal. While
      // nobody eats the result is 0, which OfCardsAreKept uses to wait.
      most = std::max(most, Raise(id, [&] { return 1 / job->UnscaledDuration(); }));
    }
    return most;
  }
  if (id == "ZONE_RANK_UP_MONEY_PRICE") {
    // Needs a place with a price above 0, as Raise divides by the measure.
    auto* place = Get<IZonesSystem>().FindFirst<AmbervineZoneController>(
        [](const auto& one) { return one.IsBuilt() && one.BuildCost() > 0; });
    return Raise(id, [&] { return place->BuildCost(); });
  }
  if (id == "SUPPLIER_SPEED") {
    return Raise(id, [&] { return 1 / Get<SuppliersSystem>().Duration(); });
  }
  if (id == "CLIENTS_SPEED") {
    return Raise(id, [&] { return Get<ClientsDataProvider>().GetClientsMovementSpeed(); });
  }
  if (id == "MONEY_VIP_BONUS") {
    auto* gift = Get<liveops::VipsSystem>().GetVip("VIDEO_MONEY");
    return Raise(id, [&] {
      double most = 0;  // it is drawn each time
      // Single draws differ by chance, which would drown the bonus. The largest of 50 comes close
      // to the upper end both with and without it.
      for (int i = 0; i < 50; ++i) {
        gift->Calculate();
        most = std::max(most, gift->Amount());
      }
      return most;
    });
  }
  if (id == "HIRING_PRICE") {
    auto& draft = Get<IEmployeeDraftSystem>();
    // The price is asked for one candidate, so there has to be one.
    if (draft.Candidates().empty()) draft.RefillAllSlots();
    const int candidate = draft.Candidates().at(0)->Id();
    return Raise(id, [&] { return draft.GetHireCost(candidate); });
  }
  if (id == "HIRE_MORE_OPTIONS") {
    Get<IEmployeeDraftSystem>().Refresh();
    return Get<IEmployeeDraftSystem>().SlotCount();
  }
  if (id == "EMPLOYEES_POSITIVE_TRAIT_BONUS") {
    const auto* trait = Get<IEmployeeTraitsService>().GenerateTraits(true).at(0);
    // The trait is lent to the waiter for the measure and taken away again; otherwise it would
    // count in later figures, which SetUp has freed from traits.
    waiter->SetTraits({trait});
    const double raise =
        Raise(id, [&] { return waiter->EmployeeModel().GetTraitValue(trait->effect); });
    waiter->SetTraits({});
    return raise;
  }
  // Ids without a branch above are read from the zone's own attributes. Without a zone there is
  // nothing to read, so the test fails with the id and goes on with 0.
  EXPECT_TRUE(zone) << "no trial measures " << id;
  if (!zone) return 0;
  return Get<ui::ZoneAttributesUIModelsService>().GetAttribute(zone->Model().id, id).Value;
}

void Promises::BuyImprovements(AmbervineZoneController& zone) {
  auto& models = Get<ui::ImprovementsUIModelService>();
  auto left = [&] { return models.GetInProgressImprovementsIDs(zone.Model().id); };
  // The list is asked for anew in each round, as a purchase can change it, and the loop ends once
  // nothing is left in progress.
  while (!left().empty()) {
    const std::string id = left()[0];
    // Kept as a copy, because the reference below looks into it after LevelUp has changed the
    // model.
    const auto offer = models.GetSelectedImprovement(id);
    const ui::AttributeUIModel& told = offer.gain;
    const double before = Figure(told.Id, &zone);
    Get<ICurrencyService>().MoneyController().SetAmount(1e12);
    // A failure leaves this method but not the test that called it, which goes on to the next
    // step. Money is refilled before each purchase, so price isn't what stops it.
    ASSERT_TRUE(models.LevelUp(id)) << id;
    const double after = Figure(told.Id, &zone);
    CompareLine(id, told, before, after);
    // After the purchase the sheet has to show the new total as well, not just the right change
    // beforehand.
    Compare(id, models.GetSelectedImprovement(id).gain.FormattedValue, after);
  }
}

TEST_P(Promises, OfPlacesAreKept) {
  const std::regex partOfAnother(".*_(PLOT|DESK|WORKSTATION).*");
  // A place can be expanded once its parent is built, so building one may open others. Passes are
  // repeated until one finds nothing below its highest level.
  for (bool isAnyLeft = true; isAnyLeft;) {
    isAnyLeft = false;
    for (auto* zone : Zones<AmbervineZoneController>()) {
      const std::string& id = zone->Model().id;
      // Plots, desks and workstations are left out here; their numbers are measured as figures of
      // the place they belong to.
      if (!zone->IsParentBuilt() || std::regex_match(id, partOfAnother)) continue;
      if (zone->Build->IsBuilding()) zone->BuildInstantly();
      if (zone->IsBuilt()) BuyImprovements(*zone);
      if (zone->IsAtMaxLevel()) continue;
      isAnyLeft = true;
      const auto model = *Get<ui::ZonesUIModelService>().GetZoneExpansionModel(id);
      if (zone->IsBuilt() && zone->GetEnergyConsumedDiffForNextLevel() > 0) {
        // A next level that takes more energy has to say so in its first line.
        EXPECT_EQ(model.nextLevelAttributes[0].Id, "ENERGY") << id;
      }
      std::map<std::string, double> before;
      for (const auto& line : model.nextLevelAttributes) {
        // A place that isn't built yet counts as 0, so the line for its first level tells the full
        // value. The figures have to be taken before BuildInstantly, which changes them.
        before[line.Id] = zone->IsBuilt() ? Figure(line.Id, zone) : 0;
      }
      zone->BuildInstantly();
      for (const auto& line : model.nextLevelAttributes) {
        const std::string place = id + " " + std::to_string(zone->Model().level) + " " + line.Id;
        const double now = Figure(line.Id, zone);
        CompareLine(place, line, before[line.Id], now);
        // For CARRY_CAPACITY the figure is what the waiter can carry, so the change is compared
        // but not the total in the line.
        if (line.Id != "CARRY_CAPACITY") Compare(place, line.NextFormattedValue, now);
      }
    }
  }
}

TEST_P(Promises, OfArrowsAreKept) {
  // With this much money, a place that can't be bought is held back by something other than its
  // price.
  Get<ICurrencyService>().MoneyController().SetAmount(1e12);
  std::set<bool> seen;
  for (auto* zone : Zones<AmbervineZoneController>()) {
    if (!zone->IsBuilt()) continue;
    const auto sheet = *Get<ui::ZonesUIModelService>().GetZoneExpansionModel(zone->Model().id);
    const bool isSold = ui::StateOf(sheet) == ui::eZoneInfoState::IDLE;
    EXPECT_EQ(zone->ShouldShowUpgradeIndicator(), isSold) << zone->Model().id;
    seen.insert(isSold);
  }
  // Both answers have to occur; an indicator that is the same everywhere could otherwise pass
  // unnoticed.
  EXPECT_EQ(seen.size(), 2u) << "some can be bought, others not";
}

TEST_P(Promises, OfResearchAreKept) {
  auto& sheets = Get<ui::InvestigationsUIModelService>();
  for (auto* research : Get<IInvestigationsSystem>().AvailableInvestigations()) {
    const std::string &id = research->Id(), &bonusId = research->StaticModel().bonusId;
    if (bonusId.empty() || research->IsUnlocked()) continue;
    const auto sheet = *sheets.GetInvestigationInnovationUIModel(id);
    // Taken anew for each research, since those finished earlier in the loop still add to the
    // figure.
    const double before = Figure(bonusId);
    research->TryFinishInvestigation();
    Compare(id, core::FillNumber(sheet.unformattedDescription, sheet.bonus),
            Figure(bonusId) - before);
  }
}

TEST_P(Promises, OfCardsAreKept) {
  constexpr const char* kMeals = "CLIENTS_CONSUME_SPEED";
  // Meals can be told from other jobs only by their answer to this bonus. With a bonus of 0, Raise
  // would compare like with like and the wait below would not end before its limit.
  Get<shell::IBonusesSystem>().UpdateGlobalBonus(kMeals, "trial of meals", 1);
  start->player.WaitUntil([&] { return Figure(kMeals) > 0; }, 600);  // until somebody eats
  Get<shell::IBonusesSystem>().UpdateGlobalBonus(kMeals, "trial of meals", 0);
  for (const auto& [id, row] : Get<kernel::GameTable<CardGameStaticModel>>("cards")) {
    const double before = Figure(row->bonusId);
    // The card's id serves as the source, and the bonus stays in place. Cards that share a bonus
    // add up, which is why the figure before is read again for each card.
    Get<shell::IBonusesSystem>().UpdateGlobalBonus(row->bonusId, id, row->bonusValue[0]);
    Compare(id, core::FillNumber(row->bonusFormat, row->bonusValue[0]),
            Figure(row->bonusId) - before);
  }
}

TEST_P(Promises, OfBoostsAreKept) {
  using Boosts = liveops::ITimedBonusesSystem;
  auto boost = [&](const char* id, const char* figure, const auto& zones) {
    // A city without such zones has nothing on which the boost could be measured.
    if (zones.empty()) return;
    std::map<AmbervineZoneController*, double> before;
    for (auto* zone : zones) before[zone] = Figure(figure, zone);
    const auto told = [&] {
      return Get<ui::IVipsUIModelsService>().GetVipEffectTimerModel(id).description;
    };
    const std::string offered = told();
    Get<Boosts>().ActivateTimedBonus(id, 300, Get<shell::GlobalsSystem>().GetFloat(id));
    double least = 1e9;
    for (auto [zone, sum] : before) {
      // Sums are compared as factors: from 0.5 to 2 the raise is 3 / 1.5 = 2, so "+100%" is right.
      // The least over the zones is kept, so a zone that the boost leaves out brings it down to 1
      // and fails the comparison.
      least = std::min(least, (1 + Figure(figure, zone)) / (1 + sum));
    }
    Compare(id, offered, least - 1);
    EXPECT_EQ(told(), offered) << "while it lasts";
  };
  auto stations = BuiltZones<ConverterZoneController>();
  boost(Boosts::KITCHEN, "PRODUCE_SPEED", stations);
  // A raise is a part of the base price, so stations whose first dish has none are left out.
  std::erase_if(stations,
                [](auto* one) { return one->Converter().Recipes[0]->Item->SellPrice == 0; });
  boost(Boosts::MONEY, "SELL_PRICE", stations);
  boost(Boosts::FISH, "GROW_SPEED", BuiltZones<FishingPatchZoneController>());
  auto patches = BuiltZones<PatchZoneController>();
  // Fishing patches are patches too, and have a boost of their own.
  std::erase_if(patches, [](auto* one) { return dynamic_cast<FishingPatchZoneController*>(one); });
  boost(Boosts::CROPS, "GROW_SPEED", patches);
}

TEST_P(Promises, OfStarsAreKept) {
  auto& products = Get<IProductsService>();
  auto& sheets = Get<ui::InvestigationsUIModelService>();
  for (const auto& [id, recipe] : products.Recipes()) {
    const std::string &item = recipe.Item->Id, &star = recipe.Item->QualityInvestigationID;
    if (star.empty() || !products.IsRecipeUnlocked(id)) continue;
    auto* research = Get<IInvestigationsSystem>().GetInvestigation(star);
    while (!research->IsAtMaxLevel()) {
      // The text has two parts, such as "15% › 27%": the bonus now and the one after the next
      // star.
      const std::string told = sheets.GetInvestigationQualityPopupUIModel(star)->starBonus;
      const std::size_t next = told.find("›");
      // The first part is taken out of the present price: 23 at "15%" gives a base of 20. If the
      // price then becomes 25.4, the raise over the base is 0.27, as the second part says. The
      // base is worked out again at each star.
      const double base = products.GetItemPrice(item) / (1 + Told(told.substr(0, next)).value);
      research->TryFinishInvestigation();
      Compare(item, told.substr(next), products.GetItemPrice(item) / base - 1);
    }
  }
}

TEST_P(Promises, OfTimesAreKept) {
  std::map<std::string, float> seen;  // what was told, and what it takes
  auto see = [&](const std::string& what, const std::string& told, float seconds) {
    // A job that isn't running has no time and is passed over. Seeing the same text again
    // overwrites its entry, so a figure is compared once however often it was met.
    if (seconds > 0) seen[what + ": " + told] = seconds;
  };
  // Jobs come and go, so the game is looked at in small steps; a single look would miss those that
  // aren't running just then.
  for (int i = 0; i < 600; ++i) {
    start->engine.RunFor(0.1);
    for (auto* patch : Zones<PatchZoneController>()) {
      for (auto* plot : patch->Plots()) {
        const std::string& crop = patch->PatchModel().Crop->id;
        auto model = Get<ui::ChooseCropUIService>().GetCrop(patch->Model().id, crop);
        see("growing", std::to_string(model->growTime), plot->Job->TotalTime());
      }
    }
    for (auto* station : Zones<ConverterZoneController>()) {
      for (auto* worker : station->GetWorkers()) {
        const auto& recipe = worker->WorkerModel().RecipeToProduce;
        const auto& job = worker->WorkerModel().CurrentJob;
        if (!recipe || !job) continue;
        const std::string& item = recipe->Item->Id;
        const std::string sheet = Get<ui::ProductInfoService>().GetProduct(item)->made[0].text;
        see("cooking", sheet, job->UnscaledDuration());
        // The menu's amounts and the product sheet have to give the same time in the same words.
        EXPECT_EQ(Get<ui::AmountModelsService>().GetRecipe(station->Model().id, item).time, sheet);
      }
    }
    for (auto* desk : Zones<CounterDeskZoneController>()) {
      see("greeting", Shown(*desk->Counter(), "ATTENDING_DURATION"), desk->Job->TotalTime());
    }
    for (auto* table : Zones<TableZoneController>()) {
      for (auto* slot : table->Slots->FindSlots([](auto&) { return true; })) {
        auto* seat = dynamic_cast<TableSeatSlotController*>(slot);
        // The slots are asked for without a filter, and those that aren't seats drop out by the
        // cast.
        if (seat) see("ordering", Shown(*table, "ORDER_DURATION"), seat->Job()->TotalTime());
      }
    }
  }
  auto* waiter = Get<IEmployeesSystem>().Find<DeliveryManController>([](auto&) { return true; });
  for (auto* table : BuiltZones<TableZoneController>()) {
    const auto* seat = table->GetRandomSeat(true);
    if (!seat) continue;
    // Cleaning is brought about by hand instead of waiting for a guest to leave: the seat is made
    // dirty and given a waiter, then the work starts. Its job is the latest, hence the one at the
    // back of the list.
    table->Cleaning->ForceSetDirty(seat->ID);
    table->Cleaning->AssignWaiterToCleaningSlot(seat->ID, waiter->Id());
    table->StartCleaning(seat->ID, nullptr);
    see("cleaning", Shown(*table, "CLEANING_DURATION"),
        Get<ITimedJobsSystem>().CurrentJobs().back()->UnscaledDuration());
  }
  // The name before the colon has no digits, so Told finds just the figure of the screen in the
  // key.
  for (const auto& [told, seconds] : seen) Compare("", told, seconds);
}

TEST_P(Promises, OfRewardsAreKept) {
  using Boosts = liveops::ITimedBonusesSystem;
  auto& currencies = Get<ICurrencyService>();
  auto amountOf = [&](const std::string& what) -> double {  // a boost's is its seconds
    if (what == "gems") return currencies.GetGems();
    if (what == "water") return Get<WaterSystem>().GetFillAmount();
    if (what.starts_with("VIDEO_")) return Get<Boosts>().GetTimedBonusDuration(what);
    return currencies.GetCurrencyController(what)->GetAmount();
  };
  // Reads the amount, takes the reward and compares the difference with the text. If nothing has
  // changed right after the action, it waits for the amount to move, since some rewards arrive
  // later.
  auto take = [&](const std::string& from, const std::string& told, const std::string& what,
                  const std::function<void()>& action) {
    const double before = amountOf(what);
    action();
    if (amountOf(what) == before) {  // the server has to answer
      start->player.WaitUntil([&] { return amountOf(what) != before; });
    }
    Compare(from, told, amountOf(what) - before);
  };

  const std::map<std::string, std::string> kGifts = {{"VIDEO_MONEY", "money"},
                                                     {"VIDEO_TOKENS", "research_tokens"},
                                                     {"VIDEO_WATER", "water"},
                                                     {"VIDEO_CROP", Boosts::CROPS},
                                                     {"VIDEO_FISH", Boosts::FISH},
                                                     {"Money", "money"},
                                                     {"Gems", "gems"},
                                                     {"ResearchTokens", "research_tokens"},
                                                     {"CropsBoost", Boosts::CROPS},
                                                     {"KitchenBoost", Boosts::KITCHEN},
                                                     {"MoneyBoost", Boosts::MONEY}};
  Get<WaterSystem>().TryRemoveWater(Get<WaterSystem>().GetFillAmount());  // who has some needs none
  std::set<std::string> seen;
  for (int minute = 0; minute < 200; ++minute) {
    // Time is moved on for the gifts alone, a minute per round, so that many offers turn up
    // without the rest of the game running.
    Get<liveops::VipsSystem>().Tick(60);
    for (auto* gift : Get<liveops::VipsSystem>().GetVips(
             [](auto& one) { return one.State() == liveops::eVipState::ACTIVE; })) {
      const std::string id = gift->Id();
      seen.insert(id);
      take(id, Get<ui::IVipsUIModelsService>().GetVipsNotificationModel(id)->rewardAmount,
           kGifts.at(id), [&] { gift->Claim(); });
    }
  }
  // At least two kinds of gift have to turn up; otherwise the loop would have shown little.
  EXPECT_GT(seen.size(), 1u);

  auto& path = *Get<liveops::IVideoPathsSystem>().CurrentPath();
  while (!path.Model().IsCompleted()) {
    // Steps are counted from 1 and the rewards from 0, so step 3 is at index 2. It has to be read
    // before CompleteStep.
    const int step = path.Model().currentStep;
    const auto told = Get<ui::IVideoRewardsUIService>().GetVideoRewardsUIModel().rewards[step - 1];
    const std::string type = path.GetRewardTypeForStep(step);
    // Boosts are told as a time and the others as an amount, so the duration is used where there
    // is one.
    take(type, told.timeDuration.empty() ? told.rewardAmount : told.timeDuration, kGifts.at(type),
         [&] { path.CompleteStep(); });
  }

  for (const auto& told : Get<ui::QuestsUIModelService>().GetQuestsMenuUIModel().quests) {
    const auto& quest = Get<AmbervineQuestSystem>().GetQuest(told.id)->GetStaticModel();
    const std::string& what = quest.reward_resource[0];
    if (what == "gems") continue;  // the server gives them
    take(told.id, told.reward.text, what, [&] { Get<QuestRewards>().Pay(quest); });
  }

  for (const auto& shelf : Get<ui::ShopShelves>().Get()) {
    if (shelf.category != ui::eShopCategoryType::TOKENS) continue;
    // Purchases are paid in gems, so these are counted before, to check the price as well as the
    // tokens.
    const int gems = currencies.GetGems();
    take("shop", shelf.packs[0].amount, "research_tokens",
         [&] { Get<ui::IShopUIService>().PurchaseInGame(shelf.packs[0].packId, "shop"); });
    EXPECT_EQ(gems - currencies.GetGems(), shelf.packs[0].cost);
  }
}

TEST_P(Promises, OfTicketsAreKept) {
  auto points = [&] { return Get<StatisticsSystem>().GetDouble("EVENT_POINTS"); };
  const double before = points();
  double told = 0;
  std::set<int> guests;
  for (int i = 0; i < 1200; ++i) {
    start->engine.RunFor(0.1);
    for (auto* guest : Get<IClientsSystem>().Clients()) {
      const ClientOrder* order = guest->Order->ClientOrder();
      // A guest without an order isn't entered in the set, so a later step looks again. Once the
      // order is there, insert succeeds a single time and its tickets aren't added twice.
      if (!order || !guests.insert(guest->Id()).second) continue;
      for (const auto& dish : order->Products()) {
        const std::string tickets = Get<ui::ProductInfoService>().GetProduct(dish.id)->tickets;
        told += Told(tickets).value;
      }
    }
  }
  // Tickets have to be promised at the festival and nowhere else. In the other cities the next
  // line then says that no points came in.
  EXPECT_EQ(told > 0, IsFestival());
  EXPECT_EQ(points() - before, told);
}

// The first two name prepared saves that SetUp puts into the folder; "festival" is recognised by
// IsFestival and starts from an empty one.
INSTANTIATE_TEST_SUITE_P(Cities, Promises,
                         testing::Values("vantry-113-minutes", "pellavy-55-minutes", "festival"));

}  // namespace
}  // namespace ambervine::app
