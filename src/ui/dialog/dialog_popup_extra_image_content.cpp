/*
 * Shows one picture at a time and queues those that come too early. The end of an animation
 * decides what follows: with A on show, a call for B queues B and sends A off, and once A has
 * gone, B is taken from the queue. With B still waiting, a call for C lines up behind it.
 */
#include "ui/dialog/dialog_popup_extra_image_content.h"

#include <utility>

#include "core/assets/asset_provider.h"
#include "engine/assets/assets.h"
#include "engine/tweens/tweens.h"
#include "engine/view/painter.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

DialogPopupExtraImageContent::DialogPopupExtraImageContent() {
  _group.opacity = 0;
  _group.blocksPointers = false;
}

void DialogPopupExtraImageContent::ShowExtraImage(const std::string& imageName) {
  ShowExtraImage(_assets->ProvideResourceByName<Picture>(imageName));
}

void DialogPopupExtraImageContent::ShowExtraImage(const Sprite& sprite) {
  if (_showing || !_waiting.empty()) {
    _waiting.push_back(sprite);
  } else {
    Display(sprite);
  }
}

void DialogPopupExtraImageContent::Display(const Sprite& sprite) {
  if (_visible) {
    _waiting.push_back(sprite);
    return HideExtraImage();
  }
  _sprite = sprite;
  Animate(true);
}

void DialogPopupExtraImageContent::HideExtraImage() {
  if (!_showing && _visible) Animate(false);
}

void DialogPopupExtraImageContent::Animate(bool isComing) {
  _showing = true;
  Tween pop = Pop(*_tweens, *this, isComing);
  _tweens->Sequence()
      .SetTarget(&Object())
      .OnRealTime()
      .Append(pop)
      .Join(_tweens->Change<float>(_group.opacity, isComing ? 1.0f : 0.0f, pop.Duration(),
                                   [this](float opacity) { _group.opacity = opacity; }))
      .OnComplete([this] { OnAnimationFinished(); });
}

void DialogPopupExtraImageContent::OnAnimationFinished() {
  // Cleared before the queue is looked at, because HideExtraImage does nothing while it is set,
  // and the waiting pictures would be stuck.
  _showing = false;
  _visible = !_visible;
  if (_waiting.empty()) return;
  if (_visible) return HideExtraImage();
  // Moved out first, since pop_front destroys the element that Display is to keep.
  Sprite next = std::move(_waiting.front());
  _waiting.pop_front();
  Display(next);
}

void DialogPopupExtraImageContent::DrawContent(Painter& painter, const Rect& rect) const {
  const float height = GetLook().text;
  painter.DrawPicture(_sprite, {rect.Center() - Vector2(height) / 2.0f, {height, height}},
                      {1, 1, 1, GetLook().opacity});
}

}  // namespace ambervine::ui
