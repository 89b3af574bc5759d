#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "engine/view/rect.h"

namespace ambervine {
class View;
}

namespace ambervine::ui {

/// `content/settings/safe_area.json`
struct SafeAreaSettings {
  bool ensureNotchSymmetry = false;     // as much is left out opposite the notch
  bool ignoreVerticalSafeArea = false;  // the whole height, whatever is hidden
  Vector2 offset{0, 0};                 // points less at both ends of each axis
};
RECORD(SafeAreaSettings);

/// Says where screens may stand: what a notch or round corners hide is left out.
class SafeAreaFitter final {
 public:
  /// Fitted anew when the screen or a setting has changed.
  const Rect& Area();
  /// Small round corners are none.
  bool HasNotch() const;
  static std::string ToText(const Vector2& point);

 private:
  struct Inputs {
    Vector2 screen{0, 0};
    Rect safe;
    bool isSymmetric = false;
    Vector2 offset{0, 0};
    bool operator==(const Inputs&) const = default;
  };
  void FitToSafeArea();

  Inject<SafeAreaSettings> _settings;
  Inject<View> _view;
  Inputs _last;
  Rect _area;
};

}  // namespace ambervine::ui
