/*
 * Spends videos and gems on what the game gives in return. Use stores what a video is to bring and
 * starts it, and OnVideoFinished takes that function out and calls it, so the gift arrives only
 * after the video. UseForOffers and OpenLunchBoxes choose what the next one is used for.
 */
#include "app/trial/gifts.h"

#include <algorithm>
#include <utility>

#include "economy/currencies/currency_service.h"
#include "kernel/data/game_static_model.h"
#include "liveops/ads/videos_system.h"
#include "liveops/spins/spins_system.h"
#include "liveops/video_paths/video_paths_system.h"
#include "liveops/vips/vips_system.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::app {

bool Gifts::IsReady() const {
  return _videos->CanGive();
}

void Gifts::Use(const std::string& context, std::function<void()> give) {
  _give = std::move(give);
  _videos->WatchVideo(context, *this);
}

void Gifts::UseForOffers() {
  if (!IsReady()) return;
  // False sorts before true in the choice below, so VIDEO_MONEY is taken only when no other offer
  // can be claimed.
  auto offers = _vips->GetVips([](const liveops::IVipController& vip) {
    return vip.State() == liveops::eVipState::ACTIVE && vip.IsClaimable();
  });
  // The money stays until he takes it.
  auto offer = std::ranges::min_element(offers, {},
                                        [](const auto* vip) { return vip->Id() == "VIDEO_MONEY"; });
  if (offer != offers.end()) {
    return Use((*offer)->Id(), [vip = *offer] { vip->Claim(); });
  }
  liveops::IVideoPathController* path = _paths->CurrentPath();
  if (path && path->CanCompleteStep() && !path->Model().IsCompleted()) {
    Use(path->Model().GetCurrentRewardType(), [path] { path->CompleteStep(); });
  }
}

void Gifts::OpenLunchBoxes() {
  for (const auto& [id, row] : _gameData->spins) {
    if (row->store_location.empty()) continue;  // a prize, and never for sale
    using enum ui::SpinUIModel::eState;
    auto box = _shop->GetSpinModel(id);
    if (_isOpening || !box) continue;
    if (box->state == GEMS && _currencies->GetGems() >= box->gemsCost) OpenLunchBox(id);
    if (box->state == VIDEO_AVAILABLE && IsReady()) Use("CHEST", [this, id] { OpenLunchBox(id); });
  }
}

void Gifts::OpenLunchBox(const std::string& spinId) {
  // Set before the call, so that OpenLunchBoxes passes over the other boxes until either callback
  // clears it.
  _isOpening = true;
  _spins->ClaimSpin(
      spinId, [this](const auto&) { _isOpening = false; }, [this] { _isOpening = false; });
}

}  // namespace ambervine::app
