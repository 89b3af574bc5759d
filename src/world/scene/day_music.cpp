/*
 * Chooses songs from the clock and the festival state at every update, and hands them to the music
 * service only when the choice has changed; pausing the game pauses the music.
 */
#include "world/scene/day_music.h"

#include <utility>

#include "core/audio/music_service.h"
#include "liveops/events/rotating_events_use_cases.h"
#include "shell/clock/time_service.h"

namespace ambervine::world {

namespace {
constexpr float kMorning = 0.25f, kEvening = 0.75f;  // by the day's length
}

/// None until the clock is set.
std::vector<std::string> DayMusic::SongsNow() const {
  const float time = _time->CyclePosition();
  if (time <= 0) return {};
  if (_festivals->IsValidEventCity()) return {"festival"};
  if (kMorning <= time && time < kEvening) return {"day", "noon"};
  return {"evening", "night"};
}

void DayMusic::OnUpdate() {
  std::vector<std::string> songs = SongsNow();
  // PlayMusic is called once for each change, not at every update. Without a choice, whatever
  // plays goes on.
  if (songs.empty() || songs == _songs) return;
  _songs = songs;
  _music->SetSongs(std::move(songs));
  _music->PlayMusic();
}

void DayMusic::OnPause(bool isPaused) {
  isPaused ? _music->PauseMusic() : _music->ResumeMusic();
}

}  // namespace ambervine::world
