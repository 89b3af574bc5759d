#include "ui/shop/claim_area.h"

#include <algorithm>

#include "core/formatting/short_time.h"
#include "economy/currencies/currency_service.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

ClaimArea::ClaimArea() {
  video.SetContext("CHEST");
  auto claim = [this] { onClaim.Notify(_spinId); };
  _watched = video.onVideoWatched.Subscribe(claim);
  _paid = gems.onClick.Subscribe(claim);
}

void ClaimArea::Fill(const SpinUIModel& model, std::string gemsWord) {
  using enum SpinUIModel::eState;
  _spinId = model.id;
  bool isCounted = model.maxDailyClaims > 0, isOver = model.state == NO_MORE_VIDEOS;
  std::string all = std::to_string(model.maxDailyClaims);

  video.SetShown(model.state == VIDEO_AVAILABLE);
  video.Set(_texts->Get("UI_OPEN", "UI"));
  times.SetShown(video.IsShown() && isCounted);
  times.text = std::to_string(model.timesClaimedToday) + "/" + all;

  gems.SetShown(model.state == GEMS);
  gems.SetPrice(std::move(gemsWord), {{economy::ICurrencyService::GEMS_CURRENCY, model.gemsCost}});

  wait.SetShown(isOver || model.state == VIDEO_COOLDOWN);
  wait.Wear(isOver ? "GoodChip" : "");
  clock.picture = isOver ? "full" : "hourglass";
  float left = std::max(model.timeLeftForAvailability, static_cast<float>(video.SecondsToWait()));
  time.text = isOver ? all + "/" + all : core::ShortTime(*_texts, left);
}

}  // namespace ambervine::ui
