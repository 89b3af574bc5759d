/*
 * Blends a table of hours into the light for any moment and puts it on the stage at every update;
 * disabling restores white.
 */
#include "world/scene/day_light.h"

#include <algorithm>

#include "engine/scenery/hues.h"
#include "engine/view/stage.h"
#include "shell/clock/time_service.h"

namespace ambervine::world {

namespace {

struct Hour {
  float time;  // of 24
  Color color;
};
// The first and last rows are alike, so midnight brings no jump.
constexpr Hour kHours[] = {
    {0, {0.40f, 0.46f, 0.78f}},
    {5, {0.46f, 0.50f, 0.80f}},
    {6.5f, {0.90f, 0.87f, 0.90f}},
    {8, {1, 0.97f, 0.92f}},
    {10, {1, 1, 1}},
    {16, {1, 1, 1}},
    {18, {1, 0.96f, 0.85f}},
    {19.2f, {0.78f, 0.82f, 0.90f}},
    {20.5f, {0.62f, 0.64f, 0.92f}},
    {22, {0.45f, 0.50f, 0.82f}},
    {24, {0.40f, 0.46f, 0.78f}},
};

}  // namespace

Color DayLight::ColorAt(float day) {
  float time = std::clamp(24 * day, 0.0f, 24.0f);
  // The search leaves out the first and last rows, so there is a row on both sides even at 24. Day
  // 0.375 is hour 9, halfway from 8 to 10: {1, 0.985, 0.96}.
  const Hour* next = std::find_if(std::begin(kHours) + 1, std::end(kHours) - 1,
                                  [&](const Hour& hour) { return time < hour.time; });
  const Hour& last = next[-1];
  return Mix(last.color, next->color, (time - last.time) / (next->time - last.time));
}

void DayLight::OnUpdate() {
  _stage->daylight = ColorAt(_time->CyclePosition());
}

void DayLight::OnDisable() {
  _stage->daylight = {1, 1, 1, 1};
}

}  // namespace ambervine::world
