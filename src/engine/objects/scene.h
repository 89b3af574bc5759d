#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/container/container.h"
#include "engine/objects/scene_object.h"

namespace ambervine {

class Scenes;

/// A loaded scene: its objects and the container of its services, which inherits the application's.
class Scene final : public Referable {
 public:
  ~Scene() override;

  const std::string& Name() const { return _name; }
  Container& Services() { return _services; }
  Scenes& Owner() const { return _scenes; }

  /// A new object at the top of the scene.
  SceneObject& Create(std::string name);
  int RootCount() const { return static_cast<int>(_roots.size()); }
  Ref<SceneObject> Root(int index) const;

  /// The object at a path of names from the top, such as "World/Counter"; inactive ones too.
  Ref<SceneObject> Find(std::string_view path) const;
  /// Calls the visitor for every object, parents first, until it answers false.
  bool Visit(Inactive inactive, const std::function<bool(const SceneObject&)>& visitor) const;

 private:
  friend class Scenes;
  friend class SceneObject;
  friend class Component;

  Scene(Scenes& scenes, std::string name, Container* parent);
  void TearDown();

  Scenes& _scenes;
  std::string _name;
  std::vector<std::unique_ptr<SceneObject>> _roots;
  Container _services;
};

}  // namespace ambervine
