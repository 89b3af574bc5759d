#pragma once

#include <map>
#include <memory>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "people/game/ambervine_people_controller.h"
#include "people/person/people_system.h"

namespace ambervine::people {

/// Which controller and which model a person has, by its type. The domains add their kinds when
/// they are installed:
///
///     container.Get<PeopleKinds>().Add<WaiterController, EmployeeModel>(
///         eAmbervinePeopleType::WAITER);
class PeopleKinds {
 public:
  struct Kind {
    std::unique_ptr<PeopleModel> (*makeModel)(Container&, int id, const PeopleStaticModel&);
    std::unique_ptr<PeopleController> (*makeController)(Container&, std::unique_ptr<PeopleModel>);
  };

  template <class Controller, class Model>
  void Add(eAmbervinePeopleType type) {
    _kinds[type] = {[](Container& container, int id, const PeopleStaticModel& data)
                        -> std::unique_ptr<PeopleModel> { return container.Make<Model>(id, data); },
                    [](Container& container,
                       std::unique_ptr<PeopleModel> model) -> std::unique_ptr<PeopleController> {
                      return container.Make<Controller>(std::move(model));
                    }};
  }
  /// Null for a type without a kind.
  const Kind* Find(eAmbervinePeopleType type) const;

 private:
  std::map<eAmbervinePeopleType, Kind> _kinds;
};

}  // namespace ambervine::people
