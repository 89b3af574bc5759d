/*
 * Spawns pooled effects and gives them back when they are done. A call takes an effect, clears and
 * places it, sets its look and starts a sequence on real time, whose last step returns it to the
 * pool; flights to a receiver also tell it that they have landed. These sequences have the service
 * as their target, so Dispose can complete them together. The pool exists from Initialize to
 * Dispose, and spawning belongs between the two.
 */
#include "ui/effects/particle_effects_service.h"

#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/templates.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "ui/kit/style.h"
#include "ui/kit/text_lines.h"

namespace ambervine::ui {

namespace {

constexpr const char* kTemplate = "UI/ParticleEffect";
constexpr int kTrailsOrder = 990;  // over the menus
constexpr int kInitialEffects = 27;

// Seconds.
constexpr double kTravel = 1, kAttributeTravel = 0.5, kLabelTravel = 0.8, kBurst = 0.8;

// Any type other than these two gets the colour of grass.
const char* ColorOfCrop(const std::string& cropType) {
  if (cropType == "FISH") return "water";
  return cropType == "SEAWEED" ? "moss" : "grass";
}

const char* PieceOf(eParticleEffectType type) {
  switch (type) {
    case eParticleEffectType::LEAVES:
      return "sprig";
    case eParticleEffectType::SEEDS:
      return "seedling";
    case eParticleEffectType::WATERING:
      return "drop";
    case eParticleEffectType::FISH_EGGS:
      return "salmon";
    case eParticleEffectType::NET_SPLASH:
      return "drop";
    default:
      return nullptr;
  }
}

}  // namespace

ParticleEffectsService& ParticleEffectsService::AddTo(Scene& scene) {
  SceneObject& object = scene.Create("ParticleEffects");
  Element& canvas = object.Add<Element>();
  canvas.Stretch();
  canvas.order = kTrailsOrder;
  object.Add<ElementGroup>().blocksPointers = false;
  return object.Add<ParticleEffectsService>();
}

void ParticleEffectsService::Initialize() {
  // Registered first, because the pool looks the template up by this name right after.
  _templates->Register(kTemplate, [](SceneObject& root) { root.Add<ParticleEffect>(); });
  _pool = std::make_unique<core::InternalPool<ParticleEffect>>(*_templates->Find(kTemplate),
                                                               Object(), kInitialEffects);
}

void ParticleEffectsService::Dispose() {
  // Must come before the pool goes: the last step of a flight gives its effect back to the pool.
  _tweens->CompleteAllOf(this);
  if (_pool) _pool->Dispose();
  _pool.reset();
}

Vector2 ParticleEffectsService::ToScreen(const EffectPlace& place) const {
  if (auto* onScreen = std::get_if<Vector2>(&place)) return *onScreen;
  Ref<Camera> camera = _view->MainCamera();
  // Without a camera a world point can't be projected, so the middle of the view stands in: 400,
  // 300 for a view of 800 by 600.
  return camera ? camera->WorldToScreen(std::get<Vector3>(place)) : _view->Size() / 2.0f;
}

ParticleEffectsService::Effect ParticleEffectsService::Spawn(const EffectPlace& start) {
  Effect effect = _pool->Spawn();
  effect->Reset();
  effect->position = ToScreen(start);
  return effect;
}

/// To where the end is now, even when that moves on.
Tween ParticleEffectsService::Fly(const Effect& effect, const Vector2& end, double seconds) {
  Vector2 start = effect->position;
  // A way of no length can't be normalized. When start and end are the same, it stays zero from
  // the reset and no sparks are drawn.
  if (start != end) effect->way = glm::normalize(end - start);
  // The cubic ease starts slowly: on a flight of 1 s from x = 100 to x = 900, the effect is only
  // at 200 after half the time.
  return _tweens->Sequence().SetTarget(this).OnRealTime().Append(
      _tweens
          ->Change<Vector2>(start, end, seconds, [effect](Vector2 now) { effect->position = now; })
          .SetEase(Ease::InCubic));
}

void ParticleEffectsService::SpawnCropParticles(const std::string& icon, const EffectPlace& start,
                                                const Receiver& target, const std::string& cropType,
                                                std::function<void()> onArrived) {
  // Without a receiver the action doesn't run either, so nothing that has to happen may depend on
  // it.
  if (!target) return;
  Effect effect = Spawn(start);
  effect->icon = icon;
  effect->sparks = _style->ColorOf(ColorOfCrop(cropType));
  Fly(effect, target->GetFinishPosition(), kTravel)
      .Call([this, effect, target, onArrived = std::move(onArrived)] {
        if (onArrived) onArrived();
        // Tested again, since the reference may have become empty during the flight. The effect
        // goes back to the pool either way.
        if (target) target->OnUpgraded();
        _pool->Despawn(effect);
      });
}

Tween ParticleEffectsService::SpawnRankParticles(int level, const EffectPlace& start,
                                                 const Receiver& target,
                                                 std::function<void()> onArrived) {
  // The caller gets an empty tween here, and the action never runs.
  if (!target) return {};
  Effect effect = Spawn(start);
  effect->text = std::to_string(level);
  effect->sparks = _style->ColorOf("honey");
  return Fly(effect, target->GetFinishPosition(), kTravel)
      .Call([this, effect, target, onArrived = std::move(onArrived)] {
        if (target) target->OnUpgraded();
        // Given back before the action runs, so an action that spawns something can already use
        // this effect again.
        _pool->Despawn(effect);
        if (onArrived) onArrived();
      });
}

Tween ParticleEffectsService::SpawnAttributeParticle(const std::string& value, Color valueColor,
                                                     const std::string& icon,
                                                     const EffectPlace& start,
                                                     const Receiver& target) {
  if (!target) return {};
  Effect effect = Spawn(start);
  effect->icon = icon;
  effect->text = TextLines::Whole(value, 1, false).Lines().front().Text();  // without its marks
  effect->textColor = effect->sparks = valueColor;
  return Fly(effect, target->GetFinishPosition(), kAttributeTravel).Call([this, effect, target] {
    if (target) target->OnUpgraded();
    _pool->Despawn(effect);
  });
}

void ParticleEffectsService::SpawnLabelParticle(const std::string& labelKey,
                                                const EffectPlace& start, const EffectPlace& end) {
  Effect effect = Spawn(start);
  effect->text = _texts->Get(labelKey, "UI");
  Tween flight = Fly(effect, ToScreen(end), kLabelTravel);
  // Fly has just set the way; clearing it keeps the label free of sparks.
  effect->way = {0, 0};
  Color usual = effect->textColor;
  // The colour goes there and back in two loops of 0.4 s, which fill the 0.8 s of the flight. The
  // effect is given back after both.
  flight
      .Join(_tweens
                ->Change<Color>(usual, _style->ColorOf("coral"), kLabelTravel / 2,
                                [effect](Color now) { effect->textColor = now; })
                .SetLoops(2, true))
      .Call([this, effect] { _pool->Despawn(effect); });
}

void ParticleEffectsService::SpawnSimpleParticles(eParticleEffectType type,
                                                  const EffectPlace& place) {
  const char* piece = PieceOf(type);
  // The types that fly have no piece: they are logged as an error and nothing is spawned.
  if (!piece) return Log::Error("#PARTICLES# This type doesn't burst");
  SpawnPieces(piece, place);
}

void ParticleEffectsService::SpawnPieces(const std::string& picture, const EffectPlace& place) {
  // Before Initialize and after Dispose a burst is dropped silently.
  if (!_pool) return;
  Effect effect = Spawn(place);
  effect->icon = picture;
  // The effect itself stays where it is, and only the burst runs from 0 to 1. The pieces are fully
  // clear at 1, so nobody sees them vanish when the effect is given back.
  _tweens->Sequence()
      .SetTarget(this)
      .OnRealTime()
      .Append(_tweens->Change<float>(0, 1, kBurst, [effect](float now) { effect->burst = now; }))
      .Call([this, effect] { _pool->Despawn(effect); });
}

}  // namespace ambervine::ui
