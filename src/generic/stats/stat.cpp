/*
 * Computes an attribute as three stacked values, each rebuilt from the one below plus its own
 * modifiers and linkers. A change enters through a setter, a modifier or a linker, alters one
 * layer, and makes RebuildAbove recompute the higher ones. Modifiers and linkers write back
 * through InternalSetValue, and `_told` carries only the current value to listeners. While Rebuild
 * runs, a flag holds back the values in between.
 */
#include "generic/stats/stat.h"

#include <algorithm>

#include "engine/base/log.h"
#include "generic/stats/stat_linker.h"
#include "generic/stats/stat_modifier.h"

namespace ambervine::generic {

namespace {

// Lets callers use the result of a lookup without a null check. Its subscriptions are empty, and a
// listener isn't called even once.
class MissingStat final : public IStat {
 public:
  StatType Type() const override { return StatType::NONE; }
  float GetValue(EStatValueType) const override { return 0; }
  float GetBaseValue() const override { return 0; }
  float GetCurrentValue() const override { return 0; }
  void AddModifier(const std::shared_ptr<StatModifier>&) override {}
  void DeleteModifier(const std::shared_ptr<StatModifier>&) override {}
  void ClearModifiers() override {}
  Subscription Where(std::function<bool(float)>, Listener) override { return {}; }
  Subscription SubscribeOnValueChange(Listener) override { return {}; }
  Subscription OnValueDecreased(Listener) override { return {}; }
};

}  // namespace

const std::shared_ptr<IStat> Stat::NullStat = std::make_shared<MissingStat>();

// The layers start out equal, so nothing has to be built yet. As `_lastValue` equals them too, the
// starting value doesn't count as a decrease.
Stat::Stat(StatType type, float baseValue)
    : _type(std::move(type)),
      _layers{Layer{baseValue, {}, {}}, Layer{baseValue, {}, {}}, Layer{baseValue, {}, {}}},
      _told(baseValue),
      _lastValue(baseValue) {}

// Values

void Stat::SetValue(EStatValueType layer, float value) {
  InternalSetValue(layer, value);
  RebuildAbove(layer);
}

void Stat::InternalSetValue(EStatValueType layer, float value) {
  At(layer).value = value;
  if (layer == EStatValueType::Modified && !_isRebuilding) _told.Set(value);
}

// Needs a layer above Character, since the loop reads the one at i - 1. With Character 100, an
// Equipped modifier adding 20 and a Modified one multiplying by 0.5, Equipped becomes 120, and
// Modified starts at 120 and adds 60, which makes 180.
void Stat::Rebuild(EStatValueType first) {
  _isRebuilding = true;
  for (auto i = static_cast<std::size_t>(first); i < _layers.size(); ++i) {
    _layers[i].value = _layers[i - 1].value;
    for (const auto& modifier : _layers[i].modifiers) modifier->ApplyTo(*this);
    for (const auto& linker : _layers[i].linkers) linker->ApplyTo(*this);
  }
  _isRebuilding = false;
  _told.Set(GetCurrentValue());
}

void Stat::RebuildAbove(EStatValueType layer) {
  // Rebuilding from Equipped goes on through Modified as well. A change of Modified has nothing
  // above it.
  if (layer == EStatValueType::Character) Rebuild(EStatValueType::Equipped);
  if (layer == EStatValueType::Equipped) Rebuild(EStatValueType::Modified);
}

// Modifiers and linkers

void Stat::AddModifier(const std::shared_ptr<StatModifier>& modifier) {
  if (!modifier) return Log::Error("#Stats# Received modifier is null");
  modifier->ApplyTo(*this);
  // Only tracked modifiers are applied again by Rebuild. The rebuild below starts above this
  // layer, so the modifier isn't counted twice now.
  bool isTracked = !modifier->IsPermanent && modifier->valueType != EStatValueType::Character;
  if (isTracked) At(modifier->valueType).modifiers.push_back(modifier);
  RebuildAbove(modifier->valueType);
}

void Stat::DeleteModifier(const std::shared_ptr<StatModifier>& modifier) {
  if (!modifier) return;
  auto& held = At(modifier->valueType).modifiers;
  auto found = std::find(held.begin(), held.end(), modifier);
  if (found == held.end()) return;
  // The argument may refer to the very element that is erased, so this copy keeps the modifier
  // alive and is used from here on.
  std::shared_ptr<StatModifier> deleted = *found;
  held.erase(found);
  // Takes the amount off instead of rebuilding the layer, so values set directly on it stay.
  deleted->UnApplyFrom(*this);
  RebuildAbove(deleted->valueType);
}

void Stat::ClearModifiers(EStatValueType layer) {
  // The character's own value has no layer below from which it could be rebuilt.
  if (layer == EStatValueType::Character) return;
  At(layer).modifiers.clear();
  Rebuild(layer);
}

void Stat::ClearModifiers() {
  // Emptied first, because the rebuild from Equipped runs through Modified and would apply these
  // again.
  At(EStatValueType::Modified).modifiers.clear();
  ClearModifiers(EStatValueType::Equipped);
}

void Stat::AddLinker(const std::shared_ptr<StatLinker>& linker) {
  if (!linker) return Log::Error("#Stat# Trying to add a null linker");
  At(linker->valueType).linkers.push_back(linker);
  linker->ApplyTo(*this);
  RebuildAbove(linker->valueType);
}

void Stat::RemoveLinker(const std::shared_ptr<StatLinker>& linker) {
  if (!linker) return Log::Error("#Stat# Trying to remove a null linker");
  auto& held = At(linker->valueType).linkers;
  auto found = std::find(held.begin(), held.end(), linker);
  if (found == held.end()) return;
  std::shared_ptr<StatLinker> removed = *found;
  held.erase(found);
  removed->UnApplyFrom(*this);
  RebuildAbove(removed->valueType);
}

void Stat::ClearLinkers() {
  // RemoveLinker takes each linker's amount off its layer. It gets a copy of the pointer, as the
  // front element goes away during the call.
  for (Layer& layer : _layers) {
    while (!layer.linkers.empty()) RemoveLinker(std::shared_ptr(layer.linkers.front()));
  }
}

// Listeners

Subscription Stat::Where(std::function<bool(float)> predicate, Listener listener) {
  return _told.Subscribe(
      [predicate = std::move(predicate), listener = std::move(listener)](float value) {
        if (predicate(value)) listener(value);
      });
}

Subscription Stat::SubscribeOnValueChange(Listener listener) {
  return _told.Subscribe(std::move(listener));
}

Subscription Stat::OnValueDecreased(Listener listener) {
  // The exchange stores every value it tests, rises too. With one listener and a start of 10, the
  // values 7, 9, 8 pass on 7 and 8.
  return Where([this](float value) { return value < std::exchange(_lastValue, value); },
               std::move(listener));
}

}  // namespace ambervine::generic
