/*
 * A black sheet that is driven through the two fades of IBlackOverlay, both of which work on the
 * opacity of its own group.
 */
#pragma once

#include "engine/container/inject.h"
#include "engine/objects/scene_object.h"
#include "engine/view/element.h"
#include "shell/screens/guide_ports.h"

namespace ambervine {
class Tweens;
}

namespace ambervine::ui {

class BlackOverlay final : public Element, public IBlackOverlay {
 public:
  BlackOverlay();
  Tween ShowSequence(double seconds) override;
  Tween HideSequence(double seconds) override;

  void Draw(Painter& painter, const Rect& rect) const override;
  // Holds at any opacity, also in the middle of a fade.
  bool CatchesPointers() const override { return true; }

 private:
  Tween FadeTo(float opacity, double seconds);

  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
