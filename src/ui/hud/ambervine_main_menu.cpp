/*
 * Holds the table of buttons over the city and works out which of them are seen, and with what
 * badge. The constructor fills the table, other code attaches openers, conditions, badges and
 * progress by name, and a press runs the stored opener through Open. While the view is watched,
 * TickInternal drives the rest with two countdowns: progress and the lesson state with each tick,
 * buttons about once a second, tags about five times a second. RefreshSoon only marks the menu
 * stale, so that a burst of calls ends in one full Refresh.
 */
#include "ui/hud/ambervine_main_menu.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "engine/view/view.h"
#include "liveops/ads/interstitials.h"
#include "shell/game/game_root.h"
#include "shell/numbers/prettifier_service.h"
#include "shell/screens/ui_ports.h"
#include "ui/kit/video_button.h"
#include "ui/services/ui_currency_service.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 90;  // below the header
}

// Without progress the bar is hidden and keeps its old value and parts, which don't matter until
// it is shown again with new ones.
void HudButton::SetProgress(const std::optional<Progress>& progress) {
  bar.SetShown(progress.has_value());
  if (!progress) return;
  bar.value = progress->value;
  bar.parts = progress->parts;
}

AmbervineMainMenu::AmbervineMainMenu() {
  using enum eHideableUiFeature;
  ChangeSortOrder(kOrder);
  _nextAdvert.SetShown(false);
  _researched.SetShown(false);
  // What comes and goes stands above, so that the others keep their places.
  AddEntry("build", _side.Add<SideButton>("build"), "hammer", "UI_BUILD", KITCHEN);
  // Its visibility comes from the badge alone once the other conditions hold, so without a badge
  // function it stays hidden even when it has an opener.
  _entries["build"].isOnlyNews = true;
  AddEntry("event", _side.Add<SideButton>("event"), "paper_lantern", "UI_FESTIVAL", {});
  AddEntry("video", _side.Add<SideButton>("video"), "🎬", "UI_GIFTS", RECIPES);
  AddEntry("chests", _side.Add<SideButton>("chests"), "cards", "UI_CARDS", RECIPES);
  AddEntry("settings", _side.Add<SideButton>("settings"), "cogwheel", "UI_SETTINGS", {});
  AddEntry("stations", _side.Add<SideButton>("stations"), "magnifier", "UI_KITCHEN", KITCHEN);
  AddEntry("staff", _dock.Add<DockButton>("staff"), "cook_hat", "UI_STAFF", EMPLOYEES);
  AddEntry("orders", _dock.Add<DockButton>("orders"), "order_slip", "UI_ORDERS", KITCHEN);
  AddEntry("quests", _dock.Add<DockButton>("quests"), "scroll", "UI_QUESTS", KITCHEN);
  AddEntry("research", _dock.Add<DockButton>("research"), "flask", "UI_RESEARCH", RECIPES);
  AddEntry("shop", _dock.Add<DockButton>("shop"), "shop", "UI_SHOP", KITCHEN);
}

// The braces follow the order of the fields in Entry, so a field put in between shifts the rest.
// The button starts hidden because RefreshButtons shows none without an opener. A feature of {}
// means that the player's progress doesn't matter.
void AmbervineMainMenu::AddEntry(const char* name, HudButton& button, const char* icon,
                                 const char* textKey, std::optional<eHideableUiFeature> feature) {
  button.SetShown(false);
  _entries[name] = {&button, icon, textKey, feature, {}, {}, {}};
}

// An unknown name is logged here and nothing is stored. The button itself appears with the next
// refresh of the buttons, not at once.
void AmbervineMainMenu::SetOpener(const std::string& button, std::function<void()> open) {
  auto entry = _entries.find(button);
  if (entry == _entries.end()) return Log::Error("#UI# The main menu has no button " + button);
  entry->second.open = std::move(open);
}

void AmbervineMainMenu::Open(const std::string& button) const {
  if (const auto& open = _entries.at(button).open) open();
}

// The name must exist: at() throws for an unknown one, while SetBadge and SetProgress pass over it
// silently.
void AmbervineMainMenu::SetCondition(const std::string& button, std::function<bool()> isOffered) {
  _entries.at(button).isOffered = std::move(isOffered);
}

void AmbervineMainMenu::SetBadge(const std::string& button, std::function<int()> number) {
  auto entry = _entries.find(button);
  if (entry != _entries.end()) entry->second.badge = std::move(number);
}

void AmbervineMainMenu::SetProgress(const std::string& button, Progress progress) {
  auto entry = _entries.find(button);
  if (entry != _entries.end()) entry->second.progress = std::move(progress);
}

void AmbervineMainMenu::TickInternal(float deltaTime) {
  if (!_view->isWatched) return;  // it only shows what there is
  for (auto& [name, entry] : _entries) {
    if (entry.progress) entry.button->SetProgress(entry.progress());
  }
  // Both branches end in RefreshButtons, which sets the countdown back to one second. Only Refresh
  // brings the problem notifications up to date as well.
  if ((_secondsToRefresh -= deltaTime) <= 0) {
    _isStale ? Refresh() : RefreshButtons();
  }
  RefreshInterstitialWarning();
  RefreshLesson();
  MoveTags(deltaTime);
  // What follows runs only when the interval is over, so work that is needed with each tick
  // belongs above this line.
  if ((_secondsToRefreshTags -= deltaTime) > 0) return;
  constexpr float kInterval = 0.2f;
  _secondsToRefreshTags = kInterval;
  RefreshOffers();
  RefreshEffects();
  TickSales();
}

void AmbervineMainMenu::RefreshInterstitialWarning() {
  _nextAdvert.SetShown(_interstitials->ShouldShowInterstitialWarning());
  _nextAdvert.SetRemainingSeconds(
      static_cast<float>(_interstitials->RemainingTime()),
      static_cast<float>(_interstitials->InterstitialWarningTimeThreshold()));
}

void AmbervineMainMenu::SetSelected(const std::string& button, bool isSelected) {
  _entries.at(button).button->state = isSelected ? State::Selected : State::None;
}

void AmbervineMainMenu::ShowExpense(const std::string& currencyType, double amount,
                                    std::string title) {
  _expenses.SpawnExpense(std::move(title), _currencies->GetResourceIcon(currencyType),
                         _numbers->ToShortNumber(amount));
}

// The minimum keeps repeated calls from pushing the refresh away: with 0.8 seconds left it comes
// in 0.3, with 0.1 left it stays at 0.1. A plain assignment would let a steady stream of calls put
// it off for ever.
void AmbervineMainMenu::RefreshSoon() {
  constexpr float kDelay = 0.3f;
  _isStale = true;
  _secondsToRefresh = std::min(_secondsToRefresh, kDelay);
}

void AmbervineMainMenu::Refresh() {
  // Cleared first, so that a RefreshSoon called during the work below is not lost. If it comes
  // from the notifications, it waits the full second, since RefreshButtons then sets the countdown
  // anew.
  _isStale = false;
  if (_features->CanShow(eHideableUiFeature::KITCHEN)) _problems->RefreshNotifications();
  RefreshButtons();
}

void AmbervineMainMenu::RefreshButtons() {
  constexpr float kInterval = 1;
  // Set before the callbacks are asked, so that a RefreshSoon from one of them can still shorten
  // it.
  _secondsToRefresh = kInterval;
  for (auto& [name, entry] : _entries) {
    // The checks stop at the first that fails: without an opener or its feature, a button's
    // condition is not asked.
    bool isSeen = entry.open && (!entry.feature || _features->CanShow(*entry.feature)) &&
                  (!entry.isOffered || entry.isOffered());
    // Hidden buttons are not asked for a number. In a lesson the badge is 0, which also hides the
    // buttons that are seen only with news.
    int badge = isSeen && entry.badge && !_isLesson ? entry.badge() : 0;
    if (entry.isOnlyNews) isSeen = badge != 0;
    ShowButton(name, isSeen, badge);
  }
}

// A state set from outside lasts until the next RefreshButtons, which works it out again for all
// entries. Names are shown in the dock, and at the side only when the screen is wide.
void AmbervineMainMenu::ShowButton(const std::string& button, bool isSeen, int badge) {
  const Entry& entry = _entries.at(button);
  const bool hasName = entry.button->Whole() == &_dock || IsWide();
  entry.button->SetShown(isSeen);
  entry.button->Set(button == "video" ? VideoButton::SignOf(*_videos) : entry.icon,
                    hasName ? _texts->Get(entry.textKey, "UI") : "");
  entry.button->SetBadge(badge);
  if (button == "quests") entry.button->Wear(badge > 0 ? "" : "QuietQuests");
}

/// What hangs at the sides does so on a tablet, too. The small buttons stay with the dock there,
/// and stand above it in a window where they would reach into it.
void AmbervineMainMenu::OnPlaced() {
  // The room on either side of a centred dock: a space of 1000 and a dock of 700 leave 150, so
  // side buttons 160 wide are raised.
  const float beside = (_space.size.x - _dock.size.x) / 2;
  bool isInTheWay = _dock.GetLook().at && _side.size.x > beside;
  _side.Wear(isInTheWay ? "RaisedSide" : "");
  _sales.offset.x = Beside();
  _left.offset.x = _offers.offset.x = -Beside();
}

/// So every return to the city saves the game.
void AmbervineMainMenu::PreShow() {
  AmbervineMenu::PreShow();
  Refresh();
  RefreshSales();
  // With 0 left, the tick below refreshes the tags at once if the view is watched. Refresh has
  // just set the other countdown to a second, so the buttons are not done twice.
  _secondsToRefreshTags = 0;
  TickInternal(0);
  _game->SaveSoon();
}

void AmbervineMainMenu::PostShow() {
  AmbervineMenu::PostShow();
  ShowVipsNotificationsBar();
}

void AmbervineMainMenu::SubscribeToEventsInternal() {
  for (auto& [name, entry] : _entries) {
    // The reference to the name stays valid because the keys of a std::map don't move. The opener
    // is looked up at the press, so one that is set later works too.
    Listen(*entry.button, [this, &name = name] { Open(name); });
  }
}

}  // namespace ambervine::ui
