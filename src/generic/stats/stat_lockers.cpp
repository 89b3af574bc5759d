/*
 * Decides, when a modifier is added to a wrapped stat, whether it goes on as it is or an additive
 * one that stops at the bound takes its place. The map ties a replaced modifier to its
 * substitutes, so that deletion finds them.
 */
#include "generic/stats/stat_lockers.h"

#include "generic/stats/stat_modifier.h"

namespace ambervine::generic {

void StatLocker::AddModifier(const std::shared_ptr<StatModifier>& modifier) {
  float current = GetCurrentValue();
  std::optional<float> bound;
  if (dynamic_cast<const AddStatModifier*>(modifier.get())) {
    bound = BoundFor(current + modifier->GetValue());
  } else if (dynamic_cast<const MultiplyStatModifier*>(modifier.get())) {
    bound = BoundFor(current + current * modifier->GetValue());
  }
  // Percentage modifiers match neither cast and go on unchanged.
  if (!bound) return _statBase->AddModifier(modifier);
  // With a current value of 90 and a bound of 100, adding 20 projects 110, so the substitute adds
  // 10.
  auto replacement =
      StatModifierFactory::CreateAddModifier(modifier->type, modifier->ID, *bound - current,
                                             modifier->IsPermanent, EStatValueType::Modified);
  _modifiers[modifier].push_back(replacement);
  _statBase->AddModifier(replacement);
}

void StatLocker::DeleteModifier(const std::shared_ptr<StatModifier>& modifier) {
  auto found = _modifiers.find(modifier);
  if (found == _modifiers.end()) return _statBase->DeleteModifier(modifier);
  for (const auto& replacement : found->second) _statBase->DeleteModifier(replacement);
  _modifiers.erase(found);
}

}  // namespace ambervine::generic
