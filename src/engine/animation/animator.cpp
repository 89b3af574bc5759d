/*
 * Runs a state machine over a shared animation graph. OnUpdate moves time forward in the current
 * state, and in the next one while a blend lasts; otherwise it looks for a transition and starts
 * it through CrossFade. Begin finds a state's clip and behaviours, while Enter and Exit tell the
 * behaviours first and the subscribers after them. Both may call back into the animator, so its
 * slots are emptied or compared around such calls. Playing holds bare pointers into the graph and
 * the overrides, which is why exchanging either goes through Rebind.
 */
#include "engine/animation/animator.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"

namespace ambervine {

namespace {

constexpr std::string_view kLayer = "Base Layer.";

std::string_view WithoutLayer(std::string_view state) {
  return state.starts_with(kLayer) ? state.substr(kLayer.size()) : state;
}

}  // namespace

bool Animator::StateInfo::Is(std::string_view stateName) const {
  return name == WithoutLayer(stateName);
}

void Animator::SetGraph(std::shared_ptr<const AnimationGraph> graph) {
  _graph = std::move(graph);
  Rebind();
}

void Animator::SetOverrides(std::shared_ptr<const Table<std::string, AnimationClip>> clips) {
  _overrides = std::move(clips);
  Rebind();
}

// Drops what plays without Exit, so neither OnExit nor the exit subscribers hear of it. The start
// state is then entered as usual.
void Animator::Rebind() {
  _current = Playing();
  _next = Playing();
  _behaviours.clear();
  _triggers.clear();
  ++_bindings;
  _parameters = _graph ? _graph->parameters : Table<std::string, float>();
  _isChanged = true;
  if (_graph && !_graph->states.empty()) {
    _current = Begin(_graph->states.begin()->first, 0);
    Enter(_current);
  }
}

bool Animator::HasState(std::string_view state) const {
  return _graph && _graph->states.Find(WithoutLayer(state));
}

std::shared_ptr<const Animator::Behaviours> Animator::BehavioursOf(const AnimationState& state) {
  // The clones are made on the first visit and kept under the state's address, so a behaviour
  // keeps its data when the state is entered again, until Rebind.
  auto& own = _behaviours[&state];
  if (own) return own;
  auto made = std::make_shared<Behaviours>();
  for (const auto& behaviour : state.behaviours) made->push_back(behaviour->Clone());
  return own = std::move(made);
}

Animator::Playing Animator::Begin(std::string_view state, float normalizedTime) {
  // Stands in for a clip that is found nowhere, so that clip is not null wherever state is set.
  static const AnimationClip missing;
  Playing playing;
  if (!_graph) return playing;
  for (const auto& [name, candidate] : _graph->states) {
    if (name != WithoutLayer(state)) continue;
    playing.name = &name;
    playing.state = &candidate;
    playing.clip = _overrides ? _overrides->Find(candidate.clip) : nullptr;
    if (!playing.clip) playing.clip = _graph->clips.Find(candidate.clip);
    if (!playing.clip) playing.clip = &missing;
    playing.normalizedTime = normalizedTime;
    playing.behaviours = BehavioursOf(candidate);
    return playing;
  }
  Log::Warning("The animator of " + Object().Name() + " has no state " + std::string(state));
  return playing;
}

void Animator::Enter(Playing& playing) {
  // This copy keeps the behaviours alive if OnEnter switches the state or rebinds, and shows
  // afterwards that it did.
  auto behaviours = playing.behaviours;
  for (const auto& behaviour : *behaviours) {
    Guarded(Object().Name(), [&] { behaviour->OnEnter(*this); });
    if (playing.behaviours != behaviours) return;  // it switched the state
  }
  _entered.Notify(std::string(*playing.name));
}

void Animator::Exit(Playing& playing) {
  if (!playing.state) return;
  // The slot is emptied before the call-backs run, so a Play from within OnExit finds nothing
  // there to exit a second time.
  Playing left = std::move(playing);
  playing = Playing();
  for (const auto& behaviour : *left.behaviours) {
    Guarded(Object().Name(), [&] { behaviour->OnExit(*this); });
  }
  _exited.Notify(*left.name);
}

void Animator::Play(std::string_view state, float normalizedTime) {
  // Looked up before anything is left, so an unknown state doesn't disturb what plays.
  Playing started = Begin(state, normalizedTime);
  if (!started.state) return;
  Exit(_next);
  Exit(_current);
  _current = std::move(started);
  _isChanged = true;
  Enter(_current);
}

void Animator::CrossFade(std::string_view state, float seconds) {
  if (seconds <= 0 || !_current.state) return Play(state);
  Playing started = Begin(state, 0);
  if (!started.state) return;
  // A new fade during a blend drops the former target; the current state stays and the blend time
  // starts over.
  Exit(_next);
  _next = std::move(started);
  _blendLeft = seconds;
  Enter(_next);
}

void Animator::FinishBlend() {
  // The target was already entered when the fade began, so only the old state is exited here.
  // Emptying the next slot first makes IsBlending false for those call-backs.
  Playing reached = std::move(_next);
  _next = Playing();
  Exit(_current);
  _current = std::move(reached);
  _isChanged = true;
}

void Animator::SetFloat(std::string_view parameter, float value) {
  float* held = _parameters.Find(parameter);
  if (!held) {
    Log::Warning("The animator of " + Object().Name() + " has no parameter " +
                 std::string(parameter));
  } else if (*held != value) {
    *held = value;
    _isChanged = true;
  }
}

void Animator::SetTrigger(std::string_view parameter) {
  SetFloat(parameter, 1);
  if (std::ranges::find(_triggers, parameter) == _triggers.end()) {
    _triggers.emplace_back(parameter);
  }
}

void Animator::UseUpTriggers(const AnimationTransition& transition) {
  for (const AnimationCondition& condition : transition.conditions) {
    // A condition may also name a plain bool; only those set through SetTrigger are put back to 0.
    if (std::ranges::find(_triggers, condition.parameter) != _triggers.end()) {
      ResetTrigger(condition.parameter);
    }
  }
}

float Animator::GetFloat(std::string_view parameter) const {
  const float* held = _parameters.Find(parameter);
  return held ? *held : 0;
}

Animator::StateInfo Animator::InfoOf(const Playing& playing) const {
  if (!playing.state) return {};
  // A clip of 2 seconds at speed 0.5 lasts 4. The sign doesn't matter for the length, and speed 0
  // must not divide.
  float speed = std::abs(playing.state->speed);
  return {*playing.name, speed > 0 ? playing.clip->length / speed : playing.clip->length,
          playing.normalizedTime};
}

Animator::StateInfo Animator::Current() const {
  return InfoOf(_current);
}
Animator::StateInfo Animator::Next() const {
  return InfoOf(_next);
}

void Animator::OnUpdate() {
  if (!_current.state) return;
  float seconds = _clock->DeltaTime();
  Advance(_current, seconds);
  if (IsBlending()) {
    Advance(_next, seconds);
    _blendLeft -= seconds * _speed;
    // Asked again, because a call-back in Advance may have called Play and so ended the blend.
    if (IsBlending() && _blendLeft <= 0) FinishBlend();
    return;
  }
  const AnimationTransition* transition = FindTransition();
  // Cleared before the switch, since Play and parameters set in OnEnter may set it again for the
  // next update.
  _isChanged = false;
  if (!transition) return;
  UseUpTriggers(*transition);
  CrossFade(transition->to, transition->fadeSeconds);
}

void Animator::Advance(Playing& playing, float seconds) {
  if (!playing.state) return;
  const AnimationState* state = playing.state;
  const AnimationClip& clip = *playing.clip;
  float before = playing.normalizedTime;
  // What has no length has played once after its first update.
  float after = clip.length > 0 ? before + seconds * _speed * state->speed / clip.length
                                : std::max(before, 1.0f);
  // Also tells events at the very place where it begins.
  if (!std::exchange(playing.hasBegun, true)) before = std::nextafter(before, -1.0f);
  playing.normalizedTime = after;
  if (playing.behaviours->empty() && clip.events.empty()) return;

  // A call-back may exchange the graph or the overrides. Without these copies, state, clip and its
  // events could be destroyed during the loops below.
  auto graph = _graph;  // what plays lasts as long as these
  auto overrides = _overrides;
  int bindings = _bindings;
  // Comparing the state alone is not enough: a rebind may put the very same state back into the
  // slot.
  auto hasSwitched = [&] { return playing.state != state || _bindings != bindings; };
  auto behaviours = playing.behaviours;
  for (const auto& behaviour : *behaviours) {
    Guarded(Object().Name(), [&] { behaviour->OnUpdate(*this, seconds); });
    if (hasSwitched()) return;
  }
  for (const AnimationClip::Event& event : clip.events) {
    float at = clip.length > 0 ? event.time / clip.length : 0;
    // With a length of 2 and an event at 0.5 seconds, at is 0.25. Going from 1.2 to 1.3, the round
    // is floor(0.95) + 1 = 1, and 1.25 lies within 1.3, so it is told. An event exactly at before
    // gives the following round and is not told twice.
    float round = std::floor(before - at) + 1;  // the next time that the event comes up
    if (round < 0 || (round > 0 && !clip.loops)) continue;
    if (at + round <= after) _events.Notify(event.name);
    if (hasSwitched()) return;
  }
}

const AnimationTransition* Animator::FindTransition() const {
  // These go before the state's own transitions, and the check of the name keeps them from
  // restarting the current state.
  for (const AnimationTransition& transition : _graph->fromAnyState) {
    if (_isChanged && *_current.name != transition.to && Holds(transition)) return &transition;
  }
  for (const AnimationTransition& transition : _current.state->transitions) {
    // One with an exit time can come true just by time passing, so it is looked at even when no
    // parameter has changed.
    if ((_isChanged || transition.exitTime >= 0) && Holds(transition)) return &transition;
  }
  return nullptr;
}

bool Animator::Holds(const AnimationTransition& transition) const {
  if (transition.exitTime >= 0 && _current.normalizedTime < transition.exitTime) return false;
  using eMode = AnimationCondition::eMode;
  // Without conditions this is true, so such a transition depends on its exit time alone.
  return std::all_of(transition.conditions.begin(), transition.conditions.end(),
                     [this](const AnimationCondition& condition) {
                       float value = GetFloat(condition.parameter);
                       switch (condition.mode) {
                         case eMode::True:
                           return value != 0;
                         case eMode::False:
                           return value == 0;
                         case eMode::Greater:
                           return value > condition.value;
                         case eMode::Less:
                           return value < condition.value;
                         case eMode::Equals:
                           return value == condition.value;
                         case eMode::NotEqual:
                           return value != condition.value;
                       }
                       return false;
                     });
}

}  // namespace ambervine
