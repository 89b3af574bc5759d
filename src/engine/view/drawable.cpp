#include "engine/view/drawable.h"

#include <array>
#include <cmath>
#include <numbers>

#include "engine/objects/scene_object.h"
#include "engine/view/camera.h"
#include "engine/view/painter.h"
#include "engine/view/stage.h"

namespace ambervine {

namespace {

Color Shade(Color color, float factor) {
  return {color.r * factor, color.g * factor, color.b * factor, color.a};
}

/// A rectangle given by its corners in the world.
void FillQuad(Painter& painter, const Camera& camera, const std::array<Vector3, 4>& corners,
              Color color) {
  std::array<Vector2, 4> seen;
  for (int i = 0; i < 4; ++i) seen[i] = camera.WorldToScreen(corners[i]);
  painter.FillShape(seen, color);
}

/// The size is about half its height.
void DrawSymbol(Painter& painter, Sign::Symbol symbol, const Vector2& middle, float size,
                Color color) {
  if (symbol == Sign::Symbol::Arrow) {
    Vector2 arrow[] = {middle + Vector2(-size, 0.7f * size), middle + Vector2(0, -size),
                       middle + Vector2(size, 0.7f * size)};
    return painter.FillShape(arrow, color);
  }
  auto at = [&](int corner, float radius) {  // ten around the middle, from the top on
    float angle = std::numbers::pi_v<float> * static_cast<float>(corner) / 5;
    return middle + radius * Vector2(std::sin(angle), -std::cos(angle));
  };
  for (int corner = 0; corner < 10; corner += 2) {
    Vector2 point[] = {middle, at(corner - 1, 0.5f * size), at(corner, 1.15f * size),
                       at(corner + 1, 0.5f * size)};
    painter.FillShape(point, color);
  }
}

}  // namespace

void Drawable::OnEnable() {
  _stage->Enter(*this);
}

void Drawable::OnDisable() {
  _stage->Leave(*this);
}

void Box::Draw(Painter& painter, const Camera& camera) const {
  Transform place = Object().World();
  float x = size.x / 2, y = size.y, z = size.z / 2;
  auto at = [&](float px, float py, float pz) { return place.Apply(Vector3(px, py, pz)); };
  Vector3 slant(0.3f * y, 0, 0.1f * y);  // the sun is low
  FillQuad(painter, camera,
           {at(-x, 0, -z) + slant, at(x, 0, -z) + slant, at(x, 0, z) + slant, at(-x, 0, z) + slant},
           {0.1f, 0.05f, 0.1f, 0.18f});

  Vector3 sight = camera.ScreenToRay({0, 0}).direction;
  struct Face {
    Vector3 normal;
    std::array<Vector3, 4> corners;
    float light;
  } faces[] = {
      {{-1, 0, 0}, {at(-x, 0, -z), at(-x, 0, z), at(-x, y, z), at(-x, y, -z)}, 0.84f},
      {{1, 0, 0}, {at(x, 0, -z), at(x, 0, z), at(x, y, z), at(x, y, -z)}, 0.68f},
      {{0, 0, -1}, {at(-x, 0, -z), at(x, 0, -z), at(x, y, -z), at(-x, y, -z)}, 0.74f},
      {{0, 0, 1}, {at(-x, 0, z), at(x, 0, z), at(x, y, z), at(-x, y, z)}, 0.6f},
      {{0, 1, 0}, {at(-x, y, -z), at(x, y, -z), at(x, y, z), at(-x, y, z)}, 1},
  };
  for (const Face& face : faces) {
    Vector3 normal = place.rotation * face.normal;
    if (normal.x * sight.x + normal.y * sight.y + normal.z * sight.z < 0) {
      FillQuad(painter, camera, face.corners, Shade(color, face.light));
    }
  }
}

void Icon::Draw(Painter& painter, const Camera& camera) const {
  Transform world = Object().World();
  float pixels = height * world.scale.x * camera.PixelsPerMetre();
  if (pixels < 1) return;
  painter.DrawIcon(emoji, camera.WorldToScreen(world.position) - Vector2(0, pixels / 2), pixels, 1,
                   isGrey);
}

void Sign::Draw(Painter& painter, const Camera& camera) const {
  if (text.empty() && symbol == Symbol::None) return;
  Transform world = Object().World();
  Vector2 middle = camera.WorldToScreen(world.position);
  float unit = world.scale.x, size = height * unit;
  if (size < 1) return;
  float textWidth = text.empty() ? 0 : painter.TextWidth(text, size);
  float symbolWidth = symbol == Symbol::None ? 0 : size - 4 * unit;
  float gap = textWidth > 0 && symbolWidth > 0 ? 3 * unit : 0;
  Vector2 area(textWidth + gap + symbolWidth + 10 * unit, size + 6 * unit);
  Rect rect{middle - area / 2.0f, area};
  painter.FillRect({rect.position + Vector2(0, 1.5f), area}, {0.25f, 0.13f, 0.35f, 0.3f}, 8 * unit);
  painter.FillRect(rect, plate, 8 * unit);
  if (symbol != Symbol::None) {
    Vector2 place(rect.position.x + 5 * unit + symbolWidth / 2, middle.y);
    DrawSymbol(painter, symbol, place, size * 0.45f, color);
  }
  Vector2 place(rect.position.x + 5 * unit + symbolWidth + gap, middle.y);
  if (!text.empty()) painter.DrawText(text, place, size, color);
}

void Gauge::Draw(Painter& painter, const Camera& camera) const {
  Transform world = Object().World();
  Vector2 area = size * world.scale.x;
  if (area.x < 1) return;
  Rect bar{camera.WorldToScreen(world.position) - area / 2.0f, area};
  float radius = area.y / 2;
  painter.FillRect({bar.position - Vector2(1.5f), bar.size + Vector2(3)},
                   {0.12f, 0.17f, 0.2f, 0.8f}, radius + 1.5f);
  bar.size.x *= std::clamp(value, 0.0f, 1.0f);
  if (bar.size.x > 0) painter.FillRect(bar, color, std::min(radius, bar.size.x / 2));
  float height = 3 * area.y;
  Vector2 before = bar.position + Vector2(-height - 3, (area.y - height) / 2);
  painter.DrawPicture(icon, {before, {height, height}});
  if (!caption.empty()) {
    Vector2 below = bar.position + Vector2(area.x / 2, area.y + 8);
    painter.DrawText(caption, below, 9, {1, 1, 1, 1}, Align::Center);
  }
}

}  // namespace ambervine
