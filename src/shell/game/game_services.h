#pragma once

#include <tuple>

#include "core/game/game_service.h"
#include "engine/container/inject.h"

namespace ambervine::shell {

/// Domains of the game in a fixed order.
///
///     GameServices<people::IPeopleGameService, zones::IZonesSystem> _tickedFirst;
///     _tickedFirst.ForEach([&](core::IGameService& domain) { domain.Tick(deltaTime); });
template <class... Domains>
class GameServices {
 public:
  template <class Action>
  void ForEach(const Action& action) const {
    std::apply([&](const auto&... domain) { (action(Service(*domain)), ...); }, _domains);
  }

 private:
  static core::IGameService& Service(core::IGameService& domain) { return domain; }
  std::tuple<Inject<Domains>...> _domains;
};

}  // namespace ambervine::shell
