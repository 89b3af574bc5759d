/*
 * Declares the popups for missing builders and missing gems, each with a controller that other
 * code reaches through a port. The builders' menu reports its focus by a signal and leaves
 * decisions to its controller, which also listens for finished zones. Both menus only hold widgets
 * and fill them.
 */
#pragma once

#include "shell/screens/ui_ports.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/drawing.h"
#include "ui/listeners/refresh_menus.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::world {
class IBuildersService;
}

namespace ambervine::ui {

class IShopMenu;
class ZonesUIModelService;
struct BuildZoneWidgetModel;
struct BuildersUIModel;

/// Everybody is building: who is ready first, and how to finish that now.
class NotEnoughBuildersPopup final : public AmbervineMenu {
 public:
  // Raised from GainFocusInternal. The menu doesn't know the builders service, so the controller
  // listens and decides whether to close.
  Signal<> onFocus;
  Box& shade = Add<Box>("shade");
  // Has to be declared before its children: references are initialised in this order, and theirs
  // call Add on it.
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Box& work = sheet.Add<Box>("work");
  Label& name = work.Add<Label>("name");
  Bar& progress = work.Add<Bar>("progress");
  BuyButton& finish = sheet.Add<BuyButton>("finish");
  // Groups the icon, the words and the shop button, so that one SetShown call removes the offer as
  // a whole.
  Box& more = sheet.Add<Box>("more");
  Icon& icon = more.Add<Icon>("icon");
  Box& words = more.Add<Box>("words");
  Label& question = words.Add<Label>("question");
  Label& free = words.Add<Label>("free");
  TextButton& shop = more.Add<TextButton>("shop");
  TextButton& close = AddCross(sheet);

  NotEnoughBuildersPopup();
  // Fills everything, including the work, and is meant for opening; ticks call FillWork alone.
  void Fill(const BuildersUIModel& model);
  /// How far they are.
  void FillWork(const BuildZoneWidgetModel& zone);

 protected:
  void GainFocusInternal() override;

 private:
  Inject<Texts> _texts;
};

// IBuildRefreshMenu brings the news of finished zones, by which the popup closes without the
// player's doing.
class NotEnoughBuildersPopupController final
    : public AmbervineMenuController<NotEnoughBuildersPopup>,
      public INotEnoughBuildersPopup,
      public IBuildRefreshMenu {
 public:
  void Show() override;
  void Hide() override;
  // The type isn't looked at; the zone's id decides.
  void OnZoneBuildFinished(const std::string& zoneId, const std::string& type) override;

 protected:
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  // Empty until Show first finds a busy builder, and kept after hiding.
  std::string _zoneId;  // that is finished first
  Inject<IShopMenu> _shop;
  Inject<ZonesUIModelService> _zones;
  Inject<world::IBuildersService> _builders;
};

/// Leads to where gems come from.
class NotEnoughGemsPopup final : public AmbervineMenu {
 public:
  Box& shade = Add<Box>("shade");
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  TextButton& shop = sheet.Add<TextButton>("shop");
  TextButton& close = AddCross(sheet);

  NotEnoughGemsPopup();
  void Fill();

 private:
  Inject<Texts> _texts;
};

// Needs no ticks, since its contents don't change while it is open.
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
