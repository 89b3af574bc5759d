/*
 * Each update asks the video system anew whether it can give a video, and sets the text, sign,
 * look and state from the answer. A click starts the video with the button itself as listener,
 * which passes the outcome on through its signals.
 */
#include "ui/kit/video_button.h"

#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"

namespace ambervine::ui {

double VideoButton::SecondsToWait() const {
  return _videos->CanGive() ? 0 : _videos->SecondsToVideo();
}

std::string VideoButton::WithTime(const char* key, double seconds) const {
  return core::StringExtensions::Fill(_texts->Get(key, "UI"),
                                      core::ShortTime(*_texts, static_cast<float>(seconds)));
}

void VideoButton::Refresh() {
  bool hasVideo = _videos->CanGive();
  double seconds = SecondsToWait();
  // In the last second the word is back instead of a countdown, and a button without a word never
  // counts down.
  bool isWaiting = seconds >= 1 && !_word.empty();
  if (isWaiting) {
    TextButton::Set("", WithTime(waitText, seconds));
  } else {
    TextButton::Set(hasVideo ? SignOf(*_videos) : "hourglass", _word);
  }
  label.Wear(isWaiting ? waitLook : "");
  state = hasVideo && isUseful ? State::None : State::Disabled;
}

void VideoButton::OnRefused() {
  if (SecondsToWait() >= 1) Explain(WithTime("UI_ONE_GIFT_AT_A_TIME", SecondsToWait()));
}

bool VideoButton::AcceptsClick() {
  _videos->WatchVideo(_context, *this);
  return true;
}

}  // namespace ambervine::ui
