/*
 * Keeps the bar at the top of the screen up to date: tabs for currencies and builders, and bars
 * for energy, water and warehouse. The Refresh methods read the services and write the values,
 * while Show and Hide fade the whole header and each bar by itself. Tweens are tied to the tab,
 * bar or header they change, so a new change first stops the old one. Flying resources reach the
 * tabs through the targets added in AddTargetsTo.
 */
#include "ui/hud/ambervine_header.h"

#include <cmath>
#include <functional>
#include <utility>

#include "core/audio/sound_service.h"
#include "core/formatting/number_formatting.h"
#include "economy/currencies/currency_service.h"
#include "engine/tweens/tweens.h"
#include "production/water/water_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/effects/resource_effects_service.h"
#include "ui/kit/text_lines.h"
#include "ui/navigation/navigation_service.h"
#include "ui/other_screens.h"
#include "ui/services/ui_warehouse_service.h"
#include "ui/storage/zone_capacity_service.h"
#include "world/builders/builders.h"
#include "zones/energy/energy_system.h"

namespace ambervine::ui {

namespace {

constexpr float kFadeSeconds = 0.15f, kBarSeconds = 0.2f;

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
    // The target sits on the tab's icon, so it looks upwards for the tab that owns the number.
    Object().GetInParents<HeaderTabWidget>()->ChangeValueWithTween(number, seconds);
  }

 private:
  Inject<core::ISoundService> _sounds;
};

}  // namespace

void HeaderTabWidget::ChangeValue(std::string text) {
  // A count still running would overwrite the new text at its next step.
  _tweens->KillAllOf(this);
  value.text = std::move(text);
}

void HeaderTabWidget::ChangeNumber(double number) {
  // A refresh must not cut short a count towards the same number. While 100 counts up to 150, a
  // refresh with 150 is ignored, but one with 160 stops the count and writes 160 at once.
  if (_isWaiting || (_count.IsActive() && number == _end)) return;
  _number = number;
  ChangeValue(Written(number));
}

void HeaderTabWidget::ChangeValueWithTween(double number, float seconds) {
  _tweens->KillAllOf(this);
  // The awaited amount is arriving, so later refreshes may write again.
  _isWaiting = false;
  _end = number;
  _count = _tweens
               ->Change<double>(_number, number, seconds,
                                [this](double now) {
                                  // The number shown is kept at each step, so a count stopped at
                                  // 120 goes on from 120 and does not jump back to its start.
                                  _number = std::round(now);
                                  value.text = Written(_number);
                                })
               .SetTarget(this)
               .OnRealTime();
}

void HeaderBar::SetValues(double current, double maximum) {
  // 30 of 120 fill a quarter; a maximum of 0 leaves the bar empty instead of dividing by zero.
  bar.value = maximum > 0 ? static_cast<float>(current / maximum) : 0;
  bar.caption.text = Written(current) + OfWhole("honeyPale", Written(maximum));
}

void HeaderBar::Refresh() {
  // A bar on its way out stays shown until its opacity is 0, or it would vanish before the fade is
  // seen.
  bool isFading = _group.opacity > 0;
  SetShown((_isVisible || isFading) && _features->CanShow(_feature));
}

Tween HeaderBar::Show() {
  return ChangeTo(true);
}

Tween HeaderBar::Hide() {
  return ChangeTo(false);
}

Tween HeaderBar::ChangeTo(bool isVisible) {
  _tweens->KillAllOf(this);
  Tween change = _tweens->Sequence().SetTarget(this).OnRealTime();
  float opacity = isVisible ? 1.0f : 0.0f;
  // Set before the early return and before the fade, because Refresh reads it. After fading out,
  // the Refresh at the end finds opacity 0 and hides the bar.
  _isVisible = isVisible;
  // Nothing to fade: the empty sequence still gives the caller something to chain or insert.
  if (_group.opacity == opacity) return change;
  return change
      .Append(_tweens->Change<float>(_group.opacity, opacity, kBarSeconds,
                                     [this](float now) { _group.opacity = now; }))
      .Call([this] { Refresh(); });
}

AmbervineHeader::AmbervineHeader() {
  ResetSortingLayer();
  // Starts unseen and lets clicks through until Show has run.
  _group.opacity = 0;
  _group.blocksPointers = false;
  money.icon.picture = "coin";
  money.isButton = false;
  gems.icon.picture = "gem";
  tokens.icon.picture = "microscope";
  builders.icon.picture = "builder";
  energy.icon.picture = "bolt";
  water.icon.picture = "drop";
  warehouse.icon.picture = "box";
  water.SetFeature(eHideableUiFeature::WATER);
  warehouse.SetFeature(eHideableUiFeature::WAREHOUSE);
}

void AmbervineHeader::Initialize() {
  _clicks.clear();
  auto open = [this](Button& tab, eShopCategoryType category) {
    _clicks.push_back(tab.onClick.Subscribe([this, category] { _shop->ShowMenu(category); }));
  };
  open(gems, eShopCategoryType::GEMS);
  open(builders, eShopCategoryType::BUILDERS);
  open(tokens, eShopCategoryType::TOKENS);
  // The zone id is asked for at the click, not here, so it is the one valid at that moment.
  auto lead = [this](Button& bar, std::function<std::string()> zoneId) {
    _clicks.push_back(bar.onClick.Subscribe([this, zoneId = std::move(zoneId)] {
      _navigation->Navigate("HEADER", zoneId(), NavigationConstants::SOURCE_TYPE_NOTIFICATION,
                            NavigationConstants::TARGET_TYPE_ZONE);
    }));
  };
  lead(energy, [this] { return _warehouseService->GetGeneratorId(); });
  lead(warehouse, [this] { return _warehouseService->GetWarehouseId(); });
}

void AmbervineHeader::AddTargetsTo(ResourceEffectsService& effects) {
  auto add = [&](const char* type, HeaderTabWidget& tab) {
    // Takes the picture from the tab's icon, which the constructor has set.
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
  Tween barsChange = _tweens->Sequence();
  auto change = [&](HeaderBar& bar, bool isWanted) {
    // All are inserted at 0, so the three bars change side by side and not one after another.
    barsChange.Insert(0, isWanted ? bar.Show() : bar.Hide());
  };
  change(water, showWater);
  change(energy, showEnergy);
  change(warehouse, showWarehouse);
  // Comes after the bars have been told whether they are wanted, so those about to appear are
  // switched on before they fade in.
  Refresh();
  return _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(FadeTo(1))
      .Call([this] { _group.blocksPointers = true; })
      .Append(barsChange);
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

void AmbervineHeader::AwaitGems(bool areComing) {
  // Set before the refresh: while gems are on their way the refresh leaves the old number, and
  // when the waiting is called off it writes the current one.
  gems.SetWaiting(areComing);
  RefreshGems();
}

void AmbervineHeader::RefreshBuilders() {
  // Idle builders come first, then the total: two idle of five read as 2 of 5.
  builders.ChangeValue(
      _numbers->ToShortNumber(_buildersService->IdleBuildersCount()) +
      OfWhole("bark", _numbers->ToShortNumber(_buildersService->TotalBuildersCount())));
}

void AmbervineHeader::RefreshResearchTokens() {
  tokens.ChangeNumber(_currencies->ResearchTokensController().GetAmount());
}

void AmbervineHeader::RefreshEnergy() {
  energy.SetValues(_energySystem->UsedEnergy(), _energySystem->TotalEnergy());
  energy.Refresh();
}

void AmbervineHeader::RefreshWater() {
  water.SetValues(_waterController->GetFillAmount(), _waterController->GetCapacity());
  water.Refresh();
}

void AmbervineHeader::RefreshWarehouse() {
  warehouse.SetValues(_warehouseService->GetWarehouseAmount(),
                      _warehouseService->GetWarehouseCapacity());
  // Reads the fill that SetValues has just worked out, so it has to come after it.
  warehouse.bar.Wear(warehouse.bar.value >= kNearlyFull ? "FullBar" : "");
  warehouse.Refresh();
}

}  // namespace ambervine::ui
