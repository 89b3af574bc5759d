#pragma once

#include <string>

#include "ui/kit/buy_button.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/other_screens.h"
#include "ui/research/investigations_models.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine::ui {

class NavigationService;
class RequirementsMenuController;

/// What its popups have in common.
class ResearchPopup : public AmbervineMenu {
 public:
  BackgroundButton& shade = AddShade();
  Box& sheet = Add<Box>("sheet");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& title = sheet.Add<Label>("title");
  TextButton& close = AddCross(sheet);

 protected:
  ResearchPopup();
  Inject<Texts> _texts;
};

/// What an innovation brings, and its price, what it still needs, or that it is done.
class InnovationMenu final : public ResearchPopup {
 public:
  Label& text = sheet.Add<Label>("text");
  AttributeLine& sum = sheet.Add<AttributeLine>("sum");  // with what other research brings
  Label& note = sheet.Add<Label>("note");
  BuyButton& buy = sheet.Add<BuyButton>("buy");
  NeedLine& need = sheet.Add<NeedLine>("need");
  Label& done = sheet.Add<Label>("done");

  void Fill(const InnovationModel& model);
};

/// How good a dish is, and what its next star takes and brings.
class QualityMenu final : public ResearchPopup {
 public:
  Stars& stars = sheet.Add<Stars>("stars");
  Label& text = sheet.Add<Label>("text");
  List<AttributeLine>& attributes = sheet.Add<List<AttributeLine>>("attributes");
  Box& sales = sheet.Add<Box>("sales");
  Bar& sold = sales.Add<Bar>("sold");
  FactChip& next = sales.Add<FactChip>("next");
  Label& note = sheet.Add<Label>("note");
  BuyButton& improve = sheet.Add<BuyButton>("improve");
  NeedLine& need = sheet.Add<NeedLine>("need");

  void Fill(const QualityInfoModel& model);
};

/// A zone can't restock by itself before a research.
class ResearchNeededMenu final : public ResearchPopup {
 public:
  Label& text = sheet.Add<Label>("text");
  NeedLine& need = sheet.Add<NeedLine>("need");

  void Fill(const InvestigationNeededModel& model);
};

// Prices, sales and times go on while these are open.

class InnovationMenuController final : public AmbervineMenuController<InnovationMenu> {
 public:
  Tween ShowMenu(const std::string& researchId);

 protected:
  void SubscribeToEventsInternal() override;
  void TickInternal(float) override { Refresh(); }

 private:
  void Refresh();
  void Go();

  std::string _id;
  Inject<InvestigationsUIModelService> _models;
  Inject<UIInvestigationsService> _service;
  Inject<RequirementsMenuController> _requirements;
};

class QualityMenuController final : public AmbervineMenuController<QualityMenu> {
 public:
  Tween Show(const std::string& researchId);

 protected:
  void SubscribeToEventsInternal() override;
  void TickInternal(float) override { Refresh(); }

 private:
  void Refresh();
  void Go();

  std::string _id;
  Inject<InvestigationsUIModelService> _models;
  Inject<UIInvestigationsService> _service;
  Inject<RequirementsMenuController> _requirements;
};

class ResearchNeededMenuController final : public AmbervineMenuController<ResearchNeededMenu>,
                                           public IInvestigationNeededMenu {
 public:
  Tween ShowMenu(const std::string& ownerId, const std::string& researchId) override;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  RequirementsInfoUIModel _need;
  Inject<InvestigationsUIModelService> _models;
  Inject<NavigationService> _navigation;
};

}  // namespace ambervine::ui
