#pragma once

#include <string>
#include <vector>

#include "people/data/people_records.h"

namespace ambervine::people {

/// What is special about an employee: a row of the game data. The game asks for the value of an
/// effect, never for a trait.
using EmployeeTraitStaticModel = EmployeeTraitGameStaticModel;
using EmployeeTraits = std::vector<const EmployeeTraitStaticModel*>;

class IEmployeeTraitsService {
 public:
  virtual ~IEmployeeTraitsService() = default;
  /// Those that the game no longer has go by what took their place. Null, with an error in the log,
  /// when there is none.
  virtual const EmployeeTraitStaticModel* GetTrait(const std::string& traitId) const = 0;
  /// What a new employee is like, in the order in which it was drawn. Those who come for a video
  /// have decks of their own.
  virtual EmployeeTraits GenerateTraits(bool isVideoEmployee) = 0;
};

}  // namespace ambervine::people
