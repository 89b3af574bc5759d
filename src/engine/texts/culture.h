#pragma once

#include <string>
#include <string_view>

#include "engine/base/date_time.h"

namespace ambervine {

/// The decimal number that a float stands for: 5.1 rather than 5.0999999.
double ToDecimal(float value);

/// How a country writes numbers, dates and money. Cultures live as long as the program.
class Culture {
 public:
  /// The culture that depends on no country: "1,234.5".
  static const Culture& Invariant();
  /// By name, such as "es-ES", or by a language alone, which gives its main country. Null when
  /// there is none.
  static const Culture* Find(std::string_view name);
  /// By the English name of the language, such as "Spanish". Null when there is none.
  static const Culture* FindByLanguage(std::string_view englishName);
  /// The first culture whose country pays with the currency (its ISO code, in either case), or
  /// null.
  static const Culture* FindByCurrency(std::string_view code);

  /// The one that formats what names no other. "en-US" until it is replaced.
  static const Culture& Current();
  /// Answers false, and changes nothing, when the name is unknown.
  static bool SetCurrent(std::string_view name);

  const std::string& Name() const { return _name; }
  /// The English name of its language, such as "Spanish".
  std::string Language() const;
  /// The ISO code of the country's currency; empty for the invariant culture.
  const std::string& Currency() const { return _currency; }

  /// The number in a format: "N0", "N2" (groups and decimals), "C" (money), or a pattern such as
  /// "0.#", "00" or "0%". Halves round away from zero.
  std::string Format(double value, std::string_view format) const;
  /// The same with a space between the groups of digits.
  static std::string FormatWithSpaces(double value, std::string_view format);
  /// A date in UTC by a pattern such as "yyyy-MM-dd HH:mm".
  std::string FormatDate(DateTime time, std::string_view pattern) const;
  std::string ToUpper(std::string_view text) const;

 private:
  friend struct CultureTable;
  std::string _name, _currency;
};

}  // namespace ambervine
