/*
 * Draws a developer panel with ImGui and carries out its buttons on the running game. Draw goes
 * from the chosen item and amount to boats, orders, stations, the oven and the plots, and calls
 * the public shortcuts, which look up their zones by id on each call and keep no pointers to them.
 * What is typed or chosen lives in the panel's fields between frames. Most shortcuts do nothing
 * when their target is missing; a few answer in the log.
 */
#include "production/converters/kitchen_shortcuts.h"

#include <imgui.h>

#include "engine/base/log.h"
#include "people/orders/orders_system.h"
#include "production/converters/converter_parent_zone.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/toggle_ui_service.h"
#include "production/delivery/delivery_system.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/manual_tools.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "production/products/products_repository.h"
#include "production/products/products_service.h"
#include "zones/game/zone_places.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::production {

namespace {

// Passed to CreateNewOrder in place of a client's id.
constexpr int kNoClient = -1;

// Waits for the voyage, then reports how it ended. The boat is held by value because the coroutine
// outlives the call that starts it, and it is tested after the wait: if the reference is empty by
// then, nothing is reported.
Routine Sail(Ref<FishPatchBoatView> boat, Routine voyage) {
  co_await std::move(voyage);
  if (boat) Log::Answer(boat->HasArrived() ? "The boat is there" : "The boat didn't get there");
}

}  // namespace

zones::WarehouseController* KitchenShortcuts::Warehouse() const {
  return _zones->FindFirst<zones::WarehouseController>();
}

void KitchenShortcuts::Stock(const std::string& itemId, int amount) const {
  auto* warehouse = Warehouse();
  // The missing warehouse is named first. With a warehouse and an unknown item FOO the answer is
  // "There is no item FOO"; without a warehouse it is "There is no warehouse", whatever the item.
  if (warehouse && _products->HasItem(itemId)) {
    warehouse->TryAddAmount(itemId, amount);
  } else {
    Log::Answer("There is no " + std::string(warehouse ? "item " + itemId : "warehouse"));
  }
}

// Does nothing, and says nothing, when the warehouse or the item is missing, unlike Stock.
void KitchenShortcuts::SetItemToWarehouse(const std::string& itemId, int amount) const {
  if (Warehouse() && _products->HasItem(itemId)) Warehouse()->SetAmount(itemId, amount, false);
}

void KitchenShortcuts::ClearWarehouse() const {
  if (Warehouse()) Warehouse()->ClearStorage();
}

void KitchenShortcuts::ShowWarehouseCapacity() const {
  if (!Warehouse()) return;
  Log::Answer("Current warehouse capacity is " +
              std::to_string(Warehouse()->GetGlobalStorageCapacity()));
}

void KitchenShortcuts::RefreshCapacityView() const {
  if (Warehouse()) Warehouse()->RefreshCapacityView();
}

// The boat itself runs the routine. An unknown patch, or one without a boat, is passed over.
void KitchenShortcuts::SendBoatToPoint(const std::string& patchId, const Vector3& point) const {
  const auto* patch = _zones->Find<FishingPatchZoneController>(patchId);
  Ref<FishPatchBoatView> boat = patch ? patch->Boat() : nullptr;
  if (boat) boat->StartRoutine(Sail(boat, boat->SailTo(point)));
}

void KitchenShortcuts::SendBoatAround(const std::string& patchId) const {
  const auto* patch = _zones->Find<FishingPatchZoneController>(patchId);
  Ref<FishPatchBoatView> boat = patch ? patch->Boat() : nullptr;
  if (!boat) return;
  // The trip begins and ends where the boat is now. With three plots of which one has no free
  // harvest slot, the list holds 1 + 2 + 1 = 4 points; with no plots it is the starting point
  // twice.
  std::vector<Vector3> points{boat->Position()};
  for (const FishingPlotZoneController* plot : patch->FishingPlots()) {
    auto slot = plot->Slots->GetFreeSlotSafe(zones::eSlotType::HARVEST);
    // A slot can be free and yet have no view, and then it has no position to sail to.
    if (slot && slot->View()) points.push_back(slot->View()->Position());
  }
  points.push_back(boat->Position());
  boat->StartRoutine(Sail(boat, boat->SailThrough(points)));
}

void KitchenShortcuts::SetUpOven(const Vector3& place) const {
  constexpr const char* kOven = "OVEN";
  // One oven at most: a second call changes nothing.
  if (_oven->Oven()) return;
  SceneObject& object = Object().AddChild(kOven);
  object.SetPosition(place);
  zones::AmbervineZoneView& view = zones::AddZoneView(object, kOven, "sauce");
  // The view needs its id before Initialize, and the zone is created under the same id, so that
  // the two belong together.
  view.id = kOven;
  view.Initialize();
  zones::ZoneController* oven = _zones->Create(kOven, kOven);
  zones::ZoneController* workplace = _zones->Create("OVEN_WORKSTATION_01", "WORKSTATION_FIRST");
  if (!oven || !workplace) return;
  // Both levels are set before the view is bound and shown, since ShowViewCurrentLevel goes by the
  // current level.
  oven->Model().level = workplace->Model().level = 1;
  oven->Hierarchy->Add(workplace);
  oven->BindView(&view);
  oven->ShowViewCurrentLevel();
}

void KitchenShortcuts::OrderDishes() const {
  if (!_orders->CreateNewOrder(kNoClient)) Log::Answer("Nothing can be ordered");
}

void KitchenShortcuts::IncreaseItemQuality(const std::string& itemId, int amount) const {
  _quality->AddItemManufactured(itemId, amount);
}

// Takes one step per call, the first that applies: seeding, then irrigation, then harvest. A plot
// that needs none of them falls through to TryHarvest, and nothing is stocked if that returns
// false.
void KitchenShortcuts::TendPlot(const std::string& plotId) const {
  const auto* plot = _zones->Find<PlotZoneController>(plotId);
  if (!plot || !plot->Patch()) return;
  // Copied before the harvest, so that whatever the harvest does to the patch can't change the
  // name under which the crop is stocked.
  std::string crop = plot->Patch()->PatchModel().CropId();
  int harvested = 0;
  if (plot->RequiresSeeding()) {
    _tools->Seed(plotId);
  } else if (plot->RequiresIrrigation()) {
    // TryHarvest fills in the amount through its second argument, which is read only when it
    // succeeds.
    _tools->Irrigate(plotId);
  } else if (_tools->TryHarvest(plotId, harvested)) {
    Stock(crop, harvested);
  }
}

void KitchenShortcuts::Draw() {
  if (ImGui::BeginCombo("Item", _item.c_str())) {
    for (const auto& [id, item] : _products->Items()) {
      if (ImGui::Selectable(id.c_str(), id == _item)) _item = id;
    }
    // ImGui wants EndCombo only when BeginCombo returned true, so it stays inside the branch.
    ImGui::EndCombo();
  }
  ImGui::InputInt("Amount", &_amount);
  // InputInt lets any whole number through; 0 or -5 becomes 1 before a button below can use it.
  if (_amount < 1) _amount = 1;
  if (ImGui::Button("Stock")) Stock(_item, _amount);
  ImGui::SameLine();
  // The item is checked here because the package goes straight to the delivery system; Stock and
  // SetItemToWarehouse check it themselves.
  if (ImGui::Button("Deliver") && _products->HasItem(_item)) _delivery->AddPackage(_item, _amount);
  ImGui::SameLine();
  if (ImGui::Button("Count as made")) IncreaseItemQuality(_item, _amount);
  if (ImGui::Button("Set stock")) SetItemToWarehouse(_item, _amount);
  ImGui::SameLine();
  if (ImGui::Button("Clear warehouse")) ClearWarehouse();
  ImGui::SameLine();
  if (ImGui::Button("Print capacity")) ShowWarehouseCapacity();
  ImGui::SameLine();
  if (ImGui::Button("Refresh shelves")) RefreshCapacityView();
  // The box writes directly into the delivery system's own flag, so the panel keeps no copy.
  ImGui::Checkbox("Only log deliveries", &_delivery->onlyLogs);
  // InputFloat3 writes three floats from this address on, so x, y and z must lie next to each
  // other in Vector3. The oven's place relies on the same.
  ImGui::InputFloat3("Boats to", &_boatDestiny.x);
  for (const auto* patch : _zones->FindBuiltZones<FishingPatchZoneController>()) {
    const std::string& id = patch->Model().id;
    if (ImGui::SmallButton(id.c_str())) SendBoatToPoint(id, _boatDestiny);
    ImGui::SameLine();
    // The prefix also gives the button an ImGui id of its own, apart from the one labelled with
    // the bare patch id.
    if (ImGui::SmallButton(("Around " + id).c_str())) SendBoatAround(id);
  }
  if (ImGui::Button("Order dishes")) OrderDishes();
  ImGui::SameLine();
  if (ImGui::Button("Toggle widgets")) _toggleUI->ToggleConvertersUI();
  for (const auto* kitchen : _zones->FindBuiltZones<ConverterParentZoneController>()) {
    ImGui::Text("%s: x%.1f%s", kitchen->Model().id.c_str(), kitchen->BoosterMultiplier(),
                kitchen->HasActiveBooster() ? ", boosted" : "");
  }
  for (const auto* station : _zones->FindBuiltZones<ConverterZoneController>())
    DrawStation(*station);
  DrawOven();
  for (const auto* plot : _zones->FindBuiltZones<PlotZoneController>()) DrawPlot(*plot);
}

void KitchenShortcuts::DrawStation(const ConverterZoneController& station) const {
  const std::string& stationId = station.Model().id;
  ImGui::Separator();
  ImGui::Text("%s, room +%d", stationId.c_str(), _bonuses->GetBonusOutputStorageAmount(stationId));
  for (const auto& [id, amount] : station.StorageSub->InputContainer->RawData.Items()) {
    ImGui::Text("in  %s %d", id.c_str(), amount);
  }
  for (const auto& [id, amount] : station.StorageSub->OutputContainer->RawData.Items()) {
    ImGui::Text("out %s %d", id.c_str(), amount);
  }
  // The rows below are for CONTINUOUS stations only. An on-demand behaviour answers 9999 for
  // whatever item it is asked about, which would tell nothing here.
  if (station.Converter().ConverterType != eConverterType::CONTINUOUS) return;
  for (const RecipeStaticModel* recipe : station.RecipesSub->AvailableRecipes()) {
    const std::string& id = recipe->Item->Id;
    ImGui::Text("MAX %s -> %d", id.c_str(), station.BehaviourSub->GetOutputCapacity(id));
  }
}

// Offers to set up an oven while there is none; otherwise lists its recipes, the active one first.
void KitchenShortcuts::DrawOven() {
  ImGui::Separator();
  if (!_oven->Oven()) {
    ImGui::InputFloat3("Oven at", &_ovenPlace.x);
    if (ImGui::Button("Set up an oven")) SetUpOven(_ovenPlace);
    return;
  }
  std::vector<OvenRecipeModel*> offers = _oven->AvailableRecipes();
  if (OvenRecipeModel* active = _oven->ActiveRecipe()) offers.insert(offers.begin(), active);
  std::string unwanted;
  for (const OvenRecipeModel* offer : offers) {
    // The buttons in the list share one label, so the recipe's id keeps them apart for ImGui.
    ImGui::PushID(offer->Id.c_str());
    ImGui::Text("%s, %s", offer->Item().Id.c_str(), std::string(NameOf(offer->State)).c_str());
    ImGui::SameLine();
    // Only noted here and done after the loop, because ThrowAway may change the recipes that the
    // list still points to.
    if (ImGui::SmallButton("Throw away")) unwanted = offer->Id;
    ImGui::PopID();
  }
  if (!unwanted.empty()) _oven->ThrowAway(unwanted);
}

void KitchenShortcuts::DrawPlot(const PlotZoneController& plot) const {
  const std::string& id = plot.Model().id;
  ImGui::PushID(id.c_str());
  // The same order as in TendPlot, so the label names the step that a click takes. Null means the
  // plot needs nothing now, and no button is drawn.
  const char* next = plot.RequiresSeeding()      ? "Seed"
                     : plot.RequiresIrrigation() ? "Water"
                     : plot.RequiresHarvesting() ? "Harvest"
                                                 : nullptr;
  ImGui::Text("%s", id.c_str());
  if (next) {
    ImGui::SameLine();
    if (ImGui::SmallButton(next)) TendPlot(id);
  }
  ImGui::PopID();
}

}  // namespace ambervine::production
