#pragma once

#include <functional>
#include <string>

namespace ambervine::ui {

// What the main menu and the start of the game ask of the shop's screens. A port has nothing to
// offer until they bind the real one.

/// The rewards that videos bring today, step by step.
class IVideoRewardsUIService {
 public:
  virtual ~IVideoRewardsUIService() = default;
  virtual int GetCurrentPathTotalSteps() const { return 0; }
  virtual int GetCurrentPathCompletedSteps() const { return 0; }
  /// The next step has to wait.
  virtual bool IsInCooldown() const { return false; }
};

class ISalesUIModelsService {
 public:
  virtual ~ISalesUIModelsService() = default;
  /// Whether there is an offer that the player hasn't looked at.
  virtual bool AreNewSales() const { return false; }
};

class ISalesMenu {
 public:
  virtual ~ISalesMenu() = default;
  /// The action runs when the player is done with it.
  virtual void ShowMenu(const std::string& /*saleId*/, std::function<void()> onDone) { onDone(); }
};

}  // namespace ambervine::ui
