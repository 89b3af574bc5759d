#pragma once

#include "ui/kit/info_popup.h"
#include "ui/system/ambervine_menu.h"

namespace ambervine::ui {

/// A bubble over something on the screen below. A touch beside it closes it.
class BubbleMenu : public AmbervineMenu {
 public:
  Signal<> onClosing;
  BackgroundButton& around = Add<BackgroundButton>("around");
  BubbleMenu();
  /// What it will stand over; without anything, it stands at the top of the screen.
  void PutOver(const Widget* target) { _target = target ? target : &around; }
  bool StandsAlone() const override { return false; }

 protected:
  virtual InfoPopupWidget& Bubble() = 0;
  void PreShow() override;
  void PreHide() override;
  Tween HideInternal() override;

 private:
  Ref<const Widget> _target;
};

}  // namespace ambervine::ui
