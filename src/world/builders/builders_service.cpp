/*
 * Keeps a crew of builders in step with a count from the user's resources and shows each one as a
 * team of workers on a zone's builder slots. StartService subscribes to the count, from which
 * GrowTo adds builders, and then assigns one to each zone that is already building. A builder is
 * idle exactly while its workingZone is empty: PutToWork fills it, ReleaseFromZone clears it, and
 * both tell the header.
 */
#include "world/builders/builders_service.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scenery/person_figure.h"
#include "engine/scenery/varied_look.h"
#include "kernel/user/user_model.h"
#include "world/city/city_system.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/slots/slot_view.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::world {

// What is seen of a builder

void BuilderView::Build(SceneObject& root) {
  auto& view = root.Add<BuilderView>();
  for (int i = 0; i < WORKERS; ++i) {
    view._workers.push_back(root.AddChild("Worker").Add<PersonFigure>());
  }
  view.Hide();
}

void BuilderView::SetType(eBuilderType type) {
  // Indexed by the enum's value, so the order must match eBuilderType and a new type needs an
  // entry here.
  constexpr const char* kBodies[] = {"builder_red", "builder_blue", "builder_green",
                                     "builder_brown"};
  const int number = static_cast<int>(type);
  // The seed is raised before each use: RED takes 1 to 3, BLUE 11 to 13. With fewer than ten
  // workers no two types share a seed.
  int seed = 10 * number;
  for (auto& worker : _workers) {
    worker->look = MakeVariedLook(_artist->Data(), kBodies[number], ++seed);
  }
}

void BuilderView::ShowOnSlots(zones::ZoneController& zone) {
  zone.Slots->RefreshSlots();
  auto slots = zone.Slots->FindSlots([](const zones::SlotController& slot) {
    return slot.IsFree() && slot.Type() == static_cast<int>(zones::eSlotType::BUILDER);
  });
  // Pairs free slots with workers in order. With two free slots the third worker isn't touched and
  // stays hidden if it was.
  for (std::size_t i = 0; i < std::min(slots.size(), _workers.size()); ++i) {
    const Ref<zones::ISlotView>& place = slots[i]->View();
    SceneObject& worker = _workers[i]->Object();
    worker.SetWorld({place->Position(), place->Rotation()});
    auto* view = dynamic_cast<zones::SlotView*>(place.Get());
    if (view) _workers[i]->animation = view->animationName;
    worker.SetActive(true);
  }
}

void BuilderView::Hide() {
  for (auto& worker : _workers) worker->Object().SetActive(false);
}

// The crew

void BuildersService::Dispose() {
  // Ends first, so that no change of the count can add a builder while the crew is being taken
  // down.
  _reactiveSubscription.End();
  for (const Builder& builder : _builders) _views.Despawn(builder.view);
  _builders.clear();
}

int BuildersService::MaxBuilders() const {
  // In an event city the limit is the present crew, so HasMaxBuilders holds there whatever its
  // size.
  return _city->IsEvent() ? TotalBuildersCount() : MAX_BUILDERS;
}

int BuildersService::IdleBuildersCount() const {
  return static_cast<int>(std::ranges::count(_builders, "", &Builder::workingZone));
}

void BuildersService::StartService() {
  auto* amount = _user->resources.Find(_city->IsEvent() ? "builder_event" : "builder");
  if (amount) _reactiveSubscription = amount->Subscribe([this](int value) { GrowTo(value); });
  for (const zones::ZoneController* zone : _zones->All()) {
    if (zone->Build->IsBuilding() && !PutToWork(zone->Model().id)) {
      Log::Error(
          "#BUILDERS# This should never happen. Couldn't find enough idle builders when loading "
          "the game.");
    }
  }
}

void BuildersService::GrowTo(int amount) {
  // Only ever grows: a lower amount removes nobody. With two builders and an amount of 6 it adds
  // GREEN and BROWN, then stops at MAX_BUILDERS, which also keeps the cast below within the enum.
  while (TotalBuildersCount() < std::min(amount, MAX_BUILDERS)) {
    Ref<BuilderView> view = _views.Spawn();
    view->SetType(static_cast<eBuilderType>(TotalBuildersCount()));
    _builders.push_back({view, ""});
    _header->OnBuildersChanged();
  }
}

bool BuildersService::PutToWork(const std::string& zoneId) {
  auto idle = std::ranges::find(_builders, "", &Builder::workingZone);
  if (idle == _builders.end()) return false;
  idle->workingZone = zoneId;
  // The builder counts as busy even if the zone isn't found; only its workers stay unplaced.
  if (zones::ZoneController* zone = _zones->Find(zoneId)) idle->view->ShowOnSlots(*zone);
  _header->OnBuildersChanged();
  return true;
}

bool BuildersService::ReleaseFromZone(const std::string& zoneId) {
  auto busy = std::ranges::find(_builders, zoneId, &Builder::workingZone);
  // An empty id would match an idle builder, so it is refused.
  if (zoneId.empty() || busy == _builders.end()) return false;
  busy->workingZone.clear();
  if (busy->view) busy->view->Hide();
  _header->OnBuildersChanged();
  return true;
}

}  // namespace ambervine::world
