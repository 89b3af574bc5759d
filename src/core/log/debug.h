#pragma once

#include <exception>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace ambervine {
class SceneObject;
}

namespace ambervine::core {

/// Draws lines into the world for developers.
class IDebugLines {
 public:
  virtual void AddLine(const Vector3& start, const Vector3& end, const Color& color) = 0;

 protected:
  ~IDebugLines() = default;
};

/// The log of the screens and of some domains. Its messages are switched off: they take anything
/// and write nothing. What must be read is written with the engine's `Log`, or with the operations
/// here that begin with Internal.
class Debug {
 public:
  template <class... Anything>
  static void Log(const Anything&...) {}
  template <class... Anything>
  static void LogFormat(const Anything&...) {}
  template <class... Anything>
  static void LogWarning(const Anything&...) {}
  template <class... Anything>
  static void LogWarningFormat(const Anything&...) {}
  template <class... Anything>
  static void LogError(const Anything&...) {}
  template <class... Anything>
  static void LogErrorFormat(const Anything&...) {}
  template <class... Anything>
  static void LogException(const Anything&...) {}
  template <class... Anything>
  static void Assert(const Anything&...) {}
  template <class... Anything>
  static void AssertFormat(const Anything&...) {}
  static void Break() {}
  template <class... Anything>
  static void DrawRay(const Anything&...) {}
  /// Is seen in the world for a frame, while the developers' editor is open.
  static void DrawLine(const Vector3& start, const Vector3& end,
                       const Color& color = {1, 1, 1, 1}) {
    if (lines) lines->AddLine(start, end, color);
  }

  // The sender stands behind the message, or in place of "{0}" in a format.
  static void InternalLog(std::string_view message, const SceneObject* sender = nullptr);
  static void InternalLogFormat(std::string_view format, const SceneObject* sender = nullptr);
  static void InternalLogWarning(std::string_view message, const SceneObject* sender = nullptr);
  static void InternalLogWarningFormat(std::string_view format,
                                       const SceneObject* sender = nullptr);
  static void InternalLogError(std::string_view message, const SceneObject* sender = nullptr);
  static void InternalLogErrorFormat(std::string_view format, const SceneObject* sender = nullptr);
  static void InternalLogException(const std::exception& error,
                                   const SceneObject* sender = nullptr);
  static void InternalLogAssert(std::string_view, const SceneObject* = nullptr) {}
  static void InternalLogAssertFormat(std::string_view, const SceneObject* = nullptr) {}

  /// Where lines are drawn; null: nowhere.
  static inline IDebugLines* lines = nullptr;

  /// A build for developers, with switches that players' builds ignore.
  static bool isDebugBuild();
  /// Drops every line of the engine's log until `EnableLogs`.
  static void DisableLogs();
  static void EnableLogs();

  /// The text in pieces of at most this many 16-bit units, with no character cut in two; the last
  /// one holds the rest. A length below 1 gives none.
  static std::vector<std::string> Chop(std::string_view value, int length);
};

}  // namespace ambervine::core
