/*
 * Declares the menu in which a recipe is picked for the oven: a list of selectable buttons next to
 * a card that describes one recipe and carries the button to prepare it. Both are filled from the
 * same OvenRecipeUIModel, and a button keeps the offer's id so that a choice can be led back to
 * its recipe. The controller holds the offers and the selected id, and reaches the oven through
 * OvenUIModelsService.
 */
#pragma once

#include <string>
#include <vector>

#include "ui/kit/buy_button.h"
#include "ui/kit/selectable_group.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/zones/kitchen/kitchen_ingredients.h"
#include "ui/zones/kitchen/oven_ui_models_service.h"

namespace ambervine::ui {

class RecipeButton final : public AmbervineSelectableWidget {
 public:
  Icon& icon = Add<Icon>("icon");
  void Fill(const OvenRecipeUIModel& model);
  const std::string& OfferId() const { return _offerId; }

 private:
  std::string _offerId;
};

/// All that there is to know of an offer, and its price.
class RecipeCard final : public Widget {
 public:
  Box& head = Add<Box>("head");
  Label& name = head.Add<Label>("name");
  Chip& time = head.Add<Chip>("time");
  KitchenIngredients& parts = Add<KitchenIngredients>("parts");
  List<AttributeLine>& attributes = Add<List<AttributeLine>>("attributes");
  List<TraitLine>& traits = Add<List<TraitLine>>("traits");
  BuyButton& prepare = Add<BuyButton>("prepare");
  void Fill(const OvenRecipeUIModel& model);

 private:
  Inject<Texts> _texts;
};

/// What the oven offers to bake. The card comes with the choice.
class ChangeRecipe final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  List<RecipeButton>& recipes = sheet.Add<List<RecipeButton>>("recipes");
  Label& hint = sheet.Add<Label>("hint");
  RecipeCard& chosen = sheet.Add<RecipeCard>("chosen");
  TextButton& close = AddCross(sheet);

  ChangeRecipe();
  void Fill(const std::vector<OvenRecipeUIModel>& models, const std::string& selectedId);

 private:
  // Built from the list, so it must stay below recipes: members are initialised in the order in
  // which they are declared.
  SelectableWidgetGroup<RecipeButton> _choices{recipes};
  Inject<Texts> _texts;
};

class ChangeRecipeController final : public AmbervineMenuController<ChangeRecipe> {
 public:
  Tween ShowMenu();

 protected:
  void InitializeInternal() override;
  // The card's button is refreshed on the tick by itself, without filling the rest of the menu
  // again.
  void TickInternal(float) override { menu->chosen.prepare.Refresh(); }

 private:
  void Select(const std::string& offerId);

  std::vector<OvenRecipeUIModel> _offers;
  // An offer id rather than an index or a pointer into _offers, so it stays valid when that vector
  // is replaced.
  std::string _selected;
  Inject<OvenUIModelsService> _oven;
};

}  // namespace ambervine::ui
