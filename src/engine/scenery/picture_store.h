#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <unordered_map>
#include <unordered_set>

#include "engine/scenery/made_picture.h"
#include "engine/scenery/workshop.h"
#include "engine/view/easel.h"

namespace ambervine {

/// Keeps made pictures while they are in use, so that each is drawn once. The last one of each
/// subject stays longer: it stands in for those that there was no time to make.
class PictureStore {
 public:
  struct Entry {
    Print print;
    int left = 0, top = 0;  // from the place of what it shows
    float metre = 1;        // pixels, when it was made
    std::uint64_t subject = 0;
    int lastFrame = 0;
  };
  /// A picture, and what it shows: others of the same subject can stand in for it.
  struct Name {
    std::uint64_t subject = 0, picture = 0;
  };
  using Maker = std::function<MadePicture(const Projection&)>;
  enum class WithoutTime { Coarse, Nothing };

  /// With a workshop, large pictures of things and of the ground are made beside the frames.
  PictureStore(Easel& easel, bool hasWorkshop) : _easel(easel) {
    if (hasWorkshop) _workshop.emplace(easel);
  }
  PictureStore(const PictureStore&) = delete;
  PictureStore& operator=(const PictureStore&) = delete;

  /// While the zoom changes, pictures of other ones are stretched.
  void BeginFrame(const Projection& projection, bool isZooming);
  /// Forgets what was unseen for long.
  void EndFrame();

  /// From now on pictures are made for so many milliseconds of the processor's time; the last may
  /// take longer. What else the frame does, or waits for, doesn't count.
  void GiveTime(double milliseconds) { _time = milliseconds; }
  double TimeLeft() const { return _time; }
  bool HasTime() const { return _time > 0; }
  /// Counts what is made while it lives.
  class Making {
   public:
    explicit Making(PictureStore& store);
    ~Making();
    Making(const Making&) = delete;
    Making& operator=(const Making&) = delete;

   private:
    PictureStore& _store;
    double _start;
  };

  /// The picture of this name, which `make` gives for a projection. When there is no time for that,
  /// the last one of the subject, else a coarse one: null only where that isn't wanted.
  template <class Make>
  const Entry* Get(const Name& name, const Make& make, WithoutTime without = WithoutTime::Coarse) {
    const Entry* known = FindNow(name);
    return known ? known : MakeNow(name, make, without);
  }

  /// The same for what may be large: `make` touches only what it holds, and may be called beside
  /// the frames, after this one.
  template <class Make>
  const Entry* GetLarge(const Name& name, const Make& make, WithoutTime without) {
    const Entry* known = FindNow(name);
    if (known) return known;
    return _workshop ? OrderNow(name, make, without) : MakeNow(name, make, without);
  }
  /// None: everything is made at once.
  Workshop* GetWorkshop() { return _workshop ? &*_workshop : nullptr; }

  /// Copies a picture to a place, in pixels.
  void Copy(const Entry& entry, const Vector2& place, Ink ink = {}) const;

 private:
  std::uint64_t NameNow(const Name& name) const;
  const Entry* Find(std::uint64_t name);
  const Entry* FindNow(const Name& name);
  const Entry* FindLast(std::uint64_t subject);
  const Entry* MakeNow(const Name& name, const Maker& make, WithoutTime without);
  const Entry* OrderNow(const Name& name, const Maker& make, WithoutTime without);
  const Entry* MakeCoarse(const Name& name, const Maker& make);
  const Entry* Make(std::uint64_t subject, std::uint64_t name, const Maker& make,
                    const Projection& projection);

  Easel& _easel;
  std::unordered_map<std::uint64_t, Entry> _entries;
  std::unordered_map<std::uint64_t, std::uint64_t> _last;  // by subject, what it showed last
  std::unordered_set<std::uint64_t> _ordered;
  Projection _projection;
  bool _isZooming = false;
  double _time = 0;
  int _frame = 0;
  std::optional<Workshop> _workshop;  // goes first: it brings pictures
};

}  // namespace ambervine
