/*
 * Plays a clip above the menus. SetContent swaps the clip, Show fades the popup in and, three
 * seconds later, the hint, and Hide fades it out and switches the object off. Show and Hide both
 * pass through Begin, which kills the running tweens and drops the tap subscription, so a tap is
 * reported only from the end of the hint's fade until the next Show or Hide.
 */
#include "ui/popups/gif_popup.h"

#include "engine/base/log.h"
#include "engine/objects/templates.h"
#include "engine/tweens/tweens.h"
#include "tutorial/tutorial_ports.h"
#include "ui/kit/text_localize.h"

namespace ambervine::ui {

namespace {
constexpr int kGifOrder = 1500;  // over all menus
constexpr double kFadeSeconds = 0.2, kSecondsToWatch = 3;
}  // namespace

GifPopup::GifPopup() {
  order = kGifOrder;
  background.isReported = false;
  _hintGroup.blocksPointers = false;
  content.Object().Add<ElementGroup>().blocksPointers = false;
  hint.Object().Add<TextLocalize>("UI_TAP_TO_GO_ON");
}

void GifPopup::SetContent(const std::string& path) {
  for (int i = 0; i < content.Object().ChildCount(); ++i) {
    content.Object().Child(i)->SetActive(false);
    content.Object().Child(i)->Destroy();
  }
  // The old clip is already gone here, so an unknown path leaves the popup empty and logs an
  // error.
  const Template* clip = _templates->Find(path);
  if (!clip) return Log::Error("Content not found on resources: " + path);
  clip->Instantiate(content.Object());
}

/// Whatever was under way ends.
Tween GifPopup::Begin() {
  _tweens->KillAllOf(this);
  _tapped = {};
  _hintGroup.opacity = 0;
  return _tweens->Sequence().SetTarget(this).OnRealTime();
}

Tween GifPopup::Fade(ElementGroup& group, float from, float to) {
  return _tweens->Change<float>(from, to, kFadeSeconds,
                                [&group](float opacity) { group.opacity = opacity; });
}

Tween GifPopup::Show() {
  Tween show = Begin();
  Object().SetActive(true);
  _group.opacity = 0;
  hint.Object().Get<TextLocalize>()->Localize();  // he may have taken the mouse meanwhile
  return show.Append(Fade(_group, 0, 1))
      .Wait(kSecondsToWatch)
      .Append(Fade(_hintGroup, 0, 1))
      .OnComplete([this] {
        _tapped =
            background.onClick.Subscribe([this] { _txtEvents->SendEvent("tap_continue_event"); });
      });
}

Tween GifPopup::Hide() {
  // Starts from the present opacity: hidden halfway through its fade-in, the popup goes from 0.5
  // to 0 without a jump.
  return Begin().Append(Fade(_group, _group.opacity, 0)).Call([this] {
    Object().SetActive(false);
  });
}

}  // namespace ambervine::ui
