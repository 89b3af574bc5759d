/*
 * Works out afresh in each late update which signs are due, first for the built stations and then
 * for the suppliers. The signs form a pool that grows on demand and is reused: Show takes the next
 * one and counts it in _shown, and those beyond that count are switched off at the end. A station
 * gets at most one sign, and a missing ingredient goes before a new dish.
 */
#include "ui/news/place_signs.h"

#include <utility>

#include "core/text/string_extensions.h"
#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/texts/texts.h"
#include "engine/view/marks.h"
#include "production/converters/converter_zone_controller.h"
#include "production/production_ports.h"
#include "production/workers/converter_worker_controller.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/products/station_products_service.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

// The first cook who lacks something decides; an empty result means that nobody does.
std::string MissingItem(const production::ConverterZoneController& station) {
  for (const auto* cook : station.GetWorkers()) {
    if (!cook->WorkerModel().MissingItemId.empty()) return cook->WorkerModel().MissingItemId;
  }
  return "";
}

}  // namespace

void PlaceSigns::OnLateUpdate() {
  _shown = 0;
  for (const auto* station : _zones->FindBuiltZones<production::ConverterZoneController>()) {
    ShowStation(*station);
  }
  ShowSuppliers();
  // With three signs in the pool and one used, those at 1 and 2 are hidden.
  for (std::size_t i = _shown; i < _signs.size(); ++i) _signs[i]->Object().SetActive(false);
}

void PlaceSigns::ShowStation(const production::ConverterZoneController& station) {
  const std::string& id = station.ZoneId();
  const std::string missing = MissingItem(station);
  // Has to be called even when nothing is missing, because that is what resets the wait. Until the
  // wait is long enough, a new dish may still show.
  if (HasWaited(id, !missing.empty())) {
    std::string text =
        core::StringExtensions::Fill(_texts->Get("UI_IS_MISSING", "UI"), _items->GetName(missing));
    return Show(station, _orders->PlaceToGet(missing), missing, std::move(text), true);
  }
  const std::string dish = _products->FindNewDish(id);
  // Passes the station's own id, so this sign leads to the place over which it stands.
  if (!dish.empty()) Show(station, id, dish, _texts->Get("UI_NEW_DISH", "UI"), false);
}

/// The next harvest often comes soon.
bool PlaceSigns::HasWaited(const std::string& stationId, bool isWaiting) {
  // A wait that begins at 100 gives false at 103 and true from 104 on.
  constexpr double kPatience = 4;  // seconds
  if (!isWaiting) {
    _waitsSince.erase(stationId);
    return false;
  }
  const double* since = _waitsSince.Find(stationId);
  // The start is stored only once per wait. If another ingredient goes missing meanwhile, the wait
  // goes on from the old start.
  if (!since) since = &_waitsSince.insert_or_assign(stationId, _clock->Time());
  return _clock->Time() - *since >= kPatience;
}

void PlaceSigns::ShowSuppliers() {
  const std::string refused = _delivery->Refused();
  const auto* suppliers = _zones->FindFirst<zones::SuppliersZoneController>();
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  if (refused.empty() || !suppliers || !warehouse) return;
  Show(*suppliers, warehouse->ZoneId(), refused, _texts->Get("UI_FULL_WAREHOUSE", "UI"), true);
}

void PlaceSigns::Show(const zones::AmbervineZoneController& zone, const std::string& leadsTo,
                      const std::string& itemId, std::string text, bool isWarning) {
  const auto* target = _zones->Find<zones::AmbervineZoneController>(leadsTo);
  // Leaves before a sign is taken, so the used ones stay without gaps at the front of the pool.
  if (!zone.AmbervineView() || !target || !target->AmbervineView()) return;
  if (_shown == _signs.size()) {
    Sign& sign = Object().AddChild("Sign").Add<Sign>();
    sign.rank = Mark::kAlwaysStays;
    _signs.emplace_back(sign);
  }
  const Ref<Sign>& sign = _signs[_shown++];
  const SceneObject& place = zone.AmbervineView()->Object();
  const Ref<SceneObject> pivot = zone.AmbervineView()->alertsPivot;
  // Decides both height and place. Amounts 40 high give a lift of 30 and their own position;
  // without them the lift is 26, at the alerts pivot or, failing that, at the zone itself.
  const Ref<Amounts> stock = place.GetInChildren<Amounts>();
  sign->Object().SetActive(true);
  // Over the marks of the zone itself.
  sign->lift = stock ? stock->Height() / 2 + 10 : 26;
  sign->Object().SetPosition(stock ? stock->Object().Position()
                                   : (pivot ? *pivot : place).Position());
  sign->owner = target->AmbervineView()->Object();
  sign->icon = _icons->GetItemIcon(itemId);
  sign->text = std::move(text);
  sign->plate = isWarning ? marks::kCoral : marks::kLeaf;
}

}  // namespace ambervine::ui
