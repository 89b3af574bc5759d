/*
 * Turns the controllerType in a zone's data into its model and its controller by way of one table
 * of functions. The model is made first, from the row that templateId names; the controller then
 * takes it over, and its kind is found through the static data that the model carries.
 */
#include "zones/game/zone_kinds.h"

#include "engine/base/log.h"

namespace ambervine::zones {

ZoneKinds::ZoneKinds() {
  Add<AmbervineZoneController, AmbervineZoneModel>("default", "ZoneMenu");
  Add<WorkstationZoneController, WorkstationZoneModel>("Workstation");
}

const ZoneKinds::Kind& ZoneKinds::Find(const std::string& controllerType, const char* what) const {
  if (const Kind* kind = _kinds.Find(controllerType)) return *kind;
  Log::Error("Unhandled controllerType = " + controllerType + ", using default " + what);
  // Relies on the constructor, which adds "default" before anyone can ask.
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
  // The cast needs each kind's model to derive from AmbervineZoneModel.
  const auto& data = static_cast<const AmbervineZoneModel&>(*model).StaticModel();
  return _kinds->Find(data.controllerType, "controller")
      .makeController(_container, std::move(model));
}

}  // namespace ambervine::zones
