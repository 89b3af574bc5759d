#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine {
class Texts;
}
namespace ambervine::zones {
class ISmartStorageZone;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::ui {

class BadgeButton;
class IAutorestockMenu;
class IInvestigationNeededMenu;
class INewsService;
class UIHideableByFeatureService;

/// The button of a zone that leads to the amounts that the player wants there, or first to the
/// research that allows them.
class RestockDoor final {
 public:
  /// Hides it where there are no such amounts.
  void Fill(BadgeButton& button, const std::string& zoneId) const;
  void Open(const std::string& zoneId) const;

 private:
  const zones::ISmartStorageZone* Zone(const std::string& zoneId) const;

  Inject<Texts> _texts;
  Inject<IAutorestockMenu> _menu;
  Inject<IInvestigationNeededMenu> _researchNeeded;
  Inject<INewsService> _news;
  Inject<UIHideableByFeatureService> _features;
  Inject<zones::IZonesSystem> _zones;
};

}  // namespace ambervine::ui
