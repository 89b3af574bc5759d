#include "ui/staff/employee_widgets.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

void ShowPlace(FactChip& chip, const EmployeeUIModel& model) {
  chip.Set(model.zoneIcon, model.zoneName);
  chip.Wear(model.IsAssigned() ? "" : "GoodChip");
}

void EmployeeCard::Fill(const EmployeeUIModel& model, const char* face) {
  stage.Wear(RarityLook("Stage", model.rarity));
  portrait.Set(model.look);
  portrait.SetFace(face);
  ShowRarity(rarity, model.rarity, *_texts);
  name.text = model.name;
  traits.Fill(model.traits);
  ShowPlace(place, model);
  salary.Set("👛", core::StringExtensions::Fill(_texts->Get("UI_SALARY", "UI"), model.salary));
}

void PersonRow::Fill(const EmployeeUIModel& model) {
  _employeeId = model.id;
  portrait.Set(model.look);
  portrait.Wear(RarityLook("Stage", model.rarity));
  name.text = model.name;
  traits.Fill(model.traits);
  ShowPlace(place, model);
  salary.Set("👛", model.salary);
  assign.Set("", _texts->Get(model.IsAssigned() ? "UI_CHANGE" : "UI_ASSIGN", "UI"));
  assign.Wear(model.IsAssigned() ? "PaleButton" : "");
  assign.SetShown(true);
}

void PersonRow::FillHired(const EmployeeUIModel& model) {
  Fill(model);
  assign.SetShown(false);
}

}  // namespace ambervine::ui
