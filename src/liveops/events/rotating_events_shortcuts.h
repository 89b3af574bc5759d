#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::liveops {

class IRotatingEventsSystem;
class RotatingEventsUseCases;

/// The developers' panel "Festival": how far it is, and points for nothing.
class RotatingEventsShortcuts final : public DeveloperPanel {
 public:
  RotatingEventsShortcuts() : DeveloperPanel("Festival") {}

  int pointsToAdd = 50;  // by one click
  void AddBaseEventPoints() const;

 private:
  void Draw() override;

  Inject<IRotatingEventsSystem> _events;
  Inject<RotatingEventsUseCases> _useCases;
};

}  // namespace ambervine::liveops
