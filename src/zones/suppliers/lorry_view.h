#pragma once

#include <array>
#include <memory>
#include <vector>

#include "production/delivery/delivery_system.h"
#include "shell/game/world_views.h"

namespace ambervine {
class ModelMaker;
class Thing;
class Tweens;
struct Model;
}  // namespace ambervine

namespace ambervine::zones {

class IZonesSystem;

/// A lorry that drives into the yard of the suppliers, unloads, backs out and drives away again.
class LorryView final : public Component, public production::IDelivererView {
 public:
  static void Build(SceneObject& root);
  void ShowComing(float seconds) override { Drive(seconds, true); }
  void ShowLeaving(float seconds) override { Drive(seconds, false); }
  void Hide() override { Object().SetActive(false); }

 private:
  void Drive(float seconds, bool isComing);
  /// So many metres behind the gate.
  void ShowAt(float distance, bool isComing);
  /// Answers false without a yard.
  bool FindWay();

  Inject<IZonesSystem> _zones;
  Inject<ModelMaker> _maker;
  Inject<Tweens> _tweens;
  Ref<Thing> _lorry;
  std::vector<Vector3> _way;                            // from the gate into the yard
  std::array<std::shared_ptr<const Model>, 8> _models;  // made when they are first seen
};

class LorryViewsPool final : public production::IDelivererViewsPool {
 public:
  Ref<production::IDelivererView> Spawn() override { return _views.Spawn(); }
  void Despawn(const Ref<production::IDelivererView>& view) override { _views.Despawn(view); }

 private:
  shell::WorldViews<LorryView> _views{"Lorry", 2};
};

}  // namespace ambervine::zones
