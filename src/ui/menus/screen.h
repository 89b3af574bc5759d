#pragma once

#include "engine/objects/scene.h"
#include "ui/menus/menu.h"

namespace ambervine::ui {

/// A menu that fills the view and places its parts anew in every frame. Those with an `enter` in
/// their style come and go with it.
class Screen : public Menu {
 public:
  void OnLateUpdate() override { Arrange(); }
  /// Places everything now, for whoever must know where it stands.
  void Arrange();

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

  Inject<Style> _styles;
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
