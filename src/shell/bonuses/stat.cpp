/*
 * Adds up a base value and one share per source, and caches the sum so that reading a total costs
 * nothing. Changes to the base or the shares lead to a recalculation, which refreshes the cache
 * before listeners are told.
 */
#include "shell/bonuses/stat.h"

#include "core/formatting/number_formatting.h"
#include "engine/base/log.h"

namespace ambervine::shell {

float Stat::CalculateTotal(float baseValue) const {
  // Summed in double, so that many small shares don't pile up float rounding errors.
  double delta = 0;
  for (const auto& [source, value] : _modifiers) delta += static_cast<double>(value);
  return baseValue + static_cast<float>(delta);
}

void Stat::Recalculate() {
  _totalValue = CalculateTotal(_baseValue);
  onModified.Notify(*this);
}

void Stat::SetBaseValue(float value) {
  _baseValue = value;
  Recalculate();
}

void Stat::Change(const std::string& sourceId, eChange change) {
  Recalculate();
  onModifierChanged.Notify(*this, sourceId, change);
}

void Stat::AddModifier(const std::string& sourceId, float value) {
  if (_modifiers.contains(sourceId)) {
    return Log::Error("#STATS# tried to add a modifier that already existed");
  }
  AddOrReplaceModifier(sourceId, value);
}

void Stat::AddOrReplaceModifier(const std::string& sourceId, float value) {
  // Must be asked before the assignment below, which inserts the key.
  eChange change = _modifiers.contains(sourceId) ? eChange::Updated : eChange::Added;
  _modifiers[sourceId] = value;
  Change(sourceId, change);
}

void Stat::RemoveModifier(const std::string& sourceId) {
  // An unknown source changes nothing, so nobody is notified.
  if (_modifiers.erase(sourceId)) Change(sourceId, eChange::Removed);
}

std::string FormatModifier(float value) {
  return (value > 0 ? "+" : "") + core::FloatExtensions::ToText(value);
}

Stat& StatsController::GetStat(const std::string& type) {
  // The table holds pointers, so a returned stat keeps its address when the table grows.
  std::unique_ptr<Stat>& stat = _stats[type];
  if (!stat) stat = std::make_unique<Stat>();
  return *stat;
}

float StatsController::TotalOf(std::string_view type) const {
  const std::unique_ptr<Stat>* stat = _stats.Find(type);
  return stat ? (*stat)->TotalValue() : 0;
}

}  // namespace ambervine::shell
