#pragma once

#include <string>

#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/zones/models/requirements_ui_model_service.h"

namespace ambervine::ui {

class NavigationService;

/// Takes the player to where he gets what is missing.
void GoTo(NavigationService& navigation, const RequirementsInfoUIModel& need);

/// One thing that is missing, with the way there.
class NeedBox final : public Widget {
 public:
  Icon& picture = Add<Icon>("picture");
  Box& words = Add<Box>("words");
  Label& name = words.Add<Label>("name");
  Label& detail = words.Add<Label>("detail");
  Box& supply = words.Add<Box>("supply");
  Bar& energy = supply.Add<Bar>("energy");
  Label& more = supply.Add<Label>("more");
  TextButton& go = Add<TextButton>("go");

  struct Energy {
    int used = 0, total = 0;
  };
  void Fill(const RequirementsInfoUIModel& need, const Energy& city);
  const RequirementsInfoUIModel& Need() const { return _need; }

 private:
  RequirementsInfoUIModel _need;
  Inject<Texts> _texts;
};

/// Everything that a zone or a research still needs.
class RequirementsMenu final : public AmbervineMenu {
 public:
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  List<NeedBox>& needs = sheet.Add<List<NeedBox>>("needs");
  TextButton& close = AddCross(sheet);

  RequirementsMenu();
  void Fill(const RequirementsUIModelService::Requirements& models, const NeedBox::Energy& city);

 private:
  Inject<Texts> _texts;
};

class RequirementsMenuController final : public AmbervineMenuController<RequirementsMenu> {
 public:
  Tween ShowMenuZone(const std::string& zoneId);
  /// Takes the player to the one thing that is missing, or shows all of them.
  void LeadTo(const RequirementsUIModelService::Requirements& needs);
  void LeadToNeedsOf(const std::string& zoneId);
  Tween ShowMenuInvestigation(const std::string& investigationId);
  Tween ShowMenuNeeds(const RequirementsUIModelService::Requirements& needs);

 protected:
  void InitializeInternal() override;

 private:
  Inject<NavigationService> _navigation;
  Inject<RequirementsUIModelService> _requirements;
  Inject<zones::EnergySystem> _energy;
};

}  // namespace ambervine::ui
