/*
 * Keeps stats in a list searched by type and routes modifiers to them. Lookups go through GetStat,
 * whose NullStat result lets modifier calls go ahead without a check and tells HasStat that a type
 * is missing.
 */
#include "generic/stats/stats_collection.h"

#include <algorithm>
#include <stdexcept>

#include "generic/stats/stat_modifier.h"

namespace ambervine::generic {

StatsCollection::StatsCollection(const Stats& stats) {
  for (const auto& stat : stats) {
    // `_stats` holds just the earlier entries at this point, so a duplicate shows when the second
    // one comes.
    if (HasStat(stat->Type())) {
      throw std::invalid_argument("There are two stats of type " + stat->Type().ToString());
    }
    _stats.push_back(stat);
  }
}

void StatsCollection::AddStat(std::shared_ptr<IStat> stat) {
  for (auto& held : _stats) {
    if (held->Type() != stat->Type()) continue;
    // Replaced in place to keep the order. Modifiers held by the old stat aren't carried over.
    held = std::move(stat);
    return;
  }
  _stats.push_back(std::move(stat));
}

void StatsCollection::AddStats(const Stats& stats) {
  for (const auto& stat : stats) AddStat(stat);
}

// The reference may point into `_stats`, so copy the pointer if stats may be added or cleared
// while it is in use.
const std::shared_ptr<IStat>& StatsCollection::GetStat(const StatType& type) const {
  auto found = std::find_if(_stats.begin(), _stats.end(),
                            [&](const auto& stat) { return stat->Type() == type; });
  return found == _stats.end() ? Stat::NullStat : *found;
}

void StatsCollection::AddModifier(const std::shared_ptr<StatModifier>& modifier) {
  if (modifier) GetStat(modifier->type)->AddModifier(modifier);
}
void StatsCollection::AddModifierList(const Modifiers& modifiers) {
  for (const auto& modifier : modifiers) AddModifier(modifier);
}
void StatsCollection::RemoveModifier(const std::shared_ptr<StatModifier>& modifier) {
  if (modifier) GetStat(modifier->type)->DeleteModifier(modifier);
}
void StatsCollection::RemoveModifierList(const Modifiers& modifiers) {
  for (const auto& modifier : modifiers) RemoveModifier(modifier);
}

}  // namespace ambervine::generic
