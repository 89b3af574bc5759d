#pragma once

#include <string>

#include "engine/container/container.h"
#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}

namespace ambervine::shell {

/// Rounds and writes the numbers that the player sees.
class PrettifierService {
 public:
  /// Keeps the precision of a float.
  int Prettify(int value) const;
  float Prettify(float value) const { return value; }
  double Prettify(double value) const { return value; }
  std::string ToShortPrettyNumber(int value) const {
    return ToShortNumber(static_cast<float>(value));
  }
  std::string ToShortPrettyNumber(double value) const { return ToShortNumber(value); }
  std::string ToShortNumber(double value) const;
  /// 0.153 in the format "N0" is "15%".
  std::string ToPercentage(float value, const std::string& format) const;

  // A number by its digits: 123456 has 6, of which 3 are cut, which leaves 123.456.
  static int CountDigits(double value);
  static int CalculateDigitsToCut(int digitsCount);
  static double ConvertToShortNumber(double value);

 private:
  Inject<Texts> _texts;
};

/// The signs that stand for groups of three digits.
class PrettyNumberSymbolsService {
 public:
  std::string GetSymbolForShortNumber(int digitsCount) const;

 private:
  Inject<Texts> _texts;
};

struct PrettyNumbersModuleInstaller {
  void InstallBindings(Container& container) const {
    container.Single<PrettifierService>();
    container.Single<PrettyNumberSymbolsService>();
  }
};

}  // namespace ambervine::shell
