#include "ui/farm/choose_crop_ui_service.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "engine/storage/preferences.h"
#include "engine/texts/texts.h"
#include "production/garden/garden_bonuses.h"
#include "ui/popups/generic_popups.h"
#include "zones/warehouse/warehouse_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

std::string MarkOf(const std::string& cropId) {
  return "SELECTED_CROP_" + core::StringExtensions::ToUpper(cropId);
}

}  // namespace

production::PatchZoneController* ChooseCropUIService::FindPatch(const std::string& zoneId) const {
  return _zones->Find<production::PatchZoneController>(zoneId);
}

std::string CropModel::ColoredName() const {
  return nameColor.empty() ? name : "<color=" + nameColor + ">" + name + "</color>";
}

std::vector<std::string> ChooseCropUIService::GetCrops(const std::string& zoneId) const {
  const auto* patch = FindPatch(zoneId);
  if (!patch) {
    Log::Error("Couldn't find PatchZoneController with id " + zoneId);
    return {};
  }
  std::vector<std::string> crops = patch->GetAllPatchCrops();
  std::ranges::stable_partition(
      crops, [patch](const std::string& id) { return patch->CanProduceAvailableCrop(id); });
  return crops;
}

std::optional<CropModel> ChooseCropUIService::GetCrop(const std::string& zoneId,
                                                      const std::string& cropId) const {
  const auto* patch = FindPatch(zoneId);
  const auto* crop = patch && !cropId.empty() ? _repository->GetCrop(cropId) : nullptr;
  if (!crop) return std::nullopt;
  CropModel model{.id = cropId, .name = GetName(cropId), .icon = crop->icon};
  model.nameColor = crop->nameColorHex;
  model.growsInWater = crop->visualType == "FISH" || crop->visualType == "SEAWEED";
  model.isAvailable = patch->CanProduceAvailableCrop(cropId);
  model.isNew = model.isAvailable && !HasCropBeenChosen(cropId);
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  if (warehouse) model.stored = warehouse->GetItemAmount(cropId);
  model.moneyCost = patch->GetCropMoneyCost(cropId, false);
  model.waterCost = patch->GetCropWaterCost(cropId, false);
  model.growTime = patch->GetCropGrowTime(cropId, false) / _bonuses->GetGrowSpeed(*patch);
  return model;
}

std::string ChooseCropUIService::GetName(const std::string& cropId) const {
  return _texts->Get(cropId + "_NAME", "CROPS");
}

std::string ChooseCropUIService::GetSelectedCrop(const std::string& zoneId) const {
  const auto* patch = FindPatch(zoneId);
  return patch ? patch->PatchModel().CropId() : "";
}

void ChooseCropUIService::ApplyCrop(const std::string& zoneId, const std::string& cropId) const {
  if (auto* patch = FindPatch(zoneId)) patch->SetCropToProduce(cropId);
}

bool ChooseCropUIService::HasCropBeenChosen(const std::string& cropId) const {
  return _preferences->GetInt(MarkOf(cropId)) != 0;
}

void ChooseCropUIService::MarkCropAsChosen(const std::string& cropId) const {
  _preferences->SetInt(MarkOf(cropId), 1);
}

bool ChooseCropUIService::HasNewCrops(const std::string& zoneId) const {
  const auto* patch = FindPatch(zoneId);
  return patch && std::ranges::any_of(patch->GetAllPatchCrops(), [&](const std::string& id) {
           return patch->CanProduceAvailableCrop(id) && !HasCropBeenChosen(id);
         });
}

void CropReplaceConfirmService::RequestConfirmation(const std::function<void()>& onConfirm,
                                                    const std::function<void()>& onCancel) {
  _question->ShowMenu(_texts->Get("UI_CROP_REPLACE_TITLE", "UI"),
                      _texts->Get("UI_CROP_REPLACE_DESCRIPTION", "UI"),
                      _texts->Get("UI_CROP_REPLACE_CONFIRM", "UI"),
                      _texts->Get("UI_CROP_REPLACE_CANCEL", "UI"), onConfirm, onCancel);
}

}  // namespace ambervine::ui
