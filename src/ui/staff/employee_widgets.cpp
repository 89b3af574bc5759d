/*
 * Puts the staff models into widgets, namely the large card, the line in a list and the chips for
 * place and salary, and draws the star of a rarity. The Fill methods also set again what they hide
 * or dress, so a widget can be filled anew for another person.
 */
#include "ui/staff/employee_widgets.h"

#include <cmath>
#include <numbers>

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

void ShowPlace(FactChip& chip, const EmployeeUIModel& model) {
  chip.Set(model.zoneIcon, model.zoneName);
  // Having no work is what stands out; somebody with a place gets the plain look.
  chip.Wear(model.IsAssigned() ? "" : "GoodChip");
}

void ShowSalary(FactChip& chip, const std::string& salary) {
  chip.Set("purse", salary);
  chip.SetShown(!salary.empty());
}

void EmployeeCard::Fill(const EmployeeUIModel& model, const char* face) {
  stage.Wear(RarityLook("Stage", model.rarity));
  portrait.Set(model.look);
  portrait.SetFace(face);
  ShowRarity(rarity, model.rarity, *_texts);
  name.text = model.name;
  traits.Fill(model.traits);
  ShowPlace(place, model);
  salary.Set("purse", core::StringExtensions::Fill(_texts->Get("UI_SALARY", "UI"), model.salary));
  salary.SetShown(!model.salary.empty());
}

void RarityStarWidget::DrawContent(Painter& painter, const Rect& rect) const {
  constexpr int kPoints = 5;
  constexpr float kInside = 0.5f;  // of the way to a point
  auto at = [&](int half, float reach) {
    float angle = static_cast<float>(half) * std::numbers::pi_v<float> / kPoints;
    return rect.Center() + Vector2(std::sin(angle), -std::cos(angle)) * (reach * rect.size.y / 2);
  };
  // Five kites, one for each point, with corners at the centre, a notch, the tip and the next
  // notch. Angles go in steps of 36 degrees: for point 2 the notches lie at 36 and 108 degrees and
  // the tip at 72.
  for (int point = 0; point < 2 * kPoints; point += 2) {
    Vector2 arm[] = {rect.Center(), at(point - 1, kInside), at(point, 1), at(point + 1, kInside)};
    painter.FillShape(arm, _color);
  }
}

void PersonRow::Fill(const EmployeeUIModel& model) {
  _employeeId = model.id;
  portrait.Set(model.look);
  portrait.Wear(RarityLook("Stage", model.rarity));
  name.text = model.name;
  traits.Fill(model.traits);
  ShowPlace(place, model);
  ShowSalary(salary, model.salary);
  assign.Set("", _texts->Get(model.IsAssigned() ? "UI_CHANGE" : "UI_ASSIGN", "UI"));
  assign.Wear(model.IsAssigned() ? "PaleButton" : "");
  assign.SetShown(true);
}

void PersonRow::FillHired(const HiredEmployeeUIModel& model) {
  // Must come first, as Fill sets the signed salary and shows the button, and both are replaced
  // below.
  Fill(model);
  ShowSalary(salary, model.plainSalary);
  assign.SetShown(false);
}

}  // namespace ambervine::ui
