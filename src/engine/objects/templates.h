#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"

namespace ambervine {

class Scene;
class SceneObject;

/// Makes trees of scene objects that are made often: characters, zone views, widgets.
class Template {
 public:
  /// Fills the fresh root with components and children.
  using Builder = std::function<void(SceneObject& root)>;

  const std::string& Path() const { return _path; }
  /// The last part of the path. A tree made from this has it as its name.
  const std::string& Name() const { return _name; }

  /// A fresh tree, as the last child of the parent. Its call-backs run when it is complete.
  SceneObject& Instantiate(SceneObject& parent) const;
  /// A fresh tree at the top of a scene.
  SceneObject& Instantiate(Scene& scene) const;

 private:
  friend class Templates;
  SceneObject& Fill(SceneObject& root) const;
  std::string _path, _name;
  Builder _build;
};

/// All templates by path, such as "People/Client". Registered by the domains that own them.
class Templates {
 public:
  void Register(std::string path, Template::Builder builder);
  /// The template at the path, or null.
  const Template* Find(std::string_view path) const;
  /// Those directly in a folder, in the order of their names.
  std::vector<const Template*> InFolder(std::string_view folder) const;

 private:
  std::map<std::string, Template, std::less<>> _templates;
};

}  // namespace ambervine
