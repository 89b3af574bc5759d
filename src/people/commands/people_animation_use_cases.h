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
  Command PlaySlotAnimation(PeopleController* person, zones::SlotController* slot) const;
  void PlaySlotAnimationNoWait(PeopleController& person, zones::SlotController& slot) const;
  Command PlayAnimation(PeopleController& person, const std::string& animationName,
                        bool crossFade) const;
  void PlayAnimationNoWait(PeopleController& person, const std::string& animationName,
                           bool crossFade) const;
  Command ResetToIdle(PeopleController& person) const;
  void ResetToIdleNoWait(PeopleController& person) const;

  Command PickUpTray(PeopleController& person) const;
  Command DropTray(PeopleController& person) const;
  void PickUpTrayNoWait(PeopleController& person) const;
  void DropTrayNoWait(PeopleController& person) const;
  Command PickupBox(PeopleController& person) const;
  Command DropBox(PeopleController& person) const;
  void PickupBoxNoWait(PeopleController& person) const;
  void DropBoxNoWait(PeopleController& person) const;

  static void PlayAnimationNode(const Ref<Animator>& animator, const std::string& nodeName,
                                bool crossFade, float crossFadeDuration);
  static bool IsOnNode(const PeopleController& person, const std::string& nodeName);

 private:
  Factory<PlayAnimationCommand> _playAnimation;
  Factory<ChangeTrayStateCommand> _changeTrayState;
  Factory<ChangeBoxStateCommand> _changeBoxState;
};

}  // namespace ambervine::people
