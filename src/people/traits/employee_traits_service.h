/*
 * Declares the service that draws traits for new employees and finds them by id. GenerateTraits
 * gathers the effects chosen so far in a set, which the picking methods only read. Apart from the
 * injected decks and table it holds no state.
 */
#pragma once

#include <set>
#include <string>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "people/traits/employee_traits.h"

namespace ambervine::shell {
class IDeckSystem;
}

namespace ambervine::people {

class EmployeeTraitsService final : public IEmployeeTraitsService {
 public:
  /// Effects that an employee has already.
  using Effects = std::set<std::string>;

  const EmployeeTraitStaticModel* GetTrait(const std::string& traitId) const override;
  EmployeeTraits GenerateTraits(bool isVideoEmployee) override;
  // Null, with an error in the log, when no such trait goes with the effects.
  const EmployeeTraitStaticModel* GeneratePositiveTrait(const Effects& chosen,
                                                        bool isVideoEmployee);
  // It needs no isVideoEmployee, as the negative deck is the same for both.
  const EmployeeTraitStaticModel* GenerateNegativeTrait(const Effects& chosen);
  const EmployeeTraitStaticModel* PickTrait(eEmployeeTraitRarity rarity, const Effects& chosen);
  static bool CanAddTrait(const EmployeeTraitStaticModel& trait, const Effects& chosen);

 private:
  // From 0 to 999; 0 also stands for a card that could not be read.
  int DrawTraitsCountCard(bool isVideoEmployee);
  eEmployeeTraitRarity DrawTraitRarityCard(bool isVideoEmployee);

  Inject<shell::IDeckSystem> _decks;
  Inject<kernel::GameTable<EmployeeTraitStaticModel>> _traits{"employeeTraits"};
};

}  // namespace ambervine::people
