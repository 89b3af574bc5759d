#pragma once

#include <memory>
#include <string>

#include "core/pools/internal_pool.h"
#include "engine/container/inject.h"
#include "engine/objects/templates.h"
#include "shell/game/game_root.h"

namespace ambervine::shell {

/// Lends components that are shown somewhere in the world, such as bars and amounts. The first one
/// makes the pool, below the game's root. A View says with `static void Build(SceneObject&)` what
/// it is made of.
template <class View>
class WorldViews {
 public:
  WorldViews(std::string name, int initialSize)
      : _name(std::move(name)), _initialSize(initialSize) {}

  Ref<View> Spawn() {
    if (!_pool) {
      if (!_templates->Find(_name)) _templates->Register(_name, View::Build);
      _pool = std::make_unique<core::InternalPool<View>>(
          *_templates->Find(_name), _game->Root().AddChild(_name), _initialSize);
    }
    return _pool->Spawn();
  }
  /// Anything that isn't from here is left alone.
  template <class T>
  void Despawn(const Ref<T>& view) {
    if (_pool) _pool->Despawn(dynamic_cast<View*>(view.Get()));
  }
  /// Ends them all, also those that are lent.
  void Dispose() {
    if (_pool) _pool->Dispose();
    _pool = nullptr;
  }

 private:
  std::string _name;
  int _initialSize;
  Inject<Templates> _templates;
  Inject<IGameRoot> _game;
  std::unique_ptr<core::InternalPool<View>> _pool;
};

}  // namespace ambervine::shell
