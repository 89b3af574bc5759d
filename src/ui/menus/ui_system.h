#pragma once

#include <functional>
#include <vector>

#include "ui/menus/menu.h"

namespace ambervine {
class Input;
}

namespace ambervine::ui {

class FilteredInputModule;
class SafeAreaFitter;

/// The stack of open menus, and the main menu, which is never on it. Only the top one can be closed
/// and has the player's attention. A change counts from when it is asked for; while it is to be
/// seen, nothing can be touched. What is refused is logged, and the answer still completes.
class UISystem : public Component {
 public:
  static constexpr int kInitialSortOrder = 100;

  void SetMainMenu(Menu& menu) { _mainMenu = menu; }

  void Initialize();
  void Dispose();
  void Tick(float deltaTime);

  Tween ShowMenu(Menu& menu);
  Tween HideMenu(Menu& menu);
  void HideTopMostMenu();
  void ShowMainMenu(std::function<void()> onFinished = {});
  void HideMainMenu(std::function<void()> onFinished = {});

  /// The open menus, the top one last. Call-backs open and close menus: walk a copy.
  const std::vector<Ref<Menu>>& MenusStack() const { return _stack; }
  Menu* TopMostMenu() const { return _stack.empty() ? nullptr : _stack.back().Get(); }

 protected:
  virtual void AdjustForNotch();
  virtual void InitializeInternal() {}
  virtual void DisposeInternal() {}
  virtual void TickInternal(float /*deltaTime*/) {}
  virtual void OnMenuShowStarted(Menu&) {}
  virtual void OnMenuShowFinished(Menu&) {}
  virtual void OnMenuHideStarted(Menu&) {}
  virtual void OnMenuHideFinished(Menu&) {}
  /// The back key, with no menu open.
  virtual void ShowCloseGamePopup() {}

  Ref<Menu> _mainMenu;
  Inject<Tweens> _tweens;

 private:
  bool IsOnStack(const Menu& menu) const;
  Tween Refuse(std::string message, bool isError);
  void OnMenuCloseButtonClicked(Menu& menu);
  void OnMenuHiddenInstantly(Menu& menu);

  Inject<FilteredInputModule> _inputModule;
  Inject<SafeAreaFitter> _safeArea;
  Inject<Input> _input;
  std::vector<Ref<Menu>> _stack;
  struct Listening {
    Ref<Menu> menu;
    Subscription closeClicked, hiddenInstantly;
  };
  std::vector<Listening> _listening;  // to the open menus
};

}  // namespace ambervine::ui
