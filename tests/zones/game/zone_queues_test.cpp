/*
 * Checks how a zone's line and a car queue admit, serve and drop guests, and what their listeners
 * hear about it. The fixture is the source of capacity and serving conditions for both, and tests
 * change these fields between calls. Guests remember the last position given to them, which shows
 * whether the line has moved up.
 */
#include <gtest/gtest.h>

#include "engine/engine.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/car_queue.h"

namespace ambervine::zones {
namespace {

struct Guest final : Referable, IQueueElement {
  Vector3 place{0, 0, 0};
  void OnAssignQueuePosition(const Vector3& point) override { place = point; }
};

/// A line with places for four, one metre apart.
class ZoneQueues : public testing::Test, public IQueueCapacity, public IZoneQueueConditions {
 protected:
  ZoneQueues() {
    SceneObject& object = engine.scenes.Main().Create("Line");
    for (int i = 0; i < 5; ++i) object.AddChild("Place").SetPosition({i, 0, 0});
    places = object.Add<QueueView>();
  }
  int GetCurrentQueueCapacity() const override { return capacity; }
  bool ShouldDequeue() const override { return isServing; }

  Engine engine;
  Ref<QueueView> places;
  Guest guests[5];
  int capacity = 3;
  // While this is false the line refuses to dequeue, even with guests waiting.
  bool isServing = false;
};

// Three of five guests fit. Once serving is allowed, guest 0 is taken and guest 1 moves to x = 0;
// when guest 1 leaves, guest 2 follows.
TEST_F(ZoneQueues, ClientsWaitUntilTheCounterTakesThem) {
  struct Listener final : Referable, ZoneQueueSubController::Listener {
    std::string heard;
    void OnEnter(IQueueElement&) override { heard += "enter "; }
    void OnDequeue(IQueueElement&) override { heard += "taken "; }
    void OnForceExit(IQueueElement&) override { heard += "left "; }
  } listener;
  auto& view = engine.scenes.Main().Create("Counter").Add<AmbervineZoneView>();
  ZoneQueueSubController line(*this, *this);
  line.BindView(view, true);  // the view has no line
  EXPECT_FALSE(line.HasQueue());
  EXPECT_FALSE(line.TryToEnqueue(guests[0]));

  view.hasQueue = view.queueShouldStartOpen = true;
  view.queueView = places;
  // Binding again after the view has been given its line is what makes the queue usable.
  line.BindView(view, true);
  line.AddZoneQueueListener(&listener);
  for (int i = 0; i < 5; ++i) EXPECT_EQ(line.TryToEnqueue(guests[i]), i < 3);
  // A refused dequeue must leave all three guests in place.
  EXPECT_FALSE(line.TryToDequeue());
  EXPECT_EQ(line.Length(), 3);
  isServing = true;
  EXPECT_TRUE(line.TryToDequeue());
  EXPECT_EQ(guests[1].place.x, 0);  // moved up
  line.ForceExit(guests[1]);
  EXPECT_EQ(guests[2].place.x, 0);
  // Refused guests and the refused dequeue leave no trace here, and a guest who walks away is
  // reported as left, not taken.
  EXPECT_EQ(listener.heard, "enter enter enter taken left ");
  line.UnbindView();
  EXPECT_FALSE(line.IsOpen());
}

TEST_F(ZoneQueues, CarsTellHowEveryAttemptEnded) {
  struct Listener final : IGlobalZonesQueueEventsListener {
    std::string heard;
    void OnElementEnqueued(const std::string& id, bool isDone) override {
      heard += id + (isDone ? " in " : " full ");
    }
    void OnElementDequeued(const std::string& id, bool isDone) override {
      heard += id + (isDone ? " out " : " none ");
    }
  } listener;
  // The listener is registered before the queue is made, so that it is there to be found.
  engine.Services().Instance<IGlobalZonesQueueEventsListener>(listener);
  auto line = engine.Services().Make<CarQueueSubController>();
  line->Initialize("PARKING", nullptr, *this);
  line->OpenQueue();
  // Without a view the queue has no positions, so even an opened one refuses, and the listener
  // hears "full".
  EXPECT_FALSE(line->Enqueue(guests[0]));  // nowhere to wait

  capacity = 2;
  line->Initialize("PARKING", places, *this);
  line->OpenQueue();
  for (int i = 0; i < 3; ++i) EXPECT_EQ(line->Enqueue(guests[i]), i < 2);
  EXPECT_EQ(line->Dequeue(), &guests[0]);
  line->CloseQueue();
  // Guest 1 was still waiting when the queue closed, yet there is nobody to dequeue afterwards.
  EXPECT_EQ(line->Dequeue(), nullptr);
  EXPECT_EQ(listener.heard,
            "PARKING full PARKING in PARKING in PARKING full PARKING out PARKING none ");
}

}  // namespace
}  // namespace ambervine::zones
