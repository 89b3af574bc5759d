/*
 * Splits a range of indices into chunks that the workers and the waiting thread take in turn.
 * Start publishes a job and wakes as many helpers as seem worth it; Wait works on chunks itself
 * and then waits for those still running elsewhere. A job therefore gets done even without
 * workers.
 */
#include "engine/jobs/job_pool.h"

#include <algorithm>
#include <chrono>
#include <string>
#include <system_error>

#include "engine/base/log.h"

namespace ambervine {

namespace {

using SteadyClock = std::chrono::steady_clock;

double SecondsSince(SteadyClock::time_point start) {
  return std::chrono::duration<double>(SteadyClock::now() - start).count();
}

/// Follows a measured value without its spikes.
double Smooth(double known, double measured) {
  // The first value is taken as it is. Later ones count for an eighth and at most as four times
  // the known value: 8 and then 100 give 8 + (32 - 8) / 8 = 11.
  return known == 0 ? measured : known + (std::min(measured, 4 * known) - known) / 8;
}

}  // namespace

JobPool::JobPool(int threads) {
  if (threads == 0) threads = std::max(1, static_cast<int>(std::thread::hardware_concurrency()));
  try {
    for (int i = 1; i < threads; ++i) _workers.emplace_back([this] { RunWorker(); });
  } catch (const std::system_error& error) {  // whoever waits does the rest of the work
    Log::Warning("There are only " + std::to_string(_workers.size()) +
                 " worker threads: " + error.what());
  }
}

JobPool::~JobPool() {
  Wait();
  {
    // Set under the lock, so that no worker can miss it between testing its condition and falling
    // asleep.
    std::lock_guard lock(_mutex);
    _isClosing = true;
  }
  _hasWork.notify_all();
  for (std::thread& worker : _workers) worker.join();
}

void JobPool::Start(int count, Work work) {
  Wait();
  {
    std::lock_guard lock(_mutex);
    _work = std::move(work);
    _count = count;
    _next = 0;
  }
  for (int i = CountHelpers(count); i > 0; --i) {
    auto start = SteadyClock::now();
    _hasWork.notify_one();
    _secondsToWake = Smooth(_secondsToWake, SecondsSince(start));
  }
}

/// A helper pays when his share of the work takes longer than waking him.
int JobPool::CountHelpers(int count) const {
  if (_secondsPerIndex == 0) return 0;  // the first job is done, and measured, by whoever waits
  double work = _secondsPerIndex * count;
  // The caller takes a chunk too, so 256 indices need no helper and 257 need one. With 1000 µs of
  // work, 200 µs to wake and three helpers possible, the shares of 250 and 333 µs are below 400,
  // so one helper remains.
  int helpers = std::min(static_cast<int>(_workers.size()), (count - 1) / kChunk);
  while (helpers > 0 && work / (helpers + 1) < 2 * _secondsToWake) --helpers;
  return helpers;
}

// Enters and returns with the lock held, but works without it. Reading _work unlocked is sound
// because Start replaces it only after Wait has seen no chunk running.
bool JobPool::WorkOnChunk(std::unique_lock<std::mutex>& lock) {
  if (_next >= _count) return false;
  int begin = _next;
  _next = std::min(_count, begin + kChunk);
  int end = _next;
  ++_running;
  lock.unlock();
  auto start = SteadyClock::now();
  _work(begin, end);
  double seconds = SecondsSince(start) / (end - begin);
  lock.lock();
  _secondsPerIndex = Smooth(_secondsPerIndex, seconds);
  --_running;
  if (_running == 0 && _next >= _count) _isDone.notify_all();
  return true;
}

void JobPool::Wait() {
  std::unique_lock lock(_mutex);
  while (WorkOnChunk(lock)) {
  }
  _isDone.wait(lock, [this] { return _running == 0; });
}

void JobPool::RunWorker() {
  std::unique_lock lock(_mutex);
  while (!_isClosing) {
    if (!WorkOnChunk(lock)) {
      _hasWork.wait(lock, [this] { return _isClosing || _next < _count; });
    }
  }
}

}  // namespace ambervine
