/*
 * Runs timed-job and enqueue commands as engine routines and checks the result each one ends with,
 * then looks up slots in a zone. The job tests advance time through Run, which pairs a job tick
 * with an engine frame, and read the number of open bars from the pool. The queue test plays
 * capacity and serving conditions itself and lets clients record their state through the line's
 * callbacks.
 */
#include "engine/routines/routines.h"
#include "zones/commands/enqueue_command.h"
#include "zones/commands/zone_use_cases.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/slots/slot_view.h"
#include "zones/zone_fixture.h"

namespace ambervine::zones {
namespace {

using shell::eCommandResult;

struct BarView final : Referable, ITimedJobView {};

/// Counts the bars over places of work.
struct Bars final : ITimedJobViewsPool {
  Ref<ITimedJobView> Spawn(TimedJobController&) override {
    // The same view goes to every caller, so the tests can tell how many bars are open but not
    // which job owns them.
    ++shown;
    return &view;
  }
  void Despawn(const Ref<ITimedJobView>&) override { --shown; }
  BarView view;
  int shown = 0;
};

struct TimedJobCommands : ZoneFixture {
  TimedJobCommands() {
    engine.Services().Instance<ITimedJobViewsPool>(bars);
    engine.Services().Single<ZoneTimedJobsUseCases>();
    useCases = &engine.Services().Get<ZoneTimedJobsUseCases>();
  }
  // Rounding decides the number of steps: ten additions of 0.1 stay just below 1, so Run(1) makes
  // eleven steps and Run(0.2) makes two. Expectations therefore keep a margin around the end of a
  // job.
  void Run(double seconds) {
    for (double time = 0; time < seconds; time += 0.1) {
      jobs->Tick(0.1f);
      engine.Frame();
    }
  }
  Bars bars;
  ZoneTimedJobsUseCases* useCases;
};

// The job lasts 2 seconds. It is checked after about 1 second, when one bar is up, and again after
// about 2.5, when the bar must be gone.
TEST_F(TimedJobCommands, LastAsLongAsTheirJob) {
  auto command = useCases->DoTimedJob(2, {});
  auto routine = engine.routines.Start(command->Execute());
  Run(1);
  EXPECT_TRUE(routine.IsRunning());
  EXPECT_EQ(bars.shown, 1);
  Run(1.5);
  EXPECT_FALSE(routine.IsRunning());
  EXPECT_EQ(command->Result(), eCommandResult::Success);
  EXPECT_EQ(bars.shown, 0);
}

TEST_F(TimedJobCommands, LeaveNothingBehind) {
  auto instant = useCases->DoTimedJob(0, {});
  // A job of zero length is over within Start, without a tick or a frame.
  EXPECT_FALSE(engine.routines.Start(instant->Execute()).IsRunning());
  auto stopped = useCases->DoTimedJob(100, {});
  auto routine = engine.routines.Start(stopped->Execute());
  auto ofZone = useCases->DoTimedJob(Add("A", 1));  // whose jobs take no time
  engine.routines.Start(ofZone->Execute());
  // Unlike the instant command above, the one for a zone has no result yet straight after Start.
  EXPECT_EQ(ofZone->Result(), eCommandResult::Undefined);
  Run(1);
  // The routine runs the command's Execute, so it is stopped before the command is destroyed.
  // Together these must also remove the unfinished 100-second job and its bar.
  routine.Stop();
  stopped.reset();
  Run(0.2);
  EXPECT_TRUE(jobs->CurrentJobs().empty());
  EXPECT_EQ(bars.shown, 0);
}

// Lines

struct Client final : Referable, IQueueingClient {
  bool isPriority = false;
  eClientQueueSubControllerState state = eClientQueueSubControllerState::PENDING;
  ZoneQueueSubController* queue = nullptr;

  bool IsPriorityClient() const override { return isPriority; }
  void OnJoinedQueue() override {}
  eClientQueueSubControllerState State() const override { return state; }
  bool Finished() const override { return state != eClientQueueSubControllerState::PENDING; }
  void BindQueue(ZoneQueueSubController& line) override { queue = &line; }
  void StartQueue(ZoneQueueSubController& line) override { queue = &line; }
  void ForceExitQueue() override {
    state = eClientQueueSubControllerState::FORCED_EXIT;
    // The pointer is cleared before the line is called, so a nested call to ForceExitQueue finds
    // null and doesn't leave twice.
    if (queue) std::exchange(queue, nullptr)->ForceExit(*this);
  }
  void UnbindQueue() override { queue = nullptr; }
  void OnFinishQueue() override { state = eClientQueueSubControllerState::SUCCESS; }
  void OnCloseQueue() override { state = eClientQueueSubControllerState::QUEUE_CLOSED; }
};

/// A counter with room for two in its line.
struct EnqueueCommands : testing::Test, IQueueCapacity, IZoneQueueConditions {
  EnqueueCommands() {
    SceneObject& object = engine.scenes.Main().Create("Counter");
    for (int i = 0; i < 3; ++i) object.AddChild("Place");
    auto& view = object.Add<AmbervineZoneView>();
    view.hasQueue = view.queueShouldStartOpen = true;
    view.queueView = object.Add<QueueView>();
    line.BindView(view, true);
  }
  int GetCurrentQueueCapacity() const override { return 2; }
  bool ShouldDequeue() const override { return true; }

  Engine engine;
  // The fixture itself answers the line's questions about capacity and serving.
  ZoneQueueSubController line{*this, *this};
  Client clients[4];
};

// With room for two, first and second get in and third is refused. The priority client then takes
// the place of second, not of first, who has waited longest. Serving the line completes first, and
// closing it ends urgent, the one still waiting.
TEST_F(EnqueueCommands, WaitForTheClientsTurn) {
  EnqueueCommand first(clients[0], line), second(clients[1], line), third(clients[2], line),
      urgent(clients[3], line);
  int turns = 0;
  first.OnDequeue = [&] { ++turns; };
  second.OnDequeue = [&] { ++turns; };
  // Priority has to be set before the commands start, since they join in the order of the loop
  // below.
  clients[3].isPriority = true;
  for (EnqueueCommand* command : {&first, &second, &third, &urgent}) {
    engine.routines.Start(command->Execute());
  }
  engine.Frame();
  EXPECT_EQ(third.ErrorMessage(), "CANNOT ENQUEUE");
  engine.Frame();
  EXPECT_EQ(second.ErrorMessage(), "FORCED EXIT");
  EXPECT_TRUE(line.IsEnqueued(clients[3]));
  EXPECT_TRUE(line.TryToDequeue());
  engine.Frame();
  EXPECT_EQ(first.Result(), eCommandResult::Success);
  // The callback of second adds to the same counter, so 1 also shows that being forced out doesn't
  // count as a turn.
  EXPECT_EQ(turns, 1);
  line.Close();
  engine.Frame();
  EXPECT_EQ(urgent.ErrorMessage(), "CLOSED");
}

// Places

TEST_F(ZoneFixture, PeopleShareAPlaceRatherThanHaveNone) {
  engine.Services().Single<ZonesSlotsUseCases>();
  auto& places = engine.Services().Get<ZonesSlotsUseCases>();
  SceneObject& object = engine.scenes.Main().Create("Kitchen");
  FakeZoneView view;
  for (int i = 0; i < 2; ++i) {
    view.slots.push_back(&object.AddChild("Place").Add<SlotView>(eSlotType::PROCESS));
  }
  ZoneController& zone = Add("KITCHEN", 1);
  zone.BindView(&view);
  SlotController *a = zone.Slots->FindSlot(0), *b = zone.Slots->FindSlot(1);
  // The last argument is a slot to pass over, which leaves b.
  EXPECT_EQ(places.FindFreeSlotOfType("KITCHEN", eSlotType::PROCESS, a), b);
  b->Associate(7);
  EXPECT_EQ(places.FindFreeSlotOfType("KITCHEN", eSlotType::PROCESS, a), nullptr);
  // With b taken and a passed over, the strict search gives null, while the Safe one falls back to
  // a slot that isn't free and logs no error.
  EXPECT_NE(places.FindFreeSlotOfTypeSafe("KITCHEN", eSlotType::PROCESS, a), nullptr);
  EXPECT_EQ(places.FindRandomSlotOfTypeSafe("KITCHEN", eSlotType::PROCESS, a), b);
  EXPECT_EQ(log.Count(LogLevel::Error), 0);
  // The fallback still keeps to the type: without a SPAWN slot the result is null and an error is
  // logged.
  EXPECT_EQ(places.FindFreeSlotOfTypeSafe("KITCHEN", eSlotType::SPAWN), nullptr);
  EXPECT_TRUE(log.Has(LogLevel::Error, "could not find slot of type = SPAWN for zone = KITCHEN"));
}

}  // namespace
}  // namespace ambervine::zones
