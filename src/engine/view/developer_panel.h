#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {

class View;

/// A panel for developers, which can be opened while its object lives. Subclasses draw it with Dear
/// ImGui.
class DeveloperPanel : public Component {
 public:
  void OnCreate() final;
  void OnDestroy() final;

 protected:
  explicit DeveloperPanel(std::string name) : _name(std::move(name)) {}
  virtual void Draw() = 0;

 private:
  Inject<View> _view;
  std::string _name;
};

}  // namespace ambervine
