#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/enum_names.h"
#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "production/production_ports.h"

namespace ambervine {
class Tweens;
}
namespace ambervine::economy {
class IUpdateQuestsService;
}
namespace ambervine::shell {
class IAnalyticsService;
}
namespace ambervine::zones {
class ISuppliersSystem;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::production {

enum class eDelivererState { IDLE = 0, COMING = 1, LEAVING = 2 };
ENUM_NAMES(eDelivererState, IDLE, COMING, LEAVING);

struct PackageModel {
  std::string Product;
  int Amount = 0;
};

/// A lorry as it is seen. Without one it is just as long on its way.
class IDelivererView {
 public:
  virtual ~IDelivererView() = default;
  virtual void ShowComing(float /*seconds*/) {}
  virtual void ShowLeaving(float /*seconds*/) {}
  virtual void Hide() {}
};

class IDelivererViewsPool {
 public:
  virtual ~IDelivererViewsPool() = default;
  /// None where there is nothing to be seen.
  virtual Ref<IDelivererView> Spawn() { return nullptr; }
  virtual void Despawn(const Ref<IDelivererView>&) {}
};

/// What is ready while a lorry is on its way comes with it; else one sets out.
class DeliverySystem final : public core::IGameService, public IDeliverySystem {
 public:
  // Seconds.
  static constexpr float COMING_DURATION = 8;
  static constexpr float LEAVING_DURATION = 6;

  /// For developers: lorries come, but what they bring is only written to the log.
  bool onlyLogs = false;

  void Dispose() override;
  void AddPackage(const std::string& productId, int amount) override;
  std::string Refused() const override;

 private:
  struct Deliverer {
    void Enter(eDelivererState next, const char* event);
    std::string name;  // for the log
    eDelivererState state = eDelivererState::IDLE;
    Tween wait;  // for the end of the state
    std::vector<PackageModel> packages;
    Ref<IDelivererView> view;
  };
  Deliverer& Begin();
  void Arrive(Deliverer& deliverer);
  void CommitDelivery(const std::vector<PackageModel>& packages);

  Inject<zones::IZonesSystem> _zones;
  Inject<zones::ISuppliersSystem> _suppliers;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<shell::IAnalyticsService> _analytics;
  Inject<IDelivererViewsPool> _views;
  Inject<Tweens> _tweens;
  std::vector<std::unique_ptr<Deliverer>> _deliverers;  // kept for the next delivery
  PackageModel _refused;                                // the last of the last delivery
};

}  // namespace ambervine::production
