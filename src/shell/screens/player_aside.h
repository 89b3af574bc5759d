#pragma once

namespace ambervine::ui {

/// Whether the player has opened what he may at any time, such as the settings. Lessons wait until
/// he is back.
class IPlayerAside {
 public:
  virtual ~IPlayerAside() = default;
  virtual bool IsAside() const { return false; }
};

}  // namespace ambervine::ui
