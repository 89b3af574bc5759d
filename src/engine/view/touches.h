#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/view/element.h"

namespace ambervine {

class Clock;
class Input;
class Scenes;
struct Pointer;
struct SeenElement;

/// Brings the player's touches to the elements of the interface.
class Touches {
 public:
  Touches(const Scenes& scenes, const Input& input, const Clock& clock)
      : _scenes(scenes), _input(input), _clock(clock) {}

  /// From now on it decides which objects hear of touches.
  void SetFilter(Ref<IPointerFilter> filter) { _filter = std::move(filter); }
  /// The topmost element at a point that catches touches, or none.
  Ref<Element> ElementAt(const Vector2& point, const Vector2& screenSize) const;
  /// Whether a press there would be hasty now.
  bool IsHasty(const Vector2& point, const Vector2& screenSize);
  void Send(const Vector2& screenSize);
  /// Gives a turn of the wheel to what stands under the mouse. False: that is the map.
  bool TakeWheel(const Vector2& screenSize) const;

 private:
  struct Press {
    Ref<IPointerHandler> pressed;  // what stands there
    Ref<IPointerHandler> handler;  // who hears of it to its end; none if the filter refuses that
    bool isDrag = false;           // somebody above has taken it
    bool wasOffered = false;
    bool hasLeft = false;  // the finger is no longer where it came down
    int clickCount = 1;
    std::string meaning = {};  // that of the pressed one
  };
  struct Hit {
    Ref<Element> element;
    bool isInteractable = false;
    Ref<IPointerHandler> Handler() const;
  };
  /// What a finger finds at a place; the handler is only compared.
  struct Thing {
    const IPointerHandler* handler = nullptr;
    std::string meaning;
    explicit Thing(const Ref<IPointerHandler>& handler);
    bool operator==(const Thing&) const = default;
  };
  /// Where a finger came down last, and what has taken the place of what it met.
  struct Spot {
    Vector2 place;
    double pressed;  // real time, as below
    Thing then, now;
    double changed;
  };
  bool IsHasty(const Vector2& point, const Ref<IPointerHandler>& handler) const;
  void WatchSpot(const Vector2& screenSize);
  Hit HitAt(const Vector2& point, const Vector2& screenSize) const;
  /// Also none when the filter refuses it.
  Ref<IPointerHandler> Clickable(Ref<IPointerHandler> handler) const;
  /// The handlers above one that the filter lets through, from the inside out.
  std::vector<Ref<IPointerHandler>> Above(const Ref<IPointerHandler>& handler) const;
  Press Begin(const Pointer& pointer, const Hit& hit);
  int CountClick(const Ref<IPointerHandler>& pressed);
  void OfferDrag(Press& press, const Pointer& pointer) const;
  void End(const Press& press, const Pointer& pointer, const Hit& hit);
  void Drop(const Press& press, const Pointer& pointer, const Hit& hit) const;

  const Scenes& _scenes;
  const Input& _input;
  const Clock& _clock;
  Ref<IPointerFilter> _filter;
  std::unordered_map<int, Press> _pressed;  // by pointer
  std::optional<Spot> _spot;
  Ref<IPointerHandler> _lastPressed;
  double _lastClick = 0;  // real time
  int _clickCount = 0;
};

}  // namespace ambervine
