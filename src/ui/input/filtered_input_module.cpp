#include "ui/input/filtered_input_module.h"

#include <algorithm>

#include "engine/objects/scene_object.h"
#include "engine/view/view.h"

namespace ambervine::ui {

void FilteredInputModule::OnCreate() {
  _view->SetPointerFilter(Ref<IPointerFilter>(this));
}

void FilteredInputModule::Lock() {
  clickableObject = "PERRITO_BONITO_123";  // no object has this name
}

bool FilteredInputModule::IsMainObject(const SceneObject& object) const {
  return !isFilterEnabled() || object.Name() == clickableObject;
}

bool FilteredInputModule::IsClickable(const SceneObject& object) const {
  return IsMainObject(object) ||
         std::ranges::find(clickableWithoutCallbackObjects, object.Name()) !=
             clickableWithoutCallbackObjects.end();
}

std::function<void()> FilteredInputModule::OnTap(const SceneObject* object) {
  bool isHandled = object && IsClickable(*object);
  if (isHandled && !IsMainObject(*object)) return nullptr;
  // Whoever hears of the tap may set another one.
  return [self = Ref<FilteredInputModule>(this), isHandled] {
    auto tell = !self ? nullptr : isHandled ? self->onTouchHandled : self->onTouchUnhandled;
    if (tell) tell();
  };
}

}  // namespace ambervine::ui
