#pragma once

#include <functional>
#include <vector>

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/zones/menu/motion.h"
#include "ui/zones/menu/zone_menu.h"
#include "ui/zones/models/zone_attributes_ui_models_service.h"

namespace ambervine::ui {

class ParticleEffectsService;
class Style;

/// Chooses what the level panel of the zone menu shows, and plays what lies between: a new level
/// that opens, and the button that comes once nothing is missing any more.
class LevelSteps {
 public:
  explicit LevelSteps(ZoneMenu& menu) : _menu(menu) {}

  std::function<void()> onInaugurationStarted;  // the new level has to begin
  std::function<void()> onInaugurationFinished;

  /// Answers false when a first level was opened, which takes no time: the model is old then.
  bool Refresh(const ZoneExpandUIModel& model, float seconds);
  /// The menu hides, or turns to another zone: whatever plays is over at once.
  void End();

 private:
  eZoneInfoState Choose(const ZoneExpandUIModel& model) const;
  void Inaugurate(const ZoneExpandUIModel& model);
  void SendLevel(int level);
  /// From the line's change to its value, and to wherever else the menu shows the figure.
  void SendGain(AttributeLine& line, const AttributeUIModel& gain);
  void FinishInauguration();
  void BringButton(float missingBar);
  void Stop();

  ZoneMenu& _menu;
  Inject<ParticleEffectsService> _effects;
  Inject<Style> _style;
  Inject<Tweens> _tweens;
  eZoneInfoState _state = eZoneInfoState::IDLE;
  bool _isFresh = true;  // nothing was shown yet
  Tween _play;
  std::vector<Tween> _flights;  // of what the level brings
  RisingBar _bar;
};

}  // namespace ambervine::ui
