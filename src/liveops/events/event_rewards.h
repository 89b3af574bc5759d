#pragma once

#include <cstddef>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "kernel/server/calls.h"

namespace ambervine::economy {
class GemsController;
class ICurrencyService;
}  // namespace ambervine::economy
namespace ambervine::shell {
class IGameRoot;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::liveops {

struct RotatingEventRewardGameStaticModel;

/// Gives the prizes that events owe the player, once he is in a main city: most currencies belong
/// to one. What can't be given stays owed, and is tried again later.
class RotatingEventsRewardsService final {
 public:
  static constexpr float kSecondsToNextTry = 600;

  /// Ids of rewards, one for each prize. They are saved with the events.
  const std::vector<std::string>& Owed() const { return _owed; }
  void SetOwed(std::vector<std::string> rewardIds);
  void Owe(const std::string& rewardId) { _owed.push_back(rewardId); }
  void Tick(float deltaTime);

 private:
  void GiveNext();
  void AskForGems(int amount);
  void OnGiven();

  Inject<kernel::GameTable<RotatingEventRewardGameStaticModel>> _rewards{"rotatingEventsRewards"};
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::GemsController> _gems;
  Inject<world::CitySystem> _city;
  Inject<shell::IGameRoot> _game;
  kernel::Calls _calls;
  std::vector<std::string> _owed;
  std::size_t _next = 0;  // the one to give
  float _wait = 0;        // seconds
  bool _isAsking = false;
};

}  // namespace ambervine::liveops
