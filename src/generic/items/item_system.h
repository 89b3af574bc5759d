#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "generic/model/inventory.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/calls.h"
#include "kernel/user/user_controller.h"

namespace ambervine {
class Random;
class WallClock;
}  // namespace ambervine
namespace ambervine::kernel {
class GameStaticModel;
class ServerTimeController;
}  // namespace ambervine::kernel
namespace ambervine::rules {
struct Belongings;
}

namespace ambervine::generic {

/// What the player does with his items. Each operation is done here at once, by the rules that the
/// server has too, and then told to the server. Nothing is taken back: when the server refuses, or
/// has something else then, a `SyncErrorEvent` restarts the game, which shows what the server has.
///
/// The operations answer `ItemsNone`, or the code of why nothing was done. Then no call-back runs;
/// else it runs once, with whether the server has agreed. It may be missing.
class ItemSystem {
 public:
  using ItemPtr = std::shared_ptr<Item>;
  using OnDone = std::function<void(bool)>;
  using Quantities = Table<std::string, int>;  // by the ids of the items

  virtual ~ItemSystem() = default;

  // What lies in the target slot comes to the source slot. Whoever cares whether the item fits asks
  // `Inventory::IsValidSlot` first.
  int MoveOrSwap(const std::string& sourceInventoryId, int sourcePosition,
                 const std::string& targetInventoryId, int targetPosition);
  int Move(const std::string& sourceInventoryId, int sourcePosition,
           const std::string& targetInventoryId, int targetPosition);
  int Swap(const std::string& inventoryId, int sourcePosition, int targetPosition);
  int Remove(const std::string& inventoryId, int position, int quantity);

  // Of an item that the player has, the server tells how many there are then.
  int CraftItem(const Item& item, Inventory& resources, OnDone onDone, int quantity);
  int CraftItem(const std::string& templateId, Inventory& resources, OnDone onDone, int quantity);
  int ImproveItem(const std::string& itemId, Inventory& resources, OnDone onDone);

  /// With a new id, and registered nowhere. Null for an unknown template.
  ItemPtr CreateNewItem(const std::string& templateId) const;
  /// The item that is registered under the id; without an id, the given one. When there is none, a
  /// new one, which is registered.
  ItemPtr FinItemValidInstance(const std::string& itemId, const std::string& templateId,
                               ItemPtr item);

  // Whether the records are what an operation has led to. An empty id is an empty slot.
  bool ValidateMove(const std::string& sourceInventoryId, int sourcePosition,
                    const std::string& targetInventoryId, int targetPosition,
                    const std::string& itemId, const std::string& formerTargetId) const;
  bool ValidateSwap(const std::string& inventoryId, int sourcePosition, int targetPosition,
                    const std::string& itemId, const std::string& formerTargetId) const;
  bool ValidateRemove(const std::string& inventoryId, int position, const std::string& itemId,
                      int quantityLeft) const;
  bool ValidateImproveItem(const std::string& itemId, int newLevel, const Quantities& materials,
                           const Inventory& resources) const;
  bool ValidateCraftItem(const std::string& templateId, const Quantities& materials,
                         const Inventory& resources, int currencyAmount, int position) const;
  void SendSyncErrorEvent(int errorCode) const;

 protected:
  /// Both ways to craft lead here. The item's id may be empty.
  virtual int doCraftItem(const std::string& itemId, const std::string& templateId,
                          Inventory& resources, OnDone onDone, int quantity);

 private:
  template <class TCall>
  int Exchange(const std::string& sourceInventoryId, int sourcePosition,
               const std::string& targetInventoryId, int targetPosition,
               const std::function<void(TCall&)>& fill);
  /// Sends a request after which the records must be as `isValid` says.
  template <class TCall>
  void Tell(const std::function<void(TCall&)>& fill, std::function<bool()> isValid);
  rules::Belongings Belongings() const;
  std::string ItemIdAt(const std::string& inventoryId, int position) const;
  bool Holds(const std::string& inventoryId, int position, const std::string& itemId) const;
  /// The template of the first material of which there isn't as much as expected; empty when all
  /// is.
  std::string FindMismatch(const Item& item, const Quantities& materials,
                           const Inventory& resources) const;

  Inject<kernel::GameStaticModel> _gameStaticModel;
  Inject<kernel::GameDynamicModel> _gameDynamicModel;
  Inject<kernel::IWarehouse<Item>> _itemWarehouse;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<kernel::UserController> _user;
  Inject<Random> _random;
  Inject<WallClock> _clock;
  Factory<Item> _itemFactory;
  kernel::Calls _calls;
};

/// Binds the items' system with its requests.
struct DIItemInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
