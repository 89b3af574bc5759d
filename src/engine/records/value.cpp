/*
 * Answers questions about an untyped JSON value and changes it. Reading doesn't fail on a wrong
 * kind: it gives the fallback or a shared empty value, so look-ups can be chained through members
 * that don't exist. Set and Append first replace a value of another kind, whose content is lost.
 */
#include "engine/records/value.h"

#include <algorithm>

namespace ambervine {

bool operator==(const Value& a, const Value& b) {
  // The kind counts too: the integer 1 is not equal to the double 1.0.
  return a._value == b._value;
}

bool Value::IsNumber() const {
  return std::holds_alternative<std::int64_t>(_value) || std::holds_alternative<float>(_value) ||
         std::holds_alternative<double>(_value);
}

bool Value::AsBool(bool fallback) const {
  const bool* value = std::get_if<bool>(&_value);
  return value ? *value : fallback;
}

std::int64_t Value::AsInt(std::int64_t fallback) const {
  if (auto* value = std::get_if<std::int64_t>(&_value)) return *value;
  if (!IsNumber()) return fallback;
  double value = AsDouble();
  // The bounds lie just inside the 64-bit range, so the cast can't overflow. NaN fails both
  // comparisons and gives the fallback; fractions are cut toward zero, so -2.9 becomes -2.
  return value > -9.2e18 && value < 9.2e18 ? static_cast<std::int64_t>(value) : fallback;
}

double Value::AsDouble(double fallback) const {
  if (auto* value = std::get_if<double>(&_value)) return *value;
  if (auto* value = std::get_if<float>(&_value)) return *value;
  if (auto* value = std::get_if<std::int64_t>(&_value)) return static_cast<double>(*value);
  return fallback;
}

std::string Value::AsText(std::string fallback) const {
  auto* value = std::get_if<std::string>(&_value);
  return value ? *value : fallback;
}

const Value::List& Value::Items() const {
  static const List none;
  auto* list = std::get_if<List>(&_value);
  return list ? *list : none;
}

const Value::Object& Value::Members() const {
  static const Object none;
  auto* object = std::get_if<Object>(&_value);
  return object ? *object : none;
}

const Value& Value::operator[](std::string_view name) const {
  static const Value none;
  // A linear search, in which the first of several equal names wins.
  for (const Member& member : Members()) {
    if (member.name == name) return member.value;
  }
  return none;
}

void Value::Set(std::string_view name, Value value) {
  if (!IsObject()) _value = Object();
  auto& object = std::get<Object>(_value);
  auto found = std::find_if(object.begin(), object.end(),
                            [&](const Member& member) { return member.name == name; });
  if (found != object.end()) {
    found->value = std::move(value);
  } else {
    object.push_back({std::string(name), std::move(value)});
  }
}

void Value::Append(Value value) {
  if (!IsList()) _value = List();
  // The argument is an object of its own, so it outlives the replacement of the old content above.
  std::get<List>(_value).push_back(std::move(value));
}

}  // namespace ambervine
