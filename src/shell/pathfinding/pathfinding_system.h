#pragma once

#include "core/game/game_service.h"
#include "engine/base/observable.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine {
class Ways;
}

namespace ambervine::shell {

/// Keeps the walkable ground up to date. Changes only mark it; the world root rebuilds it once, a
/// frame later.
class IPathfindingSystem {
 public:
  virtual ~IPathfindingSystem() = default;
  /// How often the ground was scanned.
  virtual int GridVersion() const = 0;
  virtual bool IsDirty() const = 0;
  virtual void ScheduleRebuild() = 0;
  virtual void Rebuild() = 0;
  /// Beside the frames: it is done in one of the next ones.
  virtual void RebuildSoon() = 0;
};

class PathfindingSystem final : public IPathfindingSystem, public core::IGameService {
 public:
  int GridVersion() const override { return _gridVersion; }
  bool IsDirty() const override { return _isDirty; }
  void Initialize() override;
  void Dispose() override { _scanned = {}; }
  void ScheduleRebuild() override { _isDirty = true; }
  void Rebuild() override;
  void RebuildSoon() override;

 private:
  Inject<Ways> _ways;
  Subscription _scanned;
  int _gridVersion = 0;
  bool _isDirty = false;
};

struct PathfindingModuleInstaller {
  void InstallBindings(Container& container) const {
    container.Single<PathfindingSystem, PathfindingSystem, IPathfindingSystem>();
    container.Role<PathfindingSystem, core::IGameService>("pathfinding");
  }
};

}  // namespace ambervine::shell
