/*
 * Runs the game's screens: it builds their controllers, ticks them, and reacts as menus come and
 * go with sounds, the header and events. Each frame it also tells the mark board what the menus
 * hide, closes a top menu that blocks a guide and, if the view is watched, greys what can't be
 * pressed. `AddMenu` only stores makers; the controllers exist from `InitializeInternal` to
 * `DisposeInternal`. `_isInitialized` keeps the show and hide callbacks from touching the header
 * outside that time.
 */
#include "ui/system/ambervine_ui_system.h"

#include <algorithm>
#include <utility>

#include "core/audio/sound_service.h"
#include "engine/objects/scenes.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/mark_board.h"
#include "engine/view/view.h"
#include "liveops/ads/videos_system.h"
#include "shell/game/game_root.h"
#include "tutorial/tutorial_ports.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/input/filtered_input_module.h"
#include "ui/input/key_steps.h"
#include "ui/kit/draggable_button.h"
#include "ui/listeners/ui_events_listener.h"
#include "ui/news/notifications_service.h"
#include "ui/popups/generic_popups.h"
#include "world/camera/camera_service.h"

namespace ambervine::ui {

namespace {

/// What the menu covers, if the town is to be seen beside that. One goes on with it there.
const Widget* FindSheetBeside(const Menu& menu) {
  const auto* one = dynamic_cast<const AmbervineMenu*>(&menu);
  return one && one->IsWide() && one->StandsAlone() ? one->PartOfWindow() : nullptr;
}

}  // namespace

AmbervineUISystem& AmbervineUISystem::AddTo(Scene& scene) {
  auto& system = scene.Create("UI").Add<AmbervineUISystem>();
  system._header = scene.Create("Header").Add<AmbervineHeader>();
  system.SetMainMenu(AddScreen<AmbervineMainMenu>(scene, "MainMenu"));
  scene.Services().Instance<AmbervineUISystem, UISystem, IUIMainMenuService>(system);
  scene.Services().Role<AmbervineUISystem, core::IGameService>("ui");
  scene.Services().Single<UIEventsListener, UIEventsListener, IButtonEventsListener>();
  return system;
}

AmbervineMainMenu* AmbervineUISystem::MainMenu() const {
  return dynamic_cast<AmbervineMainMenu*>(_mainMenu.Get());
}

void AmbervineUISystem::InitializeInternal() {
  _controllers.clear();
  // The makers run only here, so a screen added later has no controller in the list until the next
  // initialization. The order of `AddMenu` calls is also the order of ticks.
  for (const auto& make : _makers) {
    _controllers.push_back(&make(Object().GetScene().Services()));
    _controllers.back()->Initialize();
  }
  if (_header) _header->Initialize();
  _notices->Initialize();
  _view->Marks().isMenuOpen = true;  // nothing calls the player before the game runs
  _isInitialized = true;
  _salaries->SetPopupVisibility(false);
}

void AmbervineUISystem::DisposeInternal() {
  // Cleared first, so that a hide which ends during the disposal leaves `OnMenuHideFinished`
  // early. `_makers` is kept, and from it the list can be built again.
  _isInitialized = false;
  _view->Marks().isMenuOpen = false;
  _view->Marks().covered.clear();
  _salaries->SetPopupVisibility(false);
  for (AmbervineMenuControllerBase* controller : _controllers) controller->Dispose();
  _controllers.clear();
}

void AmbervineUISystem::TickInternal(float deltaTime) {
  for (AmbervineMenuControllerBase* controller : _controllers) controller->Tick(deltaTime);
  _notices->Tick(deltaTime);
  MarkBoard& marks = _view->Marks();
  marks.isMenuOpen = _scenes->IsLoaded("Splash");
  marks.covered.clear();
  if (_header) marks.covered.push_back(_header->top.GetRect(_view->Size()));
  for (const Ref<Menu>& menu : MenusStack()) {
    const Widget* sheet = FindSheetBeside(*menu);
    // One menu without a sheet beside the town is enough to count as open. If all of them have
    // one, only their rectangles are covered and the rest of the town keeps its marks.
    marks.isMenuOpen |= !sheet;
    if (sheet) marks.covered.push_back(sheet->GetRect(_view->Size()));
  }
  // Looked up after the controllers' ticks, which may have opened or closed something.
  auto* top = dynamic_cast<AmbervineMenu*>(TopMostMenu());
  if (top && IsInTheWay(*top)) HideTopMostMenu();
  if (_view->isWatched) ShowWhatCanBePressed();
}

void AmbervineUISystem::ShowWhatCanBePressed() {
  const std::string& wanted = _touches->ClickableObject();
  const bool isLesson = !wanted.empty() && _tutorials->IsAnyTutorialRunning();
  // Leaving before the old greys are cleared keeps them as they were, so they don't flicker during
  // the move.
  if (isLesson && !_touches->IsClickable(wanted)) return;  // nothing is, while a menu moves
  // The list is emptied as it is read. A widget may have gone since the last frame, hence the
  // check.
  for (const Ref<Widget>& widget : std::exchange(_greyed, {})) {
    if (widget) widget->looksDisabled = false;
  }
  const bool isSpeech = _dialog && _dialog->TakesAllTaps();
  if (!isLesson && !isSpeech) return;
  auto grey = [&](Widget& widget) {
    // While someone speaks everything is greyed, without asking what the guide allows.
    if (!isSpeech && _touches->IsClickable(widget.Object())) return;
    widget.looksDisabled = true;
    _greyed.emplace_back(widget);
  };
  auto menus = MenusStack();
  // The main menu is added by hand and may be null, which the loop skips.
  menus.push_back(_mainMenu);
  for (const Ref<Menu>& menu : menus) {
    if (!menu) continue;
    for (const auto& button : menu->Object().GetAllInChildren<Button>()) {
      if (button->animatesOnClick) grey(*button);
    }
    for (const auto& tool : menu->Object().GetAllInChildren<DraggableButton>()) grey(*tool);
  }
}

bool AmbervineUISystem::IsInTheWay(const AmbervineMenu& menu) const {
  if (!menu.GivesWay() || !menu.IsVisible() || menu.IsTransitioning() ||
      _touches->ClickableObject().empty()) {
    return false;
  }
  // One button that can be clicked is enough to keep the menu open. A menu without buttons counts
  // as in the way, since `none_of` is true for an empty list.
  return std::ranges::none_of(menu.Object().GetAllInChildren<Button>(), [this](const auto& button) {
    return _touches->IsClickable(button->Object());
  });
}

AmbervineMenuControllerBase* AmbervineUISystem::ControllerOf(const Menu& menu) const {
  for (AmbervineMenuControllerBase* controller : _controllers) {
    if (controller->Controls(menu)) return controller;
  }
  return nullptr;
}

Ref<IParticlesReceiverWidget> AmbervineUISystem::TryGetParticlesReceiverWidget(
    eParticleEffectType type) const {
  Menu* top = TopMostMenu();
  if (!top) return nullptr;
  for (const auto& receiver : top->Object().GetAllInChildren<IParticlesReceiverWidget>()) {
    if (receiver->ParticleType() == type) return receiver;
  }
  return nullptr;
}

std::vector<Ref<IParticlesAttributeReceiverWidget>>
AmbervineUISystem::TryGetParticlesAttributeReceiverWidgets(const std::string& id,
                                                           const std::string& family) const {
  Menu* top = TopMostMenu();
  if (!top) return {};
  auto receivers = top->Object().GetAllInChildren<IParticlesAttributeReceiverWidget>();
  // Drops what matches neither the id nor the family. Asked for id "a" and family "f", a receiver
  // "b" of "f" stays and a "b" of "g" goes; with an empty family both go.
  std::erase_if(receivers, [&](const auto& each) {
    return each->AttributeID() != id && (family.empty() || each->AttributeFamily() != family);
  });
  return receivers;
}

Routine AmbervineUISystem::HideTopMostMenuAsync() {
  Menu* top = TopMostMenu();
  if (!top) co_return;
  // A menu that must be answered isn't hidden. The tween is then empty, and the routine still
  // waits for one step of 0.1 seconds.
  Tween hide = top->MustBeAnswered() ? Tween() : HideMenu(*top);
  do {
    co_await RealSeconds(0.1);
  } while (hide.IsActive());
}

void AmbervineUISystem::RefreshHeader() {
  if (_header) _header->Refresh();
}

void AmbervineUISystem::ShowHeader() {
  if (_header) _header->Show(true, true, true);
}

void AmbervineUISystem::RefreshHeaderVisibility(const AmbervineMenu& menu) {
  if (menu.IgnoreHeader() || !_header) return;
  if (menu.ShowHeader()) {
    _header->Show(menu.ShowHeaderWater(), menu.ShowHeaderEnergy(), menu.ShowHeaderWarehouse());
  } else {
    _header->Hide();
  }
}

// Goes from the top down. With a popup over sheet A over sheet B, the popup and A stay visible, as
// a popup doesn't stand alone; A does, so B is covered.
void AmbervineUISystem::RefreshCoveredMenus() const {
  bool isCovered = false;
  auto open = MenusStack();
  for (auto menu = open.rbegin(); menu != open.rend(); ++menu) {
    auto* one = dynamic_cast<AmbervineMenu*>(menu->Get());
    if (!one) continue;
    one->SetCovered(isCovered);
    isCovered |= one->StandsAlone();
  }
}

void AmbervineUISystem::Play(const std::string& sound) {
  if (!sound.empty()) _sounds->PlaySound(sound);
}

void AmbervineUISystem::OnMenuHideStarted(Menu& menu) {
  RefreshCoveredMenus();
  if (const auto* hidden = dynamic_cast<AmbervineMenu*>(&menu)) Play(hidden->SoundOfHide());
}

void AmbervineUISystem::OnMenuShowStarted(Menu& menu) {
  if (_camera) _camera->EndSwipe();
  auto* shown = dynamic_cast<AmbervineMenu*>(&menu);
  if (!shown) return;
  Play(shown->SoundOfShow());
  if (_isInitialized) RefreshHeaderVisibility(*shown);
}

void AmbervineUISystem::OnMenuShowFinished(Menu& menu) {
  _events->OnMenuOpen(menu.Object().Name());
}

void AmbervineUISystem::OnMenuHideFinished(Menu& menu) {
  _events->OnMenuClosed(menu.Object().Name());
  // If the salaries show a popup now, the header stays as it is and no video is asked for.
  if (!_isInitialized || _salaries->TryShowUnpaymentPopupsFlow({})) return;
  if (auto* top = dynamic_cast<AmbervineMenu*>(TopMostMenu())) {
    RefreshHeaderVisibility(*top);
  } else if (_header) {
    _header->Show(true, true, true);
    // Undoes the lift that the last screen gave the header.
    _header->ResetSortingLayer();
  }
  // The video may come only when no screen is left and the main menu can be seen.
  if (!TopMostMenu() && _mainMenu && _mainMenu->IsVisible()) {
    _videos->WatchInterstitial("MAIN_MENU", {});
  }
}

/// Whoever wants to close what closes by itself doesn't want to leave the game.
void AmbervineUISystem::ShowCloseGamePopup() {
  constexpr float kRest = 0.5f;  // seconds
  const bool hasJustClosed = _mainMenu->VisibleElapsedTime() < kRest;
  if (hasJustClosed || MainMenu()->IsShowingEffect()) return;
  // `LetGo` is called only when no lesson runs, and if it returns true, the key press is used up
  // by that.
  if (_tutorials->IsAnyTutorialRunning() || (_keys && _keys->LetGo())) return;
  auto text = [this](const char* key) { return _texts->Get(key, "UI"); };
  _question->ShowMenu(text("UI_QUIT_TITLE"), text("UI_QUIT_DESC"), text("UI_YES"), text("UI_NO"),
                      [this] {
                        // The save must be asked for before the view closes.
                        _game->SaveSoon();
                        _view->Close();
                      });
}

}  // namespace ambervine::ui
