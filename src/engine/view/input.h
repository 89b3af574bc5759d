#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/math.h"

namespace ambervine {

/// A finger on the screen, or the mouse. Positions are in points from the upper left corner.
struct Pointer {
  static constexpr float kSlop = 10;  // points that a finger may slip and still tap
  static constexpr int kKeys = 1001;  // what a key presses; the mouse is 0, and fingers are between
  int id = 0;
  Vector2 position{0, 0};
  Vector2 start{0, 0};
  Vector2 moved{0, 0};       // since the last frame
  bool wasPressed = false;   // in this frame
  bool wasReleased = false;  // in this frame; it is gone in the next
  int clickCount = 1;        // presses of the same thing, shortly after one another
  bool isHasty = false;      // it may still mean what stood here before; see `RestsFor`
};

/// What the player's fingers do. The window feeds it; tests and scripts put in touches of their
/// own.
class Input {
 public:
  static constexpr char kBackTab = '\x19';  // Tab with Shift

  const std::vector<Pointer>& Pointers() const { return _pointers; }
  /// The first finger that is down, or null.
  const Pointer* Primary() const { return _pointers.empty() ? nullptr : &_pointers.front(); }
  bool WasPressed() const { return Primary() && Primary()->wasPressed; }
  bool WasReleased() const { return Primary() && Primary()->wasReleased; }
  bool IsHeld() const { return Primary() && !Primary()->wasReleased; }
  /// The left button of the mouse is a finger; these are the others.
  enum class MouseButton { Middle, Right };
  bool WasReleased(MouseButton button) const { return _released[static_cast<int>(button)]; }
  /// The back key, or Escape, went down in this frame.
  bool WasBackPressed() const { return _wasBackPressed; }
  /// A key of a letter (in lower case), a digit, the space, Tab ('\t') or Enter ('\r') went down in
  /// this frame.
  bool WasKeyPressed(char key) const { return _keys.find(key) != std::string::npos; }
  /// Where the arrow key leads that went down in this frame, or repeats itself: (1, 0) is right.
  Vector2 Step() const { return _step; }
  /// Where those lead together that are held.
  Vector2 Steering() const;
  /// How far the wheel turned in this frame; positive zooms in.
  float Wheel() const { return _wheel; }
  /// Somebody has taken it; it zooms nothing any more.
  void UseWheel() { _wheel = 0; }
  /// Where the mouse was last, with or without a button.
  Vector2 MousePosition() const { return _mouse; }

  // What happens to the screen; it counts from the next frame on.
  void Press(Vector2 position, int id = 0);
  void MoveTo(Vector2 position, int id = 0);
  void Release(int id = 0);
  void PressBack() { _nextBack = true; }
  void PressKey(char key) { _nextKeys += key; }
  /// Again while it is held: it repeats itself.
  void PressArrow(Vector2 way);
  void ReleaseArrow(Vector2 way) { std::erase(_arrows, way); }
  void Release(MouseButton button) { _nextReleased[static_cast<int>(button)] = true; }
  void TurnWheel(float amount) { _nextWheel += amount; }
  /// Pressed and released at one place.
  void Tap(Vector2 position, int id = 0);

  void BeginFrame();

 private:
  struct Change {
    enum class Kind { Press, Move, Release } kind;
    int id;
    Vector2 position;
  };
  Pointer* Find(int id);

  std::vector<Pointer> _pointers;
  std::vector<Change> _changes;
  bool _wasBackPressed = false, _nextBack = false;
  std::string _keys, _nextKeys;
  std::vector<Vector2> _arrows, _nextSteps;  // those held; what still has its frame before it
  Vector2 _step{0, 0};
  float _wheel = 0, _nextWheel = 0;
  Vector2 _mouse{0, 0};
  std::array<bool, 2> _released{}, _nextReleased{};
};

}  // namespace ambervine
