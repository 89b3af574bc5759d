/*
 * Shows an amount rising over a person, with signs lent out by a pool. The pool registers its
 * template and builds itself at the first spawn, then hands out and takes back the same sort of
 * object.
 */
#include "people/game/people_fx.h"

#include "core/formatting/number_formatting.h"
#include "engine/objects/templates.h"
#include "engine/tweens/tweens.h"
#include "shell/game/game_root.h"

namespace ambervine::people {

void PeopleFx::Build(SceneObject& root, const char* icon, float lift) {
  Sign& sign = root.AddChild("Amount").Add<Sign>();
  sign.icon = icon;
  sign.height = 13;
  sign.rank = 4;
  sign.lift = lift;
  root.Add<PeopleFx>()._amountLabel = sign;
}

void PeopleFx::Bind(const Ref<SceneObject>& pivot) {
  // The position is copied once, so the sign doesn't follow a pivot that moves later.
  if (pivot) Object().SetPosition(pivot->Position());
}

void PeopleFx::Show(int amount, const std::function<void()>& onFinished) {
  _amountLabel->text = "+" + core::IntExtensions::ToDotSeparated(amount, "N0");
  _amountLabel->RiseTo(0);
  Object().SetActive(true);
  // Ends a rise still under way, which would otherwise go on moving the label and hide the new
  // amount when it completed.
  _rise.Kill();
  _rise = _tweens->Change<float>(0, 1, Sign::kSecondsToRise,
                                 [this](float part) { _amountLabel->RiseTo(part); });
  _rise.SetTarget(this).SetEase(Ease::Linear).OnComplete([this] { Hide(); });
  if (onFinished) onFinished();
}

void PeopleFx::Hide() {
  _rise.Kill();
  Object().SetActive(false);
}

Ref<IPeopleFx> PeopleFxPool::Spawn() {
  constexpr int kFirstLabels = 2;
  if (!_pool) {
    // The template is registered by name, so one that is already there under this name is used as
    // it is.
    if (!_templates->Find(_name)) {
      _templates->Register(_name, [icon = _icon, lift = _lift](SceneObject& root) {
        PeopleFx::Build(root, icon, lift);
      });
    }
    _pool = std::make_unique<core::InternalPool<PeopleFx>>(
        *_templates->Find(_name), _game->Root().AddChild(_name), kFirstLabels);
  }
  return _pool->Spawn();
}

void PeopleFxPool::Despawn(const Ref<IPeopleFx>& fx) {
  if (_pool) _pool->Despawn(dynamic_cast<PeopleFx*>(fx.Get()));
}

}  // namespace ambervine::people
