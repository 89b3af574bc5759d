/*
 * A short intro driven by one count of seconds: OnUpdate advances it and fades the canvas,
 * OnPlaced derives each part's scale, offset and face from it. So StandAt can pose any moment
 * without playing. The task keeps the intros by id, leaves the chosen one active and waits out its
 * length by itself.
 */
#include "ui/startup/splash_intro.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/ease.h"

namespace ambervine::ui {

namespace {

constexpr int kIntroOrder = 1050;  // over the splash screen

/// How far a movement has come that begins at one time and ends at another.
float Part(float now, float from, float to, Ease ease) {
  // Clamped to 0 before the start and 1 after the end; the two times must differ.
  return Evaluate(ease, std::clamp((now - from) / (to - from), 0.0f, 1.0f));
}

void SetScale(Widget& widget, float scale) {
  widget.Object().SetLocal({.scale = {scale, scale, scale}});
}

}  // namespace

SplashIntro::SplashIntro(std::string_view look) {
  Wear(look);
  order = kIntroOrder;
  _mascot.name = "nigiri";
  _name.text = "Ambervine";
}

void SplashIntro::Play() {
  Object().SetActive(true);
  _seconds = 0;
  _isPlaying = true;
}

void SplashIntro::OnUpdate() {
  if (!_isPlaying) return;
  _seconds += _clock->UnscaledDeltaTime();
  // Opaque until 1.8 seconds, gone at 2.05.
  _group->opacity = 1 - Part(_seconds, kSeconds, kSeconds + kFade, Ease::Linear);
  if (_seconds < kSeconds + kFade) return;
  _isPlaying = false;
  Object().SetActive(false);
}

void SplashIntro::OnPlaced() {
  float plate = Part(_seconds, 0, 0.3f, Ease::OutBack);
  SetScale(_plate, plate);
  SetScale(_glow, plate);
  // Starts 700 off its place and arrives at 0.7 seconds, when the blink begins.
  _mascot.offset.y = -700 * (1 - Part(_seconds, 0.3f, 0.7f, Ease::OutCubic));
  _mascot.traits["face"] = _seconds > 0.7f && _seconds < 0.9f ? "blink" : "smile";
  SetScale(_name, Part(_seconds, 0.9f, 1.2f, Ease::OutBack));
}

void TaskSplashAnimation::AddIntro(const std::string& id, SplashIntro& intro) {
  _intros[id] = intro;
  const Ref<SplashIntro> chosen = Chosen();
  // Repeated for each addition, since a later intro may take the choice from the usual one.
  for (const auto& [each, one] : _intros) one->Object().SetActive(one == chosen);
}

void TaskSplashAnimation::DoStart() {
  StartRoutine(PlayAndWait());
}

Ref<SplashIntro> TaskSplashAnimation::Chosen() const {
  auto chosen = _intros.find(_preferences->GetText(kActiveSplashID));
  if (chosen == _intros.end()) chosen = _intros.find("");
  return chosen == _intros.end() ? nullptr : chosen->second;
}

Routine TaskSplashAnimation::PlayAndWait() {
  Ref<SplashIntro> intro = Chosen();
  if (intro) intro->Play();
  // 2.05 seconds with an intro, 0.25 without.
  co_await RealSeconds(SplashIntro::kFade + (intro ? SplashIntro::kSeconds : 0));
  Complete();
}

}  // namespace ambervine::ui
