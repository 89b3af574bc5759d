#pragma once

#include <condition_variable>
#include <deque>
#include <functional>
#include <map>
#include <mutex>
#include <optional>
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
  /// The last content that was given for the file, also when the disk has refused it. Else what the
  /// file has, as `ReadFile` answers it.
  std::optional<std::string> Read(const Path& file);
  /// Tells how it went.
  void Update();

 private:
  struct Order {
    Path file;
    MakeContent makeContent;
    std::vector<OnWritten> onWritten;  // also of those whose content it replaces
    int reason = 0;
    std::optional<std::string> refused;  // what the disk didn't take
    void Carry(bool isFlushed);
    void Tell() const;
  };
  void Run();
  void KeepRefused(Order& order);

  bool _isAtOnce = false;
  std::mutex _mutex;  // guards all below
  std::condition_variable _hasChanged;
  std::deque<Order> _waiting;
  std::vector<Order> _done;
  std::map<Path, std::string> _refused;  // until the file is written again
  bool _isWriting = false, _isClosing = false;
  std::thread _thread;  // from the first order on
};

}  // namespace ambervine
