#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/factory.h"
#include "engine/records/record.h"
#include "engine/routines/routine.h"
#include "tutorial/guide/txt_tutorial_controller.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::kernel {
class UserModel;
}

namespace ambervine {
class Routines;
}

namespace ambervine::world {
class CitySystem;
class IAmbervineCameraGameService;
}  // namespace ambervine::world

namespace ambervine::tutorial {

class DummiesSystem;
class TxtCommandEngine;

/// How much of the city the player sees. The stages go from the first to the last; each counts from
/// when its tutorial runs.
struct TutorialSettings {
  struct TutorialDefinition {
    std::string tutorialID;
    std::string cameraID;  // the camera's bounds
    int cloudStep = 0;
  };
  std::vector<TutorialDefinition> tutorialDefinitions;
};
RECORD(TutorialSettings::TutorialDefinition);
RECORD(TutorialSettings);

/// Hears how the tutorials go.
class ITutorialEventsListener {
 public:
  virtual ~ITutorialEventsListener() = default;
  virtual void OnTutorialStarted(const std::string& /*id*/) {}
  virtual void OnTutorialAutocompleted(const std::string& /*id*/) {}
  virtual void OnTutorialFinished(const std::string& /*id*/) {}
  /// One has finished, and none follows.
  virtual void OnReturnToGameplay() {}
};

/// Builds that never show tutorials say so here.
class ITutorialSettingsRepository {
 public:
  virtual ~ITutorialSettingsRepository() = default;
  virtual bool AreTutorialsDisabled() const { return false; }
};

class TutorialsSystem final : public ITutorialsSystem, public core::IGameService {
 public:
  void Initialize() override;
  /// Ends the script of the one that runs, and what that has set up. It begins anew next time.
  void Dispose() override;

  void Enable() override { _isEnabled = true; }
  TxtTutorialController* ActiveTutorial() const override { return _active; }
  bool IsRunning(const std::string& tutorialId) const override;
  bool HasBegun(const std::string& tutorialId) const override;
  bool IsPromised(const std::string& zoneId) const override;
  using ITutorialsSystem::TryStartTutorial;
  bool TryStartTutorial(const std::string& tutorialId) override;
  void TryStartTutorialSoon(const std::string& tutorialId) override;
  bool TryStartAnyTutorial() override;
  void TryStartAnyTutorialSoon() override;
  void CompleteActiveTutorial() override;
  void UpdateTutorialVisuals() override;
  std::string GetCurrentCameraId() const override;

 private:
  /// Those whose purpose the player has reached without them.
  void CompleteWhatIsDone();
  Routine StartNextFrame(std::string tutorialId);
  Routine StartAnyNextFrame();
  const TutorialSettings::TutorialDefinition* GetCurrentDefinition() const;
  void SetActive(TxtTutorialController* tutorial);

  Inject<Container> _container;
  Inject<ITutorialProgressService> _progress;
  Inject<ITutorialSettingsRepository> _settings;
  Inject<TutorialSettings> _stages;
  Inject<TxtCommandEngine> _engine;
  Inject<ITutorialsFlagsService> _flags;
  Inject<DummiesSystem> _actors;
  Inject<world::IAmbervineCameraGameService> _camera;
  Inject<world::CitySystem> _city;
  Inject<Routines> _routines;
  Inject<kernel::UserModel> _user{Need::Optional};
  Listeners<ITutorialEventsListener> _listeners;
  Factory<TxtTutorialController> _factory;
  Table<std::string, std::unique_ptr<TxtTutorialController>> _tutorials;
  TxtTutorialController* _active = nullptr;
  bool _isEnabled = false;
};

}  // namespace ambervine::tutorial
