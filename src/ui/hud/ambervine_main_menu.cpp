#include "ui/hud/ambervine_main_menu.h"

#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "shell/game/game_root.h"
#include "shell/screens/ui_ports.h"

namespace ambervine::ui {

namespace {
constexpr int kOrder = 90;  // below the header
}

AmbervineMainMenu::AmbervineMainMenu() {
  using enum eHideableUiFeature;
  order = kOrder;
  Wear("Hud");
  AddEntry(_side, "video", "SideButton", "🎬", "", RECIPES);
  AddEntry(_side, "chests", "SideButton", "🎁", "", {});
  AddEntry(_side, "settings", "SideButton", "⚙️", "", {});
  AddEntry(_dock, "staff", "DockButton", "👩‍🍳", "UI_STAFF", EMPLOYEES);
  AddEntry(_dock, "orders", "DockButton", "🧾", "UI_ORDERS", KITCHEN);
  AddEntry(_dock, "quests", "DockButton", "📜", "UI_QUESTS", KITCHEN);
  AddEntry(_dock, "research", "DockButton", "🧪", "UI_RESEARCH", RECIPES);
  AddEntry(_dock, "shop", "DockButton", "🛒", "UI_SHOP", {});
}

void AmbervineMainMenu::AddEntry(Box& box, const char* name, const char* look, const char* icon,
                                 const char* textKey, std::optional<eHideableUiFeature> feature) {
  BadgeButton& button = box.Add<BadgeButton>(name);
  button.Wear(look);
  button.SetShown(false);
  _entries[name] = {&button, icon, textKey, feature, {}, {}};
}

void AmbervineMainMenu::SetOpener(const std::string& button, std::function<void()> open) {
  auto entry = _entries.find(button);
  if (entry == _entries.end()) return Log::Error("#UI# The main menu has no button " + button);
  entry->second.open = std::move(open);
}

void AmbervineMainMenu::SetBadge(const std::string& button, std::function<int()> number) {
  auto entry = _entries.find(button);
  if (entry != _entries.end()) entry->second.badge = std::move(number);
}

void AmbervineMainMenu::Refresh() {
  if (_features->CanShow(eHideableUiFeature::KITCHEN)) _problems->RefreshNotifications();
  for (auto& [name, entry] : _entries) {
    bool isSeen = entry.open && (!entry.feature || _features->CanShow(*entry.feature));
    entry.button->SetShown(isSeen);
    if (!isSeen) continue;
    entry.button->Set(entry.icon, entry.textKey.empty() ? "" : _texts->Get(entry.textKey, "UI"));
    entry.button->SetBadge(entry.badge ? entry.badge() : 0);
  }
}

/// So every return to the city saves the game.
void AmbervineMainMenu::PreShow() {
  AmbervineMenu::PreShow();
  Refresh();
  _game->SaveGame(false);
}

void AmbervineMainMenu::SubscribeToEventsInternal() {
  AmbervineMenu::SubscribeToEventsInternal();
  for (auto& [name, entry] : _entries) {
    _clicks.push_back(entry.button->onClick.Subscribe([&entry = entry] {
      if (entry.open) entry.open();
    }));
  }
}

void AmbervineMainMenu::UnSubscribeToEventsInternal() {
  AmbervineMenu::UnSubscribeToEventsInternal();
  _clicks.clear();
}

}  // namespace ambervine::ui
