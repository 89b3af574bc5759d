#pragma once

#include <cstdint>
#include <memory>

#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "engine/container/container.h"
#include "engine/objects/scenes.h"
#include "engine/objects/templates.h"
#include "engine/routines/routines.h"

namespace ambervine {

/// Everything that the game stands on, and the order of a frame. Its parts are services of the
/// application's container: the game reaches them with `Inject<Clock>` and the like.
class Engine {
 public:
  explicit Engine(std::uint64_t seed = 1);
  ~Engine();

  /// The application's container, which every scene inherits.
  Container& Services() { return _services; }

  Clock clock;
  Random random;
  Routines routines{clock};
  Templates templates;

 private:
  Container _services;

 public:
  Scenes scenes{_services, routines};

  /// Runs one frame that lasts so many seconds of real time.
  void Frame(double seconds = Clock::kFixedStep);
  /// Runs frames of the fixed step for so many seconds.
  void RunFor(double seconds);

 private:
  double _fixedTime = 0;
};

}  // namespace ambervine
