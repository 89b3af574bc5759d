#pragma once

#include <string>

#include "ui/gifts/vips_ui_models.h"
#include "ui/kit/video_button.h"
#include "ui/popups/ads_offer.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}
namespace ambervine::liveops {
class IVipController;
}
namespace ambervine::shell {
class IAnalyticsService;
}

namespace ambervine::ui {

/// Offers one video with what it brings.
class IVipPopup {
 public:
  virtual ~IVipPopup() = default;
  virtual void ShowMenu(const std::string& vipId) = 0;
};

class VipPopup final : public AmbervineMenu {
 public:
  BackgroundButton& shade = Add<BackgroundButton>("shade");
  Box& sheet = Add<Box>("sheet");
  Label& title = sheet.Add<Label>("title");
  Icon& picture = sheet.Add<Icon>("picture");
  Label& text = sheet.Add<Label>("text");
  Box& prize = sheet.Add<Box>("prize");
  Icon& icon = prize.Add<Icon>("icon");
  Label& amount = prize.Add<Label>("amount");
  VideoButton& watch = sheet.Add<VideoButton>("watch");
  AdsOffer& offer = sheet.Add<AdsOffer>("offer");
  TextButton& close = AddCross(sheet);

  VipPopup() { watch.waitLook = ""; }
  void Fill(const BaseVipUIModel& model);
  void Refresh();
  std::string SoundOfShow() const override { return "VideoForRewardPopupOpen"; }
  std::string SoundOfHide() const override { return "VideoForRewardPopupClose"; }

 protected:
  void GainFocusInternal() override;

 private:
  Inject<Texts> _texts;
};

/// Who closes it doesn't want the offer: that ends, unless it can't be taken yet. A tap beside it
/// only hides it.
class VipPopupController final : public AmbervineMenuController<VipPopup>, public IVipPopup {
 public:
  void ShowMenu(const std::string& vipId) override;

 protected:
  void SubscribeToEventsInternal() override;

 private:
  void Claim();
  void Dismiss() const;
  /// Null, with an error in the log, when there is none.
  liveops::IVipController* FindVip(const std::string& vipId) const;

  std::string _vipId;  // empty once the player has it
  Inject<IVipsUIModelsService> _models;
  Inject<liveops::IVipsSystem> _vips;
  Inject<liveops::IVideosSystem> _videos;
  Inject<shell::IAnalyticsService> _analytics;
};

}  // namespace ambervine::ui
