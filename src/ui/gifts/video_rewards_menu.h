/*
 * Lays out the menu of video rewards and declares the controller that feeds it. The controller
 * passes whole models from IVideoRewardsUIService to the view, which hands single rewards on to
 * its widgets.
 */
#pragma once

#include "ui/gifts/video_rewards_ui_service.h"
#include "ui/kit/common.h"
#include "ui/kit/list.h"
#include "ui/kit/scroll.h"
#include "ui/kit/video_button.h"
#include "ui/popups/ads_offer.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}
namespace ambervine::ui {

class VideoRewardWidget final : public Widget {
 public:
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  Label& time = Add<Label>("time");
  Stars& stars = Add<Stars>("stars");
  void Fill(const VideoRewardUIModel& model);
};

class VideoRewardsMenuView final : public AmbervineMenu {
 public:
  // Members are initialized in the order of their declaration, so each container has to stand
  // above what is added to it: sheet before scroll, scroll before path.
  Box& sheet = Add<Box>("sheet");
  SheetHead& head = sheet.Add<SheetHead>("head");
  Scroll& scroll = sheet.Add<Scroll>("scroll");
  List<VideoRewardWidget>& path = scroll.Add<List<VideoRewardWidget>>("path");
  // A child of the sheet and not of the scroll, so it doesn't move with the path.
  VideoRewardWidget& last = sheet.Add<VideoRewardWidget>("last");
  VideoButton& watch = sheet.Add<VideoButton>("watch");
  Box& wait = sheet.Add<Box>("wait");
  Icon& clock = wait.Add<Icon>("clock");
  Label& time = wait.Add<Label>("time");
  Label& done = sheet.Add<Label>("done");
  AdsOffer& offer = sheet.Add<AdsOffer>("offer");
  TextButton& close = AddCross(sheet);

  VideoRewardsMenuView();
  // Takes its own copy, because it removes the final reward from the list.
  void Fill(VideoRewardsUIModel model);
  std::string SoundOfShow() const override { return "VideoForRewardPopupOpen"; }
  std::string SoundOfHide() const override { return "VideoForRewardPopupClose"; }

 private:
  Inject<liveops::IVideosSystem> _videos;
  Inject<Texts> _texts;
};

/// A reward for each video, until the day is over.
class VideoRewardsMenuController final : public AmbervineMenuController<VideoRewardsMenuView> {
 public:
  Tween Show();

 protected:
  void InitializeInternal() override;
  void SubscribeToEventsInternal() override;
  void TickInternal(float deltaTime) override;

 private:
  void Refresh() { menu->Fill(_rewards->GetVideoRewardsUIModel()); }
  void LeadToCurrent();
  // Set by Show and cleared by the first LeadToCurrent after it, so one opening scrolls at most
  // once.
  bool _leadsToCurrent = false;
  // Starts at 0, so the first tick refreshes at once.
  float _secondsToRefresh = 0;
  Inject<IVideoRewardsUIService> _rewards;
};

}  // namespace ambervine::ui
