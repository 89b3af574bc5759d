/*
 * Works out the part of the screen that is left for content, and keeps it until something it
 * depends on changes. Area gathers the screen, the safe area and the settings and compares them
 * with those of the last fit; only a difference leads to FitToSafeArea, which reads them from
 * _last.
 */
#include "ui/kit/safe_area_fitter.h"

#include <algorithm>
#include <cmath>
#include <string>

#include <glm/common.hpp>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "engine/view/view.h"

namespace ambervine::ui {

RECORD_FIELDS(SafeAreaSettings, ensureNotchSymmetry, ignoreVerticalSafeArea, offset)

namespace {

std::string Corners(const Rect& rect) {
  return SafeAreaFitter::ToText(rect.position) + " to " + SafeAreaFitter::ToText(rect.End());
}

}  // namespace

std::string SafeAreaFitter::ToText(const Vector2& point) {
  return "(" + std::to_string(std::lround(point.x)) + ", " + std::to_string(std::lround(point.y)) +
         ")";
}

bool SafeAreaFitter::HasNotch() const {
  constexpr float kLeast = 0.03f;  // of the height
  Vector2 screen = _view->Size();
  Rect safe = _view->SafeArea();
  Log::Info("#UI# Detected full rect as " + Corners({{0, 0}, screen}) + ". Safe area is " +
            Corners(safe));
  // Only the height counts: of 1000, 20 hidden are no notch, 40 are one.
  return screen.y - safe.size.y > kLeast * screen.y;
}

const Rect& SafeAreaFitter::Area() {
  Inputs now{_view->Size(), _view->SafeArea(), _settings->ensureNotchSymmetry, _settings->offset};
  // Done before the comparison, so a change in the ignored direction causes no new fit.
  if (_settings->ignoreVerticalSafeArea) {
    now.safe.position.y = 0;
    now.safe.size.y = now.screen.y;
  }
  if (now == _last) return _area;
  if (_last.screen != Vector2(0, 0)) Log::Info("#SAFE AREA# Safe area changed");
  // Has to be stored before the fit, which takes its input from here.
  _last = now;
  FitToSafeArea();
  return _area;
}

void SafeAreaFitter::FitToSafeArea() {
  const auto& [screen, safe, isSymmetric, inset] = _last;
  Log::Info("#SAFE AREA# Full screen rect is " + Corners({{0, 0}, screen}) +
            "\nSafe area rect is " + Corners(safe));
  Vector2 min = safe.position, max = safe.End();
  if (isSymmetric) {  // the notch is at an end of the longer side, where more is hidden
    const int axis = screen.x > screen.y ? 0 : 1;
    // The larger loss is applied to both ends: on a side of 2000, a safe part from 100 to 1960
    // becomes 100 to 1900.
    const float notch = std::max(min[axis], screen[axis] - max[axis]);
    min[axis] = notch;
    max[axis] = screen[axis] - notch;
  }
  Log::Info("#ANCHORS# min: " + ToText(min) + " max: " + ToText(max));
  // A negative offset widens the area, but not past the screen.
  min = glm::clamp(min + inset, Vector2(0, 0), screen);
  max = glm::clamp(max - inset, Vector2(0, 0), screen);
  // Offsets that cross each other give an empty area, not a negative size.
  _area = {min, glm::max(max - min, Vector2(0, 0))};
}

}  // namespace ambervine::ui
