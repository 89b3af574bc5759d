#pragma once

#include <memory>
#include <vector>

#include "generic/stats/stat.h"

namespace ambervine::generic {

/// One stat of each type, in the order in which the types came. Passes modifiers on to the stat
/// that they are meant for; those for a stat that it lacks have no effect.
class StatsCollection {
 public:
  using Stats = std::vector<std::shared_ptr<IStat>>;
  using Modifiers = std::vector<std::shared_ptr<StatModifier>>;

  StatsCollection() = default;
  /// Throws `std::invalid_argument` when two stats are of one type.
  explicit StatsCollection(const Stats& stats);

  /// A stat takes the place of the one of its type.
  void AddStat(std::shared_ptr<IStat> stat);
  void AddStats(const Stats& stats);
  /// `Stat::NullStat` when there is none.
  const std::shared_ptr<IStat>& GetStat(const StatType& type) const;
  bool HasStat(const StatType& type) const { return GetStat(type) != Stat::NullStat; }

  void AddModifier(const std::shared_ptr<StatModifier>& modifier);
  void AddModifierList(const Modifiers& modifiers);
  void RemoveModifier(const std::shared_ptr<StatModifier>& modifier);
  void RemoveModifierList(const Modifiers& modifiers);
  void ClearModifiersOfStat(const StatType& type) { GetStat(type)->ClearModifiers(); }
  void Clear() { _stats.clear(); }

  auto begin() const { return _stats.begin(); }
  auto end() const { return _stats.end(); }

 private:
  Stats _stats;
};

}  // namespace ambervine::generic
