#pragma once

#include <functional>
#include <string>
#include <vector>

namespace ambervine::people {

class PeopleController;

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
