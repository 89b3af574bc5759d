#pragma once

#include <condition_variable>
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

namespace ambervine {

/// Spreads one piece of number work over the machine's cores, beside the main thread. The work must
/// touch only what belongs to its indices. Threads are woken only where that costs less than what
/// they take over; both are measured on the machine at hand.
class JobPool {
 public:
  using Work = std::function<void(int begin, int end)>;

  /// 0: as many threads as there are cores.
  explicit JobPool(int threads = 0);
  ~JobPool();
  JobPool(const JobPool&) = delete;
  JobPool& operator=(const JobPool&) = delete;

  /// Begins to work on the indices from 0 to the count. Waits for the job before.
  void Start(int count, Work work);
  /// Returns when the job is done; helps with it meanwhile.
  void Wait();

 private:
  static constexpr int kChunk = 256;
  bool WorkOnChunk(std::unique_lock<std::mutex>& lock);
  void RunWorker();
  int CountHelpers(int count) const;

  std::mutex _mutex;  // guards all below
  std::condition_variable _hasWork, _isDone;
  Work _work;
  int _count = 0, _next = 0, _running = 0;
  bool _isClosing = false;
  double _secondsPerIndex = 0;  // of the work so far; 0: not known
  double _secondsToWake = 0;    // that a thread costs the one who wakes it
  std::vector<std::thread> _workers;
};

}  // namespace ambervine
