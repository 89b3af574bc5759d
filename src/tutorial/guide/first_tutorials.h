/*
 * Says when each of the first lessons may start and when it counts as done. They form a chain
 * through IsCompleted: NEW_TUT_INITIAL_1 opens the second, that one the third, and from there it
 * goes on to the warehouse and the two garden lessons. The employee lesson waits for a quest group
 * instead, and then opens the support and slots lessons. An id in these conditions has to match
 * the one under which tutorial_catalogue.cpp binds the lesson, or the chain stops there.
 */
#pragma once

#include <string>

#include "engine/routines/routine.h"
#include "tutorial/guide/tutorial_rules.h"

namespace ambervine {
class Routines;
}

namespace ambervine::economy {
class IImprovementsSystem;
}

namespace ambervine::people {
class IClientsSystem;
class IEmployeeDraftSystem;
class IEmployeesSystem;
}  // namespace ambervine::people

namespace ambervine::tutorial {

class FirstDay;

// The first ten minutes: guests, the first upgrade, rice and the first farmer.

/// Guests that scripts point at.
class TutorialWithGuests : public TutorialRules {
 protected:
  void SpawnClient(const std::string& name) const;

 private:
  Inject<people::IClientsSystem> _clients;
};

class NewTutorialInitial1Component final : public TutorialWithGuests {
 public:
  bool ShouldStart() const override { return IsNoMenuOpen(); }
  void OnStart() override;

 private:
  Inject<FirstDay> _firstDay;
};

class NewTutorialInitial2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsCompleted("NEW_TUT_INITIAL_1"); }
  bool ShouldBeCompleted() const override;

 private:
  Inject<economy::IImprovementsSystem> _improvements;
};

class NewTutorialInitial3Component final : public TutorialWithGuests {
 public:
  // BringGuests uses this object again after its wait, so it has to be stopped before the object
  // goes.
  ~NewTutorialInitial3Component() override { _guests.Stop(); }
  bool ShouldStart() const override { return IsCompleted("NEW_TUT_INITIAL_2"); }
  void OnStart() override;

 private:
  Routine BringGuests() const;
  RoutineHandle _guests;
  Inject<Routines> _routines;
};

class NewTutorialWarehouseComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override;
  // The same test as in the next lesson: a patch that is already built settles both.
  bool ShouldBeCompleted() const override { return IsBuilt("S01_PATCH_01"); }
};

class NewTutorialGarden1Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsCompleted("NEW_TUT_WAREHOUSE") && IsNoMenuOpen(); }
  bool ShouldBeCompleted() const override { return IsBuilt("S01_PATCH_01"); }
  void OnStart() override { TopUpMoneyToBuild("S01_PATCH_01"); }
};

class NewTutorialGarden2Component final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsCompleted("NEW_TUT_GARDEN_1") && IsNoMenuOpen(); }
  /// A gardener has sown everything before the player can.
  bool ShouldBeCompleted() const override;
  void OnStart() override { SetCrop("S01_PATCH_01", "RICE"); }
};

class NewTutorialEmployeeComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    return IsQuestGroupCompleted("TUTORIAL_QUESTS_GROUP_2") && IsNoMenuOpen() &&
           IsBuilt("S01_PATCH_01");
  }
  bool ShouldBeCompleted() const override;
  void OnStart() override;

 private:
  Inject<people::IEmployeesSystem> _employees;
  Inject<people::IEmployeeDraftSystem> _draft;
};

class NewTutorialEmployeeSupportComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override { return IsCompleted("NEW_TUT_EMPLOYEE") && IsNoMenuOpen(); }
  // Once NEW_TUT_EMPLOYEE is completed, an open menu marks this as done and closed menus let it
  // start, so the two tests are never true together.
  bool ShouldBeCompleted() const override {
    return IsCompleted("NEW_TUT_EMPLOYEE") && !IsNoMenuOpen();
  }
};

class NewTutorialEmployeeSlotsComponent final : public TutorialRules {
 public:
  bool ShouldStart() const override {
    // Zone serves as a check that the scene has such a room.
    return IsTopMost("EmployeesMenu") && IsCompleted("NEW_TUT_EMPLOYEE") && Zone("S01_ROOM");
  }
  bool ShouldBeCompleted() const override;
  void OnStart() override { TopUpMoneyToBuild("S01_ROOM_WORKSTATION_02"); }
};

}  // namespace ambervine::tutorial
