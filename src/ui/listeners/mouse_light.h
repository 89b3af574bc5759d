#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"

namespace ambervine {
class Clock;
class Input;
class SceneObject;
class View;
}  // namespace ambervine
namespace ambervine::shell {
class MaterialChanger;
}
namespace ambervine::world {
class SelectService;
}

namespace ambervine::ui {

class AmbervineSelectServiceEventsListener;
class Button;
class FilteredInputModule;
class KeySteps;

/// Brightens what a click or Enter would press or open: a button, or a place in the city.
class MouseLight final : public Component {
 public:
  MouseLight();
  ~MouseLight() override;
  void OnLateUpdate() override;
  void OnDisable() override;

 private:
  Ref<Button> FindButton() const;
  Ref<SceneObject> FindLook() const;
  void LightButton(const Ref<Button>& button);
  void LightPlace(const Ref<SceneObject>& look);

  Ref<Button> _button;
  Color _tint{0, 0, 0, 0};                       // that the button was given
  Ref<SceneObject> _look;                        // of the place
  std::unique_ptr<shell::MaterialChanger> _lit;  // none when the place shows something else
  double _lastSearch = 0;                        // real time
  Vector2 _aim{0, 0};                            // then
  bool _isForKeys = false;                       // they are where he is
  Inject<Clock> _clock;
  Inject<Input> _input;
  Inject<View> _view;
  Inject<FilteredInputModule> _touches;
  Inject<KeySteps> _keys;
  Inject<world::SelectService> _selection;
  Inject<AmbervineSelectServiceEventsListener> _listener;
};

}  // namespace ambervine::ui
