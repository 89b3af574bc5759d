/*
 * Offers one method for each way of walking or turning, and each gives back a command that the
 * caller owns and has to run itself. The pointer must be kept until the routine has ended, since
 * the result is read from the same object.
 */
#pragma once

#include <memory>

#include "engine/base/math.h"
#include "engine/container/factory.h"
#include "people/commands/people_commands.h"

namespace ambervine::people {

/// Makes the commands by which people walk and turn:
///
///     auto command = _movement->MoveToSlot(person, slot, true);
///     co_await command->Execute();
///     if (command->Result() != shell::eCommandResult::Success) ...
class PeopleMovementUseCases {
 public:
  using Command = std::unique_ptr<shell::ICommand>;

  Command MoveToSlotAndAnimate(AmbervinePeopleController& person, zones::SlotController& slot,
                               bool teleportOnArrival, bool resetToIdle) const;
  Command MoveToSlot(AmbervinePeopleController& person, zones::SlotController& slot,
                     bool teleportOnArrival) const;
  Command MoveToPosition(AmbervinePeopleController& person, const Vector3& worldPosition,
                         const Vector3& finalWorldPosition, const Quaternion& finalWorldRotation,
                         bool teleportOnArrival) const;
  // Takes a place in the world, whereas LookTowards takes an offset from where the person stands.
  Command LookAt(AmbervinePeopleController& person, const Vector3& worldPoint) const;
  Command LookTowards(AmbervinePeopleController& person, const Vector3& direction) const;

 private:
  // Makes a new command at each call; that command injects this class in turn.
  Factory<GoToSlotAndPlayAnimationCommand> _goToSlotAndPlayAnimation;
};

}  // namespace ambervine::people
