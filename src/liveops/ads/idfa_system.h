#pragma once

#include <functional>

#include "kernel/boot/task.h"
#include "kernel/server/call_base.h"
#include "kernel/server/calls.h"

namespace ambervine::liveops {

/// Asks the player whether advertisers may follow him from one application to another. A desktop
/// doesn't have to ask.
class IdfaSystem {
 public:
  virtual ~IdfaSystem() = default;
  virtual bool ShouldShowMenu() const { return false; }
  /// Goes on when the player has answered; at once when he isn't asked. One who has answered
  /// before is asked again only when `showPrevious` says so.
  virtual void ShowMenu(bool /*showPrevious*/, const std::function<void()>& onAnswered) {
    onAnswered();
  }
};

/// Whether the game's makers want players to be asked.
struct CallAdvertisingTrackingRequest : kernel::CallBase {
  CallAdvertisingTrackingRequest() { command = "Config/AdvertisingTrackingRequest"; }
  bool showPrevious = false;
  bool isEnabled = false;
};
RECORD(CallAdvertisingTrackingRequest);

/// Completes at once on devices that don't have to ask, and else when the player has answered.
class TaskIDFATracking final : public kernel::Task {
 public:
  void DoStart() override;

 private:
  void OnServerResponsed(const CallAdvertisingTrackingRequest& reply);

  Inject<IdfaSystem> _idfaSystem;
  kernel::Calls _calls;
};

struct IdfaInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
