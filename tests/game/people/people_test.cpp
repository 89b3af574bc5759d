#include <glm/geometric.hpp>

#include "engine/animation/animator.h"
#include "game/people/people_fixture.h"
#include "people/appearance/people_randomizer.h"
#include "people/commands/people_animation_use_cases.h"
#include "people/commands/people_movement_use_cases.h"
#include "zones/slots/zone_slots_sub_controller.h"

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
    RoutineHandle running = world.StartRoutine(command->Execute());
    return engine.RunUntil([&] { return !running.IsRunning(); }, seconds);
  }
};

TEST_F(People, WalkAndTurnBeforeTheyHaveArrived) {
  AmbervinePeopleController& person = AddPerson();
  Follower follower;
  person.Navigation->AddExternalEventsListener(follower);
  Quaternion back(0, 0, 1, 0);
  person.Navigation->MoveTo({4, 0, 3}, back);
  EXPECT_TRUE(person.BaseView()->IsMoving());
  ASSERT_TRUE(
      engine.RunUntil([&] { return follower.heard.find("there") != std::string::npos; }, 20));
  EXPECT_LT(glm::distance(person.BaseView()->Position(), Vector3(4, 0, 3)), 0.1f);
  EXPECT_GT(std::abs(glm::dot(person.BaseView()->Rotation(), back)), 0.999f);
  EXPECT_FALSE(person.BaseView()->IsMoving());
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
  auto play = animation.PlayAnimation(person, "speak_01", true);
  ASSERT_TRUE(Run(play, 4));
  EXPECT_EQ(play->Result(), eCommandResult::Success);
  engine.RunFor(0.1);
  EXPECT_TRUE(animation.IsOnNode(person, AmbervinePeopleView::IDLE_TRAY_NODE_NAME));
  auto unknown = animation.PlayAnimation(person, "fly", true);
  ASSERT_TRUE(Run(unknown, 1));
  EXPECT_EQ(unknown->ErrorMessage(), "NoAnimatorState");
  EXPECT_EQ(animation.PlaySlotAnimation(&person, nullptr)->ErrorMessage(), "Slot is null");

  people->RemovePerson(person);
  engine.RunFor(0.1);
  EXPECT_TRUE(slot.IsFree());
}

TEST_F(People, CommandsEndWithTheirPerson) {
  AmbervinePeopleController& person = AddPerson();
  auto walk = Service<PeopleMovementUseCases>().MoveToPosition(person, {9, 0, 9}, {}, {}, false);
  RoutineHandle running = world.StartRoutine(walk->Execute());
  engine.RunFor(0.5);
  people->RemovePerson(person);
  EXPECT_TRUE(engine.RunUntil([&] { return !running.IsRunning(); }, 1));
  EXPECT_EQ(walk->Result(), eCommandResult::Failure);
}

TEST_F(People, KeepTheirLooksWhereverTheyAre) {
  AmbervinePeopleController& person = AddPerson();
  PersonLook look = person.Visuals->VisualData()->Get().look;
  EXPECT_EQ(look.body, "candidate");
  EXPECT_FALSE(look.complements.at("hair").empty());
  person.DespawnFromWorld();
  person.SpawnInWorld();
  EXPECT_EQ(person.Visuals->VisualData()->Get().look, look);

  person.Visuals->SetSkin("SK_GUEST_DISGUISE");
  EXPECT_EQ(person.Visuals->VisualData()->Get().look.complements.at("extra"), "glasses");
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
  person.Visuals->LoadSaveModel({.groupId = "default",
                                 .bodyId = "default_candidate_f_tan",
                                 .complementIds = {"default_hair_bun_red", "short"}});
  EXPECT_EQ(person.Visuals->BaseVisualData()->Get().bodyId, "candidate_f_tan");
  EXPECT_EQ(person.Visuals->BaseVisualData()->Get().look.hair, "red");
}

}  // namespace
}  // namespace ambervine::people
