/*
 * Shows what a zone or a research still needs and takes the player to where he gets it. The routes
 * by zone and by investigation fetch the needs and end in ShowMenuNeeds, except that LeadTo skips
 * the menu for a single need. Each box keeps its own need, which its go button hands to GoTo.
 */
#include "ui/zones/build/requirements_menu.h"

#include "engine/texts/texts.h"
#include "ui/kit/text_lines.h"
#include "ui/navigation/navigation_service.h"
#include "ui/zones/models/need_texts.h"
#include "zones/energy/energy_system.h"

namespace ambervine::ui {

void GoTo(NavigationService& navigation, const RequirementsInfoUIModel& need) {
  if (!need.HasWay()) return;
  navigation.Navigate(need.OwnerId, need.RequiredId, NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                      need.RequiredRawType);
}

void NeedBox::Fill(const RequirementsInfoUIModel& need, const Energy& city) {
  // Kept because the go listener asks for it on a press, long after this call.
  _need = need;
  NeedTexts texts(*_texts, need);
  bool isEnergy = need.RequirementType == eZoneRequirementType::ENERGY;
  picture.picture = texts.icon;
  name.text = texts.name;
  detail.text = texts.detail;
  // An energy need shows the city's supply in place of the detail.
  detail.SetShown(!isEnergy && !texts.detail.empty());
  supply.SetShown(isEnergy);
  more.text = "+" + std::to_string(need.ExtraRequiredEnergy);
  // 30 used of 40 gives 0.75; without the casts the integer division would give 0. A total of 0
  // yields an empty bar instead of a division by zero.
  energy.value =
      city.total > 0 ? static_cast<float>(city.used) / static_cast<float>(city.total) : 0;
  energy.caption.text =
      std::to_string(city.used) + OfWhole("honeyPale", std::to_string(city.total));
  FillWay(go, *_texts, {need});
}

RequirementsMenu::RequirementsMenu() {
  _showHeader = _showHeaderEnergy = true;
}

void RequirementsMenu::Fill(const RequirementsUIModelService::Requirements& models,
                            const NeedBox::Energy& city) {
  title.text = _texts->Get("UI_FIRST_YOU_NEED", "UI");
  needs.Fill(models, city);
}

void RequirementsMenuController::InitializeInternal() {
  menu->needs.onMade = [this](NeedBox& box) {
    // Takes the need at the time of the press, so a box that has been filled again leads to its
    // current one.
    Listen(box.go, [this, &box] { GoTo(*_navigation, box.Need()); });
  };
}

Tween RequirementsMenuController::ShowMenuZone(const std::string& zoneId) {
  return ShowMenuNeeds(_requirements->GetRequirementsInfoUIModel(zoneId));
}

void RequirementsMenuController::LeadToNeedsOf(const std::string& zoneId) {
  LeadTo(_requirements->GetRequirementsInfoUIModel(zoneId));
}

void RequirementsMenuController::LeadTo(const RequirementsUIModelService::Requirements& needs) {
  // One need leads straight there, several open the menu, and an empty list does nothing.
  if (needs.size() == 1) {
    GoTo(*_navigation, needs.front());
  } else if (!needs.empty()) {
    ShowMenuNeeds(needs);
  }
}

Tween RequirementsMenuController::ShowMenuInvestigation(const std::string& investigationId) {
  return ShowMenuNeeds(_requirements->GetInvestigationsRequirementsInfoModel(investigationId));
}

Tween RequirementsMenuController::ShowMenuNeeds(
    const RequirementsUIModelService::Requirements& needs) {
  // The energy is read once per opening, and all boxes share these figures.
  menu->Fill(needs, {.used = _energy->UsedEnergy(), .total = _energy->TotalEnergy()});
  return ShowMenu();
}

}  // namespace ambervine::ui
