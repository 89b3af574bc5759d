/*
 * Declares the one place where quest code announces progress, so that it needn't know the screens,
 * sounds or analytics behind it. The emitter keeps no state of its own: its methods are const and
 * act through the injected services. Calls about single quests lead to refreshes, those about
 * batches also to analytics.
 */
#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::shell {
class IAnalyticsService;
class IAnalyticsSystem;
class GameSounds;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialsSystem;
}
namespace ambervine::ui {
class INewsService;
class IZoneMenus;
}  // namespace ambervine::ui
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::economy {

class IPlayerLevelSystem;
class IUIQuestsEventsListener;
class IUpdateQuestsService;
class OrderedMissionsSystem;
class QuestController;
class ReusableMissionsSystem;

/// What the rest of the game makes of quests that move on. Without a city nobody hears of those
/// that are completed.
class QuestsEventsEmitter final {
 public:
  void OnQuestComplete(const QuestController& quest) const;
  void OnQuestValueChanged(const QuestController& quest) const;
  void OnQuestGoalCompleted(const QuestController& quest) const;
  void OnQuestGroupRefreshed() const;
  // Has to precede OnRewardCooldownStarted for the same batch, because it raises the number which
  // that one reports.
  void OnNewQuestsGenerated() const;
  void OnRewardCooldownStarted() const;

 private:
  // Compares ids, not objects, with the current quests of both mission systems.
  bool IsOnShow(const QuestController& quest) const;
  void ReportBatch(int number, const char* event) const;

  Inject<world::CitySystem> _cities;
  Inject<IUpdateQuestsService> _quests;
  Listeners<IUIQuestsEventsListener> _screen;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<ui::IZoneMenus> _menus;
  Inject<shell::GameSounds> _sounds;
  Inject<ui::INewsService> _news;
  Inject<ReusableMissionsSystem> _missions;
  Inject<OrderedMissionsSystem> _orderedMissions;
  Inject<shell::IAnalyticsSystem> _analyticsSystem;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<IPlayerLevelSystem> _playerLevel;
};

}  // namespace ambervine::economy
