#pragma once

#include "engine/container/inject.h"
#include "liveops/purchases/purchase_service.h"

namespace ambervine::ui {

class ConnectionErrorPopupController;
class GachaOpenMenuController;
class INotEnoughGemsPopup;
class WaitingResponsePopupController;

/// Lets the player wait while the server works on a purchase, and tells him when that fails.
class PurchaseScreens final : public liveops::IPurchaseScreens {
 public:
  void ShowWaiting(Action onShown) override;
  void HideWaiting(Action onHidden) override;
  void ShowNotEnoughGems() override;
  void ShowConnectionError(int errorCode) override;
  void OpenChest(const liveops::Prizes& prizes, const std::string& sourceId) override;

 private:
  Inject<WaitingResponsePopupController> _waiting;
  Inject<ConnectionErrorPopupController> _connectionError;
  Inject<INotEnoughGemsPopup> _notEnoughGems;
  Inject<GachaOpenMenuController> _chests;
};

}  // namespace ambervine::ui
