/*
 * Applies moves, removals, crafting and improvements to the player's records first, by way of
 * Belongings, and then tells the server. A code other than ItemsNone means the action was refused
 * and no request was sent. On the reply to a move, swap or removal, the records are compared with
 * the state expected when it was asked for; a difference, like a failed call, is announced as a
 * SyncErrorEvent. Local changes are not undone here. The item warehouse has to keep up with the
 * records, so new items are registered and used-up ones unregistered.
 */
#include "generic/items/item_system.h"

#include "core/formatting/random_id_generator.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "generic/items/item_calls.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/error_codes.h"
#include "kernel/time/server_time_controller.h"
#include "rules/items/belongings.h"

namespace ambervine::generic {

using kernel::ErrorCodes;

rules::Belongings ItemSystem::Belongings() const {
  return {_gameStaticModel->items, _gameStaticModel->inventories, _gameDynamicModel->items,
          _gameDynamicModel->inventories};
}

std::string ItemSystem::ItemIdAt(const std::string& inventoryId, int position) const {
  const auto* inventory = _gameDynamicModel->inventories.Get(inventoryId);
  // An unknown inventory gives "" just as an empty slot does, which is why Holds asks for the
  // inventory separately.
  return inventory ? inventory->GetSlotByPosition(position).itemId : "";
}

void ItemSystem::SendSyncErrorEvent(int errorCode) const {
  _messageBus->Notify(kernel::SyncErrorEvent(errorCode));
}

// fill may use references to the caller's variables, as it belongs to the sending; isValid is kept
// until the reply and must own what it captures. If the server accepts but the records differ, the
// event carries the reply's own errorCode.
template <class TCall>
void ItemSystem::Tell(const std::function<void(TCall&)>& fill, std::function<bool()> isValid) {
  _calls.Send<TCall>(
      [&](TCall& call) {
        call.Time(_serverTime->GetServerTimestamp());
        fill(call);
      },
      [this, isValid = std::move(isValid)](TCall& reply) {
        if (!isValid()) SendSyncErrorEvent(reply.errorCode);
      },
      [this](const kernel::CallBase& failed) { SendSyncErrorEvent(failed.errorCode); });
}

// Slots

int ItemSystem::MoveOrSwap(const std::string& sourceInventoryId, int sourcePosition,
                           const std::string& targetInventoryId, int targetPosition) {
  // Within one inventory this sends CallSwap, which names no target inventory; between two it
  // sends CallMove.
  return sourceInventoryId == targetInventoryId
             ? Swap(sourceInventoryId, sourcePosition, targetPosition)
             : Move(sourceInventoryId, sourcePosition, targetInventoryId, targetPosition);
}

template <class TCall>
int ItemSystem::Exchange(const std::string& sourceInventoryId, int sourcePosition,
                         const std::string& targetInventoryId, int targetPosition,
                         const std::function<void(TCall&)>& fill) {
  // Noted before the exchange, while the item is still in the source slot.
  std::string itemId = ItemIdAt(sourceInventoryId, sourcePosition);
  int code =
      Belongings().Exchange(sourceInventoryId, sourcePosition, targetInventoryId, targetPosition);
  if (code != ErrorCodes::ItemsNone) return code;
  // Read after the exchange, when the source slot holds what the target had. If "a" goes to a slot
  // with "b", itemId is "a" and this is "b"; with an empty target it is "". The check on the reply
  // expects both in their new places.
  std::string formerTargetId = ItemIdAt(sourceInventoryId, sourcePosition);
  Tell<TCall>(
      [&](TCall& call) {
        call.SourceInventoryId(sourceInventoryId);
        call.SoruceSlotID(std::to_string(sourcePosition));
        fill(call);
        call.TargetSlotID(std::to_string(targetPosition));
      },
      [=, this] {
        return ValidateMove(sourceInventoryId, sourcePosition, targetInventoryId, targetPosition,
                            itemId, formerTargetId);
      });
  return code;
}

int ItemSystem::Move(const std::string& sourceInventoryId, int sourcePosition,
                     const std::string& targetInventoryId, int targetPosition) {
  return Exchange<CallMove>(sourceInventoryId, sourcePosition, targetInventoryId, targetPosition,
                            [&](CallMove& call) { call.TargetInventoryId(targetInventoryId); });
}

int ItemSystem::Swap(const std::string& inventoryId, int sourcePosition, int targetPosition) {
  return Exchange<CallSwap>(inventoryId, sourcePosition, inventoryId, targetPosition,
                            [](CallSwap&) {});
}

int ItemSystem::Remove(const std::string& inventoryId, int position, int quantity) {
  // Needed before the removal, which may empty the slot.
  std::string itemId = ItemIdAt(inventoryId, position);
  int code = Belongings().Remove(inventoryId, position, quantity);
  if (code != ErrorCodes::ItemsNone) return code;
  // No record left means the whole stack is gone, so the item leaves the warehouse too and the
  // check expects 0. With 5 held and 2 removed, the record stays and 3 is expected. The number is
  // copied for the check, since the record may change before the reply.
  const kernel::ItemDynamicModel* rest = _gameDynamicModel->items.Get(itemId);
  if (!rest) _itemWarehouse->Unregister(itemId);
  Tell<CallRemove>(
      [&](CallRemove& call) {
        call.SourceInventoryId(inventoryId);
        call.ItemId(itemId);
        call.Quantity(quantity);
      },
      [=, this, left = rest ? rest->quantity : 0] {
        return ValidateRemove(inventoryId, position, itemId, left);
      });
  return code;
}

// Recipes

int ItemSystem::ImproveItem(const std::string& itemId, Inventory& resources, OnDone onDone) {
  // onDone runs only once a request was sent; after a refusal here the caller has just the code.
  int code = Belongings().Improve(itemId, resources.GetId());
  if (code != ErrorCodes::ItemsNone) return code;
  _calls.Send<CallImproveItem>(
      [&](auto& call) {
        call.Time(_serverTime->GetServerTimestamp());
        call.DynamicItemId(itemId);
      },
      [onDone](CallImproveItem&) {
        if (onDone) onDone(true);
      },
      [this, onDone](const kernel::CallBase& failed) {
        if (onDone) onDone(false);
        SendSyncErrorEvent(failed.errorCode);
      });
  return code;
}

int ItemSystem::CraftItem(const Item& item, Inventory& resources, OnDone onDone, int quantity) {
  return doCraftItem(item.GetId(), item.TemplateId(), resources, std::move(onDone), quantity);
}

int ItemSystem::CraftItem(const std::string& templateId, Inventory& resources, OnDone onDone,
                          int quantity) {
  // If resources holds none of this template, the id stays empty and only the template says what
  // to craft.
  ItemPtr held = resources.GetitemByTemplate(templateId);
  return doCraftItem(held ? held->GetId() : "", templateId, resources, std::move(onDone), quantity);
}

int ItemSystem::doCraftItem(const std::string& itemId, const std::string& templateId,
                            Inventory& resources, OnDone onDone, int quantity) {
  ItemPtr item = _itemWarehouse->Find(itemId);
  // The template of an item that is found wins over the templateId passed in.
  auto type = _gameStaticModel->GetItem(item ? item->TemplateId() : templateId);
  if (!type) return ErrorCodes::ItemsInvalidInstanceId;
  if (quantity < 1) return ErrorCodes::ItemsNoQuantity;
  // Checked before Craft changes the records, while the currency is taken only after it succeeds.
  // With a cost of 100, having 100 is enough and 99 is not.
  if (_user->GetResourceAmount(type->crafting_currency) < type->crafting_cost) {
    return ErrorCodes::ItemsCraftingNotEnoughResources;
  }
  std::string craftedId = itemId;
  // If Craft calls the function, craftedId takes the id of the instance found or made, which is a
  // new one when itemId is empty or unknown. Otherwise itemId goes to the server as it is.
  int code = Belongings().Craft(itemId, type->id, resources.GetId(), 1, [&] {
    return craftedId = FinItemValidInstance(itemId, type->id, nullptr)->GetId();
  });
  if (code != ErrorCodes::ItemsNone) return code;
  _user->SpendResource(type->crafting_currency, type->crafting_cost);
  _calls.Send<CallCraftItem>(
      [&](auto& call) {
        call.Time(_serverTime->GetServerTimestamp());
        call.StaticItemId(type->id);
        call.DynamicItemId(craftedId);
        call.TargetInventory(resources.GetId());
        call.Quantity(quantity);
      },
      [onDone](CallCraftItem&) {
        if (onDone) onDone(true);
      },
      [this, onDone](const kernel::CallBase& failed) {
        SendSyncErrorEvent(failed.errorCode);
        if (onDone) onDone(false);
      });
  return code;
}

ItemSystem::ItemPtr ItemSystem::CreateNewItem(const std::string& templateId) const {
  auto type = _gameStaticModel->GetItem(templateId);
  if (!type) return nullptr;
  auto record = std::make_shared<kernel::ItemDynamicModel>();
  record->templateId = templateId;
  record->quantity = 1;
  // Draws again while the id is already among the player's items, since it becomes the key there.
  do {
    record->id = core::RandomIdGenerator::GenerateNewId(_clock->UtcNow(), *_random);
  } while (_gameDynamicModel->items.Get(record->id));
  return _itemFactory.Create(std::move(type), std::move(record));
}

// A given itemId replaces the item passed in, so that one counts only with an empty id. An id that
// is not found leads to a new item with an id of its own, not itemId. The answer is null when the
// template is unknown as well.
ItemSystem::ItemPtr ItemSystem::FinItemValidInstance(const std::string& itemId,
                                                     const std::string& templateId, ItemPtr item) {
  if (!itemId.empty()) item = _itemWarehouse->Find(itemId);
  if (item) return item;
  item = CreateNewItem(templateId);
  if (!item) return nullptr;
  // These two steps belong together: the records and the warehouse must both know the item under
  // the same id.
  _gameDynamicModel->items.Put(item->GetId(), item->SharedData());
  _itemWarehouse->Register(item->GetId(), item);
  return item;
}

// What the records must be like

bool ItemSystem::Holds(const std::string& inventoryId, int position,
                       const std::string& itemId) const {
  // Without the first test a missing inventory would pass for an empty slot whenever itemId is "".
  return _gameDynamicModel->inventories.Get(inventoryId) &&
         ItemIdAt(inventoryId, position) == itemId;
}

bool ItemSystem::ValidateMove(const std::string& sourceInventoryId, int sourcePosition,
                              const std::string& targetInventoryId, int targetPosition,
                              const std::string& itemId, const std::string& formerTargetId) const {
  return Holds(sourceInventoryId, sourcePosition, formerTargetId) &&
         Holds(targetInventoryId, targetPosition, itemId);
}

bool ItemSystem::ValidateSwap(const std::string& inventoryId, int sourcePosition,
                              int targetPosition, const std::string& itemId,
                              const std::string& formerTargetId) const {
  // A swap is checked as a move whose source and target inventory are the same.
  return ValidateMove(inventoryId, sourcePosition, inventoryId, targetPosition, itemId,
                      formerTargetId);
}

bool ItemSystem::ValidateRemove(const std::string& inventoryId, int position,
                                const std::string& itemId, int quantityLeft) const {
  // A negative count leaves the quantity open and asks only for the inventory. Zero wants the slot
  // empty; more wants the same item still there with exactly that quantity.
  if (quantityLeft < 0) return _gameDynamicModel->inventories.Get(inventoryId);
  if (quantityLeft == 0) return Holds(inventoryId, position, "");
  const kernel::ItemDynamicModel* item = _gameDynamicModel->items.Get(itemId);
  return Holds(inventoryId, position, itemId) && item && item->quantity == quantityLeft;
}

// Answers the template of the first crafting material that is not held, not listed or held in
// another quantity, and "" when all agree. The materials are keyed by the held item's id, not by
// its template: with 4 listed and 3 held, that material's template is returned.
std::string ItemSystem::FindMismatch(const Item& item, const Quantities& materials,
                                     const Inventory& resources) const {
  for (const std::string& templateId : item.Template().crafting_materials) {
    ItemPtr held = resources.GetitemByTemplate(templateId);
    const int* expected = held ? materials.Find(held->GetId()) : nullptr;
    if (!expected || *expected != held->Quantity()) return templateId;
  }
  return {};
}

bool ItemSystem::ValidateImproveItem(const std::string& itemId, int newLevel,
                                     const Quantities& materials,
                                     const Inventory& resources) const {
  ItemPtr item = _itemWarehouse->Find(itemId);
  // The record must still be one level below newLevel: 5 passes while the item is at 4.
  return item && newLevel == item->Data().level + 1 &&
         FindMismatch(*item, materials, resources).empty();
}

bool ItemSystem::ValidateCraftItem(const std::string& templateId, const Quantities& materials,
                                   const Inventory& resources, int currencyAmount,
                                   int /*position*/) const {
  // The item is sought among the resources, and its template then says which currency and
  // materials to compare. Both must equal the amounts passed in, not merely cover them.
  ItemPtr item = resources.GetitemByTemplate(templateId);
  if (!item) {
    Log::Info("#ItemSystem#  null item " + templateId);
    return false;
  }
  const std::string& currency = item->Template().crafting_currency;
  if (_user->GetResourceAmount(currency) != currencyAmount) {
    Log::Info("#ItemSystem#  resource amount not match -->" + currency);
    return false;
  }
  std::string mismatch = FindMismatch(*item, materials, resources);
  if (!mismatch.empty()) Log::Info("#ItemSystem#  item quantity not match -> " + mismatch);
  return mismatch.empty();
}

void DIItemInstaller::InstallBindings(Container& container) const {
  // The calls are installed along with the system that sends them.
  container.Single<ItemSystem>();
  container.Install<DIItemServiceInstaller>();
}

}  // namespace ambervine::generic
