/*
 * Animates a screen as a whole by its opacity, and those of its parts whose look has an `enter` by
 * offset or scale. Entering collects these parts anew for each show or hide, and SetArrived turns
 * a progress from 0 to 1 into a place. The instant ways skip the tweens and put the parts straight
 * to rest. Tweens hold bare pointers to the parts, which therefore have to outlive the animation.
 */
#include "ui/menus/screen.h"

#include <functional>
#include <utility>

#include "engine/tweens/tweens.h"

namespace ambervine::ui {

namespace {

constexpr float kFadeSeconds = 0.15f, kEnterSeconds = 0.28f, kLeaveSeconds = 0.16f;
constexpr float kPlainSeconds = 0.2f;  // of a screen without parts that come in
constexpr float kSmall = 0.6f, kSmallerWhenLeaving = 0.8f;
constexpr float kMargin = 40;  // points beyond its own height that a part starts away

void SetScale(Widget& part, float scale) {
  // The transform is read first, so that only its scale changes.
  Transform place = part.Object().Local();
  place.scale = {scale, scale, scale};
  part.Object().SetLocal(place);
}

}  // namespace

std::vector<Widget*> Screen::Entering() {
  std::vector<Widget*> entering;
  // A lambda can't call itself by its own name, hence the std::function. A part that isn't shown
  // is skipped with all below it, while one that enters is still searched, so a part and its child
  // may both move.
  std::function<void(Widget&)> find = [&](Widget& widget) {
    for (Widget* part : widget.Parts()) {
      if (!part->IsShown()) continue;
      if (part->GetLook().enter != Look::Enter::None) entering.push_back(part);
      find(*part);
    }
  };
  find(*this);
  return entering;
}

/// Where the last way has left it doesn't matter: in a window of another size there is another way.
void Screen::SetArrived(Widget& part, float arrived, bool isLeaving) {
  Look::Enter enter = part.GetLook().enter;
  const bool isPop = enter == Look::Enter::Pop;
  const float from = isLeaving ? kSmallerWhenLeaving : kSmall;
  // For a part 60 points high at 0.25, this is 100 * 0.75 = 75 points: below its place for Rise,
  // above it for the other ways that aren't Pop. A Pop has a scale of 0.6 + 0.4 * 0.25 = 0.7 when
  // coming and 0.85 when leaving. At 1 each way ends at offset 0 and scale 1.
  const float away = (part.size.y + kMargin) * (1 - arrived);
  SetScale(part, isPop ? from + (1 - from) * arrived : 1);
  part.offset.y = isPop ? 0 : enter == Look::Enter::Rise ? away : -away;
}

void Screen::PutBack() {
  for (Widget* part : Entering()) {
    part->offset = {0, 0};
    SetScale(*part, 1);
  }
}

Tween Screen::ShowInternal() {
  // The layout comes first because the distance a part travels depends on its height.
  Arrange();
  std::vector<Widget*> entering = Entering();
  bool isPlain = entering.empty();
  // Switching on and moving the parts away happen in one callback, so they aren't seen at rest
  // before they come in.
  Tween show = _tweens->Sequence().Call([this, entering, isPlain] {
    Object().SetActive(true);
    _canvasGroup->opacity = isPlain ? 1.0f : 0.0f;
    for (Widget* part : entering) SetArrived(*part, 0, false);
  });
  // Without parts there is no fade either; the wait only keeps the show from ending at once.
  if (isPlain) return show.Wait(kPlainSeconds);
  show.Append(_tweens
                  ->Change<float>(0, 1, kFadeSeconds,
                                  [this](float opacity) { _canvasGroup->opacity = opacity; })
                  .SetEase(Ease::OutQuad));
  for (Widget* part : entering) {
    bool isPop = part->GetLook().enter == Look::Enter::Pop;
    // The delay counts from the start of the sequence, not from the end of the fade: with 0.1 a
    // part has arrived after 0.38 seconds.
    show.Insert(part->GetLook().delay,
                _tweens
                    ->Change<float>(0, 1, kEnterSeconds,
                                    [part](float arrived) { SetArrived(*part, arrived, false); })
                    .SetEase(isPop ? Ease::OutBack : Ease::OutCubic));
  }
  return show;
}

Tween Screen::HideInternal() {
  Tween hide = _tweens->Sequence().Append(
      _tweens
          ->Change<float>(1, 0, kLeaveSeconds,
                          [this](float opacity) { _canvasGroup->opacity = opacity; })
          .SetEase(Ease::InCubic));
  std::vector<Widget*> leaving = Entering();
  for (Widget* part : leaving) {
    // All parts leave together with the fade; their delays count only for coming.
    hide.Join(_tweens
                  ->Change<float>(1, 0, kLeaveSeconds,
                                  [part](float arrived) { SetArrived(*part, arrived, true); })
                  .SetEase(Ease::InCubic));
  }
  return hide.Call([this, leaving = std::move(leaving)] {
    Object().SetActive(false);
    // Already out of sight, the parts go back to offset 0 and scale 1, so nothing of the leave
    // remains.
    for (Widget* part : leaving) SetArrived(*part, 1, true);
  });
}

void Screen::ShowInstantlyInternal() {
  Object().SetActive(true);
  Arrange();
  PutBack();
  _canvasGroup->opacity = 1;
}

void Screen::HideInstantlyInternal() {
  PutBack();
  _canvasGroup->opacity = 0;
  Object().SetActive(false);
}

}  // namespace ambervine::ui
