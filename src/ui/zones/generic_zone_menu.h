#pragma once

#include "ui/zones/build/build_menus.h"

namespace ambervine::ui {

/// For a zone that is built: its figures, and its next level.
class GenericZoneMenu final : public BuildCardMenu {
 public:
  List<AttributeLine>& attributes = sheet.Add<List<AttributeLine>>("attributes");
  BuildCard& card = sheet.Add<BuildCard>("card");
  TextButton& close = sheet.Add<TextButton>("close");
  GenericZoneMenu();
  BuildCard& Card() override { return card; }
  void FillAttributes(const ZoneAttributesUIModelsService::Attributes& models);
};

/// Opens a level that is finished as soon as the player comes to see it.
class GenericZoneMenuController final : public BuildCardMenuController<GenericZoneMenu> {
 protected:
  void Refresh() override;

 private:
  Inject<ZoneAttributesUIModelsService> _attributes;
};

}  // namespace ambervine::ui
