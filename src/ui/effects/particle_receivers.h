#pragma once

#include <string>

#include "engine/base/math.h"

namespace ambervine::ui {

/// What a small effect tells of.
enum class eParticleEffectType {
  CROP = 0,
  LEVEL_UP = 1,
  LABEL = 2,
  ATTRIBUTE = 3,
  LEAVES = 4,
  SEEDS = 5,
  WATERING = 6,
  FISH_EGGS = 7,
  NET_SPLASH = 8
};

/// Part of a screen that a gain flies to; see `AmbervineUISystem::TryGetParticlesReceiverWidget`.
class IParticlesReceiverWidget {
 public:
  virtual ~IParticlesReceiverWidget() = default;
  virtual eParticleEffectType ParticleType() const = 0;
  /// The gain has arrived.
  virtual void OnUpgraded() = 0;
  /// On the screen.
  virtual Vector2 GetFinishPosition() const = 0;
};

class IParticlesAttributeReceiverWidget : public IParticlesReceiverWidget {
 public:
  virtual const std::string& AttributeID() const = 0;
  virtual const std::string& AttributeFamily() const = 0;
};

}  // namespace ambervine::ui
