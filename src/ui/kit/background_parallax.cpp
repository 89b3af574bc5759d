#include "ui/kit/background_parallax.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/view/painter.h"

namespace ambervine::ui {

void BackgroundParallax::OnUpdate() {
  Tick(_clock->UnscaledDeltaTime());
}

void BackgroundParallax::Tick(float deltaTime) {
  _offset += speed * deltaTime;
  _offset -= Vector2(std::floor(_offset.x), std::floor(_offset.y));
}

void BackgroundParallax::DrawContent(Painter& painter, const Rect& rect) const {
  const Look& look = GetLook();
  Vector2 first = rect.position + (_offset - Vector2(1, 1)) * tile;
  for (float y = first.y; y < rect.End().y + tile.y; y += tile.y) {
    for (float x = first.x; x < rect.End().x + tile.x; x += tile.x) {
      painter.DrawIcon(picture, {x, y}, look.text, look.opacity);
    }
  }
}

}  // namespace ambervine::ui
