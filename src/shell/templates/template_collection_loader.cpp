/*
 * Swaps the members of a template family in and out below one container. `_instance` is the member
 * on show, and its name tells `Load` and `LoadAsync` whether there is anything to do. Both remove
 * the old member before they look for the new one, so after a failed load nothing is shown.
 */
#include "shell/templates/template_collection_loader.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/objects/templates.h"

namespace ambervine::shell {

TemplateCollectionLoader::TemplateCollectionLoader(std::string folderPath, std::string prefix,
                                                   Ref<SceneObject> container)
    : _folderPath(std::move(folderPath)),
      _prefix(std::move(prefix)),
      _container(std::move(container)) {
  // The first child with the prefix anywhere in its name is taken, and `Unload` will destroy it
  // like a loaded one.
  for (int i = 0; i < _container->ChildCount() && !_instance; ++i) {
    Ref<SceneObject> child = _container->Child(i);
    if (child->Name().find(_prefix) != std::string::npos) _instance = child;
  }
}

std::string TemplateCollectionLoader::NameOf(const std::string& suffix) const {
  // The prefixes "table" and "table_" both give "table_01".
  return _prefix + (_prefix.ends_with('_') ? "" : "_") + suffix;
}

std::string TemplateCollectionLoader::PathOf(const std::string& suffix) const {
  return _folderPath + (_folderPath.empty() || _folderPath.ends_with('/') ? "" : "/") +
         NameOf(suffix);
}

bool TemplateCollectionLoader::Has(const std::string& suffix) const {
  return _templates->Find(PathOf(suffix)) != nullptr;
}

std::vector<std::string> TemplateCollectionLoader::Members() const {
  // With its underscore the prefix "table" doesn't match "tablet_01".
  const std::string prefix = NameOf("");
  std::vector<std::string> suffixes;
  for (const Template* each : _templates->InFolder(_folderPath)) {
    if (each->Name().starts_with(prefix)) suffixes.push_back(each->Name().substr(prefix.size()));
  }
  return suffixes;
}

Ref<SceneObject> TemplateCollectionLoader::Load(const std::string& suffix) {
  if (_instance && _instance->Name() == NameOf(suffix)) return _instance;
  Unload();
  const Template* member = _templates->Find(PathOf(suffix));
  if (!member) {
    Log::Error("No prefab found at path " + PathOf(suffix));
    return nullptr;
  }
  _instance = member->Instantiate(*_container);
  // Only the template's scale is kept; the rest of its local placement returns to the defaults.
  _instance->SetLocal({.scale = _instance->Local().scale});
  return _instance;
}

Routine TemplateCollectionLoader::LoadAsync(std::string suffix,
                                            std::function<void(Ref<SceneObject>)> onLoaded) {
  if (!_instance || _instance->Name() != NameOf(suffix)) {
    Unload();
    co_await NextFrame();
  }
  // `Load` compares the names again, since another call may have changed the instance during the
  // wait. The callback gets null if there is no such member.
  onLoaded(Load(suffix));
}

void TemplateCollectionLoader::Unload() {
  if (_instance) {
    _instance->SetActive(false);  // gone from now on, though it lives until the frame's end
    // Without its name the dying object can't be found as a member by a new loader on the same
    // container.
    _instance->SetName("");
    _instance->Destroy();
  }
  _instance = nullptr;
}

}  // namespace ambervine::shell
