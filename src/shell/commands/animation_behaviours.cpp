/*
 * Reacts to an animator entering, updating or leaving a state, and separately turns an object to
 * match the camera. Some behaviours look up objects by name beneath the animator's object and
 * switch them on or off; others report the end of an animation or set a random integer parameter.
 * Their settings are record fields, which a clone takes over.
 */
#include "shell/commands/animation_behaviours.h"

#include "engine/animation/animator.h"
#include "engine/base/log.h"
#include "engine/objects/scene.h"
#include "engine/objects/scene_object.h"
#include "engine/records/fields.h"
#include "engine/view/view.h"

namespace ambervine::shell {

DERIVED_RECORD_FIELDS(ShowChildObjects, AnimationBehaviour, objectNames, hideOnExit)
DERIVED_RECORD_FIELDS(DisableChildObjects, AnimationBehaviour, parentObjectNames)
RECORD_FIELDS(SwitchChildObjects::Child, objectName, onEnter, onExit)
DERIVED_RECORD_FIELDS(SwitchChildObjects, AnimationBehaviour, children)
DERIVED_RECORD_FIELDS(RandomizeValueBehaviour, AnimationBehaviour, _onEnter, _onExit, _onUpdate,
                      _parameterName, _min, _max, _delay, _timeElapsed)
RECORD_DESCRIPTION(AnimationFinishedInformer) {
  record.DerivesFrom<AnimationBehaviour>();
}

namespace {

// Gives null when no object has the name, so callers must check. Inactive objects are searched
// too, since a hidden one couldn't be found and shown otherwise.
Ref<SceneObject> FindByName(const Animator& animator, const std::string& name) {
  Ref<SceneObject> found;
  animator.Object().Visit(Inactive::Include, [&](const SceneObject& object) {
    if (object.Name() != name) return true;
    found = const_cast<SceneObject&>(object);
    return false;
  });
  return found;
}

void SetActive(const Animator& animator, const std::vector<std::string>& names, bool isActive) {
  for (const std::string& name : names) {
    if (Ref<SceneObject> object = FindByName(animator, name)) object->SetActive(isActive);
  }
}

}  // namespace

std::unique_ptr<AnimationBehaviour> AnimationFinishedInformer::Clone() const {
  return std::make_unique<AnimationFinishedInformer>();
}

void AnimationFinishedInformer::OnExit(Animator& animator) {
  auto listeners = animator.Object().GetAll<IAnimationFinishedListener>();
  // The objects above are asked only if the animator's own has no listener. Then the listeners of
  // all ancestors are gathered, not just those of the nearest.
  Ref<SceneObject> above = listeners.empty() ? animator.Object().Parent() : nullptr;
  for (; above; above = above->Parent()) {
    for (auto& listener : above->GetAll<IAnimationFinishedListener>()) {
      listeners.push_back(std::move(listener));
    }
  }
  if (listeners.empty()) {
    Log::Warning("No listener is attached for the end of an animation of " +
                 animator.Object().Name());
  }
  for (const auto& listener : listeners) {
    // An earlier listener may have destroyed a later one, so each is checked right before its
    // call.
    if (listener) listener->OnAnimationFinished();
  }
}

std::unique_ptr<AnimationBehaviour> ShowChildObjects::Clone() const {
  return std::make_unique<ShowChildObjects>(*this);
}
void ShowChildObjects::OnEnter(Animator& animator) {
  SetActive(animator, objectNames, true);
}
void ShowChildObjects::OnExit(Animator& animator) {
  if (hideOnExit) SetActive(animator, objectNames, false);
}

std::unique_ptr<AnimationBehaviour> DisableChildObjects::Clone() const {
  return std::make_unique<DisableChildObjects>(*this);
}
void DisableChildObjects::OnEnter(Animator& animator) {
  for (const std::string& name : parentObjectNames) {
    Ref<SceneObject> parent = FindByName(animator, name);
    // Only the direct children are switched off; the parent keeps its own state. Leaving the
    // animation state doesn't bring them back.
    for (int i = 0; parent && i < parent->ChildCount(); ++i) parent->Child(i)->SetActive(false);
  }
}

namespace {
void Switch(const Animator& animator, const std::string& name, SwitchChildObjects::eAction action) {
  if (action == SwitchChildObjects::eAction::Nothing) return;
  // Collects every object of that name before switching them, so that whatever activation sets off
  // can't disturb the walk through the hierarchy.
  std::vector<Ref<SceneObject>> found;
  animator.Object().Visit(Inactive::Include, [&](const SceneObject& object) {
    if (object.Name() == name) found.emplace_back(const_cast<SceneObject&>(object));
    return true;
  });
  for (const auto& object : found) {
    object->SetActive(action == SwitchChildObjects::eAction::Enable);
  }
}
}  // namespace

std::unique_ptr<AnimationBehaviour> SwitchChildObjects::Clone() const {
  return std::make_unique<SwitchChildObjects>(*this);
}
void SwitchChildObjects::OnEnter(Animator& animator) {
  // Entries run in list order, so with a repeated name the later action wins.
  for (const Child& child : children) Switch(animator, child.objectName, child.onEnter);
}
void SwitchChildObjects::OnExit(Animator& animator) {
  for (const Child& child : children) Switch(animator, child.objectName, child.onExit);
}

std::unique_ptr<AnimationBehaviour> RandomizeValueBehaviour::Clone() const {
  return std::make_unique<RandomizeValueBehaviour>(*this);
}
void RandomizeValueBehaviour::Randomize(Animator& animator) const {
  auto& random = animator.Object().GetScene().Services().Get<Random>();
  // One is added so that the maximum itself can be drawn: limits of 1 and 3 are passed as 1 and 4.
  animator.SetInt(_parameterName, random.Range(_min, _max + 1));
}
void RandomizeValueBehaviour::OnEnter(Animator& animator) {
  if (_onEnter) Randomize(animator);
}
void RandomizeValueBehaviour::OnExit(Animator& animator) {
  if (_onExit) Randomize(animator);
}
void RandomizeValueBehaviour::OnUpdate(Animator& animator, float seconds) {
  if (!_onUpdate) return;
  _timeElapsed += seconds;
  // A delay of 0 lets every update through.
  if (_timeElapsed < _delay) return;
  Randomize(animator);
  // Subtracting keeps the surplus, so the average pace holds: with a delay of 1, reaching 1.2
  // leaves 0.2 towards the next draw. One update draws at most once, however long it was.
  _timeElapsed -= _delay;
}

// Copies the camera's rotation once, on being enabled; later camera turns aren't followed.
void FaceCamera::OnEnable() {
  Ref<Camera> camera = _view->MainCamera();
  if (!camera) return Log::Error("Could not find the main camera");
  // The whole world transform is read and written back, so that position and scale stay while the
  // rotation changes.
  Transform place = Object().World();
  place.rotation = camera->Object().World().rotation;
  Object().SetWorld(place);
}

}  // namespace ambervine::shell
