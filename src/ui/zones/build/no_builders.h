/*
 * Declares the popup for when all builders are busy, and its controller. The menu sets its fixed
 * looks in its constructor and the rest in Fill. The controller opens it through the
 * INotEnoughBuildersPopup interface, keeps it current by ticking, and closes it by itself.
 */
#pragma once

#include <string>

#include "shell/screens/ui_ports.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/drawing.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::world {
class IBuildersService;
}

namespace ambervine::ui {

class IShopMenu;
class ZonesUIModelService;
struct BuildersUIModel;

/// Nobody is free to build: what is finished first, and how to have more builders.
class NoBuilders final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  // Declared before its contents, since their initialisers add to it; the same goes for work, more
  // and words.
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Box& work = sheet.Add<Box>("work");
  Label& name = work.Add<Label>("name");
  Bar& progress = work.Add<Bar>("progress");
  FinishButton& finish = sheet.Add<FinishButton>("finish");
  // Groups the whole offer of more builders, so that Fill can show or hide it with one call.
  Box& more = sheet.Add<Box>("more");
  Icon& icon = more.Add<Icon>("icon");
  Box& words = more.Add<Box>("words");
  Label& question = words.Add<Label>("question");
  Label& free = words.Add<Label>("free");
  TextButton& shop = more.Add<TextButton>("shop");
  TextButton& close = AddCross(sheet);

  NoBuilders();
  void Fill(const BuildersUIModel& model);

 private:
  Inject<Texts> _texts;
};

/// Closes when somebody is free again.
class NotEnoughBuildersPopupController final : public AmbervineMenuController<NoBuilders>,
                                               public INotEnoughBuildersPopup {
 public:
  void Show() override;

 protected:
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  // False if there is no busy builder; the menu and the zone id then stay as they were. Show
  // depends on the result.
  bool Refresh();

  // The zone of the build on show, which finish completes.
  std::string _zoneId;
  Inject<IShopMenu> _shop;
  Inject<ZonesUIModelService> _models;
  Inject<world::IBuildersService> _builders;
};

}  // namespace ambervine::ui
