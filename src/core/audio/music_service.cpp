/*
 * Plays songs one after the other through a single player. PlayMusic picks a song and
 * PlayMusicOneShot either starts it or fades over to it; both ways lead to PlaySong, which also
 * sets the timer that starts the following song. The two tweens, _nextSong and _crossFade, have to
 * be stopped, paused and resumed together with the player. Fades and mute act on the same volume,
 * "MusicVolume".
 */
#include "core/audio/music_service.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/storage/preferences.h"
#include "engine/tweens/tweens.h"

namespace ambervine::core {

namespace {
constexpr float kFadeSeconds = 1;
/// So long before a song's end the next one is handed over, which begins exactly there.
constexpr double kAhead = 0.2;
}  // namespace

SavedVolume& MusicService::Volumes() const {
  if (!_volume) _volume = std::make_unique<SavedVolume>("MusicVolume", *_preferences, *_audio);
  return *_volume;
}

AudioPlayer& MusicService::Player() {
  if (!_player) {
    // Creating the volume applies the saved setting to the audio parameter before the player
    // exists.
    Volumes();
    _player = std::make_unique<AudioPlayer>(*_audio, "MusicVolume");
  }
  return *_player;
}

/// Any of them may be the first one.
void MusicService::SetSongs(std::vector<std::string> names) {
  _songs = std::move(names);
  if (_songs.empty()) return;
  _songIndex = static_cast<std::size_t>(_random->Range(0, static_cast<int>(_songs.size())));
}

/// Passes over files that are missing or broken, so that none of them ends the music.
std::shared_ptr<const SoundClip> MusicService::TakeNextSong() {
  // At most one round through the list. An empty list never enters the loop, which also avoids a
  // modulo by zero.
  for (std::size_t i = 0; i < _songs.size(); ++i) {
    // Moves on before loading: with three songs and index 2, the first one tried is 0.
    _songIndex = (_songIndex + 1) % _songs.size();
    auto song = _assets->Load<SoundClip>("music/" + _songs[_songIndex]);
    if (_audio->Length(song) > 0) return song;
  }
  return nullptr;
}

void MusicService::PlayMusic() {
  auto song = TakeNextSong();
  if (song && Player().IsPlaying()) {
    Log::Info("#Audio# Music is already playing. Crossfading to play " + song->name);
  }
  PlayMusicOneShot(song);
}

void MusicService::PlayMusicOneShot(std::shared_ptr<const SoundClip> clip) {
  if (!clip) return;
  // A new request replaces a fade under way; a clip that fade had not yet reached is not played.
  _crossFade.Kill();
  if (!Player().IsPlaying()) return PlaySong(clip);
  // Otherwise the old song's timer could start another song in the middle of the fade.
  _nextSong.Kill();
  _crossFade =
      _tweens->Sequence()
          .SetTarget(this)
          .OnRealTime()
          .Append(_tweens->Change<float>(1, 0, kFadeSeconds, [this](float now) { SetVolume(now); })
                      .SetEase(Ease::InQuad))
          .Call([this, clip] { PlaySong(clip); })
          .Append(_tweens->Change<float>(0, 1, kFadeSeconds, [this](float now) { SetVolume(now); })
                      .SetEase(Ease::OutQuad));
}

void MusicService::PlaySong(const std::shared_ptr<const SoundClip>& clip, double wait) {
  Log::Info("#Audio# Playing " + clip->name);
  Player().SetClip(clip);
  Player().Play();
  // A fade that was cut short may have left the volume low. When muted it stays at 0 all the same.
  SetVolume(1);
  // _crossFade is left alone, because this method also runs as a step within it.
  _nextSong.Kill();
  // With a song of 60 seconds the timer fires at 59.8 and passes on a wait of 0.2. A following
  // song of 30 seconds then counts 30.2, so its timer fires after 30.0, again 0.2 before the end.
  const double seconds = wait + _audio->Length(clip);
  auto goOn = [this] {
    const double left = Player().IsPlaying() ? kAhead : 0;
    if (auto next = TakeNextSong()) PlaySong(next, left);
  };
  // A clip shorter than kAhead would give a negative delay.
  _nextSong = _tweens->CallAfter(std::max(0.0, seconds - kAhead), goOn).OnRealTime();
}

void MusicService::PauseMusic() {
  Player().Pause();
  // The timer has to stand still with the player, or the next song would come too early after
  // resuming.
  _nextSong.Pause();
  _crossFade.Pause();
}

void MusicService::ResumeMusic() {
  Player().Resume();
  _nextSong.Resume();
  _crossFade.Resume();
}

/// Also what it was about to fade into.
void MusicService::StopMusic() {
  Player().Stop();
  _nextSong.Kill();
  _crossFade.Kill();
}

}  // namespace ambervine::core
