#pragma once

#include <deque>
#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "engine/tweens/tween.h"
#include "ui/kit/widget.h"

namespace ambervine {
class Tweens;
struct Picture;
}  // namespace ambervine

namespace ambervine::core {
class IAssetProvider;
}

namespace ambervine::ui {

/// A picture over the message. The next one waits until the one before has gone.
class DialogPopupExtraImageContent final : public Widget {
 public:
  using Sprite = std::shared_ptr<const Picture>;

  DialogPopupExtraImageContent();
  /// By its name in the atlases.
  void ShowExtraImage(const std::string& imageName);
  void ShowExtraImage(const Sprite& sprite);
  /// Does nothing while one comes or goes.
  void HideExtraImage();

 protected:
  void DrawContent(Painter& painter, const Rect& rect) const override;

 private:
  void Display(const Sprite& sprite);
  void Animate(bool isComing);
  void OnAnimationFinished();

  Sprite _sprite;
  std::deque<Sprite> _waiting;
  bool _showing = false;  // one comes or goes
  bool _visible = false;
  ElementGroup& _group = Object().Add<ElementGroup>();
  Inject<core::IAssetProvider> _assets;
  Inject<Tweens> _tweens;
};

}  // namespace ambervine::ui
