#include "ui/kit/video_button.h"

namespace ambervine::ui {

void VideoButton::Refresh() {
  bool hasVideo = _videos->HasNoAds() || _videos->HasVideo();
  TextButton::Set(hasVideo ? SignOf(*_videos) : "⏳", _word);
  state = hasVideo && isUseful ? State::None : State::Disabled;
}

bool VideoButton::AcceptsClick() {
  _videos->WatchVideo(_context, *this);
  return true;
}

}  // namespace ambervine::ui
