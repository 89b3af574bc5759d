#pragma once

#include <memory>

namespace ambervine {
class SceneObject;
}

namespace ambervine::shell {

/// The running game, as its domains and screens see it.
class IGameRoot {
 public:
  virtual ~IGameRoot() = default;
  virtual bool IsPlaying() const = 0;
  /// When something worth saving has happened: at the end of the frame, once, however many ask.
  /// Neither this nor `SaveNow` does anything while the game isn't played.
  virtual void SaveSoon() = 0;
  /// At once, and to the server, too.
  virtual void SaveNow() = 0;
  /// While it lives, nothing is saved: what would be written is only half of something.
  using SaveHold = std::shared_ptr<void>;
  virtual SaveHold HoldSaves() = 0;
  /// The last save before a journey, when the game has been stopped for it.
  virtual void SaveJourney() = 0;
  /// Whether a save is still on its way to the server.
  virtual bool IsUploading() const { return false; }
  virtual void Pause() = 0;
  /// Stands in the game's scene for as long as the game lasts: a place for pooled things.
  virtual SceneObject& Root() = 0;
};

}  // namespace ambervine::shell
