#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace ambervine {

/// An untyped JSON value, for data whose shape is only known at run time.
class Value {
 public:
  struct Member;
  using List = std::vector<Value>;
  /// Members in the order in which they were added.
  using Object = std::vector<Member>;

  Value();
  template <std::same_as<bool> T>  // so that no pointer becomes a bool
  Value(T value);
  template <std::integral T>
  requires(!std::same_as<T, bool>) Value(T value);
  Value(float value);
  Value(double value);
  Value(std::nullptr_t);
  Value(const char* value);
  Value(std::string value);
  Value(List value);
  Value(Object value);

  bool IsNone() const { return std::holds_alternative<std::monostate>(_value); }
  bool IsNumber() const;
  bool IsText() const { return std::holds_alternative<std::string>(_value); }
  bool IsList() const { return std::holds_alternative<List>(_value); }
  bool IsObject() const { return std::holds_alternative<Object>(_value); }

  // Each answers the fallback when the value is of another kind.
  bool AsBool(bool fallback = false) const;
  std::int64_t AsInt(std::int64_t fallback = 0) const;
  double AsDouble(double fallback = 0) const;
  std::string AsText(std::string fallback = {}) const;

  /// The elements; empty when this is no list.
  const List& Items() const;
  /// The members; empty when this is no object.
  const Object& Members() const;
  /// The member of that name; none when there is none.
  const Value& operator[](std::string_view name) const;
  /// Sets a member, in its old place when there is one. Turns anything else into an object.
  void Set(std::string_view name, Value value);
  void Append(Value value);

  /// The value as a number, text or kind that a visitor can tell apart.
  using Variant =
      std::variant<std::monostate, bool, std::int64_t, float, double, std::string, List, Object>;
  const Variant& Get() const { return _value; }

  friend bool operator==(const Value&, const Value&);

 private:
  Variant _value;
};

struct Value::Member {
  std::string name;
  Value value;
  friend bool operator==(const Member&, const Member&) = default;
};

// A vector's operations need its elements whole, so these come after the member.
inline Value::Value() = default;
template <std::same_as<bool> T>
Value::Value(T value) : _value(value) {}
template <std::integral T>
requires(!std::same_as<T, bool>) Value::Value(T value) : _value(static_cast<std::int64_t>(value)) {}
inline Value::Value(float value) : _value(value) {}
inline Value::Value(double value) : _value(value) {}
inline Value::Value(std::nullptr_t) {}
inline Value::Value(const char* value) : _value(std::string(value)) {}
inline Value::Value(std::string value) : _value(std::move(value)) {}
inline Value::Value(List value) : _value(std::move(value)) {}
inline Value::Value(Object value) : _value(std::move(value)) {}

}  // namespace ambervine
