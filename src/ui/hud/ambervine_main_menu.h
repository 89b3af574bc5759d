#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "ui/hud/expenses_list.h"
#include "ui/kit/progress.h"
#include "ui/services/ui_features.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine {
class Texts;
}

namespace ambervine::liveops {
class InterstitialsUseCases;
}

namespace ambervine::shell {
class IGameRoot;
class PrettifierService;
}  // namespace ambervine::shell

namespace ambervine::ui {

class IProblemNotificationsService;
class UICurrencyService;

/// Opens a screen, and may show how far something there has come.
class HudButton : public BadgeButton {
 public:
  struct Progress {
    float value = 0;  // from 0 to 1
    int parts = 1;
  };
  Bar& bar = Add<Bar>("bar");
  HudButton() { bar.SetShown(false); }
  void SetProgress(const std::optional<Progress>& progress);
};
class DockButton final : public HudButton {};
class SideButton final : public HudButton {};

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

  /// How far that has come which the button leads to. None: nothing is under way.
  using Progress = std::function<std::optional<HudButton::Progress>()>;
  void SetProgress(const std::string& button, Progress progress);

  /// What it switches is on.
  void SetSelected(const std::string& button, bool isSelected);

  /// Money left the balance without the player's doing.
  void ShowExpense(const std::string& currencyType, double amount);

  void Refresh();
  void ShowButton(const std::string& button, bool isSeen, int badge);
  HudButton& GetButton(const std::string& button) { return *_entries.at(button).button; }

  // It is never on the stack.
  void OnAndroidBackButtonClicked() override {}

 protected:
  bool ShouldShowMainMenuOnHide() const override { return false; }
  bool ShouldHideMainMenuOnShow() const override { return false; }
  void PreShow() override;
  void TickInternal(float deltaTime) override;
  void SubscribeToEventsInternal() override;
  void UnSubscribeToEventsInternal() override;

 private:
  struct Entry {
    HudButton* button;
    std::string icon, textKey;
    std::optional<eHideableUiFeature> feature;
    std::function<void()> open;
    std::function<int()> badge;
    Progress progress;
  };
  void AddEntry(const char* name, HudButton& button, const char* icon, const char* textKey,
                std::optional<eHideableUiFeature> feature);
  void RefreshInterstitialWarning();

  Box& _space = Add<Box>("space");
  ExpensesList& _expenses = _space.Add<ExpensesList>("expenses");
  Box& _side = _space.Add<Box>("side");
  ProgressCooldownWidget& _nextAdvert = _side.Add<ProgressCooldownWidget>("nextAdvert");
  Box& _dock = Add<Box>("dock");
  std::map<std::string, Entry> _entries;
  std::vector<Subscription> _clicks;

  Inject<UIHideableByFeatureService> _features;
  Inject<liveops::InterstitialsUseCases> _interstitials;
  Inject<IProblemNotificationsService> _problems;
  Inject<shell::IGameRoot> _game;
  Inject<Texts> _texts;
  Inject<UICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
};

}  // namespace ambervine::ui
