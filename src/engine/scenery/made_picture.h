#pragma once

#include <functional>

#include "engine/scenery/model.h"
#include "engine/scenery/pixels.h"
#include "engine/scenery/projection.h"

namespace ambervine {

struct Brush;

/// A picture that was drawn once and is copied whenever it is seen.
struct MadePicture {
  Pixels pixels;
  int left = 0, top = 0;  // from the place of what it shows to its upper left corner
};

/// Draws three times as large as asked, on a canvas for these pixels around the place, and cuts off
/// what stays empty.
MadePicture MakePicture(const Projection& projection, const Vector2& min, const Vector2& max,
                        const std::function<void(const Brush&)>& draw);

/// Shapes that run together and have soft edges, all in one colour: a shadow, say. The blur is in
/// pixels.
MadePicture MakeSoftPicture(const Projection& projection, const Vector2& min, const Vector2& max,
                            Color color, float blur, const std::function<void(const Brush&)>& draw);

/// The sway goes from -2 to 2.
MadePicture DrawPicture(const Model& model, const Projection& projection, int sway);

}  // namespace ambervine
