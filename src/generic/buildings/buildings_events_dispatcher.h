#pragma once

#include <memory>
#include <string>

#include "engine/base/table.h"
#include "engine/container/container.h"
#include "kernel/bus/message_bus.h"
#include "kernel/data/data_warehouse.h"

namespace ambervine {
class Clock;
}

namespace ambervine::generic {

class Building;
class BuildingSystem;

struct BuildingCreatedEvent : kernel::IMessageBusEvent {
  explicit BuildingCreatedEvent(std::shared_ptr<Building> building)
      : building(std::move(building)) {}
  const std::shared_ptr<Building> building;
};

struct BuildingFinishedEvent : kernel::IMessageBusEvent {
  explicit BuildingFinishedEvent(std::shared_ptr<Building> building)
      : building(std::move(building)) {}
  const std::shared_ptr<Building> building;
};

/// While it is enabled, it looks again and again for new buildings and for constructions that have
/// ended, and tells the bus. It finishes those whose time is over.
class BuildingsEventsDispatcher final : public Initializable, public Tickable {
 public:
  float checkCycle = 1;  // seconds

  void Initialize() override;
  void Tick() override;
  void Enable();
  void Disable() { _isEnabled = false; }
  void CheckForEvents();

 private:
  /// Answers whether it has.
  bool FinishOverdue(const Building& building);

  Inject<kernel::DataWarehouse<Building>> _buildingsWarehouse;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<BuildingSystem> _buildingSystem;
  Inject<Clock> _clock;
  float _timeElapsed = 0;
  bool _isEnabled = false;
  /// Whether each building was under construction at the last check.
  Table<std::string, bool> _buildingsStateHistory;
};

struct DIBuildingsEventsDispatcher {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
