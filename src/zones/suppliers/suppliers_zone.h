#pragma once

#include <vector>

#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"

namespace ambervine {
class Gauge;
class Texts;
}  // namespace ambervine

namespace ambervine::zones {

class ISuppliersSystem;
class ZonesBonusProvider;

/// The yard of the suppliers. Its figures decide how much they bring, and how often.
class SuppliersZoneController final : public AmbervineZoneController {
 public:
  using AmbervineZoneController::AmbervineZoneController;
  /// Of all suppliers together.
  int GetSupplierMaxAmount() const;
  float GetSupplierDuration() const;  // seconds
  void Tick(float deltaTime) override;

 private:
  Inject<ZonesBonusProvider> _bonusProvider;
};

/// Has a bar that fills until the next lorry leaves. When the orders have ended it shows how long
/// one takes.
class SuppliersZoneView final : public AmbervineZoneView {
 public:
  /// From where lorries appear, around the corners, into the yard. Empty without a gate.
  std::vector<Vector3> LorryWay() const;
  void TakePlaces(const PlacesRecord& places) override;
  void Initialize() override;
  void Tick(float deltaTime) override;
  void OnLateUpdate() override;

 private:
  Inject<ISuppliersSystem> _suppliers;
  Inject<Texts> _texts;
  std::vector<Vector3> _lane;  // as far as the yard, in which it is
  Ref<Gauge> _progressBar;
  bool _hasOrdered = false;
};

}  // namespace ambervine::zones
