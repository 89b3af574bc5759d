/*
 * Binds the game's lessons in the container, each as a TutorialComponent under its id. The order
 * of the lines is the order in which they are tried, so where two could start at the same moment
 * the earlier one has the first chance. The ids are more than labels: some lessons name others by
 * them in IsCompleted, and the save keeps them in its list of completed tutorials, so a changed id
 * makes a finished lesson count as new.
 */
#include "tutorial/guide/tutorial_catalogue.h"

#include "engine/container/container.h"
#include "tutorial/guide/first_tutorials.h"
#include "tutorial/guide/later_tutorials.h"

namespace ambervine::tutorial {

namespace {

template <class Component>
void Add(Container& container, const char* id) {
  // TutorialProgressService lists these ids through IdsOf<TutorialComponent>, to fill a save when
  // it holds no list of its own.
  container.Single<Component, TutorialComponent>().WithId(id);
}

}  // namespace

// The lessons at the end of later_tutorials.h, from TutorialBuild1Component on, have no line here
// and are left to the scenes that want them.
void TutorialCatalogueInstaller::InstallBindings(Container& container) const {
  Add<NewTutorialInitial1Component>(container, "NEW_TUT_INITIAL_1");
  Add<NewTutorialInitial2Component>(container, "NEW_TUT_INITIAL_2");
  Add<NewTutorialInitial3Component>(container, "NEW_TUT_INITIAL_3");
  Add<NewTutorialWarehouseComponent>(container, "NEW_TUT_WAREHOUSE");
  Add<NewTutorialGarden1Component>(container, "NEW_TUT_GARDEN_1");
  Add<NewTutorialGarden2Component>(container, "NEW_TUT_GARDEN_2");
  Add<NewTutorialEmployeeComponent>(container, "NEW_TUT_EMPLOYEE");
  Add<NewTutorialEmployeeSupportComponent>(container, "NEW_TUT_EMPLOYEE_SUPPORT");
  // DefaultTutorialEventsListener compares with this id to ask for a review.
  Add<NewTutorialEmployeeSlotsComponent>(container, "NEW_TUT_EMPLOYEE_SLOTS");
  Add<NewTutorialParkingComponent>(container, "NEW_TUT_PARKING");
  Add<NewTutorialInvestigationsComponent>(container, "NEW_TUT_INVESTIGATIONS");
  Add<NewTutorialCucumber1Component>(container, "NEW_TUT_CUCUMBER_1");
  Add<NewTutorialCucumber2Component>(container, "NEW_TUT_CUCUMBER_2");
  Add<NewTutorialFishingFarm1Component>(container, "NEW_TUT_FISHING_FARM_1");
  Add<NewTutorialFishingFarm2Component>(container, "NEW_TUT_FISHING_FARM_2");
  Add<NewTutorialFishingFarm3Component>(container, "NEW_TUT_FISHING_FARM_3");
  Add<NewTutorialSuppliers1Component>(container, "NEW_TUT_SUPPLIERS_1");
  Add<NewTutorialSuppliers2Component>(container, "NEW_TUT_SUPPLIERS_2");
  Add<NewTutorialWater1Component>(container, "NEW_TUT_WATER_1");
  Add<NewTutorialWater2Component>(container, "NEW_TUT_WATER_2");
  Add<NewTutorialWater3Component>(container, "NEW_TUT_WATER_3");
  Add<NewTutorialEnergy1Component>(container, "NEW_TUT_ENERGY_1");
  Add<NewTutorialEnergy2Component>(container, "NEW_TUT_ENERGY_2");
  Add<NewTutorialPreMissionsComponent>(container, "NEW_TUT_PRE_MISSIONS");
  Add<NewTutorialMissionsComponent>(container, "NEW_TUT_MISSIONS");
  Add<NewTutorialVideoPathComponent>(container, "NEW_TUT_VIDEO_PATH");
  Add<NewTutorialContinuousComponent>(container, "NEW_TUT_CONTINUOUS");
  Add<NewTutorialWarehouseFullComponent>(container, "NEW_TUT_WAREHOUSE_FULL");
  Add<NewTutorialAutoRestockComponent>(container, "NEW_TUT_AUTO_RESTOCK");
  Add<NewTutorialSmartStorageComponent>(container, "NEW_TUT_SMART_STORAGE");
  Add<NewTutorialGachasComponent>(container, "NEW_TUT_GACHAS");
  Add<NewTutorialQualityComponent>(container, "NEW_TUT_QUALITY");
}

}  // namespace ambervine::tutorial
