/*
 * Lets tests run zones in a real engine without real views or game data. The fixture registers
 * itself in the engine's container as both the source of static zone data and the receiver of
 * build events. Events and view calls are appended as words to strings, so a test acts on a zone
 * and then compares text, which checks the order of calls as well as their number.
 */
#pragma once

#include <string>

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/zone_timed_jobs_sub_controller.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_defaults.h"

namespace ambervine::zones {

struct FakeSlotView final : Referable, ISlotView {
  int type = 0;
  Ref<ISlotView> dependency;
  int Type() const override { return type; }
  Ref<ISlotView> SlotDependency() const override { return dependency; }
};

/// Writes down what it is asked to show.
struct FakeZoneView final : Referable, IZoneView {
  // Each word ends with a space, so ShowLevel(2) followed by Show() leaves "level 2 show ".
  std::string shown;
  std::vector<Ref<ISlotView>> slots;
  Ref<IZoneView> parent;
  const std::vector<Ref<ISlotView>>& Slots() const override { return slots; }
  Ref<IZoneView> ParentZoneView() const override { return parent; }
  void ShowLevel(int level) override { shown += "level " + std::to_string(level) + " "; }
  void ShowBuilding() override { shown += "building "; }
  void Show() override { shown += "show "; }
  void Hide() override { shown += "hide "; }
  void OnUseStarted() override { shown += "used "; }
  void OnUseFinished() override { shown += "free "; }
};

/// A city of plain zones, whose data a test sets.
class ZoneFixture : public testing::Test,
                    public IZoneStaticModelsService,
                    public IZonesEventsListenerProxy {
 protected:
  ZoneFixture() {
    Container& services = engine.Services();
    services.Install<ZonesModuleInstaller>();
    services.Install<ZonesGameDefaultInstaller>();
    // Bound before the Get calls below, so the fixture is already registered when the systems are
    // resolved.
    services.Instance<IZoneStaticModelsService, IZonesEventsListenerProxy>(*this);
    zones = &services.Get<ZonesSystem>();
    jobs = &services.Get<ITimedJobsSystem>();
    data.id = "TABLE";
    data.maxLevel = 3;
  }
  const ZoneStaticModel* FindZoneStaticModel(const std::string& templateId) const override {
    // Hands out the address of the fixture's own data, so later edits to it show through a pointer
    // obtained earlier. Other ids give null.
    return templateId == data.id ? &data : nullptr;
  }
  void OnZoneBuildStarted(ZoneController&) override { events += "started "; }
  void OnZoneBuildFinished(ZoneController&) override { events += "finished "; }
  void OnZoneBuildCompleted(ZoneController&) override { events += "completed "; }

  ZoneController& Add(const std::string& id, int level = 0) {
    // The template id is fixed, so a test that changes data.id makes the lookup for "TABLE" return
    // null.
    ZoneController& zone = *zones->Create(id, "TABLE");
    // Written straight into the model once Create has returned, with no check against maxLevel.
    zone.Model().level = level;
    return zone;
  }
  // Empties the string while returning it, so the next check sees only what was added since.
  std::string Take(std::string& text) { return std::exchange(text, ""); }

  // Declared before engine, so it is constructed earlier and destroyed later.
  LogCapture log;
  Engine engine;
  ZoneStaticModel data;
  std::string events;
  // Points to an object obtained from engine's container; the fixture doesn't delete it.
  ZonesSystem* zones;
  ITimedJobsSystem* jobs;
};

}  // namespace ambervine::zones
