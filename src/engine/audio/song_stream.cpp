/*
 * Decodes one Ogg Vorbis song at a time from its bytes in memory and lets a second one wait. Play,
 * Stop, SetPaused and SetVolume only change what is wanted, under the mutex; Read, called for each
 * buffer, carries it out by moving the gain, dropping songs and taking the next one. So a fade
 * needs Read to go on being called.
 */
#include "engine/audio/song_stream.h"

#include <algorithm>
#include <cmath>
#include <cstring>
#include <string_view>

#define OV_EXCLUDE_STATIC_CALLBACKS
#include <vorbis/vorbisfile.h>

#include "engine/assets/assets.h"

namespace ambervine {

namespace {
constexpr int kSides = 2;
constexpr float kGainStep = 1 / (0.02f * SongStream::kFrequency);  // all of it in 20 ms
}  // namespace

struct SongStream::Song {
  explicit Song(std::shared_ptr<const SoundClip> from) : clip(std::move(from)) {
    // The null stands for closing: the bytes belong to the clip, which the song holds for as long
    // as it lives.
    static constexpr ov_callbacks kBytes{&Song::ReadBytes, &Song::Seek, nullptr, &Song::Tell};
    isOpen = ov_open_callbacks(this, &file, nullptr, 0, kBytes) == 0;
  }
  ~Song() {
    if (isOpen) ov_clear(&file);
  }
  // The open file keeps the address of this song as its source, so a copy would read through the
  // wrong one.
  Song(const Song&) = delete;
  Song& operator=(const Song&) = delete;

  bool IsWhole() {
    const vorbis_info* info = isOpen ? ov_info(&file, -1) : nullptr;
    // Nothing here resamples or mixes sides, so other formats are refused.
    return info && info->channels == kSides && info->rate == kFrequency;
  }
  double SecondsLeft() {
    return static_cast<double>(ov_pcm_total(&file, -1) - ov_pcm_tell(&file)) / kFrequency;
  }
  /// Answers how many frames there were; none at the end.
  int Decode(std::int16_t* samples, int frames) {
    int section = 0;
    long bytes = ov_read(&file, reinterpret_cast<char*>(samples),
                         frames * kSides * static_cast<int>(sizeof(*samples)), 0, 2, 1, &section);
    // May be fewer frames than were asked for, so Read loops. An error counts as the end.
    return bytes <= 0 ? 0 : static_cast<int>(bytes) / kSides / static_cast<int>(sizeof(*samples));
  }

  static std::size_t ReadBytes(void* to, std::size_t size, std::size_t count, void* source) {
    auto& song = *static_cast<Song*>(source);
    const std::string_view rest = std::string_view(song.clip->bytes).substr(song.place);
    // Stops at the end of the bytes; an answer of 0 tells the decoder that there are no more.
    const std::size_t whole = std::min(count, rest.size() / size);
    std::memcpy(to, rest.data(), whole * size);
    song.place += whole * size;
    return whole;
  }
  static int Seek(void* source, ogg_int64_t offset, int from) {
    auto& song = *static_cast<Song*>(source);
    const auto size = static_cast<ogg_int64_t>(song.clip->bytes.size());
    if (from == SEEK_CUR) offset += static_cast<ogg_int64_t>(song.place);
    if (from == SEEK_END) offset += size;
    // The very end is a valid place. Keeping `place` within the size is what ReadBytes relies on,
    // since substr throws beyond it.
    if (offset < 0 || offset > size) return -1;
    song.place = static_cast<std::size_t>(offset);
    return 0;
  }
  static long Tell(void* source) { return static_cast<long>(static_cast<Song*>(source)->place); }

  std::shared_ptr<const SoundClip> clip;
  std::size_t place = 0;
  OggVorbis_File file{};
  bool isOpen = false;
};

// Both stand here because unique_ptr needs the whole Song to destroy it.
SongStream::SongStream() = default;
SongStream::~SongStream() = default;

bool SongStream::CanPlay(const std::shared_ptr<const SoundClip>& clip) {
  return clip && Song(clip).IsWhole();
}

void SongStream::Play(const std::shared_ptr<const SoundClip>& clip) {
  constexpr double kEarly = 1;  // seconds, by which the next song may be handed over
  // Opened before the lock is taken, so the audio thread doesn't wait while headers are parsed.
  auto song = std::make_unique<Song>(clip);
  if (!song->IsWhole()) song.reset();
  std::lock_guard lock(_mutex);
  // With 5 seconds left the old song fades out; with 0.8 it plays to its end and the next one
  // follows without a gap. At volume 0 there is nothing to wait for.
  _isEnding = _isEnding || (_song && (_volume == 0 || _song->SecondsLeft() > kEarly));
  _next = std::move(song);
  _isPaused = false;
}

void SongStream::Stop() {
  std::lock_guard lock(_mutex);
  End();
  _next.reset();
  // A paused song with no more than kLastPart left isn't marked as ending, so it would otherwise
  // stay paused and never run out.
  _isPaused = false;
}

void SongStream::End() {
  // The caller holds the mutex.
  _isEnding = _isEnding || (_song && _song->SecondsLeft() > kLastPart);
}

void SongStream::SetPaused(bool isPaused) {
  std::lock_guard lock(_mutex);
  _isPaused = isPaused;
}

void SongStream::SetVolume(float volume) {
  std::lock_guard lock(_mutex);
  _volume = volume;
}

bool SongStream::IsPlaying() const {
  std::lock_guard lock(_mutex);
  return _song || _next;
}

void SongStream::Read(std::int16_t* samples, int frames) {
  std::lock_guard lock(_mutex);
  while (frames > 0) {
    const bool isSilent = _gain == 0 && (_isEnding || _isPaused);
    if (isSilent && _isEnding) _song.reset();
    if (!_song) {
      // The mark was meant for the song before.
      _isEnding = false;
      _song = std::move(_next);
    }
    // A paused song keeps its place, and silence fills the buffer.
    if (!_song || (isSilent && _isPaused)) break;
    const int count = _song->Decode(samples, frames);
    if (count == 0) {
      _song.reset();
      // With a next song the gain stays, so that one starts at full loudness right after the last
      // sample; otherwise a later song has to fade in from 0.
      if (!_next) _gain = 0;
      continue;
    }
    const float wanted = _isEnding || _isPaused ? 0 : _volume;
    for (int i = 0; i < count; ++i) {
      // Moves by at most 1/882 a frame, so going from 0 to 0.5 takes 441 frames, or 10 ms.
      _gain += std::clamp(wanted - _gain, -kGainStep, kGainStep);
      for (int side = 0; side < kSides; ++side, ++samples) {
        *samples = static_cast<std::int16_t>(std::lround(static_cast<float>(*samples) * _gain));
      }
    }
    frames -= count;
  }
  std::fill_n(samples, frames * kSides, std::int16_t{0});
}

}  // namespace ambervine
