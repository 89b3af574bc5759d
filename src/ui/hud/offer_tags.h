#pragma once

#include <string>

#include "ui/gifts/vips_ui_models.h"
#include "ui/kit/button.h"
#include "ui/kit/info_popup.h"
#include "ui/research/investigations_models.h"
#include "ui/sales/sales_ui_models.h"

namespace ambervine {
class Clock;
class Input;
class Texts;
}  // namespace ambervine

namespace ambervine::ui {

// What hangs on the main menu for a while.

/// It comes and goes before the player's eyes.
class PassingTag : public Button {
  ElementGroup& _group = Object().Add<ElementGroup>();

 public:
  /// From 0, when it isn't there, to 1, when it is; on the way it can't be pressed. Its neighbours
  /// make room before it comes, and close up when it has faded.
  void SetPresence(float presence);
};

/// Something for a video. A bar tells how long that is offered.
class OfferTag final : public PassingTag {
 public:
  Icon& picture = Add<Icon>("picture");
  Icon& icon = Add<Icon>("icon");
  Label& amount = Add<Label>("amount");
  Bar& time = Add<Bar>("time");
  void Fill(const VipsNotificationUIModel& model);
  const std::string& Id() const { return _id; }

 private:
  std::string _id;
};

/// Research that is done, until the player has looked at it.
class ResearchTag final : public Button {
 public:
  Icon& icon = Add<Icon>("icon");
  Box& words = Add<Box>("words");
  Label& title = words.Add<Label>("title");
  Label& name = words.Add<Label>("name");
  void Fill(const InvestigationModel& model);
  const std::string& ResearchId() const { return _id; }

 private:
  std::string _id;  // empty: nothing new
  Inject<Texts> _texts;
};

/// A bonus that runs out; a press tells more about it.
class EffectTimer final : public PassingTag {
 public:
  Icon& icon = Add<Icon>("icon");
  Bar& time = Add<Bar>("time");
  void Fill(const VipEffectTimerUIModel& model);
  const VipEffectTimerUIModel& Model() const { return _model; }

 private:
  VipEffectTimerUIModel _model;
};

/// Stays while its timer is held, and after a click until the player touches anything.
class EffectInfo final : public InfoPopupWidget {
 public:
  Icon& picture = Add<Icon>("picture");
  Box& words = Add<Box>("words");
  Label& text = words.Add<Label>("text");
  Bar& time = words.Add<Bar>("time");
  void Fill(const VipEffectTimerUIModel& model);
  const std::string& Id() const { return _id; }
  /// Right of the timer, and below the sales if it would cover them: above it is the header.
  void ShowBeside(const EffectTimer& timer, const Widget& sales);
  void PutOverTarget() override;
  void OnUpdate() override;

 protected:
  void DrawContent(Painter&, const Rect&) const override {}

 private:
  Inject<Input> _input;
  Inject<Clock> _clock;
  std::string _id;
  double _openedAt = 0;  // real time
  Ref<const EffectTimer> _timer;
  Ref<const Widget> _sales;
};

/// A pack that is sold for a limited time; without an id, the game without adverts.
class SaleTag final : public Button {
 public:
  Icon& picture = Add<Icon>("picture");
  Label& time = Add<Label>("time");
  Label& off = Add<Label>("off");
  void Fill(const SaleUIModel& model);
  const std::string& SaleId() const { return _saleId; }
  bool IsSale() const { return _isSale; }

 private:
  std::string _saleId;
  bool _isSale = false;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
