#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tutorial/script/txt_command_targetable.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine {
class Clock;
class View;
}  // namespace ambervine
namespace ambervine::tutorial {
class PointerServiceAdapter;
}
namespace ambervine::world {
class CameraService;
class ISelectService;
}  // namespace ambervine::world

namespace ambervine::ui {

class IPlayerAside;

/// What commands share that lead the player's finger to a target. It may go while they wait for the
/// player: a menu closes, or a zone changes its look.
class GuidingCommand : public tutorial::TxtCommandTargetable {
 protected:
  /// Looks for the target. Without one it says so in the log.
  void FindFirst();
  /// Whether the target is still what the line names, and to be seen. While the player is aside, it
  /// isn't.
  bool IsTargetThere() const;
  /// Looks for it anew. What has just gone may come again, so this takes a moment when there is
  /// none; it ends early when the command is done.
  Routine FindAgain();
  virtual void SayMissing() const;
  virtual bool IsDone() const { return false; }

  /// Ends when the hand is in its place, or the command is done.
  Routine PointAtTarget();
  /// Ends when the first of the two hands has gone.
  Routine HideHands();
  /// Drags once from one point of the screen to another.
  void PointAcross(const Vector2& from, const Vector2& to, std::function<void()> onFinished) const;
  void ParseHand(const std::vector<std::string>& fields, std::size_t offsetField);

  std::string _targetName;
  bool _follows = false;  // the hand goes with what moves in the world
  Inject<tutorial::PointerServiceAdapter> _hands;
  Inject<Clock> _clock;

 private:
  Inject<IPlayerAside> _player;
  Inject<View> _view;
  Vector3 _offset{0, 0, 0};
  int _handType = 0;
  bool _isPlaced = false, _isHidden = false;
};

/// CLICK target [event [pointer [offset [type]]]] [FOLLOW]
/// Only the target can be touched, until the event comes. Without one, or with "_", that is the one
/// with the target's name. NO_POINTER shows no hand. A type other than 0 doesn't tap.
class TxtCommandClick final : public GuidingCommand, public tutorial::ITxtEventReceiver {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;
  void OnFinish() override;
  bool IsStep() const override { return true; }
  void OnEvent(const std::string& name) override;

 protected:
  bool IsDone() const override { return _isReached; }

 private:
  Routine LeadToTarget();

  Inject<tutorial::ITxtEventService> _events;
  Inject<world::CameraService> _camera;
  Inject<world::ISelectService> _selection;
  std::string _event;
  bool _showsHand = true, _isPointing = false, _isReached = false;
};

/// POINT target [offset [type]] [FOLLOW]   the hand stays
/// POINT HIDE
class TxtCommandPoint final : public GuidingCommand {
 public:
  void Parse(const std::string& line) override;
  Routine Process() override;

 private:
  bool _hides = false;
};

}  // namespace ambervine::ui
