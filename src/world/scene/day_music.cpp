#include "world/scene/day_music.h"

#include "core/audio/music_service.h"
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

void DayMusic::OnUpdate() {
  std::string song = SongNow();
  if (song == _song) return;
  _song = song;
  _music->SetSongs({song});
  _music->PlayMusic();
}

}  // namespace ambervine::world
