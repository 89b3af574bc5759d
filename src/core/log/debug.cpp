/*
 * Passes messages to the engine's log at a fixed level, with the sender's name worked in, and cuts
 * long text into pieces. The Internal operations end in one of two helpers: `Write` appends the
 * name, while `WriteFormat` puts it into the text. Chopping stands apart from both and touches no
 * log.
 */
#include "core/log/debug.h"

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"

namespace ambervine::core {

namespace {

using EngineLog = ::ambervine::Log;

void Write(LogLevel level, std::string_view message, const SceneObject* sender) {
  std::string line(message);
  if (sender) line += " (" + sender->Name() + ")";
  EngineLog::Write(level, line);
}

// Without a sender the format is written unchanged, so a "{0}" in it stays visible.
void WriteFormat(LogLevel level, std::string_view format, const SceneObject* sender) {
  std::string line(format);
  EngineLog::Write(level, sender ? StringExtensions::Fill(line, sender->Name()) : line);
}

}  // namespace

void Debug::InternalLog(std::string_view message, const SceneObject* sender) {
  Write(LogLevel::Info, message, sender);
}
void Debug::InternalLogFormat(std::string_view format, const SceneObject* sender) {
  WriteFormat(LogLevel::Info, format, sender);
}
void Debug::InternalLogWarning(std::string_view message, const SceneObject* sender) {
  Write(LogLevel::Warning, message, sender);
}
void Debug::InternalLogWarningFormat(std::string_view format, const SceneObject* sender) {
  WriteFormat(LogLevel::Warning, format, sender);
}
void Debug::InternalLogError(std::string_view message, const SceneObject* sender) {
  Write(LogLevel::Error, message, sender);
}
void Debug::InternalLogErrorFormat(std::string_view format, const SceneObject* sender) {
  WriteFormat(LogLevel::Error, format, sender);
}
void Debug::InternalLogException(const std::exception& error, const SceneObject* sender) {
  Write(LogLevel::Error, error.what(), sender);
}

bool Debug::isDebugBuild() {
#ifdef NDEBUG
  return false;
#else
  return true;
#endif
}

void Debug::DisableLogs() {
  EngineLog::SetEnabled(false);
}
void Debug::EnableLogs() {
  EngineLog::SetEnabled(true);
}

// Walks the UTF-8 text one character at a time. With length 3, "a", a four-byte character and "b"
// count 1, 2 and 1 units: the first two fill a piece, and "b" opens the next.
std::vector<std::string> Debug::Chop(std::string_view value, int length) {
  std::vector<std::string> pieces;
  if (length < 1) return pieces;
  // Starting as if a piece were full makes the first character open one, so an empty text gives no
  // pieces.
  int used = length;  // of the last piece
  while (!value.empty()) {
    std::size_t end = 1;
    while (end < value.size() && (static_cast<unsigned char>(value[end]) & 0xC0) == 0x80) ++end;
    // Characters of four bytes lie beyond the 16-bit range and take two units in UTF-16; shorter
    // ones take one.
    const int units = end > 3 ? 2 : 1;
    if (used + units > length) {
      pieces.emplace_back();
      used = 0;
    }
    pieces.back() += value.substr(0, end);
    used += units;
    value.remove_prefix(end);
  }
  return pieces;
}

}  // namespace ambervine::core
