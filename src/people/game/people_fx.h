#pragma once

#include <functional>
#include <memory>

#include "core/pools/internal_pool.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/objects/scene_object.h"

namespace ambervine {
class Sign;
class Templates;
}  // namespace ambervine
namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::people {

/// An amount that is shown over a person.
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
  Ref<Sign> amountLabel;
  void Bind(const Ref<SceneObject>& pivot) override;
  void Show(int amount, const std::function<void()>& onFinished) override;
  void Hide() override;
};

class PeopleFxPool : public IPeopleFxPool {
 public:
  Ref<IPeopleFx> Spawn() override;
  void Despawn(const Ref<IPeopleFx>& fx) override;

 protected:
  PeopleFxPool(const char* name, const Color& color) : _name(name), _color(color) {}

 private:
  const char* _name;
  Color _color;  // of the plate
  std::unique_ptr<core::InternalPool<PeopleFx>> _pool;
  Inject<Templates> _templates;
  Inject<shell::IGameRoot> _game;
};

struct MoneyFxPool final : PeopleFxPool {
  MoneyFxPool() : PeopleFxPool("PeopleMoneyFx", {0.35f, 0.62f, 0.32f, 0.96f}) {}
};
struct TipFxPool final : PeopleFxPool {
  TipFxPool() : PeopleFxPool("PeopleTipFx", {0.93f, 0.66f, 0.2f, 0.96f}) {}
};

}  // namespace ambervine::people
