/*
 * Checks the order of service, closing and waiting times of a single queue controller. Clients
 * write what happens to them into one shared string, so the order of events between different
 * clients can be compared. Time passes only through explicit ticks, and Take empties the string
 * between steps.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "zones/queue/queue_controller.h"
#include "zones/queue/queue_view.h"

namespace ambervine::zones {
namespace {

// Shared by all clients and tests; the fixture's constructor clears it so that no test sees the
// events of another.
std::string heard;

struct Client final : Referable, IQueueElement {
  explicit Client(std::string name, float patience = 0)
      : name(std::move(name)), patience(patience) {}
  std::string name;
  // Zero means no limit of its own, so the queue's time-out applies.
  float patience;
  bool HasCustomTimeOut() const override { return patience > 0; }
  float GetCustomTimeOut() const override { return patience; }
  void OnAssignQueuePosition(const Vector3& point) override {
    heard += name + "@" + std::to_string(static_cast<int>(point.x)) + " ";
  }
  void OnFinishQueue() override { heard += name + " served "; }
  void OnCloseQueue() override { heard += name + " sent away "; }
  void OnQueueWaitTimeOut() override {
    heard += name + " angry ";
    // This removes the client from inside the queue's Tick, while other clients may still have to
    // be updated.
    if (leaves) leaves->Remove(*this);
  }
  QueueController* leaves = nullptr;  // when its patience ends
};

class Queue : public testing::Test {
 protected:
  Queue() {
    SceneObject& object = engine.scenes.Lasting().Create("queue");
    for (int i = 1; i <= 3; ++i) object.AddChild("point").SetLocalPosition({i, 0, 0});
    view = object.Add<QueueView>();
    heard.clear();
  }
  std::string Take() { return std::exchange(heard, ""); }
  // Declared before the engine, so it is built first and outlives it.
  LogCapture log;
  Engine engine;
  Ref<QueueView> view;
  Client ana{"ana"}, bo{"bo", 3}, chen{"chen"};
};

TEST_F(Queue, FirstComeFirstServed) {
  // The capacity of 2 wins over the three points of the view once Initialize has run.
  QueueController queue({.capacity = 2}, view);
  queue.Initialize();
  EXPECT_EQ(view->Capacity(), 2);
  EXPECT_FALSE(queue.Enqueue(ana)) << "closed";
  queue.Open();
  EXPECT_TRUE(queue.Enqueue(ana));
  EXPECT_FALSE(queue.Enqueue(ana));
  EXPECT_TRUE(log.Has(LogLevel::Error, "Element is already inside that queue."));
  EXPECT_TRUE(queue.Enqueue(bo));
  EXPECT_FALSE(queue.Enqueue(chen));
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to enqueue new element in queue. Queue is full."));
  EXPECT_EQ(Take(), "ana@1 bo@2 ");
  EXPECT_EQ(queue.Dequeue(), &ana);
  queue.AdvanceQueue();
  EXPECT_EQ(Take(), "ana served bo@1 ");
  EXPECT_TRUE(queue.Enqueue(chen));
  Take();
  queue.Close();
  // Closing sends clients away from the back to the front.
  EXPECT_EQ(Take(), "chen sent away bo sent away ");
  EXPECT_EQ(queue.Dequeue(), nullptr);
}

// The tick of 4 seconds exceeds the patience of bo, who stands first and removes himself during
// it. The next client, ana, must still be credited with all 4 seconds.
TEST_F(Queue, WhoeverLeavesTakesNoTimeFromTheNext) {
  QueueController queue({.capacity = 3, .hasTimeOut = true, .timeOutDuration = 10}, view);
  queue.Open();
  queue.Enqueue(bo);
  queue.Enqueue(ana);
  bo.leaves = &queue;
  queue.Tick(4);
  EXPECT_FALSE(queue.IsEnqueued(bo));
  EXPECT_EQ(queue.GetTimeWaitingInQueue(ana), 4);
}

// Bo's limit of 3 passes in the first tick. Ana falls under the queue's limit of 10, which she
// passes at 12 seconds; the tick to 16 must not make either of them angry again.
TEST_F(Queue, PatienceEndsOnce) {
  QueueController queue({.capacity = 3, .hasTimeOut = true, .timeOutDuration = 10}, view);
  queue.Initialize();
  queue.Open();
  queue.Enqueue(ana);
  queue.Enqueue(bo);
  Take();
  queue.Tick(4);
  EXPECT_EQ(Take(), "bo angry ");
  queue.Tick(4);
  queue.Tick(4);
  queue.Tick(4);
  EXPECT_EQ(Take(), "ana angry ");
  EXPECT_EQ(queue.GetTimeWaitingInQueue(ana), 16);
  // A client who never joined has a waiting time of -1.
  EXPECT_EQ(queue.GetTimeWaitingInQueue(chen), -1);
}

}  // namespace
}  // namespace ambervine::zones
