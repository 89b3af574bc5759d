/*
 * Keeps an employee's traits sorted by rarity and answers from them what an effect is worth.
 * `SetTraits` sets up the order on which `FindTrait` relies, and the other lookups by effect go
 * through `FindTrait`.
 */
#include "people/employees/employee_model.h"

#include <algorithm>
#include <utility>

#include "engine/base/random.h"
#include "people/employees/employees_services.h"

namespace ambervine::people {

eEmployeeRarity EmployeeModel::Rarity() const {
  auto best = eEmployeeTraitRarity::COMMON;
  for (const auto* trait : _traits) best = std::max(best, trait->rarity);
  // The two enums are separate types, so the best trait is translated case by case; an employee
  // without traits comes out as common.
  switch (best) {
    case eEmployeeTraitRarity::SPECIAL:
      return eEmployeeRarity::SPECIAL;
    case eEmployeeTraitRarity::EPIC:
      return eEmployeeRarity::EPIC;
    case eEmployeeTraitRarity::LEGENDARY:
      return eEmployeeRarity::LEGENDARY;
    default:
      return eEmployeeRarity::COMMON;
  }
}

void EmployeeModel::SetTraits(EmployeeTraits traits) {
  // Nulls are dropped here, so the loops over the traits can dereference them unchecked. Equal
  // rarities keep the order in which they came.
  std::erase(traits, nullptr);
  std::ranges::stable_sort(traits, {}, [](const auto* trait) { return trait->rarity; });
  _traits = std::move(traits);
}

const EmployeeTraitStaticModel* EmployeeModel::FindTrait(std::string_view effectId) const {
  // Searches from the back, where the rarest are: of a common and an epic trait with one effect,
  // the epic one counts and the two don't add up.
  auto found = std::find_if(_traits.rbegin(), _traits.rend(),
                            [&](const auto* trait) { return trait->effect == effectId; });
  return found == _traits.rend() ? nullptr : *found;
}

float EmployeeModel::GetTraitValue(std::string_view effectId) const {
  const EmployeeTraitStaticModel* trait = FindTrait(effectId);
  if (!trait) return 0;
  if (trait->rarity == eEmployeeTraitRarity::NEGATIVE) return trait->value;
  // With a value of 0.2 and a bonus of 0.5 this gives 0.3. Negative traits returned above, so the
  // bonus never makes them worse.
  return trait->value * (1 + _bonusesService->GetPositiveTraitBonus());
}

bool EmployeeModel::TryRollTraitEffectChance(std::string_view traitEffectId) const {
  float chance = GetTraitValue(traitEffectId);
  // Zero is ruled out first, as a roll of exactly 0 would otherwise succeed for somebody without
  // the trait.
  return chance != 0 && chance >= _random->Value();
}

bool EmployeeModel::HasAnyTraitWithEffect(std::string_view effectId) const {
  return FindTrait(effectId) != nullptr;
}

}  // namespace ambervine::people
