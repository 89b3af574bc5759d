/*
 * Shortens numbers for show: money goes through `PrettifierUtils`, while `ConvertToShortNumber`
 * counts the digits, works out how many to cut and divides by that power of ten.
 */
#include "shell/numbers/prettifier_service.h"

#include <algorithm>
#include <cmath>

#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "shell/numbers/prettifier_utils.h"

namespace ambervine::shell {

int PrettifierService::Prettify(int value) const {
  // The float above the highest whole number would not fit.
  double rounded = std::nearbyint(static_cast<double>(static_cast<float>(value)));
  return static_cast<int>(std::min(rounded, 2147483647.0));
}

std::string PrettifierService::ToShortNumber(double value) const {
  return PrettifierUtils(*_texts).ToReadableMoney(value, PrettifierUtils::FORMAT::A, true);
}

std::string PrettifierService::ToPercentage(float value, const std::string& format) const {
  return Culture::Current().Format(value * 100, format) + "%";
}

int PrettifierService::CountDigits(double value) {
  // Grouping signs and the minus don't count, and the value is rounded first: 999.6 becomes
  // "1,000" and has 4 digits.
  const std::string text = Culture::Invariant().Format(value, "N0");
  return static_cast<int>(
      std::ranges::count_if(text, [](char sign) { return '0' <= sign && sign <= '9'; }));
}

int PrettifierService::CalculateDigitsToCut(int digitsCount) {
  return digitsCount - 2 - (digitsCount > 3 && digitsCount % 3 == 0 ? 1 : 0);
}

double PrettifierService::ConvertToShortNumber(double value) {
  const int digitsCount = CountDigits(value);
  // Values of one or two digits are returned as they are: for a single digit the cut would be -1,
  // which multiplies by ten.
  return digitsCount < 3 ? value : value / std::pow(10, CalculateDigitsToCut(digitsCount));
}

std::string PrettyNumberSymbolsService::GetSymbolForShortNumber(int digitsCount) const {
  // 1 to 3 digits are group 0, 4 to 6 are group 1; 7 digits ask for "CM_PRETTY_02".
  int group = (digitsCount - 1) / 3;
  return _texts->Get("CM_PRETTY_" + Culture::Invariant().Format(group, "00"), "COMMON");
}

}  // namespace ambervine::shell
