#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"

namespace ambervine {
class SceneObject;
class Templates;
}  // namespace ambervine

namespace ambervine::shell {

/// Shows one member of a family of templates at a time, such as the looks of a zone by level. The
/// members lie in one folder and share a prefix: "looks/table_01".
class TemplateCollectionLoader {
 public:
  /// Takes over a child of the container that is a member already.
  TemplateCollectionLoader(std::string folderPath, std::string prefix, Ref<SceneObject> container);
  ~TemplateCollectionLoader() { Unload(); }
  TemplateCollectionLoader(const TemplateCollectionLoader&) = delete;
  TemplateCollectionLoader& operator=(const TemplateCollectionLoader&) = delete;

  const Ref<SceneObject>& InstanceInScene() const { return _instance; }
  bool Has(const std::string& suffix) const;
  /// The suffixes of all members.
  std::vector<std::string> Members() const;
  /// None, with an error in the log, when there is no such member. One that is shown already stays.
  Ref<SceneObject> Load(const std::string& suffix);
  /// The same for who doesn't want to wait within a frame: another member comes in the next. The
  /// loader has to last as long.
  Routine LoadAsync(std::string suffix, std::function<void(Ref<SceneObject>)> onLoaded);
  void Unload();

 private:
  std::string NameOf(const std::string& suffix) const;
  std::string PathOf(const std::string& suffix) const;

  std::string _folderPath, _prefix;
  Ref<SceneObject> _container, _instance;
  Inject<Templates> _templates;
};

}  // namespace ambervine::shell
