/*
 * Draws props, heads and emoji as icons, either alone as pixels or into a picture that is being
 * painted. Models and heads become a Subject, which is drawn twice: small, to measure what it
 * covers, and then at the scale and place that fit. Emoji skip this and are scaled from their
 * canvas. Icons::Draw gives pixels of its own, while DrawThing and DrawIcon paint with the
 * caller's brush.
 */
#include "engine/scenery/icons.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <memory>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/log.h"
#include "engine/scenery/brush.h"
#include "engine/scenery/emoji.h"
#include "engine/scenery/model_maker.h"
#include "engine/scenery/people_artist.h"
#include "engine/view/rect.h"

namespace ambervine {

namespace {

// By an icon's height. Emoji have borders, too.
constexpr float kHeight = 0.94f, kWidth = 1.2f;
constexpr int kFineness = 3;  // times as large as it is seen

/// Something that is drawn around a place of its own.
struct Subject {
  std::function<void(const Brush&)> draw;
  float reach;  // metres around the place, which hold all of it
};

// Holds the model by reference, so the model must outlive the subject. The farthest corner sets
// the reach: at (3, 4, 0) it is 5 m away, which gives 6.
Subject SubjectOf(const Model& model) {
  const Vector3 farthest = glm::max(glm::abs(model.bounds.min), glm::abs(model.bounds.max));
  return {[&model](const Brush& brush) { DrawModel(brush, model); }, 1.2f * glm::length(farthest)};
}

/// Where it is seen around its place, at a pixel a metre.
Rect OutlineOf(const Subject& subject) {
  constexpr int kTrial = 256;  // pixels
  // The reach fills half the canvas, so whatever way the subject extends, it stays inside.
  const float metre = kTrial / 2 / subject.reach;
  Canvas canvas(kTrial, kTrial);
  subject.draw({canvas, {metre, 1}, Vector2(kTrial / 2)});
  Vector2 from(kTrial), to(0);
  for (int y = 0; y < kTrial; ++y) {
    const Canvas::Span& drawn = canvas.Drawn(y);
    if (drawn.IsEmpty()) continue;
    from = glm::min(from, Vector2(drawn.left, y));
    to = glm::max(to, Vector2(drawn.right, y + 1));
  }
  // If nothing was drawn, the size would be negative; one pixel at least keeps DrawFitted from
  // dividing by zero.
  return {(from - Vector2(kTrial / 2)) / metre, glm::max(to - from, Vector2(1)) / metre};
}

void DrawFitted(const Brush& brush, const Subject& subject, const Vector2& middle, float height) {
  const Rect outline = OutlineOf(subject);
  // The tighter limit wins. For a height of 100, something 2 m wide and 1 m high could have 94
  // pixels a metre by its height but only 60 by its width.
  const float metre = std::min(kHeight * height / outline.size.y, kWidth * height / outline.size.x);
  // Moved so that the middle of what is seen, not the subject's own place, comes to the middle.
  subject.draw({brush.canvas, {metre, brush.projection.point}, middle - outline.Center() * metre});
}

Pixels ToPixels(const Canvas& canvas) {
  Pixels pixels{canvas.Width(), canvas.Height(), {}};
  pixels.argb.reserve(static_cast<std::size_t>(pixels.width) * pixels.height);
  for (int y = 0; y < pixels.height; ++y) {
    std::transform(canvas.Row(y), canvas.Row(y) + pixels.width, std::back_inserter(pixels.argb),
                   Unmultiplied);
  }
  return pixels;
}

Pixels DrawAlone(const Subject& subject, int height) {
  auto width = static_cast<int>(std::ceil(kWidth * static_cast<float>(height)));
  // A height of 21 gives 25.2, so 26, and then 27.
  width += (width - height) % 2;  // so that both have their middle on a pixel, or neither
  Canvas canvas(kFineness * width, kFineness * height);
  DrawFitted({canvas, {1, kFineness}}, subject, Vector2(canvas.Width(), canvas.Height()) / 2.0f,
             static_cast<float>(canvas.Height()));
  return ToPixels(canvas.Shrunk<kFineness>());
}

/// At the most as large as the font has it.
Pixels DrawEmoji(const std::string& emoji, int height) {
  const std::shared_ptr<const Canvas> large = EmojiCanvas(emoji);
  height = std::clamp(height, 1, large->Height());
  Canvas canvas(static_cast<int>(std::lround(static_cast<float>(height * large->Width()) /
                                             static_cast<float>(large->Height()))),
                height);
  canvas.DrawCanvas(*large, Vector2(canvas.Width(), height) / 2.0f, static_cast<float>(height));
  return ToPixels(canvas);
}

}  // namespace

Pixels Icons::Draw(std::string_view name, int height) {
  // Props come first, so one that shares its name with a head hides it.
  if (auto thing = _things.MakeProp(name)) return DrawAlone(SubjectOf(*thing), height);
  if (const PersonHeadRecord* head = _people.Data().heads.Find(name)) {
    auto draw = [&](const Brush& brush) { _people.DrawHead(*head, brush); };
    return DrawAlone({draw, 1}, height);
  }
  // Emoji start with a byte above 127 in UTF-8, which is negative once it is signed; plain char
  // may be unsigned on some platforms. Other unknown names are logged, but take the same path.
  const bool isEmoji = name.empty() || static_cast<signed char>(name[0]) < 0;
  if (!isEmoji) Log::Error("#ICONS# could not find sprite with name = " + std::string(name));
  return DrawEmoji(std::string(name), height);
}

void DrawThing(const Brush& brush, const Model& thing, const Vector2& middle, float height) {
  DrawFitted(brush, SubjectOf(thing), middle, height);
}

// Heads are not looked up here: whatever is no prop is drawn as an emoji.
void DrawIcon(const Brush& brush, ModelMaker& things, const std::string& name,
              const Vector2& middle, float height) {
  auto thing = things.MakeProp(name);
  if (thing) return DrawThing(brush, *thing, middle, height);
  brush.canvas.DrawCanvas(*EmojiCanvas(name), middle, height);
}

}  // namespace ambervine
