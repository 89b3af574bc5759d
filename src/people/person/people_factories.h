#pragma once

#include <memory>
#include <string>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "people/person/people_controller.h"

namespace ambervine::people {

/// Makes the data of a person.
class IPeopleModelFactory {
 public:
  virtual ~IPeopleModelFactory() = default;
  /// Null, with an error in the log, for an unknown kind of person.
  virtual std::unique_ptr<PeopleModel> CreateModel(int id, const std::string& templateId) const = 0;
};

/// Makes the person itself, or null.
class IPeopleControllerFactory {
 public:
  virtual ~IPeopleControllerFactory() = default;
  virtual std::unique_ptr<PeopleController> CreateController(
      std::unique_ptr<PeopleModel> model) const = 0;
};

/// The kinds of people that the default factories know.
class IPeopleStaticModelsService {
 public:
  virtual ~IPeopleStaticModelsService() = default;
  /// Null for an unknown id.
  virtual const PeopleStaticModel* FindPeopleStaticModel(const std::string& id) const = 0;
};

// For games without people of their own; see also `PeopleDefaultView`.

class PeopleModelDefaultFactory final : public IPeopleModelFactory {
 public:
  std::unique_ptr<PeopleModel> CreateModel(int id, const std::string& templateId) const override;

 private:
  Inject<IPeopleStaticModelsService> _staticModels;
  Factory<PeopleModel> _models;
};

class PeopleControllerDefaultFactory final : public IPeopleControllerFactory {
 public:
  std::unique_ptr<PeopleController> CreateController(
      std::unique_ptr<PeopleModel> model) const override {
    return _controllers.Create(std::move(model));
  }

 private:
  Factory<PeopleController> _controllers;
};

}  // namespace ambervine::people
