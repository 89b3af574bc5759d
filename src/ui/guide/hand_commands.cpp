/*
 * Leads the player's finger to a target named in a script line. The shared base finds the target,
 * notices when it goes, looks for it again and moves the hand; its routines wait on flags that the
 * hand's callbacks set. CLICK repeats a cycle of locking input to the target, pointing, and
 * waiting until its event comes or the target is lost. POINT places the hand once and leaves it
 * there.
 */
#include "ui/guide/hand_commands.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "engine/view/view.h"
#include "shell/screens/player_aside.h"
#include "tutorial/script/pointer_service_adapter.h"
#include "tutorial/script/txt_event_service.h"
#include "ui/kit/scroll.h"
#include "world/camera/camera_service.h"

namespace ambervine::ui {

namespace {

constexpr const char* kNullEvent = "_";
constexpr const char* kFollow = "FOLLOW";
constexpr double kPatience = 1;  // seconds, while a target is missing

/// A list stands still as long as this lives.
class StillList {
 public:
  explicit StillList(Ref<Scroll> list) : _list(std::move(list)) {
    if (_list) _wasStill = std::exchange(_list->isStill, true);
  }
  ~StillList() {
    // Puts back the former value, not simply false, so a list that was already still remains so.
    if (_list) _list->isStill = _wasStill;
  }
  // A copy would release the list when the first of the two is destroyed.
  StillList(const StillList&) = delete;
  StillList& operator=(const StillList&) = delete;

 private:
  Ref<Scroll> _list;
  bool _wasStill = false;
};

}  // namespace

// All that point

void GuidingCommand::SayMissing() const {
  Log::Error("#TUTORIAL# Target with name " + _targetName + " not found");
}

void GuidingCommand::FindFirst() {
  ParseTarget(_targetName);
  if (!Target) SayMissing();
}

bool GuidingCommand::IsTargetThere() const {
  // The name is looked up afresh, so a new object with the same name counts as a lost target. The
  // caller then finds it again and locks and points to the new one.
  return Target && !_player->IsAside() && FindTarget(_targetName) == Target;
}

Routine GuidingCommand::FindAgain() {
  // A replacement that is already there is taken at once, without hiding the hand.
  Target = _player->IsAside() ? nullptr : FindTarget(_targetName);
  if (Target) co_return;
  _hands->HidePointers({});
  co_await Until([this] { return !_player->IsAside() || IsDone(); });
  // The patience starts only when the player is back, so time spent aside doesn't use it up.
  double end = _clock->RealTime() + kPatience;
  co_await Until([this, end] {
    Target = FindTarget(_targetName);
    return Target || IsDone() || _clock->RealTime() > end;
  });
  if (!Target && !IsDone()) SayMissing();
}

// The hand type follows the offset: CLICK passes 4, so its type is field 5. Missing fields keep
// the defaults.
void GuidingCommand::ParseHand(const std::vector<std::string>& fields, std::size_t offsetField) {
  if (fields.size() > offsetField) _offset = ParseToVector3(fields[offsetField]);
  if (fields.size() > offsetField + 1) _handType = ToInt(fields[offsetField + 1]);
}

Routine GuidingCommand::PointAtTarget() {
  // Reset before the request, as the callback might come while the call is still running.
  _isPlaced = false;
  auto onPlaced = [this] { _isPlaced = true; };
  if (Element* element = Target->GetElement()) {
    _hands->PointToInterface(Ref<const Element>(element), {_offset.x, _offset.y}, _handType,
                             onPlaced);
  } else if (_follows) {
    _hands->FollowWorldObject(Ref<const SceneObject>(Target), _offset, onPlaced);
  } else {
    _hands->PointToWorld(*Target, _offset, onPlaced);
  }
  // The player may finish before the hand arrives; without IsDone the command would go on waiting
  // for it.
  co_await Until([this] { return _isPlaced || IsDone(); });
}

Routine GuidingCommand::HideHands() {
  _isHidden = false;
  _hands->HidePointers([this] { _isHidden = true; });
  co_await Until([this] { return _isHidden; });
}

void GuidingCommand::PointAcross(const Vector2& from, const Vector2& to,
                                 std::function<void()> onFinished) const {
  auto part = [this](const Vector2& place) {
    // Turns a point into fractions of the view and flips the vertical axis: in a view of 1000 by
    // 500, (250, 100) becomes (0.25, 0.8).
    Vector2 onScreen = place / _view->Size();
    return Vector2(onScreen.x, 1 - onScreen.y);
  };
  _hands->PointAcross(part(from), part(to), std::move(onFinished));
}

// CLICK

void TxtCommandClick::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  // Taken out before the fields are read by position, so FOLLOW may stand anywhere in the line.
  _follows = std::erase(fields, kFollow) > 0;  // it isn't taken for the event
  _targetName = Field(fields, 1);
  _event = fields.size() > 2 && fields[2] != kNullEvent ? fields[2] : _targetName;
  _showsHand = fields.size() <= 3 || fields[3] != "NO_POINTER";
  ParseHand(fields, 4);
}

Routine TxtCommandClick::Process() {
  FindFirst();
  if (!Target) {
    co_await NextFrame();
    co_return;
  }
  {
    // Listening starts before input is opened to the target, so the event of a quick tap isn't
    // missed.
    tutorial::TxtEventListening listening(*_events, *this);
    _isReached = false;
    _camera->Lock();
    while (Target && !_isReached) {
      co_await LeadToTarget();
      if (!_isReached) co_await FindAgain();
    }
    co_await NextFrame();
  }
  co_await HideHands();
  // The hand is already hidden here. With the flag left set, OnFinish would hide the pointers once
  // more.
  _isPointing = false;
}

/// Until the event comes or the target has gone.
Routine TxtCommandClick::LeadToTarget() {
  bool isElement = Target->GetElement() != nullptr;
  // Scrolling would carry the element away from under the hand, so its list is held until this
  // routine ends.
  StillList list(_showsHand && isElement ? Target->GetInParents<Scroll>() : nullptr);
  _selection->Lock(*Target);  // the player may be quicker than the hand
  if (_showsHand) {
    _isPointing = true;
    co_await PointAtTarget();
  }
  co_await Until([this] { return _isReached || !IsTargetThere(); });
}

void TxtCommandClick::OnEvent(const std::string& name) {
  if (name != _event) return;
  // Closes input at once, before the waiting routine wakes, so further touches find no target.
  _selection->Lock("PerritoBonito123");  // no object has this name
  _isReached = true;
}

/// The script may have been cut short.
void TxtCommandClick::OnFinish() {
  if (std::exchange(_isPointing, false)) _hands->HidePointers({});
}

// POINT

void TxtCommandPoint::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _targetName = Field(fields, 1);
  _hides = _targetName == "HIDE";
  _follows = std::ranges::find(fields, kFollow) != fields.end();
  ParseHand(fields, 2);
}

Routine TxtCommandPoint::Process() {
  if (_hides) {
    co_await HideHands();
    co_return;
  }
  FindFirst();
  if (Target) co_await PointAtTarget();
}

}  // namespace ambervine::ui
