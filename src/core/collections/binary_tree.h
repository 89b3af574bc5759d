/*
 * Keeps its elements in a `std::set`, so their order also decides what counts as a duplicate.
 * Inserting an equal element or removing an absent one throws and leaves the set as it was.
 * `RemoveMin` is lenient instead, and does nothing on an empty tree.
 */
#pragma once

#include <set>

#include "core/collections/exceptions.h"

namespace ambervine::core {

/// Sorted elements without duplicates.
template <class T>
class BinaryTree {
 public:
  void Insert(const T& element) {
    if (!_elements.insert(element).second) {
      throw DuplicateItemException("Duplicated item " + TextOf(element));
    }
  }
  void Remove(const T& element) {
    if (_elements.erase(element) == 0) throw ItemNotFoundException("Not found" + TextOf(element));
  }
  // Each gives an empty T when there is none.
  T Find(const T& element) const {
    // Gives the stored element, which may differ from the one asked for in whatever the order
    // ignores.
    auto found = _elements.find(element);
    return found == _elements.end() ? T() : *found;
  }
  T FindMin() const { return IsEmpty() ? T() : *_elements.begin(); }
  T FindMax() const { return IsEmpty() ? T() : *_elements.rbegin(); }
  void RemoveMin() {
    if (!IsEmpty()) _elements.erase(_elements.begin());
  }
  bool IsEmpty() const { return _elements.empty(); }
  int Count() const { return static_cast<int>(_elements.size()); }
  void Clear() { _elements.clear(); }

 private:
  std::set<T> _elements;
};

}  // namespace ambervine::core
