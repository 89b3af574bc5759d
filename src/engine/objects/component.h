#pragma once

#include <cstdint>

#include "engine/base/ref.h"
#include "engine/routines/routine.h"

namespace ambervine {

class SceneObject;

/// A piece of behaviour on a scene object. The engine calls the `On...` operations:
///
/// | when                                        | what                                       |
/// |---------------------------------------------|--------------------------------------------|
/// | its object, or the template around it, is   | `OnCreate`, `OnInject`, `OnInitialize`: one|
/// | complete                                    | after the other, each for all components   |
/// | it becomes enabled on an active object      | `OnEnable`                                 |
/// | before its first frame in that state        | `OnStart`, once                            |
/// | every frame                                 | `OnFixedStep`, `OnUpdate`, `OnLateUpdate`  |
/// | it or its object is switched off or goes    | `OnDisable`                                |
/// | at the end of the frame that destroyed it   | `OnDestroy`                                |
/// | the application changes                     | `OnFocus`, `OnPause`, `OnQuit`             |
///
/// They are public because the engine ticks only those that a class overrides. Services are members
/// (`Inject<IBank> _bank;`) and may be used from `OnInject` on.
class Component : public Referable {
 public:
  Component();
  ~Component() override = default;

  virtual void OnCreate() {}
  virtual void OnInject() {}
  virtual void OnInitialize() {}
  virtual void OnEnable() {}
  virtual void OnStart() {}
  virtual void OnFixedStep() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}  // places what is seen; left out while nobody looks
  virtual void OnDisable() {}
  virtual void OnDestroy() {}
  virtual void OnFocus(bool /*hasFocus*/) {}
  virtual void OnPause(bool /*isPaused*/) {}
  virtual void OnQuit() {}

  /// The object that this is a part of.
  SceneObject& Object() const { return *_object; }

  bool IsEnabled() const { return _isEnabled; }
  void SetEnabled(bool isEnabled);
  /// Enabled, and on an object that is active with all its parents.
  bool IsActiveAndEnabled() const { return _isLive; }

  /// Runs a routine that ends at the latest when this component is destroyed or its object becomes
  /// inactive. On an inactive object it does not start.
  RoutineHandle StartRoutine(Routine routine);
  void StopRoutines();

  /// Removes this component at the end of the frame.
  void Destroy();

 private:
  friend class SceneObject;
  friend class Scenes;
  friend class Ticks;

  SceneObject* _object = nullptr;
  bool _isEnabled = true;
  bool _isInitialized = false;
  bool _isLive = false;
  bool _isStarted = false;
  bool _isDoomed = false;
  bool _hasRoutines = false;
  std::uint8_t _tickKinds = 0;
  int _newIndex = -1;
  int _tickIndex[3] = {};
};

}  // namespace ambervine
