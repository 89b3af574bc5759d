/*
 * Keeps pictures by name and makes new ones as far as the time allows. FindNow wants one of the
 * present scale; MakeNow makes it on the spot and OrderNow mostly leaves it to the workshop, both
 * falling back on the subject's last picture or a coarse one. BeginFrame comes first in a frame,
 * since names and sizes depend on its projection, and EndFrame drops what has gone unused.
 */
#include "engine/scenery/picture_store.h"

#include <algorithm>
#include <bit>
#include <cmath>

#include <SDL_rect.h>

#include "engine/base/processor_time.h"
#include "engine/scenery/model.h"

namespace ambervine {

namespace {

constexpr int kFramesKept = 300, kLastKept = 3600;
constexpr int kHuge = 500 * 500;   // pixels: only the last one of its subject is kept
constexpr float kCoarse = 0.4f;    // of the size in which it is seen
constexpr int kSmall = 100 * 100;  // pixels: it is made sooner than ordered

}  // namespace

PictureStore::Making::Making(PictureStore& store) : _store(store), _start(ProcessorTime()) {}

// Runs after the return value of Make is complete, so the easel's work is charged as well.
PictureStore::Making::~Making() {
  _store._time -= ProcessorTime() - _start;
}

void PictureStore::BeginFrame(const Projection& projection, bool isZooming) {
  if (_workshop) _workshop->Deliver();
  _projection = projection;
  _isZooming = isZooming;
}

void PictureStore::EndFrame() {
  if (++_frame % 60 != 0) return;
  std::erase_if(_entries, [this](const auto& named) {
    const auto& [name, entry] = named;
    auto last = _last.find(entry.subject);
    bool isLast = last != _last.end() && last->second == name;
    const bool isHuge = entry.print.Width() * entry.print.Height() > kHuge;
    // The frame has already been counted up, so even a picture used just now has an age of 1. A
    // huge one that isn't its subject's last therefore goes at every sweep.
    if (_frame - entry.lastFrame <= (isLast ? kLastKept : isHuge ? 0 : kFramesKept)) return false;
    if (isLast) _last.erase(last);
    return true;
  });
}

// The exact bits of the scale are part of the name, so even a slight zoom asks for another
// picture.
std::uint64_t PictureStore::NameNow(const Name& name) const {
  return Hashed(name.picture, std::bit_cast<std::uint32_t>(_projection.metre));
}

const PictureStore::Entry* PictureStore::Find(std::uint64_t name) {
  auto found = _entries.find(name);
  if (found == _entries.end()) return nullptr;
  // Being looked up counts as being used and puts off its removal.
  found->second.lastFrame = _frame;
  return &found->second;
}

const PictureStore::Entry* PictureStore::FindNow(const Name& name) {
  std::uint64_t now = NameNow(name);
  const Entry* known = Find(now);
  if (known) _last[name.subject] = now;
  return known;
}

const PictureStore::Entry* PictureStore::FindLast(std::uint64_t subject) {
  auto last = _last.find(subject);
  return last == _last.end() ? nullptr : Find(last->second);
}

const PictureStore::Entry* PictureStore::MakeNow(const Name& name, const Maker& make,
                                                 WithoutTime without) {
  const Entry* other = FindLast(name.subject);
  // While zooming, the scale may change with each frame, so a picture that exists is stretched
  // instead.
  if (HasTime() && !(_isZooming && other)) {
    return Make(name.subject, NameNow(name), make, _projection);
  }
  return other || without == WithoutTime::Nothing ? other : MakeCoarse(name, make);
}

const PictureStore::Entry* PictureStore::OrderNow(const Name& name, const Maker& make,
                                                  WithoutTime without) {
  const Entry* other = FindLast(name.subject);
  if (!other && without == WithoutTime::Coarse) other = MakeCoarse(name, make);
  if (!HasTime() || _isZooming) return other;
  auto pixels = [](const Entry& entry) {
    return static_cast<float>(entry.print.Width() * entry.print.Height()) /
           (entry.metre * entry.metre);
  };
  // Compares the size it would have now: 50 x 40 pixels made at 20 to the metre become 8000 at 40,
  // which is below kSmall, so it is made at once.
  if (other && pixels(*other) * _projection.metre * _projection.metre < kSmall) {
    return Make(name.subject, NameNow(name), make, _projection);
  }
  std::uint64_t now = NameNow(name);
  // Room is checked first, so that a name only enters _ordered when its order follows. A name
  // already there is on its way.
  if (!_workshop->HasRoom() || !_ordered.insert(now).second) return other;
  // Projection and metre are copied, as _projection may have changed by the time the picture
  // arrives.
  _workshop->Order([make, projection = _projection] { return make(projection); },
                   [this, now, subject = name.subject, metre = _projection.metre](
                       Print print, const MadePicture& made) {
                     _ordered.erase(now);
                     _entries[now] = {std::move(print), made.left, made.top, metre,
                                      subject,          _frame};
                     _last[subject] = now;
                   });
  return other;
}

const PictureStore::Entry* PictureStore::MakeCoarse(const Name& name, const Maker& make) {
  // The extra 1 gives it a name of its own, so FindNow still misses and the full picture gets made
  // later.
  return Make(name.subject, Hashed(NameNow(name), 1), make,
              {_projection.metre * kCoarse, _projection.point * kCoarse});
}

const PictureStore::Entry* PictureStore::Make(std::uint64_t subject, std::uint64_t name,
                                              const Maker& make, const Projection& projection) {
  Making making(*this);
  MadePicture made = make(projection);
  _last[subject] = name;
  return &(_entries[name] = {_easel.Make(std::move(made.pixels)), made.left, made.top,
                             projection.metre, subject, _frame});
}

void PictureStore::Copy(const Entry& entry, const Vector2& place, Ink ink) const {
  if (!entry.print) return;
  float scale = _projection.metre / entry.metre;
  int width = entry.print.Width(), height = entry.print.Height();
  // Rounds both edges rather than the width, so pictures that share an edge meet at the same
  // pixel.
  auto edge = [&](float middle, int from) {
    return std::round(middle + static_cast<float>(from) * scale);
  };
  SDL_FRect to{edge(place.x, entry.left), edge(place.y, entry.top), 0, 0};
  to.w = std::max(1.0f, edge(place.x, entry.left + width) - to.x);
  to.h = std::max(1.0f, edge(place.y, entry.top + height) - to.y);
  _easel.Copy(entry.print, to, ink);
}

}  // namespace ambervine
