#include "engine/base/table.h"

namespace ambervine::detail {

template <class Key>
TableIndex<Key>::TableIndex() = default;
template <class Key>
TableIndex<Key>::~TableIndex() = default;

template <class Key>
void* TableIndex<Key>::Find(Key key) const {
  auto found = _entries.find(key);
  return found == _entries.end() ? nullptr : found->second;
}

template <class Key>
void TableIndex<Key>::Add(Key key, void* entry) {
  _entries.emplace(key, entry);
}

template <class Key>
void TableIndex<Key>::Remove(Key key) {
  _entries.erase(key);
}

template <class Key>
void TableIndex<Key>::Clear() {
  _entries.clear();
}

template <class Key>
void TableIndex<Key>::Swap(TableIndex& other) noexcept {
  _entries.swap(other._entries);
}

template class TableIndex<std::string_view>;
template class TableIndex<std::int64_t>;

}  // namespace ambervine::detail
