/*
 * Gathers touches, keys and wheel turns as they come and hands them out frame by frame. The
 * feeding methods mostly fill `_changes` and the `_next` members, and `BeginFrame` moves these to
 * where the getters look; only the held arrows and the place of the mouse change at once.
 */
#include "engine/view/input.h"

#include <algorithm>
#include <numeric>
#include <utility>

namespace ambervine {

void Input::Press(Vector2 position, int id) {
  _changes.push_back({Change::Kind::Press, id, position});
}
void Input::MoveTo(Vector2 position, int id) {
  if (id == 0) _mouse = position;
  _changes.push_back({Change::Kind::Move, id, position});
}
void Input::Release(int id) {
  _changes.push_back({Change::Kind::Release, id, {0, 0}});
}

void Input::Tap(Vector2 position, int id) {
  Press(position, id);
  Release(id);
}

void Input::PressArrow(Vector2 way) {
  const bool isHeld = std::ranges::find(_arrows, way) != _arrows.end();
  if (!isHeld) _arrows.push_back(way);
  if (!isHeld || _nextSteps.empty()) _nextSteps.push_back(way);  // it doesn't run on when released
}

// Right and down together give (1, 1), which is longer than 1; opposite arrows cancel out.
Vector2 Input::Steering() const {
  return std::accumulate(_arrows.begin(), _arrows.end(), Vector2(0, 0));
}

Pointer* Input::Find(int id) {
  auto found = std::find_if(_pointers.begin(), _pointers.end(),
                            [id](const Pointer& pointer) { return pointer.id == id; });
  return found == _pointers.end() ? nullptr : &*found;
}

void Input::BeginFrame() {
  std::erase_if(_pointers, [](const Pointer& pointer) { return pointer.wasReleased; });
  for (Pointer& pointer : _pointers) {
    pointer.wasPressed = false;
    pointer.moved = {0, 0};
  }
  _wasBackPressed = std::exchange(_nextBack, false);
  _keys = std::exchange(_nextKeys, {});
  // One step a frame: two quick presses are seen in two frames.
  _step = _nextSteps.empty() ? Vector2(0, 0) : _nextSteps.front();
  if (!_nextSteps.empty()) _nextSteps.erase(_nextSteps.begin());
  _wheel = std::exchange(_nextWheel, 0.0f);
  _released = std::exchange(_nextReleased, {});

  // A finger that comes and goes within a frame is seen to come in this one and to go in the next.
  std::vector<Change> later;
  for (const Change& change : std::exchange(_changes, {})) {
    Pointer* pointer = Find(change.id);
    bool isDelayed = std::any_of(later.begin(), later.end(),
                                 [&](const Change& other) { return other.id == change.id; });
    // Once a change of an id waits, its later ones wait too, so that their order holds. Press,
    // release and press between two frames show the finger down in the first frame, up in the
    // second and down again in the third.
    if (isDelayed) {
      later.push_back(change);
    } else if (change.kind == Change::Kind::Press) {
      if (pointer) {  // its release got lost, or is still to be seen
        if (!pointer->wasPressed) pointer->wasReleased = true;
        later.push_back(change);
      } else {
        _pointers.push_back({change.id, change.position, change.position, {0, 0}, true, false});
      }
    } else if (pointer && change.kind == Change::Kind::Move) {
      if (pointer->wasReleased) continue;
      // Several moves in a frame add up.
      pointer->moved += change.position - pointer->position;
      pointer->position = change.position;
    } else if (pointer && pointer->wasPressed) {
      later.push_back(change);
    } else if (pointer) {
      pointer->wasReleased = true;
    }
  }
  _changes = std::move(later);
}

}  // namespace ambervine
