#pragma once

#include <functional>
#include <string>

#include "shell/screens/ui_ports.h"
#include "ui/kit/drawing.h"
#include "ui/kit/video_button.h"
#include "ui/popups/ads_offer.h"
#include "ui/system/ambervine_menu_controller.h"

namespace ambervine {
class Texts;
}

namespace ambervine::liveops {
class INativeInAppSystem;
}
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

/// How long the player was away, and for how long the restaurant earns without him. A mark shows
/// that limit while it can still grow.
class AwayTime final : public Widget {
 public:
  Box& gauge = Add<Box>("gauge");
  Bar& bar = gauge.Add<Bar>("bar");
  Label& more = gauge.Add<Label>("more");
  Icon& mark = gauge.Add<Icon>("mark");
  Label& text = Add<Label>("text");
  void Fill(const WelcomeUIModel& model);

 protected:
  void OnPlaced() override;

 private:
  float _limit = 1;  // the part of the gauge up to the limit
  Inject<Texts> _texts;
};

/// Greets who comes back, with what the restaurant has earned meanwhile.
class WelcomeMenu final : public AmbervineMenu {
 public:
  WelcomeMenu();
  void Fill(const std::string& amount, bool canClaim);
  /// Videos may have come or gone.
  void Refresh();
  void OnAndroidBackButtonClicked() override {}
  std::string SoundOfShow() const override { return "WelcomebackOpen"; }

  BackgroundButton& background = Add<BackgroundButton>("shade");
  Box& sheet = Add<Box>("sheet");
  Portrait& speaker = sheet.Add<Portrait>("speaker");
  Label& title = sheet.Add<Label>("title");
  Label& text = sheet.Add<Label>("text");
  Box& earned = sheet.Add<Box>("earned");
  Icon& coin = earned.Add<Icon>("coin");
  Label& amount = earned.Add<Label>("amount");
  AwayTime& away = sheet.Add<AwayTime>("away");
  Box& buttons = sheet.Add<Box>("buttons");
  TextButton& claim = buttons.Add<TextButton>("claim");
  VideoButton& twice = buttons.Add<VideoButton>("double");
  AdsOffer& offer = sheet.Add<AdsOffer>("offer");

 protected:
  void GainFocusInternal() override;

 private:
  Inject<Texts> _texts;
};

class WelcomeMenuController final : public AmbervineMenuController<WelcomeMenu>,
                                    public IWelcomeMenu {
 public:
  /// The action hears, once, whether the amount is to be doubled.
  void ShowMenu(const WelcomeUIModel& model, std::function<void(bool)> onComplete) override;
  Vector2 PlaceOfSum() const override { return _placeOfSum; }

 protected:
  void SubscribeToEventsInternal() override;

 private:
  void Complete(bool isDoubled);

  std::function<void(bool)> _onComplete;
  Vector2 _placeOfSum{0, 0};
  Inject<shell::PrettifierService> _numbers;
  Inject<liveops::INativeInAppSystem> _store;
};

}  // namespace ambervine::ui
