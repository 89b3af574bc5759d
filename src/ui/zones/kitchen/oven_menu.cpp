/*
 * Shows the dish in the oven and passes on the player's two actions, choosing a recipe and
 * finishing it for gems. A refresh fetches a new model from the oven service, and the state in it
 * decides which text, button, bar and ingredients are seen. The oven's events lead to the same
 * refresh through TryRefresh, so the menu has a single way to be brought up to date.
 */
#include "ui/zones/kitchen/oven_menu.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/news/notifications_service.h"
#include "ui/zones/kitchen/change_recipe.h"
#include "ui/zones/kitchen/oven_ui_models_service.h"

namespace ambervine::ui {

std::string OvenDish::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

void OvenDish::Fill(const OvenActiveRecipeUIModel& model) {
  using enum eOvenActiveRecipeState;
  const std::pair<eOvenActiveRecipeState, const char*> texts[] = {
      {NO_RECIPE, "UI_WHAT_TO_BAKE"},
      {NO_EMPLOYEE, "UI_OVEN_NO_COOK"},
      {NO_INGREDIENTS, "UI_OVEN_NO_INGREDIENTS"},
      {COOKING, "UI_COOKING_THREE_DOTS"},
      {FINISHED, "UI_OVEN_READY"}};
  bool isCooking = model.state == COOKING;
  // Without a recipe the model has no icon, so a plate takes its place.
  picture.picture = model.state == NO_RECIPE ? "plate" : model.icon;
  for (const auto& [state, key] : texts) {
    // The dish's name is filled into the text of the matching state. A state that is not in the
    // table would leave the former text standing.
    if (state == model.state) name.text = core::StringExtensions::Fill(Text(key), model.name);
  }
  progress.SetShown(isCooking);
  progress.value = model.progress;
  progress.caption.text = core::ShortTime(*_texts, model.remainingTime);
  // The ingredients are only of interest when they hold up the baking. They are filled in any
  // case, just not shown.
  parts.SetShown(model.state == NO_INGREDIENTS);
  parts.Fill(model.ingredients);
  choose.SetShown(model.state == NO_RECIPE);
  choose.Set("", Text("UI_CHOOSE"));
  finish.SetShown(isCooking);
  finish.SetPrice(Text("UI_FINISH"), {{"GEMS", model.accelerateGemsCost}});
}

void OvenMenuController::InitializeInternal() {
  ImprovementsMenuControllerOf::InitializeInternal();
  Listen(menu->dish.choose, [this] { _changeRecipe->ShowMenu(); });
  Listen(menu->dish.finish, [this] { _oven->AccelerateActiveRecipe(); });
}

void OvenMenuController::TryRefresh() {
  // Saves the work for events that arrive while the menu is closed.
  if (menu->IsVisible()) Refresh();
}

void OvenMenuController::Refresh() {
  ImprovementsMenuControllerOf::Refresh();
  // Read after the base refresh, so that the dish follows the level part as it now stands.
  menu->making.SetShown(menu->level.IsShown());
  menu->dish.Fill(_oven->GetActiveRecipeModel());
  // Whoever has the menu in view sees the finished dish there, so the notice about it is no longer
  // needed. This is done on each refresh, whatever the state.
  _notices->DismissAll([](const Notice& notice) { return notice.eventType == "RecipeFinished"; });
}

}  // namespace ambervine::ui
