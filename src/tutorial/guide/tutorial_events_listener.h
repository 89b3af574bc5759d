#pragma once

#include <string>

#include "engine/container/inject.h"
#include "tutorial/guide/tutorials_system.h"
#include "tutorial/script/txt_command_engine.h"

namespace ambervine::liveops {
class IReviewSystem;
}

namespace ambervine::shell {
class IAnalyticsService;
class IGameRoot;
}  // namespace ambervine::shell

namespace ambervine::ui {
class IZoneMenus;
}

namespace ambervine::world {
class CameraService;
class ISelectService;
}  // namespace ambervine::world

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::tutorial {

/// What changes in the game when a tutorial begins or ends: the marks over zones, the buttons of
/// the main menu, and what can be touched.
class DefaultTutorialEventsListener final : public ITutorialEventsListener {
 public:
  void OnTutorialStarted(const std::string& id) override;
  void OnTutorialAutocompleted(const std::string& id) override;
  void OnTutorialFinished(const std::string& id) override;
  void OnReturnToGameplay() override;

 private:
  void RefreshWorldIndicators() const;

  Inject<shell::IGameRoot> _game;
  Inject<liveops::IReviewSystem> _reviews;
  Inject<ui::IZoneMenus> _menus;
  Inject<world::CameraService> _camera;
  Inject<world::ISelectService> _selection;
  Inject<zones::IZonesSystem> _zones;
};

/// Reports how far players get in the scripts.
class TxtEngineEventListener final : public ITxtEngineEventListener {
 public:
  void OnCommandCompleted(const TxtCommandBase& command, int step,
                          const std::string& scriptId) override;

 private:
  Inject<shell::IAnalyticsService> _analytics;
};

}  // namespace ambervine::tutorial
