#pragma once

namespace ambervine::core {

/// What a domain of the game offers to the world root, which runs all domains in fixed orders. The
/// ports of the domains derive from it; one without an owner yet is bound as it is, and does
/// nothing.
class IGameService {
 public:
  virtual ~IGameService() = default;
  virtual void Initialize() {}
  virtual void Dispose() {}
  /// Once a frame while the game is played; seconds. Only some domains are ticked.
  virtual void Tick(float /*deltaTime*/) {}
};

}  // namespace ambervine::core
