#include "ui/kit/video_button.h"

#include "core/formatting/short_time.h"

namespace ambervine::ui {

void VideoButton::Refresh() {
  bool hasVideo = CanGive(*_videos);
  double seconds = hasVideo || _word.empty() ? 0 : _videos->SecondsToVideo();
  TextButton::Set(hasVideo ? SignOf(*_videos) : "⏳",
                  seconds < 1 ? _word : core::ShortTime(*_texts, static_cast<float>(seconds)));
  state = hasVideo && isUseful ? State::None : State::Disabled;
}

bool VideoButton::AcceptsClick() {
  _videos->WatchVideo(_context, *this);
  return true;
}

}  // namespace ambervine::ui
