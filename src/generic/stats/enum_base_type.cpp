/*
 * Gives text-named values their identity: a construction from a name takes the next number from
 * one shared counter, while lookups compare names trimmed and in capitals.
 */
#include "generic/stats/enum_base_type.h"

#include "core/text/string_extensions.h"
#include "engine/texts/reading.h"

namespace ambervine::generic {

EnumBaseType::EnumBaseType(std::string_view name)
    : _name(core::StringExtensions::ToUpper(std::string(name))) {
  static int next = 0;
  _value = next++;
}

std::string EnumBaseType::NameIn(std::string_view text) {
  return core::StringExtensions::ToUpper(std::string(Trimmed(text)));
}

std::string EnumBaseType::FullName(TypeKey type) {
  std::string name(type->name);
  // "a::b::c" becomes "a.b.c".
  for (std::size_t at = 0; (at = name.find("::", at)) != std::string::npos;) {
    name.replace(at, 2, ".");
  }
  return name;
}

}  // namespace ambervine::generic
