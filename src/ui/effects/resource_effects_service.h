#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/pools/internal_pool.h"
#include "economy/currencies/currency_ports.h"
#include "engine/container/inject.h"
#include "engine/objects/component.h"
#include "engine/tweens/tween.h"
#include "engine/view/element.h"
#include "engine/view/painter.h"

namespace ambervine {
class Random;
class Scene;
class Templates;
class Tweens;
class View;
}  // namespace ambervine

namespace ambervine::economy {
class ICurrencyService;
}

namespace ambervine::ui {

class ResourceEffectTarget;

/// A piece of a currency on its way.
class FlyingIcon final : public Element {
 public:
  std::string picture;
  void Draw(Painter& painter, const Rect& rect) const override {
    painter.DrawIcon(picture, rect.Center(), rect.size.y);
  }
};

/// Lets icons of a currency pop up where it was earned and fly to the header.
class ResourceEffectsService final : public Component,
                                     public economy::IResourceEffectsService,
                                     public core::IGameService {
 public:
  struct Configuration {
    std::string type;  // "MONEY", "RESEARCH_TOKENS" or "GEMS"
    std::string icon;
    Ref<ResourceEffectTarget> targetWidget;
  };
  /// The largest setup below an amount tells how many icons fly.
  struct AmountSetup {
    double resourceAmount;
    int elementsCount;
  };

  std::vector<Configuration> _configurations;
  std::vector<AmountSetup> _setups{{0, 3}, {100, 5}, {1000, 10}};

  /// Above everything else on the screen.
  static ResourceEffectsService& AddTo(Scene& scene);

  void Initialize() override;
  void Dispose() override;
  void ShowCurrencyFlightFromWorldPosition(const std::string& currencyType, double amount,
                                           Vector3 start) override;
  void ShowCurrencyFlightFromUiPoint(const std::string& currencyType, double amount,
                                     Vector2 start) override;
  void ShowCurrencyExplosionFromWorldPosition(const std::string& currencyType,
                                              Vector3 point) override;
  void ShowCurrencyExplosionFromUiPosition(const std::string& currencyType, Vector2 point) override;

 private:
  /// One icon of those that fly together.
  struct Piece {
    double amount;  // its share
    int index, count;
  };
  const Configuration* FindConfiguration(const std::string& type) const;
  Vector2 ToScreen(Vector3 point) const;
  Vector2 OnScreen(Vector2 point) const;
  int CountFor(double amount) const;
  Ref<FlyingIcon> SpawnIcon(const Configuration& configuration, Vector2 place);
  Tween MoveTo(const Ref<FlyingIcon>& icon, Vector2 place, double seconds);
  Tween Fly(const Configuration& configuration, const Ref<FlyingIcon>& icon, Vector2 start,
            const Piece& piece);
  void Land(const Configuration& configuration, const Piece& piece);

  Inject<economy::ICurrencyService> _currencies;
  Inject<Tweens> _tweens;
  Inject<Random> _random;
  Inject<View> _view;
  Inject<Templates> _templates;
  std::unique_ptr<core::InternalPool<FlyingIcon>> _pool;
};

}  // namespace ambervine::ui
