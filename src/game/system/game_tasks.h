#pragma once

#include "kernel/boot/task.h"
#include "kernel/bus/message_bus.h"
#include "kernel/save/save_service.h"

namespace ambervine {
class Audio;
class Preferences;
class Scenes;
class Tweens;
class View;
}  // namespace ambervine

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::economy {
class IImprovementsSystem;
class IInvestigationsSystem;
class IUpdateQuestsService;
}  // namespace ambervine::economy
namespace ambervine::kernel {
class RestartManager;
}
namespace ambervine::shell {
class IAnalyticsSystem;
class ITimeService;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class FirstDay;
class ITutorialProgressService;
class ITutorialsSystem;
}  // namespace ambervine::tutorial
namespace ambervine::ui {
class IUIMainMenuService;
}
namespace ambervine::world {
class CitySystem;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::game {

class AmbervinePersistentModelLoadService;
class AwayGameUseCases;
class GameSystem;

// The tasks that bring the game's scene to life, in the order in which they run, and those that end
// it.

class TaskDisableSleepTimeout final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<View> _view;
};

/// Reads the save document. A failure leaves that of a new game.
class TaskLoadData final : public kernel::Task, public kernel::ISaveDataEventListener {
 public:
  void DoStart() override;
  void OnSaveDataLoadFinished(const kernel::SaveDocument&) override { Complete(); }
  void OnSaveDataLoadFailed() override { Complete(); }
  void OnSaveDataSaveFinished() override { Complete(); }
  void OnSaveDataSaveFailed() override { Complete(); }

 private:
  Inject<kernel::ISaveService> _saveService;
};

class TaskInitializeGame final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<GameSystem> _gameSystem;
  Inject<core::ISoundService> _soundService;
};

/// Hands the save document to the domains. When that fails, the player is told, and everything
/// starts over after a while or when he asks for it.
class TaskLoadPersistents final : public kernel::Task {
 public:
  static constexpr int kSecondsToNextTry = 10;  // real ones
  void DoStart() override { StartRoutine(Load()); }

 private:
  Routine Load();
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<kernel::RestartManager> _restartManager;
  Inject<kernel::ISaveService> _saveService;
  Inject<AmbervinePersistentModelLoadService> _loadService;
};

/// Tells the quests what has been reached so far.
class TaskSetQuestObjectives final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  void SetObjectives();
  Inject<world::CitySystem> _citySystem;
  Inject<zones::IZonesSystem> _zonesSystem;
  Inject<economy::IUpdateQuestsService> _updateQuestsService;
  Inject<economy::IInvestigationsSystem> _investigationsSystem;
  Inject<economy::IImprovementsSystem> _improvementsSystem;
};

/// Lets the time pass that the player was away. New players skip it.
class TaskSimulateOffline final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<AwayGameUseCases> _awayService;
  Inject<tutorial::ITutorialProgressService> _tutorialProgressService;
  Inject<shell::ITimeService> _time;
};

class TaskStartGame final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<GameSystem> _gameSystem;
  Inject<tutorial::FirstDay> _firstDay;
  Inject<shell::ITimeService> _time;
  Inject<shell::IAnalyticsSystem> _analytics;
  Inject<tutorial::ITutorialsSystem> _tutorialsSystem;
};

class TaskShowMainMenu final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<Preferences> _preferences;
  Inject<ui::IUIMainMenuService> _mainMenuService;
  Inject<world::CitySystem> _city;
};

class TaskChangeSoundVolume final : public kernel::Task {
 public:
  bool waitToComplete = false;
  float volume = 1;    // from 0 to 1
  float duration = 1;  // seconds
  void DoStart() override;

 private:
  Inject<core::ISoundService> _soundService;
  Inject<Tweens> _tweens;
};

/// Lets the music sound as from a small radio.
class TaskApplyRadioEffect final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<Audio> _musicMixer;
};

class TaskRemoveRadioEffect final : public kernel::Task {
 public:
  float duration = 3;  // seconds
  void DoStart() override;

 private:
  Inject<Audio> _musicMixer;
};

class TaskPauseGame final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  Inject<GameSystem> _gameSystem;
};

/// Unloads the scene, and ends with it: whoever enters the game next starts from nothing.
class TaskDisposeGame final : public kernel::Task {
 public:
  void DoStart() override { StartRoutine(DisposeGame()); }

 private:
  Routine DisposeGame();
  Inject<GameSystem> _gameSystem;
  Inject<Scenes> _scenes;
};

}  // namespace ambervine::game
