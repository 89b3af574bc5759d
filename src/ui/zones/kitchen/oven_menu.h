/*
 * Declares the oven's menu, which adds the dish to the common improvements menu, and its
 * controller. The controller listens to the oven's events as well as to the buttons, and answers
 * each event with the same guarded refresh. OvenDish gets all that it shows from one model and
 * asks no service about the oven.
 */
#pragma once

#include <string>

#include "production/oven/oven_services.h"
#include "ui/kit/buy_button.h"
#include "ui/zones/kitchen/kitchen_ingredients.h"
#include "ui/zones/menu/improvements_menu.h"

namespace ambervine::ui {

// Declared but not included, as this header only names these types in injections and references.
class ChangeRecipeController;
class NotificationsService;
class OvenUIModelsService;
struct OvenActiveRecipeUIModel;

/// The dish in the oven.
class OvenDish final : public Widget {
 public:
  Icon& picture = Add<Icon>("picture");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Bar& progress = words.Add<Bar>("progress");
  KitchenIngredients& parts = words.Add<KitchenIngredients>("parts");
  TextButton& choose = Add<TextButton>("choose");
  // Shown only while the dish is cooking, with the price in gems; choose is shown only when there
  // is no recipe.
  FinishButton& finish = Add<FinishButton>("finish");

  void Fill(const OvenActiveRecipeUIModel& model);

 private:
  std::string Text(const char* key) const;
  Inject<Texts> _texts;
};

class OvenMenu final : public ImprovementsMenu {
 public:
  // Placed in the base menu's making part, so hiding that part hides the dish too.
  OvenDish& dish = making.Add<OvenDish>("dish");
};

class OvenMenuController final : public ImprovementsMenuControllerOf<OvenMenu>,
                                 public production::IUIOvenEventsListener {
 public:
  /// Does nothing while the menu is closed.
  void TryRefresh();
  // The id can be ignored here and below, because the refresh reads the active recipe anew.
  void OnOvenRecipeStartedProducing(const std::string&) override { TryRefresh(); }
  void OnOvenRecipeFinishedProducing(const std::string&) override { TryRefresh(); }
  void OnOvenRecipeSentToCounter(const std::string&) override { TryRefresh(); }
  // New stock can turn a dish that lacks ingredients into one that cooks, which changes the text,
  // the bar and the buttons.
  void OnOvenInputStorageUpdated() override { TryRefresh(); }

 protected:
  void InitializeInternal() override;
  void Refresh() override;

 private:
  Inject<ChangeRecipeController> _changeRecipe;
  Inject<NotificationsService> _notices;
  Inject<OvenUIModelsService> _oven;
};

}  // namespace ambervine::ui
