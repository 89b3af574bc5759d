#pragma once

namespace ambervine {

/// The course of a change. `In...` starts slowly, `Out...` ends slowly.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InBack,  // the `Back` ones overshoot their end
  OutBack,
  InOutBack,
  OutElastic,
  OutBounce,
  Flash,  // goes there and back; the strength says how often
};

/// How far a change has come when this part (0 to 1) of its time has passed. The strength is the
/// overshoot of the `Back` eases, and the number of flashes.
float Evaluate(Ease ease, float part, float strength = 1.70158f);

}  // namespace ambervine
