#pragma once

#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "engine/base/observable.h"
#include "generic/stats/enum_base_type.h"

namespace ambervine::generic {

class StatLinker;
class StatModifier;

/// The layers of a stat's value, each built from the one before it.
enum class EStatValueType {
  Character = 0,  // the character's own value
  Equipped = 1,   // with what he wears
  Modified = 2,   // the current value
};

STRING_ENUM(StatType, NONE, HP, MAX_HP);

/// A numeric attribute of a character.
class IStat {
 public:
  using Listener = std::function<void(float)>;

  virtual ~IStat() = default;
  virtual StatType Type() const = 0;
  virtual float GetValue(EStatValueType layer) const = 0;
  /// With what the character wears.
  virtual float GetBaseValue() const = 0;
  virtual float GetCurrentValue() const = 0;
  virtual void AddModifier(const std::shared_ptr<StatModifier>& modifier) = 0;
  virtual void DeleteModifier(const std::shared_ptr<StatModifier>& modifier) = 0;
  virtual void ClearModifiers() = 0;

  // Each tells the current value at once and then every change, as far as it fits.
  [[nodiscard]] virtual Subscription Where(std::function<bool(float)> predicate,
                                           Listener listener) = 0;
  [[nodiscard]] virtual Subscription SubscribeOnValueChange(Listener listener) = 0;
  /// Only what is lower than the last value that any listener of this kind has seen.
  [[nodiscard]] virtual Subscription OnValueDecreased(Listener listener) = 0;
};

/// Modifiers of a layer are taken on the layer before it, so they add up and never compound. When a
/// layer changes, those above are built anew, and listeners hear once of the result.
class Stat final : public IStat {
 public:
  /// Stands for a missing stat: its values are 0, and nothing changes it.
  static const std::shared_ptr<IStat> NullStat;

  Stat(StatType type, float baseValue);
  Stat(const Stat&) = delete;
  Stat& operator=(const Stat&) = delete;

  StatType Type() const override { return _type; }
  float GetValue(EStatValueType layer) const override { return At(layer).value; }
  float GetBaseValue() const override { return GetValue(EStatValueType::Equipped); }
  float GetCurrentValue() const override { return GetValue(EStatValueType::Modified); }

  // A change of a layer lasts until a lower one changes.
  void SetValue(EStatValueType layer, float value);
  void AddValue(EStatValueType layer, float value) { SetValue(layer, GetValue(layer) + value); }
  void SubstractValue(EStatValueType layer, float value) {
    SetValue(layer, GetValue(layer) - value);
  }
  void SetModifiedValue(float value) { SetValue(EStatValueType::Modified, value); }
  void AddToModifiedValue(float value) { AddValue(EStatValueType::Modified, value); }
  void SubstractFromModifiedValue(float value) { SubstractValue(EStatValueType::Modified, value); }

  /// A permanent modifier, or one of the character's own value, changes its layer once, until that
  /// is built anew, and can't be deleted.
  void AddModifier(const std::shared_ptr<StatModifier>& modifier) override;
  void DeleteModifier(const std::shared_ptr<StatModifier>& modifier) override;
  void ClearModifiers(EStatValueType layer);
  /// Those of what is worn and the current ones.
  void ClearModifiers() override;

  void AddLinker(const std::shared_ptr<StatLinker>& linker);
  void RemoveLinker(const std::shared_ptr<StatLinker>& linker);
  void ClearLinkers();

  Subscription Where(std::function<bool(float)> predicate, Listener listener) override;
  Subscription SubscribeOnValueChange(Listener listener) override;
  Subscription OnValueDecreased(Listener listener) override;

 private:
  friend class StatLinker;
  friend class StatModifier;

  struct Layer {
    float value;
    std::vector<std::shared_ptr<StatModifier>> modifiers;
    std::vector<std::shared_ptr<StatLinker>> linkers;
  };
  Layer& At(EStatValueType layer) { return _layers[static_cast<std::size_t>(layer)]; }
  const Layer& At(EStatValueType layer) const { return _layers[static_cast<std::size_t>(layer)]; }
  /// Builds nothing anew.
  void InternalSetValue(EStatValueType layer, float value);
  /// Builds this layer and those above it anew.
  void Rebuild(EStatValueType layer);
  void RebuildAbove(EStatValueType layer);

  StatType _type;
  std::array<Layer, 3> _layers;
  Observable<float> _told;  // the current value, but for what a rebuild passes through
  bool _isRebuilding = false;
  float _lastValue;
};

}  // namespace ambervine::generic
