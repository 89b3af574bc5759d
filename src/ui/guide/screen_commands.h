#pragma once

#include <string>

#include "engine/container/inject.h"
#include "tutorial/script/txt_command_base.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::world {
class ISelectService;
}

namespace ambervine::ui {

class AmbervineUISystem;
class IBlackOverlay;
class IGifPopup;

// What stands over the city. Each takes SHOW or HIDE, in any case.

/// MAINMENU state: with the header.
class MainMenuTxtCommand final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<AmbervineUISystem> _screens;
  std::string _command;
};

/// HEADER state
class HeaderTxtCommand final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<AmbervineUISystem> _screens;
  std::string _state;
};

/// OVERLAY state [duration] [NO_WAIT]: makes the screen black, or shows it again.
class BlackOverlayCommand final : public tutorial::TxtCommandBase {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  Inject<IBlackOverlay> _overlay;
  std::string _command;
  float _duration = 1;
  bool _shouldWait = true;
};

/// GIF SHOW clip: until the player taps.
/// GIF HIDE
class GifCommand final : public tutorial::TxtCommandBase, public tutorial::ITxtEventReceiver {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;
  void OnEvent(const std::string& name) override { _eventReached |= name == TAP_CONTINUE_EVENT; }

 private:
  static constexpr const char* TAP_CONTINUE_EVENT = "tap_continue_event";
  static constexpr const char* BASE_PATH = "Ambervine/Gifs/";
  Routine WaitForTap();
  Routine Hide();

  Inject<IGifPopup> _popup;
  Inject<tutorial::ITxtEventService> _events;
  Inject<world::ISelectService> _selection;
  std::string _state, _content;
  bool _eventReached = false;
};

}  // namespace ambervine::ui
