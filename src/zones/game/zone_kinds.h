#pragma once

#include <functional>
#include <memory>
#include <string>
#include <utility>

#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

struct ZoneConstants {
  static constexpr const char* ENERGY_GENERATOR_ID = "S01_ENERGY_GENERATOR";
  static constexpr const char* WAREHOUSE_ID = "S01_WAREHOUSE";
  static constexpr const char* GARDEN = "S01_GARDEN";
  static constexpr const char* SUPPLIERS = "S01_SUPPLIERS";
};

/// What the zones of the game are, by the `controller_type` of their data. The domains add their
/// kinds when they are installed: controller, model, what stands in the scene, and the name of the
/// screen that a tap opens.
///
///     container.Get<ZoneKinds>().Add<TableZoneController, AmbervineZoneModel, TableZoneView>(
///         "Table", "ZoneMenu");
class ZoneKinds {
 public:
  struct Kind {
    std::unique_ptr<ZoneModel> (*makeModel)(std::string id, const AmbervineZoneStaticModel&);
    std::unique_ptr<ZoneController> (*makeController)(Container&, std::unique_ptr<ZoneModel>);
    AmbervineZoneView& (*addView)(SceneObject&);
    std::string screen;  // of a zone that is built; may be empty
  };

  ZoneKinds();

  template <class Controller, class Model, class View = AmbervineZoneView>
  void Add(const std::string& controllerType, std::string screen = {}) {
    Kind kind;
    kind.makeModel = [](std::string id,
                        const AmbervineZoneStaticModel& data) -> std::unique_ptr<ZoneModel> {
      return std::make_unique<Model>(std::move(id), data);
    };
    kind.makeController = [](Container& container,
                             std::unique_ptr<ZoneModel> model) -> std::unique_ptr<ZoneController> {
      return container.Make<Controller>(std::move(model));
    };
    kind.addView = [](SceneObject& object) -> AmbervineZoneView& { return object.Add<View>(); };
    kind.screen = std::move(screen);
    _kinds.insert_or_assign(controllerType, std::move(kind));
  }
  bool Has(const std::string& controllerType) const { return _kinds.contains(controllerType); }
  /// The plain kind, with an error in the log, for an unknown one.
  const Kind& Find(const std::string& controllerType, const char* what) const;

 private:
  Table<std::string, Kind> _kinds;
};

class AmbervineZoneModelFactory final : public IZoneModelFactory {
 public:
  std::unique_ptr<ZoneModel> Create(const std::string& id, const std::string& templateId) override;

 private:
  Inject<kernel::GameTable<AmbervineZoneStaticModel>> _zones{"zones"};
  Inject<ZoneKinds> _kinds;
};

class AmbervineZoneControllerFactory final : public IZoneControllerFactory {
 public:
  AmbervineZoneControllerFactory() : _container(detail::ContainerUnderConstruction()) {}
  std::unique_ptr<ZoneController> Create(std::unique_ptr<ZoneModel> model) override;

 private:
  Container& _container;
  Inject<ZoneKinds> _kinds;
};

}  // namespace ambervine::zones
