/*
 * Types a message into its box with a sound, and slides the speaker's name to his side. ShowLine
 * builds one sequence from the typing and, where a touch is awaited, an arrow; Continue jumps to
 * its end or passes the touch on. Text, name, pointer and arrow have groups of their own, so they
 * fade apart from the box. The sequences of line and title have the canvas's object as target, by
 * which they can be completed from outside.
 */
#include "ui/dialog/dialog_message_widget.h"

#include <algorithm>

#include "core/audio/sound_service.h"
#include "engine/assets/assets.h"
#include "engine/texts/texts.h"
#include "engine/tweens/tweens.h"
#include "ui/kit/hand.h"
#include "ui/kit/motions.h"

namespace ambervine::ui {

namespace {

constexpr double kLineSeconds = 0.2, kTitleSeconds = 0.25;
constexpr float kBob = 5;  // points that the arrow moves
constexpr double kBobSeconds = 0.45;

// Bytes within a letter are skipped, so one of several bytes takes no longer to type.
long LettersOf(const std::string& text) {
  return std::ranges::count_if(text, [](char byte) { return !IsWithinLetter(byte); });
}

const char* NameLookOf(eCharacterAlignment alignment) {
  return alignment == eCharacterAlignment::Left    ? ""
         : alignment == eCharacterAlignment::Right ? "RightName"
                                                   : "MiddleName";
}

}  // namespace

DialogMessageWidget::DialogMessageWidget(Canvas& canvas, bool isInteractable)
    : _canvas(canvas),
      _isInteractable(isInteractable),
      _typing(detail::ContainerUnderConstruction().Get<Audio>(), "EffectsVolume") {
  Object().Add<ElementGroup>().blocksPointers = false;  // a touch goes on to the background
  more.text = "»";
  // With its line at 0 a new widget has no visible line, so the popup's first message skips the
  // fade out.
  _line.opacity = _title.opacity = _pointer.opacity = _arrow.opacity = 0;
}

Tween DialogMessageWidget::Show() {
  // Emptied before it becomes active, so that the last text doesn't pop up with the box.
  ClearLine();
  Object().SetActive(true);
  if (_sounds) _sounds->PlaySound("dialog_appear");
  return Pop(*_tweens, *this, true);
}

Tween DialogMessageWidget::Hide() {
  HideTitle();
  if (_sounds) _sounds->PlaySound("dialog_disappear");
  return Pop(*_tweens, *this, false);
}

void DialogMessageWidget::HideInstantly() {
  ClearLine();
  Object().SetActive(false);
}

Tween DialogMessageWidget::FadeLine(float opacity) {
  return _tweens->Change<float>([this] { return _line.opacity; }, opacity, kLineSeconds,
                                [this](float now) { _line.opacity = now; });
}

Tween DialogMessageWidget::ShowLine(const DialogMessageData& data, const DialogTitleData* title) {
  if (title) {
    ShowTitle(*title);
  } else {
    HideTitle();
  }
  // Completing the old line runs its remaining calls, ShowMore among them, so the arrow may begin
  // to nod right here. That is why it is killed and hidden only afterwards.
  _lineSequence.Complete();
  _arrowAnimation.Kill();
  _arrow.opacity = 0;
  message.text = ForHand(data.Message(*_texts), *_input);
  message.visibleLetters = 0;
  std::string plain = TextLines::Whole(message.text, 1, false).Lines().front().Text();
  // At 30 letters a second, 60 letters take 2 seconds; the linear ease below keeps the pace even.
  auto seconds = static_cast<double>(LettersOf(message.text)) / data.textSpeed();
  auto show = [this](float letters) { message.visibleLetters = static_cast<int>(letters); };
  _lineSequence =
      _tweens->Sequence()
          .SetTarget(&_canvas.Object())
          .OnRealTime()
          .Call([this] { SetTyping(true); })
          .Append(_tweens->Change<float>(0, static_cast<float>(LettersOf(plain)), seconds, show)
                      .SetEase(Ease::Linear))
          .Call([this] {
            SetTyping(false);
            message.visibleLetters = -1;
          });
  // The arrow is part of the returned sequence, which then completes kLineSeconds after the
  // typing. The narrator's lines and a box that isn't interactable go without.
  if (_isInteractable && data.colorCode != NARRATOR_COLOR_CODE) {
    _lineSequence
        .Append(_tweens->Change<float>(0, 1, kLineSeconds,
                                       [this](float opacity) { _arrow.opacity = opacity; }))
        .Call([this] { ShowMore(); });
  }
  return _lineSequence;
}

void DialogMessageWidget::SetTyping(bool isTyping) {
  _isPlayingLine = isTyping;
  onTyping.Notify(isTyping);
  if (!isTyping) return _typing.Stop();
  _typing.SetClip(_assets->Load<SoundClip>("sounds/dialog_typing"));
  _typing.Play();
}

/// The arrow nods until the next line.
void DialogMessageWidget::ShowMore() {
  // Loops without end, so ShowLine and ClearLine have to kill it.
  _arrowAnimation =
      _tweens->Change<float>(0, kBob, kBobSeconds, [this](float way) { more.offset.x = way; })
          .SetEase(Ease::InOutSine)
          .SetLoops(-1, true)
          .SetTarget(&more.Object())
          .OnRealTime();
}

void DialogMessageWidget::Continue(const std::function<void()>& onDismissed) {
  // Only typing is cut short: while the arrow fades in, _isPlayingLine is false already and a
  // touch dismisses the line.
  if (_isPlayingLine) return _lineSequence.Complete();
  onDismissed();
}

void DialogMessageWidget::ClearLine() {
  // A killed sequence doesn't run its remaining calls, so SetTyping has to stop the sound and tell
  // the listeners here.
  _lineSequence.Kill();
  _titleSequence.Kill();
  _arrowAnimation.Kill();
  SetTyping(false);
  message.text.clear();
  _line.opacity = _title.opacity = _pointer.opacity = _arrow.opacity = 0;
}

void DialogMessageWidget::SetColors(const std::string& colorCode) {
  Wear(colorCode == NARRATOR_COLOR_CODE ? "NarratorBox" : "");
}

void DialogMessageWidget::ShowTitle(const DialogTitleData& title) {
  name.text = title.Title(*_texts);
  name.SetShown(!name.text.empty());
  // A speaker in the middle or out of sight gets a name, but no pointer.
  const bool isAside = title.isSpeakerSeen && title.alignment != eCharacterAlignment::Center;
  pointer.Wear(title.alignment == eCharacterAlignment::Right ? "RightPointer" : "");
  _pointer.opacity = isAside && name.IsShown() ? 1 : 0;
  _titleSequence.Kill();
  Tween slide =
      SlideTo(*_tweens, _canvas, name, NameLookOf(title.alignment), {0, 0}, kTitleSeconds);
  if (_title.opacity == 0) slide.Complete();  // nobody sees where it was
  // Starts from the present opacity, so a name that was just fading out doesn't jump.
  _titleSequence =
      _tweens->Sequence()
          .SetTarget(&_canvas.Object())
          .OnRealTime()
          .Append(_tweens->Change<float>(_title.opacity, 1, kTitleSeconds,
                                         [this](float opacity) { _title.opacity = opacity; }))
          .Join(slide);
}

void DialogMessageWidget::HideTitle() {
  _pointer.opacity = 0;
  _titleSequence.Kill();
  _titleSequence = _tweens
                       ->Change<float>(_title.opacity, 0, kLineSeconds,
                                       [this](float opacity) { _title.opacity = opacity; })
                       .SetTarget(&_canvas.Object())
                       .OnRealTime();
}

}  // namespace ambervine::ui
