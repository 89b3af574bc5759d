#pragma once

#include <string>

namespace ambervine::core {

/// Plays short sounds by the names of their clips, one over the other.
class ISoundService {
 public:
  virtual ~ISoundService() = default;
  virtual bool IsMuted() const = 0;
  virtual void SetMuted(bool isMuted) = 0;
  virtual float Volume() const = 0;
  virtual void SetVolume(float volume) = 0;
  virtual void PlaySound(const std::string& clipName) = 0;
};

}  // namespace ambervine::core
