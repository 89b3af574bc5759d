#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/routines/routine.h"

namespace ambervine {

class Clock;

/// Runs the routines of one engine, in the order in which they were started.
class Routines {
 public:
  explicit Routines(const Clock& clock);
  ~Routines();

  /// Runs the routine up to its first wait, then once each time its wait is over. The owner is only
  /// a name for `StopAllOf`.
  RoutineHandle Start(Routine routine, const void* owner = nullptr);
  void StopAllOf(const void* owner);
  void StopAll();

  /// Goes on with everything whose wait is over, but for the end of the frame.
  void RunFrame();
  void RunEndOfFrame();

 private:
  using Running = RoutineHandle::Running;
  void Run(bool isEndOfFrame);
  bool IsDue(const Running& running, bool isEndOfFrame) const;
  void Resume(Running& running);
  void BeginWait(Running& running);

  const Clock& _clock;
  std::vector<std::shared_ptr<Running>> _running;
};

}  // namespace ambervine
