#pragma once

#include <string_view>

#include "engine/base/enum_names.h"

namespace ambervine::people {

enum class eAmbervinePeopleType {
  UNKNOWN = 0,
  CLIENT = 1,
  BARISTA = 2,
  FARMER = 3,
  EMPLOYEE = 4,  // staff without a place to work
  WAITER = 6,
  OVENCOOK = 7,
  CONVERTER_WORKER = 8,
  FISHER = 9,
};
ENUM_NAMES(eAmbervinePeopleType, UNKNOWN, CLIENT, BARISTA, FARMER, EMPLOYEE, WAITER, OVENCOOK,
           CONVERTER_WORKER, FISHER);

/// By its name; UNKNOWN for any other text.
constexpr eAmbervinePeopleType ParsePeopleType(std::string_view text) {
  for (const auto& [name, value] : EnumNamesOf(static_cast<const eAmbervinePeopleType*>(nullptr))) {
    if (name == text) return value;
  }
  return eAmbervinePeopleType::UNKNOWN;
}

}  // namespace ambervine::people
