#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/storage/files.h"

namespace ambervine {

/// Writes files on a thread of its own, so that no frame waits for the disk: in the order in which
/// they were given, and of those that still wait only the last content of each file. All of it is
/// written before the object goes.
class FileWriter {
 public:
  using MakeContent = std::function<std::string()>;
  /// Hears 0, or why the file could not be written, as `errno` has it.
  using OnWritten = std::function<void(int reason)>;

  FileWriter() = default;
  ~FileWriter();
  FileWriter(const FileWriter&) = delete;
  FileWriter& operator=(const FileWriter&) = delete;

  /// Writes and tells within `Write`, so that a run repeats itself. Nothing is kept safe from a
  /// power cut then.
  void SetWritesAtOnce(bool isAtOnce) { _isAtOnce = isAtOnce; }

  /// The content is made on the thread, too.
  void Write(Path file, MakeContent makeContent, OnWritten onWritten = nullptr);
  /// Returns when everything is on the disk, and everybody has heard of it.
  void Finish();
  /// Tells how it went.
  void Update();

 private:
  struct Order {
    Path file;
    MakeContent makeContent;
    std::vector<OnWritten> onWritten;  // also of those whose content it replaces
    int reason = 0;
    void Carry(bool isFlushed);
    void Tell() const;
  };
  void Run();

  bool _isAtOnce = false;
  std::mutex _mutex;  // guards all below
  std::condition_variable _hasChanged;
  std::deque<Order> _waiting;
  std::vector<Order> _done;
  bool _isWriting = false, _isClosing = false;
  std::thread _thread;  // from the first order on
};

}  // namespace ambervine
