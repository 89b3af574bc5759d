/*
 * Builds the commands that walk or turn a person, without running them: nothing moves until the
 * caller runs Execute on the command it gets back. Two methods do more than pass their arguments
 * on: MoveToSlotAndAnimate goes through a factory, and LookTowards first turns a direction into a
 * point for LookAt.
 */
#include "people/commands/people_movement_use_cases.h"

#include "engine/base/log.h"
#include "people/game/ambervine_people_controller.h"

namespace ambervine::people {

using Command = PeopleMovementUseCases::Command;

Command PeopleMovementUseCases::MoveToSlotAndAnimate(AmbervinePeopleController& person,
                                                     zones::SlotController& slot,
                                                     bool teleportOnArrival,
                                                     bool resetToIdle) const {
  // This command has injected members, which the walking and looking commands made below lack, so
  // it comes from the factory and not from make_unique.
  return _goToSlotAndPlayAnimation.Create(person, slot, teleportOnArrival, resetToIdle);
}

Command PeopleMovementUseCases::MoveToSlot(AmbervinePeopleController& person,
                                           zones::SlotController& slot,
                                           bool teleportOnArrival) const {
  return std::make_unique<SlotMovementCommand>(person, slot, teleportOnArrival);
}

Command PeopleMovementUseCases::MoveToPosition(AmbervinePeopleController& person,
                                               const Vector3& worldPosition,
                                               const Vector3& finalWorldPosition,
                                               const Quaternion& finalWorldRotation,
                                               bool teleportOnArrival) const {
  return std::make_unique<MovementCommand>(person, worldPosition, finalWorldPosition,
                                           finalWorldRotation, teleportOnArrival);
}

Command PeopleMovementUseCases::LookAt(AmbervinePeopleController& person,
                                       const Vector3& worldPoint) const {
  return std::make_unique<LookCommand>(person, worldPoint);
}

Command PeopleMovementUseCases::LookTowards(AmbervinePeopleController& person,
                                            const Vector3& direction) const {
  Log::Info("Looking towards (" + std::to_string(direction.x) + ", " + std::to_string(direction.y) +
            ", " + std::to_string(direction.z) + ")");
  // The point is worked out now, not in Execute, so a person that moves in between still gets the
  // old one. From (2, 0, 3) the direction (0, 0, 1) gives (2, 0, 4). Without a view the origin
  // stands in for the position.
  Vector3 position = person.BaseView() ? person.BaseView()->Position() : Vector3(0);
  return LookAt(person, position + direction);
}

}  // namespace ambervine::people
