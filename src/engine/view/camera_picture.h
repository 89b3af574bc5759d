#pragma once

#include <memory>

#include "engine/scenery/pixels.h"

namespace ambervine {

class Camera;
class Stage;

/// What a camera draws into instead of the screen: its `picture`. While the camera is enabled it is
/// drawn anew in every frame; then it keeps what was seen last. It shows the world without marks.
class CameraPicture {
 public:
  CameraPicture();
  ~CameraPicture();
  CameraPicture(const CameraPicture&) = delete;
  CameraPicture& operator=(const CameraPicture&) = delete;

  int width = 0, height = 0;  // pixels
  /// Empty until it is drawn.
  const Pixels& Seen() const { return _seen; }

  /// The height of the screen, in points, tells how fine things are drawn.
  void Draw(const Stage& stage, Camera& camera, float screenHeight);

 private:
  struct Canvas;
  std::unique_ptr<Canvas> _canvas;  // for the present size
  Pixels _seen;
};

}  // namespace ambervine
