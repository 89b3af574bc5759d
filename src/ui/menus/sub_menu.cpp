/*
 * Fades the pages of a screen in and out and lets one take the place of another. Begin and End
 * hold what the animated and the instant ways share, so a page listens to its events from Begin to
 * End and is already deaf while it fades out. The controller hides the current page first, then
 * shows the chosen one.
 */
#include "ui/menus/sub_menu.h"

#include "engine/tweens/tweens.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::ui {

namespace {
constexpr float kSeconds = 0.2f;
}

void SubMenu::Begin() {
  // Refresh fills the page before it is shown, so old contents don't flash up.
  PreShow();
  Refresh();
  SubscribeToEvents();
  SetShown(true);
}

Tween SubMenu::Show() {
  return _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Call([this] {
        // Has to come before Begin, which shows the page, or it would appear for a moment with the
        // opacity it had.
        _group.opacity = 0;
        _group.isInteractable = false;
        Begin();
      })
      .Append(_tweens->Change<float>(0, 1, kSeconds,
                                     [this](float opacity) { _group.opacity = opacity; }))
      .Call([this] {
        PostShow();
        _group.isInteractable = true;
      });
}

Tween SubMenu::Hide() {
  return _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Call([this] { End(); })
      .Append(_tweens->Change<float>(1, 0, kSeconds,
                                     [this](float opacity) { _group.opacity = opacity; }))
      .Call([this] {
        SetShown(false);
        PostHide();
      });
}

void SubMenu::ShowInstantly() {
  Begin();
  _group.opacity = 1;
  _group.isInteractable = true;
  PostShow();
}

void SubMenu::End() {
  PreHide();
  UnSubscribeToEvents();
  _group.isInteractable = false;
}

void SubMenu::HideInstantly() {
  End();
  SetShown(false);
  PostHide();
}

void SubMenusController::Initialize(std::vector<SubMenu*> pages) {
  _pages = std::move(pages);
  for (SubMenu* page : _pages) page->SetShown(false);
  // An empty list makes at() throw std::out_of_range. The first page is current but still hidden
  // until something shows it.
  _current = _pages.at(0);
}

void SubMenusController::SetCurrent(SubMenu& page) {
  _current = &page;
  _tutorials->TryStartTutorial("NEW_TUT_QUALITY");
}

void SubMenusController::SelectInstantly(int index) {
  // Runs the switch under way to its end, so that _current is the page that really shows. Choosing
  // the current page again hides it and shows it anew.
  _sequence.Complete();
  SubMenu& chosen = *_pages.at(static_cast<std::size_t>(index));
  if (_current) _current->HideInstantly();
  chosen.ShowInstantly();
  SetCurrent(chosen);
}

void SubMenusController::OnSubMenuSelected(int index, Tweens& tweens) {
  _sequence.Complete();
  _sequence = tweens.Sequence().OnRealTime();
  if (_current) _sequence.Append(_current->Hide());
  SubMenu* chosen = _pages.at(static_cast<std::size_t>(index));
  // The new page becomes current only when it has fully come; until then Tick still goes to the
  // old one.
  _sequence.Append(chosen->Show()).Call([this, chosen] { SetCurrent(*chosen); });
}

}  // namespace ambervine::ui
