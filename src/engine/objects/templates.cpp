/*
 * Builds trees of scene objects from registered builders. `Instantiate` creates the root first,
 * then `Fill` runs the builder on it while an `Assembly` holds back the call-backs.
 */
#include "engine/objects/templates.h"

#include "engine/objects/scenes.h"

namespace ambervine {

SceneObject& Template::Fill(SceneObject& root) const {
  try {
    _build(root);
  } catch (...) {  // half of it is of no use
    root.SetActive(false);
    root.Destroy();
    throw;
  }
  return root;
}

SceneObject& Template::Instantiate(SceneObject& parent) const {
  // Stands before `Fill` because its destructor runs the waiting call-backs, which must come after
  // the builder has returned.
  Scenes::Assembly assembly(parent.GetScene().Owner());
  return Fill(parent.AddChild(_name));
}

SceneObject& Template::Instantiate(Scene& scene) const {
  Scenes::Assembly assembly(scene.Owner());
  return Fill(scene.Create(_name));
}

void Templates::Register(std::string path, Template::Builder builder) {
  Template added;
  // "People/Client" gives "Client". Without a slash, `npos + 1` wraps to 0 and the whole path is
  // the name.
  added._name = path.substr(path.rfind('/') + 1);
  added._path = path;
  added._build = std::move(builder);
  _templates.insert_or_assign(std::move(path), std::move(added));
}

const Template* Templates::Find(std::string_view path) const {
  auto found = _templates.find(path);
  return found == _templates.end() ? nullptr : &found->second;
}

std::vector<const Template*> Templates::InFolder(std::string_view folder) const {
  std::vector<const Template*> found;
  for (const auto& [path, entry] : _templates) {
    // "People" finds "People/Client" but not "People/Old/Client".
    if (std::string_view(path).substr(0, path.rfind('/')) == folder) found.push_back(&entry);
  }
  return found;
}

}  // namespace ambervine
