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

/// Lets touches through to one object of the interface, or to all, and always to what has to be
/// answered. While it is locked, as for a menu that moves, only the further objects get any; that
/// ends without changing whose turn it is. Whoever locks it is not counted: one `Unlock` ends every
/// lock.
class FilteredInputModule final : public Component,
                                  public IPointerFilter,
                                  public IFilteredInputModule {
 public:
  std::vector<std::string> clickableWithoutCallbackObjects;  // these as well, but nobody is told
  std::vector<std::string> alwaysClickable;                  // among them, whatever the filter
  std::function<void()> onTouchHandled;                      // a tap reached the clickable object
  std::function<void()> onTouchUnhandled;                    // a tap reached nothing

  /// Its name, as for `IsCalled`; empty: everything can be touched.
  const std::string& ClickableObject() const { return _clickableObject; }
  void SetFilter(Filter filter) override;
  void SetClickableObject(const std::string& objectName) override;
  void SetClickableObject(const SceneObject& object) override;
  void Lock() { _isLocked = true; }
  void Unlock() { _isLocked = false; }
  bool isFilterEnabled() const { return _isLocked || !_clickableObject.empty(); }

  bool IsClickable(const SceneObject& object) const override;
  /// What is no object, such as the device's back key, goes by a name of its own.
  bool IsClickable(const std::string& name) const {
    return !_isLocked && (_clickableObject.empty() || _clickableObject == name);
  }
  std::function<void()> OnTap(const SceneObject* object) override;
  void OnCreate() override;

 private:
  bool IsMainObject(const SceneObject& object) const;
  bool IsInMessage(const SceneObject& object) const;
  Inject<View> _view;
  std::string _clickableObject;
  Ref<const SceneObject> _object;  // the only one of this name, if it isn't just any
  bool _isAnyOfItsName = true;
  bool _isLocked = false;
};

}  // namespace ambervine::ui
