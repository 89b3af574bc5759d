/*
 * Keeps the open menus in a stack, which decides who is drawn in front, has the focus and gets the
 * back key. Normally ShowMenu and HideMenu change the stack and lock the input at once, and return
 * a tween that plays the motion, calls the hooks and unlocks the input at its end. The stack is
 * thus ahead of what is seen. Openings are numbered, so that the late steps of a tween can tell
 * whether their menu was hidden since. When the last menu has gone, GiveFocus brings the main menu
 * back.
 */
#include "ui/menus/ui_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "engine/view/view.h"
#include "ui/input/filtered_input_module.h"
#include "ui/kit/button.h"
#include "ui/kit/safe_area_fitter.h"

namespace ambervine::ui {

namespace {
constexpr const char* kBackButton = "BackButton";

/// Over the menus may stand somebody who speaks, or a clip: there the key does what a click beside
/// them does.
bool GoOnOverMenus(const SceneObject& screens, const FilteredInputModule& touches) {
  Ref<Element> top = screens.GetScene().Services().Get<View>().ElementAt({1, 1});
  Ref<BackgroundButton> shade = top ? top->Object().Get<BackgroundButton>() : nullptr;
  // A shade inside a menu belongs to that menu, so false leaves the key to it. Any other one uses
  // up the key, even if it can't be clicked now.
  if (!shade || shade->Object().GetInParents<Menu>()) return false;
  if (touches.IsClickable(shade->Object())) shade->InvokeClick();
  return true;
}

/// A guide lets it be touched at any time.
bool IsFree(const Menu* menu, const FilteredInputModule& touches) {
  const auto& free = touches.clickableWithoutCallbackObjects;
  return menu && std::ranges::find(free, menu->Object().Name()) != free.end();
}

}  // namespace

void UISystem::Initialize() {
  _stack.clear();
  _openings.clear();
  _hasStarted = false;
  AdjustForNotch();
  InitializeInternal();
  if (!_mainMenu) return;
  _mainMenu->Initialize();
  _mainMenu->HideInstantly();
}

/// The header and the menus stand within the safe area, so nothing more has to be moved.
void UISystem::AdjustForNotch() {
  Log::Info(_safeArea->HasNotch() ? "#UI# Adjusting UI for notch device."
                                  : "#UI# Adjusting ui for non-notch device.");
  std::string place = SafeAreaFitter::ToText(_safeArea->Area().position);
  Log::Info("#UI# Applying header offset " + place);
  Log::Info("#UI# Applying menus offset " + place);
}

void UISystem::Dispose() {
  DisposeInternal();
  _stack.clear();
  _openings.clear();
}

void UISystem::Tick(float deltaTime) {
  Menu* top = TopMostMenu();
  if (_input->WasBackPressed() && !GoOnOverMenus(Object(), *_inputModule) &&
      (_inputModule->IsClickable(kBackButton) || IsFree(top, *_inputModule))) {
    if (top) {
      top->OnAndroidBackButtonClicked();
    } else {
      ShowCloseGamePopup();
    }
  }
  if (_mainMenu) _mainMenu->Tick(deltaTime);
  // Asked anew, since the back key may just have closed the menu that was on top.
  if (Menu* open = TopMostMenu()) open->Tick(deltaTime);
  TickInternal(deltaTime);
}

bool UISystem::IsOnStack(const Menu& menu) const {
  return std::ranges::any_of(_stack, [&](const Ref<Menu>& open) { return open.Get() == &menu; });
}

// The number is the key, not the menu: one opened as 5, hidden and opened again as 6 gives null
// for 5. The pointer holds only until _openings changes, so callers copy the menu out before they
// run call-backs.
UISystem::Opening* UISystem::FindOpening(int number) {
  auto found = std::ranges::find(_openings, number, &Opening::number);
  return found == _openings.end() || !found->menu ? nullptr : &*found;
}

void UISystem::Forget(const Menu& menu) {
  std::erase_if(_stack, [&](const Ref<Menu>& open) { return open.Get() == &menu; });
  std::erase_if(_openings, [&](const Opening& one) { return one.menu.Get() == &menu; });
  Log::Info("#UI# Removed menu " + menu.Object().Name() + " from the menus stack");
}

Tween UISystem::Refuse(std::string message, bool isError) {
  return _tweens->Sequence().SetTarget(&Object()).OnRealTime().Call(
      [message, isError] { isError ? Log::Error(message) : Log::Info(message); });
}

Tween UISystem::ShowMenu(Menu& menu) {
  if (IsOnStack(menu) && TopMostMenu() != &menu) return BringToFront(menu);
  if (IsOnStack(menu) || menu.IsVisible()) {
    return Refuse("#UI# Menu is already somewhere in the menus stack. It can't be shown again.",
                  false);
  }
  // A menu that is closing has left the stack already, so the tests of the stack don't find it.
  if (menu.IsTransitioning()) {
    return Refuse(
        "#UI# Menu is transitioning. The show commands will be ignored to not break the "
        "animations.",
        false);
  }
  // Taken before the push, as it decides the order: the first menu gets 100, one over it 101, the
  // next 102.
  Ref<Menu> previous = TopMostMenu();
  // At once, since another one may follow in the same frame.
  menu.ChangeSortOrder(previous ? previous->SortingOrder() + 1 : kInitialSortOrder);
  if (previous) previous->LoseFocus();
  _stack.push_back(menu);
  const int number = ++_lastOpening;
  _openings.push_back({number, menu, {}});
  Log::Info("#UI# Added menu " + menu.Object().Name() + " into the menus stack.");
  _inputModule->Lock();

  return _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Call([this, number, previous] {
        Opening* opening = FindOpening(number);
        if (!opening) return;
        if (previous) previous->LoseFocus();
        Ref<Menu> shown = opening->menu;
        shown->Object().SetActive(true);
        OnMenuShowStarted(*shown);
      })
      .Append(menu.Show())
      .Call([this, number] {
        // Before the look-up, so that the lock is released even if the menu was hidden in the
        // meantime.
        _inputModule->Unlock();
        Opening* opening = FindOpening(number);
        if (!opening) return;
        Ref<Menu> shown = opening->menu;
        opening->closeClicked = shown->onCloseButtonClicked.Subscribe(
            [this](Menu& clicked) { OnMenuCloseButtonClicked(clicked); });
        if (TopMostMenu() == shown.Get()) shown->GainFocus();
        OnMenuShowFinished(*shown);
      });
}

/// What has to be answered first stays over it.
Tween UISystem::BringToFront(Menu& menu) {
  // HideMenu takes menus off the stack, so the walk needs a copy. With four open and the lowest
  // asked for, the second and third go at once, as they aren't on top, and the fourth goes with
  // its motion; the call-back hangs on that last tween. If one that must be answered stays, the
  // lowest isn't reported as shown.
  std::vector<Ref<Menu>> open = _stack;
  auto above = std::ranges::find(open, &menu, &Ref<Menu>::Get);
  Tween hide = _tweens->Sequence().SetTarget(&Object()).OnRealTime();
  while (++above != open.end()) {
    if (*above && !(*above)->MustBeAnswered()) hide = HideMenu(**above);
  }
  return hide.Call([this, shown = Ref<Menu>(menu)] {
    if (shown && TopMostMenu() == shown.Get()) OnMenuShowFinished(*shown);
  });
}

Tween UISystem::HideMenu(Menu& menu) {
  if (!IsOnStack(menu)) {
    return Refuse("#UI# Menu " + menu.Object().Name() +
                      " is not on the menus stack. Ignoring the hide command.",
                  true);
  }
  if (menu.IsTransitioning() || TopMostMenu() != &menu) {
    HideAtOnce(menu);
    return _tweens->Sequence().SetTarget(&Object()).OnRealTime();
  }
  _inputModule->Lock();
  // From here on the menu below counts as the top one, though this one is still to be seen.
  Forget(menu);

  Ref<Menu> hidden = menu;
  return _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Call([this, hidden] {
        if (!hidden) return;
        hidden->LoseFocus();
        OnMenuHideStarted(*hidden);
      })
      .Append(menu.Hide())
      .Call([this, hidden] {
        if (hidden) {
          OnMenuHideFinished(*hidden);
          hidden->Object().SetActive(false);
        }
        _inputModule->Unlock();
        GiveFocus();
      });
}

void UISystem::HideAtOnce(Menu& menu) {
  if (!IsOnStack(menu)) return;
  // First, so that the listeners and GiveFocus find the stack without it. The input lock isn't
  // touched: for a menu still opening, the last step of its ShowMenu tween releases it.
  Forget(menu);
  menu.LoseFocus();
  menu.HideInstantly();
  menu.onHide.Notify(menu);
  OnMenuHideFinished(menu);
  GiveFocus();
}

void UISystem::GiveFocus() {
  Menu* top = TopMostMenu();
  // A top menu in motion is left out, since the end of its ShowMenu tween gives it the focus.
  if (top && !top->IsTransitioning() && !top->HasFocus()) top->GainFocus();
  if (!top && _hasStarted) ShowMainMenu();
}

void UISystem::HideTopMostMenu() {
  if (Menu* top = TopMostMenu()) HideMenu(*top);
}

bool UISystem::CanLeave() {
  Menu* top = TopMostMenu();
  if (!top || !top->HoldsChoice()) return true;
  if (!top->IsTransitioning()) top->OnAndroidBackButtonClicked();
  return false;
}

void UISystem::HideAllMenus() {
  Menu* top = TopMostMenu();
  if (!top || top->IsTransitioning()) return;
  auto open = _stack;
  open.pop_back();
  // The top one stays on the stack until the others have gone, or GiveFocus would pass the focus
  // down from menu to menu and bring the main menu too early.
  for (auto below = open.rbegin(); below != open.rend(); ++below) {
    HideAtOnce(**below);
  }
  HideMenu(*top);
}

void UISystem::OnMenuCloseButtonClicked(Menu& menu) {
  if (TopMostMenu() != &menu) {
    Log::Error("#UI# Received close button event from a menu that's not at the top. Ignoring it.");
    return;
  }
  Log::Info("#UI# Received close button event from the top most menu. Hiding it.");
  HideTopMostMenu();
}

// Works from within the Hide() of the last menu, because HideMenu has taken that one off the stack
// before it calls Hide().
Tween UISystem::ReturnMainMenu() {
  bool isAway = _mainMenu && !_mainMenu->IsVisible() && !_mainMenu->IsTransitioning();
  if (!isAway || !_hasStarted || TopMostMenu()) return {};
  return _mainMenu->Show().OnComplete([this] { _mainMenu->GainFocus(); });
}

void UISystem::ShowMainMenu(std::function<void()> onFinished) {
  _hasStarted = true;
  // Brings a main menu on its way out to its end first, so that the test below doesn't meet it in
  // the middle of the motion.
  if (_mainMenu && _mainMenu->IsLeaving()) _tweens->CompleteAllOf(&_mainMenu->Object());
  if (!_mainMenu || _mainMenu->IsVisible()) {
    if (onFinished) onFinished();
    return;
  }
  _mainMenu->Show().OnComplete([this, onFinished = std::move(onFinished)] {
    _mainMenu->GainFocus();
    if (onFinished) onFinished();
  });
}

void UISystem::HideMainMenu(std::function<void()> onFinished) {
  if (!_mainMenu) {
    if (onFinished) onFinished();
    return;
  }
  _mainMenu->LoseFocus();
  if (_mainMenu->IsComing()) {
    _mainMenu->HideInstantly();
    if (onFinished) onFinished();
    return;
  }
  _mainMenu->Hide().OnComplete([onFinished = std::move(onFinished)] {
    if (onFinished) onFinished();
  });
}

}  // namespace ambervine::ui
