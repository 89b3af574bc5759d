#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace ambervine {

enum class LogLevel { Info, Warning, Error, Answer };

/// The engine's log: one line a message, to standard error unless a test captures it.
/// Feature code begins its messages with its tag: Log::Error("#ZONES# No zone " + id).
/// Safe to call from any thread.
class Log {
 public:
  static void Info(std::string_view message) { Write(LogLevel::Info, message); }
  static void Warning(std::string_view message) { Write(LogLevel::Warning, message); }
  static void Error(std::string_view message) { Write(LogLevel::Error, message); }
  /// What somebody has just asked for, in a panel for developers. It is always printed.
  static void Answer(std::string_view message) { Write(LogLevel::Answer, message); }
  static void Write(LogLevel level, std::string_view message);

  /// Messages are dropped while it is switched off.
  static void SetEnabled(bool enabled);
  /// Errors that were printed since the program started.
  static int ErrorCount();
};

/// Keeps every message of its lifetime instead of printing it. For tests; may be nested.
class LogCapture {
 public:
  /// Whether the messages are worth printing when a capture ends, as after a test that failed.
  static inline bool (*isWanted)() = nullptr;

  struct Entry {
    LogLevel level;
    std::string message;
  };
  LogCapture();
  ~LogCapture();
  LogCapture(const LogCapture&) = delete;
  LogCapture& operator=(const LogCapture&) = delete;

  std::vector<Entry> Entries() const;
  /// Whether a message of this level contains the text.
  bool Has(LogLevel level, std::string_view text) const;
  int Count(LogLevel level) const;

 private:
  friend class Log;
  LogCapture* _outer;
  std::vector<Entry> _entries;
};

/// Runs the action; an exception that leaves it is logged with the name of what was called.
/// Answers whether it ended well. Everything that calls back into feature code goes through this.
template <class Action>
bool Guarded(std::string_view what, Action&& action);

void LogCaughtException(std::string_view what);

template <class Action>
bool Guarded(std::string_view what, Action&& action) {
  try {
    action();
    return true;
  } catch (...) {
    LogCaughtException(what);
    return false;
  }
}

}  // namespace ambervine
