/*
 * Finds entries in one flat array by open addressing: a search starts at the key's hash, masked to
 * the array's size, and goes on place by place, round the end, until it meets the key or a free
 * place. Adding keeps some places free and removing closes the gap it makes, so that a search ends
 * and misses nothing.
 */
#include "engine/base/table.h"

#include <cstring>

namespace ambervine::detail {

namespace {

template <class Word>
std::uint64_t Read(const char* bytes) {
  Word word;
  std::memcpy(&word, bytes, sizeof word);
  return word;
}

std::uint64_t Mix(std::uint64_t hash, std::uint64_t word) {
  // The multiplication carries differences upwards; folding the upper half down brings them into
  // the low bits, which Seek uses.
  hash = (hash ^ word) * 0x9E3779B97F4A7C15;
  return hash ^ (hash >> 32);
}

std::size_t HashOf(std::int64_t key) {
  return Mix(0, static_cast<std::uint64_t>(key));
}

/// The last word may overlap the one before.
std::size_t HashOf(std::string_view text) {
  const char *place = text.data(), *end = place + text.size();
  std::uint64_t hash = text.size();
  if (text.size() >= 8) {
    // With 12 bytes the words start at 0 and 4, so the last read never passes the end of the text.
    for (; end - place > 8; place += 8) hash = Mix(hash, Read<std::uint64_t>(place));
    return Mix(hash, Read<std::uint64_t>(end - 8));
  }
  if (text.size() >= 4) {
    return Mix(hash, Read<std::uint32_t>(place) << 32 | Read<std::uint32_t>(end - 4));
  }
  for (; place < end; ++place) hash = hash << 8 | Read<std::uint8_t>(place);
  return Mix(0, hash);
}

}  // namespace

template <class Key>
std::size_t TableIndex<Key>::Seek(std::size_t hash, Key key) const {
  std::size_t place = hash & (_places.size() - 1);
  while (_places[place].entry && (_places[place].hash != hash || _places[place].key != key)) {
    place = Next(place);
  }
  return place;
}

template <class Key>
void* TableIndex<Key>::Find(Key key) const {
  return _count == 0 ? nullptr : _places[Seek(HashOf(key), key)].entry;
}

template <class Key>
void TableIndex<Key>::Add(Key key, void* entry) {
  // At most two thirds are filled: 4 places hold two entries, and a third makes them 8 first.
  if (3 * (_count + 1) > 2 * _places.size()) Grow();
  const std::size_t hash = HashOf(key);
  _places[Seek(hash, key)] = {hash, entry, key};
  ++_count;
}

template <class Key>
void TableIndex<Key>::Grow() {
  constexpr std::size_t kFirst = 4;
  std::vector<Place> places(_places.empty() ? kFirst : 2 * _places.size());
  places.swap(_places);
  for (const Place& place : places) {
    if (place.entry) _places[Seek(place.hash, place.key)] = place;
  }
}

/// Those behind it that can come nearer to their hash close the gap.
template <class Key>
void TableIndex<Key>::Remove(Key key) {
  if (_count == 0) return;
  std::size_t gap = Seek(HashOf(key), key);
  if (!_places[gap].entry) return;
  --_count;
  const std::size_t last = _places.size() - 1;
  for (std::size_t place = Next(gap); _places[place].entry; place = Next(place)) {
    // An entry whose hash lies after the gap must stay. With 8 places, a gap at 7 and an entry at
    // 1, hash 0 gives 1 < 2 and stays; hash 7 gives 2 < 2 and moves.
    if (((place - _places[place].hash) & last) < ((place - gap) & last)) continue;
    _places[gap] = _places[place];
    gap = place;
  }
  _places[gap] = {};
}

template <class Key>
void TableIndex<Key>::Clear() {
  _places.clear();
  _count = 0;
}

template <class Key>
void TableIndex<Key>::Swap(TableIndex& other) noexcept {
  _places.swap(other._places);
  std::swap(_count, other._count);
}

template class TableIndex<std::string_view>;
template class TableIndex<std::int64_t>;

}  // namespace ambervine::detail
