#pragma once

#include <string>

#include "engine/base/enum_names.h"

namespace ambervine::world {

enum class eBuilderType { RED = 0, BLUE = 1, GREEN = 2, BROWN = 3 };
ENUM_NAMES(eBuilderType, RED, BLUE, GREEN, BROWN);

/// The header and the shop, which show how many builders are idle.
class IUIBuildersListener {
 public:
  virtual ~IUIBuildersListener() = default;
  virtual void OnBuildersChanged() {}
};

/// The crew that builds zones. It grows with what the player has bought, but in the cities of
/// events it is complete from the start.
class IBuildersService {
 public:
  virtual ~IBuildersService() = default;
  virtual int MaxBuilders() const = 0;
  virtual int TotalBuildersCount() const = 0;
  virtual int IdleBuildersCount() const = 0;
  virtual bool HasMaxBuilders() const = 0;
  /// When the game begins: fetches the crew, and sends it where something is being built.
  virtual void StartService() = 0;
  /// Sends an idle builder to a zone; false when there is none.
  virtual bool PutToWork(const std::string& zoneId) = 0;
  /// False when nobody works there.
  virtual bool ReleaseFromZone(const std::string& zoneId) = 0;
};

}  // namespace ambervine::world
