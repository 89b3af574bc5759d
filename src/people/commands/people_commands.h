#pragma once

#include <string>

#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "people/person/people_view.h"
#include "shell/commands/command.h"
#include "zones/slots/slot_controller.h"

namespace ambervine {
class Clock;
}

namespace ambervine::people {

class AmbervinePeopleController;
class PeopleAnimationUseCases;
class PeopleMovementUseCases;

// What people do, step by step. Each command is made for one use by `PeopleMovementUseCases` or
// `PeopleAnimationUseCases`. A person that has gone meanwhile fails it.

/// The common part of the commands.
class PeopleCommand : public shell::ICommand, public Referable {
 public:
  shell::eCommandResult Result() const override { return _result; }
  std::string ErrorMessage() const override { return _errorMessage; }

 protected:
  PeopleCommand(AmbervinePeopleController& person, shell::eCommandResult result);
  void Fail(std::string errorMessage);
  void TakeResult(const shell::ICommand& other);

  Ref<AmbervinePeopleController> _person;
  shell::eCommandResult _result;
  std::string _errorMessage;
};

/// The base of those that walk or turn. They are the person's navigation listener meanwhile; a
/// second one takes the place of the first, which then waits until its routine is stopped.
class NavigationCommand : public PeopleCommand, public IPeopleNavigationEventsListener {
 public:
  ~NavigationCommand() override { Release(); }
  void OnTargetPointReached(PeopleController&) override { _positionReached = true; }
  void OnNavigationError(const std::string&) override { _navigationFailed = true; }

 protected:
  using PeopleCommand::PeopleCommand;
  void Take();
  void Release();
  /// Walks to the point; answers in the two flags.
  Routine Walk(Vector3 point);

  bool _navigationFailed = false;
  bool _positionReached = false;
};

class MovementCommand final : public NavigationCommand {
 public:
  MovementCommand(AmbervinePeopleController& person, const Vector3& position,
                  const Vector3& finalPosition, const Quaternion& finalRotation,
                  bool teleportOnArrival);
  Routine Execute() override;

 private:
  Vector3 _position, _finalPosition;
  Quaternion _finalRotation;
  bool _teleportOnArrival;
};

/// Walks to a slot, or to its remote point. It neither locks nor frees the slot.
class SlotMovementCommand final : public NavigationCommand {
 public:
  SlotMovementCommand(AmbervinePeopleController& person, zones::SlotController& slot,
                      bool teleportOnArrival);
  Routine Execute() override;

 private:
  Ref<zones::SlotController> _slot;
  bool _teleportOnArrival;
};

/// Then it plays the slot's animation.
class GoToSlotAndPlayAnimationCommand final : public PeopleCommand {
 public:
  GoToSlotAndPlayAnimationCommand(AmbervinePeopleController& person, zones::SlotController& slot,
                                  bool teleportOnArrival, bool resetToIdle);
  Routine Execute() override;

 private:
  Ref<zones::SlotController> _slot;
  std::string _animationName;
  bool _teleportOnArrival, _resetToIdle;
  Inject<PeopleMovementUseCases> _movement;
  Inject<PeopleAnimationUseCases> _animation;
};

/// Its result stays undefined.
class LookCommand final : public NavigationCommand {
 public:
  LookCommand(AmbervinePeopleController& person, const Vector3& worldPoint);
  Routine Execute() override;
  void OnLookDirectionReached(PeopleController&) override { _positionReached = true; }

 private:
  Vector3 _worldPoint;
};

class PlayAnimationCommand final : public PeopleCommand {
 public:
  PlayAnimationCommand(AmbervinePeopleController& person, std::string stateName, bool crossFade,
                       bool resetToIdle);
  Routine Execute() override;

 private:
  std::string _stateName;
  bool _crossFade, _resetToIdle;
  Inject<PeopleAnimationUseCases> _animation;
};

class ChangeToAnimationNodeCommand final : public PeopleCommand {
 public:
  ChangeToAnimationNodeCommand(AmbervinePeopleController& person, std::string nodeName,
                               bool crossFade, float duration);
  Routine Execute() override;

 private:
  std::string _nodeName;
  bool _crossFade;
  float _duration;  // seconds
};

/// Takes up a box or a tray, or puts it down. Their results stay undefined.
class CarryCommand : public PeopleCommand {
 public:
  CarryCommand(AmbervinePeopleController& person, bool state)
      : PeopleCommand(person, shell::eCommandResult::Undefined), _state(state) {}

 protected:
  /// Until the person stands there, and a moment more.
  Routine WaitForNode(const char* node);
  bool _state;

 private:
  Inject<Clock> _clock;
};

class ChangeBoxStateCommand final : public CarryCommand {
 public:
  using CarryCommand::CarryCommand;
  Routine Execute() override;
};

class ChangeTrayStateCommand final : public CarryCommand {
 public:
  using CarryCommand::CarryCommand;
  Routine Execute() override;
};

}  // namespace ambervine::people
