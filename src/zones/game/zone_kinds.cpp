#include "zones/game/zone_kinds.h"

#include "engine/base/log.h"

namespace ambervine::zones {

/// Kinds whose domain isn't installed are as plain as they can be.
ZoneKinds::ZoneKinds() {
  auto addPlain = [this](const char* controllerType, const char* screen = "") {
    Add<AmbervineZoneController, AmbervineZoneModel>(controllerType, screen);
  };
  auto addStaffed = [this](const char* controllerType, const char* screen) {
    Add<EmployeeZoneController, EmployeeZoneModel>(controllerType, screen);
  };
  addPlain("default", "ZoneMenu");
  addPlain("Suppliers", "SuppliersMenu");
  addPlain("Warehouse", "WarehouseMenu");
  addPlain("ConverterParent");
  addPlain("Garden2");
  addPlain("Plot2");
  addPlain("FishingPlot");
  addPlain("WaterTank", "ZoneMenu");
  addPlain("Parking", "ZoneMenu");
  addStaffed("Oven", "");
  addStaffed("Converter", "ZoneMenu");
  addStaffed("Patch", "CropsMenu");
  addStaffed("FishingPatch", "CropsMenu");
  Add<WorkstationZoneController, WorkstationZoneModel>("Workstation");
}

const ZoneKinds::Kind& ZoneKinds::Find(const std::string& controllerType, const char* what) const {
  if (const Kind* kind = _kinds.Find(controllerType)) return *kind;
  Log::Error("Unhandled controllerType = " + controllerType + ", using default " + what);
  return *_kinds.Find("default");
}

std::unique_ptr<ZoneModel> AmbervineZoneModelFactory::Create(const std::string& id,
                                                             const std::string& templateId) {
  const AmbervineZoneStaticModel* data = _zones->Get(templateId);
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
