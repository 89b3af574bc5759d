/*
 * Puts people into the running game and checks how they walk, animate, follow a behaviour graph,
 * carry the bar of a job and keep their looks. Commands come from the use case services; a test
 * runs their Execute as a routine and reads the result when it has ended. Some effects show in a
 * later frame, hence the short engine runs before the checks on them. The looks tests also go
 * through saved models, to see that a look survives them.
 */
#include <glm/geometric.hpp>

#include "engine/animation/animator.h"
#include "engine/behaviour/behaviour.h"
#include "game/people/people_fixture.h"
#include "people/appearance/people_randomizer.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "people/game/people_fsm.h"
#include "zones/slots/zone_slots_sub_controller.h"
#include "zones/timed_jobs/timed_jobs_system.h"

namespace ambervine::people {
namespace {

using shell::eCommandResult;

struct Follower final : IPeopleNavigationEventsListener {
  void OnTargetPointReached(PeopleController&) override { heard += "there "; }
  void OnLookDirectionReached(PeopleController&) override { heard += "turned "; }
  std::string heard;
};

class People : public PeopleFixture {
 protected:
  /// Runs the command to its end; answers whether it came to one.
  bool Run(std::unique_ptr<shell::ICommand>& command, double seconds = 20) {
    // The caller keeps the command, so it outlives the routine and its result can be read
    // afterwards. False means that the time ran out.
    RoutineHandle running = world.StartRoutine(command->Execute());
    return engine.RunUntil([&] { return !running.IsRunning(); }, seconds);
  }
};

TEST_F(People, WalkAndTurnBeforeTheyHaveArrived) {
  AmbervinePeopleController& person = AddPerson();
  Follower follower;
  person.Navigation->AddExternalEventsListener(follower);
  // Scalar first: half a turn about the vertical axis.
  Quaternion back(0, 0, 1, 0);
  person.Navigation->MoveTo({4, 0, 3}, back);
  EXPECT_TRUE(person.BaseView()->IsMoving());
  ASSERT_TRUE(
      engine.RunUntil([&] { return follower.heard.find("there") != std::string::npos; }, 20));
  EXPECT_LT(glm::distance(person.BaseView()->Position(), Vector3(4, 0, 3)), 0.1f);
  // q and -q are the same rotation, hence abs; 0.999 allows about 5 degrees.
  EXPECT_GT(std::abs(glm::dot(person.BaseView()->Rotation(), back)), 0.999f);
  EXPECT_FALSE(person.BaseView()->IsMoving());
  // The follower is a local while the person lives on, so it must be taken off before the test
  // returns.
  person.Navigation->RemoveExternalEventsListener();
}

TEST_F(People, DoWhatTheyAreTold) {
  AmbervinePeopleController& person = AddPerson();
  auto& movement = Service<PeopleMovementUseCases>();
  auto& animation = Service<PeopleAnimationUseCases>();
  zones::SlotController& slot =
      *Service<zones::IZonesSystem>().Find("KITCHEN_A")->Slots->FindSlot(0);
  person.Slot->LockSlot(slot);
  auto walk = movement.MoveToSlot(person, slot, true);
  ASSERT_TRUE(Run(walk));
  EXPECT_EQ(walk->Result(), eCommandResult::Success);
  EXPECT_TRUE(slot.Model().isPersonInSlot);
  EXPECT_EQ(person.BaseView()->Position(), slot.View()->Position());

  auto pickUp = animation.PickUpTray(person);
  ASSERT_TRUE(Run(pickUp, 1.5));
  EXPECT_TRUE(animation.IsOnNode(person, AmbervinePeopleView::IDLE_TRAY_NODE_NAME));
  // Once the clip is over the person must be back in the idle with the tray, not in a plain one.
  auto play = animation.PlayAnimation(person, "speak_01", true);
  ASSERT_TRUE(Run(play, 4));
  EXPECT_EQ(play->Result(), eCommandResult::Success);
  engine.RunFor(0.1);
  EXPECT_TRUE(animation.IsOnNode(person, AmbervinePeopleView::IDLE_TRAY_NODE_NAME));
  auto unknown = animation.PlayAnimation(person, "fly", true);
  // An unknown state has to end the command with an error soon, instead of waiting for an
  // animation that never comes.
  ASSERT_TRUE(Run(unknown, 1));
  EXPECT_EQ(unknown->ErrorMessage(), "NoAnimatorState");
  EXPECT_EQ(animation.PlaySlotAnimation(&person, nullptr)->ErrorMessage(), "Slot is null");

  people->RemovePerson(person);
  engine.RunFor(0.1);
  EXPECT_TRUE(slot.IsFree());
}

TEST_F(People, CommandsEndWithTheirPerson) {
  AmbervinePeopleController& person = AddPerson();
  // Half a second is too short for this walk, so the person vanishes on the way; the command has
  // to notice that and fail rather than wait for an arrival.
  auto walk = Service<PeopleMovementUseCases>().MoveToPosition(person, {9, 0, 9}, {}, {}, false);
  RoutineHandle running = world.StartRoutine(walk->Execute());
  engine.RunFor(0.5);
  people->RemovePerson(person);
  EXPECT_TRUE(engine.RunUntil([&] { return !running.IsRunning(); }, 1));
  EXPECT_EQ(walk->Result(), eCommandResult::Failure);
}

TEST_F(People, ObeyTheirOwnGraphUntilItEndsThem) {
  AmbervinePeopleController& person = AddPerson();
  // Copied now, as the last check comes after the person is gone.
  const int id = person.Id();
  // The graph is swapped while the machine is off, and PeopleId is set after the swap, since the
  // new graph brings its own variables with 0 in this one.
  person.Fsm()->Disable();
  auto& behaviour = *person.AmbervineView()->Object().Get<Behaviour>();
  behaviour.SetGraph(std::make_shared<BehaviourGraph>(FromJson<BehaviourGraph>(R"({
    "variables": {"PeopleId": {"int": 0}, "mood": {"text": ""}},
    "states": [
      {"name": "Walk", "events": {"NAVIGATION_COMPLETED": "Take"}, "actions": [
        {"$type": "ambervine::people::PeopleMoveToPoint", "peopleId": {"variable": "PeopleId"},
         "worldPoint": {"x": 4, "y": 0, "z": 3}, "hasToChangeSpeed": true, "speed": 5},
        {"$type": "ambervine::people::PeopleSendStringData", "peopleId": {"variable": "PeopleId"},
         "variableName": "mood", "variableValue": "merry"},
        {"$type": "ambervine::people::PeopleStopMoving", "peopleId": 999}]},
      {"name": "Take", "events": {"HAS_IT": "Go"}, "actions": [
        {"$type": "ambervine::people::PeopleChangeAnimationState", "parameterName": "hasBox",
         "peopleId": {"variable": "PeopleId"}, "parameterValue": true,
         "onAnimationFinishedEvent": "HAS_IT"}]},
      {"name": "Go", "actions": [
        {"$type": "ambervine::people::PeopleDespawn", "peopleId": {"variable": "PeopleId"}}]}]})")));
  person.Fsm()->Set("PeopleId", id);
  person.Fsm()->Enable();
  ASSERT_TRUE(engine.RunUntil([&] { return behaviour.CurrentState() == "Take"; }, 20));
  EXPECT_LT(glm::distance(person.BaseView()->Position(), Vector3(4, 0, 3)), 0.1f);
  EXPECT_EQ(person.BaseView()->Speed(), 5);
  EXPECT_EQ(person.Fsm()->Get<std::string>("mood"), "merry");
  // The action for 999 only logs: the walk started before it still arrives and the graph moves on.
  EXPECT_TRUE(log.Has(LogLevel::Error, "Unable to find people with id 999"));
  EXPECT_TRUE(person.AmbervineView()->HasBox());
  // The test reports the end of the animation itself; HAS_IT follows and leads to Go, which
  // despawns the person.
  person.AmbervineView()->OnAnimationFinished();
  engine.RunFor(0.1);
  EXPECT_FALSE(Service<IPeopleSystem>().Find(id));
}

TEST_F(People, TakeTheBarsOfTheirWorkWithThem) {
  AmbervinePeopleController& person = AddPerson();
  auto job = Service<zones::ITimedJobsSystem>().Create(
      2, {}, Ref<zones::ITimedJobEventsListener>(person.TimedJob.get()));
  person.TimedJob->StartJob(job);
  person.Navigation->Teleport({4, 0, 3}, Quaternion(1, 0, 0, 0));
  engine.RunFor(0.1);
  ASSERT_TRUE(job->View());
  EXPECT_EQ(job->View()->Position(), person.BaseView()->Position());
  EXPECT_TRUE(person.TimedJob->IsWorkingOnJob());
  // The job lasts 2 seconds: by 2.1 it is over, and by 3.1 the extra second in which its bar stays
  // has passed too.
  engine.RunFor(2);
  EXPECT_FALSE(person.TimedJob->CurrentJob());
  EXPECT_TRUE(job->View()) << "it can be read for another second";
  engine.RunFor(1);
  EXPECT_FALSE(job->View());
}

TEST(PeopleBehaviour, IsInTheStateOfItsDeepestNodeThatRuns) {
  // Needs no game, only an engine. The children are added before the root is initialised; Hungry
  // is not enabled here, so it does not count and Eating speaks for the guest.
  enum class eMood { Calm, Hungry, Eating };
  Engine engine;
  auto add = [](SceneObject& object, eMood state) -> PeopleFsm<eMood>& {
    object.Add<Behaviour>().SetGraph(std::make_shared<BehaviourGraph>(
        FromJson<BehaviourGraph>(R"({"states": [{"name": "Be"}]})")));
    return object.Add<PeopleFsm<eMood>>(state);
  };
  SceneObject& object = engine.scenes.Main().Create("Guest");
  PeopleFsm<eMood>& guest = add(object, eMood::Calm);
  add(object.AddChild("Hungry"), eMood::Hungry);
  PeopleFsm<eMood>& eating = add(object.AddChild("Eating"), eMood::Eating);
  guest.Initialize();
  guest.Enable();
  EXPECT_EQ(guest.State(), eMood::Calm);
  eating.Enable();
  EXPECT_EQ(guest.State(), eMood::Eating);
}

TEST_F(People, KeepTheirLooksWhereverTheyAre) {
  AmbervinePeopleController& person = AddPerson();
  // A copy, because the look is compared again after a respawn, a skin and a load.
  PersonLook look = person.Visuals->VisualData()->Get().look;
  EXPECT_EQ(look.body, "candidate");
  EXPECT_FALSE(look.complements.at("hair").empty());
  person.DespawnFromWorld();
  person.SpawnInWorld();
  EXPECT_EQ(person.Visuals->VisualData()->Get().look, look);

  // VisualData shows the disguise, BaseVisualData what is under it. The save has to hold both, and
  // removing the skin brings back the old look.
  person.Visuals->SetSkin("SK_GUEST_DISGUISE");
  EXPECT_EQ(person.Visuals->VisualData()->Get().look.complements.at("extra"), "glasses");
  EXPECT_FALSE(log.Has(LogLevel::Error, "#RANDOMIZER#"));
  auto saved = person.Save();
  AmbervinePeopleController& other = *people->CreateController(eAmbervinePeopleType::EMPLOYEE);
  other.Visuals->LoadSaveModel(*saved->visualSaveModel);
  EXPECT_EQ(other.Visuals->BaseVisualData()->Get().look, look);
  EXPECT_TRUE(other.Visuals->HasSkin());
  person.Visuals->RemoveSkin();
  EXPECT_EQ(person.Visuals->VisualData()->Get().look, look);
}

TEST_F(People, OldIdsOfLooksLoseTheirGroup) {
  AmbervinePeopleController& person = *people->CreateController(eAmbervinePeopleType::EMPLOYEE);
  // The part that goes is the group's id with its underscore: default_candidate_f_tan becomes
  // candidate_f_tan. An id without it, such as short, may stand beside the others.
  person.Visuals->LoadSaveModel({.groupId = "default",
                                 .bodyId = "default_candidate_f_tan",
                                 .complementIds = {"default_hair_bun_red", "short"}});
  EXPECT_EQ(person.Visuals->BaseVisualData()->Get().bodyId, "candidate_f_tan");
  EXPECT_EQ(person.Visuals->BaseVisualData()->Get().look.hair, "red");
}

}  // namespace
}  // namespace ambervine::people
