#pragma once

#include <string>

#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

class NavigationService;
class ZonesUIModelService;

/// Nothing grows on a patch, as the player hasn't chosen anything.
class NoCropMenu final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  TextButton& seeds = sheet.Add<TextButton>("seeds");
  TextButton& close = AddCross(sheet);

  void Fill(std::string zoneIcon, std::string zoneName);

 private:
  Inject<Texts> _texts;
};

/// Leads to the patch. No screen opens it yet.
class NoCropMenuController final : public AmbervineMenuController<NoCropMenu> {
 public:
  Tween ShowMenu(const std::string& patchId);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  std::string _patchId;
  Inject<NavigationService> _navigation;
  Inject<ZonesUIModelService> _zones;
};

}  // namespace ambervine::ui
