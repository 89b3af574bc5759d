#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/records/record.h"
#include "engine/tweens/tween.h"
#include "world/world_ports.h"

namespace ambervine {
class Sign;
class Tweens;
}  // namespace ambervine
namespace ambervine::shell {
class IGameRoot;
class PrettifierService;
}  // namespace ambervine::shell

namespace ambervine::world {

/// A kind of effect: pictures that fly up from a point and fade.
struct WorldFxLook {
  std::vector<std::string> icons;  // in turn
  int count = 0;
  float seconds = 1;
  float height = 1;     // metres that they rise
  float size = 0.3f;    // of each icon, in metres
  float spread = 0.6f;  // metres
};
RECORD(WorldFxLook);

struct WorldFxSettings {
  Table<std::string, WorldFxLook> effects;  // by type
};
RECORD(WorldFxSettings);

/// One effect. It is hidden again when it ends.
class WorldFxController final : public Component {
 public:
  void SetLook(const WorldFxLook& look);
  void Play();
  /// A short number over it, with its sign.
  void SetAmount(double amount);
  bool IsPlaying() const { return _flight.IsActive(); }

 private:
  void ShowAt(float part);

  Inject<Tweens> _tweens;
  Inject<shell::PrettifierService> _prettifier;
  WorldFxLook _look;
  std::vector<Ref<SceneObject>> _pieces;
  Ref<Sign> _label;
  Tween _flight;
};

/// Short effects at points of the city, such as "money_collect".
class WorldFxSystem final : public core::IGameService, public IZonesWorldFxService {
 public:
  static constexpr int MAX_FX_BY_TYPE = 10;  // at once; more are left out

  /// The default type serves where the type is unknown. None when nothing is played.
  Ref<WorldFxController> SpawnFX(const std::string& type, const std::string& defaultType,
                                 const Vector3& position, const Quaternion& rotation);
  void SpawnFx(const std::string& type, const std::string& defaultType, const Vector3& position,
               const Quaternion& rotation) override {
    SpawnFX(type, defaultType, position, rotation);
  }
  void Dispose() override;

 private:
  Inject<WorldFxSettings> _settings;
  Inject<shell::IGameRoot> _game;
  Table<std::string, std::vector<Ref<WorldFxController>>> _effects;  // by type, playing or not
};

}  // namespace ambervine::world
