#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "people/person/people_controller.h"

namespace ambervine::people {

class IPeopleModelFactory {
 public:
  virtual ~IPeopleModelFactory() = default;
  /// Null, with an error in the log, when the game data lack the template.
  virtual std::unique_ptr<PeopleModel> CreateModel(int id, const std::string& templateId) = 0;
};

class IPeopleControllerFactory {
 public:
  virtual ~IPeopleControllerFactory() = default;
  virtual std::unique_ptr<PeopleController> CreateController(
      std::unique_ptr<PeopleModel> model) = 0;
};

/// Everybody who lives, in the world or not.
class IPeopleSystem {
 public:
  using Predicate = std::function<bool(const PeopleController&)>;
  virtual ~IPeopleSystem() = default;

  /// Reserves nothing: spawn with it at once.
  virtual int GenerateUniqueId() const = 0;
  /// The person with that id, made when there is none. Null on failure.
  virtual PeopleController* Spawn(int id, const std::string& templateId) = 0;
  /// At once. From within the person's own call-backs use `IAmbervinePeopleSystem::RemovePerson`.
  virtual void Despawn(int id) = 0;
  virtual PeopleController* Find(int id) const = 0;
  /// In the order in which they were made.
  virtual std::vector<PeopleController*> Find(const Predicate& filter) const = 0;
  virtual PeopleController* FindFirst(const Predicate& filter) const = 0;
};

}  // namespace ambervine::people
