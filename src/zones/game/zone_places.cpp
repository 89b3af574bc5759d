/*
 * Builds the points where people stand, sit and queue in a zone as objects in the scene, and ties
 * them to its view. AddZoneView leads through it: it picks the view by the row's kind, loads the
 * places of the look, lays the city's own values over them and hands the result to AddPlaces. A
 * look can borrow the places of another, with x and z exchanged if need be.
 */
#include "zones/game/zone_places.h"

#include <glm/gtc/quaternion.hpp>

#include "engine/assets/assets.h"
#include "engine/assets/content.h"
#include "engine/objects/scene.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "engine/scenery/model_maker.h"
#include "kernel/data/record_table.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/table_seats.h"
#include "zones/game/zone_kinds.h"
#include "zones/queue/queue_view.h"

namespace ambervine::zones {

RECORD_FIELDS(PlaceRecord, place, turn)
DERIVED_RECORD_FIELDS(SlotRecord, PlaceRecord, type, animation, fades, after, isRemote, remotePoint)
DERIVED_RECORD_FIELDS(SeatRecord, PlaceRecord, waiter, dish)
RECORD_FIELDS(PlacesRecord, like, isSwapped, slots, seats, dirt, queue, job, eye, zoom,
              inauguration, inaugurationPlace, gate, lane, parking)

namespace {

void Swap(std::vector<float>& place) {
  // Missing numbers become 0 first, so {1} turns into {0, 0, 1}.
  place.resize(3);
  std::swap(place[0], place[2]);
}
void SwapIfThere(std::vector<float>& place) {
  // Empty has a meaning of its own here, such as a remote point a metre ahead, and padding would
  // turn it into a real place.
  if (!place.empty()) Swap(place);
}
void Swap(PlaceRecord& record) {
  Swap(record.place);
  // Exchanging the axes mirrors directions too: 0, along z, becomes 90, along x, and 30 becomes
  // 60.
  record.turn = 90 - record.turn;
}
void Swap(PlacesRecord& places) {
  for (SlotRecord& slot : places.slots) {
    Swap(static_cast<PlaceRecord&>(slot));
    SwapIfThere(slot.remotePoint);
  }
  for (PlaceRecord& place : places.queue) Swap(place);
  for (SeatRecord& seat : places.seats) {
    Swap(static_cast<PlaceRecord&>(seat));
    Swap(seat.waiter);
    Swap(seat.dish);
  }
  Swap(places.job);
  for (auto* place : {&places.eye, &places.inaugurationPlace, &places.gate}) SwapIfThere(*place);
  for (auto& corner : places.lane) Swap(corner);
}

// Follows like from look to look, so a chain of them must come to an end. Each swap applies to
// what the looks further down gave, and two in a row cancel out.
PlacesRecord LoadPlaces(Assets& assets, const std::string& look) {
  std::string file = "places/" + look;
  if (!assets.Load<TextAsset>(file)) return {};  // nobody stands there
  auto places = LoadContent<PlacesRecord>(assets, file);
  if (places.like.empty()) return places;
  PlacesRecord other = LoadPlaces(assets, places.like);
  if (places.isSwapped) Swap(other);
  // Of a look that borrows, only dirt is kept; its own slots, seats and the rest are dropped.
  other.dirt = places.dirt;
  return other;
}

SceneObject& AddPlace(SceneObject& parent, const std::string& name, const PlaceRecord& record) {
  return AddPoint(parent, name, record.place, record.turn);
}

SlotView& AddSlot(SceneObject& zone, const SlotRecord& record) {
  SceneObject& object = AddPlace(zone, std::string(NameOf(record.type)), record);
  auto& slot = object.Add<SlotView>(record.type);
  slot.hasAnimationAssociated = !record.animation.empty();
  slot.animationName = slot.hasAnimationAssociated ? record.animation : "Idle";
  slot.crossfadeAnimation = record.fades;
  slot.isRemote = record.isRemote;
  if (!record.isRemote) return slot;
  slot.remotePoint = AddPoint(zone, object.Name() + "_RemotePoint", record.remotePoint);
  if (record.remotePoint.empty()) {
    // Ahead by the slot's own turn: a slot turned by 90 gets its point a metre along the zone's x,
    // not its z.
    slot.remotePoint->SetPosition(object.World().Apply(Vector3(0, 0, 1)));
  }
  return slot;
}

void AddSeat(SceneObject& zone, SceneObject& seats, const SeatRecord& record, eDirtViewType dirt) {
  auto& seat = AddPlace(seats, "Seat", record).Add<TableSeatSlotView>();
  seat.animationName = "anim_sit_basic";
  seat.hasAnimationAssociated = true;
  seat.WaiterAttendingAnimation = "speak_01";
  seat.CleaningAnimationID = "clean";
  // Points of the zone, not of the seat, which is turned.
  seat.WaiterTransform = AddPlace(zone, "Waiter", record.waiter);
  seat.CleaningAnimationPosition = seat.WaiterTransform;
  seat.remotePoint = seat.WaiterTransform;  // where the client gets up
  seat.DirtPosition = AddPoint(zone, "Dish", record.dish);
  seat.StorageVisualParent = seat.DirtPosition;
  seat.DirtType = dirt;
  std::vector<float> overHead = record.place;
  // Filled up to three numbers so that there is a height to raise; {2, 0, 3} gives {2, 1.9, 3}.
  overHead.resize(3);
  overHead[1] += 1.9f;
  seat.ClientJobBindingPoint = AddPoint(zone, "Job", overHead);
}

}  // namespace

SceneObject& AddPoint(SceneObject& parent, const std::string& name, const std::vector<float>& place,
                      float turn) {
  SceneObject& point = parent.AddChild(name);
  // The turn is in degrees about the vertical axis, and place and turn are both relative to the
  // parent.
  point.SetLocal({.position = ToVector(place),
                  .rotation = glm::angleAxis(glm::radians(turn), Vector3(0, 1, 0))});
  return point;
}

SceneObject& AddSeats(SceneObject& zone, const PlacesRecord& places) {
  SceneObject& parent = zone.AddChild("Seats");
  for (const SeatRecord& record : places.seats) AddSeat(zone, parent, record, places.dirt);
  return parent;
}

void AddPlaces(SceneObject& zone, AmbervineZoneView& view, const PlacesRecord& places) {
  view.timedJobPoint = view.alertsPivot = AddPoint(zone, "TimedJob", places.job);
  std::vector<Ref<SlotView>> slots;
  for (const SlotRecord& record : places.slots) {
    SlotView& slot = AddSlot(zone, record);
    // The slot itself isn't in the list yet, so only an earlier one can be named: the third slot
    // accepts 0 or 1, while -1, or 2 and more, leaves it without a dependency.
    if (record.after >= 0 && record.after < std::ssize(slots)) {
      slot.slotDependency = slots[static_cast<std::size_t>(record.after)];
    }
    slots.emplace_back(slot);
  }
  if (!places.eye.empty()) {
    AddPoint(zone, "ZoomPoint", places.eye).Add<ZoomPoint>().zoom = places.zoom;
  }
  view.inaugurationFxType = places.inauguration;
  if (!places.inaugurationPlace.empty()) {
    view.inaugurationFXPivot = AddPoint(zone, "Inauguration", places.inaugurationPlace);
  }
  if (!places.queue.empty()) {
    SceneObject& queue = zone.AddChild("Queue");
    for (const PlaceRecord& record : places.queue) AddPlace(queue, "Place", record);
    view.queueView = queue.Add<QueueView>();
    view.hasQueue = view.queueShouldStartOpen = true;
  }
  view.TakePlaces(places);
}

AmbervineZoneView& AddZoneView(SceneObject& zone, const std::string& templateId,
                               const std::string& look, const Value& ownPlaces) {
  Container& services = zone.GetScene().Services();
  auto& rows = services.Get<kernel::GameTable<AmbervineZoneStaticModel>>("zones");
  const AmbervineZoneStaticModel* data = rows.Get(templateId);
  // A templateId without a row gets the default view, and as "default" is a known kind, Find logs
  // nothing.
  const auto& kind =
      services.Get<ZoneKinds>().Find(data ? data->controllerType : "default", "view");
  AmbervineZoneView& view = kind.addView(zone);
  view.templateId = templateId;
  view.templateFolder = "looks";
  view.templatePrefix = look + "_";
  PlacesRecord places = LoadPlaces(services.Get<Assets>(), look);
  // After like and isSwapped are settled, so what the city gives is in the zone's own axes and
  // isn't swapped.
  FillFromValue(ownPlaces, places);
  AddPlaces(zone, view, places);
  return view;
}

}  // namespace ambervine::zones
