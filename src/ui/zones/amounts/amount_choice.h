#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/base/table.h"

namespace ambervine::ui {

/// Amounts of items that the player is choosing. Nothing is changed by that yet.
class AmountChoice final {
 public:
  using Amounts = std::vector<std::pair<std::string, int>>;  // by item

  AmountChoice() = default;
  /// Amounts may share the capacity: then together they don't exceed it.
  AmountChoice(const Amounts& stored, int capacity, bool isShared);

  /// What is too much then is taken from the largest of the others, one by one.
  void Set(const std::string& itemId, int amount);
  /// 0, with an error in the log, for an item that isn't among them.
  int Get(const std::string& itemId) const;
  int Total() const;
  int Capacity() const { return _capacity; }
  bool HasChanges() const { return !GetChanges().empty(); }
  /// The lowered ones first: they make room for the others.
  Amounts GetChanges() const;

 private:
  struct Item {
    int stored = 0, chosen = 0;
  };
  Table<std::string, Item> _items;
  int _capacity = 0;
  bool _isShared = false;
};

}  // namespace ambervine::ui
