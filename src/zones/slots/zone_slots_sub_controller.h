#pragma once

#include <functional>
#include <map>
#include <memory>
#include <vector>

#include "engine/container/inject.h"
#include "zones/slots/slot_controller.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine {
class Random;
}

namespace ambervine::zones {

class ISlotControllerFactory {
 public:
  virtual ~ISlotControllerFactory() = default;
  virtual std::unique_ptr<SlotController> Create(ZoneController& ownerZone, SlotModel model) = 0;
};

/// The slots of a zone, one for each slot view of its view.
class ZoneSlotsSubController final : public ZoneSubController {
 public:
  using Predicate = std::function<bool(const SlotController&)>;
  using ZoneSubController::ZoneSubController;

  void Dispose();
  void BindView(Ref<IZoneView> view);
  void UnbindView() { _zoneView = nullptr; }
  /// Adapts to the slot views that are there now. Slots that stay keep their reservations.
  void RefreshSlots();

  std::vector<SlotController*> Slots() const;
  SlotController* FindSlot(int slotIndex) const;
  SlotController* FindSlot(const Ref<ISlotView>& view) const;
  /// Those whose view lives, in the order of their ids.
  std::vector<SlotController*> FindSlots(const Predicate& predicate) const;
  SlotController* GetRandomSlot(const Predicate& predicate) const;
  /// A random free one of that type, or else any of the type; null without one.
  SlotController* GetFreeSlotSafe(eSlotType type) const;
  bool HasSlot(const Predicate& predicate) const;

 private:
  Inject<ISlotControllerFactory> _slotControllerFactory;
  Inject<Random> _random;
  std::map<int, std::unique_ptr<SlotController>> _slotsInScene;
  Ref<IZoneView> _zoneView;
};

}  // namespace ambervine::zones
