#pragma once

#include "engine/base/observable.h"
#include "engine/tweens/tween.h"
#include "ui/effects/resource_effect_target.h"
#include "ui/kit/button.h"
#include "ui/kit/canvas.h"
#include "ui/services/ui_features.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::economy {
class ICurrencyService;
}

namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::world {
class IBuildersService;
}

namespace ambervine::ui {

class IShopMenu;
class NavigationService;
class ResourceEffectsService;

/// An icon and a number. Its number may count up to another one.
class HeaderTabWidget final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& value = Add<Label>("value");

  bool isButton = true;  // else it leads nowhere

  HeaderTabWidget() { Wear("HeaderTab"); }
  bool IsInteractable() const override { return isButton && Button::IsInteractable(); }
  void ChangeValue(std::string text);
  /// Shows a whole number at once, or from the last one on over some seconds. Told the same number
  /// once more, it goes on counting.
  void ChangeNumber(double number);
  void ChangeValueWithTween(double number, float seconds);
  /// The number stays until it counts on, or until this is taken back.
  void SetWaiting(bool isWaiting) { _isWaiting = isWaiting; }

 private:
  Inject<Tweens> _tweens;
  Tween _count;
  bool _isWaiting = false;
  double _number = 0;  // the last one shown
  double _end = 0;     // where it counts to
};

/// A store that is more or less full, with its icon. It is seen when the screen wants it, and when
/// the player has come so far. It can be pressed when somebody listens.
class HeaderBar final : public Button {
 public:
  Bar& bar = Add<Bar>("bar");
  Icon& icon = Add<Icon>("icon");

  bool CatchesPointers() const override { return !onClick.IsEmpty(); }
  void SetFeature(eHideableUiFeature feature) { _feature = feature; }
  /// Empty when nothing had to change.
  Tween Show();
  Tween Hide();
  bool IsVisible() const { return _isVisible; }
  void SetValues(double current, double maximum);
  void Refresh();

 private:
  Tween ChangeTo(bool isVisible);

  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<Tweens> _tweens;
  Inject<UIHideableByFeatureService> _features;
  eHideableUiFeature _feature = eHideableUiFeature::ENERGY;
  bool _isVisible = true;
};

/// The top of the screen, over most menus: what the player owns, and how full his stores are.
class AmbervineHeader final : public Canvas {
 public:
  static constexpr int DEFAULT_ORDER_IN_LAYER = 99;

  Box& top = Add<Box>("top");
  Box& tabs = top.Add<Box>("tabs");
  HeaderTabWidget& money = tabs.Add<HeaderTabWidget>("money");
  HeaderTabWidget& gems = tabs.Add<HeaderTabWidget>("gems");
  HeaderTabWidget& tokens = tabs.Add<HeaderTabWidget>("tokens");
  HeaderTabWidget& builders = tabs.Add<HeaderTabWidget>("builders");
  Box& bars = top.Add<Box>("bars");
  HeaderBar& energy = bars.Add<HeaderBar>("energy");
  HeaderBar& water = bars.Add<HeaderBar>("water");
  HeaderBar& warehouse = bars.Add<HeaderBar>("warehouse");

  AmbervineHeader();
  /// From then on its tabs open the shop, and a full warehouse is one click away.
  void Initialize();
  Tween Show(bool showWater, bool showEnergy, bool showWarehouse);
  Tween Hide();
  /// It stands over the menus below that order, and under one that has it.
  void ChangeSortingOrder(int newOrder) { order = 2 * newOrder - 1; }
  void ResetSortingLayer() { ChangeSortingOrder(DEFAULT_ORDER_IN_LAYER); }

  void Refresh();
  void RefreshMoney();
  void RefreshGems();
  /// Until the player's new gems land there, the number is that before; take it back if none come.
  void AwaitGems(bool areComing);
  void RefreshBuilders();
  void RefreshResearchTokens();
  void RefreshEnergy();
  void RefreshWater();
  void RefreshWarehouse();

  /// Currencies that were earned fly to the tabs.
  void AddTargetsTo(ResourceEffectsService& effects);

 private:
  Tween FadeTo(float opacity);

  ElementGroup& _group = Object().Add<ElementGroup>();

  Inject<Tweens> _tweens;
  Inject<economy::ICurrencyService> _currencies;
  Inject<shell::PrettifierService> _numbers;
  Inject<world::IBuildersService> _buildersService;
  Inject<zones::EnergySystem> _energySystem;
  Inject<production::IWaterController> _waterController;
  Inject<UIWarehouseService> _warehouseService;
  Inject<IShopMenu> _shop;
  Inject<NavigationService> _navigation;
  std::vector<Subscription> _clicks;
};

}  // namespace ambervine::ui
