/*
 * Declares the interface through which items are lent to owners, and the game service that
 * implements it. Stock and holders share one table, keyed by item id, and availability is worked
 * out from it on each query instead of being stored. The table is emptied both when the service
 * starts and when it is disposed of, so stock has to be added after Initialize.
 */
#pragma once

#include <set>
#include <string>

#include "core/game/game_service.h"
#include "engine/base/table.h"

namespace ambervine::production {

/// Things that staff hold, each at most one of a kind. It isn't saved.
class IItemInventorySystem {
 public:
  virtual ~IItemInventorySystem() = default;
  virtual void AddItem(const std::string& itemId, int amount) = 0;
  /// Answers whether the owner has one now.
  virtual bool TakeOne(const std::string& itemId, const std::string& ownerId) = 0;
  virtual bool IsAvailable(const std::string& itemId) const = 0;
  /// Those that nobody holds.
  virtual int GetAvailableItemCount(const std::string& itemId) const = 0;
  virtual int GetTotalItemCount(const std::string& itemId) const = 0;
  // False if the item is unknown or this owner doesn't hold it; nothing changes then.
  virtual bool ReturnToInventory(const std::string& itemId, const std::string& ownerId) = 0;
  virtual void ReturnAllToInventory(const std::string& ownerId) = 0;
  // Affects the items that the previous owner holds, and no others.
  virtual void TransferItems(const std::string& previousOwnerId, const std::string& newOwnerId) = 0;
};

class ItemInventorySystem final : public core::IGameService, public IItemInventorySystem {
 public:
  void Initialize() override { _items.clear(); }
  void Dispose() override { _items.clear(); }

  void AddItem(const std::string& itemId, int amount) override;
  bool TakeOne(const std::string& itemId, const std::string& ownerId) override;
  bool IsAvailable(const std::string& itemId) const override {
    return GetAvailableItemCount(itemId) > 0;
  }
  int GetAvailableItemCount(const std::string& itemId) const override;
  int GetTotalItemCount(const std::string& itemId) const override;
  bool ReturnToInventory(const std::string& itemId, const std::string& ownerId) override;
  void ReturnAllToInventory(const std::string& ownerId) override;
  void TransferItems(const std::string& previousOwnerId, const std::string& newOwnerId) override;

 private:
  // Each owner accounts for one unit: a total of 5 with 2 owners leaves 3 available. Giving a unit
  // back means erasing the owner, never raising the total.
  struct Item {
    int totalAmount = 0;
    std::set<std::string> owners;  // of one unit each
    int AvailableAmount() const { return totalAmount - static_cast<int>(owners.size()); }
  };
  Table<std::string, Item> _items;
};

}  // namespace ambervine::production
