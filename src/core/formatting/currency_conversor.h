#pragma once

#include <string>
#include <string_view>

namespace ambervine::core {

struct CurrencyConversor {
  /// A price as it is written where people pay with that currency (its ISO code, in either case):
  /// "3,99 €". "FAIL" when nobody does.
  static std::string ToString(std::string_view currencyCode, double value);
};

}  // namespace ambervine::core
