#pragma once

#include <algorithm>
#include <limits>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/texts/reading.h"

namespace ambervine::rules {

/// What a record can hold of a wider number: sums and prices stop at the limits of an int.
template <class T>
constexpr int Limited(T number) {
  using Limits = std::numeric_limits<int>;
  return static_cast<int>(
      std::clamp(number, static_cast<T>(Limits::min()), static_cast<T>(Limits::max())));
}

/// An entry of a list that has one for each level; a neutral value beyond its ends.
template <class T>
T EntryAt(const std::vector<T>& list, int index) {
  return index >= 0 && index < static_cast<int>(list.size()) ? list[static_cast<std::size_t>(index)]
                                                             : T{};
}
/// The nearest index that the list has; 0 when it is empty.
template <class T>
int NearestIndex(const std::vector<T>& list, int index) {
  return std::clamp(index, 0, std::max(static_cast<int>(list.size()) - 1, 0));
}

// What designers write into cells. A number may have white space before it and anything behind.
std::optional<int> ReadWhole(std::string_view text);
std::optional<double> ReadNumber(std::string_view text);
/// Every occurrence of a part; nothing for an empty one.
std::string Replaced(std::string_view text, std::string_view part, std::string_view replacement);

}  // namespace ambervine::rules
