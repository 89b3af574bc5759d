/*
 * Declares the menu that sells the pack without adverts, and its controller. The menu holds
 * widgets and texts; the controller finds the pack, fills the menu and buys.
 */
#pragma once

#include <string>

#include "ui/kit/purchase_button.h"
#include "ui/other_screens.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

class IShopUIModelsService;
class IShopUIService;
struct InAppUIModel;

/// Sells a game without adverts.
class NoAdsSaleMenu final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  // The widgets below are added to the sheet while the members are initialised, in the order of
  // declaration, so it has to stand before them.
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& name = sheet.Add<Label>("name");
  Label& text = sheet.Add<Label>("text");
  PurchaseButton& buy = sheet.Add<PurchaseButton>("buy");
  TextButton& close = AddCross(sheet);

  NoAdsSaleMenu();
  void Fill(const InAppUIModel& model);

 private:
  Inject<Texts> _texts;
};

// Other code can open it through INoAdsSaleMenu, whose ShowMenu returns nothing, unlike the
// base's, which gives a Tween.
class NoAdsSaleMenuController final : public AmbervineMenuController<NoAdsSaleMenu>,
                                      public INoAdsSaleMenu {
 public:
  /// Does nothing without a store.
  void ShowMenu() override;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Inject<IShopUIModelsService> _models;
  Inject<IShopUIService> _shop;
};

}  // namespace ambervine::ui
