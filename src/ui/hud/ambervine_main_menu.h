#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "ui/services/ui_features.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine {
class Texts;
}

namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::ui {

class IProblemNotificationsService;

class DockButton final : public BadgeButton {};
class SideButton final : public BadgeButton {};

/// What stands over the city while no other menu is open: the buttons that open the main screens.
class AmbervineMainMenu final : public AmbervineMenu {
 public:
  AmbervineMainMenu();

  /// A button by its name in the style: "staff", "orders", "quests", "research" and "shop" below,
  /// "video", "chests", "settings" and "stations" at the side. It shows once its screen has told
  /// what opens it, and, with a feature, when the player has come that far.
  void SetOpener(const std::string& button, std::function<void()> open);
  /// The number in its corner is asked for with every refresh; 0 hides it, a negative one is a "!".
  void SetBadge(const std::string& button, std::function<int()> number);

  /// What it switches is on.
  void SetSelected(const std::string& button, bool isSelected);

  void Refresh();
  void ShowButton(const std::string& button, bool isSeen, int badge);

  // It is never on the stack.
  void OnAndroidBackButtonClicked() override {}

 protected:
  bool ShouldShowMainMenuOnHide() const override { return false; }
  bool ShouldHideMainMenuOnShow() const override { return false; }
  void PreShow() override;
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override;

 private:
  struct Entry {
    BadgeButton* button;
    std::string icon, textKey;
    std::optional<eHideableUiFeature> feature;
    std::function<void()> open;
    std::function<int()> badge;
  };
  void AddEntry(const char* name, BadgeButton& button, const char* icon, const char* textKey,
                std::optional<eHideableUiFeature> feature);

  Box& _space = Add<Box>("space");
  Box& _side = _space.Add<Box>("side");
  Box& _dock = Add<Box>("dock");
  std::map<std::string, Entry> _entries;
  std::vector<Subscription> _clicks;

  Inject<UIHideableByFeatureService> _features;
  Inject<IProblemNotificationsService> _problems;
  Inject<shell::IGameRoot> _game;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
