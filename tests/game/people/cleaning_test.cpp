/*
 * Follows elements from registering through getting dirty to being cleaned, together with a
 * command that waits for the end of it. A kind has to be known under its name before elements of
 * that kind are registered. Time passes just by running the engine, so progress can be checked
 * shortly before and after the cleaning is due.
 */
#include "game/people/people_fixture.h"
#include "people/cleaning/cleaning_system.h"
#include "people/cleaning/wait_for_clean_command.h"

namespace ambervine::people {
namespace {

using testing::ElementsAre;

struct BenchModel final : CleanableElementModel {
  using CleanableElementModel::CleanableElementModel;
  std::string ViewType() const override { return "TEST_ONE"; }
  // Certain to get dirty, so that TrySetDirty doesn't depend on chance.
  float DirtProbability() const override { return 1; }
  float CleaningTime() const override { return 2; }
};

struct News final : ICleaningEventsEmitter {
  void OnElementHasBeenDirtied(const CleanableElementController& element) override {
    told.push_back("dirty " + element.Model().ID);
  }
  void OnElementHasBeenCleaned(const CleanableElementController& element) override {
    told.push_back("clean " + element.Model().ID);
  }
  std::vector<std::string> told;
};

TEST_F(PeopleFixture, WhateverHasAKindGetsDirtyAndIsCleaned) {
  News news;
  // Takes the place of the emitter that is installed otherwise, so the events end up in the list
  // above.
  engine.Services().Instance<ICleaningEventsEmitter>(news).Instead();
  Service<CleanableKinds>().Add<BenchModel>("Bench");
  auto& cleaning = Service<CleaningSystem>();
  for (const char* id : {"OLD", "NEW"}) cleaning.RegisterElement(id, "PARK", "Bench");
  // Sets the state without an event, as when a save is restored, whereas TrySetDirty below reports
  // it.
  cleaning.SetElementAsDirty("OLD");
  EXPECT_THAT(news.told, ElementsAre()) << "a save tells nothing new";
  EXPECT_TRUE(cleaning.TrySetDirty("NEW"));
  EXPECT_THAT(cleaning.GetDirtyElementsIDs("PARK"), ElementsAre("OLD", "NEW"));

  WaitForCleanCommand wait(cleaning, "NEW");
  RoutineHandle waiting = world.StartRoutine(wait.Execute());
  cleaning.StartCleaning("NEW", nullptr);
  engine.RunFor(1);
  cleaning.CancelCleaningProcess("NEW");
  // Longer than the 2 seconds a bench takes, so a cleaning that went on after being cancelled
  // would be finished.
  engine.RunFor(3);
  EXPECT_TRUE(waiting.IsRunning()) << "whoever was at it has left";
  cleaning.StartCleaning("NEW", nullptr);
  // The second before the cancelling doesn't count. If it did, the bench would be clean after 1
  // second here.
  engine.RunFor(1.9);
  EXPECT_TRUE(cleaning.IsElementDirty("NEW"));
  EXPECT_TRUE(engine.RunUntil([&] { return !waiting.IsRunning(); }, 0.3));
  EXPECT_EQ(wait.Result(), shell::eCommandResult::Success);
  EXPECT_THAT(news.told, ElementsAre("dirty NEW", "clean NEW"));
  EXPECT_THAT(cleaning.GetDirtyElementsIDs("PARK"), ElementsAre("OLD"));
}

TEST_F(PeopleFixture, NothingUnknownIsCleaned) {
  auto& cleaning = Service<CleaningSystem>();
  // No kind called "Moon" is added, so the element isn't taken in, and the command ends with an
  // error in the first frame instead of waiting forever.
  cleaning.RegisterElement("X", "PARK", "Moon");
  WaitForCleanCommand wait(cleaning, "X");
  RoutineHandle waiting = world.StartRoutine(wait.Execute());
  engine.Frame();
  EXPECT_FALSE(waiting.IsRunning());
  EXPECT_EQ(wait.ErrorMessage(), "ElementNotFound");
}

}  // namespace
}  // namespace ambervine::people
