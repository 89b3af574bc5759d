#include "people/game/people_fx.h"

#include "core/formatting/number_formatting.h"
#include "engine/objects/templates.h"
#include "engine/view/drawable.h"
#include "shell/game/game_root.h"

namespace ambervine::people {

void PeopleFx::Bind(const Ref<SceneObject>& pivot) {
  if (pivot) Object().SetPosition(pivot->Position());
}

void PeopleFx::Show(int amount, const std::function<void()>& onFinished) {
  if (amountLabel) {
    amountLabel->text = "+" + core::IntExtensions::ToDotSeparated(amount, "N0");
  }
  Object().SetActive(true);
  if (onFinished) onFinished();
}

void PeopleFx::Hide() {
  Object().SetActive(false);
}

Ref<IPeopleFx> PeopleFxPool::Spawn() {
  constexpr int kFirstLabels = 2;
  if (!_pool) {
    if (!_templates->Find(_name)) {
      _templates->Register(_name, [color = _color](SceneObject& root) {
        Sign& sign = root.Add<Sign>();
        sign.plate = color;
        root.Add<PeopleFx>().amountLabel = sign;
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
