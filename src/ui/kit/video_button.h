#pragma once

#include <string>

#include "liveops/ads/videos_system.h"
#include "ui/kit/button.h"

namespace ambervine {
class Texts;
}

namespace ambervine::ui {

/// Gives something for a video that the player watches to its end. While none is ready it can't be
/// pressed, and says how long that takes; whoever has bought the adverts off gets it for nothing,
/// and so does everybody where no film is shown.
class VideoButton final : public TextButton, public liveops::IVideoEventsListener {
 public:
  Signal<> onVideoWatched, onVideoCanceled, onVideoError;
  bool isUseful = true;                      // off: can't be pressed, whatever there is to watch
  const char* waitText = "UI_NEXT_GIFT_IN";  // in the sheet "UI", with the time
  const char* waitLook = "NextGift";         // of that text; empty: as large as the others

  void Set(std::string word) { _word = std::move(word); }
  /// What the video is for, such as "WELCOME_BACK".
  void SetContext(std::string context) { _context = std::move(context); }
  void OnUpdate() override { Refresh(); }
  void Refresh();
  /// Until any gift is there again: one holds up all others.
  double SecondsToWait() const;
  /// "🎬", or "present" where the player gets it without a film.
  static const char* SignOf(const liveops::IVideosSystem& videos) {
    return videos.HasNoAds() || !videos.HasFilm() ? "present" : "🎬";
  }

 protected:
  bool AcceptsClick() override;
  void OnRefused() override;

 private:
  void OnVideoFinished() override { onVideoWatched.Notify(); }
  void OnVideoCanceled() override { onVideoCanceled.Notify(); }
  void OnVideoError() override { onVideoError.Notify(); }

  std::string WithTime(const char* key, double seconds) const;

  std::string _word, _context;
  Inject<liveops::IVideosSystem> _videos;
  Inject<Texts> _texts;
};

}  // namespace ambervine::ui
