/*
 * Fills a rectangle with a drifting grid of pictures, or of dots if there is none.
 */
#include "ui/kit/background_parallax.h"

#include <cmath>

#include <glm/common.hpp>

#include "engine/base/clock.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

void BackgroundParallax::OnUpdate() {
  Tick(_clock->UnscaledDeltaTime());
}

void BackgroundParallax::Tick(float deltaTime) {
  _offset += speed * deltaTime;
  // Counted in tiles and kept from 0 to below 1: 1.2 becomes 0.2, -0.25 becomes 0.75. A whole tile
  // makes no visible difference.
  _offset -= Vector2(std::floor(_offset.x), std::floor(_offset.y));
}

void BackgroundParallax::DrawContent(Painter& painter, const Rect& rect) const {
  const Look& look = GetLook();
  // For a width of 100 and tiles of 40, the first column lies 70 to 30 left of the edge.
  Vector2 first = rect.Center() + (_offset - glm::ceil(rect.size / tile / 2.0f) - 1.0f) * tile;
  for (float y = first.y; y < rect.End().y + tile.y; y += tile.y) {
    for (float x = first.x; x < rect.End().x + tile.x; x += tile.x) {
      if (picture.empty()) {
        painter.FillEllipse({x, y}, Vector2(look.text / 2), look.color);
      } else {
        painter.DrawIcon(picture, {x, y}, look.text, look.opacity);
      }
    }
  }
}

}  // namespace ambervine::ui
