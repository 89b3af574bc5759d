/*
 * Makes a screen take turns with the main menu, which goes as the screen comes and is back after
 * it. The header is lifted over the screen before the show and again on focus, when the covered
 * menus are worked out anew.
 */
#include "ui/system/ambervine_menu.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/tweens/tweens.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

// Must be called before the common events are subscribed, as a shade that isn't set by then is
// skipped and hears no taps.
BackgroundButton& AmbervineMenu::AddShade() {
  auto& shade = Add<BackgroundButton>("shade");
  _shade = shade;
  return shade;
}

TextButton& AmbervineMenu::AddCross(Widget& sheet) {
  auto& cross = sheet.Add<TextButton>("close");
  cross.Set("", "×");
  closeButton = cross;
  return cross;
}

void AmbervineMenu::SetCovered(bool isCovered) {
  // Uncovering what wasn't covered changes nothing, so a fade under way keeps its opacity.
  // Covering always sets it to 0 again.
  if (!std::exchange(_isCovered, isCovered) && !isCovered) return;  // it may be on its way
  if (!isCovered) uncoveredAt = _clock->UnscaledTime();
  _canvasGroup->opacity = isCovered ? 0.0f : 1.0f;
}

/// What it was about to show or hide would come after its end.
void AmbervineMenu::DisposeInternal() {
  _tweens->KillAllOf(&Object());
}

void AmbervineMenu::SubscribeToCommonEvents() {
  Screen::SubscribeToCommonEvents();
  for (const Ref<Button>& button : {_closeButtonAlt, _shade}) {
    if (button) Listen(*button, [this] { OnAndroidBackButtonClicked(); });
  }
}

Tween AmbervineMenu::ShowInternal() {
  const Menu* mainMenu = _uiSystem->MainMenu();
  if (mainMenu && mainMenu != this && mainMenu->IsThere()) _uiSystem->HideMainMenu();
  return Screen::ShowInternal();
}

/// It catches touches until the main menu can.
Tween AmbervineMenu::HideInternal() {
  return _tweens->Sequence()
      .OnRealTime()
      .Append(Screen::HideInternal())
      .Append(_uiSystem->ReturnMainMenu());
}

void AmbervineMenu::LiftHeader() {
  AmbervineHeader* header = _uiSystem->Header();
  if (_showHeader && header) header->ChangeSortingOrder(SortingOrder() + 1);
}

void AmbervineMenu::PreShow() {
  // With the flag cleared, the first `SetCovered(false)` returns early and leaves the opacity
  // alone.
  _isCovered = false;
  LiftHeader();
}

void AmbervineMenu::GainFocusInternal() {
  LiftHeader();
  _uiSystem->RefreshCoveredMenus();
}

bool AmbervineMenu::StandsAlone() const {
  // Goes by the object's name, so it must match the one that `AddShade` gives.
  return std::ranges::none_of(Parts(),
                              [](const Widget* part) { return part->Object().Name() == "shade"; });
}

}  // namespace ambervine::ui
