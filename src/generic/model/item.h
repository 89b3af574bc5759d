#pragma once

#include "generic/model/model.h"
#include "generic/stats/stats_collection.h"
#include "kernel/data/records/player_records.h"

namespace ambervine::generic {

/// What an item is good for. A slot of the category ALL takes every item.
STRING_ENUM(ItemCategory, NONE, WEAPON, SHIELD, HEAD, CHEST, FEET, ONE_HAND, EQUIPPABLE, CONSUMABLE,
            CRAFTING, FRAGMENTS, ALL);
STRING_ENUM(ItemType, NONE, ITEM, CRAFTING, PETFRAGMENT, SLOTITEM, CHEST);

/// One of the player's items, or a stack of them. Whoever wears it gets the modifiers of the item's
/// own record; those of its template are only shown.
class Item final : public TemplateModel<kernel::ItemStaticModel, kernel::ItemDynamicModel> {
 public:
  Item(std::shared_ptr<kernel::ItemStaticModel> itsTemplate,
       std::shared_ptr<kernel::ItemDynamicModel> data);

  ItemType Type;
  std::vector<ItemCategory> Categories;
  const StatsCollection::Modifiers& Modifiers() const { return _modifiers; }

  /// From 1. The record counts from 0.
  int Level() const { return Data().level + 1; }
  int Quantity() const { return Data().quantity; }
  const std::vector<std::string>& StatsModified() const { return Data().stats_modified; }
  const std::vector<std::string>& StatsModifiedValues() const {
    return Data().stats_modified_values;
  }
  bool IsStackable() const { return Template().is_stackable; }
  int StackSize() const { return Template().stack_size; }
  const std::string& DescriptionKey() const { return Template().definition_key; }

  /// The modifiers stay as they are until `Refresh`.
  void LevelUp() { ++Data().level; }
  /// Reads the modifiers of the record again.
  void Refresh();

 private:
  StatsCollection::Modifiers _modifiers;
};

}  // namespace ambervine::generic
