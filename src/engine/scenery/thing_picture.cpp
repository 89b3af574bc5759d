/*
 * Draws a prop twice: at a trial scale to measure it, then at the scale that fits the wanted size.
 */
#include "engine/scenery/thing_picture.h"

#include <algorithm>

#include "engine/scenery/made_picture.h"
#include "engine/scenery/model_maker.h"

namespace ambervine {

Pixels DrawThing(Assets& assets, std::string_view prop, int height, int maxWidth) {
  auto model = ModelMaker(assets).MakeProp(prop);
  if (!model || model->shapes.empty()) return {};
  // A first picture tells how large it would be.
  constexpr float kTrial = 100;
  MadePicture trial = DrawPicture(*model, {kTrial, 1}, 0);
  // The smaller ratio keeps both limits: a trial 50 wide and 80 high, for a height of 40 and a
  // width of 45, gives 0.5, not 0.9.
  float scale = std::min(static_cast<float>(height) / static_cast<float>(trial.pixels.height),
                         static_cast<float>(maxWidth) / static_cast<float>(trial.pixels.width));
  return DrawPicture(*model, {kTrial * scale, 1}, 0).pixels;
}

}  // namespace ambervine
