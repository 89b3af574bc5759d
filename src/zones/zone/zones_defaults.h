#pragma once

#include <memory>
#include <string>

#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine {
class Container;
}

namespace ambervine::zones {

// Zones for a game that has nothing of its own to add. It says what zones there are, and hears of
// them as an `IZonesEventsListenerProxy`:
//
//     container.Install<ZonesModuleInstaller>();
//     container.Install<ZonesGameDefaultInstaller>();
//     container.Single<Town, IZoneStaticModelsService, IZonesEventsListenerProxy>();

class IZoneStaticModelsService {
 public:
  virtual ~IZoneStaticModelsService() = default;
  /// What all zones of a template have in common, for as long as they live; null for an unknown
  /// one.
  virtual const ZoneStaticModel* FindZoneStaticModel(const std::string& templateId) const = 0;
};

class ZoneModelDefaultFactory final : public IZoneModelFactory {
 public:
  std::unique_ptr<ZoneModel> Create(const std::string& id, const std::string& templateId) override;

 private:
  Inject<IZoneStaticModelsService> _staticModels;
};

class ZoneControllerDefaultFactory final : public IZoneControllerFactory {
 public:
  std::unique_ptr<ZoneController> Create(std::unique_ptr<ZoneModel> model) override {
    return _zones.Create(std::move(model));
  }

 private:
  Factory<ZoneController> _zones;
};

class SlotControllerDefaultFactory final : public ISlotControllerFactory {
 public:
  std::unique_ptr<SlotController> Create(ZoneController& ownerZone, SlotModel model) override {
    return _slots.Create(ownerZone, model);
  }

 private:
  Factory<SlotController> _slots;
};

/// What every game with zones needs.
struct ZonesModuleInstaller {
  void InstallBindings(Container& container) const;
};

/// The rest. Whatever the game binds itself counts instead.
struct ZonesGameDefaultInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::zones
