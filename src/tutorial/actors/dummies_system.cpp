/*
 * Creates, finds and removes the actors of scripted scenes. Spawning takes a template, or
 * registers one made from the appearance catalogue, then ties the new object's view to a
 * DummyController. The list here owns the controllers, while the objects belong to the scene, so
 * removal has to end both.
 */
#include "tutorial/actors/dummies_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/templates.h"
#include "people/appearance/appearance_catalogue.h"
#include "people/appearance/people_randomizer.h"
#include "people/game/ambervine_people_view.h"
#include "people/game/people_views_pool.h"
#include "shell/game/game_root.h"
#include "shell/walk/unit_walk_system.h"

namespace ambervine::tutorial {

namespace {

/// Gives the person on its object a body.
class ActorBody final : public Component {
 public:
  explicit ActorBody(std::string bodyId) : _bodyId(std::move(bodyId)) {}
  void OnInitialize() override {
    auto view = Object().Get<people::AmbervinePeopleView>();
    view->SetVisualData(
        _randomizer->Randomize({.bodyId = _bodyId, .complementIds = std::vector<std::string>()}));
    view->Show();
  }

 private:
  std::string _bodyId;
  Inject<people::IPeopleRandomizerService> _randomizer;
};

}  // namespace

DummyController* DummiesSystem::SpawnFromResources(const std::string& id) {
  std::string path = "Dummies/" + id;
  const Template* actor = FindTemplate(path, id);
  if (!actor) {
    Log::Error("No asset at path " + path);
    return nullptr;
  }
  SceneObject& object = actor->Instantiate(_game->Root());
  object.SetName(id);
  auto view = object.Get<people::IPeopleView>();
  // The view gets its walk system before the controller is made, whose constructor already listens
  // to its navigation events.
  view->Initialize(*_walkSystem);
  _actors.push_back(_factory.Create(view, id));
  // The pointer stays good while the list grows, since the actors are held by unique_ptr; it ends
  // with Despawn or Dispose.
  return _actors.back().get();
}

const Template* DummiesSystem::FindTemplate(const std::string& path, const std::string& id) const {
  if (const Template* own = _templates->Find(path)) return own;
  const auto* body = _looks->GetBodyVariant("default", id, people::eGender::ANY, "");
  if (!body) return nullptr;
  // Registered under the path asked for, so the next spawn of this id finds it at the first look.
  // The body's id is copied because the recipe runs later.
  _templates->Register(path, [bodyId = body->id](SceneObject& root) {
    people::AddPersonView(root);
    root.Add<ActorBody>(bodyId);
  });
  return _templates->Find(path);
}

void DummiesSystem::Despawn(const std::string& id) {
  auto found = std::ranges::find(_actors, id, [](const auto& actor) { return actor->Id(); });
  if (found == _actors.end()) {
    return Log::Warning("Can't despawn the current dummy with id " + id);
  }
  // Moved out first, as erasing the entry would otherwise destroy him before Remove can use his
  // view.
  std::unique_ptr<DummyController> actor = std::move(*found);
  _actors.erase(found);
  Remove(std::move(actor));
}

DummyController* DummiesSystem::Find(const std::string& id) const {
  auto found = std::ranges::find(_actors, id, [](const auto& actor) { return actor->Id(); });
  return found == _actors.end() ? nullptr : found->get();
}

void DummiesSystem::Dispose() {
  for (auto& actor : std::exchange(_actors, {})) Remove(std::move(actor));
}

void DummiesSystem::Remove(std::unique_ptr<DummyController> actor) {
  if (auto* person = dynamic_cast<people::AmbervinePeopleView*>(&actor->View())) {
    person->Hide();  // the next one takes over the body
  }
  // The controller itself dies when this method returns, after its object was told to go; hence
  // its destructor checks the view.
  actor->View().Dispose();
  actor->View().Visual()->Destroy();
}

}  // namespace ambervine::tutorial
