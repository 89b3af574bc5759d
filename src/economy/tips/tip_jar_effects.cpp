/*
 * Flies a pooled coin from a point in the world to the room's jar: it grows, waits, then travels
 * in an arc while it shrinks. On landing the jar plays its effect, the caller's callback runs and
 * the coin returns to the pool. The jar's position is read once, before the flight.
 */
#include "economy/tips/tip_jar_effects.h"

#include "economy/tips/tip_jar_system.h"
#include "economy/tips/tip_jar_view.h"
#include "engine/tweens/tweens.h"
#include "engine/view/marks.h"

namespace ambervine::economy {

namespace {
constexpr double kAppearSeconds = 0.2, kWaitSeconds = 1;
}

void TipJarEffect::Build(SceneObject& root) {
  root.Add<TipJarEffect>();
  Icon& icon = root.Add<Icon>();
  icon.picture = "coin";
}

void TipJarEffect::ShowAt(const Vector3& place, float scale) {
  Object().SetPosition(place);
  Object().Get<Icon>()->height = 0.35f * scale;
}

void TipJarEffectsService::ShowTipEffect(const Vector3& worldPosition,
                                         std::function<void()> onFinished) {
  ITipJarController* jar = _tipJarSystem->GetTipJar(ROOM_TIP_ID);
  Ref<TipJarView> jarView = jar ? jar->View() : nullptr;
  if (!jarView) {  // nothing to fly to
    if (onFinished) onFinished();
    return;
  }
  Ref<TipJarEffect> coin = _pool.Spawn();
  Vector3 target = jarView->Object().Position();
  auto appear = [coin, worldPosition](float part) { coin->ShowAt(worldPosition, part); };
  auto fly = [coin, worldPosition, target](float part) {
    Vector3 place = Blend(worldPosition, target, part);
    // A parabola over the straight path, 0 at both ends and highest halfway: 4 * 1 * 0.5 * 0.5 =
    // 1.
    place.y += 4 * TipJarEffect::JUMP_POWER * part * (1 - part);
    // Shrinks slowly at first: 0.825 of full size halfway, 0.3 on landing.
    coin->ShowAt(place, 1 - 0.7f * part * part);
  };
  // The time follows from the distance, so the average speed is the same everywhere: 10 metres
  // take 2 seconds.
  double seconds = length(target - worldPosition) / TipJarEffect::SPEED;
  _tweens->Sequence()
      .SetTarget(coin.Get())  // the game may end while it flies
      .Append(_tweens->Change<float>(0, 1, kAppearSeconds, appear))
      .Wait(kWaitSeconds)
      .Append(_tweens->Change<float>(0, 1, seconds, fly))
      .Call([this, coin, jarView, onFinished = std::move(onFinished)] {
        if (jarView) jarView->PlayAddMoneyFx();
        if (onFinished) onFinished();
        _pool.Despawn(coin);
      });
}

}  // namespace ambervine::economy
