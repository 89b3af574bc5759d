/*
 * Registers the kitchen's services and menus, and ties the oven to the payments with gems and to
 * the oven's events.
 */
#include "engine/container/container.h"
#include "ui/families.h"
#include "ui/system/ambervine_ui_system.h"
#include "ui/zones/kitchen/change_recipe.h"
#include "ui/zones/kitchen/kitchen_converter_menu.h"
#include "ui/zones/kitchen/new_ingredient.h"
#include "ui/zones/kitchen/oven_menu.h"

namespace ambervine::ui {

void InstallKitchenScreens(Container& services, AmbervineUISystem& system) {
  services.Single<KitchenUIModelsService>();
  services.Single<NewIngredientUIService>();
  services.Single<OvenUIModelsService>();
  // The same name is passed to TryToSpendGems in AccelerateActiveRecipe, so the two have to change
  // together.
  services.Role<OvenUIModelsService, liveops::IPaidWithGems>("OvenRecipe");
  system.AddMenu<KitchenConverterMenuController>("KitchenConverterMenu");
  system.AddMenu<OvenMenuController>("OvenMenu");
  // Lets the menu's controller hear of the oven's changes; it ignores them while the menu is
  // hidden.
  services.Listener<OvenMenuController, production::IUIOvenEventsListener>();
  system.AddMenu<ChangeRecipeController>("ChangeRecipe");
  system.AddMenu<NewIngredientMenuController>("NewIngredient");
}

}  // namespace ambervine::ui
