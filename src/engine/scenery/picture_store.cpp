#include "engine/scenery/picture_store.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <ctime>

#include <SDL_rect.h>

#include "engine/scenery/model.h"

namespace ambervine {

namespace {

constexpr int kFramesKept = 300, kLastKept = 3600;
constexpr float kCoarse = 0.4f;  // of the size in which it is seen

/// In milliseconds. What else the machine does leaves it alone.
double ProcessorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

}  // namespace

PictureStore::Making::Making(PictureStore& store) : _store(store), _start(ProcessorTime()) {}

PictureStore::Making::~Making() {
  _store._time -= ProcessorTime() - _start;
}

void PictureStore::BeginFrame(const Projection& projection, bool isZooming) {
  _projection = projection;
  _isZooming = isZooming;
}

void PictureStore::EndFrame() {
  if (++_frame % 60 != 0) return;
  std::erase_if(_entries, [this](const auto& named) {
    const auto& [name, entry] = named;
    auto last = _last.find(entry.subject);
    bool isLast = last != _last.end() && last->second == name;
    if (_frame - entry.lastFrame <= (isLast ? kLastKept : kFramesKept)) return false;
    if (isLast) _last.erase(last);
    return true;
  });
}

std::uint64_t PictureStore::NameNow(const Name& name) const {
  return Hashed(name.picture, std::bit_cast<std::uint32_t>(_projection.metre));
}

const PictureStore::Entry* PictureStore::Find(std::uint64_t name) {
  auto found = _entries.find(name);
  if (found == _entries.end()) return nullptr;
  found->second.lastFrame = _frame;
  return &found->second;
}

const PictureStore::Entry* PictureStore::FindNow(const Name& name) {
  std::uint64_t now = NameNow(name);
  const Entry* known = Find(now);
  if (known) _last[name.subject] = now;
  return known;
}

const PictureStore::Entry* PictureStore::MakeNow(const Name& name, const Maker& make,
                                                 WithoutTime without) {
  auto last = _last.find(name.subject);
  const Entry* other = last == _last.end() ? nullptr : Find(last->second);
  if (HasTime() && !(_isZooming && other)) {
    return Make(name.subject, NameNow(name), make, _projection);
  }
  if (other || without == WithoutTime::Nothing) return other;
  return Make(name.subject, Hashed(NameNow(name), 1), make,
              {_projection.metre * kCoarse, _projection.point * kCoarse});
}

const PictureStore::Entry* PictureStore::Make(std::uint64_t subject, std::uint64_t name,
                                              const Maker& make, const Projection& projection) {
  Making making(*this);
  MadePicture made = make(projection);
  const Pixels& pixels = made.pixels;
  _last[subject] = name;
  return &(_entries[name] = {_easel.Make(pixels.width, pixels.height, pixels.argb.data()),
                             made.left, made.top, projection.metre, subject, _frame});
}

void PictureStore::Copy(const Entry& entry, const Vector2& place, Ink ink) const {
  if (!entry.print) return;
  float scale = _projection.metre / entry.metre;
  int width = entry.print.Width(), height = entry.print.Height();
  auto edge = [&](float middle, int from) {
    return std::round(middle + static_cast<float>(from) * scale);
  };
  SDL_FRect to{edge(place.x, entry.left), edge(place.y, entry.top), 0, 0};
  to.w = std::max(1.0f, edge(place.x, entry.left + width) - to.x);
  to.h = std::max(1.0f, edge(place.y, entry.top + height) - to.y);
  _easel.Copy(entry.print, to, ink);
}

}  // namespace ambervine
