#pragma once

#include <memory>

#include "production/delivery/delivery_system.h"
#include "shell/game/world_views.h"

namespace ambervine {
class Assets;
class Thing;
class Tweens;
struct Model;
}  // namespace ambervine

namespace ambervine::zones {

class IZonesSystem;

/// A lorry that drives into the yard of the suppliers, unloads and drives away again.
class LorryView final : public Component, public production::IDelivererView {
 public:
  static void Build(SceneObject& root);
  void ShowComing(float seconds) override;
  void ShowLeaving(float seconds) override;
  void Hide() override { Object().SetActive(false); }

 private:
  void Drive(const Vector3& from, const Vector3& to, float seconds, bool isComing);
  /// Which way the city's lorries come; answers false without a yard.
  bool FindWay(Vector3& gate, Vector3& yard) const;

  Inject<IZonesSystem> _zones;
  Inject<Assets> _assets;
  Inject<Tweens> _tweens;
  Ref<Thing> _lorry;
};

class LorryViewsPool final : public production::IDelivererViewsPool {
 public:
  Ref<production::IDelivererView> Spawn() override { return _views.Spawn(); }
  void Despawn(const Ref<production::IDelivererView>& view) override { _views.Despawn(view); }

 private:
  shell::WorldViews<LorryView> _views{"Lorry", 2};
};

}  // namespace ambervine::zones
