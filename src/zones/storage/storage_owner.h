#pragma once

#include <string>

#include "engine/objects/scene_object.h"

namespace ambervine::zones {

class SlotController;
class StorageContainer;

/// What a storage is to its owner.
enum class eStorageContainerType { Input = 0, Output = 1, Warehouse = 2, Ghost = 3 };

/// Whose a storage is: a zone, by its id, or a person, by the number.
struct StorageOwnership {
  static constexpr const char* ZONE = "ZONE";
  static constexpr const char* PEOPLE = "PEOPLE";
  std::string OwnerId;
  std::string Context;
};

/// Whoever owns storages. They keep no capacities of their own but ask for them each time.
class IStorageDataProvider {
 public:
  virtual ~IStorageDataProvider() = default;
  virtual StorageOwnership Ownership() const = 0;
  /// Where a carrier stands to deliver, or to pick up; null without such a place.
  virtual SlotController* DeliveryManSlot() const { return nullptr; }
  virtual SlotController* PickUpSlot() const { return nullptr; }
  /// For all items together.
  virtual int GetGlobalStorageCapacity() const = 0;
  /// For one item.
  virtual int GetStorageCapacity(const std::string& itemId,
                                 const StorageContainer& storage) const = 0;
  /// Whether the storages take part in transfers now.
  virtual bool IsStorageAvailable() const { return true; }
  /// What the view of the items hangs above.
  virtual Ref<SceneObject> GetStorageBindingPoint(const StorageContainer& /*storage*/) const {
    return nullptr;
  }
};

/// Hears of changes in the storages of one owner.
class IStorageEventsListener {
 public:
  virtual ~IStorageEventsListener() = default;
  virtual void OnAmountAdded(StorageContainer&, const std::string& /*itemId*/, int /*amount*/) {}
  virtual void OnAmountRemoved(StorageContainer&, const std::string& /*itemId*/, int /*amount*/) {}
  /// After each of the others, and after amounts that were set.
  virtual void OnContainerChanged(StorageContainer&) {}
  virtual void OnClear(StorageContainer&) {}
};

/// Hears of changes in all storages, after their owners.
class IStorageEventsEmitter {
 public:
  virtual ~IStorageEventsEmitter() = default;
  virtual void OnStorageUpdated(const StorageOwnership&) {}
};

}  // namespace ambervine::zones
