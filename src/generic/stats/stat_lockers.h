#pragma once

#include <map>
#include <optional>

#include "generic/stats/stat.h"

namespace ambervine::generic {

/// Wraps a stat. A modifier that adds or multiplies, and would carry the current value past a
/// bound, is replaced by one that lands on it; deleting the modifier deletes what stands for it.
/// The bound is met when a modifier is added, and isn't kept afterwards.
class StatLocker : public IStat {
 public:
  explicit StatLocker(std::shared_ptr<IStat> statBase) : _statBase(std::move(statBase)) {}

  StatType Type() const override { return _statBase->Type(); }
  float GetValue(EStatValueType layer) const override { return _statBase->GetValue(layer); }
  float GetBaseValue() const override { return _statBase->GetBaseValue(); }
  float GetCurrentValue() const override { return _statBase->GetCurrentValue(); }
  void AddModifier(const std::shared_ptr<StatModifier>& modifier) override;
  void DeleteModifier(const std::shared_ptr<StatModifier>& modifier) override;
  void ClearModifiers() override { _statBase->ClearModifiers(); }
  Subscription Where(std::function<bool(float)> predicate, Listener listener) override {
    return _statBase->Where(std::move(predicate), std::move(listener));
  }
  Subscription SubscribeOnValueChange(Listener listener) override {
    return _statBase->SubscribeOnValueChange(std::move(listener));
  }
  Subscription OnValueDecreased(Listener listener) override {
    return _statBase->OnValueDecreased(std::move(listener));
  }

 protected:
  /// The bound that a value would pass.
  virtual std::optional<float> BoundFor(float projected) const = 0;

 private:
  std::shared_ptr<IStat> _statBase;
  std::map<std::shared_ptr<StatModifier>, std::vector<std::shared_ptr<StatModifier>>> _modifiers;
};

/// At most the base value.
class MaxStatLockerDecorator final : public StatLocker {
 public:
  using StatLocker::StatLocker;

 protected:
  std::optional<float> BoundFor(float projected) const override {
    return GetBaseValue() < projected ? std::optional(GetBaseValue()) : std::nullopt;
  }
};

/// Between 0 and the base value.
class MaxAndMinStatLockerDecorator final : public StatLocker {
 public:
  using StatLocker::StatLocker;

 protected:
  std::optional<float> BoundFor(float projected) const override {
    if (GetBaseValue() < projected) return GetBaseValue();
    return projected < 0 ? std::optional(0.0f) : std::nullopt;
  }
};

/// At least a minimum.
class MinStatLockerDecorator final : public StatLocker {
 public:
  MinStatLockerDecorator(std::shared_ptr<IStat> statBase, float minValue)
      : StatLocker(std::move(statBase)), _minValue(minValue) {}

 protected:
  std::optional<float> BoundFor(float projected) const override {
    return projected < _minValue ? std::optional(_minValue) : std::nullopt;
  }

 private:
  float _minValue;
};

}  // namespace ambervine::generic
