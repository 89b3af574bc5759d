#include "generic/stats/enum_base_type.h"

#include "core/text/string_extensions.h"

namespace ambervine::generic {

EnumBaseType::EnumBaseType(std::string_view name)
    : _name(core::StringExtensions::ToUpper(std::string(name))) {
  static int next = 0;
  _value = next++;
}

std::string_view EnumBaseType::Trim(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n\v\f";
  std::size_t start = text.find_first_not_of(blanks);
  if (start == std::string_view::npos) return {};
  return text.substr(start, text.find_last_not_of(blanks) - start + 1);
}

std::string EnumBaseType::NameIn(std::string_view text) {
  return core::StringExtensions::ToUpper(std::string(Trim(text)));
}

std::string EnumBaseType::FullName(TypeKey type) {
  std::string name(type->name);
  for (std::size_t at = 0; (at = name.find("::", at)) != std::string::npos;) {
    name.replace(at, 2, ".");
  }
  return name;
}

}  // namespace ambervine::generic
