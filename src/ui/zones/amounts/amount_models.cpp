/*
 * Builds the models of the amount menus from zones and writes chosen amounts back to them.
 * Restocking goes through a zone's smart storage, production through a converter's behaviour and
 * recipes. Both give rows keyed by item id, and the same ids come back with the changes. A zone of
 * the wrong kind is logged as an error and yields none, or an empty recipe, and applying to it
 * does nothing.
 */
#include "ui/zones/amounts/amount_models.h"

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "production/converters/converter_recipes.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_zone_controller.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using production::ConverterZoneController;

namespace {
// The cast is to a reference, so a zone that is no AmbervineZoneController throws std::bad_cast
// instead of giving null.
const zones::AmbervineZoneStaticModel& DataOf(const zones::ZoneController& zone) {
  return dynamic_cast<const zones::AmbervineZoneController&>(zone).AmbervineModel().StaticModel();
}
}  // namespace

// Ingredients

std::optional<AmountMenuModel> AmountModelsService::GetRestock(const std::string& zoneId) const {
  const zones::ZoneController* zone = _zones->Find(zoneId);
  // Casting null gives null, so the one check below covers both an unknown zone and one without
  // smart storage.
  auto* storing = dynamic_cast<const zones::ISmartStorageZone*>(zone);
  if (!storing) {
    Log::Error("#Restock# No ISmartStorageZone found with id " + zoneId);
    return std::nullopt;
  }
  const zones::AmbervineZoneStaticModel& data = DataOf(*zone);
  const zones::ISmartStorageSubController& storage = storing->SmartStorage();
  bool isWarehouse = dynamic_cast<const zones::WarehouseController*>(zone) != nullptr;
  // The texts belong to the zone: its localization key K leads to K_AUTORESTOCK_TITLE and so on.
  auto text = [&](const char* ending) {
    return _texts->Get(data.localizationKey + "_AUTORESTOCK_" + ending, "UI");
  };
  // In a warehouse each item has the whole capacity to itself, elsewhere all share it. With a
  // maximum of 100, two items can be at 100 each in a warehouse, but only at 100 together in
  // another zone.
  AmountMenuModel model{.icon = data.icon,
                        .name = text("TITLE"),
                        .description = text("DESC"),
                        .applyWarning = text("APPLY_WARNING"),
                        .exitWarning = text("EXIT_WARNING"),
                        .rows = {},
                        .capacity = storage.MaxAmount(),
                        .isShared = !isWarehouse};
  for (const std::string& id : storage.AvailableItemIds()) {
    // Time is left empty and hasRecipe false, so AmountRow shows neither for ingredients.
    model.rows.push_back({.id = id,
                          .name = _items->GetName(id),
                          .icon = _icons->GetItemIcon(id),
                          .amount = storage.GetAmountForItem(id),
                          .most = storage.MaxAmount(),
                          .warnsAtZero = isWarehouse});
  }
  return model;
}

void AmountModelsService::ApplyRestock(const std::string& zoneId,
                                       const AmountChoice::Amounts& amounts) const {
  auto* zone = _zones->Find<zones::ISmartStorageZone>(zoneId);
  if (!zone) return Log::Error("#Restock# No ISmartStorageZone found with id " + zoneId);
  // Set one by one in the order given, which matters for a shared capacity. Going from 60 and 40
  // to 40 and 60 with the lowered one first passes through 80 and ends at 100; the other way round
  // it would pass through 120.
  for (const auto& [id, amount] : amounts) zone->SmartStorage().SetAmountForItem(id, amount);
}

// Products

ConverterZoneController* AmountModelsService::Converter(const std::string& zoneId) const {
  // Logs the failure itself, so callers only have to check for null.
  auto* converter = _zones->Find<ConverterZoneController>(zoneId);
  if (!converter) Log::Error("Couldn't find converter with id " + zoneId);
  return converter;
}

std::string AmountModelsService::TimeOf(const production::RecipeStaticModel& recipe,
                                        const ConverterZoneController& converter) const {
  // Used for the rows and for the recipe alike, so that both show the same time for a product.
  return core::FloatExtensions::ToShortReadableTimeDurationScaled(
      *_texts, _speeds->GetRecipeProductionTimeWithoutWorkerBonus(recipe, converter), 75, "", " ");
}

std::optional<AmountMenuModel> AmountModelsService::GetProduction(const std::string& zoneId) const {
  const ConverterZoneController* converter = Converter(zoneId);
  if (!converter) return std::nullopt;
  const zones::AmbervineZoneStaticModel& data = DataOf(*converter);
  const production::IConverterBehaviourSubController& behaviour = *converter->BehaviourSub;
  // isShared isn't set here and keeps its default of true: the products of a station share its
  // output capacity.
  AmountMenuModel model{.icon = data.icon,
                        .name = _texts->Get(data.localizationKey + "_NAME", "ZONES"),
                        .description = _texts->Get("UI_PRODUCTION_DESC", "UI"),
                        .applyWarning = _texts->Get("UI_CONTINUOUS_CONVERTER_APPLY_WARNING", "UI"),
                        .exitWarning = _texts->Get("UI_CONTINUOUS_CONVERTER_EXIT_WARNING", "UI"),
                        .rows = {},
                        .capacity = behaviour.GetMaxOutputCapacity()};
  for (const production::RecipeStaticModel* recipe : converter->RecipesSub->AvailableRecipes()) {
    // The row is named after the product, not the recipe, and GetRecipe later finds the recipe by
    // that same id.
    const std::string& id = recipe->Item->Id;
    model.rows.push_back({.id = id,
                          .name = _items->GetName(id),
                          .icon = _icons->GetItemIcon(id),
                          .time = TimeOf(*recipe, *converter),
                          .amount = behaviour.GetOutputCapacity(id),
                          .most = model.capacity,
                          .hasRecipe = true});
  }
  return model;
}

void AmountModelsService::ApplyProduction(const std::string& zoneId,
                                          const AmountChoice::Amounts& amounts) const {
  if (ConverterZoneController* converter = Converter(zoneId)) {
    // All changes go over in a single call, unlike those of ApplyRestock.
    converter->BehaviourSub->SetOutputCapacity(amounts);
  }
}

RecipeBubbleModel AmountModelsService::GetRecipe(const std::string& zoneId,
                                                 const std::string& itemId) const {
  const ConverterZoneController* converter = Converter(zoneId);
  const auto* recipe = converter ? converter->RecipesSub->GetRecipeForItemId(itemId) : nullptr;
  // The empty model has no parts, so the bubble shows none. An unknown station has been logged by
  // then, a missing recipe isn't logged here.
  if (!recipe) return {};
  RecipeBubbleModel model{_items->GetName(itemId), TimeOf(*recipe, *converter), {}};
  for (const production::IngredientStaticModel& part : recipe->Ingredients) {
    std::string amount = core::IntExtensions::ToDotSeparated(part.Amount, "N0");
    // An amount of 2 reads "x2".
    model.parts.push_back({_icons->GetItemIcon(part.ItemId()), "x" + amount});
  }
  return model;
}

}  // namespace ambervine::ui
