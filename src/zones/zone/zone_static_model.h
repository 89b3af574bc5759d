#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"

namespace ambervine::zones {

/// What all zones of a kind have in common: a row of the game data.
struct ZoneStaticModel {
  virtual ~ZoneStaticModel() = default;
  std::string id;
  std::string zoneType;
  int maxLevel = 0;
  std::vector<float> buildDuration;  // seconds, by the level that is built
  std::vector<float> jobDuration;    // seconds, by level
  std::vector<int> visualLevels;     // what is shown for levels 1, 2, 3 and so on
  bool manualLoad = false;           // the view shows itself only when the game layer says so
  bool autoCompleteBuild = false;    // a finished build doesn't wait for the player
  bool menuZone = false;
};
RECORD(ZoneStaticModel);

/// 0 for a level below the first.
inline int ConvertLevelToIndex(int level) {
  return level < 0 ? 0 : level - 1;
}

/// The value for a level, from a list that begins with level 1. Levels beyond its end have the last
/// value; level 0 and an empty list give a neutral one.
template <class T>
T GetValueFromArray(const std::vector<T>& values, int level) {
  if (level == 0 || values.empty()) return T{};
  auto index = static_cast<std::size_t>(ConvertLevelToIndex(level));
  return values[index < values.size() ? index : values.size() - 1];
}

}  // namespace ambervine::zones
