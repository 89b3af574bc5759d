#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "people/game/ambervine_people_controller.h"
#include "people/person/people_factories.h"

namespace ambervine::people {

struct AmbervineGamePeopleStaticModel;

/// Which controller and which model a person has, by its type. The domains add their kinds when
/// they are installed:
///
///     container.Get<PeopleKinds>().Add<WaiterController, EmployeeModel>(
///         eAmbervinePeopleType::WAITER);
class PeopleKinds {
 public:
  struct Kind {
    std::unique_ptr<PeopleModel> (*makeModel)(Container&, int id, PeopleStaticModel);
    std::unique_ptr<AmbervinePeopleController> (*makeController)(Container&,
                                                                 std::unique_ptr<PeopleModel>);
  };

  PeopleKinds();

  template <class Controller, class Model>
  void Add(eAmbervinePeopleType type) {
    _kinds[type] = {
        [](Container& container, int id, PeopleStaticModel data) -> std::unique_ptr<PeopleModel> {
          return container.Make<Model>(id, std::move(data));
        },
        [](Container& container,
           std::unique_ptr<PeopleModel> model) -> std::unique_ptr<AmbervinePeopleController> {
          if (!dynamic_cast<Model*>(model.get())) return RefuseModel(model->staticModel.type);
          return container.Make<Controller>(std::move(model));
        }};
  }
  /// That of a plain person, with an error in the log, for a type without a kind.
  const Kind& Find(const std::string& type, const char* what) const;

 private:
  /// Another factory may make models that don't fit.
  static std::unique_ptr<AmbervinePeopleController> RefuseModel(const std::string& type);
  std::map<eAmbervinePeopleType, Kind> _kinds;
};

class AmbervinePeopleFactory final : public IPeopleModelFactory, public IPeopleControllerFactory {
 public:
  AmbervinePeopleFactory() : _container(detail::ContainerUnderConstruction()) {}
  std::unique_ptr<PeopleModel> CreateModel(int id, const std::string& templateId) const override;
  std::unique_ptr<PeopleController> CreateController(
      std::unique_ptr<PeopleModel> model) const override;

 private:
  Container& _container;
  Inject<PeopleKinds> _kinds;
  Inject<kernel::GameTable<AmbervineGamePeopleStaticModel>> _people{"people"};
};

}  // namespace ambervine::people
