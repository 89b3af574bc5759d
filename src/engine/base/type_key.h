#pragma once

#include <string>
#include <string_view>

namespace ambervine {

/// Names a type at run time, also one that is only declared. Keys are compared by address.
struct TypeInfo {
  std::string_view name;
};
using TypeKey = const TypeInfo*;

namespace detail {
template <class T>
constexpr std::string_view PrettyName() {
  std::string_view text = __PRETTY_FUNCTION__;
  auto start = text.find("T = ") + 4;
  return text.substr(start, text.find_first_of(";]", start) - start);
}
template <class T>
inline constexpr TypeInfo typeInfo{PrettyName<T>()};
}  // namespace detail

/// The key of T; its `name` is the full name, such as "ambervine::zones::IZonesSystem".
template <class T>
constexpr TypeKey KeyOf() {
  return &detail::typeInfo<T>;
}

/// The readable form of `typeid(x).name()`.
std::string Demangle(const char* name);

}  // namespace ambervine
