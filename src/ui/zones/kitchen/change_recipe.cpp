/*
 * Lets the player choose what to bake. ShowMenu reads the recipes, and from then on each choice
 * passes through Select, which remembers the id and fills the whole menu again. The prepare button
 * sends the remembered id to the oven.
 */
#include "ui/zones/kitchen/change_recipe.h"

#include <algorithm>

#include "core/formatting/short_time.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

void RecipeButton::Fill(const OvenRecipeUIModel& model) {
  _offerId = model.id;
  icon.picture = model.icon;
}

void RecipeCard::Fill(const OvenRecipeUIModel& model) {
  name.text = model.name;
  time.Set("clock", core::ShortTime(*_texts, model.produceDuration));
  parts.Fill(model.ingredients);
  attributes.Fill(model.attributes);
  traits.Fill(model.traits);
  traits.SetShown(!model.traits.empty());
  prepare.SetPrice(_texts->Get("UI_BAKE", "UI"), {{"MONEY", model.produceCost}});
}

ChangeRecipe::ChangeRecipe() {
  _showHeader = true;
}

void ChangeRecipe::Fill(const std::vector<OvenRecipeUIModel>& models,
                        const std::string& selectedId) {
  title.text = _texts->Get("UI_WHAT_TO_BAKE", "UI");
  recipes.Fill(models);
  // Emptied first, or each new choice would add the same buttons once more.
  _choices.Clear();
  for (int i = 0; i < recipes.Count(); ++i) _choices.Add(recipes[i]);
  _choices.SetSelected([&](const RecipeButton& one) { return one.OfferId() == selectedId; }, false);
  hint.text = _texts->Get("UI_CHOOSE_DISH", "UI");
  // An id that no recipe has leaves the card hidden and shows the hint instead.
  auto selected = std::ranges::find(models, selectedId, &OvenRecipeUIModel::id);
  bool isChosen = selected != models.end();
  hint.SetShown(!isChosen);
  chosen.SetShown(isChosen);
  if (isChosen) chosen.Fill(*selected);
}

// What it does

Tween ChangeRecipeController::ShowMenu() {
  // Read once per opening; Select fills the menu from this list without asking the oven again.
  _offers = _oven->GetRecipes();
  Select("");
  return AmbervineMenuController::ShowMenu();
}

void ChangeRecipeController::InitializeInternal() {
  menu->recipes.onMade = [this](RecipeButton& button) {
    Listen(button, [this, &button] { Select(button.OfferId()); });
  };
  Listen(menu->chosen.prepare, [this] {
    // The menu stays open if the oven does not take the recipe.
    if (_oven->SetRecipeToProduce(_selected)) HideMenu();
  });
}

void ChangeRecipeController::Select(const std::string& offerId) {
  _selected = offerId;
  menu->Fill(_offers, offerId);
}

}  // namespace ambervine::ui
