#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/container/factory.h"
#include "zones/storage/storage_container.h"

namespace ambervine::zones {

class IZonesSystem;

/// All storages of the city.
class ITransferContainerSystem : public core::IGameService {
 public:
  /// The owner keeps the storage, and both its owner and its listener outlive it.
  virtual std::unique_ptr<StorageContainer> Create(eStorageContainerType containerType,
                                                   IStorageDataProvider& dataProvider,
                                                   IStorageEventsListener* eventsListener) = 0;
  /// Takes a storage off the list. One that is destroyed leaves it by itself.
  virtual void Remove(const StorageContainer& container) = 0;
  /// The first that lists the item, even with an amount of 0, or null.
  virtual StorageContainer* FindContainer(eStorageContainerType containerType,
                                          const std::string& ofType) const = 0;
  /// All that list the item and take part in transfers now.
  virtual std::vector<StorageContainer*> FindAvailableContainer(
      eStorageContainerType containerType, const std::string& ofType) const = 0;
};

class TransferContainerSystem final : public ITransferContainerSystem {
 public:
  void Initialize() override { _containers.clear(); }
  void Dispose() override;
  std::unique_ptr<StorageContainer> Create(eStorageContainerType containerType,
                                           IStorageDataProvider& dataProvider,
                                           IStorageEventsListener* eventsListener) override;
  void Remove(const StorageContainer& container) override;
  StorageContainer* FindContainer(eStorageContainerType containerType,
                                  const std::string& ofType) const override;
  std::vector<StorageContainer*> FindAvailableContainer(eStorageContainerType containerType,
                                                        const std::string& ofType) const override;
  std::vector<StorageContainer*> Containers() const;

 private:
  Factory<StorageContainer> _containerFactory;
  std::vector<Ref<StorageContainer>> _containers;
};

/// The open screens that show what a zone stores.
class IUIStorageEventsListener {
 public:
  virtual ~IUIStorageEventsListener() = default;
  virtual void OnZoneStorageUpdated(const std::string& /*zoneId*/,
                                    const std::string& /*zoneType*/) {}
};

class StorageEventsEmitter final : public IStorageEventsEmitter {
 public:
  void OnStorageUpdated(const StorageOwnership& ownership) override;

 private:
  Inject<IZonesSystem> _zonesSystem;
  Inject<IUIStorageEventsListener> _uiEventsListener;
};

}  // namespace ambervine::zones
