#pragma once

#include <string>

#include "core/game/game_service.h"
#include "engine/base/math.h"

namespace ambervine::world {

// What the world root uses of cameras, selection and effects. A port does nothing until its owner
// binds the real one.

struct IAmbervineCameraGameService : core::IGameService {};
struct IParticleEffectsGameService : core::IGameService {};
struct ISelectService : core::IGameService {};
struct IWorldFxGameService : core::IGameService {};
struct IStorageVisualsGameService : core::IGameService {};

/// The crew that builds zones.
class IBuildersService {
 public:
  virtual ~IBuildersService() = default;
  virtual int IdleBuildersCount() const { return 1; }
  /// Sends an idle builder to a zone.
  virtual void PutToWork(const std::string& /*zoneId*/) {}
  virtual void ReleaseFromZone(const std::string& /*zoneId*/) {}
};

class IZonesWorldFxService {
 public:
  virtual ~IZonesWorldFxService() = default;
  virtual void SpawnFx(const std::string& /*type*/, const std::string& /*defaultType*/,
                       const Vector3& /*position*/, const Quaternion& /*rotation*/) {}
};

struct IBuildersGameService : core::IGameService {
  virtual void StartService() {}
};

}  // namespace ambervine::world
