/*
 * Puts ready models into the widgets of a zone's screen. The fills set content and visibility
 * together, so a later one can hide what an earlier one showed.
 */
#include "ui/zones/menu/zone_menu.h"

#include "engine/texts/texts.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

std::string ZoneMenu::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

void ZoneMenu::Fill(const ZoneExpandUIModel& model, eZoneInfoState shown) {
  FillHead(model);
  level.Fill(model, shown);
}

void ZoneMenu::FillImprovements(const std::vector<ZoneImprovementUIModel>& models,
                                const SelectedImprovementUIModel& selected, bool isBuilding) {
  heading.text = Text("UI_IMPROVEMENTS");
  heading.SetShown(!models.empty());
  improvements.Fill(models, selected.id);
  improvements.SetShown(!models.empty() && !isBuilding);
  wait.text = Text("UI_IMPROVEMENTS_WAIT");
  wait.SetShown(!models.empty() && isBuilding);
  // During building a default model, with no id and the state HIDDEN, replaces the selection.
  detail.Fill(isBuilding ? SelectedImprovementUIModel() : selected);
}

void ZoneMenu::FillProducts(const std::vector<DishModel>& models, const std::string& selectedId,
                            const std::optional<StationGoodsModel>& stock) {
  shelf.SetShown(!models.empty());
  dishes.Fill(models, selectedId);
  goods.SetShown(stock.has_value());
  // Read only when there is a stock, as an empty optional must not be dereferenced.
  if (stock) goods.Fill(*stock);
}

void ZoneMenu::FillStaffDoor(const std::string& sign, bool hasFreePlace) {
  staff.SetShown(!sign.empty());
  staff.SetBadge(hasFreePlace ? -1 : 0);
  staff.Set(sign, Text("UI_STAFF"));
}

void ZoneMenu::PreHide() {
  // The controller ends its level steps on this signal, so it has to come before the base class
  // hides the menu.
  onLeave.Notify();
  bubble.HideInstantly();
  ZoneSheetMenu::PreHide();
}

}  // namespace ambervine::ui
