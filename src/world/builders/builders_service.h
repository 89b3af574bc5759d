#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/observable.h"
#include "shell/game/world_views.h"
#include "world/builders/builders.h"

namespace ambervine {
class PeopleArtist;
class PersonFigure;
}  // namespace ambervine
namespace ambervine::kernel {
class UserModel;
}
namespace ambervine::zones {
class IZonesSystem;
class ZoneController;
}  // namespace ambervine::zones

namespace ambervine::world {

class CitySystem;

/// The workers of one builder, each at a place of the zone that is made for it.
class BuilderView final : public Component {
 public:
  static constexpr int WORKERS = 3;
  static void Build(SceneObject& root);
  /// Each has its own people, in vests and helmets of its colour.
  void SetType(eBuilderType type);
  void ShowOnSlots(zones::ZoneController& zone);
  void Hide();

 private:
  Inject<PeopleArtist> _artist;
  std::vector<Ref<PersonFigure>> _workers;
};

class BuildersService final : public core::IGameService, public IBuildersService {
 public:
  static constexpr int MAX_BUILDERS = 4;

  void Initialize() override { _builders.clear(); }
  void Dispose() override;
  int MaxBuilders() const override;
  int TotalBuildersCount() const override { return static_cast<int>(_builders.size()); }
  int IdleBuildersCount() const override;
  bool HasMaxBuilders() const override { return TotalBuildersCount() >= MaxBuilders(); }
  void StartService() override;
  bool PutToWork(const std::string& zoneId) override;
  bool ReleaseFromZone(const std::string& zoneId) override;

 private:
  struct Builder {
    Ref<BuilderView> view;
    std::string workingZone;  // empty: idle
  };
  void GrowTo(int amount);

  Inject<kernel::UserModel> _user;
  Inject<zones::IZonesSystem> _zones;
  Inject<CitySystem> _city;
  Inject<IUIBuildersListener> _header;
  shell::WorldViews<BuilderView> _views{"BuildersTeam", MAX_BUILDERS};
  std::vector<Builder> _builders;  // in the order of `eBuilderType`
  Subscription _reactiveSubscription;
};

}  // namespace ambervine::world
