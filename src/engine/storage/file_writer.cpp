/*
 * Orders pass from `Write` through `_waiting` to a thread that starts with the first of them, and
 * come back through `_done`, from where `Update` or `Finish` tells the callbacks on the caller's
 * thread. One mutex guards the queues, and `_hasChanged` wakes both the thread and whoever waits
 * in `Finish`. With writes at once, `Write` does all of it itself.
 */
#include "engine/storage/file_writer.h"

#include <algorithm>
#include <cerrno>
#include <utility>

#include "engine/base/log.h"

namespace ambervine {

void FileWriter::Order::Carry(bool isFlushed) {
  reason = EINVAL;  // nothing was made
  Guarded("The content of " + file.string(), [&] {
    std::string content = makeContent();
    reason = WriteFile(file, content, isFlushed) ? 0 : errno;
    if (reason != 0) refused = std::move(content);
  });
  makeContent = nullptr;
}

void FileWriter::Order::Tell() const {
  for (const OnWritten& tell : onWritten) {
    if (tell) Guarded("Who has written " + file.string(), [&] { tell(reason); });
  }
}

FileWriter::~FileWriter() {
  {
    std::lock_guard lock(_mutex);
    _isClosing = true;
  }
  _hasChanged.notify_all();
  if (_thread.joinable()) _thread.join();
}

void FileWriter::Write(Path file, MakeContent makeContent, OnWritten onWritten) {
  Order order{std::move(file), std::move(makeContent), {std::move(onWritten)}};
  if (_isAtOnce) {
    order.Carry(false);
    KeepRefused(order);
    return order.Tell();
  }
  {
    std::lock_guard lock(_mutex);
    auto older = std::ranges::find(_waiting, order.file, &Order::file);
    // The older listeners go first and hear how the new order went; the older content is never
    // made. Orders for a, b, a are carried out as b, a.
    if (older != _waiting.end()) {
      order.onWritten.insert(order.onWritten.begin(), older->onWritten.begin(),
                             older->onWritten.end());
      _waiting.erase(older);
    }
    _waiting.push_back(std::move(order));
    if (!_thread.joinable()) _thread = std::thread([this] { Run(); });
  }
  _hasChanged.notify_all();
}

void FileWriter::Run() {
  std::unique_lock lock(_mutex);
  while (true) {
    _hasChanged.wait(lock, [this] { return !_waiting.empty() || _isClosing; });
    // Closing alone doesn't end the loop: what still waits is written first.
    if (_waiting.empty()) return;
    Order order = std::move(_waiting.front());
    _waiting.pop_front();
    _isWriting = true;
    // Unlocked while the disk works, so that `Write` can take new orders. `_isWriting` tells
    // `Finish` of the order that has left the queue but isn't done.
    lock.unlock();
    order.Carry(true);
    lock.lock();
    _isWriting = false;
    KeepRefused(order);
    _done.push_back(std::move(order));
    _hasChanged.notify_all();
  }
}

void FileWriter::KeepRefused(Order& order) {
  if (order.reason == 0) {
    _refused.erase(order.file);
  } else if (order.refused) {
    _refused.insert_or_assign(order.file, *std::exchange(order.refused, std::nullopt));
  }
}

std::optional<std::string> FileWriter::Read(const Path& file) {
  Finish();
  {
    std::lock_guard lock(_mutex);
    auto refused = _refused.find(file);
    if (refused != _refused.end()) return refused->second;
  }
  return ReadFile(file);
}

void FileWriter::Finish() {
  {
    std::unique_lock lock(_mutex);
    _hasChanged.wait(lock, [this] { return _waiting.empty() && !_isWriting; });
  }
  Update();
}

void FileWriter::Update() {
  std::vector<Order> done;
  {
    std::lock_guard lock(_mutex);
    // Swapped out so that callbacks run without the lock; one that calls `Write` would else lock
    // the mutex twice.
    done.swap(_done);
  }
  for (const Order& order : done) order.Tell();
}

}  // namespace ambervine
