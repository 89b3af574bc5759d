/*
 * Script commands that bring actors in, move them, animate them and take them away. Parse turns a
 * line into fields and keeps them; Process later finds the actor by id in the shared DummiesSystem
 * and acts on him. An actor or place that isn't found makes a command do nothing, or nearly so,
 * and the script goes on.
 */
#include "tutorial/actors/actor_commands.h"

#include <algorithm>

#include <glm/gtc/quaternion.hpp>

#include "people/person/people_view.h"
#include "tutorial/actors/dummies_system.h"

namespace ambervine::tutorial {

void TxtCommandSpawn::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _actorId = Field(fields, 1);
  ParseTarget(Field(fields, 2));
}

Routine TxtCommandSpawn::Process() {
  if (_actors->Find(_actorId)) co_return;
  DummyController* actor = _actors->SpawnFromResources(_actorId);
  // Without a place he still appears, where his template puts him.
  if (actor && Target) actor->Teleport(*Target);
}

void TxtCommandDespawn::Parse(const std::string& line) {
  _actorId = Field(GetParsedLine(line), 1);
}

Routine TxtCommandDespawn::Process() {
  _actors->Despawn(_actorId);
  co_return;
}

void TxtCommandMove::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _actorId = Field(fields, 1);
  _shouldWait = line.find("NO_WAIT") == std::string::npos;
  ParseTarget(Field(fields, 2));
}

Routine TxtCommandMove::Process() {
  DummyController* actor = _actors->Find(_actorId);
  if (!actor || !Target) co_return;
  // The walk starts in either case; NO_WAIT only lets the script go on meanwhile.
  RoutineHandle walk = actor->MoveTo(Target);
  if (_shouldWait) co_await walk;
}

void TxtCommandTeleport::Parse(const std::string& line) {
  TxtCommandTargetable::Parse(line);
  auto fields = GetParsedLine(line);
  _actorId = Field(fields, 3);
  ParseTarget(fields[1]);
}

Routine TxtCommandTeleport::Process() {
  DummyController* actor = _actors->Find(_actorId);
  if (actor && Target) actor->Teleport(*Target);
  co_return;
}

void TxtCommandAnimate::Parse(const std::string& line) {
  std::string words = line;
  // A quoted name is cut out and replaced by one dash, so its spaces don't shift the later fields.
  // Without quotes both searches give npos, and the line stays as it is.
  auto start = line.find('"'), end = line.rfind('"');
  if (end != start) {
    _animation = line.substr(start, end + 1 - start);
    std::erase(_animation, '"');
    words.replace(start, end + 1 - start, "-");
  }
  auto fields = GetParsedLine(words);
  _actorId = Field(fields, 1);
  if (_animation.empty()) _animation = Field(fields, 2);
  // A fourth field that isn't a number is the rotation; after a number, the rotation is looked for
  // in the fifth.
  if (fields.size() > 3 && !TryParseFloat(fields[3], _duration)) {
    _rotation = ParseToVector3(fields[3]);
  }
  if (fields.size() > 4 && !_rotation) _rotation = ParseToVector3(fields[4]);
}

Routine TxtCommandAnimate::Process() {
  DummyController* actor = _actors->Find(_actorId);
  if (!actor) co_return;
  if (_rotation) actor->View().SetRotation(Quaternion(glm::radians(*_rotation)));
  actor->PlayAnimation(_animation);
  // With no duration the script goes on at once.
  if (_duration > 0) co_await Seconds(_duration);
}

}  // namespace ambervine::tutorial
