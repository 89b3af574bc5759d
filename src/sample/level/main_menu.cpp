/*
 * Draws a level's menu and reacts to its buttons, which play a video, take a photo or lead back to
 * the town. A press on snapshot starts the camera, puts its picture on show, then raises and saves
 * the photo count, which Purse keeps as JSON in the preferences. OnUpdate rewrites the count and
 * the state of the video button, so the press handlers leave those labels alone.
 */
#include "sample/level/main_menu.h"

#include <algorithm>
#include <cmath>

#include "engine/records/json.h"
#include "engine/storage/preferences.h"
#include "engine/view/camera_picture.h"
#include "engine/view/painter.h"
#include "kernel/boot/restart_manager.h"
#include "liveops/ads/video_ad_system.h"
#include "sample/level/snapshot_camera.h"

namespace ambervine::sample {

void Snapshot::DrawContent(Painter& painter, const Rect& rect) const {
  constexpr float kFrame = 8;
  if (!picture || picture->width <= 0 || picture->height <= 0) return;
  Rect inside = rect.Shrunk(kFrame);
  Vector2 size(picture->width, picture->height);
  // The smaller ratio fits the whole picture in without distortion: 200 by 100 in a space of 100
  // by 100 is scaled by 0.5 to 100 by 50.
  size *= std::min(inside.size.x / size.x, inside.size.y / size.y);
  painter.DrawSeen(*picture, {inside.Center() - size / 2.0f, size});
}

static constexpr const char* kPurse = "TemplatePurse";

generic::CurrencyModel Purse::Load() {
  std::string kept = _preferences->GetText(kPurse);
  // Nothing kept yet gives a default model rather than a parse of empty text.
  return kept.empty() ? generic::CurrencyModel() : FromJson<generic::CurrencyModel>(kept);
}

void Purse::Save(const generic::CurrencyModel& model) {
  _preferences->SetText(kPurse, ToJson(model));
}

MainMenu::MainMenu() {
  town.Set("🏛", "Town");
  photo.SetShown(false);
}

void MainMenu::SubscribeToEventsInternal() {
  Listen(videoAds, [this] { OnVideoAdsButtonClick(); });
  Listen(snapshot, [this] {
    _camera->TakeSnapshot();
    photo.picture = _camera->targetTexture;
    photo.SetShown(true);
    _photos.AddAmount(1, "LEVEL", "PHOTO");
    _photos.Save();
  });
  // The town is the initial scene, which opens with a start only.
  Listen(town, [this] { _restart->Restart(); });
}

void MainMenu::OnVideoAdsButtonClick() {
  _videoAdSystem->ShowVideo("MAIN_MENU", {});
}

void MainMenu::OnUpdate() {
  snapshot.Set("📷", std::to_string(std::lround(_photos.GetAmount())));
  videoAds.Set(_hasReward ? "🎁" : "🎬", std::to_string(_videoAdSystem->TotalVideosWatched()));
  videoAds.state = _videoAdSystem->IsVideoAvailable() ? ui::State::None : ui::State::Disabled;
}

}  // namespace ambervine::sample
