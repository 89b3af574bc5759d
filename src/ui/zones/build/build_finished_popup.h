/*
 * Declares the popup for a zone's new level and the controller that opens it. The menu holds
 * widgets and fills them from a model; the controller fetches that model by zone id and reacts to
 * the go button.
 */
#pragma once

#include <string>

#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

class NavigationService;
class ZonesUIModelService;
struct BuildZoneWidgetModel;

/// A zone has reached a level, and is worth a look.
class BuildFinished final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  // Has to be declared before the widgets below, as members are initialised in order and theirs
  // call sheet.Add.
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& name = sheet.Add<Label>("name");
  Box& levels = sheet.Add<Box>("levels");
  Label& before = levels.Add<Label>("before");
  Label& arrow = levels.Add<Label>("arrow");
  Label& now = levels.Add<Label>("now");
  TextButton& go = sheet.Add<TextButton>("go");
  TextButton& close = AddCross(sheet);

  void Fill(const BuildZoneWidgetModel& model);

 private:
  Inject<Texts> _texts;
};

class ZoneBuildingFinishedPopupController final : public AmbervineMenuController<BuildFinished> {
 public:
  // Hides the base's ShowMenu without arguments, so the body calls that one by its qualified name.
  Tween ShowMenu(const std::string& zoneId);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  // Set by ShowMenu and read when go is pressed.
  std::string _zoneId;
  Inject<NavigationService> _navigation;
  Inject<ZonesUIModelService> _models;
};

}  // namespace ambervine::ui
