/*
 * Carries orders to one background thread and their results back. Order queues work and starts the
 * thread if need be, Run makes it, and Deliver hands it over on the main thread. The queues are
 * shared under _mutex, while _orders belongs to the main thread and needs no lock.
 */
#include "engine/scenery/workshop.h"

#include <utility>

#include "engine/base/log.h"

namespace ambervine {

Workshop::~Workshop() {
  {
    std::lock_guard lock(_mutex);
    _isClosing = true;
  }
  _hasWork.notify_all();
  if (_thread.joinable()) _thread.join();
}

void Workshop::Order(Make make, Take take) {
  ++_orders;
  {
    std::lock_guard lock(_mutex);
    _waiting.push_back({std::move(make), std::move(take)});
    if (!_thread.joinable()) _thread = std::thread([this] { Run(); });
  }
  _hasWork.notify_all();
}

void Workshop::Run() {
  std::unique_lock lock(_mutex);
  while (true) {
    _hasWork.wait(lock, [this] { return !_waiting.empty() || _isClosing; });
    if (_isClosing) return;
    Work work = std::move(_waiting.front());
    _waiting.pop_front();
    lock.unlock();
    Guarded("A picture", [&] {
      work.picture = work.make();
      if (!_hasCard) work.print = Print(std::move(work.picture.pixels));
    });
    // Frees what the maker holds here, rather than when it is delivered.
    work.make = nullptr;
    lock.lock();
    _ready.push_back(std::move(work));
  }
}

void Workshop::Deliver() {
  if (_orders == 0) return;
  std::vector<Work> ready;
  {
    std::lock_guard lock(_mutex);
    // Swapped out so that the takers run without the lock: one that orders again would otherwise
    // lock the mutex twice.
    ready.swap(_ready);
  }
  _orders -= static_cast<int>(ready.size());
  for (Work& work : ready) {
    if (_hasCard) work.print = _easel.Make(std::move(work.picture.pixels));
    work.take(std::move(work.print), work.picture);
  }
}

}  // namespace ambervine
