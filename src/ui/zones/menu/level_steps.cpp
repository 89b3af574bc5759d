/*
 * Remembers what the level panel showed last and plays the passage to what the model asks for now.
 * Refresh is called with each new model: it chooses the state, stops what was playing if the state
 * changes, fills the menu and then starts the opening or the arrival of the button. One sequence
 * runs at a time in _play, while the particles it sends are kept in _flights so that Stop can
 * finish them. End makes the next Refresh start afresh.
 */
#include "ui/zones/menu/level_steps.h"

#include <utility>

#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "ui/effects/particle_effects_service.h"
#include "ui/kit/style.h"
#include "ui/zones/models/zones_ui_model_service.h"

namespace ambervine::ui {

using enum eZoneInfoState;

namespace {
// Seconds.
constexpr double kBeforeInauguration = 0.3, kBetweenGains = 0.15, kAfterInauguration = 1.3;
constexpr double kBeforeButton = 0.3, kButtonPops = 0.28;
}  // namespace

// IDLE that follows another state becomes TRANSITION_TO_IDLE. It stays so on later refreshes until
// BringButton sets _state to IDLE. A fresh menu skips this and shows the button at once.
eZoneInfoState LevelSteps::Choose(const ZoneExpandUIModel& model) const {
  eZoneInfoState state = StateOf(model);
  bool wasShownOtherwise = !_isFresh && _state != IDLE;
  return state == IDLE && wasShownOtherwise ? TRANSITION_TO_IDLE : state;
}

bool LevelSteps::Refresh(const ZoneExpandUIModel& model, float seconds) {
  if (_state == INAUGURATING && _play.IsActive()) return true;  // it shows what the level brings
  eZoneInfoState chosen = Choose(model);
  // A first level has no old one to grow from, so both callbacks run at once and nothing is played
  // or filled.
  if (chosen == INAUGURATING && model.level < 1) {
    onInaugurationStarted();
    onInaugurationFinished();
    return false;
  }
  bool isNew = _isFresh || chosen != _state;
  // From LOCKED_BY_IMPROVEMENTS the bar goes on rising from where it stands, instead of starting
  // at its new value.
  bool wasCounting = !_isFresh && _state == LOCKED_BY_IMPROVEMENTS;
  if (isNew) Stop();
  _isFresh = false;
  _state = chosen;
  _menu.Fill(model, chosen);
  Bar& bar = _menu.level.progress;
  // Kept before RisingBar lowers the bar to what it shows now. If 1 is the goal and 0.8 is shown,
  // 0.2 is left, which also is the wait in seconds, as a whole bar takes one second.
  float full = bar.value;
  if (chosen == LOCKED_BY_IMPROVEMENTS || chosen == TRANSITION_TO_IDLE) {
    _bar.Show(bar, seconds, isNew && !wasCounting);
  }
  // Under a cover the opening waits: _play stays inactive, so a later Refresh gets here again.
  if (chosen == INAUGURATING && !_menu.IsCovered()) Inaugurate(model);
  if (isNew && chosen == TRANSITION_TO_IDLE) BringButton(full - bar.value);
  return true;
}

void LevelSteps::Inaugurate(const ZoneExpandUIModel& model) {
  LevelPanel& panel = _menu.level;
  // Fill has already shown the new level, so this goes back to the old one until the particles
  // bring the new.
  panel.now.SetLevel(model.level);
  panel.next.SetShown(true);
  _play = _tweens->Sequence().SetTarget(&panel.Object()).OnRealTime();
  _play.Wait(kBeforeInauguration).Call([this, level = model.level + 1] { SendLevel(level); });
  int shown = panel.attributes.Count();
  for (const AttributeUIModel& gain : model.nextLevelAttributes) {
    // The panel lists the gains first and in this order, so the index of a gain is also that of
    // its line.
    int i = static_cast<int>(&gain - model.nextLevelAttributes.data());
    if (i >= shown) break;
    // The gain is copied, since the call runs later, when the model may be gone.
    _play.Call([this, i, gain] { SendGain(_menu.level.attributes[i], gain); }).Wait(kBetweenGains);
  }
  _play.Wait(kAfterInauguration).Call([this] { FinishInauguration(); });
  onInaugurationStarted();
}

void LevelSteps::SendLevel(int level) {
  LevelPanel& panel = _menu.level;
  // Takes the place of the next level as the start, and only then hides it.
  _flights.push_back(_effects->SpawnRankParticles(
      level, panel.next.GetRect({View::kWidth, View::kHeight}).Center(),
      Ref<IParticlesReceiverWidget>(panel.now), [&panel, level] { panel.now.SetLevel(level); }));
  panel.next.SetShown(false);
}

void LevelSteps::SendGain(AttributeLine& line, const AttributeUIModel& gain) {
  auto isOther = [this](const IParticlesAttributeReceiverWidget& receiver) {
    const List<AttributeLine>& lines = _menu.level.attributes;
    for (int i = 0; i < lines.Count(); ++i) {
      if (&receiver == &lines[i]) return false;
    }
    return true;
  };
  for (const auto& receiver :
       _menu.Object().GetAllInChildren<IParticlesAttributeReceiverWidget>()) {
    // Two empty families would be equal, so an attribute without one is matched by its id alone.
    const bool isOfFamily = !gain.Family.empty() && receiver->AttributeFamily() == gain.Family;
    const bool isSame = receiver->AttributeID() == gain.Id || isOfFamily;
    // The line itself always gets its particle. The other lines of the panel never do, even if
    // they are of the same family.
    if (receiver.Get() != &line && !(isSame && isOther(*receiver))) continue;
    _flights.push_back(_effects->SpawnAttributeParticle(
        gain.DiffFormattedValue, _style->ColorOf(gain.ColorKey), gain.Icon,
        line.change.GetRect({View::kWidth, View::kHeight}).Center(),
        Ref<IParticlesReceiverWidget>(*receiver)));
  }
  line.change.Object().SetLocal({.scale = {0, 0, 1}});  // it keeps its room
}

void LevelSteps::FinishInauguration() {
  // Cleared before the callback, so that a Refresh made from there isn't turned away by the check
  // for a running opening.
  _play = {};
  onInaugurationFinished();
}

void LevelSteps::BringButton(float missingBar) {
  SceneObject& button = _menu.level.upgrade.Object();
  button.SetLocal({.scale = {0, 0, 1}});
  _play = _tweens->Sequence().SetTarget(&button).OnRealTime();
  _play.Wait(missingBar)
      .Call([this] { Jump(*_tweens, _menu.level.next); })
      .Wait(kBeforeButton)
      .Append(_tweens->Scale(button, {1, 1, 1}, kButtonPops).SetEase(Ease::OutBack))
      .Call([this] { _state = IDLE; });
}

void LevelSteps::Stop() {
  _play.Kill();
  LevelPanel& panel = _menu.level;
  panel.now.throwsSparks = false;  // nobody looks at it any more
  // Flights are completed, not killed, so that they reach their end. The list is emptied first, so
  // the loop runs over its own copy.
  for (Tween& flight : std::exchange(_flights, {})) flight.Complete();
  panel.now.throwsSparks = true;
  panel.upgrade.Object().SetLocal({});
  panel.now.Object().SetLocal({});
  panel.next.Object().SetLocal({});
  for (int i = 0; i < panel.attributes.Count(); ++i) {
    panel.attributes[i].value.Object().SetLocal({});
    panel.attributes[i].change.Object().SetLocal({});
  }
}

void LevelSteps::End() {
  // Has to be read before Stop, which kills _play. An opening that is cut short still reports its
  // end.
  bool isInaugurating = _state == INAUGURATING && _play.IsActive();
  Stop();
  _isFresh = true;
  if (isInaugurating) FinishInauguration();
}

}  // namespace ambervine::ui
