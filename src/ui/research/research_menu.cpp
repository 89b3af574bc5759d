#include "ui/research/research_menu.h"

#include "engine/base/log.h"
#include "engine/routines/routines.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/kit/rect_utils.h"
#include "ui/navigation/navigation_service.h"
#include "ui/news/notifications_service.h"
#include "ui/research/research_popups.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

namespace {

// Seconds.
constexpr double kOpening = 0.85;
constexpr double kTabSwitch = 0.25;
constexpr float kScrolling = 0.5f;

const char* NameOf(eInvestigationStates state) {
  constexpr const char* kNames[] = {"DEFAULT", "LOCKED", "CLAIMED"};
  return kNames[static_cast<int>(state)];
}

/// How many the player could begin now.
template <class GROUPS>
int CountOffers(const GROUPS& groups) {
  int count = 0;
  for (const auto& group : groups) {
    for (const auto& research : group.investigations) count += research.canBeImproved;
  }
  return count;
}

}  // namespace

void ResearchTile::Fill(const InvestigationModel& model) {
  _id = model.id;
  // Tutorials find it by this name.
  Object().SetName("Investigation_" + std::string(NameOf(model.state)) + "_State_" + model.id);
  state = model.state == eInvestigationStates::CLAIMED  ? State::Done
          : model.state == eInvestigationStates::LOCKED ? State::Locked
          : model.isRunning                             ? State::Selected
                                                        : State::None;
  icon.picture = model.icon;
  name.text = model.name;
  badge.text = "+";
  badge.SetShown(model.canBeImproved);
}

void RecipeTile::Fill(const QualityModel& model) {
  _id = model.id;
  state = model.isLocked ? State::Locked : model.isRunning ? State::Selected : State::None;
  icon.picture = model.icon;
  name.text = model.name;
  stars.Set(model.stars, model.maxStars);
  stars.SetShown(!model.isLocked);
  price.Set("coin", model.price);
  badge.text = "+";
  badge.SetShown(model.canBeImproved);
}

ResearchMenu::ResearchMenu() {
  _showHeader = _showHeaderEnergy = _showHeaderWater = _showHeaderWarehouse = true;
  innovationTab.Object().SetName("innovationTab");  // for scripts
  recipeTab.Object().SetName("recipeTab");
  _group.Add(innovationTab);
  _group.Add(recipeTab);
  _pages.Initialize({&innovations, &recipes});
  Listen(_group.onTabSelected, [this](int index) { _pages.OnSubMenuSelected(index, *_tweens); });
}

void ResearchMenu::Fill(const InvestigationsMenuModel& model) {
  title.text = _texts->Get("UI_RESEARCH", "UI");
  innovationTab.Set("bulb", _texts->Get("UI_INNOVATION", "UI"));
  recipeTab.Set("dish_nigiri_sake", _texts->Get("UI_RECIPE", "UI"));
  innovationTab.SetBadge(CountOffers(model.innovations));
  recipeTab.SetBadge(CountOffers(model.qualities));
  innovations.Fill(model.innovations);
  recipes.Fill(model.qualities);
}

void ResearchMenu::SelectTabInstantly(int index) {
  _group.SelectInstantly(index);
  _pages.SelectInstantly(index);
}

// What it does

template <class PAGE>
void ResearchMenuController::ListenTo(PAGE& page, bool isInnovation) {
  page.groups.onMade = [this, isInnovation](auto& group) {
    group.tiles.onMade = [this, isInnovation](auto& tile) {
      Listen(tile, [this, isInnovation, &tile] { Open(tile.ResearchId(), isInnovation); });
    };
  };
}

void ResearchMenuController::InitializeInternal() {
  ListenTo(menu->innovations, true);
  ListenTo(menu->recipes, false);
  AmbervineMainMenu& hud = *_uiSystem->MainMenu();
  hud.SetOpener("research", [this] { ShowMenu(); });
  hud.SetBadge("research", [this] {
    bool isBusy = _service->ThereAreInvestigationsInProgress();
    return isBusy ? 0 : _models->GetInvestigationsReadyToImproveAmount();
  });
  hud.SetProgress("research", [this]() -> std::optional<HudButton::Progress> {
    if (!_service->ThereAreInvestigationsInProgress()) return {};
    return HudButton::Progress{_service->GetCurrentInvestigationProgress()};
  });
  _navigation->SetGuide(
      NavigationConstants::TARGET_TYPE_RESEARCH,
      [this](const std::string& id) -> std::optional<Way> {
        std::string type = _service->GetInvestigationType(id);
        if (type.empty()) return {};
        return Way{[this, id, type] { return FocusOnInvestigation(id, type); }, *menu};
      });
}

void ResearchMenuController::SubscribeToEventsInternal() {
  Listen(menu->onMoneyUpdated, [this] { Refresh(); });
}

void ResearchMenuController::PreShow() {
  Refresh();
  DismissNotice();
  menu->SelectTabInstantly(0);
}

void ResearchMenuController::OnInvestigationFinished(const std::string&, const std::string&) {
  Refresh();
  DismissNotice();
}

/// That something is done, which the player sees here.
void ResearchMenuController::DismissNotice() {
  _notices->DismissAll([](const Notice& notice) { return notice.eventType == "Finished"; });
}

void ResearchMenuController::Refresh() {
  menu->Fill(_models->GetInvestigationsMenuUIModel());
}

void ResearchMenuController::Open(const std::string& researchId, bool isInnovation) {
  if (isInnovation) {
    _innovationMenu->ShowMenu(researchId);
  } else {
    _qualityMenu->Show(researchId);
  }
}

Routine ResearchMenuController::FocusOnInvestigation(std::string researchId, std::string type) {
  if (!menu->IsVisible()) {
    ShowMenu();
    co_await RealSeconds(kOpening);
  }
  bool isInnovation = type == ResearchMenu::kInnovation;
  if (!isInnovation && type != ResearchMenu::kQuality) {
    Log::Error("#INVESTIGATIONS# Trying to select unknown tab [" + type + "]!");
    co_return;
  }
  if (menu->GetCurrentTabId() != type) {
    menu->SelectTabInstantly(isInnovation ? 0 : 1);
    co_await RealSeconds(kTabSwitch);
  }
  Scroll& scroll = isInnovation ? menu->innovations.scroll : menu->recipes.scroll;
  const Widget* tile = menu->innovations.Find(researchId);
  if (!isInnovation) tile = menu->recipes.Find(researchId);
  if (tile && !UIRectUtils::IsInsideViewportVertically(*tile, scroll,
                                                       UIRectUtils::CheckMode::FullyInside)) {
    scroll.MoveToCenterOf(*tile, kScrolling);
    co_await RealSeconds(kScrolling);
  }
  Open(researchId, isInnovation);
}

}  // namespace ambervine::ui
