#pragma once

#include "engine/base/ref.h"
#include "engine/container/inject.h"

namespace ambervine::zones {
class AmbervineZoneView;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class AmbervineZoneMenu;
class UICameraService;

/// Shows a zone above its sheet, in a narrow window. Where there are several of a kind, this one
/// shines, and is seen from nearer. In a wide window it does nothing.
class ZoneAbove final {
 public:
  float zoom = 0.5f;  // from 0, the nearest, to 1
  bool canShine = true;

  void Begin(const AmbervineZoneMenu& screen);
  /// Moves the camera.
  void Show(const AmbervineZoneMenu& screen);
  /// Each frame: a sheet that has grown over the zone makes it move up.
  void Follow(const AmbervineZoneMenu& screen);
  void StopShining();
  /// False: it never zoomed.
  bool ZoomBack();

 private:
  Ref<zones::AmbervineZoneView> _shining;
  bool _hasZoomed = false;
  float _originalZoom = 0;
  float _sheetTop = 0;  // when the camera last moved
  float _lastTop = 0;   // in the last frame
  Inject<UICameraService> _camera;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
