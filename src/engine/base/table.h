#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <initializer_list>
#include <iterator>
#include <list>
#include <string>
#include <string_view>
#include <tuple>
#include <type_traits>
#include <utility>
#include <vector>

namespace ambervine {

namespace detail {
/// Finds the entries of a table by key: most look-ups look at one place. It knows nothing of their
/// type, so it is compiled only for texts and for numbers, not for every table.
template <class Key>
class TableIndex {
 public:
  void* Find(Key key) const;
  /// The key isn't there yet.
  void Add(Key key, void* entry);
  void Remove(Key key);
  void Clear();
  void Swap(TableIndex& other) noexcept;

 private:
  struct Place {
    std::size_t hash;
    void* entry;  // null while it is free
    Key key;
  };
  /// Where the key is, or the free place where the search for it ends.
  std::size_t Seek(std::size_t hash, Key key) const;
  std::size_t Next(std::size_t place) const { return (place + 1) & (_places.size() - 1); }
  void Grow();

  std::vector<Place> _places;  // a power of two, or none; an entry lies at its hash or soon after
  std::size_t _count = 0;
};
extern template class TableIndex<std::string_view>;
extern template class TableIndex<std::int64_t>;
}  // namespace detail

/// A map that keeps the order in which its keys were added. Values stay at their address until they
/// are erased. Keys are texts, numbers or enumeration values.
template <class K, class V>
class Table {
  using Entries = std::list<std::pair<const K, V>>;
  static constexpr bool hasTextKeys = std::is_same_v<K, std::string>;
  using Look = std::conditional_t<hasTextKeys, std::string_view, K>;
  using IndexKey = std::conditional_t<hasTextKeys, std::string_view, std::int64_t>;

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

  bool contains(Look key) const { return Find(key) != nullptr; }
  /// The value of a key, or null.
  V* Find(Look key) {
    void* found = _index.Find(static_cast<IndexKey>(key));
    return found ? &std::bit_cast<iterator>(found)->second : nullptr;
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
    void* found = _index.Find(static_cast<IndexKey>(key));
    if (!found) return false;
    _index.Remove(static_cast<IndexKey>(key));
    _entries.erase(std::bit_cast<iterator>(found));
    return true;
  }
  void clear() {
    _index.Clear();
    _entries.clear();
  }
  void swap(Table& other) noexcept {
    _entries.swap(other._entries);
    _index.Swap(other._index);
  }

  friend bool operator==(const Table& a, const Table& b) { return a._entries == b._entries; }

 private:
  V& Index() {
    iterator last = std::prev(_entries.end());
    _index.Add(static_cast<IndexKey>(Look(last->first)), std::bit_cast<void*>(last));
    return last->second;
  }

  Entries _entries;
  detail::TableIndex<IndexKey> _index;  // holds iterators; its texts are views of the keys
};

}  // namespace ambervine
