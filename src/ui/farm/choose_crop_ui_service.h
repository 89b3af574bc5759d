#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/container/inject.h"
#include "production/garden/patch_zone.h"

namespace ambervine {
class Preferences;
class Texts;
}  // namespace ambervine
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class TwoButtonsGenericPopupController;

/// A crop that a patch could grow.
struct CropModel {
  std::string id, name, icon;
  Color color{0, 0, 0, 0};  // of its name; transparent: that of its surroundings
  bool growsInWater = false;
  bool isAvailable = false;
  bool isNew = false;  // it never grew anywhere
  int stored = 0;      // in the warehouse
  // Of one plot, without what a farmer changes.
  double moneyCost = 0;
  int waterCost = 0;
  float growTime = 0;  // seconds
  std::string ColoredName() const;
};

/// What the player can grow on a patch. It remembers which crops he has tried.
class ChooseCropUIService final {
 public:
  /// By id, the available ones first. Nothing, with an error in the log, for a zone that is no
  /// patch.
  std::vector<std::string> GetCrops(const std::string& zoneId) const;
  std::optional<CropModel> GetCrop(const std::string& zoneId, const std::string& cropId) const;
  std::string GetName(const std::string& cropId) const;
  /// Empty without one.
  std::string GetSelectedCrop(const std::string& zoneId) const;
  /// The patch asks the player before what grows there is lost.
  void ApplyCrop(const std::string& zoneId, const std::string& cropId) const;

  bool HasCropBeenChosen(const std::string& cropId) const;
  void MarkCropAsChosen(const std::string& cropId) const;
  bool HasNewCrops(const std::string& zoneId) const;

 private:
  production::PatchZoneController* FindPatch(const std::string& zoneId) const;

  Inject<Preferences> _preferences;
  Inject<Texts> _texts;
  Inject<production::GardenBonusesService> _bonuses;
  Inject<production::GardenRepository> _repository;
  Inject<zones::IZonesSystem> _zones;
};

class CropReplaceConfirmService final : public production::ICropReplaceConfirmService {
 public:
  void RequestConfirmation(const std::function<void()>& onConfirm,
                           const std::function<void()>& onCancel) override;

 private:
  Inject<Texts> _texts;
  Inject<TwoButtonsGenericPopupController> _question;
};

}  // namespace ambervine::ui
