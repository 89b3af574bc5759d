/*
 * Plays clips through SDL_mixer and mixes their volumes. AudioPlayer keeps one clip's state and
 * asks Audio to start it; Audio decodes a short clip into a chunk for a mixer channel and hands a
 * long Ogg Vorbis song to the SongStream, which the mixer's music hook reads. The channel map ties
 * each channel to its volume parameter and to the player that may pause or stop it. The device is
 * opened when a sound is first decoded, and Update has to run each frame for snapshot blends to
 * move.
 */
#include "engine/audio/audio.h"

#include <algorithm>
#include <cmath>
#include <cstdint>

#include <SDL.h>
#include <SDL_mixer.h>

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/base/log.h"

namespace ambervine {

namespace {

constexpr int kFrequency = SongStream::kFrequency;
constexpr int kChannels = 2;
constexpr int kBytesPerFrame = kChannels * 2, kBytesPerSecond = kFrequency * kBytesPerFrame;
constexpr int kVoices = 24;
/// Longer clips that a song's stream can play are songs, in seconds, which have a channel of their
/// own: a new one ends the one before.
constexpr double kLongestSound = 5;
// One past the mixer's channels, which are 0 to 23, so Mix_PlayChannel can't answer this number.
constexpr int kSongChannel = kVoices;
/// How much of the music a radio lets through.
constexpr float kRadioGain = 0.35f;

/// The length of an Ogg Vorbis file: its first page names the samples a second, the last one counts
/// them. None for any other file.
std::optional<double> OggSeconds(std::string_view bytes) {
  constexpr std::string_view kPage = "OggS", kVorbis = "\x01vorbis";
  constexpr std::size_t kLargestHeader = 300, kCount = 6, kRate = 12;  // bytes
  auto number = [&](std::size_t at, int size) {
    std::uint64_t value = 0;
    // The numbers are stored with the lowest byte first, so this goes from the last byte down.
    for (int i = size; i-- > 0;) value = value << 8 | static_cast<unsigned char>(bytes[at + i]);
    return value;
  };
  std::size_t header = bytes.substr(0, kLargestHeader).find(kVorbis), last = bytes.rfind(kPage);
  // The file has to start with a page, so rfind surely finds one and the sums below can't wrap.
  if (!bytes.starts_with(kPage) || header == std::string_view::npos ||
      std::max(header + kRate + 4, last + kCount + 8) > bytes.size()) {
    return std::nullopt;
  }
  std::uint64_t rate = number(header + kRate, 4), samples = number(last + kCount, 8);
  // Refuses counts from 2^40 on, among them the one with all bits set, which Ogg writes for a page
  // where no packet ends. A count of 441000 at a rate of 44100 gives 10 seconds.
  if (rate == 0 || samples >> 40 != 0) return std::nullopt;
  return static_cast<double>(samples) / static_cast<double>(rate);
}

/// Turns samples down within 20 ms: a wave that is cut cracks.
void TurnDown(int, void* stream, int length, void* data) {
  constexpr float kStep = 1 / (0.02f * kFrequency);  // of a frame
  // The gain lives outside the call, so the fade goes on from one buffer to the next.
  auto& gain = *static_cast<float*>(data);
  auto* samples = static_cast<std::int16_t*>(stream);
  for (int i = 0; i < length / 2; ++i) {
    // Steps once per frame, at its left sample, so both sides keep the same gain; it reaches 0
    // after 882 frames.
    if (i % kChannels == 0) gain = std::max(0.0f, gain - kStep);
    samples[i] = static_cast<std::int16_t>(static_cast<float>(samples[i]) * gain);
  }
}

void EndSoftly(int channel) {
  constexpr int kSilentAfter = 60;  // milliseconds: it is mixed 23 at a time
  // A paused channel isn't mixed, so the fade would not advance there; it is silent already and
  // can be cut.
  if (Mix_Paused(channel)) {
    Mix_HaltChannel(channel);
    return;
  }
  auto gain = std::make_unique<float>(1.0f);
  auto forget = [](int, void* data) { delete static_cast<float*>(data); };
  // Once registered, the gain belongs to the effect, and `forget` deletes it when the effect is
  // removed. If registering fails, the unique_ptr still frees it.
  if (Mix_RegisterEffect(channel, TurnDown, forget, gain.get())) gain.release();
  Mix_ExpireChannel(channel, kSilentAfter);
  // Its sound had ended: the next one there would be turned down.
  if (!Mix_Playing(channel)) Mix_UnregisterEffect(channel, TurnDown);
}

}  // namespace

/// Needs the device.
struct Audio::Sound {
  explicit Sound(const std::shared_ptr<const SoundClip>& from) : clip(from) {
    // A song gets no chunk, which spares decoding it whole. What OggSeconds can't measure, such as
    // a WAV file, counts as 0 seconds and is decoded whole, however long it is.
    isSong = OggSeconds(from->bytes).value_or(0) > kLongestSound && SongStream::CanPlay(from);
    if (isSong) return;
    SDL_RWops* bytes = SDL_RWFromConstMem(from->bytes.data(), static_cast<int>(from->bytes.size()));
    // The 1 makes the mixer free the reader, also on failure. The chunk has its own samples, so it
    // can outlive the clip.
    chunk = Mix_LoadWAV_RW(bytes, 1);
    if (!IsWhole()) Log::Error("The sound " + from->path + " can't be decoded: " + Mix_GetError());
  }
  ~Sound() { Mix_FreeChunk(chunk); }
  bool IsWhole() const { return chunk || isSong; }
  bool IsPlaying() const {
    for (int channel = 0; channel < kVoices; ++channel) {
      // The mixer still names a channel's last chunk after it has ended, hence the question
      // whether it plays. A paused channel counts as playing.
      if (chunk && Mix_GetChunk(channel) == chunk && Mix_Playing(channel)) return true;
    }
    return false;
  }
  Mix_Chunk* chunk = nullptr;
  bool isSong = false;  // decoded as it plays
  std::weak_ptr<const SoundClip> clip;
};

Audio::Audio(const Clock& clock, bool isAudible) : _clock(clock), _isAudible(isAudible) {}

Audio::~Audio() {
  if (!_hasDevice.value_or(false)) return;
  // The hook goes first, since the audio thread reads _songs through it. The chunks have to be
  // freed while the mixer is still open.
  Mix_HookMusic(nullptr, nullptr);
  Mix_HaltChannel(-1);
  _sounds.clear();
  Mix_CloseAudio();
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

bool Audio::OpenDevice() {
  // The first answer stays: after a failure the device isn't tried again.
  if (_hasDevice) return *_hasDevice;
  // The decoder needs a device; the silent one serves where nobody listens.
  if (!_isAudible) SDL_setenv("SDL_AUDIODRIVER", "dummy", 1);
  bool isInitialized = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
  _hasDevice = isInitialized &&
               Mix_OpenAudioDevice(kFrequency, AUDIO_S16SYS, kChannels, 1024, nullptr, 0) == 0;
  if (*_hasDevice) {
    Mix_AllocateChannels(kVoices);
    // Runs on the audio thread. A frame is 4 bytes, so 4096 bytes ask for 1024 frames.
    auto read = [](void* songs, Uint8* stream, int length) {
      static_cast<SongStream*>(songs)->Read(reinterpret_cast<std::int16_t*>(stream),
                                            length / kBytesPerFrame);
    };
    Mix_HookMusic(read, &_songs);
  } else {
    Log::Warning(std::string("There is no sound: ") + SDL_GetError());
    if (isInitialized) SDL_QuitSubSystem(SDL_INIT_AUDIO);
  }
  return *_hasDevice;
}

void Audio::ForgetSounds() {
  // A chunk must not be freed under a channel that plays it, so a sound whose clip is gone stays
  // until it has ended.
  std::erase_if(_sounds, [](const auto& entry) {
    return entry.second->clip.expired() && !entry.second->IsPlaying();
  });
}

Audio::Sound& Audio::Find(const std::shared_ptr<const SoundClip>& clip) {
  auto found = _sounds.find(clip->path);
  // Sounds that can't be decoded are kept too, so the error isn't logged again at each start.
  if (found == _sounds.end()) {
    ForgetSounds();
    found = _sounds.emplace(clip->path, std::make_unique<Sound>(clip)).first;
  }
  // After Assets has released a clip, loading its path again makes a new object. Without this the
  // entry would look expired while the new clip is in use.
  found->second->clip = clip;
  return *found->second;
}

Audio::Sound* Audio::Decode(const std::shared_ptr<const SoundClip>& clip) {
  if (!clip || !OpenDevice()) return nullptr;
  Sound& sound = Find(clip);
  return sound.IsWhole() ? &sound : nullptr;
}

double Audio::Length(const std::shared_ptr<const SoundClip>& clip) {
  // Reading the length from the bytes needs no device. Other files are decoded whole and measured:
  // 352800 bytes at 176400 a second are 2 seconds.
  if (auto seconds = clip ? OggSeconds(clip->bytes) : std::nullopt) return *seconds;
  Sound* sound = Decode(clip);
  return sound && sound->chunk ? static_cast<double>(sound->chunk->alen) / kBytesPerSecond : 0;
}

bool Audio::Owns(const AudioPlayer& player, int channel) const {
  auto found = _channels.find(channel);
  // A later Start on the same channel replaces the entry, so the earlier player can no longer
  // touch what plays there.
  return found != _channels.end() && found->second.owner == &player;
}

int Audio::Start(const std::shared_ptr<const SoundClip>& clip, const std::string& volumeParameter,
                 const AudioPlayer* owner, float decibels) {
  if (!clip) return -1;
  if (_played.size() >= 100) _played.erase(_played.begin());
  // Noted before anything is decoded, so silent runs list the clip as well.
  _played.push_back(clip->name);
  Sound* sound = _isAudible ? Decode(clip) : nullptr;
  int channel = -1;
  if (sound && sound->isSong) {
    _songs.Play(clip);
    channel = kSongChannel;
  } else if (sound) {
    // Answers -1 when all voices are busy; the sound is then dropped.
    channel = Mix_PlayChannel(-1, sound->chunk, 0);
  }
  if (channel >= 0) _channels[channel] = {volumeParameter, owner, decibels};
  ApplyVolumes();
  return channel;
}

void Audio::SetPaused(const AudioPlayer& player, int channel, bool isPaused) {
  if (!Owns(player, channel)) return;
  if (channel == kSongChannel) return _songs.SetPaused(isPaused);
  isPaused ? Mix_Pause(channel) : Mix_Resume(channel);
}

void Audio::Stop(const AudioPlayer& player, int channel) {
  if (!Owns(player, channel)) return;
  channel == kSongChannel ? _songs.Stop() : EndSoftly(channel);
  _channels.erase(channel);
}

void Audio::SetParameter(std::string_view name, float decibels) {
  _parameters[name] = decibels;
  ApplyVolumes();
}

float Audio::GetParameter(std::string_view name) const {
  const float* decibels = _parameters.Find(name);
  return decibels ? *decibels : 0;
}

void Audio::ApplyVolumes() {
  float radio = SnapshotWeight("Radio");
  for (const auto& [channel, played] : _channels) {
    float decibels = GetParameter(played.volumeParameter) + played.decibels;
    // 20 decibels are a factor of ten, so -20 gives 0.1. The radio takes away up to 65 %: at a
    // weight of 0.5 the factor is 0.675.
    float gain = std::pow(10.0f, decibels / 20) * (1 - radio * (1 - kRadioGain));
    gain = std::clamp(gain, 0.0f, 1.0f);
    if (channel == kSongChannel) {
      _songs.SetVolume(gain);
    } else {
      Mix_Volume(channel, static_cast<int>(gain * MIX_MAX_VOLUME));
    }
  }
}

void Audio::BlendSnapshots(Table<std::string, float> weights, float seconds) {
  // Starts from the weights of this moment, so a blend that interrupts another doesn't jump.
  _oldWeights = _weights;
  _newWeights = std::move(weights);
  _blendStart = _clock.UnscaledTime();
  _blendSeconds = seconds;
  _isBlending = true;
  // Takes effect at once: no time has passed, which is already enough, so Update sets the full
  // weights without dividing by 0.
  if (seconds <= 0) Update();
}

float Audio::SnapshotWeight(std::string_view name) const {
  const float* weight = _weights.Find(name);
  return weight ? *weight : 0;
}

void Audio::Update() {
  if (!_isBlending) return;
  double passed = _clock.UnscaledTime() - _blendStart;
  float part = passed >= _blendSeconds ? 1 : static_cast<float>(passed / _blendSeconds);
  // Names that the new weights leave out keep their value. From 0 to 1 over 2 seconds, the weight
  // is 0.25 after half a second.
  for (const auto& [name, weight] : _newWeights) {
    float old = _oldWeights.contains(name) ? *_oldWeights.Find(name) : 0;
    _weights[name] = old + (weight - old) * part;
  }
  _isBlending = part < 1;
  ApplyVolumes();
}

AudioPlayer::AudioPlayer(Audio& audio, std::string volumeParameter)
    : _audio(audio), _volumeParameter(std::move(volumeParameter)) {}

AudioPlayer::~AudioPlayer() {
  // Audio keeps a bare pointer to this player in its channel map; Stop removes it, so Audio must
  // outlive the player.
  Stop();
}

void AudioPlayer::Play() {
  const double now = _audio._clock.UnscaledTime();
  // Has to be read before Stop and the new start change the state it comes from.
  const double left = IsPlaying() ? std::max(0.0, _endsAt - now) : 0;
  const bool wasSong = _isActive && _channel == kSongChannel;
  if (!wasSong || !_clip) Stop();  // a song may go on until the next one begins
  if (!_clip) return;
  _channel = _audio.Start(_clip, _volumeParameter, this, decibels);
  // The new clip took no song channel, so nothing has ended the old song yet.
  if (wasSong && _channel != kSongChannel) _audio.Stop(*this, kSongChannel);
  _isPaused = false;
  _endsAt = now + _audio.Length(_clip);
  if (left < SongStream::kLastPart) _endsAt += left;  // that is heard first
  _isActive = true;
}

void AudioPlayer::Pause() {
  if (!IsPlaying()) return;
  // Turns the end into a remainder and Resume turns it back: ending at 50 and paused at 47 leaves
  // 3, and resumed at 60 it ends at 63.
  _endsAt -= _audio._clock.UnscaledTime();
  _isPaused = true;
  _audio.SetPaused(*this, _channel, true);
}

void AudioPlayer::Resume() {
  if (!_isPaused) return;
  _endsAt += _audio._clock.UnscaledTime();
  _isPaused = false;
  _audio.SetPaused(*this, _channel, false);
}

void AudioPlayer::Stop() {
  if (_isActive) _audio.Stop(*this, _channel);
  _channel = -1;
  _isActive = _isPaused = false;
}

bool AudioPlayer::IsPlaying() const {
  if (!_isActive || _isPaused) return false;
  return _channel == kSongChannel ? _audio._songs.IsPlaying()
                                  : _audio._clock.UnscaledTime() < _endsAt;
}

void AudioPlayer::PlayOnce(const std::shared_ptr<const SoundClip>& clip, float byDecibels) {
  // Without an owner no player can pause or stop it. It follows this player's volume parameter but
  // not its `decibels`.
  _audio.Start(clip, _volumeParameter, nullptr, byDecibels);
}

}  // namespace ambervine
