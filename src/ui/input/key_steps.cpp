#include "ui/input/key_steps.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>

#include <glm/common.hpp>
#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/objects/naming.h"
#include "engine/objects/scene_object.h"
#include "engine/view/element_walk.h"
#include "engine/view/input.h"
#include "engine/view/painter.h"
#include "engine/view/view.h"
#include "shell/screens/guide_ports.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/input/filtered_input_module.h"
#include "ui/kit/buy_button.h"
#include "ui/kit/controls.h"
#include "ui/kit/draggable_button.h"
#include "ui/kit/scroll.h"
#include "ui/menus/ui_system.h"
#include "ui/services/ui_camera_service.h"
#include "world/camera/camera_service.h"

namespace ambervine::ui {

namespace {

constexpr int kOrder = 1999;           // over all but the hands that point at something
constexpr float kToMap = 200;          // points without a button beside one of the main menu
constexpr float kMostAside = 3;        // times the way ahead
constexpr double kBetweenLooks = 0.1;  // seconds
constexpr double kShortestMove = 0.1;  // seconds, of the map
// Of the map, in points a second: it gets faster while the key is held.
constexpr float kSlowest = 300, kFastest = 900, kFasterPerSecond = 1500;
constexpr float kScrollSeconds = 0.25f;
constexpr float kSliderSteps = 20;  // of one that can have any value
constexpr Vector2 kBeside{1, 1};    // there is nothing but what lies behind a popup

/// How much room is between them, from side to side or from top to bottom.
float Between(const Rect& one, const Rect& other, int axis) {
  return std::max(
      {0.0f, one.position[axis] - other.End()[axis], other.position[axis] - one.End()[axis]});
}

/// Of a slider the knob, since there are words close by.
Widget& WhatIsLit(Widget& widget) {
  return dynamic_cast<Slider*>(&widget) ? *widget.Parts().back() : widget;
}

const std::string& NameOf(const Widget& widget) {
  return widget.Object().Name();
}

Menu* ScreenOf(const Widget& widget) {
  return widget.Object().GetInParents<Menu>().Get();
}

/// Lines of a list are used again for something else.
std::string SubjectOf(const Widget& widget) {
  auto* button = dynamic_cast<const Button*>(&widget);
  return button ? button->subject : "";
}

/// Whoever was there is led back to what he didn't do in the end, but never to a price in gems.
bool NeedsCare(const Widget& widget, bool wasThere) {
  auto* button = dynamic_cast<const Button*>(&widget);
  return button && button->NeedsCare() && !(wasThere && button->isFinal);
}

/// What its screen is about.
bool IsMain(const Widget& widget) {
  auto* button = dynamic_cast<const Button*>(&widget);
  return button ? button->isMain : dynamic_cast<const DraggableButton*>(&widget) != nullptr;
}

/// By a guide; without one, everything is.
bool IsWanted(const SceneObject& object, const FilteredInputModule& touches) {
  const std::string& name = touches.ClickableObject();
  return name.empty() || IsCalled(object, name);
}

}  // namespace

KeySteps::KeySteps() {
  order = kOrder;
}

void KeySteps::OnEnable() {
  if (!_guide) return;
  _showing = _guide->onShown.Subscribe([this](const Vector3& place) {
    if (_isUsed) _shown = place;
  });
}

void KeySteps::OnDisable() {
  _showing = {};
  Light(nullptr);
}

bool KeySteps::IsOffered(const Widget& widget) const {
  auto* button = dynamic_cast<const Button*>(&widget);
  auto* tool = dynamic_cast<const DraggableButton*>(&widget);
  // What can't be paid tells where more comes from.
  const bool canTell = dynamic_cast<const BuyButton*>(&widget) != nullptr;
  const bool isOn = widget.ShownState() != State::Disabled;
  bool isThere = isOn && dynamic_cast<const Slider*>(&widget) != nullptr;
  if (tool) isThere = tool->onKey && tool->IsInteractable();
  if (button) isThere = button->animatesOnClick && (canTell ? isOn : button->IsInteractable());
  return isThere && _touches->IsClickable(widget.Object()) && !IsBelowSpeech(widget);
}

/// The main menu does nothing for whoever taps at what somebody says.
bool KeySteps::IsBelowSpeech(const Widget& widget) const {
  return _dialog && _dialog->Covers(widget) && ScreenOf(widget) == _screens->MainMenu();
}

std::vector<KeySteps::Place> KeySteps::FindPlaces() const {
  std::vector<Place> places;
  const auto seen = ElementWalk::Through(*_scenes, _view->Size(), ElementWalk::Purpose::Touch);
  for (const SeenElement& one : seen) {
    auto* widget = dynamic_cast<Widget*>(one.element);
    if (!widget || !one.isInteractable || !IsOffered(*widget)) continue;
    const Rect rect = one.OnScreen();
    const Vector2 middle = rect.Center();
    const SeenElement* top = ElementWalk::TopmostAt(
        seen, glm::clamp(middle, one.clip.position, one.clip.End() - Vector2(1, 1)));
    if (!top) continue;
    const SceneObject& hit = top->element->Object();
    Ref<Scroll> scroll = widget->Object().GetInParents<Scroll>();
    const bool isInView = one.clip.Contains(middle);
    const bool isFree = isInView ? hit.GetInParents<IPointerHandler>() ==
                                       widget->Object().GetInParents<IPointerHandler>()
                                 : scroll && hit.GetInParents<Scroll>() == scroll;
    if (isFree) places.push_back({widget, rect, scroll.Get(), isInView});
  }
  return places;
}

void KeySteps::OnUpdate() {
  const Pointer* finger = _input->Primary();
  const Vector2 mouse = _input->MousePosition();
  if (std::exchange(_mouse, mouse) != mouse || (finger && finger->id != Pointer::kKeys)) {
    _isUsed = false;
    _shown.reset();
    return Light(nullptr);
  }
  const bool isStep = _input->Step() != Vector2(0, 0);
  const int turn =
      (_input->WasKeyPressed('\t') ? 1 : 0) - (_input->WasKeyPressed(Input::kBackTab) ? 1 : 0);
  const bool isPress = _input->WasKeyPressed('\r') || _input->WasKeyPressed(' ');
  const bool isKey = isStep || turn != 0 || isPress;
  if (isKey || (_isUsed && _clock->UnscaledTime() >= _nextLook)) {
    _nextLook = _clock->UnscaledTime() + kBetweenLooks;
    Look();
    const bool wasUsed = std::exchange(_isUsed, true);
    if (isPress) {
      Press(wasUsed);
    } else if (turn != 0) {
      GoOn(turn);
    } else if (isStep) {
      Go(_input->Step());
    }
  }
  if (_isUsed && _isOnMap && !_lit) MoveMap();
}

void KeySteps::Look() {
  _places = FindPlaces();
  const Vector2 middle = _view->Size() / 2.0f;
  Menu* top = _screens->TopMostMenu();
  // A guide that wants a certain button leads there.
  const bool isWanted =
      _touches->isFilterEnabled() && std::ranges::any_of(_places, [this](const Place& place) {
        return IsWanted(place.widget->Object(), *_touches);
      });
  _isOnMap = _camera && !top && !_view->IsOverInterface(middle) && !isWanted;
  if (!_isUsed) _aim = middle;

  std::erase_if(_stays, [this](const Stay& stay) {
    return std::ranges::find(_screens->MenusStack(), stay.menu) == _screens->MenusStack().end();
  });
  const Place* place = PlaceOfLight();
  if (place && _isChosen) return Remember(*place);
  if (!place && (!_isUsed || _isOnMap)) return Light(nullptr);
  // Another screen has come, or the button has gone; what replaces it may need a moment.
  const Stay* stay = StayIn(top);
  const Place* first = First();
  // It lit something else while nothing in the new screen could be pressed yet.
  if (place && first && ScreenOf(*place->widget) != ScreenOf(*first->widget)) place = nullptr;
  // Who pressed something here shouldn't close it with his next press, or buy something else.
  const bool isAgain = first && stay && NameOf(*first->widget) == stay->name;
  const bool isRash = first && stay && !isAgain && !isWanted &&
                      ((top && first->widget == top->closeButton.Get()) ||
                       dynamic_cast<const BuyButton*>(first->widget));
  if (!place && isRash) return Light(nullptr);
  const bool isBetter = place && first && stay && !isRash && NameOf(*place->widget) != stay->name &&
                        (isAgain || (IsMain(*first->widget) && !IsMain(*place->widget)));
  if (!place || isBetter) Light(first, false);
}

const KeySteps::Place* KeySteps::PlaceOfLight() const {
  auto found = std::ranges::find(_places, _lit.Get(), &Place::widget);
  return !_lit || found == _places.end() || SubjectOf(*_lit) != _subject ? nullptr : &*found;
}

const KeySteps::Stay* KeySteps::StayIn(const Menu* menu) const {
  auto stay = std::ranges::find(_stays, menu, [](const Stay& one) { return one.menu.Get(); });
  return stay == _stays.end() ? nullptr : &*stay;
}

void KeySteps::Remember(const Place& place) {
  Menu* top = _screens->TopMostMenu();
  if (!top) return;
  std::erase_if(_stays, [top](const Stay& one) { return one.menu.Get() == top; });
  _stays.push_back({top, NameOf(*place.widget), SubjectOf(*place.widget), place.rect.Center()});
}

/// Of the screen in front; where the player was before, if he has been there, or else the next one
/// that does the same.
const KeySteps::Place* KeySteps::First() const {
  const Menu* top = _screens->TopMostMenu();
  if (!top) top = _screens->MainMenu();
  const Stay* stay = StayIn(top);
  auto rank = [&](const Place& place) {
    const SceneObject& object = place.widget->Object();
    const bool isInFront = ScreenOf(*place.widget) == top;
    const bool isWanted = IsWanted(object, *_touches);
    const bool isLike = stay && object.Name() == stay->name;
    const bool isSame = isLike && SubjectOf(*place.widget) == stay->subject;
    const bool isClose = top && place.widget == top->closeButton.Get();
    return std::tuple(!isInFront, !isWanted, NeedsCare(*place.widget, isSame), !isSame, !isLike,
                      !IsMain(*place.widget), isClose, !place.isInView,
                      stay ? glm::distance(place.rect.Center(), stay->place) : 0);
  };
  auto first = std::ranges::min_element(_places, {}, rank);
  return first == _places.end() ? nullptr : &*first;
}

/// The nearest one that way, and of two the one more in line. What is aside counts as twice as far;
/// a list is left at its end only, and a screen by Tab only.
const KeySteps::Place* KeySteps::After(const Place& from, const Vector2& way) const {
  const Menu* screen = ScreenOf(*from.widget);
  const int axis = way.x != 0 ? 0 : 1;
  const Place* nearest = nullptr;
  std::pair<bool, float> least;
  for (const Place& place : _places) {
    if (!_isOnMap && screen && ScreenOf(*place.widget) != screen) continue;
    const bool isInList = place.scroll && place.scroll == from.scroll;
    const Vector2 toMiddle = place.rect.Center() - from.rect.Center();
    const float overlap = std::min(from.rect.size[axis], place.rect.size[axis]) / 2;
    if (toMiddle[axis] * way[axis] <= overlap || (!place.isInView && !isInList)) continue;
    const float aside = Between(from.rect, place.rect, 1 - axis);
    if (aside > kMostAside * std::abs(toMiddle[axis])) continue;
    const std::pair<bool, float> far(!isInList, Between(from.rect, place.rect, axis) + 2 * aside +
                                                    0.1f * std::abs(toMiddle[1 - axis]));
    if (nearest && far >= least) continue;
    nearest = &place;
    least = far;
  }
  return nearest;
}

void KeySteps::Go(const Vector2& way) {
  const Place* from = PlaceOfLight();
  const Place* next = from ? After(*from, way) : nullptr;
  if (_isOnMap) {
    const int axis = way.x != 0 ? 0 : 1;
    if (next && Between(from->rect, next->rect, axis) < kToMap) return Light(next);
    Light(nullptr);
    _way = way;
    _movesUntil = _clock->UnscaledTime() + kShortestMove;
    return;
  }
  if (!from) return Light(First());
  if (auto* slider = dynamic_cast<Slider*>(from->widget); slider && way.x != 0) {
    const float steps = slider->steps > 0 ? static_cast<float>(slider->steps) : kSliderSteps;
    const float value = std::clamp(slider->Value() + way.x / steps, 0.0f, 1.0f);
    return _input->Tap(slider->PlaceOf(value), Pointer::kKeys);
  }
  if (next) Light(next);
}

void KeySteps::GoOn(int way) {
  const Place* from = PlaceOfLight();
  if (!from) return Light(First());
  const int count = static_cast<int>(_places.size());
  const int at = static_cast<int>(from - _places.data());
  Light(&_places[static_cast<std::size_t>((at + way + count) % count)]);
}

void KeySteps::Press(bool wasUsed) {
  if (_places.empty()) {
    // Somebody speaks, say: a tap beside him goes on.
    Ref<Element> around = _view->ElementAt(kBeside);
    if (around && around->Object().Get<BackgroundButton>()) _input->Tap(kBeside, Pointer::kKeys);
    if (around || !_isOnMap) return;
  }
  if (!_lit && !_isOnMap) {
    const Menu* top = _screens->TopMostMenu();
    Light(First());
    // What needs care has to be seen before it is answered.
    const bool needsCare = std::ranges::any_of(
        _places, [](const Place& place) { return NeedsCare(*place.widget, false); });
    if (!top || !top->MustBeAnswered() || !_lit || needsCare) return;
  }
  if (!_lit && !wasUsed) return;  // now he sees what is in the middle
  if (const Place* place = PlaceOfLight()) Remember(*place);
  if (auto* tool = dynamic_cast<DraggableButton*>(_lit.Get())) return tool->onKey();
  if (!dynamic_cast<Slider*>(_lit.Get())) _input->Tap(Aim(), Pointer::kKeys);
}

bool KeySteps::LetGo() {
  if (!_isOnMap || !_lit) return false;
  Light(nullptr);
  return true;
}

/// The dot stays in the middle, or comes back there by and by. Where the map ends, it goes on
/// towards the edge of the screen.
void KeySteps::MoveMap() {
  if (auto wanted = WantedPlace()) {
    _aim = *wanted;
    return;
  }
  Vector2 way = _input->Steering();
  if (way == Vector2(0, 0) && _clock->UnscaledTime() < _movesUntil) way = _way;
  const auto seconds = static_cast<float>(_clock->UnscaledDeltaTime());
  const bool isMoving = way != Vector2(0, 0);
  _speed = isMoving ? std::min(kFastest, _speed + kFasterPerSecond * seconds) : kSlowest;
  if (isMoving) _shown.reset();
  if (_shown) ShowPlace(*_shown);
  if (!isMoving) return;
  const float step = _speed * seconds;
  const Vector2 goal = glm::clamp(_aim + way * step, Vector2(0, 0), _view->Size() - Vector2(1, 1));
  const Vector2 middle = _view->Size() / 2.0f;
  const Vector3 ground = _camera->Camera().ScreenToGround(goal);
  // The map waits until the dot has come to the middle.
  const Vector2 ahead = glm::max((goal - middle) * way, Vector2(0, 0));
  _camera->BringToMiddle(middle + glm::min(ahead, Vector2(2 * step)) * way);
  _aim = _camera->Camera().WorldToScreen(ground);
}

/// Where nothing covers it.
void KeySteps::ShowPlace(const Vector3& place) {
  const Camera& camera = _camera->Camera();
  _aim = camera.WorldToScreen(place);
  const bool isSeen = Rect{{0, 0}, _view->Size()}.Contains(_aim) && !_view->IsOverInterface(_aim);
  if (isSeen) return;
  _camera->BringToMiddle(_aim);
  _aim = camera.WorldToScreen(place);
}

std::optional<Vector2> KeySteps::WantedPlace() const {
  auto place = _touches->isFilterEnabled() ? _hand->PointedAt() : std::nullopt;
  return place ? std::optional(_camera->Camera().WorldToScreen(*place)) : std::nullopt;
}

Vector2 KeySteps::Aim() const {
  if (!_isUsed) return _input->MousePosition();
  return _lit ? _lit->GetRect(_view->Size()).Center() : _aim;
}

void KeySteps::Draw(Painter& painter, const Rect&) const {
  if (!_isUsed || !_isOnMap || _lit) return;
  painter.FillEllipse(_aim, {14, 14}, {0.17f, 0.11f, 0.21f, 1});
  painter.FillEllipse(_aim, {12, 12}, {1, 1, 1, 1});
  painter.FillEllipse(_aim, {8, 8}, {1, 0.6f, 0, 1});
}

void KeySteps::Light(const Place* place, bool isChosen) {
  if (_lit) WhatIsLit(*_lit).isLit = false;
  _lit = place ? place->widget : nullptr;
  if (!place) return;
  _subject = SubjectOf(*_lit);
  _isChosen = isChosen;
  WhatIsLit(*_lit).isLit = true;
  for (Ref<Scroll> scroll = place->scroll; scroll;) {
    const int axis = scroll->isSideways ? 0 : 1;
    const Rect view = scroll->GetRect(_view->Size());
    const bool isCut = place->rect.position[axis] < view.position[axis] ||
                       place->rect.End()[axis] > view.End()[axis];
    if (isCut) scroll->MoveToCenterOf(*_lit, kScrollSeconds);
    Ref<SceneObject> outer = scroll->Object().Parent();
    scroll = outer ? outer->GetInParents<Scroll>() : nullptr;
  }
}

}  // namespace ambervine::ui
