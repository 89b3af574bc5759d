#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"

namespace ambervine::zones {

class SlotController;
class StorageContainer;

enum class eTransferStatus { PickUpPending = 0, InTransit = 1, Delivered = 2, Canceled = 3 };

/// How a carrier stands at one end of a transfer.
struct SlotInfo {
  Vector3 Position;  // where to walk to
  Quaternion FinalRotation{1, 0, 0, 0};
  Vector3 FinalPosition;
  std::string AnimationName;
};

/// Some units of one item on their way from a storage over a carrier's to another. Who carries them
/// picks up and delivers, several times when they are too many for one go. Made by
/// `TransferUseCases::ReserveTransfer`.
class PendingTransfer : public std::enable_shared_from_this<PendingTransfer> {
 public:
  PendingTransfer(StorageContainer& origin, StorageContainer& deliveryMan,
                  StorageContainer& destination, std::string itemType, int amount);

  // None once they have gone.
  const Ref<StorageContainer> Origin, DeliveryMan, Destination;
  const std::string ItemType;

  /// Still to be delivered.
  int Amount() const { return _amount; }
  /// Moved by the last step.
  int TransferingAmount() const { return _transferingAmount; }
  eTransferStatus Status() const { return _status; }

  std::optional<SlotInfo> PickupSlotInfo, DeliverSlotInfo;
  void SetPickupSlot(const SlotController& slot);
  void SetDeliverSlot(const SlotController& slot);

  // Each moves what it can. When that is nothing, it cancels the transfer and answers false.
  bool TryPickUp();
  bool TryDeliver();
  /// Gives back what was reserved. The carrier keeps what it holds.
  void Cancel();

 private:
  bool TryMove(const Ref<StorageContainer>& from, const Ref<StorageContainer>& to);
  void LeaveLists();

  int _amount;
  int _transferingAmount = 0;
  eTransferStatus _status = eTransferStatus::PickUpPending;
};

}  // namespace ambervine::zones
