#include "world/scene/day_music.h"

#include "core/audio/music_service.h"
#include "engine/assets/assets.h"
#include "engine/audio/audio.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "shell/clock/time_service.h"

namespace ambervine::world {

namespace {
constexpr int kMorning = 600, kEvening = 1800;
}

std::string DayMusic::SongNow() const {
  if (_festivals->IsValidEventCity()) return "festival";
  int time = _time->GameTime();
  return kMorning <= time && time < kEvening ? "day" : "evening";
}

void DayMusic::OnStart() {
  for (const char* song : {"music/evening", "music/day"}) {
    _ready.push_back(_assets->Load<SoundClip>(song));
    _audio->Prepare(_ready.back());
  }
}

void DayMusic::OnUpdate() {
  std::string song = SongNow();
  if (song == _song) return;
  _song = song;
  _music->SetSongs({song});
  _music->PlayMusic();
}

}  // namespace ambervine::world
