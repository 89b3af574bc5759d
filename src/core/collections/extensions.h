/*
 * Helpers without state for sequences and for maps: text, random picks, shuffling and searches by
 * value. They leave their input alone and return copies, so a result stays valid when the source
 * changes. Randomness comes from the caller's `Random`, which each pick or shuffle advances.
 */
#pragma once

#include <iterator>
#include <sstream>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/random.h"

namespace ambervine::core {

struct EnumerableExtensions {
  /// "[]" when there is nothing.
  template <class Sequence>
  static std::string ToReadableString(const Sequence& sequence, const std::string& separator) {
    std::ostringstream text;
    bool isFirst = true;
    for (const auto& element : sequence) {
      // `exchange` gives true for the first element alone, so separators stand only between
      // elements. The flag is still true after the loop if there was none.
      if (!std::exchange(isFirst, false)) text << separator;
      text << element;
    }
    return isFirst ? "[]" : text.str();
  }

  /// An element at random; an empty one when there is none.
  template <class Sequence>
  static auto GetRandom(const Sequence& sequence, Random& random) {
    using T = std::decay_t<decltype(*std::begin(sequence))>;
    int count = static_cast<int>(std::size(sequence));
    // Relies on `Range` leaving out its upper bound: 3 elements need 0, 1 or 2, and 3 would be
    // past the end. The empty case is settled first, since there is nothing to draw from.
    return count == 0 ? T() : T(*std::next(std::begin(sequence), random.Range(0, count)));
  }

  /// The elements in random order.
  template <class Sequence>
  static auto Shuffle(const Sequence& source, Random& random) {
    std::vector<std::decay_t<decltype(*std::begin(source))>> elements(std::begin(source),
                                                                      std::end(source));
    // A Fisher-Yates shuffle from the back: each round settles slot k - 1 with one of the first k
    // elements, which may be the one already there. For 3 elements it draws from 0 to 2, then from
    // 0 to 1, and stops, as a single one has nowhere to go.
    for (int k = static_cast<int>(elements.size()); k > 1; --k) {
      std::swap(elements[static_cast<std::size_t>(k - 1)],
                elements[static_cast<std::size_t>(random.Range(0, k))]);
    }
    return elements;
  }
};

/// For tables and maps; the predicate tests values.
struct DictionaryExtensions {
  // The keys come in the order in which the map is walked.
  template <class Map, class Predicate>
  static std::vector<typename Map::key_type> FindAllKeys(const Map& map, Predicate predicate) {
    std::vector<typename Map::key_type> keys;
    for (const auto& [key, value] : map) {
      if (predicate(value)) keys.push_back(key);
    }
    return keys;
  }
  template <class Map, class Predicate>
  static std::vector<typename Map::mapped_type> FindAllValues(const Map& map, Predicate predicate) {
    std::vector<typename Map::mapped_type> values;
    for (const auto& [key, value] : map) {
      if (predicate(value)) values.push_back(value);
    }
    return values;
  }
  // The first one, or an empty one.
  template <class Map, class Predicate>
  static typename Map::key_type FindKey(const Map& map, Predicate predicate) {
    for (const auto& [key, value] : map) {
      if (predicate(value)) return key;
    }
    // Can't be told from a match whose key is itself empty.
    return {};
  }
  template <class Map, class Predicate>
  static typename Map::mapped_type FindValue(const Map& map, Predicate predicate) {
    for (const auto& [key, value] : map) {
      if (predicate(value)) return value;
    }
    return {};
  }
  template <class Map>
  static typename Map::key_type GetRandomKey(const Map& map, Random& random) {
    if (map.empty()) return {};
    // Walks from the beginning to the drawn place, so for a `std::map` the cost grows with its
    // size.
    return std::next(map.begin(), random.Range(0, static_cast<int>(map.size())))->first;
  }
  template <class Map>
  static typename Map::mapped_type GetRandomValue(const Map& map, Random& random) {
    if (map.empty()) return {};
    return std::next(map.begin(), random.Range(0, static_cast<int>(map.size())))->second;
  }
};

}  // namespace ambervine::core
