#include "engine/view/rehearsal.h"

#include <algorithm>

#include "engine/base/processor_time.h"
#include "engine/view/painter.h"

namespace ambervine {

namespace {

constexpr double kTime = 2;     // milliseconds of a frame
constexpr int kMostFrames = 6;  // that a screen waits
/// Points by which a shadow, say, may be larger than its element.
constexpr float kReach = 40;

/// Off: a scroll hides it, so it needs no pictures yet.
bool IsInOpening(const SeenElement& seen) {
  const Rect shared = seen.opening.Overlap(seen.OnScreen().Shrunk(-kReach));
  return shared.size.x > 0 && shared.size.y > 0;
}

void Draw(const SeenElement& seen, Painter& painter) {
  painter.SetOpacity(seen.opacity);
  painter.SetPlace(seen.zoom, seen.shift);
  seen.element->Draw(painter, seen.rect);
}

}  // namespace

void Rehearsal::Draw(const Screen& screen, Painter& painter) {
  for (const SeenElement& seen : screen) {
    if (seen.clip.size.x <= 0 || seen.clip.size.y <= 0 || !IsInOpening(seen)) continue;
    painter.SetClip(seen.clip);
    ambervine::Draw(seen, painter);
  }
}

void Rehearsal::BeginFrame() {
  std::erase_if(_screens, [this](const auto& known) { return known.second.lastFrame != _frame; });
  ++_frame;
  _time = kTime;
}

double Rehearsal::TimeLeft() const {
  return std::max(0.0, _time / kTime);
}

bool Rehearsal::Prepare(const Screen& screen, Painter& painter) {
  Progress& progress = _screens.try_emplace(screen.front().root, Progress{0, _frame}).first->second;
  progress.lastFrame = _frame;
  if (progress.isReady) return true;
  painter.SetClip({{0, 0}, {0, 0}});
  const double start = ProcessorTime(), time = _time;
  while (progress.rehearsed < screen.size() && _time > 0) {
    const SeenElement& seen = screen[progress.rehearsed++];
    if (IsInOpening(seen)) ambervine::Draw(seen, painter);  // it may come from beside the screen
    _time = time - (ProcessorTime() - start);
  }
  const bool isLate = _frame - progress.firstFrame >= kMostFrames;
  return progress.isReady = isLate || progress.rehearsed >= screen.size();
}

}  // namespace ambervine
