#pragma once

#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/scenery/model.h"
#include "ui/zones/sheet_spots.h"

namespace ambervine {
class Clock;
class View;
}  // namespace ambervine

namespace ambervine::ui {

class AmbervineUISystem;
class Canvas;
class PlacesInSight;
class UICameraService;
class Widget;

/// Puts the sheets about one zone beside it, in a wide window. There they stand still while they
/// are open, whatever they show. When the player moves the map, they go with the zone; in a window
/// that has got another size, they find a new spot.
class SheetStand final {
 public:
  /// Forgets the last zone.
  void Begin(const std::string& zoneId);
  /// After each layout. The first screen chooses the spot, and moves the map if there is none; what
  /// is opened from it takes the same, where it has room there.
  void Place(Canvas& screen);
  /// The same for a screen that has a place of its own: only the map moves, if it covers the zone.
  void Uncover(const Canvas& screen);
  /// A part with all that hangs over its edges, from its upper left corner.
  static Rect ReachOf(const Widget& part);
  /// Of the zone, on the screen.
  Rect Area() const;
  /// The player has moved the zone out of the window.
  bool IsLost() const;

 private:
  struct Spot {
    Ref<const Canvas> screen;
    Vector2 away{0, 0};   // its corner from the zone
    Vector2 place{0, 0};  // of the zone in the last frame
    Vector2 last{0, 0};   // its corner then
    Vector2 glide{0, 0};  // what is left of the way from another spot
    double settled = 0;   // real time
  };
  SheetSurroundings Around() const;
  void Follow();
  /// Moves the map, so that there is room for something of this size beside the zone.
  void MakeRoom(SheetSurroundings& around, const Vector2& size);
  Spot& SpotOf(const Canvas& screen, const Rect& reach);
  Vector2 Choose(const Rect& reach);
  Vector2 Hold(const Vector2& corner, const Rect& reach) const;

  std::string _zoneId;
  Bounds _bounds;
  Vector2 _place{0, 0};  // of the zone on the screen; while the map slides, where it will be
  double _movedAt = 0;   // real time at which the player moved it last
  Vector2 _window{0, 0};
  double _resizedAt = 0;
  std::vector<Spot> _spots;
  Inject<AmbervineUISystem> _uiSystem;
  Inject<Clock> _clock;
  Inject<PlacesInSight> _places;
  Inject<UICameraService> _camera;
  Inject<View> _view;
};

}  // namespace ambervine::ui
