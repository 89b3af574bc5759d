#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/container/inject.h"
#include "people/game/ambervine_people_controller.h"
#include "people/traits/employee_traits.h"

namespace ambervine {
class Random;
}

namespace ambervine::people {

class IEmployeesBonusesService;

enum class eEmployeeRarity { UNKNOWN = -1, COMMON = 0, EPIC = 2, SPECIAL = 3, LEGENDARY = 4 };
ENUM_NAMES(eEmployeeRarity, UNKNOWN, COMMON, EPIC, SPECIAL, LEGENDARY);

class EmployeeModel : public AmbervinePeopleModel {
 public:
  using AmbervinePeopleModel::AmbervinePeopleModel;

  bool isHired = false;
  std::string premiumEmployeeId;  // empty for ordinary staff
  std::string uniqueId;           // stays the same when the person is made anew for another zone
  std::string name;
  bool isVideoEmployee = false;

  bool IsPremiumEmployee() const { return !premiumEmployeeId.empty(); }
  /// Comes along to a new city.
  bool IsLoyal() const { return HasAnyTraitWithEffect("LOYAL"); }
  /// That of the best trait.
  eEmployeeRarity Rarity() const;

  /// By rarity, the least first. The traits belong to the game data.
  const EmployeeTraits& Traits() const { return _traits; }
  void SetTraits(EmployeeTraits traits);
  /// 0 without a trait of that effect.
  float GetTraitValue(std::string_view effectId) const;
  /// Chance decides, by the trait's value.
  bool TryRollTraitEffectChance(std::string_view traitEffectId) const;
  bool HasAnyTraitWithEffect(std::string_view effectId) const;

 private:
  const EmployeeTraitStaticModel* FindTrait(std::string_view effectId) const;

  EmployeeTraits _traits;
  Inject<IEmployeesBonusesService> _bonusesService;
  Inject<Random> _random;
};

}  // namespace ambervine::people
