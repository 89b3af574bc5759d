#pragma once

#include <memory>
#include <string>

#include "generic/stats/stat.h"

namespace ambervine::generic {

/// Adds to one layer of a stat, and takes the same away again. Made by `StatModifierFactory`.
class StatModifier {
 public:
  /// Changes no value.
  static const std::shared_ptr<StatModifier> NullModifier;

  StatModifier(StatType type, std::string id, float value, bool isPermanent, EStatValueType layer)
      : type(std::move(type)),
        ID(std::move(id)),
        IsPermanent(isPermanent),
        valueType(layer),
        value(value) {}
  virtual ~StatModifier() = default;
  StatModifier(const StatModifier&) = delete;
  StatModifier& operator=(const StatModifier&) = delete;

  const StatType type;  // that it is meant for
  const std::string ID;
  const bool IsPermanent;  // applied once and not tracked
  const EStatValueType valueType;
  float GetValue() const { return value; }

  virtual void ApplyTo(Stat& stat) { Change(stat, AmountFor(stat)); }
  /// What it adds is computed again, from the layer below as it is now.
  virtual void UnApplyFrom(Stat& stat) { Change(stat, -AmountFor(stat)); }

 protected:
  virtual float AmountFor(const Stat& stat) const = 0;
  void Change(Stat& stat, float amount) const;
  float PreviousLayer(const Stat& stat) const;

  const float value;
};

class AddStatModifier : public StatModifier {
 public:
  using StatModifier::StatModifier;

 protected:
  float AmountFor(const Stat&) const override { return value; }
};

/// Adds so many times the layer below.
class MultiplyStatModifier : public StatModifier {
 public:
  using StatModifier::StatModifier;

 protected:
  float AmountFor(const Stat& stat) const override { return PreviousLayer(stat) * value; }
};

class PercentageStatModifier final : public StatModifier {
 public:
  using StatModifier::StatModifier;

 protected:
  float AmountFor(const Stat& stat) const override { return PreviousLayer(stat) * (value / 100); }
};

/// Adds a whole number, halves to the even one, and takes away what it added last.
class RoundedPercentageStatModifier final : public StatModifier {
 public:
  using StatModifier::StatModifier;
  void ApplyTo(Stat& stat) override { Change(stat, _appliedValue = AmountFor(stat)); }
  void UnApplyFrom(Stat& stat) override { Change(stat, -_appliedValue); }

 protected:
  float AmountFor(const Stat& stat) const override;

 private:
  float _appliedValue = 0;
};

struct StatModifierFactory {
  using Made = std::shared_ptr<StatModifier>;

  static Made CreateAddModifier(StatType type, std::string id, float value, bool isPermanent,
                                EStatValueType layer);
  static Made CreateSubModifier(StatType type, std::string id, float value, bool isPermanent,
                                EStatValueType layer);
  static Made CreateMultModifier(StatType type, std::string id, float value, bool isPermanent,
                                 EStatValueType layer);
  static Made CreateSubMultModifier(StatType type, std::string id, float value, bool isPermanent,
                                    EStatValueType layer);

  /// Reads "5", "*0.5" (times the layer below) or "%10". Percentages always change the current
  /// value, whatever the layer. Any other text gives the `NullModifier`. Numbers have a decimal
  /// point in every language.
  static Made Parse(std::string_view text, StatType type, bool isPermanent, bool isRounded,
                    EStatValueType layer);
};

}  // namespace ambervine::generic
