/*
 * Gathers what the farm screens need to know of crops and passes the player's choice to the patch.
 * Each query finds the patch anew by the id of its zone and joins its data with the repository,
 * the warehouse, the bonuses and the texts, so no model is kept here. Which crops were chosen
 * before is stored in the preferences, one mark for each crop and not for each patch. The second
 * service words the question that is asked before a growing crop is replaced.
 */
#include "ui/farm/choose_crop_ui_service.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <cstdint>
#include <iomanip>
#include <map>
#include <sstream>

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

// The key under which the preferences hold the mark: "wheat" gives "SELECTED_CROP_WHEAT". Ids that
// differ only in case share one. With another format, crops already tried would count as new
// again.
std::string MarkOf(const std::string& cropId) {
  return "SELECTED_CROP_" + core::StringExtensions::ToUpper(cropId);
}

/// "#70A850", with or without an opacity, or a name. None for anything else.
Color ReadColor(std::string_view text) {
  // Red is in the highest byte and opacity in the lowest. Names match in lower case only.
  static const std::map<std::string_view, std::uint32_t> kNames = {
      {"aqua", 0x00ffffff},    {"black", 0x000000ff},  {"blue", 0x0000ffff},
      {"fuchsia", 0xff00ffff}, {"gray", 0x808080ff},   {"green", 0x008000ff},
      {"lime", 0x00ff00ff},    {"maroon", 0x800000ff}, {"navy", 0x000080ff},
      {"olive", 0x808000ff},   {"orange", 0xffa500ff}, {"purple", 0x800080ff},
      {"red", 0xff0000ff},     {"silver", 0xc0c0c0ff}, {"teal", 0x008080ff},
      {"white", 0xffffffff},   {"yellow", 0xffff00ff}};
  std::uint32_t code = 0;
  if (auto name = kNames.find(text); name != kNames.end()) {
    code = name->second;
  } else {
    const char* end = text.data() + text.size();
    // The length is checked before the first character is read, and the parser must reach the end,
    // so "#70A85G" is refused. Eight hex digits just fill the 32 bits.
    bool isCode = (text.size() == 7 || text.size() == 9) && text[0] == '#' &&
                  std::from_chars(text.data() + 1, end, code, 16).ptr == end;
    if (!isCode) return {0, 0, 0, 0};
    // Without an opacity the colour is opaque: 0x70A850 becomes 0x70A850ff, which is 112, 168, 80,
    // 255.
    if (text.size() == 7) code = code << 8 | 0xff;
  }
  auto part = [code](int shift) { return static_cast<float>(code >> shift & 0xff) / 255; };
  return {part(24), part(16), part(8), part(0)};
}

}  // namespace

production::PatchZoneController* ChooseCropUIService::FindPatch(const std::string& zoneId) const {
  return _zones->Find<production::PatchZoneController>(zoneId);
}

std::string CropModel::ColoredName() const {
  // ReadColor gives a transparent colour for text it can't read, so such a name stays without a
  // tag.
  if (color.a == 0) return name;
  std::ostringstream code;
  code << std::hex << std::setfill('0');
  // The width holds for one number only and is set for each; otherwise 5 would come out as "5" and
  // not "05". Opacity is left out of the tag.
  for (float part : {color.r, color.g, color.b}) code << std::setw(2) << std::lround(255 * part);
  return "<color=#" + code.str() + ">" + name + "</color>";
}

std::vector<std::string> ChooseCropUIService::GetCrops(const std::string& zoneId) const {
  const auto* patch = FindPatch(zoneId);
  if (!patch) {
    Log::Error("Couldn't find PatchZoneController with id " + zoneId);
    return {};
  }
  std::vector<std::string> crops = patch->GetAllPatchCrops();
  // Stable, so both groups keep the order of the patch: with only b and c available, a, b, c
  // becomes b, c, a.
  std::ranges::stable_partition(
      crops, [patch](const std::string& id) { return patch->CanProduceAvailableCrop(id); });
  return crops;
}

std::optional<CropModel> ChooseCropUIService::GetCrop(const std::string& zoneId,
                                                      const std::string& cropId) const {
  const auto* patch = FindPatch(zoneId);
  // An empty id, which stands for no crop, is not looked up; it ends as no model, like an unknown
  // zone.
  const auto* crop = patch && !cropId.empty() ? _repository->GetCrop(cropId) : nullptr;
  if (!crop) return std::nullopt;
  CropModel model{.id = cropId, .name = GetName(cropId), .icon = crop->icon};
  model.color = ReadColor(crop->nameColorHex);
  model.growsInWater = crop->visualType == "FISH" || crop->visualType == "SEAWEED";
  model.isAvailable = patch->CanProduceAvailableCrop(cropId);
  // A locked crop is never new, so its badge waits until the player can plant it.
  model.isNew = model.isAvailable && !HasCropBeenChosen(cropId);
  const auto* warehouse = _zones->FindFirst<zones::WarehouseController>();
  // Without a warehouse the stock stays 0.
  if (warehouse) model.stored = warehouse->GetItemAmount(cropId);
  model.moneyCost = patch->GetCropMoneyCost(cropId, false);
  model.waterCost = patch->GetCropWaterCost(cropId, false);
  // Speed divides the time: 60 seconds at a speed of 2 become 30.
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
  // An unknown zone is passed over without an error in the log, unlike in GetCrops.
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
  // Has to follow the same rule as isNew in GetCrop, or the badge on the patch and those on the
  // tiles would disagree. A zone that is no patch has none.
  return patch && std::ranges::any_of(patch->GetAllPatchCrops(), [&](const std::string& id) {
           return patch->CanProduceAvailableCrop(id) && !HasCropBeenChosen(id);
         });
}

void CropReplaceConfirmService::RequestConfirmation(const std::function<void()>& onConfirm,
                                                    const std::function<void()>& onCancel) {
  // Neither callback is called here; both go to the popup along with the texts.
  _question->ShowMenu(_texts->Get("UI_CROP_REPLACE_TITLE", "UI"),
                      _texts->Get("UI_CROP_REPLACE_DESCRIPTION", "UI"),
                      _texts->Get("UI_CROP_REPLACE_CONFIRM", "UI"),
                      _texts->Get("UI_CROP_REPLACE_CANCEL", "UI"), onConfirm, onCancel);
}

}  // namespace ambervine::ui
