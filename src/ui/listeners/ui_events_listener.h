#pragma once

#include <string>

#include "engine/container/inject.h"
#include "ui/kit/button.h"

namespace ambervine::tutorial {
class ITxtEventService;
class ITutorialsSystem;
}  // namespace ambervine::tutorial

namespace ambervine::ui {

/// Tells the tutorials what the player does on the screens, by the names of their objects.
class UIEventsListener final : public IButtonEventsListener {
 public:
  void OnMenuOpen(const std::string& name);
  void OnMenuClosed(const std::string& name);
  void OnButtonClicked(const std::string& name) override;

 private:
  Inject<tutorial::ITxtEventService> _txtEvents;
  Inject<tutorial::ITutorialsSystem> _tutorials;
};

}  // namespace ambervine::ui
