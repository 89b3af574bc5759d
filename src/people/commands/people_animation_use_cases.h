#pragma once

#include <memory>
#include <string>

#include "engine/container/factory.h"
#include "people/commands/people_commands.h"

namespace ambervine::people {

/// Makes the commands by which people are animated. Those named `NoWait` act at once instead; what
/// the animator lacks, they log and leave out.
class PeopleAnimationUseCases {
 public:
  static constexpr float DEFAULT_CROSSFADE_DURATION = 0.2f;  // seconds
  using Command = std::unique_ptr<shell::ICommand>;

  /// That of the slot's view. Without a slot or a person the command has failed.
  Command PlaySlotAnimation(AmbervinePeopleController* person, zones::SlotController* slot) const;
  void PlaySlotAnimationNoWait(AmbervinePeopleController& person,
                               zones::SlotController& slot) const;
  Command PlayAnimation(AmbervinePeopleController& person, const std::string& animationName,
                        bool crossFade) const;
  void PlayAnimationNoWait(AmbervinePeopleController& person, const std::string& animationName,
                           bool crossFade) const;
  Command ResetToIdle(AmbervinePeopleController& person) const;
  void ResetToIdleNoWait(AmbervinePeopleController& person) const;

  Command PickUpTray(AmbervinePeopleController& person) const;
  Command DropTray(AmbervinePeopleController& person) const;
  void PickUpTrayNoWait(AmbervinePeopleController& person) const;
  void DropTrayNoWait(AmbervinePeopleController& person) const;
  Command PickupBox(AmbervinePeopleController& person) const;
  Command DropBox(AmbervinePeopleController& person) const;
  void PickupBoxNoWait(AmbervinePeopleController& person) const;
  void DropBoxNoWait(AmbervinePeopleController& person) const;

  static void PlayAnimationNode(const Ref<Animator>& animator, const std::string& nodeName,
                                bool crossFade, float crossFadeDuration);
  static bool IsOnNode(const AmbervinePeopleController& person, const std::string& nodeName);

 private:
  Factory<PlayAnimationCommand> _playAnimation;
  Factory<ChangeTrayStateCommand> _changeTrayState;
  Factory<ChangeBoxStateCommand> _changeBoxState;
};

}  // namespace ambervine::people
