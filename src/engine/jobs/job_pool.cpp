#include "engine/jobs/job_pool.h"

#include <algorithm>
#include <string>
#include <system_error>

#include "engine/base/log.h"

namespace ambervine {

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
  // Waking a thread costs about as much as a chunk's work, so no more are woken than get some.
  for (int begun = kChunk; begun < count; begun += kChunk) _hasWork.notify_one();
}

bool JobPool::WorkOnChunk(std::unique_lock<std::mutex>& lock) {
  if (_next >= _count) return false;
  int begin = _next;
  _next = std::min(_count, begin + kChunk);
  int end = _next;
  ++_running;
  lock.unlock();
  _work(begin, end);
  lock.lock();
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
