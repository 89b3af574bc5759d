#include "ui/menus/ui_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/tweens/tweens.h"
#include "engine/view/input.h"
#include "ui/input/filtered_input_module.h"
#include "ui/kit/safe_area_fitter.h"

namespace ambervine::ui {

namespace {
constexpr const char* kBackButton = "BackButton";
}

void UISystem::Initialize() {
  _stack.clear();
  _listening.clear();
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
  _listening.clear();
}

void UISystem::Tick(float deltaTime) {
  if (_input->WasBackPressed() && _inputModule->IsClickable(kBackButton)) {
    if (Menu* top = TopMostMenu()) {
      top->OnAndroidBackButtonClicked();
    } else {
      ShowCloseGamePopup();
    }
  }
  if (_mainMenu) _mainMenu->Tick(deltaTime);
  if (Menu* top = TopMostMenu()) top->Tick(deltaTime);
  TickInternal(deltaTime);
}

bool UISystem::IsOnStack(const Menu& menu) const {
  return std::ranges::any_of(_stack, [&](const Ref<Menu>& open) { return open.Get() == &menu; });
}

Tween UISystem::Refuse(std::string message, bool isError) {
  return _tweens->Sequence().SetTarget(&Object()).OnRealTime().Call(
      [message, isError] { isError ? Log::Error(message) : Log::Info(message); });
}

Tween UISystem::ShowMenu(Menu& menu) {
  if (IsOnStack(menu) || menu.IsVisible()) {
    return Refuse("#UI# Menu is already somewhere in the menus stack. It can't be shown again.",
                  false);
  }
  if (menu.IsTransitioning()) {
    return Refuse(
        "#UI# Menu is transitioning. The show commands will be ignored to not break the "
        "animations.",
        false);
  }
  Ref<Menu> previous = TopMostMenu();
  // At once, since another one may follow in the same frame.
  menu.ChangeSortOrder(previous ? previous->SortingOrder() + 1 : kInitialSortOrder);
  if (previous) previous->LoseFocus();
  _stack.push_back(menu);
  std::erase_if(_listening, [&](const Listening& one) { return one.menu.Get() == &menu; });
  _listening.push_back({menu, {}, menu.onHiddenInstantly.Subscribe([this](Menu& hidden) {
                          OnMenuHiddenInstantly(hidden);
                        })});
  Log::Info("#UI# Added menu " + menu.Object().Name() + " into the menus stack.");
  _inputModule->Lock();

  Ref<Menu> shown = menu;
  return _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Call([this, shown, previous] {
        if (!shown || !IsOnStack(*shown)) return;
        if (previous) previous->LoseFocus();
        shown->Object().SetActive(true);
        OnMenuShowStarted(*shown);
      })
      .Append(menu.Show())
      .Call([this, shown] {
        if (!shown || !IsOnStack(*shown)) {  // hidden instantly meanwhile
          _inputModule->Unlock();
          return;
        }
        for (Listening& one : _listening) {
          if (one.menu != shown) continue;
          one.closeClicked = shown->onCloseButtonClicked.Subscribe(
              [this](Menu& clicked) { OnMenuCloseButtonClicked(clicked); });
        }
        if (TopMostMenu() == shown.Get()) shown->GainFocus();
        _inputModule->Unlock();
        OnMenuShowFinished(*shown);
      });
}

Tween UISystem::HideMenu(Menu& menu) {
  std::string name = "#UI# Menu " + menu.Object().Name();
  if (!IsOnStack(menu)) {
    return Refuse(name + " is not on the menus stack. Ignoring the hide command.", true);
  }
  if (menu.IsTransitioning()) {
    return Refuse(
        name + " is transitioning. Ignoring hide command to avoid breaking the animations.", true);
  }
  if (TopMostMenu() != &menu) {
    return Refuse(name +
                      " is not the top most menu. Ignoring hide command. You should close menus "
                      "in order from top to bottom.",
                  true);
  }
  _inputModule->Lock();
  _stack.pop_back();
  Log::Info("#UI# Removed menu " + menu.Object().Name() + " from the menus stack");

  Ref<Menu> hidden = menu, previous = TopMostMenu();
  return _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Call([this, hidden] {
        std::erase_if(_listening, [&](const Listening& one) { return one.menu == hidden; });
        if (!hidden) return;
        hidden->LoseFocus();
        OnMenuHideStarted(*hidden);
      })
      .Append(menu.Hide())
      .Call([this, hidden, previous] {
        if (hidden) {
          OnMenuHideFinished(*hidden);
          hidden->Object().SetActive(false);
        }
        _inputModule->Unlock();
        // Another one may have come meanwhile.
        if (previous && TopMostMenu() == previous.Get()) previous->GainFocus();
      });
}

void UISystem::HideTopMostMenu() {
  if (Menu* top = TopMostMenu()) HideMenu(*top);
}

void UISystem::OnMenuCloseButtonClicked(Menu& menu) {
  if (TopMostMenu() != &menu) {
    Log::Error("#UI# Received close button event from a menu that's not at the top. Ignoring it.");
    return;
  }
  Log::Info("#UI# Received close button event from the top most menu. Hiding it.");
  HideTopMostMenu();
}

void UISystem::OnMenuHiddenInstantly(Menu& menu) {
  if (!IsOnStack(menu)) return;
  bool wasOnTop = TopMostMenu() == &menu;
  std::erase_if(_stack, [&](const Ref<Menu>& open) { return open.Get() == &menu; });
  menu.LoseFocus();
  OnMenuHideFinished(menu);
  Menu* top = TopMostMenu();
  if (wasOnTop && top && !top->IsTransitioning()) top->GainFocus();
  if (!top) ShowMainMenu();
}

void UISystem::ShowMainMenu(std::function<void()> onFinished) {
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
  _mainMenu->Hide().OnComplete([onFinished = std::move(onFinished)] {
    if (onFinished) onFinished();
  });
}

}  // namespace ambervine::ui
