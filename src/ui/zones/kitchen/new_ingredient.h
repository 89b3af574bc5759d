/*
 * Declares the menu that presents a new ingredient, the model that it shows and the service that
 * builds it. The controller is opened with an ingredient's id, has the service turn it into a
 * model and passes that to the menu. The menu only displays the model; the lookups of crops, zones
 * and suppliers are all in the service.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"

namespace ambervine {
class Texts;
}
namespace ambervine::zones {
class ISuppliersSystem;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class ChooseCropUIService;
class UICameraService;
class UIIconService;
class UIItemsService;
class ZonesUIModelService;

/// An ingredient, and the zone that it comes from.
struct NewIngredientUIModel {
  std::string icon, name;
  // One or two lines on growing, or a single one on deliveries; the list is hidden when empty.
  std::vector<AttributeLine::Model> attributes;
  // The id is what the controller needs to move the camera; the icon and the name are only for
  // display.
  std::string zoneId, zoneIcon, zoneName;
};

class NewIngredientUIService final {
 public:
  /// What doesn't grow in the city comes from the suppliers.
  NewIngredientUIModel GetNewIngredientUIModel(const std::string& ingredientId) const;
  // Public because the controller needs it as well, to open the suppliers' menu for the right
  // zone.
  std::string SuppliersId() const;

 private:
  /// Empty when no patch can grow it.
  std::string PatchThatGrows(const std::string& ingredientId) const;

  Inject<ChooseCropUIService> _crops;
  Inject<Texts> _texts;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
  Inject<ZonesUIModelService> _models;
  Inject<zones::ISuppliersSystem> _suppliers;
  Inject<zones::IZonesSystem> _zones;
};

class NewIngredient final : public AmbervineMenu {
 public:
  // Widgets are added as the members are initialised, in order of declaration. A parent such as
  // sheet, place or buttons must therefore stand above what is added to it, and the shade comes
  // before the sheet.
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& name = sheet.Add<Label>("name");
  List<AttributeLine>& attributes = sheet.Add<List<AttributeLine>>("attributes");
  Box& place = sheet.Add<Box>("place");
  Icon& icon = place.Add<Icon>("icon");
  Label& where = place.Add<Label>("where");
  Box& buttons = sheet.Add<Box>("buttons");
  // Offered for each ingredient, even for one that grows in a patch.
  TextButton& suppliers = buttons.Add<TextButton>("suppliers");
  // Leads to the zone in the model, which is the suppliers' own when no patch grows the
  // ingredient.
  TextButton& go = buttons.Add<TextButton>("go");
  TextButton& close = AddCross(sheet);

  void Fill(const NewIngredientUIModel& model);

 private:
  Inject<Texts> _texts;
};

class NewIngredientMenuController final : public AmbervineMenuController<NewIngredient> {
 public:
  Tween ShowMenu(const std::string& ingredientId);

 protected:
  void SubscribeToEventsInternal() override;

 private:
  // Set by each ShowMenu, and used by the go button.
  std::string _zoneId;
  // Asked for by name, and opened with the id of the suppliers zone.
  Inject<IZoneScreen> _suppliers{"SuppliersMenu"};
  Inject<NewIngredientUIService> _models;
  Inject<UICameraService> _camera;
};

}  // namespace ambervine::ui
