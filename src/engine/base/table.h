#pragma once

#include <initializer_list>
#include <list>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>

namespace ambervine {

/// A map that keeps the order in which its keys were added. Values stay at their address until they
/// are erased. Keys are texts, numbers or enumeration values.
template <class K, class V>
class Table {
  using Entries = std::list<std::pair<const K, V>>;
  using Look = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;

 public:
  using key_type = K;
  using mapped_type = V;
  using value_type = std::pair<const K, V>;
  using iterator = typename Entries::iterator;
  using const_iterator = typename Entries::const_iterator;

  Table() = default;
  Table(std::initializer_list<value_type> entries) {
    for (const auto& [key, value] : entries) insert_or_assign(key, value);
  }
  Table(const Table& other) {
    for (const auto& [key, value] : other) insert_or_assign(key, value);
  }
  Table(Table&& other) noexcept { swap(other); }
  Table& operator=(Table other) noexcept {
    swap(other);
    return *this;
  }

  iterator begin() { return _entries.begin(); }
  iterator end() { return _entries.end(); }
  const_iterator begin() const { return _entries.begin(); }
  const_iterator end() const { return _entries.end(); }
  std::size_t size() const { return _entries.size(); }
  bool empty() const { return _entries.empty(); }

  bool contains(Look key) const { return _index.contains(key); }
  /// The value of a key, or null.
  V* Find(Look key) {
    auto found = _index.find(key);
    return found == _index.end() ? nullptr : &found->second->second;
  }
  const V* Find(Look key) const { return const_cast<Table*>(this)->Find(key); }

  /// The value of a key; a new one at the end when there was none.
  V& operator[](Look key) {
    if (V* found = Find(key)) return *found;
    _entries.emplace_back(std::piecewise_construct, std::forward_as_tuple(K(key)),
                          std::forward_as_tuple());
    return Index();
  }
  /// Gives the key a value. A key that was there keeps its place.
  V& insert_or_assign(Look key, V value) {
    if (V* found = Find(key)) return *found = std::move(value);
    _entries.emplace_back(K(key), std::move(value));
    return Index();
  }
  bool erase(Look key) {
    auto found = _index.find(key);
    if (found == _index.end()) return false;
    auto entry = found->second;
    _index.erase(found);
    _entries.erase(entry);
    return true;
  }
  void clear() {
    _index.clear();
    _entries.clear();
  }
  void swap(Table& other) noexcept {
    _entries.swap(other._entries);
    _index.swap(other._index);
  }

  friend bool operator==(const Table& a, const Table& b) { return a._entries == b._entries; }

 private:
  V& Index() {
    auto last = std::prev(_entries.end());
    _index.emplace(last->first, last);
    return last->second;
  }

  Entries _entries;
  std::unordered_map<Look, iterator> _index;  // texts are views of the keys in _entries
};

}  // namespace ambervine
