#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/view/element.h"

namespace ambervine {
class Clock;
class Input;
class Scenes;
class View;
}  // namespace ambervine
namespace ambervine::world {
class CameraService;
}

namespace ambervine::ui {

class DialogPopup;
class FilteredInputModule;
class IWorldPointerService;
class Menu;
class Scroll;
class UICameraService;
class UISystem;
class Widget;

/// Lets the player do with keys what a finger does. Arrows lead from button to button, and Tab to
/// each in turn; Enter or the space presses the one that is lit, or answers a question. While no
/// screen is open, arrows move the map, and Enter opens what is below a dot in its middle, or where
/// a guide's hand points. The mouse or a finger ends all that.
class KeySteps final : public Element {
 public:
  KeySteps();
  /// Since the mouse last did something.
  bool IsUsed() const { return _isUsed; }
  /// Where on the screen the player is with the keys, or else with the mouse.
  Vector2 Aim() const;
  /// Of the button at the map's edge where he is; false: he is at none.
  bool LetGo();
  void OnUpdate() override;
  void OnEnable() override;
  void OnDisable() override;
  void Draw(Painter& painter, const Rect& rect) const override;

 private:
  struct Place {
    Widget* widget;
    Rect rect;
    Scroll* scroll;  // around it, or null
    bool isInView;   // or its scroll has to bring it there
  };
  /// Where the player was last in a screen. Its button may have gone, or be about something else.
  struct Stay {
    Ref<Menu> menu;
    std::string name, subject;
    Vector2 place;
  };
  bool IsOffered(const Widget& widget) const;
  bool IsBelowSpeech(const Widget& widget) const;
  std::vector<Place> FindPlaces() const;
  void Look();
  const Place* PlaceOfLight() const;
  const Stay* StayIn(const Menu* menu) const;
  void Remember(const Place& place);
  const Place* First() const;
  const Place* After(const Place& from, const Vector2& way) const;
  void Go(const Vector2& way);
  void GoOn(int way);
  /// The first key only shows where the player is, unless there is a question to answer.
  void Press(bool wasUsed);
  void MoveMap();
  void ShowPlace(const Vector3& place);
  /// Where a guide's hand wants a tap on the map, which stands still meanwhile.
  std::optional<Vector2> WantedPlace() const;
  void Light(const Place* place, bool isChosen = true);

  std::vector<Place> _places;  // as of the last look
  std::vector<Stay> _stays;
  Ref<Widget> _lit;
  std::string _subject;           // of what is lit
  bool _isChosen = false;         // by the player; else something better may come
  Vector2 _aim{0, 0};             // while none is lit
  std::optional<Vector3> _shown;  // the place below the dot, until the player moves on
  Subscription _showing;
  Vector2 _mouse{0, 0};                   // as it was in the last frame
  Vector2 _way{0, 0};                     // of the map
  float _speed = 0;                       // of it, in points a second
  double _movesUntil = 0, _nextLook = 0;  // real time
  bool _isUsed = false;
  bool _isOnMap = false;
  Inject<UISystem> _screens;
  Inject<FilteredInputModule> _touches;
  // Where there is a map.
  Inject<IWorldPointerService> _hand{Need::Optional};
  Inject<world::CameraService> _camera{Need::Optional};
  Inject<UICameraService> _guide{Need::Optional};
  Inject<DialogPopup> _dialog{Need::Optional};
  Inject<Clock> _clock;
  Inject<Input> _input;
  Inject<Scenes> _scenes;
  Inject<View> _view;
};

}  // namespace ambervine::ui
