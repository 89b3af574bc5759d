/*
 * Keeps a list of the storages it has created and searches it by kind and item. The list doesn't
 * own them: Create hands the storage to the caller and keeps a Ref, which may turn out empty
 * later, so each walk over the list checks for that. A separate emitter passes changes in the
 * storages of zones on to the screens.
 */
#include "zones/storage/transfer_container_system.h"

#include "zones/zone/zones_system.h"

namespace ambervine::zones {

void TransferContainerSystem::Dispose() {
  // Containers() returns a list of its own, so the loop doesn't depend on _containers staying
  // unchanged while storages are emptied.
  for (StorageContainer* container : Containers()) {
    container->RawData.Clear(false);
    container->TransferOps.CancelAllPendingTransfers();
  }
  _containers.clear();
}

std::unique_ptr<StorageContainer> TransferContainerSystem::Create(
    eStorageContainerType containerType, IStorageDataProvider& dataProvider,
    IStorageEventsListener* eventsListener) {
  auto container = _containerFactory.Create(containerType, dataProvider, eventsListener);
  _containers.emplace_back(*container);
  return container;
}

void TransferContainerSystem::Remove(const StorageContainer& container) {
  // Compares addresses, not contents, and sweeps out empty entries on the same pass.
  std::erase_if(_containers,
                [&](const auto& listed) { return !listed || listed.Get() == &container; });
}

std::vector<StorageContainer*> TransferContainerSystem::Containers() const {
  std::vector<StorageContainer*> containers;
  for (const auto& listed : _containers) {
    if (listed) containers.push_back(listed.Get());
  }
  return containers;
}

StorageContainer* TransferContainerSystem::FindContainer(eStorageContainerType containerType,
                                                         const std::string& ofType) const {
  // Storages are listed in the order of their creation, so the oldest that fits wins. Whether it
  // is available isn't asked here.
  for (const auto& listed : _containers) {
    bool fits = listed && listed->ContainerType == containerType && listed->HasItemType(ofType);
    if (fits) return listed.Get();
  }
  return nullptr;
}

std::vector<StorageContainer*> TransferContainerSystem::FindAvailableContainer(
    eStorageContainerType containerType, const std::string& ofType) const {
  std::vector<StorageContainer*> found;
  for (const auto& listed : _containers) {
    // The empty entry has to be ruled out first, as the other tests look into the storage.
    bool fits = listed && listed->ContainerType == containerType && listed->HasItemType(ofType);
    if (fits && listed->IsAvailable()) found.push_back(listed.Get());
  }
  return found;
}

void StorageEventsEmitter::OnStorageUpdated(const StorageOwnership& ownership) {
  // For other owners the id isn't that of a zone, so there is nothing to look up.
  if (ownership.Context != StorageOwnership::ZONE) return;
  if (ZoneController* zone = _zonesSystem->Find(ownership.OwnerId)) {
    _uiEventsListener->OnZoneStorageUpdated(ownership.OwnerId, zone->Model().staticModel.zoneType);
  }
}

}  // namespace ambervine::zones
