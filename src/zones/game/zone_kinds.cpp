#include "zones/game/zone_kinds.h"

#include "engine/base/log.h"
#include "shell/data/game_static_model.h"

namespace ambervine::zones {

/// Kinds whose domain isn't installed are as plain as they can be.
ZoneKinds::ZoneKinds() {
  for (const char* plain :
       {"default", "CounterDesk", "Table", "Suppliers", "Warehouse", "ConverterParent", "Garden2",
        "Plot2", "FishingPlot", "WaterTank", "Parking"}) {
    Add<AmbervineZoneController, AmbervineZoneModel>(plain);
  }
  for (const char* staffed :
       {"Counter", "ClientsHall", "Oven", "Converter", "Patch", "FishingPatch"}) {
    Add<EmployeeZoneController, EmployeeZoneModel>(staffed);
  }
  Add<WorkstationZoneController, WorkstationZoneModel>("Workstation");
}

const ZoneKinds::Kind& ZoneKinds::Find(const std::string& controllerType, const char* what) const {
  if (const Kind* kind = _kinds.Find(controllerType)) return *kind;
  Log::Error("Unhandled controllerType = " + controllerType + ", using default " + what);
  return *_kinds.Find("default");
}

std::unique_ptr<ZoneModel> AmbervineZoneModelFactory::Create(const std::string& id,
                                                             const std::string& templateId) {
  const AmbervineZoneStaticModel* data = _gameStaticModel->zones.Get(templateId);
  if (!data) {
    Log::Error("Static model not found for id:" + id + " and templateId:" + templateId);
    return nullptr;
  }
  return _kinds->Find(data->controllerType, "model").makeModel(id, *data);
}

std::unique_ptr<ZoneController> AmbervineZoneControllerFactory::Create(
    std::unique_ptr<ZoneModel> model) {
  const auto& data = static_cast<const AmbervineZoneModel&>(*model).StaticModel;
  return _kinds->Find(data.controllerType, "controller")
      .makeController(_container, std::move(model));
}

}  // namespace ambervine::zones
