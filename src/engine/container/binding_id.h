#pragma once

#include <compare>
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/type_key.h"

namespace ambervine {

/// Tells apart several bindings of one type: a text or an enumeration value. Empty for the usual
/// one.
class BindingId {
 public:
  BindingId() = default;
  BindingId(const char* text) : _text(text) {}
  BindingId(std::string text) : _text(std::move(text)) {}
  template <class E>
  requires std::is_enum_v<E> BindingId(E value)
      : _enumeration(KeyOf<E>()), _value(static_cast<std::int64_t>(value)) {}

  bool IsEmpty() const { return _text.empty() && !_enumeration; }
  std::string ToText() const {
    return _enumeration ? std::string(_enumeration->name) + " " + std::to_string(_value) : _text;
  }
  friend bool operator==(const BindingId&, const BindingId&) = default;

 private:
  std::string _text;
  TypeKey _enumeration = nullptr;
  std::int64_t _value = 0;
};

}  // namespace ambervine
