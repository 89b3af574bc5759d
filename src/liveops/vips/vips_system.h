#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"

namespace ambervine {
class Container;
}
namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::liveops {

class BaseVipController;

enum class eVipState { DELAYED = 0, READY = 1, ACTIVE = 2, INACTIVE = 3 };

/// What an offer brings beside its amount.
struct VipContent {
  Table<std::string, int> items;       // units by id; 0: just the one that is being made
  float multiplier = 0, duration = 0;  // of a boost; the duration in seconds
  bool fillsUp = false;                // as much as there is room for
};

/// Something that the player gets for one video, and that is offered for a limited time.
class IVipController {
 public:
  virtual ~IVipController() = default;
  virtual std::string Id() const = 0;
  virtual eVipState State() const = 0;
  /// The money, research tokens or water that a claim brings now; 0 for others.
  virtual double Amount() const { return 0; }
  virtual VipContent Content() const { return {}; }
  virtual bool IsClaimable() const { return true; }
  /// From 1 to 0 while it is offered.
  virtual float ActiveTimeRemainingPercentage() const = 0;
  /// Finds the amount anew. What comes by chance is drawn again.
  virtual void Calculate() = 0;
  /// Gives it, and ends the offer.
  virtual void Claim() = 0;
  virtual void Dismiss() = 0;
};

/// The offers of the game: "VIDEO_MONEY", "VIDEO_TOKENS", "VIDEO_WATER", "VIDEO_CROP" and
/// "VIDEO_FISH".
class IVipsSystem {
 public:
  using Filter = std::function<bool(const IVipController& vip)>;

  virtual ~IVipsSystem() = default;
  /// Null for an unknown id.
  virtual IVipController* GetVip(const std::string& /*vipId*/) const { return nullptr; }
  /// Without a filter: all of them.
  virtual std::vector<IVipController*> GetVips(const Filter& /*filter*/ = nullptr) const {
    return {};
  }
  /// The first of a kind, such as `MoneyVipController`, or null.
  template <class Kind>
  Kind* GetVip() const {
    for (IVipController* vip : GetVips()) {
      if (auto* found = dynamic_cast<Kind*>(vip)) return found;
    }
    return nullptr;
  }
};

/// Every binding of `BaseVipController` is an offer. Nothing of them is saved. They stand still
/// while a tutorial runs.
class VipsSystem final : public IVipsSystem, public core::IGameService {
 public:
  using IVipsSystem::GetVip;
  IVipController* GetVip(const std::string& vipId) const override;
  std::vector<IVipController*> GetVips(const Filter& filter = nullptr) const override;
  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;

 private:
  Inject<Container> _container;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  std::vector<BaseVipController*> _controllers;
};

struct VipsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
