#include "engine/view/rehearsal.h"

#include "engine/base/processor_time.h"
#include "engine/view/painter.h"

namespace ambervine {

namespace {

constexpr double kTime = 2;     // milliseconds of a frame
constexpr int kMostFrames = 6;  // that a screen waits
/// Points by which a shadow, say, may be larger than its element.
constexpr float kReach = 40;

/// Whether it can be seen. What a scroll hides needs no pictures yet.
bool IsInSight(const SeenElement& seen, const Vector2& size) {
  const Rect& clip = seen.clip;
  if (clip.size.x <= 0 || clip.size.y <= 0) return false;
  if (clip == Rect{{0, 0}, size}) return true;
  const Rect shared = clip.Overlap(seen.OnScreen().Shrunk(-kReach));
  return shared.size.x > 0 && shared.size.y > 0;
}

void Draw(const SeenElement& seen, Painter& painter) {
  painter.SetOpacity(seen.opacity);
  painter.SetPlace(seen.zoom, seen.shift);
  seen.element->Draw(painter, seen.rect);
}

}  // namespace

void Rehearsal::Draw(const Screen& screen, Painter& painter, const Vector2& size) {
  for (const SeenElement& seen : screen) {
    if (!IsInSight(seen, size)) continue;
    painter.SetClip(seen.clip);
    ambervine::Draw(seen, painter);
  }
}

void Rehearsal::BeginFrame() {
  std::erase_if(_screens, [this](const auto& known) { return known.second.lastFrame != _frame; });
  ++_frame;
  _time = kTime;
}

void Rehearsal::DrawWhenReady(const Screen& screen, Painter& painter, const Vector2& size) {
  if (IsReady(screen, painter, size)) Draw(screen, painter, size);
}

bool Rehearsal::IsReady(const Screen& screen, Painter& painter, const Vector2& size) {
  Progress& progress = _screens.try_emplace(screen.front().root, Progress{0, _frame}).first->second;
  progress.lastFrame = _frame;
  if (progress.isReady) return true;
  painter.SetClip({{0, 0}, {0, 0}});
  const double start = ProcessorTime(), time = _time;
  while (progress.rehearsed < screen.size() && _time > 0) {
    const SeenElement& seen = screen[progress.rehearsed++];
    if (IsInSight(seen, size)) ambervine::Draw(seen, painter);
    _time = time - (ProcessorTime() - start);
  }
  const bool isLate = _frame - progress.firstFrame >= kMostFrames;
  return progress.isReady = isLate || progress.rehearsed >= screen.size();
}

}  // namespace ambervine
