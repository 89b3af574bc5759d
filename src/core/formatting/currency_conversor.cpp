/*
 * Formats a price by the culture found for its currency, and puts the finished text, letters
 * included, in capitals.
 */
#include "core/formatting/currency_conversor.h"

#include "engine/texts/culture.h"

namespace ambervine::core {

std::string CurrencyConversor::ToString(std::string_view currencyCode, double value) {
  const Culture* culture = Culture::FindByCurrency(currencyCode);
  return culture ? culture->ToUpper(culture->Format(value, "C")) : "FAIL";
}

}  // namespace ambervine::core
