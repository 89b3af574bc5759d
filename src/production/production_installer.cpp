/*
 * Registers the production domain with the container: services, their roles in the game loop and
 * in saving, settings, fallback ports, and the kinds of zones and people. Services are bound by
 * type and find one another through their Inject members, while settings are loaded during
 * installation itself. The kinds go last, into registries that other domains have already put in
 * the container. A new zone or employee here needs its controller and model paired in one of the
 * two helper functions.
 */
#include "production/production_installer.h"

#include "engine/assets/content.h"
#include "engine/container/container.h"
#include "people/game/people_kinds.h"
#include "production/converters/continuous_behaviour.h"
#include "production/converters/converter_events.h"
#include "production/converters/converter_parent_zone.h"
#include "production/converters/converter_speed.h"
#include "production/converters/converter_view.h"
#include "production/converters/converter_zone_controller.h"
#include "production/converters/converters_service.h"
#include "production/converters/toggle_ui_service.h"
#include "production/delivery/delivery_system.h"
#include "production/garden/crop_events.h"
#include "production/garden/farmer_controller.h"
#include "production/garden/fishing_patch.h"
#include "production/garden/garden_bonuses.h"
#include "production/garden/manual_tools.h"
#include "production/garden/plot_visuals.h"
#include "production/inventory/item_inventory_system.h"
#include "production/oven/oven_cook.h"
#include "production/oven/oven_offers.h"
#include "production/oven/oven_services.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "production/products/products_repository.h"
#include "production/products/products_service.h"
#include "production/products/unlocking_analytics.h"
#include "production/water/water_system.h"
#include "production/water/water_tank_zone.h"
#include "production/workers/converter_worker_controller.h"
#include "zones/game/zone_kinds.h"

namespace ambervine::production {

namespace {

// Each entry pairs a controller with the model it works on, and some add a view. The first string
// names the kind; a second one, where given, names its menu. Plot2 and FishingPlot go without a
// menu.
void AddKindsOfZones(zones::ZoneKinds& kinds) {
  kinds.Add<ConverterParentZoneController, zones::AmbervineZoneModel>("ConverterParent",
                                                                      "BuildMenu");
  kinds.Add<ConverterZoneController, ConverterZoneModel, ConverterZoneView>("Converter",
                                                                            "ZoneMenu");
  // OvenModel() does an unchecked static_cast of the zone's model to OvenZoneModel, so this
  // pairing must stay as it is. Another model type here would compile there and be read wrongly at
  // run time.
  kinds.Add<OvenZoneController, OvenZoneModel>("Oven", "OvenMenu");
  kinds.Add<WaterTankZoneController, zones::AmbervineZoneModel, WaterTankZoneView>("WaterTank",
                                                                                   "ZoneMenu");
  kinds.Add<GardenZoneController, zones::AmbervineZoneModel>("Garden2", "BuildMenu");
  kinds.Add<PatchZoneController, PatchZoneModel, GardenPatchZoneView>("Patch", "CropsMenu");
  kinds.Add<PlotZoneController, PlotZoneModel, PlotZoneView>("Plot2");
  // The fishing kinds have controllers of their own but share the models of the garden:
  // PatchZoneModel serves Patch and FishingPatch, PlotZoneModel serves Plot2 and FishingPlot. A
  // change to either model reaches both.
  kinds.Add<FishingPatchZoneController, PatchZoneModel, FishingPatchZoneView>("FishingPatch",
                                                                              "CropsMenu");
  kinds.Add<FishingPlotZoneController, PlotZoneModel, PlotZoneView>("FishingPlot");
}

void AddKindsOfPeople(people::PeopleKinds& kinds) {
  using people::eAmbervinePeopleType;
  kinds.Add<ConverterWorkerController, ConverterWorkerModel>(
      eAmbervinePeopleType::CONVERTER_WORKER);
  // The cook needs no model of its own and uses the general EmployeeModel. What concerns the oven,
  // such as WorkerId and HasOperator, is kept in the zone's model instead.
  kinds.Add<OvenCookController, people::EmployeeModel>(eAmbervinePeopleType::OVENCOOK);
  kinds.Add<FarmerController, FarmerModel>(eAmbervinePeopleType::FARMER);
  kinds.Add<FisherController, FisherModel>(eAmbervinePeopleType::FISHER);
}

}  // namespace

// Assets, ZoneKinds and PeopleKinds must be in the container before this runs, as they are fetched
// here directly. Of the fallback ports, IOvenCounterService reports a full counter, so finished
// bakery stays in its slot until a real counter is bound.
void ProductionInstaller::InstallBindings(Container& container) const {
  // Products.
  container.Single<ProductsRepository>();
  container.Single<ProductsService, IProductsService>();
  container.Single<ProductsUnlockingAnalytics, IngredientUnlockedCheckUseCases>();

  // The kitchen.
  container.Single<ConverterRepository>();
  // The class is listed again among the types it is bound as, next to its interface. The role
  // below names the class itself, and the same pattern returns for water, delivery and inventory.
  container.Single<ConvertersService, ConvertersService, IConvertersService>();
  container.Role<ConvertersService, core::IGameService>("converters");
  container.Single<ConvertersEventsEmitter>();
  container.Single<ConverterBonusesService>();
  container.Single<ToggleUIService>();

  // The oven.
  container.Single<OvenSystem>();
  // OvenSystem takes two roles because it implements two interfaces: as a game service it is
  // initialized, ticked and disposed, as a save part it writes and reads its slots. Both must
  // refer to the one bound instance, or the slots saved would not be those being baked.
  container.Role<OvenSystem, core::IGameService>("oven");
  container.Role<OvenSystem, core::ISavePart>("ovenSlots");
  // Loaded at once, not on first use, so the assets must be ready at this point.
  container.Keep(LoadContent<OvenSettings>(container.Get<Assets>(), "settings/oven"));
  container.Single<OvenProductCreationService>();
  container.Single<OvenBonusesService>();
  // OvenSystem injects the emitter and the emitter injects OvenSystem, and OvenBonusesService
  // points back to OvenSystem too. With such a circle, none of them should call another from its
  // constructor.
  container.Single<OvenEventsEmitter>();

  // The garden.
  container.Keep(LoadContent<PlotZoneViewSettings>(container.Get<Assets>(), "settings/plots"));
  container.Single<GardenRepository>();
  container.Single<GardenBonusesService>();
  container.Single<GardenPaymentsService>();
  container.Single<CropEventsEmitter>();
  container.Single<GardenUnlockedCheckUseCases>();
  container.Single<ManualToolsUseCases>();

  // Water, deliveries and what staff hold.
  container.Single<WaterSystem, WaterSystem, IWaterController>();
  container.Role<WaterSystem, core::IGameService>("water");
  // Water is the other system here with a part in the save; delivery and item inventory are bound
  // as game services alone.
  container.Role<WaterSystem, core::ISavePart>("waterPersistentData");
  container.Single<WaterDataProvider, IWaterDataProvider>();
  container.Single<DeliverySystem, DeliverySystem, IDeliverySystem>();
  container.Role<DeliverySystem, core::IGameService>("delivery");
  container.Single<ItemInventorySystem, ItemInventorySystem, IItemInventorySystem>();
  container.Role<ItemInventorySystem, core::IGameService>("itemInventory");

  // Until their owners are there.
  container.Defaults<IOvenCounterService, ICropReplaceConfirmService, IDelivererViewsPool>();

  // The helpers take the registries by reference, so the kinds land in the shared objects and not
  // in copies.
  AddKindsOfZones(container.Get<zones::ZoneKinds>());
  AddKindsOfPeople(container.Get<people::PeopleKinds>());
}

}  // namespace ambervine::production
