/*
 * Decides for the view which objects a touch may reach, and tells the owner of the filter how a
 * tap ended. `IsClickable` lets through the main object, what must be answered and the listed
 * names; `OnTap` sorts a tap by the same tests.
 */
#include "ui/input/filtered_input_module.h"

#include <algorithm>

#include "engine/objects/naming.h"
#include "engine/objects/scene_object.h"
#include "engine/view/view.h"
#include "ui/menus/menu.h"

namespace ambervine::ui {

void FilteredInputModule::OnCreate() {
  _view->SetPointerFilter(Ref<IPointerFilter>(this));
}

void FilteredInputModule::SetFilter(Filter filter) {
  SetClickableObject(filter.clickableObject);
  auto& free = clickableWithoutCallbackObjects = std::move(filter.clickableWithoutCallbackObjects);
  // The list was just replaced whole, so these have to be appended again with each filter.
  free.insert(free.end(), alwaysClickable.begin(), alwaysClickable.end());
  onTouchHandled = std::move(filter.onTouchHandled);
  onTouchUnhandled = std::move(filter.onTouchUnhandled);
}

void FilteredInputModule::SetClickableObject(const std::string& objectName) {
  _clickableObject = objectName;
  _isAnyOfItsName = true;
}

void FilteredInputModule::SetClickableObject(const SceneObject& object) {
  // The name also switches the filter on: with an empty one, everything could be touched.
  _clickableObject = object.Name();
  _object = object;
  _isAnyOfItsName = false;
}

bool FilteredInputModule::IsMainObject(const SceneObject& object) const {
  if (!isFilterEnabled()) return true;
  if (_isLocked) return false;
  return _isAnyOfItsName ? IsCalled(object, _clickableObject) : _object.Get() == &object;
}

bool FilteredInputModule::IsInMessage(const SceneObject& object) const {
  // A lock holds back even a question; only the listed names get past it.
  Ref<Menu> menu = _isLocked ? nullptr : object.GetInParents<Menu>();
  return menu && menu->MustBeAnswered();
}

bool FilteredInputModule::IsClickable(const SceneObject& object) const {
  // All that stands in a menu goes by its name, too.
  Ref<Menu> menu = object.GetInParents<Menu>();
  return IsMainObject(object) || IsInMessage(object) ||
         std::ranges::any_of(clickableWithoutCallbackObjects, [&](const std::string& name) {
           return name == object.Name() || (menu && name == menu->Object().Name());
         });
}

std::function<void()> FilteredInputModule::OnTap(const SceneObject* object) {
  bool isHandled = object && IsClickable(*object);
  // Allowed, but not the main object: an empty function, so neither callback runs.
  if (isHandled && !IsMainObject(*object)) return nullptr;
  // Whoever hears of the tap may set another one.
  return [self = Ref<FilteredInputModule>(this), isHandled] {
    // Looked up when this runs, not at the tap, and copied, so a callback can replace itself while
    // running.
    auto tell = !self ? nullptr : isHandled ? self->onTouchHandled : self->onTouchUnhandled;
    if (tell) tell();
  };
}

}  // namespace ambervine::ui
