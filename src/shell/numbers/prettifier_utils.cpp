/*
 * Writes amounts as text: in full below a limit that the format sets, from there on divided down
 * to a number with two decimals and a unit. `ToReadableMoney` does the work; the delta form puts a
 * sign before it, and the two tweens call one or the other for the values on the way. A unit is an
 * index into `kUnits`, counted by `Minimize`, with `NONE` before the table and `A_LOT` as its last
 * row. `Texts` is held by reference, so it must outlive the object and its tweens.
 */
#include "shell/numbers/prettifier_utils.h"

#include <array>
#include <cmath>

#include "core/formatting/number_formatting.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"

namespace ambervine::shell {

namespace {

constexpr double ONE_MILLION = 1'000'000;
constexpr double ONE_THOUSAND = 1000;
constexpr double ALMOST_ONE_THOUSAND = 999.99999999;  // from here on it is the next unit
constexpr double TEN = 10;
constexpr double SMALLEST_SHOWN = 0.05;
constexpr double MAX_VALUE_TO_SHOW_N1 = 1000;
// 38 divisions lead to the last named unit, "Nt"; index 39 is left for `A_LOT`.
constexpr int kMaxDivisions = 38;

struct Unit {
  const char* shortName;
  const char* longNameKey;
};
// The row number is the unit, so the order matters. A row too few would still compile and leave
// null pointers at the end.
constexpr std::array<Unit, PrettifierUtils::A_LOT + 1> kUnits{{
    {"M", "CM_MILLION"},
    {"B", "CM_BILLION"},
    {"T", "CM_TRILLION"},
    {"q", "CM_QUADRILLION"},
    {"Q", "CM_QUINTILLION"},
    {"s", "CM_SEXTILLION"},
    {"S", "CM_SEPTILLION"},
    {"o", "CM_OCTILLION"},
    {"N", "CM_NONILLION"},
    {"d", "CM_DECILLION"},
    {"U", "CM_UNDECILLION"},
    {"D", "CM_DUODECILLION"},
    {"Td", "CM_TREDECILLION"},
    {"qd", "CM_QUATTORDECILLION"},
    {"Qd", "CM_QUINDECILLION"},
    {"sd", "CM_SEXDECILLION"},
    {"Sd", "CM_SEPTENDECILLION"},
    {"Od", "CM_OCTODECILLION"},
    {"Nd", "CM_NOVEMDECILLION"},
    {"V", "CM_VIGINTILLION"},
    {"Uv", "CM_UNVIGINTILLION"},
    {"Dv", "CM_DUOVIGINTILLION"},
    {"Tv", "CM_TRESVIGINTILLION"},
    {"qv", "CM_QUATTUORVIGINTILLION"},
    {"Qv", "CM_QUINQUAVIGINTILLION"},
    {"sv", "CM_SESVIGINTILLION"},
    {"Sv", "CM_SEPTEMVIGINTILLION"},
    {"Ov", "CM_OCTOVIGINTILLION"},
    {"Nv", "CM_NOVEMVIGINTILLION"},
    {"Tg", "CM_TRIGINTILLION"},
    {"Ut", "CM_UNTRIGINTILLION"},
    {"Dt", "CM_DUOTRIGINTILLION"},
    {"Tt", "CM_TRESTRIGINTILLION"},
    {"qt", "CM_QUATTUORTRIGINTILLION"},
    {"Qt", "CM_QUINQUATRIGINTILLION"},
    {"st", "CM_SESTRIGINTILLION"},
    {"St", "CM_SEPTENTRIGINTILLION"},
    {"Ot", "CM_OCTOTRIGINTILLION"},
    {"Nt", "CM_NOVENTRIGINTILLION"},
    {"[X]", "CM_A_LOT"},
}};

/// Divides by a thousand as often as it can be; answers how often.
int Minimize(double& value) {
  // Expects millions: 5,200 comes back as 5.2 with 1 division, which is billions. The cap also
  // ends the loop for infinity, which stays above the threshold and is answered with `A_LOT`.
  int divisions = 0;
  for (; value >= ALMOST_ONE_THOUSAND && divisions < kMaxDivisions; ++divisions) {
    value /= ONE_THOUSAND;
  }
  return value >= ALMOST_ONE_THOUSAND ? PrettifierUtils::A_LOT : divisions;
}

}  // namespace

std::string PrettifierUtils::ToReadableMoney(double money, FORMAT format, bool shortUnit) const {
  const Culture& culture = core::IntExtensions::GetCurrentCultureInfo();
  if (std::abs(money) < SMALLEST_SHOWN) money = 0;  // not "-0"
  // A negative amount is below either limit and takes this path too, hence the `abs` for the
  // choice of decimals. 12.34 becomes "12.3", and 12 stays "12".
  if (money < GetNonUnitMaxValueForFormat(format)) {
    return culture.Format(money, std::abs(money) < MAX_VALUE_TO_SHOW_N1 ? "0.#" : "N0");
  }
  double shown = money / ONE_MILLION;
  UNIT unit = Minimize(shown);
  // No number stands before this one: the text for `A_LOT` replaces it, even if short units were
  // asked for.
  if (unit == A_LOT) return GetUnitLongName(money, A_LOT);
  if (unit > MILLION && shown < TEN) {  // "5,200.00M" rather than "5.20B"
    // 5.2e9 was divided to 5.2 billions; back up by a thousand it is 5,200 millions. 12e9 stays at
    // 12 and becomes "12.00B". Millions have no smaller unit to go back to, so they are left out.
    shown *= ONE_THOUSAND;
    --unit;
  }
  return culture.Format(shown, "N2") +
         (shortUnit ? GetUnitShortName(unit) : GetUnitLongName(money, unit));
}

std::string PrettifierUtils::ToReadableMoneyDelta(double money, FORMAT format,
                                                  bool shortUnit) const {
  // The minus comes from the formatted number itself. Zero gets "+0", while -0.03 is written as a
  // bare "0".
  return (money < 0 ? "" : "+") + ToReadableMoney(money, format, shortUnit);
}

std::string PrettifierUtils::GetUnitShortName(UNIT unit) {
  // `NONE` is -1 and has to be caught before the lookup; `at` throws for whatever else lies
  // outside the table.
  return unit == NONE ? "" : kUnits.at(unit).shortName;
}

std::string PrettifierUtils::GetUnitLongName(double unitValue, UNIT unit) const {
  if (unit == NONE) return "";
  std::string key = kUnits.at(unit).longNameKey;
  // Exactly 1 takes the singular key, such as "CM_MILLION"; other values take "CM_MILLIONS".
  // `A_LOT` has a single form.
  if (unitValue != 1 && unit != A_LOT) key += "S";
  return _texts.Get(key, "COMMON");
}

double PrettifierUtils::GetNonUnitMaxValueForFormat(FORMAT format) {
  return format == FORMAT::A ? FORMAT_A_NON_UNIT_MAX_VALUE : FORMAT_B_NON_UNIT_MAX_VALUE;
}

PrettifierUtils::UNIT PrettifierUtils::GetUnitForValue(double value, double maxValueNonUnit) {
  if (value < maxValueNonUnit) return NONE;
  // Doesn't step back for small numbers as `ToReadableMoney` does: 5.2e9 is 1, billions, here,
  // though it is written in millions there.
  value /= ONE_MILLION;
  return Minimize(value);
}

double PrettifierUtils::MinimizeValue(double value) {
  // Has no lower limit and no cap on the divisions: 500,000 gives 0.5, and 5.2e9 gives 5.2. The
  // check for a finite value keeps infinity from looping forever.
  value /= ONE_MILLION;
  while (value >= ALMOST_ONE_THOUSAND && std::isfinite(value)) value /= ONE_THOUSAND;
  return value;
}

Tween PrettifierUtils::DOMoney(Tweens& tweens, std::function<void(std::string)> show,
                               double initialMoney, double targetMoney, double duration,
                               FORMAT format, bool shortUnit) const {
  // The callback holds a copy of this object, so the tween can go on after a temporary
  // `PrettifierUtils` is gone.
  return tweens
      .Change<double>(initialMoney, targetMoney, duration,
                      [utils = *this, show = std::move(show), format, shortUnit](double money) {
                        show(utils.ToReadableMoney(money, format, shortUnit));
                      })
      .SetEase(Ease::OutQuad);
}

Tween PrettifierUtils::DOMoneyBalance(Tweens& tweens, std::function<void(std::string, Color)> show,
                                      double initialMoney, double targetMoney, Color positiveColor,
                                      Color negativeColor, double duration, FORMAT format,
                                      bool shortUnit) const {
  return tweens
      .Change<double>(initialMoney, targetMoney, duration,
                      [utils = *this, show = std::move(show), positiveColor, negativeColor, format,
                       shortUnit](double money) {
                        // Sign and colour follow the value of the moment, so a balance that runs
                        // from -50 to 50 changes colour on its way through zero. Zero itself
                        // counts as positive.
                        show(utils.ToReadableMoneyDelta(money, format, shortUnit),
                             money < 0 ? negativeColor : positiveColor);
                      })
      .SetEase(Ease::OutQuad);
}

}  // namespace ambervine::shell
