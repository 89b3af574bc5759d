#pragma once

#include <array>
#include <string_view>
#include <utility>

#include "engine/base/for_each.h"

namespace ambervine {

template <class E>
concept HasEnumNames = requires {
  EnumNamesOf(static_cast<const E*>(nullptr));
};

/// The name of a value; empty when it has none.
template <HasEnumNames E>
constexpr std::string_view NameOf(E value) {
  for (const auto& [name, named] : EnumNamesOf(static_cast<const E*>(nullptr))) {
    if (named == value) return name;
  }
  return {};
}

}  // namespace ambervine

/// Gives the values of an enumeration their names at run time. Stands after it, in its namespace;
/// records then read the values by name too.
///
///     enum class eRarity { COMMON = 0, EPIC = 3 };
///     ENUM_NAMES(eRarity, COMMON, EPIC);
#define ENUM_NAMES(E, ...)                                      \
  constexpr auto EnumNamesOf(const E*) {                        \
    return std::to_array<std::pair<std::string_view, E>>(       \
        {AMBERVINE_EACH(AMBERVINE_ENUM_NAME, E, __VA_ARGS__)}); \
  }                                                             \
  static_assert(true)
#define AMBERVINE_ENUM_NAME(E, x) {#x, E::x},
