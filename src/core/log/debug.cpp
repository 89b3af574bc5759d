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

std::vector<std::string> Debug::Chop(std::string_view value, int length) {
  std::vector<std::string> pieces;
  if (length < 1) return pieces;
  auto isInsideCharacter = [&](std::size_t place) {
    return place < value.size() && (static_cast<unsigned char>(value[place]) & 0xC0) == 0x80;
  };
  for (; !value.empty(); value.remove_prefix(pieces.back().size())) {
    auto end = static_cast<std::size_t>(length);
    while (end > 0 && isInsideCharacter(end)) --end;
    if (end == 0) {  // the first character alone is longer
      for (end = 1; isInsideCharacter(end);) ++end;
    }
    pieces.emplace_back(value.substr(0, end));
  }
  return pieces;
}

}  // namespace ambervine::core
