#pragma once

#include "ui/effects/particle_receivers.h"
#include "ui/kit/label.h"

namespace ambervine {
class Texts;
class Tweens;
}  // namespace ambervine

namespace ambervine::ui {

class ParticleEffectsService;

/// A ring that closes until something is ready again. Its state is then `Done`.
class ProgressCooldownWidget final : public Widget {
 public:
  Label& cooldown = Add<Label>("cooldown");

  /// Does nothing while it is hidden.
  void SetRemainingSeconds(float remaining, float whole);
  float Fill() const { return _fill; }

 protected:
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  float _fill = 0;  // from 0 to 1
  Inject<Texts> _texts;
};

/// A level as a number, which a gain flies to and lifts.
class LevelIndicatorWidget final : public Label, public IParticlesReceiverWidget {
 public:
  bool throwsSparks = true;  // as it rises
  void SetLevel(int level) { text = std::to_string(level); }

  eParticleEffectType ParticleType() const override { return eParticleEffectType::LEVEL_UP; }
  Vector2 GetFinishPosition() const override;
  void OnUpgraded() override;

 private:
  Inject<ParticleEffectsService> _particles{Need::Optional};
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
