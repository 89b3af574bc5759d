#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/enum_names.h"
#include "engine/base/for_each.h"
#include "engine/base/log.h"
#include "engine/base/type_key.h"
#include "engine/texts/reading.h"

namespace ambervine::generic {

/// A kind that the game data name by text. Its values are made with `STRING_ENUM`; copies of one
/// are equal. An absent one is an empty `std::optional`.
class EnumBaseType {
 public:
  explicit EnumBaseType(std::string_view name);

  /// Tells values apart within one run. What is stored holds the name.
  int Value() const { return _value; }
  /// In capitals.
  const std::string& Name() const { return _name; }
  const std::string& ToString() const { return _name; }
  /// Below 0 for an absent one. Later values come first.
  int CompareTo(const std::optional<EnumBaseType>& other) const {
    return other ? other->_value - _value : -1;
  }
  friend bool operator==(const EnumBaseType& a, const EnumBaseType& b) {
    return a._value == b._value;
  }

  /// The value of T that the text names in any letter case, with or without blanks around it. For
  /// another text the type's default value, and an error in the log. An ordinary enumeration has
  /// none, and throws `std::invalid_argument`.
  template <class T>
  static T Parse(std::string_view text) {
    std::string name = NameIn(text);
    if constexpr (HasEnumNames<T>) {
      for (const auto& [known, value] : EnumNamesOf(static_cast<const T*>(nullptr))) {
        if (NameIn(known) == name) return value;
      }
      throw std::invalid_argument(std::string(text) + " is not defined for type " +
                                  FullName(KeyOf<T>()));
    } else {
      for (const T& value : T::Values()) {
        if (value.Name() == name) return value;
      }
      Log::Error(std::string(Trimmed(text)) + " is not defined for type " + FullName(KeyOf<T>()));
      return T("new").GetDefaultValue();
    }
  }
  template <class T>
  static std::vector<T> Parse(const std::vector<std::string>& texts) {
    std::vector<T> values;
    for (const std::string& text : texts) values.push_back(Parse<T>(text));
    return values;
  }

 private:
  /// Trimmed and in capitals.
  static std::string NameIn(std::string_view text);
  static std::string FullName(TypeKey type);

  int _value;
  std::string _name;
};

}  // namespace ambervine::generic

/// Defines a kind with its values, of which NONE is the default one.
///
///     STRING_ENUM(ItemType, NONE, ITEM, CHEST);
///     ItemType type = EnumBaseType::Parse<ItemType>("chest");
#define STRING_ENUM(T, ...)                                  \
  class T final : public EnumBaseType {                      \
   public:                                                   \
    using EnumBaseType::EnumBaseType;                        \
    static const T __VA_ARGS__;                              \
    static std::vector<T> Values() { return {__VA_ARGS__}; } \
    const T& GetDefaultValue() const { return NONE; }        \
  };                                                         \
  AMBERVINE_EACH(AMBERVINE_STRING_ENUM_VALUE, T, __VA_ARGS__) static_assert(true)
#define AMBERVINE_STRING_ENUM_VALUE(T, x) inline const T T::x{#x};
