/*
 * Declares the popup for a lack of gems and the controller that opens it through
 * INotEnoughGemsPopup and passes the player on to the shop.
 */
#pragma once

#include "shell/screens/ui_ports.h"
#include "ui/kit/button.h"
#include "ui/kit/drawing.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

class IShopMenu;

/// Leads to where gems come from.
class NotEnoughGemsPopup final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  TextButton& shop = sheet.Add<TextButton>("shop");
  TextButton& close = AddCross(sheet);

  NotEnoughGemsPopup();
  // Takes no model: the words don't tell how many gems are missing.
  void Fill();

 private:
  Inject<Texts> _texts;
};

// Show is what the port calls; it fills the menu and then uses the ShowMenu that the base class
// brings.
class NotEnoughGemsPopupController final : public AmbervineMenuController<NotEnoughGemsPopup>,
                                           public INotEnoughGemsPopup {
 public:
  void Show() override;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  Inject<IShopMenu> _shop;
};

}  // namespace ambervine::ui
