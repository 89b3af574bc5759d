#pragma once

#include "engine/objects/scene.h"
#include "ui/menus/menu.h"

namespace ambervine::ui {

/// A menu whose parts with an `enter` in their style come and go with it.
class Screen : public Menu {
 protected:
  Tween ShowInternal() override;
  Tween HideInternal() override;
  void ShowInstantlyInternal() override;
  void HideInstantlyInternal() override;

 private:
  /// How far a part has come, from 0 to 1; before that it is somewhere else.
  static void SetArrived(Widget& part, float arrived, bool isLeaving);
  std::vector<Widget*> Entering();
  void PutBack();
};

/// Adds a screen to a scene. It is switched off until it is shown.
template <class T>
T& AddScreen(Scene& scene, std::string objectName) {
  SceneObject& object = scene.Create(std::move(objectName));
  T& screen = object.Add<T>();
  object.SetActive(false);
  return screen;
}

}  // namespace ambervine::ui
