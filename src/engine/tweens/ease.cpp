/*
 * Turns the passed part of a duration into the progress of a value, one curve for each `Ease`. The
 * "out" curves of powers and `Back` are their "in" curves turned around, 1 - f(1 - part), and
 * `Both` joins the two at the middle.
 */
#include "engine/tweens/ease.h"

#include <cmath>
#include <numbers>

namespace ambervine {

namespace {

// Negative while part is below strength / (strength + 1): with 1.70158, a part of 0.5 gives about
// -0.088.
float InBack(float part, float strength) {
  return part * part * ((strength + 1) * part - strength);
}

// Four parabolas that meet at 1; shift and base are the low point of each. A part of 0.5 falls in
// the second and gives about 0.766.
float OutBounce(float part) {
  constexpr float n = 7.5625f, d = 2.75f;
  if (part < 1 / d) return n * part * part;
  float shift = part < 2 / d ? 1.5f : part < 2.5f / d ? 2.25f : 2.625f;
  float base = part < 2 / d ? 0.75f : part < 2.5f / d ? 0.9375f : 0.984375f;
  part -= shift / d;
  return n * part * part + base;
}

/// Two halves of an "in" curve, the second one turned around.
template <class In>
float Both(In in, float part) {
  // With `quad`, 0.75 gives 1 - 0.25 / 2 = 0.875.
  return part < 0.5f ? in(2 * part) / 2 : 1 - in(2 - 2 * part) / 2;
}

}  // namespace

float Evaluate(Ease ease, float part, float strength) {
  constexpr float pi = std::numbers::pi_v<float>;
  auto quad = [](float p) { return p * p; };
  auto cubic = [](float p) { return p * p * p; };
  auto back = [strength](float p) { return InBack(p, strength); };
  switch (ease) {
    case Ease::Linear:
      return part;
    case Ease::InSine:
      return 1 - std::cos(part * pi / 2);
    case Ease::OutSine:
      return std::sin(part * pi / 2);
    case Ease::InOutSine:
      return (1 - std::cos(part * pi)) / 2;
    case Ease::InQuad:
      return quad(part);
    case Ease::OutQuad:
      return 1 - quad(1 - part);
    case Ease::InOutQuad:
      return Both(quad, part);
    case Ease::InCubic:
      return cubic(part);
    case Ease::OutCubic:
      return 1 - cubic(1 - part);
    case Ease::InOutCubic:
      return Both(cubic, part);
    case Ease::InBack:
      return back(part);
    case Ease::OutBack:
      return 1 - back(1 - part);
    case Ease::InOutBack:
      return Both(back, part);
    case Ease::OutElastic:
      // The formula would end at about 1.0005, so the ends are set exactly.
      if (part <= 0 || part >= 1) return part <= 0 ? 0 : 1;
      return std::pow(2.0f, -10 * part) * std::sin((part * 10 - 0.75f) * 2 * pi / 3) + 1;
    case Ease::OutBounce:
      return OutBounce(part);
    case Ease::Flash: {
      // An even count ends at 0, an odd one at 1. With strength 2, a part of 0.75 gives 1.5 turns
      // and so 0.5.
      float turns = std::max(1.0f, std::round(strength)) * part;
      float within = turns - 2 * std::floor(turns / 2);
      return within <= 1 ? within : 2 - within;
    }
  }
  return part;
}

}  // namespace ambervine
