#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "ui/hud/expenses_list.h"
#include "ui/hud/offer_tags.h"
#include "ui/kit/list.h"
#include "ui/kit/progress.h"
#include "ui/services/ui_features.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine {
class Texts;
class View;
}  // namespace ambervine

namespace ambervine::liveops {
class IInterstitialConstraintsService;
class IVideosSystem;
}  // namespace ambervine::liveops

namespace ambervine::shell {
class IGameRoot;
class PrettifierService;
}  // namespace ambervine::shell

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::ui {

class INoAdsSaleMenu;
class IVipPopup;
class IProblemNotificationsService;
class NavigationService;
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
  /// Who goes on through a dialog goes on tapping where it was.
  double RestsFor() const override { return 1; }
};
class DockButton final : public HudButton {
 public:
  DockButton() { isMain = true; }
};
class SideButton final : public HudButton {};

/// What stands over the city while no other menu is open: the buttons that open the main screens.
class AmbervineMainMenu final : public AmbervineMenu {
 public:
  AmbervineMainMenu();

  /// A button by its name in the style: "staff", "orders", "quests", "research" and "shop" below,
  /// "video", "event", "chests", "settings", "build" and "stations" at the side. It shows once its
  /// screen has told what opens it, and, with a feature, when the player has come that far.
  void SetOpener(const std::string& button, std::function<void()> open);
  /// As if it were pressed.
  void Open(const std::string& button) const;
  /// Asked with every refresh, and each second: whether it shows now.
  void SetCondition(const std::string& button, std::function<bool()> isOffered);
  /// The number in its corner is asked for as often; 0 hides it, a negative one is a "!".
  void SetBadge(const std::string& button, std::function<int()> number);

  /// How far that has come which the button leads to. None: nothing is under way.
  using Progress = std::function<std::optional<HudButton::Progress>()>;
  void SetProgress(const std::string& button, Progress progress);

  /// What it switches is on.
  void SetSelected(const std::string& button, bool isSelected);

  /// Money left the balance without the player's doing.
  void ShowExpense(const std::string& currencyType, double amount, std::string title = {});

  // What a video would bring now, by the id of the offer.
  void ShowVipsNotification(const VipsNotificationUIModel& model);
  void HideVipNotification(const std::string& vipId);
  void ShowVipsNotificationsBar();
  void HideVipsNotificationsBar();

  // A tap on it leads to the research.
  void ShowResearchDone(const InvestigationModel& model);
  void HideResearchDone() { ShowResearchDone({}); }

  // Bonuses that run, by their ids.
  void ShowVipEffectTimer(const std::string& bonusId);
  void HideVipEffectTimer(const std::string& bonusId);

  void Refresh();
  /// For what happens many times a second, such as guests who pay.
  void RefreshSoon();
  void ShowButton(const std::string& button, bool isSeen, int badge);
  HudButton& GetButton(const std::string& button) { return *_entries.at(button).button; }
  /// All that hangs there for a while.
  void ShowTags(const std::vector<VipsNotificationUIModel>& offers,
                const std::vector<VipEffectTimerUIModel>& effects,
                const std::vector<SaleUIModel>& sales);
  /// More about a bonus, beside its timer.
  void ShowEffect(const VipEffectTimerUIModel& model);
  bool IsShowingEffect() const { return _effectInfo.IsVisible(); }

  // It is never on the stack.
  void OnAndroidBackButtonClicked() override {}

 protected:
  void InitializeInternal() override;
  void PreShow() override;
  void PostShow() override;
  void TickInternal(float deltaTime) override;
  void SubscribeToEventsInternal() override;
  void OnPlaced() override;

 private:
  struct Entry {
    HudButton* button;
    std::string icon, textKey;
    std::optional<eHideableUiFeature> feature;
    std::function<void()> open;
    std::function<bool()> isOffered;
    std::function<int()> badge;
    Progress progress;
    bool isOnlyNews = false;  // it is seen only with a badge
  };
  void AddEntry(const char* name, HudButton& button, const char* icon, const char* textKey,
                std::optional<eHideableUiFeature> feature);
  void RefreshButtons();
  void RefreshInterstitialWarning();
  void ListenToTags();
  void RefreshOffers();
  /// Offers and bonuses come and go in sight.
  void MoveTags(float deltaTime);
  /// In a lesson nothing else calls the player: neither tags nor badges.
  void RefreshLesson();
  void RefreshEffects();
  void RefreshSales();
  /// Their times; one that has ended goes.
  void TickSales();

  Box& _space = Add<Box>("space");
  Box& _left = _space.Add<Box>("left");
  List<EffectTimer>& _effects = _left.Add<List<EffectTimer>>("effects");
  ResearchTag& _researched = _left.Add<ResearchTag>("researched");
  ProgressCooldownWidget& _nextAdvert = _left.Add<ProgressCooldownWidget>("nextAdvert");
  ExpensesList& _expenses = _left.Add<ExpensesList>("expenses");
  List<SaleTag>& _sales = _space.Add<List<SaleTag>>("sales");
  List<OfferTag>& _offers = _space.Add<List<OfferTag>>("offers");
  Box& _side = _space.Add<Box>("side");
  Box& _dock = Add<Box>("dock");
  EffectInfo& _effectInfo = Add<EffectInfo>("effectInfo");
  std::map<std::string, Entry> _entries;
  float _secondsToRefresh = 0;  // some badges follow the clock, such as that of the next gift
  float _secondsToRefreshTags = 0;
  bool _isStale = false;
  /// What hangs there for a while.
  template <class M>
  struct Passing {
    M model;
    float presence = 0;  // 1: it is there
    bool isLeaving = false;
  };
  template <class M>
  static bool Move(std::vector<Passing<M>>& tags, float deltaTime, float secondsToLeave);
  std::vector<Passing<VipsNotificationUIModel>> _offerModels;
  bool _isOffersBarShown = true;
  bool _isLesson = false;
  std::vector<Passing<VipEffectTimerUIModel>> _effectModels;

  Inject<UIHideableByFeatureService> _features;
  Inject<liveops::IInterstitialConstraintsService> _interstitials;
  Inject<liveops::IVideosSystem> _videos;
  Inject<IVipsUIModelsService> _vips;
  Inject<IVipPopup> _vipPopup;
  Inject<ISalesUIModelsService> _salesModels;
  Inject<ISalesMenu> _salesMenu;
  Inject<INoAdsSaleMenu> _noAdsMenu;
  Inject<IProblemNotificationsService> _problems;
  Inject<NavigationService> _navigation;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<shell::IGameRoot> _game;
  Inject<Texts> _texts;
  Inject<View> _view;
  Inject<UICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
};

}  // namespace ambervine::ui
