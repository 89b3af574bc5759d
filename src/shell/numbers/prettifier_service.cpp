#include "shell/numbers/prettifier_service.h"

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

std::string PrettyNumberSymbolsService::GetSymbolForShortNumber(int digitsCount) const {
  int group = (digitsCount - 1) / 3;
  return _texts->Get("CM_PRETTY_" + Culture::Invariant().Format(group, "00"), "COMMON");
}

}  // namespace ambervine::shell
