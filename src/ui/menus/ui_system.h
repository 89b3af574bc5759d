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

/// The stack of open menus, and the main menu, which is never on it. The top one has the player's
/// attention. Whatever lies over a menu: told to hide, it has gone; told to show, it is in front.
/// The main menu is there when no other is. A change counts from when it is asked for; while it is
/// to be seen, nothing can be touched. What is refused is logged, and the answer still completes.
class UISystem : public Component {
 public:
  static constexpr int kInitialSortOrder = 100;

  void SetMainMenu(Menu& menu) { _mainMenu = menu; }
  Menu* MainMenu() const { return _mainMenu.Get(); }

  void Initialize();
  void Dispose();
  void Tick(float deltaTime);

  /// One that is open below others comes to the front: they close. Refused is one that is in front
  /// already, or just closing: late taps would open it again and again.
  Tween ShowMenu(Menu& menu);
  /// The top one goes with its motion, one below others or still opening at once. Refused is only
  /// one that isn't open.
  Tween HideMenu(Menu& menu);
  void HideAtOnce(Menu& menu);
  void HideTopMostMenu();
  /// Ask it before something else takes the place of what is open. False: the player has to decide
  /// first, as if he had pressed the top menu's close button.
  bool CanLeave();
  /// All that is open goes together.
  void HideAllMenus();
  void ShowMainMenu(std::function<void()> onFinished = {});
  /// The start has brought the main menu; until then the city is only seen.
  bool HasStarted() const { return _hasStarted; }
  void HideMainMenu(std::function<void()> onFinished = {});
  /// Its way back, as a part of the motion of the last menu that closes; of others it is empty.
  Tween ReturnMainMenu();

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
  struct Opening {
    int number;
    Ref<Menu> menu;
    Subscription closeClicked;
  };

  bool IsOnStack(const Menu& menu) const;
  /// Null when the menu was hidden since, even if it is open again.
  Opening* FindOpening(int number);
  void Forget(const Menu& menu);
  Tween BringToFront(Menu& menu);
  /// To whoever is in front now.
  void GiveFocus();
  Tween Refuse(std::string message, bool isError);
  void OnMenuCloseButtonClicked(Menu& menu);

  Inject<FilteredInputModule> _inputModule;
  Inject<SafeAreaFitter> _safeArea;
  Inject<Input> _input;
  std::vector<Ref<Menu>> _stack;
  std::vector<Opening> _openings;  // of the menus on the stack
  int _lastOpening = 0;
  bool _hasStarted = false;
};

}  // namespace ambervine::ui
