/*
 * Declares a canvas that lays a clip and a hint over a background button, and reports a tap on it
 * to the tutorial's text events.
 */
#pragma once

#include <string>

#include "engine/container/inject.h"
#include "shell/screens/guide_ports.h"
#include "ui/kit/button.h"
#include "ui/kit/canvas.h"

namespace ambervine {
class Templates;
class Tweens;
}  // namespace ambervine

namespace ambervine::tutorial {
class ITxtEventService;
}

namespace ambervine::ui {

/// Shows the player a clip, and after a while how to go on.
class GifPopup final : public Canvas, public IGifPopup {
 public:
  BackgroundButton& background = Add<BackgroundButton>("shade");
  Box& content = Add<Box>("content");
  Label& hint = Add<Label>("hint");

  GifPopup();
  void SetContent(const std::string& path) override;
  Tween Show() override;
  Tween Hide() override;

 private:
  Tween Begin();
  Tween Fade(ElementGroup& group, float from, float to);

  ElementGroup& _group = Object().Add<ElementGroup>();
  // Built from hint, so hint has to be declared above it.
  ElementGroup& _hintGroup = hint.Object().Add<ElementGroup>();
  // Holds the listener for taps, and is empty while a tap doesn't count.
  Subscription _tapped;
  Inject<Templates> _templates;
  Inject<Tweens> _tweens;
  Inject<tutorial::ITxtEventService> _txtEvents;
};

}  // namespace ambervine::ui
