#pragma once

#include <memory>
#include <string>

#include "engine/base/enum_names.h"
#include "engine/container/factory.h"
#include "zones/slots/slot_controller.h"
#include "zones/slots/slot_view.h"

namespace ambervine::zones {

class AmbervineZoneTimedJobSubController;

enum class eDirtViewType { UNKNOWN = 0, TEST_ONE = 1, TEST_TWO = 2 };
ENUM_NAMES(eDirtViewType, UNKNOWN, TEST_ONE, TEST_TWO);

/// A place that gets dirty.
class CleanableAmbervineSlotView : public SlotView {
 public:
  using SlotView::SlotView;
  std::string CleaningAnimationID;  // of whoever cleans it
  Ref<SceneObject> CleaningAnimationPosition;
  Ref<SceneObject> DirtPosition;
  eDirtViewType DirtType = eDirtViewType::UNKNOWN;
};

class TableSeatSlotView final : public CleanableAmbervineSlotView {
 public:
  TableSeatSlotView() : CleanableAmbervineSlotView(eSlotType::CLIENT_TABLE_SEAT) {}
  Ref<SceneObject> WaiterTransform;      // where the waiter stands
  std::string WaiterAttendingAnimation;  // while he takes the order
  Ref<SceneObject> ClientJobBindingPoint;
  Ref<SceneObject> StorageVisualParent;  // what was ordered stands here
};

class CleanableAmbervineSlotController : public SlotController {
 public:
  CleanableAmbervineSlotController(ZoneController& ownerZone, SlotModel model);
  const std::string ID;  // in the whole city
  Ref<CleanableAmbervineSlotView> CleanableView() const;
};

/// A seat at a table, with the order of the client who sits there and the waiter who serves him.
class TableSeatSlotController final : public CleanableAmbervineSlotController {
 public:
  static constexpr int kNoWaiter = -1;

  TableSeatSlotController(ZoneController& ownerZone, SlotModel model);
  ~TableSeatSlotController() override;

  Ref<TableSeatSlotView> SeatView() const;
  int ClientID() const { return Model().personId; }
  int WaiterID() const { return _waiterId; }
  bool HasWaiterReachedSlot() const { return _hasWaiterReachedSlot; }
  /// Null before `Initialize`.
  AmbervineZoneTimedJobSubController* Job() const { return _job.get(); }

  void Initialize() override;
  void Dispose() override;
  void AssignWaiter(int waiterId) { _waiterId = waiterId; }
  void FreeWaiter();
  void OnWaiterReachesSlot() { _hasWaiterReachedSlot = true; }

 private:
  Factory<AmbervineZoneTimedJobSubController> _jobFactory;
  std::unique_ptr<AmbervineZoneTimedJobSubController> _job;
  int _waiterId = kNoWaiter;
  bool _hasWaiterReachedSlot = false;
};

}  // namespace ambervine::zones
