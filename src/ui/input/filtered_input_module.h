#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/view/element.h"
#include "shell/screens/ui_ports.h"

namespace ambervine {
class View;
}

namespace ambervine::ui {

/// Lets touches through to one named object of the interface, or to all. Whoever locks it is not
/// counted: one `Unlock` ends every lock.
class FilteredInputModule final : public Component,
                                  public IPointerFilter,
                                  public IFilteredInputModule {
 public:
  std::string clickableObject;                               // empty: everything can be touched
  std::vector<std::string> clickableWithoutCallbackObjects;  // these as well, but nobody is told
  std::function<void()> onTouchHandled;                      // a tap reached the clickable object
  std::function<void()> onTouchUnhandled;                    // a tap reached nothing

  bool isFilterEnabled() const { return !clickableObject.empty(); }
  void Lock();
  void Unlock() { clickableObject.clear(); }
  void SetClickableObject(const std::string& objectName) override { clickableObject = objectName; }

  bool IsClickable(const SceneObject& object) const override;
  std::function<void()> OnTap(const SceneObject* object) override;
  void OnCreate() override;

 private:
  bool IsMainObject(const SceneObject& object) const;
  Inject<View> _view;
};

}  // namespace ambervine::ui
