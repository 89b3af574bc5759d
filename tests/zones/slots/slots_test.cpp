/*
 * Checks how a zone's slots follow the slots of its view, keep their reservations and depend on
 * one another. Tests reach the slots through the zone, either directly or by a behaviour graph
 * whose actions name the zone and slot ids. A slot's id is its index in the view's list.
 */
#include "engine/behaviour/behaviour.h"
#include "engine/behaviour/behaviour_fields.h"
#include "engine/records/json.h"
#include "zones/slots/slot_view.h"
#include "zones/zone_fixture.h"

namespace ambervine::zones {
namespace {

class Slots : public ZoneFixture {
 protected:
  Slots() {
    view.slots = {&door, &seat, &kitchen};
    door.type = 1;
    // Makes slot 1 depend on slot 0; the usability test and the linked-slot lookup both build on
    // this.
    seat.dependency = &door;
    zone = &Add("A", 1);
    zone->BindView(&view);
  }
  // The views are members of this class and die before the base fixture, so the zones bound to
  // them are disposed of first.
  ~Slots() override { zones->Dispose(); }
  FakeSlotView door, seat, kitchen;
  FakeZoneView view;
  ZoneController* zone;
};

TEST_F(Slots, FollowTheirViewsAndKeepTheirReservations) {
  zone->Slots->FindSlot(1)->Associate(7);
  view.slots.pop_back();
  // The refresh drops slot 2, whose view is gone, but keeps the reservation of slot 1. Ids outside
  // the list, such as 2 and -1, then give null.
  zone->RefreshZoneLogic();
  EXPECT_EQ(zone->Slots->Slots().size(), 2u);
  EXPECT_EQ(zone->Slots->FindSlot(1)->PersonId(), 7);
  EXPECT_EQ(zone->Slots->FindSlot(2), nullptr);
  EXPECT_EQ(zone->Slots->FindSlot(-1), nullptr);
  auto isFree = [](const SlotController& slot) { return slot.IsFree(); };
  // Slot 1 is reserved, so the random choice has a single candidate.
  EXPECT_EQ(zone->Slots->GetRandomSlot(isFree), zone->Slots->FindSlot(0));
}

TEST_F(Slots, CanBeUsedWhenEverybodyHasArrived) {
  SlotController &first = *zone->Slots->FindSlot(0), &second = *zone->Slots->FindSlot(1);
  second.Associate(7);
  second.OnPersonReachesSlot();
  // The seat's own person has arrived, but the door it depends on is still waiting for one.
  EXPECT_FALSE(second.CanStartUsing());
  first.OnPersonReachesSlot();
  EXPECT_TRUE(second.CanStartUsing());
  second.Free();
  // Freeing clears the arrival along with the person, though the door is still reached.
  EXPECT_FALSE(second.CanStartUsing());
  EXPECT_TRUE(second.IsFree());
}

TEST_F(Slots, BehaviourGraphsReserveThemAndFindTheLinkedOnes) {
  auto& behaviour = engine.scenes.Lasting().Create("waiter").Add<Behaviour>();
  // The first state stores the zone it finds and sends "found", which leads to the second. That
  // one reserves slot 1 for person 9, marks the arrival, stores the linked slot and finally tries
  // to free slot 8, which doesn't exist.
  behaviour.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({
    "variables": {"zone": {"text": ""}, "linked": {"int": -1}},
    "states": [
      {"name": "find", "events": {"found": "reserve"}, "actions": [
        {"$type": "ambervine::zones::ZoneFindByType", "zoneType": "", "onZoneFoundEvent": "found",
         "storeZoneId": {"variable": "zone"}}]},
      {"name": "reserve", "actions": [
        {"$type": "ambervine::zones::ZoneAssignSlot", "zoneId": {"variable": "zone"}, "slotId": 1,
         "idToAssign": 9},
        {"$type": "ambervine::zones::ZoneReachSlot", "zoneId": {"variable": "zone"}, "slotId": 1},
        {"$type": "ambervine::zones::ZoneGetLinkedSlotId", "zoneId": {"variable": "zone"},
         "slotId": 1, "storeLinkedSlotId": {"variable": "linked"}},
        {"$type": "ambervine::zones::ZoneFreeSlot", "zoneId": {"variable": "zone"}, "slotId": 8}]}]
  })")));
  engine.RunFor(0.1);
  EXPECT_EQ(zone->Slots->FindSlot(1)->PersonId(), 9);
  EXPECT_TRUE(zone->Slots->FindSlot(1)->Model().isPersonInSlot);
  // The variable starts at -1, so 0 can only come from the lookup.
  EXPECT_EQ(std::get<int>(*behaviour.FindVariable("linked")), 0);
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to find slot 8 from zone A"));
  EXPECT_TRUE(
      log.Has(LogLevel::Error, "Unable to free slot 8. No slot found with that id in zone A"));
}

}  // namespace
}  // namespace ambervine::zones
