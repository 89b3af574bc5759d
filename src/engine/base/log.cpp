/*
 * Sends each message to the innermost LogCapture or, without one, to stderr. The captures form a
 * stack through `_outer`, so they have to be destroyed in the reverse order of their creation. One
 * mutex guards the stack, the entries and the settings.
 */
#include "engine/base/log.h"

#include <cstdio>
#include <exception>
#include <mutex>

#include "engine/base/printed_log.h"
#include "engine/base/stack_trace.h"

namespace ambervine {

namespace {
std::mutex logMutex;
LogCapture* innermostCapture = nullptr;
bool logEnabled = true;
LogLevel lowestPrinted = LogLevel::Info;
int errorCount = 0;

// The caller holds the mutex. The level is the index into the names, so their order must follow
// LogLevel.
void Print(LogLevel level, std::string_view message) {
  static constexpr const char* names[] = {"", "warning: ", "error: ", ""};
  std::fprintf(stderr, "%s%.*s\n", names[static_cast<int>(level)], static_cast<int>(message.size()),
               message.data());
}
}  // namespace

void Log::Write(LogLevel level, std::string_view message) {
  std::lock_guard lock(logMutex);
  if (!logEnabled) return;
  // Captured messages are kept whatever their level, and errors among them aren't counted.
  if (innermostCapture) {
    innermostCapture->_entries.push_back({level, std::string(message)});
    return;
  }
  if (level < lowestPrinted) return;
  if (level == LogLevel::Error) ++errorCount;
  Print(level, message);
}

void PrintLogFrom(LogLevel level) {
  std::lock_guard lock(logMutex);
  lowestPrinted = level;
}

void Log::SetEnabled(bool enabled) {
  std::lock_guard lock(logMutex);
  logEnabled = enabled;
}

int Log::ErrorCount() {
  std::lock_guard lock(logMutex);
  return errorCount;
}

LogCapture::LogCapture() {
  std::lock_guard lock(logMutex);
  _outer = innermostCapture;
  innermostCapture = this;
}

LogCapture::~LogCapture() {
  std::lock_guard lock(logMutex);
  innermostCapture = _outer;
  // Runs with the mutex held, so isWanted must not log or ask for Entries, which would lock it
  // again.
  if (!isWanted || !isWanted()) return;
  // Prints directly: an outer capture doesn't get these, and neither the lowest level nor the
  // error count applies.
  for (const Entry& entry : _entries) Print(entry.level, entry.message);
}

std::vector<LogCapture::Entry> LogCapture::Entries() const {
  std::lock_guard lock(logMutex);
  return _entries;
}

bool LogCapture::Has(LogLevel level, std::string_view text) const {
  // Searches a copy, so the mutex isn't held meanwhile.
  for (const Entry& entry : Entries()) {
    if (entry.level == level && entry.message.find(text) != std::string::npos) return true;
  }
  return false;
}

int LogCapture::Count(LogLevel level) const {
  int count = 0;
  for (const Entry& entry : Entries()) count += entry.level == level;
  return count;
}

void LogCaughtException(std::string_view what) {
  std::string message(what);
  try {
    // Throws the current exception again to learn its type, so this must be called while one is
    // being handled; otherwise the program terminates. "Loading" with the error "no file" gives
    // "Loading failed: no file".
    throw;
  } catch (const std::exception& error) {
    message += " failed: ";
    message += error.what();
    if (std::string stack = StackOf(error); !stack.empty()) message += "\n" + stack;
  } catch (...) {
    message += " failed";
  }
  Log::Error(message);
}

}  // namespace ambervine
