#pragma once

#include <optional>
#include <string>
#include <vector>

#include "ui/kit/scroll_row.h"
#include "ui/zones/amounts/amount_menus.h"
#include "ui/zones/menu/improvement_widgets.h"
#include "ui/zones/menu/level_panel.h"
#include "ui/zones/products/dish_button.h"
#include "ui/zones/products/goods_panel.h"
#include "ui/zones/zone_sheet_menu.h"

namespace ambervine::ui {

/// The screen of a zone that is built: what it makes, its level and its improvements.
class ZoneMenu final : public ZoneSheetMenu {
 public:
  ScrollWidgetsDisplayer<DishButton>& shelf =
      sheet.Add<ScrollWidgetsDisplayer<DishButton>>("shelf");
  List<DishButton>& dishes = shelf.list;
  GoodsPanel& goods = sheet.Add<GoodsPanel>("goods");
  LevelPanel& level = sheet.Add<LevelPanel>("level");
  Label& heading = sheet.Add<Label>("heading");
  List<ImprovementButton>& improvements = sheet.Add<List<ImprovementButton>>("improvements");
  Label& wait = sheet.Add<Label>("wait");
  ImprovementDetail& detail = sheet.Add<ImprovementDetail>("detail");
  Box& doors = sheet.Add<Box>("doors");  // they lead to other screens
  BadgeButton& staff = doors.Add<BadgeButton>("staff");
  BadgeButton& restock = doors.Add<BadgeButton>("restock");  // see `RestockDoor`
  TextButton& close = AddCross(sheet);
  RecipeBubble& bubble = Add<RecipeBubble>("bubble");

  Signal<> onLeave;  // before it hides

  void Fill(const ZoneExpandUIModel& model, eZoneInfoState shown);
  /// They wait while the zone is being built.
  void FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                        const SelectedImprovementUIModel& selected, bool isBuilding);
  /// Those of a station: it cooks to order, or keeps a stock.
  void FillProducts(const std::vector<DishModel>& models, const std::string& selectedId,
                    const std::optional<StationGoodsModel>& stock);
  /// `sign` is the picture of those who work there. Without one the button is hidden.
  void FillStaffDoor(const std::string& sign, bool hasFreePlace);

 protected:
  void PreHide() override;

 private:
  std::string Text(const char* key) const;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
