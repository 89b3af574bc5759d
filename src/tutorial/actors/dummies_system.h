#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "tutorial/actors/dummy_controller.h"

namespace ambervine {
class Template;
class Templates;
}  // namespace ambervine

namespace ambervine::people {
class IPeopleRandomizerService;
class PeopleRandomizerRepository;
}  // namespace ambervine::people

namespace ambervine::shell {
class IGameRoot;
class UnitWalkSystem;
}  // namespace ambervine::shell

namespace ambervine::tutorial {

/// The actors of scripted scenes. Nobody of the city is one.
class DummiesSystem final {
 public:
  /// Made of the template "Dummies/" and the id; without one, somebody who wears the clothes of
  /// that name in `content/people.json`. Null, with an error in the log, when there are none.
  DummyController* SpawnFromResources(const std::string& id);
  void Despawn(const std::string& id);
  /// The first one of this id, or null.
  DummyController* Find(const std::string& id) const;
  /// Ends them all.
  void Dispose();

 private:
  const Template* FindTemplate(const std::string& path, const std::string& id) const;
  static void Remove(std::unique_ptr<DummyController> actor);

  Inject<Templates> _templates;
  Inject<people::PeopleRandomizerRepository> _looks;
  Inject<shell::IGameRoot> _game;
  Inject<shell::UnitWalkSystem> _walkSystem;
  Factory<DummyController> _factory;
  std::vector<std::unique_ptr<DummyController>> _actors;
};

}  // namespace ambervine::tutorial
