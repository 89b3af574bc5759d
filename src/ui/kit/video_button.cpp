#include "ui/kit/video_button.h"

namespace ambervine::ui {

void VideoButton::Refresh() {
  bool hasNoAds = _videos->HasNoAds(), hasVideo = hasNoAds || _videos->HasVideo();
  bool isGift = hasNoAds || !_videos->HasFilm();
  TextButton::Set(!hasVideo ? "⏳" : isGift ? "🎁" : "🎬", _word);
  state = hasVideo && isUseful ? State::None : State::Disabled;
}

bool VideoButton::AcceptsClick() {
  _videos->WatchVideo(_context, *this);
  return true;
}

}  // namespace ambervine::ui
