/*
 * Declares a developer panel that lists the spins of the static data and claims them; listing and
 * claiming are public, so they also work without the panel being drawn.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::kernel {
class GameStaticModel;
}

namespace ambervine::liveops {

class ISpinsSystem;

/// The developers' panel "Chests": opens them.
class SpinsShortcuts final : public DeveloperPanel {
 public:
  SpinsShortcuts() : DeveloperPanel("Chests") {}

  std::vector<std::string> SpinIds() const;
  void Claim(const std::string& spinId) const;

 private:
  void Draw() override;

  Inject<ISpinsSystem> _spins;
  Inject<kernel::GameStaticModel> _gameData;
};

}  // namespace ambervine::liveops
