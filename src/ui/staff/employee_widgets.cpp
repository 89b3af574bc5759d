#include "ui/staff/employee_widgets.h"

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

std::string RarityLook(const char* kind, people::eEmployeeRarity rarity) {
  using enum people::eEmployeeRarity;
  switch (rarity) {
    case SPECIAL:
      return std::string(kind) + "Special";
    case EPIC:
      return std::string(kind) + "Epic";
    case LEGENDARY:
      return std::string(kind) + "Legendary";
    default:
      return std::string(kind) + "Common";
  }
}

void ShowRarity(Label& label, people::eEmployeeRarity rarity, const Texts& texts) {
  label.text = texts.Get("UI_RARITY_" + std::string(NameOf(rarity)), "UI");
  label.Wear(RarityLook("Rarity", rarity));
}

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
