#pragma once

#include <string>

#include "ui/kit/buy_button.h"
#include "ui/kit/video_button.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::ui {

/// How a chest is opened: for gems, or for a video, now and then.
class ClaimArea final : public Widget {
 public:
  Signal<std::string> onClaim;  // the chest's id
  VideoButton& video = Add<VideoButton>("video");
  Label& times = Add<Label>("times");
  BuyButton& gems = Add<BuyButton>("gems");
  Box& wait = Add<Box>("wait");
  Icon& clock = wait.Add<Icon>("clock");
  Label& time = wait.Add<Label>("time");

  ClaimArea();
  /// The word stands over the price in gems.
  void Fill(const SpinUIModel& model, std::string gemsWord = {});

 private:
  std::string _spinId;
  Subscription _watched, _paid;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
