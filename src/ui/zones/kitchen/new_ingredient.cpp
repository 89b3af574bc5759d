/*
 * Tells the player where a new ingredient comes from and leads there. The service looks for a
 * patch that can grow it and falls back to the suppliers, then gathers the texts, times and zone
 * for the model. The controller keeps the zone's id before it shows the menu, and its two buttons
 * first hide the menu and then move on to that zone or to the suppliers.
 */
#include "ui/zones/kitchen/new_ingredient.h"

#include <algorithm>

#include "core/formatting/short_time.h"
#include "engine/texts/texts.h"
#include "ui/farm/choose_crop_ui_service.h"
#include "ui/services/ui_camera_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/models/zones_ui_model_service.h"
#include "zones/suppliers/suppliers_system.h"
#include "zones/suppliers/suppliers_zone.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

// Empty when there is no suppliers zone.
std::string NewIngredientUIService::SuppliersId() const {
  const auto* suppliers = _zones->FindFirst<zones::SuppliersZoneController>();
  return suppliers ? suppliers->Model().id : "";
}

std::string NewIngredientUIService::PatchThatGrows(const std::string& ingredientId) const {
  // Takes the first patch whose crops include the ingredient; further ones are not considered.
  const auto* patch = _zones->FindFirst<production::PatchZoneController>([&](const auto& each) {
    return std::ranges::count(each.GetAllPatchCrops(), ingredientId) > 0;
  });
  return patch ? patch->Model().id : "";
}

NewIngredientUIModel NewIngredientUIService::GetNewIngredientUIModel(
    const std::string& ingredientId) const {
  NewIngredientUIModel model{.icon = _icons->GetItemIcon(ingredientId),
                             .name = _items->GetName(ingredientId)};
  std::string patchId = PatchThatGrows(ingredientId);
  if (auto crop = _crops->GetCrop(patchId, ingredientId)) {
    // The crop's coloured name replaces the plain one that was set above.
    model.name = crop->ColoredName();
    model.attributes = {
        {"clock", _texts->Get("UI_GROWS_IN", "UI"), core::ShortTime(*_texts, crop->growTime)}};
    // A crop that costs no water gets no line for it.
    if (crop->waterCost > 0) {
      model.attributes.push_back(
          {"drop", _texts->Get("UI_WATER_NEED", "UI"), std::to_string(crop->waterCost)});
    }
  }
  // Assigned, not appended: without a patch the only line is how often the suppliers come.
  if (patchId.empty()) {
    model.attributes = {{"lorry", _texts->Get("UI_COMES_EVERY", "UI"),
                         core::ShortTime(*_texts, _suppliers->Duration())}};
  }
  model.zoneId = patchId.empty() ? SuppliersId() : patchId;
  // When the zone has no widget model, its icon and name stay empty but the id is kept.
  if (auto zone = _models->GetBuildZoneWidgetModel(model.zoneId)) {
    model.zoneIcon = zone->icon;
    model.zoneName = zone->name;
  }
  return model;
}

void NewIngredient::Fill(const NewIngredientUIModel& model) {
  title.text = _texts->Get("UI_NEW_INGREDIENT", "UI");
  picture.picture = model.icon;
  name.text = model.name;
  attributes.Fill(model.attributes);
  // The list can be empty when a patch was found but no crop model for it.
  attributes.SetShown(!model.attributes.empty());
  icon.picture = model.zoneIcon;
  where.text = model.zoneName;
  suppliers.Set("", _texts->Get("ZONE_SUPPLIERS_NAME", "ZONES"));
  go.Set("", _texts->Get("UI_GO", "UI"));
}

// What it does

Tween NewIngredientMenuController::ShowMenu(const std::string& ingredientId) {
  NewIngredientUIModel model = _models->GetNewIngredientUIModel(ingredientId);
  // Stored for the go button, whose listener reads it only after the menu is hidden.
  _zoneId = model.zoneId;
  menu->Fill(model);
  // The base has to be named, because the ShowMenu declared here hides its version without
  // arguments.
  return AmbervineMenuController::ShowMenu();
}

void NewIngredientMenuController::SubscribeToEventsInternal() {
  // Both actions wait for the end of the hiding. The zone is read at that moment rather than
  // captured, so one subscription serves whatever ingredient is shown.
  Listen(menu->go, [this] { HideMenu().Call([this] { _camera->CenterOnZone(_zoneId); }); });
  Listen(menu->suppliers,
         [this] { HideMenu().Call([this] { _suppliers->ShowMenu(_models->SuppliersId()); }); });
}

}  // namespace ambervine::ui
