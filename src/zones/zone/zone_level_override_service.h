#pragma once

#include <map>
#include <vector>

namespace ambervine::zones {

/// Which look a zone has at a level. Levels without an entry keep the distance of the nearest one
/// below.
class ZoneLevelOverrideService {
 public:
  void Add(int originalLevel, int finalLevel) { _finalLevels[originalLevel] = finalLevel; }
  /// Looks by level.
  void Add(const std::map<int, int>& finalLevels);
  /// The looks of levels 1, 2, 3 and so on.
  void Add(const std::vector<int>& overrideLevels);
  void Remove(int originalLevel) { _finalLevels.erase(originalLevel); }
  void Clear() { _finalLevels.clear(); }
  int FindFinalLevel(int originalLevel) const;

 private:
  std::map<int, int> _finalLevels;
};

}  // namespace ambervine::zones
