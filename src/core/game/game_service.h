#pragma once

namespace ambervine::core {

/// A domain that lives with the world. It is bound under the name by which the world root's ordered
/// lists (`src/game/system/life_order.h`) call it:
///
///     container.Role<OvenSystem, core::IGameService>("oven");
class IGameService {
 public:
  virtual ~IGameService() = default;
  virtual void Initialize() {}
  virtual void Dispose() {}
  /// Once a frame while the game is played; seconds. Only some domains are ticked.
  virtual void Tick(float /*deltaTime*/) {}
};

}  // namespace ambervine::core
