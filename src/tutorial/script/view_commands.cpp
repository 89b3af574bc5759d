/*
 * Commands that move the camera, narrow what can be touched and play effects. `Parse` only stores
 * words and numbers; targets are looked up in `Process`, because the whole script is parsed before
 * its first line runs and an object may appear in between.
 */
#include "tutorial/script/view_commands.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/objects/scene_object.h"
#include "shell/screens/guide_ports.h"
#include "world/camera/camera_service.h"
#include "world/effects/world_fx.h"

namespace ambervine::tutorial {

namespace {
constexpr const char *kNoWait = "NO_WAIT", *kNoMark = "NO_MARK";
}

void TxtCommandCamera::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  // NO_MARK is taken out, so it can't be read as a time or an offset. NO_WAIT stays in the list,
  // which the lines below allow for.
  _shouldMark = std::erase(fields, kNoMark) == 0;
  _action = Field(fields, 1);
  if (_action == "ZOOM") {
    TryParseFloat(Field(fields, 2), _zoom);
  } else if (_action == "CENTER" || fields.size() > 2) {
    // CENTER can't do without a target, so a missing one throws `BadLine`. LOCK reaches this only
    // when a third field is there.
    _targetName = Field(fields, 2);
  }
  // With NO_WAIT in this place the reading fails and the time is 0.
  if (fields.size() > 3) TryParseFloat(fields[3], _time);
  _shouldWait = std::ranges::find(fields, kNoWait) == fields.end();
  if (fields.size() > 4 && fields[4] != kNoWait) _offset = ParseToVector3(fields[4]);
}

Routine TxtCommandCamera::Process() {
  if (!_targetName.empty()) ParseTarget(_targetName);
  if (_action == "UNLOCK") {
    _camera->Unlock();
  } else if (_action == "LOCK") {
    // A target that was named but not found ends in the plain lock, after `ParseTarget` has logged
    // it.
    Target ? _camera->LockOnElement(Target, _offset) : _camera->Lock();
  } else if (_action == "CENTER") {
    if (!Target) co_return;
    _camera->Lock();
    // What is already in sight isn't centered on, so the command ends at once, without the wait
    // for the movement.
    if (_camera->IsInSight(Target->Position())) {
      if (_shouldMark) _places->MarkZone(_targetName);
      co_return;
    }
    _camera->CenterOn(Target->Position() + _offset, _time);
    // A tenth of a second longer than the movement, so the next command starts after it: a time of
    // 2 waits 2.1 seconds.
    if (_shouldWait) co_await Seconds(_time + 0.1);
  } else if (_action == "ZOOM") {
    _camera->Lock();
    if (_camera->HasRoom()) co_return;
    _camera->ZoomTo(_zoom, _time, Ease::InOutSine);
    if (_shouldWait) co_await Seconds(_time + 0.1);
  } else {
    Log::Error("Invalid camera command");
  }
}

void TxtCommandFilterInput::Parse(const std::string& line) {
  // This command has no target of its own and splits the plain line, so quotes don't hold a name
  // together here.
  _objectName = Field(GetParsedLine(line), 1);
}

Routine TxtCommandFilterInput::Process() {
  _camera->Lock();
  _selection->Lock(_objectName);
  co_return;
}

void TxtCommandParticle::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _action = Field(fields, 1);
  _effect = Field(fields, 2);
  _targetName = Field(fields, 3);
  if (fields.size() > 4) _offset = ParseToVector3(fields[4]);
}

Routine TxtCommandParticle::Process() {
  ParseTarget(_targetName);
  if (_action == "PLAY" && Target) Play();
  co_await NextFrame();
}

void TxtCommandParticle::Play() {
  const world::WorldFxLook* look = _effects->effects.Find(_effect);
  if (!look) return Log::Error("#TUTORIAL# There is no effect " + _effect);
  // The effect hangs on a new child of the target, so the offset counts from the target and not
  // from the world's origin.
  SceneObject& object = Target->AddChild(_effect);
  object.SetLocalPosition(_offset);
  auto& effect = object.Add<world::WorldFxController>();
  effect.SetLook(*look);
  effect.Play();
}

}  // namespace ambervine::tutorial
