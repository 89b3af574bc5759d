#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/base/observable.h"
#include "engine/base/table.h"

namespace ambervine::shell {

/// A value with what several sources add to it. Each source has one share, which it may replace.
class Stat {
 public:
  enum class eChange { Added, Updated, Removed };

  float BaseValue() const { return _baseValue; }
  void SetBaseValue(float value);
  float TotalValue() const { return _totalValue; }
  /// What the total would be with another base.
  float CalculateTotal(float baseValue) const;
  const Table<std::string, float>& Modifiers() const { return _modifiers; }

  /// Refused, with an error in the log, when the source has a share already.
  void AddModifier(const std::string& sourceId, float value);
  void AddOrReplaceModifier(const std::string& sourceId, float value);
  void RemoveModifier(const std::string& sourceId);

  Signal<const Stat&> onModified;
  Signal<const Stat&, const std::string&, eChange> onModifierChanged;

 private:
  void Recalculate();
  void Change(const std::string& sourceId, eChange change);

  float _baseValue = 0;
  float _totalValue = 0;
  Table<std::string, float> _modifiers;  // by source
};

/// "+0.5", "-0.5" or "0"
std::string FormatModifier(float value);

/// The stats of one owner, by type. One that is asked for the first time is made, with nothing in
/// it.
class StatsController {
 public:
  Stat& GetStat(const std::string& type);
  /// 0 for one that wasn't asked for yet.
  float TotalOf(std::string_view type) const;
  const Table<std::string, std::unique_ptr<Stat>>& Stats() const { return _stats; }

 private:
  Table<std::string, std::unique_ptr<Stat>> _stats;
};

}  // namespace ambervine::shell
