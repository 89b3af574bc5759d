/*
 * Holds the steps by which a game is loaded, begun, shown and ended, each a task that calls the
 * services and then reports that it is complete. The save document is read first, the game system
 * initialized next, and only then are the domains given their parts. Quests, time away and the
 * start of play build on that restored state. Several tasks complete later than DoStart, when a
 * routine, a callback or a tween has finished.
 */
#include "game/system/game_tasks.h"

#include "core/audio/sound_service.h"
#include "economy/economy_ports.h"
#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "economy/research/investigation_controller.h"
#include "economy/research/investigations_system.h"
#include "economy/statistics/statistic_names.h"
#include "engine/audio/audio.h"
#include "engine/base/if_there.h"
#include "engine/base/log.h"
#include "engine/objects/scenes.h"
#include "engine/storage/preferences.h"
#include "engine/texts/culture.h"
#include "engine/tweens/tweens.h"
#include "engine/view/view.h"
#include "game/away/away_game_use_cases.h"
#include "game/save/save_document.h"
#include "game/save/save_services.h"
#include "game/system/game_system.h"
#include "kernel/boot/restart_manager.h"
#include "kernel/bus/events.h"
#include "kernel/server/call_base.h"
#include "kernel/server/error_codes.h"
#include "shell/analytics/game_analytics.h"
#include "shell/clock/time_service.h"
#include "shell/screens/ui_ports.h"
#include "tutorial/guide/first_day.h"
#include "tutorial/tutorial_ports.h"
#include "ui/startup/splash_intro.h"
#include "world/city/city_system.h"
#include "zones/game/zones_events_listener.h"
#include "zones/room/hall.h"
#include "zones/zone/zones_system.h"

namespace ambervine::game {

namespace {
constexpr int kMorning = 800;  // when the player finds the restaurant open
}

void TaskDisableSleepTimeout::DoStart() {
  _view->KeepScreenOn();
  Complete();
}

// The service has to be initialized before it loads. This function doesn't complete the task; the
// outcome reaches it as the listener that it passes in.
void TaskLoadData::DoStart() {
  _saveService->Initialize();
  _saveService->Load(Ref<kernel::ISaveDataEventListener>(this));
}

void TaskInitializeGame::DoStart() {
  // Silent from here on, until something like TaskChangeSoundVolume raises the volume.
  _soundService->SetVolume(0);
  _gameSystem->Initialize();
  Complete();
}

// Completes the task only on success. After a failure it tells the player, waits, and restarts the
// game instead, so the tasks that depend on this one don't go on with half-loaded data.
Routine TaskLoadPersistents::Load() {
  // Carries the message out of the handler, because C++ allows no co_await inside a catch block
  // and the wait below needs one.
  std::string problem;
  try {
    co_await _loadService->LoadPersistentData(
        _saveService->GetPersistentModel<AmbervineGamePersistentModel>());
    Complete();
    co_return;
  } catch (const std::exception& error) {
    problem = error.what();
  }
  // The player reads it, and may try again: the game data may be better then.
  Log::Error("The game can't be loaded: " + problem);
  bool isRetryWanted = false;
  // Subscribed before the error is announced, so that even an immediate answer is heard. The flag
  // is captured by reference and lives as long as this routine.
  auto retry = _messageBus->Subscribe<kernel::LoginRetryEvent>(
      [&isRetryWanted](const kernel::LoginRetryEvent&) { isRetryWanted = true; });
  _messageBus->Notify(kernel::LoginErrorEvent(kernel::CallBase::RESULT_FATAL_ERROR,
                                              kernel::ErrorCodes::ErrorDownloadingGameData));
  // Looks for the player's answer every tenth of a second; a limit of 3 seconds would mean 30
  // rounds. The restart comes either way, the answer only brings it forward.
  for (int tenths = 0; tenths < kSecondsToNextTry * 10 && !isRetryWanted; ++tenths) {
    co_await RealSeconds(0.1);
  }
  _restartManager->Restart();
}

void TaskSetQuestObjectives::DoStart() {
  // The game starts even when this fails; the failure is still reported.
  struct Completion {
    // The destructor runs on a normal return and also while an exception leaves DoStart, so both
    // paths complete the task. In the city of an event it completes without setting anything.
    ~Completion() { task.Complete(); }
    Task& task;
  } completion{*this};
  if (!_citySystem->IsEvent()) SetObjectives();
}

// Writes the present state of the city into the quest statistics, so that quests count what was
// reached earlier. The values are set and not added, so running it again does no harm. The refresh
// comes last, when all values are in.
void TaskSetQuestObjectives::SetObjectives() {
  for (const zones::ZoneController* zone : _zonesSystem->All()) {
    if (!zone->IsBuilt()) continue;
    _updateQuestsService->SetQuestStatisticValue(economy::LevelStatistic(zone->Model().id),
                                                 zone->Model().level);
  }
  _updateQuestsService->SetQuestStatisticValue(
      zones::AmbervineZonesEventsListenerProxy::TABLES_QUEST_PARAMETER,
      static_cast<int>(_zonesSystem->FindBuiltZones<zones::TableZoneController>().size()));
  for (const economy::InvestigationController* research :
       _investigationsSystem->AvailableInvestigations()) {
    if (!research->IsUnlocked()) continue;
    // An id of "sushi" gives "INVESTIGATION_SUSHI_UNLOCKED". The invariant culture keeps the name
    // the same in every language; Turkish rules, for one, would turn the "i" into a dotted
    // capital.
    _updateQuestsService->SetQuestStatisticValue(
        "INVESTIGATION_" + Culture::Invariant().ToUpper(research->Id()) + "_UNLOCKED", 1);
  }
  for (const economy::ImprovementController* improvement : _improvementsSystem->Improvements()) {
    if (improvement->Level() == 0) continue;
    _updateQuestsService->SetQuestStatisticValue(economy::LevelStatistic(improvement->Id()),
                                                 improvement->Level());
  }
  _updateQuestsService->RefreshQuestGroups();
}

void TaskSimulateOffline::DoStart() {
  // Before the restaurant has opened no time away is simulated. Otherwise the task stays open
  // until the simulation calls back.
  if (!_tutorialProgressService->HasRestaurantOpened()) return Complete();
  _time->SetGameTime(kMorning);  // the city is seen while the player is welcomed
  _awayService->SimulateAway(IfThere(this, [this] { Complete(); }));
}

void TaskStartGame::DoStart() {
  _tutorialsSystem->UpdateTutorialVisuals();
  _firstDay->PrepareNewCity();
  // Set here as well, because TaskSimulateOffline sets it only when the restaurant has opened.
  _time->SetGameTime(kMorning);
  _gameSystem->StartGame();
  _analytics->CheckSendDailyEvents();
  // Has to follow StartGame, since SaveSoon ignores requests while the game isn't playing.
  _gameSystem->SaveSoon();  // with what the time away has brought
  Complete();
}

void TaskShowMainMenu::DoStart() {
  _mainMenuService->RefreshHeader();
  _mainMenuService->ShowHeader();
  _mainMenuService->ShowMainMenu();
  // The next start greets the player with it.
  const world::City* city = _city->CurrentLoadedCity();
  if (city) _preferences->SetText(ui::TaskSplashAnimation::kActiveSplashID, city->staticModel.id);
  Complete();
}

void TaskChangeSoundVolume::DoStart() {
  // The fade starts from whatever volume there is at the moment, not from a fixed one.
  Tween fade = _tweens->Change<float>([this] { return _soundService->Volume(); }, volume, duration,
                                      [this](float now) { _soundService->SetVolume(now); });
  fade.SetTarget(this);
  // Without waiting, the following tasks go on while the volume is still changing.
  if (!waitToComplete) return Complete();
  fade.OnComplete([this] { Complete(); });
}

void TaskApplyRadioEffect::DoStart() {
  // A duration of 0 switches to the radio sound at once; TaskRemoveRadioEffect blends back over
  // its own duration.
  _musicMixer->BlendSnapshots({{"Main", 0.0f}, {"Radio", 1.0f}}, 0);
  Complete();
}

void TaskRemoveRadioEffect::DoStart() {
  _musicMixer->BlendSnapshots({{"Main", 1.0f}, {"Radio", 0.0f}}, duration);
  Complete();
}

void TaskPauseGame::DoStart() {
  _gameSystem->Pause();
  Complete();
}

// The game must have ended completely before its scene goes, since the game system is a part of
// that scene. The unloading takes this task's own object along, so nothing that uses the task may
// follow it.
Routine TaskDisposeGame::DisposeGame() {
  co_await _gameSystem->Dispose();
  _scenes->Unload(Object().GetScene().Name());
}

}  // namespace ambervine::game
