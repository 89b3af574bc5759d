/*
 * Keeps elements in the order of the caller, each in a node with a partial flag and the time of
 * its last update. `Insert` is the one way in, so its check keeps the list free of duplicates and
 * its clock reading starts the freshness. Completeness and age are independent: `SetAsComplete`
 * doesn't renew the time, and `SetAsUpdated` doesn't touch the flag. Lookups compare with `==`
 * from the front, so their cost grows with the list.
 */
#pragma once

#include <algorithm>
#include <ranges>
#include <stdexcept>
#include <vector>

#include "core/collections/exceptions.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::core {

/// A list without duplicates that knows of each element whether its data are complete and how fresh
/// they are. For caches of what the server tells.
template <class T>
class ExpirablePartialUniqueList {
 public:
  ExpirablePartialUniqueList(const kernel::ITimeProvider& timeProvider, int expirationDuration)
      : _timeProvider(timeProvider), _expirationDuration(expirationDuration) {}

  /// A new element is partial and fresh.
  void Add(const T& element) { Insert(Count(), element); }
  void Insert(int index, const T& element) {
    if (Contains(element)) {
      throw DuplicateItemException("Element " + TextOf(element) + " is already present in list.");
    }
    // An index equal to `Count()` is allowed and appends.
    if (index < 0 || index > Count()) throw std::out_of_range("No such place in the list");
    _nodes.insert(_nodes.begin() + index, {element, true, _timeProvider.Time()});
  }
  /// Another element is partial and fresh.
  void Set(int index, const T& element) {
    // The same element keeps its flag and its time.
    if ((*this)[index] == element) return;
    // Inserting comes first because it can throw: if the element stands elsewhere in the list,
    // nothing has been removed yet. With [a, b], `Set(0, c)` gives [c, a, b] and then [c, b].
    Insert(index, element);
    RemoveAt(index + 1);
  }
  bool Remove(const T& element) {
    int index = IndexOf(element);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  void RemoveAt(int index) {
    if (index < 0 || index >= Count()) throw std::out_of_range("No such place in the list");
    _nodes.erase(_nodes.begin() + index);
  }
  void Clear() { _nodes.clear(); }
  bool Contains(const T& element) const { return IndexOf(element) >= 0; }
  /// -1 when it is absent.
  int IndexOf(const T& element) const {
    auto found = std::find_if(_nodes.begin(), _nodes.end(),
                              [&](const InfoNode& node) { return node.element == element; });
    return found == _nodes.end() ? -1 : static_cast<int>(found - _nodes.begin());
  }
  int Count() const { return static_cast<int>(_nodes.size()); }
  const T& operator[](int index) const {
    // A negative index turns into a huge unsigned one, so `at` throws for it too.
    return _nodes.at(static_cast<std::size_t>(index)).element;
  }

  // A view into the nodes, not a copy. Adding or removing elements while walking it invalidates
  // its iterators.
  auto Elements() const { return std::views::transform(_nodes, &InfoNode::element); }

  // These throw `ItemNotFoundException` for an element that isn't in the list.
  bool IsPartial(const T& element) const { return Find(element).isPartial; }
  bool IsComplete(const T& element) const { return !IsPartial(element); }
  void SetAsPartial(const T& element) { Find(element).isPartial = true; }
  void SetAsComplete(const T& element) { Find(element).isPartial = false; }
  void SetAsUpdated(const T& element) { Find(element).lastUpdateTime = _timeProvider.Time(); }
  int LastUpdateTime(const T& element) const { return Find(element).lastUpdateTime; }
  /// In seconds.
  int CalculateTimeToExpire(const T& element) const {
    // Updated at 100 with a duration of 60, an element has 30 left at 130. It still counts as
    // fresh at 159, with 1 left, and is expired at 160, with 0. The result goes below 0 after
    // that.
    return LastUpdateTime(element) - _timeProvider.Time() + _expirationDuration;
  }
  bool IsExpired(const T& element) const { return CalculateTimeToExpire(element) < 1; }

 private:
  struct InfoNode {
    T element;
    bool isPartial;
    int lastUpdateTime;
  };
  const InfoNode& Find(const T& element) const {
    int index = IndexOf(element);
    if (index < 0) {
      throw ItemNotFoundException("Element " + TextOf(element) + " is not present in collection.");
    }
    return _nodes[static_cast<std::size_t>(index)];
  }
  InfoNode& Find(const T& element) {
    // `as_const` picks the const overload; without it this one would call itself forever. Casting
    // const away is sound because the list itself isn't const here.
    return const_cast<InfoNode&>(std::as_const(*this).Find(element));
  }

  // Held by reference, so the provider must outlive the list.
  const kernel::ITimeProvider& _timeProvider;
  int _expirationDuration;  // seconds
  std::vector<InfoNode> _nodes;
};

}  // namespace ambervine::core
