#include "world/scene/day_light.h"

#include <algorithm>
#include <cmath>

#include "engine/view/view.h"
#include "shell/clock/time_service.h"

namespace ambervine::world {

namespace {

constexpr Color kNight{0.05f, 0.08f, 0.3f, 0.3f};
constexpr float kNightLength = 9.0f / 24;     // of the day, around midnight
constexpr float kTwilightLength = 1.5f / 24;  // at each end of it

}  // namespace

void DayLight::OnUpdate() {
  float day = _time->CyclePosition();
  float toMidnight = std::min(day, 1 - day);
  float darkness = std::clamp((kNightLength / 2 - toMidnight) / kTwilightLength, 0.0f, 1.0f);
  _view->shade = kNight;
  _view->shade.a *= darkness;
}

void DayLight::OnDisable() {
  _view->shade.a = 0;
}

}  // namespace ambervine::world
