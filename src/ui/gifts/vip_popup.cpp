/*
 * Offers one video for a VIP reward, then claims or dismisses the offer depending on what the
 * player does. ShowMenu keeps the offer's id, and the handlers of the video and the cross look the
 * offer up by it again, since it may be gone by then. A claim empties the id.
 */
#include "ui/gifts/vip_popup.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "liveops/vips/vips_system.h"
#include "shell/analytics/game_analytics.h"

namespace ambervine::ui {

void VipPopup::Fill(const BaseVipUIModel& model) {
  title.text = model.titleLocalized;
  text.text = model.descLocalized;
  picture.picture = model.reward.rewardIconBig;
  icon.picture = model.reward.rewardIconSmall;
  amount.text = model.reward.rewardAmount;
  prize.Wear(model.reward.notificationId);  // the colours of its tag
  watch.Set(_texts->Get("UI_TAKE_IT", "UI"));
  watch.SetContext(model.reward.notificationId);
}

// Apart from Fill, so that a gain of focus or a failed video can update the button and the offer
// without a new model.
void VipPopup::Refresh() {
  watch.Refresh();
  offer.Refresh();
}

void VipPopup::GainFocusInternal() {
  AmbervineMenu::GainFocusInternal();
  Refresh();
}

void VipPopupController::ShowMenu(const std::string& vipId) {
  auto model = _models->GetBaseVipModel(vipId);
  // Without a model nothing opens, and _vipId keeps its former value.
  if (!model) return;
  _vipId = vipId;
  menu->Fill(*model);
  menu->Refresh();
  AmbervineMenuController::ShowMenu();
}

void VipPopupController::SubscribeToEventsInternal() {
  Listen(menu->watch.onVideoWatched, [this] { Claim(); });
  Listen(menu->watch.onVideoCanceled, [this] {
    Log::Error("Video for VIP " + _vipId + " was canceled");
    menu->Refresh();
  });
  Listen(menu->watch.onVideoError, [this] { menu->Refresh(); });
  Listen(menu->close, [this] { Dismiss(); });
  Listen(menu->shade, [this] { HideMenu(); });
}

liveops::IVipController* VipPopupController::FindVip(const std::string& vipId) const {
  liveops::IVipController* vip = _vips->GetVip(vipId);
  if (!vip) Log::Error("#VIPS# could not find any vip controller with id = " + vipId);
  return vip;
}

void VipPopupController::Dismiss() const {
  liveops::IVipController* vip = FindVip(_vipId);
  // FindVip may return null; the call to Dismiss below relies on this check.
  bool isOffered = vip && vip->State() == liveops::eVipState::ACTIVE;
  if (isOffered && _videos->CanGive()) vip->Dismiss();
}

void VipPopupController::Claim() {
  // Emptied before anything else, so a second call for the same showing returns below and neither
  // claims nor reports again.
  std::string vipId = std::exchange(_vipId, "");
  if (vipId.empty()) return;
  liveops::IVipController* vip = FindVip(vipId);
  if (!vip) return;
  // An offer that can't be claimed any more gives nothing, yet the popup still hides and the video
  // still counts as watched.
  if (vip->IsClaimable()) vip->Claim();
  HideMenu();
  _analytics->SendVideoAnalytic("WATCHED", vipId);
}

}  // namespace ambervine::ui
