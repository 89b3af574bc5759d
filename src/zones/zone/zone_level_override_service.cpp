/*
 * Maps levels to looks by the nearest entry, carrying its distance on to the levels between
 * entries.
 */
#include "zones/zone/zone_level_override_service.h"

namespace ambervine::zones {

void ZoneLevelOverrideService::Add(const std::map<int, int>& finalLevels) {
  for (const auto& [level, finalLevel] : finalLevels) Add(level, finalLevel);
}

void ZoneLevelOverrideService::Add(const std::vector<int>& overrideLevels) {
  for (int i = 0; i < std::ssize(overrideLevels); ++i) Add(i + 1, overrideLevels[i]);
}

int ZoneLevelOverrideService::FindFinalLevel(int originalLevel) const {
  if (_finalLevels.empty()) return originalLevel;
  // upper_bound finds the first entry above the level, so one step back is the nearest at or below
  // it. With 1 to 1 and 3 to 5, level 4 gives 4 + 5 - 3 = 6. A level below all entries uses the
  // first one.
  auto entry = _finalLevels.upper_bound(originalLevel);
  if (entry != _finalLevels.begin()) --entry;
  return originalLevel + entry->second - entry->first;
}

}  // namespace ambervine::zones
