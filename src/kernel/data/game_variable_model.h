#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "engine/base/date_time.h"
#include "engine/records/record.h"

namespace ambervine {
struct Picture;
}

namespace ambervine::kernel {

struct GameVariableType {
  static constexpr const char* TYPE_LONG = "long";
  static constexpr const char* TYPE_STRING = "string";
  static constexpr const char* TYPE_DATETIME = "datetime";
  static constexpr const char* TYPE_FLOAT = "float";
  static constexpr const char* TYPE_IMAGE = "image";
};

/// A small value by which the server tunes the game without a new build. A read never fails: a
/// variable of another type, or one that can't be read, gives the default and an error in the log.
struct GameVariableModel {
  std::string name;
  std::string type;   // a GameVariableType
  std::string value;  // of an image, its path below the cloud bucket

  std::int64_t GetAsLong(std::int64_t defaultValue) const;
  std::string GetAsString(const std::string& defaultValue) const;
  /// "yyyy-MM-dd hh:mm" on a 12-hour clock without a marker: 12:30 is half past midnight, and there
  /// is no afternoon.
  DateTime GetAsDateTime(DateTime defaultValue) const;
  double GetAsDouble(double defaultValue) const;
  std::shared_ptr<const Picture> GetAsSprite(std::shared_ptr<const Picture> defaultValue) const;

  void SetFinalImage(std::shared_ptr<const Picture> picture) { _finalImage = std::move(picture); }

 private:
  bool Is(const char* wanted, const char* words) const;
  void LogUnreadable() const;
  std::shared_ptr<const Picture> _finalImage;
};
RECORD(GameVariableModel);

}  // namespace ambervine::kernel
