#pragma once

#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "zones/zone/zone_sub_controller.h"

namespace ambervine {
class SceneObject;
}

namespace ambervine::people {
class IZoneCleaningService;
}

namespace ambervine::zones {

class CleanableAmbervineSlotController;

/// A zone whose places get dirty.
class ICleanableZone {
 public:
  virtual ~ICleanableZone() = default;
  virtual bool HasDirtyElements() const = 0;
  virtual std::vector<std::string> GetDirtyElementsIDs() const = 0;
  virtual void StartCleaning(const std::string& elementId, Ref<SceneObject> jobBindingPoint) = 0;
  virtual void TrySetDirty(const std::string& elementId) = 0;
};

/// The dirty seats of a table, and the waiters who are on their way to clean them: one for a seat.
class ZoneCleaningSubController final : public ZoneSubController {
 public:
  static constexpr int kNoWaiter = -1;
  using ZoneSubController::ZoneSubController;

  void Dispose() { _cleaningSlots.clear(); }
  /// Whenever the zone's slots have changed.
  void RefreshCleaningSlots();

  void AssignWaiterToCleaningSlot(const std::string& slotId, int waiterId);
  void FreeCleaningSlot(const std::string& slotId);
  int GetWaiterID(const std::string& slotId) const;

  bool HasDirtyElements() const;
  bool HasDirtyElementsUnassigned() const;
  std::vector<std::string> GetDirtyElementsIDs() const;
  /// Those that no waiter goes to.
  std::vector<std::string> GetFreeDirtyElementsIDs() const;
  bool IsElementDirty(const std::string& elementId) const;
  void StartCleaning(const std::string& elementId, Ref<SceneObject> jobBindingPoint);
  void ForceSetDirty(const std::string& elementId);
  /// By the seat's probability.
  void TrySetDirty(const std::string& elementId);
  /// Null when it isn't known.
  CleanableAmbervineSlotController* GetCleanableSlot(const std::string& elementId) const;
  std::string GetSlotViewType(const std::string& elementId) const;

  std::vector<std::string> Save() const { return GetDirtyElementsIDs(); }
  /// Seats that aren't there yet get dirty at the next refresh.
  void Load(const std::vector<std::string>& dirtySlots);

 private:
  void SetDirty(const std::string& elementId);
  void SetDirtViewTransform(const std::string& elementId);

  Inject<people::IZoneCleaningService> _cleaningService;
  /// By id. A seat is none while its table is rebuilt.
  Table<std::string, Ref<CleanableAmbervineSlotController>> _cleaningSlots;
  Table<std::string, int> _waiters;  // by slot
  std::vector<std::string> _loadedDirtSlots;
};

}  // namespace ambervine::zones
