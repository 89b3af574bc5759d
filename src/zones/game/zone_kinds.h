#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::shell {
class AmbervineGameStaticModel;
}

namespace ambervine::zones {

struct ZoneConstants {
  static constexpr const char* ENERGY_GENERATOR_ID = "S01_ENERGY_GENERATOR";
  static constexpr const char* WAREHOUSE_ID = "S01_WAREHOUSE";
  static constexpr const char* GARDEN = "S01_GARDEN";
  static constexpr const char* SUPPLIERS = "S01_SUPPLIERS";
};

/// Which controller and which model a zone has, by the `controller_type` of its data. The domains
/// add their kinds when they are installed:
///
///     container.Get<ZoneKinds>().Add<TableZoneController, AmbervineZoneModel>("Table");
class ZoneKinds {
 public:
  using MakeModel = std::unique_ptr<ZoneModel> (*)(std::string id, const AmbervineZoneStaticModel&);
  using MakeController = std::unique_ptr<ZoneController> (*)(Container&,
                                                             std::unique_ptr<ZoneModel>);
  struct Kind {
    MakeModel makeModel;
    MakeController makeController;
  };

  ZoneKinds();

  template <class Controller, class Model>
  void Add(const std::string& controllerType) {
    _kinds.insert_or_assign(
        controllerType,
        Kind{
            [](std::string id, const AmbervineZoneStaticModel& data) -> std::unique_ptr<ZoneModel> {
              return std::make_unique<Model>(std::move(id), data);
            },
            [](Container& container,
               std::unique_ptr<ZoneModel> model) -> std::unique_ptr<ZoneController> {
              return container.Make<Controller>(std::move(model));
            }});
  }
  /// The plain kind, with an error in the log, for an unknown one.
  const Kind& Find(const std::string& controllerType, const char* what) const;

 private:
  Table<std::string, Kind> _kinds;
};

class AmbervineZoneModelFactory final : public IZoneModelFactory {
 public:
  std::unique_ptr<ZoneModel> Create(const std::string& id, const std::string& templateId) override;

 private:
  Inject<shell::AmbervineGameStaticModel> _gameStaticModel;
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
