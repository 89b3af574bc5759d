#pragma once

#include "engine/scenery/brush.h"
#include "engine/scenery/made_picture.h"

namespace ambervine {

/// How far a metre of height throws its shadow along x and z. The sun stands on the left.
inline constexpr Vector3 kShadowWay{0.5f, 0, -0.34f};

/// Fills the shadow that a thing throws on the ground.
void FillShadow(const Brush& brush, const Model& model);

/// The shadow of a thing that drives about, as a picture.
MadePicture DrawShadow(const Model& model, const Projection& projection);

}  // namespace ambervine
