/*
 * Offers a chest for a video or for gems, or shows a clock until it can be had. ClaimArea turns
 * the model's state into the id of one of its three widgets, and that widget draws itself from the
 * same model. A watched video and a click on the gems button both end in onClaim with the chest's
 * id.
 */
#include "ui/shop/claim_area.h"

#include <algorithm>
#include <utility>

#include "core/formatting/short_time.h"
#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"
#include "liveops/ads/videos_system.h"

namespace ambervine::ui {

void FreeClaim::Refresh() {
  watch.Set(_texts->Get("UI_OPEN", "UI"));
  times.SetShown(Model().maxDailyClaims > 0);
  times.text =
      std::to_string(Model().timesClaimedToday) + "/" + std::to_string(Model().maxDailyClaims);
}

void GemsClaim::Refresh() {
  buy.SetPrice(word, {{economy::ICurrencyService::GEMS_CURRENCY, Model().gemsCost}});
}

void WaitingClaim::Refresh() {
  const bool isOver = Model().state == SpinUIModel::eState::NO_MORE_VIDEOS;
  Wear(isOver ? "GoodChip" : "");
  clock.picture = isOver ? "full" : "hourglass";
  const std::string all = std::to_string(Model().maxDailyClaims);
  // The longer wait counts: with 60 seconds left for the chest and 90 until a video, the clock
  // tells 90.
  const double toVideo = _videos->CanGive() ? 0 : _videos->SecondsToVideo();
  time.text = isOver ? all + "/" + all
                     : core::ShortTime(*_texts, std::max(Model().timeLeftForAvailability,
                                                         static_cast<float>(toVideo)));
}

ClaimArea::ClaimArea() {
  auto claim = [this] { onClaim.Notify(Model().id); };
  _watched = video.watch.onVideoWatched.Subscribe(claim);
  _paid = gems.buy.onClick.Subscribe(claim);
}

void ClaimArea::Fill(const SpinUIModel& model, std::string gemsWord) {
  // Set before the base class takes the model, since GemsClaim::Refresh reads the word for its
  // price.
  gems.word = std::move(gemsWord);
  WidgetWithStates::Fill(model);
}

void ClaimArea::RefreshData() {
  using enum SpinUIModel::eState;
  const SpinUIModel::eState state = Model().state;
  SetState(state == VIDEO_AVAILABLE ? "video" : state == GEMS ? "gems" : "wait");
}

}  // namespace ambervine::ui
