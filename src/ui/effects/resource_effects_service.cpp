/*
 * Shows currency as icons that pop up at a point and either fly to a widget in the header or
 * scatter and vanish. World points are turned into screen points first and then take the same path
 * as points of the UI. A flight looks up its configuration, chooses a number of icons by the
 * amount, takes them from a pool and gives each a sequence that ends by telling the target widget.
 * Initialize must have built the pool before anything can be shown. The outer tweens carry this
 * service as their target, which lets Dispose stop them before the pool goes.
 */
#include "ui/effects/resource_effects_service.h"

#include <cmath>
#include <numbers>

#include "economy/currencies/currency_service.h"
#include "economy/currencies/screen_middle.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/objects/scene.h"
#include "engine/objects/templates.h"
#include "engine/tweens/tweens.h"
#include "engine/view/element.h"
#include "engine/view/view.h"
#include "ui/effects/resource_effect_target.h"

namespace ambervine::ui {

namespace {

constexpr const char* kIconTemplate = "UI/ResourceIcon";
constexpr const char* kTag = "#RESOURCE EFFECTS# ";
constexpr const char* kGems = "GEMS";

constexpr int kInitialIcons = 10;
constexpr int kSpreadPoints = 8;
constexpr float kSpread = 46;  // points from where the icons pop up
constexpr int kExplosionIcons = 8;

// Seconds.
constexpr double kFadeDuration = 0.1;   // of an icon that comes or goes
constexpr double kSpawnDuration = 0.2;  // until the last icon has come
constexpr double kTravelToStartDuration = 0.1;
constexpr double kTravelDelay = 0.05;
constexpr double kTravelDuration = 0.5;
constexpr double kTravelExtraDuration = 0.1;  // more for each icon
constexpr double kExplosionDuration = 0.5;
constexpr float kSecondsPerGemIcon = 0.12f;
constexpr float kJitter = 0.1f;  // of size and speed

// Steps of 3 in a circle of 8 put neighbours in time 135 degrees apart: the indices 0 to 7 take
// the places 0, 3, 6, 1, 4, 7, 2, 5. As 3 and 8 share no divisor, no place repeats before index 8,
// which falls on that of index 0.
Vector2 SpreadPoint(int index) {
  float angle =
      2 * std::numbers::pi_v<float> * static_cast<float>(index * 3 % kSpreadPoints) / kSpreadPoints;
  return Vector2(std::cos(angle), std::sin(angle)) * kSpread;
}

}  // namespace

void ResourceEffectTarget::OnResourceElementReaches(double, int, int) {
  // Pieces can land faster than a jump of 0.1 seconds ends, so the earlier one is finished before
  // the next begins.
  _tweens->CompleteAllOf(this);
  _tweens->Sequence()
      .Append(_tweens->Scale(Object(), {1.3f, 1.3f, 1}, 0.05))
      .Append(_tweens->Scale(Object(), {1, 1, 1}, 0.05))
      .SetTarget(this)
      .OnRealTime();
}

ResourceEffectsService& ResourceEffectsService::AddTo(Scene& scene) {
  SceneObject& object = scene.Create("ResourceEffects");
  Element& canvas = object.Add<Element>();
  canvas.Stretch();
  canvas.order = 1000;
  return object.Add<ResourceEffectsService>();
}

void ResourceEffectsService::Initialize() {
  _templates->Register(kIconTemplate, [](SceneObject& root) {
    FlyingIcon& icon = root.Add<FlyingIcon>();
    icon.size = {30, 30};
    icon.pivot = {0.5f, 0.5f};
    // Touches pass through the icons. Fly also needs this group, to fade the icon.
    root.Add<ElementGroup>().blocksPointers = false;
  });
  _pool = std::make_unique<core::InternalPool<FlyingIcon>>(*_templates->Find(kIconTemplate),
                                                           Object(), kInitialIcons);
}

void ResourceEffectsService::Dispose() {
  // The callbacks of these tweens hand icons back to _pool, so they have to go before it does.
  _tweens->KillAllOf(this);
  if (_pool) _pool->Dispose();
  _pool.reset();
}

const ResourceEffectsService::Configuration* ResourceEffectsService::FindConfiguration(
    const std::string& type) const {
  auto found = std::ranges::find(_configurations, type, &Configuration::type);
  // A missing pool, before Initialize or after Dispose, is treated like an unknown type: the
  // callers get null and show nothing.
  if (found != _configurations.end() && _pool) return &*found;
  Log::Error(kTag + ("Couldn't find configuration for " + type) + " type of resource.");
  return nullptr;
}

Vector2 ResourceEffectsService::ToScreen(Vector3 point) const {
  Ref<Camera> camera = _view->MainCamera();
  return camera ? camera->WorldToScreen(point) : _view->Size() / 2.0f;
}

Vector2 ResourceEffectsService::OnScreen(Vector2 point) const {
  // kScreenMiddle is a marker and not a place, so it is replaced before any icon is put there.
  return point == economy::kScreenMiddle ? _view->Size() / 2.0f : point;
}

int ResourceEffectsService::CountFor(double amount) const {
  // The first setup also serves amounts that no setup lies below, and a later one wins only with a
  // larger threshold, so the first needs the smallest. The comparison is strict: with the default
  // setups 100 gives 3 icons, 101 gives 5 and 1001 gives 10.
  AmountSetup chosen = _setups.at(0);
  for (const AmountSetup& setup : _setups) {
    if (setup.resourceAmount < amount && setup.resourceAmount > chosen.resourceAmount) {
      chosen = setup;
    }
  }
  return chosen.elementsCount;
}

Ref<FlyingIcon> ResourceEffectsService::SpawnIcon(const Configuration& configuration,
                                                  Vector2 place) {
  Ref<FlyingIcon> icon = _pool->Spawn();
  // A pooled icon keeps the state of its last use, and a flight leaves it transparent, so picture,
  // opacity, place and scale are all set anew.
  icon->picture = configuration.icon;
  icon->Object().Get<ElementGroup>()->opacity = 1;
  icon->position = place;
  float size = 1 + _random->Range(-kJitter, kJitter);
  icon->Object().SetLocal({.scale = {size, size, 1}});
  return icon;
}

Tween ResourceEffectsService::MoveTo(const Ref<FlyingIcon>& icon, Vector2 place, double seconds) {
  // The start is passed as a function that reads the position, because Fly builds both of its
  // moves before either has run.
  return _tweens
      ->Change<Vector2>([icon] { return icon->position; }, place, seconds,
                        [icon](Vector2 position) { icon->position = position; })
      .SetEase(Ease::OutQuad);
}

// All icons fade in together; the wait after that makes them leave one by one. For piece 4 of 5
// the steps are 0.1 + 0.16 + 0.1 + 0.05 seconds and then a travel of 0.85 to 0.95, so it lands
// after 1.26 to 1.36 seconds.
Tween ResourceEffectsService::Fly(const Configuration& configuration, const Ref<FlyingIcon>& icon,
                                  Vector2 start, const Piece& piece) {
  Ref<Element> target = configuration.targetWidget->Object().Get<Element>();
  // The end is taken once, at the start; a header that moves later does not bend the flight.
  Vector2 end = target->GetRect({View::kWidth, View::kHeight}).Center();
  // Jitter can part two travels by 0.1 seconds at most, and each index adds 0.1 plus its share of
  // the spawn time. So pieces land in the order of their indices, on which Land relies.
  double travel = _random->Range(1 - kJitter, 1 + kJitter) * kTravelDuration +
                  kTravelExtraDuration * piece.index;
  auto fadeTo = [&](float opacity) {
    Ref<ElementGroup> group = icon->Object().Get<ElementGroup>();
    // Starts from the opposite opacity, so it suits only 0 and 1.
    return _tweens->Change<float>(1 - opacity, opacity, kFadeDuration,
                                  [group](float value) { group->opacity = value; });
  };
  icon->Object().Get<ElementGroup>()->opacity = 0;
  Tween flight = _tweens->Sequence()
                     .Append(fadeTo(1))
                     .Wait(kSpawnDuration / piece.count * piece.index)
                     .Append(MoveTo(icon, start + SpreadPoint(piece.index), kTravelToStartDuration))
                     .Wait(kTravelDelay)
                     .Append(MoveTo(icon, end, travel));
  // The fade covers the last 0.1 seconds of the travel and does not lengthen the sequence, so Land
  // runs on arrival. The callback holds copies of configuration and piece, not references into
  // _configurations.
  return flight.Insert(flight.Duration() - kFadeDuration, fadeTo(0))
      .Call([this, configuration, piece] { Land(configuration, piece); });
}

void ResourceEffectsService::Land(const Configuration& configuration, const Piece& piece) {
  ResourceEffectTarget& target = *configuration.targetWidget;
  if (piece.index + 1 == piece.count) {
    target.OnAllResourceElementsReached(piece.count);
  } else {
    target.OnResourceElementReaches(piece.amount, piece.index, piece.count);
  }
  // The balance changed when the server answered: the number counts on from the last one.
  if (configuration.type == kGems && piece.index == 0) {
    target.ChangeValueWithTween(_currencies->GetGems(),
                                static_cast<float>(piece.count) * kSecondsPerGemIcon);
  }
}

void ResourceEffectsService::ShowCurrencyFlightFromUiPoint(const std::string& currencyType,
                                                           double amount, Vector2 start) {
  const Configuration* configuration = FindConfiguration(currencyType);
  if (!configuration) return;
  start = OnScreen(start);
  int count = CountFor(amount);
  std::vector<Ref<FlyingIcon>> icons;
  Tween play = _tweens->Sequence();
  for (int i = 0; i < count; ++i) {
    icons.push_back(SpawnIcon(*configuration, start));
    // Inserted at 0, the flights run side by side, and the sequence becomes as long as the
    // longest.
    play.Insert(0, Fly(*configuration, icons.back(), start, {amount / count, i, count}));
  }
  play.Wait(1).SetTarget(this).OnRealTime().Call(
      [this, icons, target = configuration->targetWidget] {
        // Icons return together a second after the last landing, already transparent. The target
        // is checked again, as it may have gone by then.
        for (const Ref<FlyingIcon>& icon : icons) _pool->Despawn(icon);
        if (target) target->OnAllResourceElementsReached(0);
      });
}

void ResourceEffectsService::ShowCurrencyFlightFromWorldPosition(const std::string& currencyType,
                                                                 double amount, Vector3 start) {
  ShowCurrencyFlightFromUiPoint(currencyType, amount, ToScreen(start));
}

void ResourceEffectsService::ShowCurrencyExplosionFromUiPosition(const std::string& currencyType,
                                                                 Vector2 point) {
  const Configuration* configuration = FindConfiguration(currencyType);
  if (!configuration) return;
  point = OnScreen(point);
  for (int i = 0; i < kExplosionIcons; ++i) {
    Ref<FlyingIcon> icon = SpawnIcon(*configuration, point);
    // Eight icons fill the eight places, 69 points out. They do not fade; each goes back to the
    // pool by itself when its move ends.
    MoveTo(icon, point + SpreadPoint(i) * 1.5f, kExplosionDuration)
        .SetTarget(this)
        .OnRealTime()
        .OnComplete([this, icon] { _pool->Despawn(icon); });
  }
}

void ResourceEffectsService::ShowCurrencyExplosionFromWorldPosition(const std::string& currencyType,
                                                                    Vector3 point) {
  ShowCurrencyExplosionFromUiPosition(currencyType, ToScreen(point));
}

}  // namespace ambervine::ui
