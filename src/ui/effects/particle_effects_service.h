#pragma once

#include <functional>
#include <memory>
#include <string>
#include <variant>

#include "core/game/game_service.h"
#include "core/pools/internal_pool.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "ui/effects/particle_effect.h"
#include "ui/effects/particle_receivers.h"

namespace ambervine {
class Scene;
class Templates;
class Texts;
class Tweens;
class View;
}  // namespace ambervine

namespace ambervine::ui {

class Style;

/// A point of the screen, or one of the world.
using EffectPlace = std::variant<Vector2, Vector3>;

/// Lets what was gained fly to where the screen shows it. Whoever finds no receiver spawns nothing.
class ParticleEffectsService final : public Component, public core::IGameService {
 public:
  using Receiver = Ref<IParticlesReceiverWidget>;

  static ParticleEffectsService& AddTo(Scene& scene);

  /// The crop's visual type gives the colour. The action runs before the receiver hears of it.
  void SpawnCropParticles(const std::string& icon, const EffectPlace& start, const Receiver& target,
                          const std::string& cropType, std::function<void()> onArrived = {});
  // Screens complete these flights when they close.
  /// A new level. Here the action runs after the receiver has heard of it.
  Tween SpawnRankParticles(int level, const EffectPlace& start, const Receiver& target,
                           std::function<void()> onArrived = {});
  Tween SpawnAttributeParticle(const std::string& value, Color valueColor, const std::string& icon,
                               const EffectPlace& start, const Receiver& target);
  /// A text of the sheet "UI" that turns red and back on its way: something can't be done.
  void SpawnLabelParticle(const std::string& labelKey, const EffectPlace& start,
                          const EffectPlace& end);
  /// For the types from `LEAVES` on, which burst in place.
  void SpawnSimpleParticles(eParticleEffectType type, const EffectPlace& place);
  /// Pieces of a picture, which burst in place, too.
  void SpawnPieces(const std::string& picture, const EffectPlace& place);

  void Initialize() override;
  /// What is still flying arrives at once.
  void Dispose() override;

 private:
  using Effect = Ref<ParticleEffect>;
  Vector2 ToScreen(const EffectPlace& place) const;
  Effect Spawn(const EffectPlace& start);
  Tween Fly(const Effect& effect, const Vector2& end, double seconds);

  std::unique_ptr<core::InternalPool<ParticleEffect>> _pool;
  Inject<Style> _style;
  Inject<Templates> _templates;
  Inject<Texts> _texts;
  Inject<Tweens> _tweens;
  Inject<View> _view;
};

}  // namespace ambervine::ui
