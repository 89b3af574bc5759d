#pragma once

#include <functional>

#include "core/game/game_service.h"
#include "engine/base/math.h"
#include "shell/game/world_views.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::economy {

class ITipJarSystem;

/// A coin that flies from a guest into the jar.
class TipJarEffect final : public Component {
 public:
  static constexpr float SPEED = 5;  // metres a second
  static constexpr float JUMP_POWER = 1;
  static void Build(SceneObject& root);
  void ShowAt(const Vector3& place, float scale);
};

class TipJarEffectsService final : public core::IGameService {
 public:
  /// Coins that still fly end with the game.
  void Dispose() override { _pool.Dispose(); }
  /// The tip itself is for the caller to add when the coin has landed.
  void ShowTipEffect(const Vector3& worldPosition, std::function<void()> onFinished);

 private:
  Inject<ITipJarSystem> _tipJarSystem;
  Inject<Tweens> _tweens;
  shell::WorldViews<TipJarEffect> _pool{"TipJarEffect", 5};
};

}  // namespace ambervine::economy
