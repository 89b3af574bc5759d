#include "ui/listeners/mouse_light.h"

#include <algorithm>
#include <utility>

#include "engine/base/clock.h"
#include "engine/objects/scene_object.h"
#include "engine/scenery/thing.h"
#include "engine/tweens/tweens.h"
#include "engine/view/drawable.h"
#include "engine/view/input.h"
#include "engine/view/material.h"
#include "engine/view/view.h"
#include "shell/materials/material_changer.h"
#include "ui/input/filtered_input_module.h"
#include "ui/input/key_steps.h"
#include "ui/kit/button.h"
#include "ui/kit/hand.h"
#include "ui/listeners/select_listener.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zone_view.h"

namespace ambervine::ui {

namespace {

constexpr double kBetweenSearches = 0.05, kAtRest = 0.25;  // seconds

/// Pale colours need more of it to be noticed.
Color Brightened(const Color& color) {
  const float pale = std::min({color.r, color.g, color.b});
  return Blend(color, {1, 1, 1, color.a}, 0.2f + 0.8f * pale * pale);
}

/// A room is lit less than a table: it is much that changes, and what stands in it is meant more
/// often. Who has no mouse in his hand looks for where he is, also on what is white already.
std::shared_ptr<const Material> LightOf(const SceneObject& look, bool isForKeys) {
  constexpr float kTable = 3;  // metres from side to side
  const float light = isForKeys ? 0.3f : 0.14f;
  float longest = kTable;
  for (const auto& thing : look.GetAllInChildren<Thing>()) {
    if (!thing->model) continue;
    const Vector3 size = thing->model->bounds.max - thing->model->bounds.min;
    longest = std::max({longest, size.x, size.z});
  }
  return std::make_shared<const Material>(
      Material{"hover", {1, 0.7f, 0.1f, isForKeys ? 0.45f : 0}, 1, light * kTable / longest});
}

}  // namespace

MouseLight::MouseLight() = default;
MouseLight::~MouseLight() = default;

void MouseLight::OnDisable() {
  LightButton(nullptr);
  LightPlace(nullptr);
}

void MouseLight::OnLateUpdate() {
  if (_input->Primary()) return LightPlace(nullptr);  // what opens now may light it in its own way
  if (!HasMouse(*_input) && !_keys->IsUsed()) return;
  const double pause = _keys->Aim() == _aim ? kAtRest : kBetweenSearches;
  if (_clock->UnscaledTime() < _lastSearch + pause) return;
  _lastSearch = _clock->UnscaledTime();
  _aim = _keys->Aim();
  if (std::exchange(_isForKeys, _keys->IsUsed()) != _keys->IsUsed()) LightPlace(nullptr);
  LightButton(FindButton());
  LightPlace(FindLook());
}

Ref<Button> MouseLight::FindButton() const {
  Ref<Element> element = _view->ElementAt(_keys->Aim());
  Ref<Button> button = element ? element->Object().GetInParents<Button>() : nullptr;
  bool isOffered = button && button->animatesOnClick && button->IsInteractable() &&
                   _touches->IsClickable(button->Object());
  return isOffered ? button : nullptr;
}

/// What the button shows may change meanwhile, and its content may bring a colour of its own.
void MouseLight::LightButton(const Ref<Button>& button) {
  if (_button && _button->tint == _tint) _button->tint = {0, 0, 0, 0};
  _button = button;
  if (!button || button->tint.a > 0 || button->GetLook().fill.a == 0) return;
  _tint = Brightened(button->GetLook().fill);
  button->tint = _tint;
}

Ref<SceneObject> MouseLight::FindLook() const {
  auto* zone = _listener->ZoneToOpen(_selection->FindAt(_keys->Aim()));
  auto* view = zone ? dynamic_cast<zones::ZoneView*>(zone->BaseView().Get()) : nullptr;
  return view ? view->SceneInstance() : nullptr;
}

void MouseLight::LightPlace(const Ref<SceneObject>& look) {
  if (look == _look) return;
  if (_lit) _lit->ResetMaterial();
  _lit.reset();
  _look = look;
  if (!look) return;
  auto things = look->GetAllInChildren<Drawable>(Inactive::Include);
  bool isCovered = std::ranges::any_of(things, [](const auto& thing) {
    return thing->material != nullptr && thing->material->name.find("shadow") == std::string::npos;
  });
  if (isCovered) return;
  _lit = std::make_unique<shell::MaterialChanger>(std::move(things));
  _lit->ChangeMaterial(LightOf(*look, _isForKeys), {"shadow"});
}

}  // namespace ambervine::ui
