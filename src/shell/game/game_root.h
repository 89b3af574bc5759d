#pragma once

namespace ambervine {
class SceneObject;
}

namespace ambervine::shell {

/// The running game, as its domains and screens see it.
class IGameRoot {
 public:
  virtual ~IGameRoot() = default;
  virtual bool IsPlaying() const = 0;
  /// When something worth saving has happened. Does nothing while the game isn't played. A forced
  /// save also goes to the server.
  virtual void SaveGame(bool forceSave) = 0;
  /// Stands in the game's scene for as long as the game lasts: a place for pooled things.
  virtual SceneObject& Root() = 0;
};

}  // namespace ambervine::shell
