/*
 * Declares the popup about a zone without staff, and the controller that fills it and answers its
 * button.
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

/// A zone waits for staff.
class StaffMissingPopup final : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  // Most of the parts below are added to the sheet, so it has to be declared before them.
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& name = sheet.Add<Label>("name");
  Label& text = sheet.Add<Label>("text");
  TextButton& assign = sheet.Add<TextButton>("assign");
  TextButton& close = AddCross(sheet);

  void Fill(std::string zoneIcon, std::string zoneName);

 private:
  Inject<Texts> _texts;
};

/// Leads to where somebody can be assigned.
class StaffMissingPopupController final : public AmbervineMenuController<StaffMissingPopup> {
 public:
  // Takes the zone's id, looks up its icon and name, and returns the tween of the showing.
  Tween ShowMenu(const std::string& zoneId);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  // Set by each ShowMenu and read when assign is clicked.
  std::string _zoneId;
  Inject<NavigationService> _navigation;
  Inject<ZonesUIModelService> _zones;
};

}  // namespace ambervine::ui
