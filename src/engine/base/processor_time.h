#pragma once

#include <ctime>

namespace ambervine {

/// What this thread has worked so far, in milliseconds. What else the machine does leaves it alone.
inline double ProcessorTime() {
  timespec time{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return 1e3 * static_cast<double>(time.tv_sec) + 1e-6 * static_cast<double>(time.tv_nsec);
}

}  // namespace ambervine
