#include "ui/system/ambervine_menu.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/tweens/tweens.h"
#include "ui/hud/ambervine_header.h"
#include "ui/hud/ambervine_main_menu.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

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
  if (std::exchange(_isCovered, isCovered) && !isCovered) uncoveredAt = _clock->UnscaledTime();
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
  Tween show = _tweens->Sequence().OnRealTime().Append(Screen::ShowInternal());
  Menu* mainMenu = _uiSystem->MainMenu();
  if (!mainMenu || !ShouldHideMainMenuOnShow() || _uiSystem->MenusStack().size() != 1) return show;
  if (mainMenu->IsVisible()) {
    show.Insert(0, mainMenu->Hide());
  } else if (mainMenu->IsTransitioning()) {  // on its way back from the last screen
    mainMenu->HideInstantly();
  }
  return show;
}

Tween AmbervineMenu::HideInternal() {
  Tween hide = _tweens->Sequence().OnRealTime().Append(Screen::HideInternal());
  Menu* mainMenu = _uiSystem->MainMenu();
  if (mainMenu && ShouldShowMainMenuOnHide() && _uiSystem->MenusStack().empty() &&
      !mainMenu->IsVisible()) {
    hide.Append(mainMenu->Show().OnComplete([menu = Ref<Menu>(mainMenu)] {
      if (menu) menu->GainFocus();
    }));
  }
  return hide;
}

void AmbervineMenu::LiftHeader() {
  AmbervineHeader* header = _uiSystem->Header();
  if (_showHeader && header) header->ChangeSortingOrder(SortingOrder() + 1);
}

void AmbervineMenu::PreShow() {
  LiftHeader();
}

void AmbervineMenu::GainFocusInternal() {
  LiftHeader();
  _uiSystem->RefreshCoveredMenus();
}

bool AmbervineMenu::StandsAlone() const {
  return std::ranges::none_of(Parts(),
                              [](const Widget* part) { return part->Object().Name() == "shade"; });
}

}  // namespace ambervine::ui
