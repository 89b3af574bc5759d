#include "ui/hud/ambervine_header.h"

#include <cmath>

#include "core/audio/sound_service.h"
#include "core/formatting/number_formatting.h"
#include "economy/currencies/currency_service.h"
#include "engine/tweens/tweens.h"
#include "production/water/water_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/effects/resource_effects_service.h"
#include "ui/services/ui_warehouse_service.h"
#include "world/builders/builders.h"
#include "zones/energy/energy_system.h"

namespace ambervine::ui {

namespace {

constexpr float kFadeSeconds = 0.15f;

std::string Written(double number) {
  return core::DoubleExtensions::ToDotSeparated(number, "N0");
}

class TabTarget final : public ResourceEffectTarget {
 public:
  void OnResourceElementReaches(double amount, int index, int totalCount) override {
    ResourceEffectTarget::OnResourceElementReaches(amount, index, totalCount);
    _sounds->PlaySound("money_arrives");
  }
  /// Gems count on when they have come.
  void ChangeValueWithTween(double number, float seconds) override {
    Object().GetInParents<HeaderTabWidget>()->ChangeValueWithTween(number, seconds);
  }

 private:
  Inject<core::ISoundService> _sounds;
};

}  // namespace

void HeaderTabWidget::ChangeValue(std::string text) {
  _tweens->KillAllOf(this);
  value.text = std::move(text);
}

void HeaderTabWidget::ChangeNumber(double number) {
  _number = number;
  ChangeValue(Written(number));
}

void HeaderTabWidget::ChangeValueWithTween(double number, float seconds) {
  _tweens->KillAllOf(this);
  _tweens
      ->Change<double>(_number, number, seconds,
                       [this](double now) {
                         _number = std::round(now);
                         value.text = Written(_number);
                       })
      .SetTarget(this)
      .OnRealTime();
}

void HeaderBar::SetValues(double current, double maximum) {
  bar.value = maximum > 0 ? static_cast<float>(current / maximum) : 0;
  bar.caption.text = Written(current) + " / " + Written(maximum);
}

AmbervineHeader::AmbervineHeader() {
  ResetSortingLayer();
  _group.opacity = 0;
  _group.blocksPointers = false;
  money.icon.picture = "🪙";
  gems.icon.picture = "💎";
  tokens.icon.picture = "🔬";
  builders.icon.picture = "👷";
  energy.icon.picture = "⚡";
  water.icon.picture = "💧";
  warehouse.icon.picture = "📦";
}

void AmbervineHeader::Initialize() {
  _clicks.clear();
  auto listen = [this](Button& tab, std::string name) {
    _clicks.push_back(tab.onClick.Subscribe([this, name] { onTabClicked.Notify(name); }));
  };
  listen(gems, "gems");
  listen(tokens, "tokens");
  listen(builders, "builders");
}

void AmbervineHeader::AddTargetsTo(ResourceEffectsService& effects) {
  auto add = [&](const char* type, HeaderTabWidget& tab) {
    effects._configurations.push_back({type, tab.icon.picture, tab.icon.Object().Add<TabTarget>()});
  };
  add("MONEY", money);
  add("GEMS", gems);
  add("RESEARCH_TOKENS", tokens);
}

Tween AmbervineHeader::FadeTo(float opacity) {
  return _tweens->Change<float>([this] { return _group.opacity; }, opacity, kFadeSeconds,
                                [this](float now) { _group.opacity = now; });
}

Tween AmbervineHeader::Show(bool showWater, bool showEnergy, bool showWarehouse) {
  _tweens->KillAllOf(this);
  _showsWater = showWater;
  _showsEnergy = showEnergy;
  _showsWarehouse = showWarehouse;
  Refresh();
  return _tweens->Sequence().SetTarget(this).OnRealTime().Append(FadeTo(1)).Call(
      [this] { _group.blocksPointers = true; });
}

Tween AmbervineHeader::Hide() {
  _tweens->KillAllOf(this);
  return _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Call([this] { _group.blocksPointers = false; })
      .Append(FadeTo(0));
}

void AmbervineHeader::Refresh() {
  RefreshMoney();
  RefreshGems();
  RefreshBuilders();
  RefreshResearchTokens();
  RefreshEnergy();
  RefreshWater();
  RefreshWarehouse();
}

void AmbervineHeader::RefreshMoney() {
  money.ChangeValue(
      _numbers->ToShortNumber(std::floor(_currencies->MoneyController().GetAmount())));
}

void AmbervineHeader::RefreshGems() {
  gems.ChangeNumber(_currencies->GetGems());
}

void AmbervineHeader::RefreshBuilders() {
  builders.ChangeValue(_numbers->ToShortNumber(_buildersService->IdleBuildersCount()) + "/" +
                       _numbers->ToShortNumber(_buildersService->TotalBuildersCount()));
}

void AmbervineHeader::RefreshResearchTokens() {
  tokens.ChangeNumber(_currencies->ResearchTokensController().GetAmount());
}

/// It is seen when the menu wants it, and when the player has come so far.
void AmbervineHeader::RefreshBar(HeaderBar& bar, bool isWanted, eHideableUiFeature feature,
                                 double current, double maximum) {
  bar.SetValues(current, maximum);
  bar.SetShown(isWanted && _features->CanShow(feature));
}

void AmbervineHeader::RefreshEnergy() {
  RefreshBar(energy, _showsEnergy, eHideableUiFeature::ENERGY, _energySystem->UsedEnergy(),
             _energySystem->TotalEnergy());
}

void AmbervineHeader::RefreshWater() {
  RefreshBar(water, _showsWater, eHideableUiFeature::WATER, _waterController->GetFillAmount(),
             _waterController->GetCapacity());
}

void AmbervineHeader::RefreshWarehouse() {
  RefreshBar(warehouse, _showsWarehouse, eHideableUiFeature::WAREHOUSE,
             _warehouseService->GetWarehouseAmount(), _warehouseService->GetWarehouseCapacity());
}

}  // namespace ambervine::ui
