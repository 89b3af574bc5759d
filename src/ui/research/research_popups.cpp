#include "ui/research/research_popups.h"

#include "core/formatting/number_text.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "ui/navigation/navigation_service.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/zones/build/requirements_menu.h"
#include "ui/zones/models/need_texts.h"

namespace ambervine::ui {

namespace {

/// The bonus stands out from the description.
std::string Describe(const InnovationModel& model, const std::string& highlight) {
  std::string text = model.unformattedDescription;
  std::size_t begin = text.find('{'), end = text.rfind('}');
  if (begin == std::string::npos || end == std::string::npos || end <= begin + 1) return text;
  text.insert(end + 1, "</color>").insert(begin, "<color=" + highlight + ">");
  return core::FillNumber(text, model.bonus);
}

std::string Highlighted(const std::string& figure) {
  return "<color=UI_STAT_PRODUCE_MONEY>" + figure + "</color>";
}

}  // namespace

ResearchPopup::ResearchPopup() {
  _showHeader = true;
}

void InnovationMenu::Fill(const InnovationModel& model) {
  using enum eInvestigationStates;
  eInvestigationStates now = model.investigation.state;
  bool isRunning = !model.remainingTime.empty();
  picture.picture = model.investigation.icon;
  picture.state = now == CLAIMED ? State::Done : now == LOCKED ? State::Locked : State::None;
  text.state = picture.state;
  title.text = model.investigation.name;
  text.text = Describe(model, now == CLAIMED  ? "RESEARCH_BONUS_DONE"
                              : now == LOCKED ? "RESEARCH_BONUS_LOCKED"
                                              : "RESEARCH_BONUS");
  if (!model.dish.empty()) text.text += " " + model.dish;
  buy.SetPrice(_texts->Get("UI_RESEARCH", "UI"), model.cost);
  buy.state = model.canStart ? State::None : State::Disabled;
  buy.SetShown(now == DEFAULT && !isRunning);
  note.text = model.note;
  note.SetShown(buy.IsShown());
  FillNeeds(need, *_texts, model.needs);
  if (now != LOCKED) need.SetShown(false);
  done.text = isRunning ? model.remainingTime : _texts->Get("UI_RESEARCHED", "UI");
  done.SetShown(now == CLAIMED || isRunning);
  const bool isSum =
      now != CLAIMED && !isRunning && !model.attributes.empty() && model.attributes[0].Value != 0;
  sum.SetShown(isSum);
  if (!isSum) return;
  const AttributeUIModel& all = model.attributes[0];
  sum.Fill({.picture = all.Icon,
            .name = _texts->Get("UI_IN_ALL", "UI"),
            .value = all.FormattedValue,
            .change = "› " + all.NextFormattedValue});
}

void QualityMenu::Fill(const QualityInfoModel& model) {
  auto word = [this](const char* key) { return _texts->Get(key, "UI"); };
  const QualityModel& quality = model.quality;
  bool isOpen = !quality.isLocked;
  bool canGrow = isOpen && !model.IsMaxed();
  picture.picture = quality.icon;
  picture.state = isOpen ? State::None : State::Locked;
  title.text = quality.name;
  stars.Set(quality.stars, quality.maxStars);
  stars.SetShown(isOpen);
  text.text = model.remainingTime.empty() ? model.description : model.remainingTime;
  std::vector<AttributeLine::Model> lines = {
      {"coin", word("UI_UNIT"), Highlighted(quality.price)},
      {"star", word("UI_STAR_BONUS"), Highlighted(model.starBonus)},
      {"clock", word("UI_SPEED"), Highlighted(model.productionTime)}};
  attributes.Fill(lines);
  attributes.SetShown(isOpen);

  bool hasSold = model.sold >= model.soldNeeded;
  sales.SetShown(canGrow);
  sold.value = hasSold ? 1 : static_cast<float>(model.sold) / static_cast<float>(model.soldNeeded);
  sold.Wear(hasSold ? "GreenBar" : "");
  sold.caption.text = core::StringExtensions::Fill(word("UI_SOLD"), std::to_string(model.sold),
                                                   std::to_string(model.soldNeeded));
  next.Set("star", std::to_string(quality.stars + 1));
  improve.SetPrice(word("UI_IMPROVE"), model.cost);
  improve.state = model.canLevelUp ? State::None : State::Disabled;
  improve.SetShown(canGrow && model.remainingTime.empty());
  note.text = model.note;
  note.SetShown(canGrow && !model.note.empty());
  FillNeeds(need, *_texts, model.needs);
}

void ResearchNeededMenu::Fill(const InvestigationNeededModel& model) {
  picture.picture = model.need.Icon;
  title.text = model.title;
  text.text = model.description;
  need.Set(model.need.Icon, model.need.Name, _texts->Get("UI_GO", "UI"));
}

// What they do

Tween InnovationMenuController::ShowMenu(const std::string& researchId) {
  _id = researchId;
  Refresh();
  return AmbervineMenuController::ShowMenu();
}

void InnovationMenuController::Refresh() {
  if (auto model = _models->GetInvestigationInnovationUIModel(_id)) menu->Fill(*model);
}

void InnovationMenuController::SubscribeToEventsInternal() {
  Listen(menu->buy, [this] {
    _service->StartInvestigation(_id);
    Refresh();
  });
  Listen(menu->need.go, [this] { Go(); });
}

void InnovationMenuController::Go() {
  auto model = _models->GetInvestigationInnovationUIModel(_id);
  if (model) _requirements->LeadTo(model->needs);
}

Tween QualityMenuController::Show(const std::string& researchId) {
  _id = researchId;
  Refresh();
  return ShowMenu();
}

void QualityMenuController::Refresh() {
  if (auto model = _models->GetInvestigationQualityPopupUIModel(_id)) menu->Fill(*model);
}

void QualityMenuController::SubscribeToEventsInternal() {
  Listen(menu->improve, [this] {
    _service->ImproveInvestigationQuality(_id);
    Refresh();
  });
  Listen(menu->need.go, [this] { Go(); });
}

void QualityMenuController::Go() {
  auto model = _models->GetInvestigationQualityPopupUIModel(_id);
  if (model) _requirements->LeadTo(model->needs);
}

Tween ResearchNeededMenuController::ShowMenu(const std::string& ownerId,
                                             const std::string& researchId) {
  auto model = _models->GetInvestigationNeededMenuUIModel(ownerId, researchId);
  if (!model) return {};
  _need = model->need;
  menu->Fill(*model);
  return AmbervineMenuController::ShowMenu();
}

void ResearchNeededMenuController::SubscribeToEventsInternal() {
  Listen(menu->need.go, [this] { GoTo(*_navigation, _need); });
}

}  // namespace ambervine::ui
