#pragma once

#include <string>

#include "ui/kit/buy_button.h"
#include "ui/kit/state_widgets.h"
#include "ui/kit/video_button.h"
#include "ui/shop/shop_ui_models.h"

namespace ambervine::ui {

/// For a video, some times a day.
class FreeClaim final : public StateWidget<SpinUIModel> {
 public:
  VideoButton& watch = Add<VideoButton>("watch");
  Label& times = Add<Label>("times");

  FreeClaim() { watch.SetContext("CHEST"); }
  std::string StateID() const override { return "video"; }
  void Refresh() override;

 private:
  Inject<Texts> _texts;
};

class GemsClaim final : public StateWidget<SpinUIModel> {
 public:
  BuyButton& buy = Add<BuyButton>("buy");
  std::string word;  // over the price

  std::string StateID() const override { return "gems"; }
  void Refresh() override;
};

/// Until the next video, or the next day.
class WaitingClaim final : public StateWidget<SpinUIModel> {
 public:
  Icon& clock = Add<Icon>("clock");
  Label& time = Add<Label>("time");

  std::string StateID() const override { return "wait"; }
  void Refresh() override;

 private:
  Inject<Texts> _texts;
  Inject<liveops::IVideosSystem> _videos;
};

/// How a chest is opened: for gems, or for a video, now and then.
class ClaimArea final : public WidgetWithStates<SpinUIModel> {
 public:
  Signal<std::string> onClaim;  // the chest's id
  FreeClaim& video = Add<FreeClaim>("video");
  GemsClaim& gems = Add<GemsClaim>("gems");
  WaitingClaim& wait = Add<WaitingClaim>("wait");

  ClaimArea();
  /// The word stands over the price in gems.
  void Fill(const SpinUIModel& model, std::string gemsWord = {});

 protected:
  void RefreshData() override;

 private:
  Subscription _watched, _paid;
};

}  // namespace ambervine::ui
