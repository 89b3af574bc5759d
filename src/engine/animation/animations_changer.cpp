/*
 * Keeps a table of replacement clips under the names of the graph's clips, and hands the animator
 * a copy of the whole table when it is applied. Applying rebinds the animator, so it goes back to
 * its start state and first parameter values.
 */
#include "engine/animation/animations_changer.h"

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"

namespace ambervine {

void AnimationsChanger::OnCreate() {
  _animator = Object().Get<Animator>();
  // SetOverrides replaces the whole table, so clips that were replaced earlier must be taken over
  // here or they would be lost.
  if (_animator && _animator->Overrides()) _overrides = *_animator->Overrides();
}

void AnimationsChanger::ChangeNodeAnimation(const std::string& nodeName,
                                            const AnimationClip& clip) {
  const AnimationGraph* graph = _animator ? _animator->Graph() : nullptr;
  const AnimationState* node = graph ? graph->states.Find(nodeName) : nullptr;
  if (!node) {
    return Log::Error("Unable to change animation of node " + nodeName +
                      ", no node with that name found in animator.");
  }
  if (node->clip.empty()) {
    return Log::Error("Unable to change animation. No animation clip in node " + nodeName);
  }
  // The key is the clip, not the node, so other states that play the same clip change too.
  AddOverride(node->clip, clip);
  ApplyOverrides();
}

void AnimationsChanger::AddOverride(const std::string& formerClip, const AnimationClip& newClip) {
  _overrides[formerClip] = newClip;
}

void AnimationsChanger::RemoveOverride(const std::string& formerClip) {
  if (!_overrides.Find(formerClip)) return;
  _overrides.erase(formerClip);
  ApplyOverrides();
}

void AnimationsChanger::ApplyOverrides() {
  if (_animator)
    _animator->SetOverrides(std::make_shared<const Table<std::string, AnimationClip>>(_overrides));
}

}  // namespace ambervine
