#pragma once

#include <functional>
#include <memory>

#include "core/pools/internal_pool.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"
#include "engine/tweens/tween.h"
#include "engine/view/marks.h"

namespace ambervine {
class Templates;
class Tweens;
}  // namespace ambervine
namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::people {

/// An amount that rises over a person, and fades.
class IPeopleFx {
 public:
  virtual ~IPeopleFx() = default;
  virtual void Bind(const Ref<SceneObject>& pivot) = 0;
  /// Shows "+" and the amount; calls back at once.
  virtual void Show(int amount, const std::function<void()>& onFinished) = 0;
  virtual void Hide() = 0;
};

/// Bound with the ids "money" and "tip".
class IPeopleFxPool {
 public:
  virtual ~IPeopleFxPool() = default;
  virtual Ref<IPeopleFx> Spawn() = 0;
  virtual void Despawn(const Ref<IPeopleFx>& fx) = 0;
};

class PeopleFx final : public Component, public IPeopleFx {
 public:
  static void Build(SceneObject& root, const char* icon = marks::kCoin, float lift = 0);
  void Bind(const Ref<SceneObject>& pivot) override;
  void Show(int amount, const std::function<void()>& onFinished) override;
  void Hide() override;

 private:
  Inject<Tweens> _tweens;
  Tween _rise;
  Ref<Sign> _amountLabel;
};

class PeopleFxPool : public IPeopleFxPool {
 public:
  Ref<IPeopleFx> Spawn() override;
  void Despawn(const Ref<IPeopleFx>& fx) override;

 protected:
  /// The lift is that of the sign.
  explicit PeopleFxPool(const char* name, const char* icon = marks::kCoin, float lift = 0)
      : _name(name), _icon(icon), _lift(lift) {}

 private:
  const char *_name, *_icon;
  const float _lift;
  std::unique_ptr<core::InternalPool<PeopleFx>> _pool;
  Inject<Templates> _templates;
  Inject<shell::IGameRoot> _game;
};

struct MoneyFxPool final : PeopleFxPool {
  MoneyFxPool() : PeopleFxPool("PeopleMoneyFx") {}
};
/// Over the payment, which comes at the same time.
struct TipFxPool final : PeopleFxPool {
  TipFxPool() : PeopleFxPool("PeopleTipFx", "jar", 26) {}
};

}  // namespace ambervine::people
