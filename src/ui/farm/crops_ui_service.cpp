/*
 * Builds the model of a patch for its screen: crop, storage, marks and one entry for each kind of
 * tool. The kind of patch and its crop pick a row of `kLooks`, which gives a tool its icon and
 * words; the needs of the plots then decide whether it is usable, and so whether a price, a count
 * or an idle text stands below it. Nothing is kept between calls, so each model is as fresh as the
 * zones it is read from.
 */
#include "ui/farm/crops_ui_service.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "engine/texts/texts.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/farm/choose_crop_ui_service.h"
#include "ui/services/ui_features.h"
#include "ui/storage/zone_capacity_service.h"
#include "ui/zones/models/improvements_ui_model_service.h"
#include "ui/zones/models/zone_name.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using core::StringExtensions;
using production::PatchTypes;

namespace {

/// What a tool is called, and what stands below it while there is nothing to do.
struct ToolLook {
  // An entry left as `{}` has null pointers, and `GetTool` takes a null icon to mean that the
  // patch has no such tool.
  const char *icon, *name, *idle;
};

// By `eCropVisualType`, then by `eManualTool`. What lives in the sea is never watered.
constexpr ToolLook kLooks[3][3] = {
    {{"seedling", "UI_SOW", "UI_NOTHING_TO_PLANT"},
     {"drop", "UI_WATER", "UI_ALL_WET"},
     {"basket", "UI_HARVEST", "UI_NOT_RIPE"}},
    {{"bucket", "UI_STOCK_FISH", "UI_ALL_FULL"}, {}, {"net", "UI_CATCH", "UI_NOT_RIPE"}},
    {{"sprig", "UI_PLANT", "UI_ALL_FULL"}, {}, {"shears", "UI_CUT", "UI_NOT_RIPE"}}};

}  // namespace

std::string CropsUIService::Text(const char* key) const {
  return _texts->Get(key, "UI");
}

// Gives null when no patch is found under the id; the callers check for it.
production::PatchZoneController* CropsUIService::FindPatch(const std::string& zoneId) const {
  return _zones->Find<Patch>(zoneId);
}

eCropVisualType CropsUIService::ToolsLayout(const Patch& patch) {
  // Outside of fishing zones the crop's own visual type is not looked at. A fishing zone without a
  // crop counts as fish.
  if (patch.Model().staticModel.zoneType != PatchTypes::FISHING) return eCropVisualType::CROP;
  const auto* crop = patch.PatchModel().Crop;
  return crop ? StringExtensions::ToEnum<eCropVisualType>(crop->visualType) : eCropVisualType::FISH;
}

bool CropsUIService::IsToolEnabled(const std::string& zoneId, eManualTool tool) const {
  const Patch* patch = FindPatch(zoneId);
  if (!patch) return false;
  switch (tool) {
    case eManualTool::SEEDS_TOOL:
      return patch->AnyPlotRequiresSeeding();
    case eManualTool::WATER_TOOL:
      return patch->AnyPlotRequiresIrrigation();
    case eManualTool::HARVEST_TOOL:
      return patch->AnyPlotRequiresHarvesting();
  }
  return false;
}

void CropsUIService::SetCost(ToolModel& model, const char* coin, double cost) const {
  // A cost of 0 leaves the coin empty and the amount reads as free; a cost of 6 sets both the coin
  // and the short number.
  if (cost > 0) model.coin = coin;
  model.amount = cost > 0 ? _numbers->ToShortNumber(cost) : Text("UI_FREE");
}

bool CropsUIService::LacksTank(const Patch& patch) const {
  return patch.CurrentCropWaterCost() > 0 && !_features->CanShow(eHideableUiFeature::WATER);
}

ToolModel CropsUIService::GetTool(const Patch& patch, eManualTool tool) const {
  // The enum values are the indices, so their numbers and the order of the table must change
  // together.
  const ToolLook& look = kLooks[static_cast<int>(ToolsLayout(patch))][static_cast<int>(tool)];
  // The caller still adds this empty model, which keeps the harvest tool at index 2.
  if (!look.icon) return {};
  bool hasCrop = patch.PatchModel().HasCropAssigned();
  // `hasCrop` is tested first because `Crop` is dereferenced after it. An empty fishing patch
  // therefore has the fish layout while `isFish` is false.
  bool isFish = hasCrop && patch.PatchModel().Crop->visualType == "FISH";
  ToolModel model{.icon = look.icon, .name = Text(look.name)};
  model.isUsable = IsToolEnabled(patch.Model().id, tool);
  // Only the starting text: the cases below replace it when there is a price, a count or a better
  // reason to tell.
  model.amount = hasCrop ? Text(look.idle) : "-";
  const char *act = nullptr, *nothing = nullptr;
  switch (tool) {
    case eManualTool::SEEDS_TOOL:
      act = isFish ? "UI_FISH_X" : "UI_PLANT_X";
      nothing = look.idle;
      if (model.isUsable) SetCost(model, "coin", patch.CurrentCropMoneyCost());
      break;
    case eManualTool::WATER_TOOL:
      act = "UI_WATER_X";
      nothing = "UI_NOTHING_TO_WATER";
      // Comes before the test of `isUsable`, since plots may well be thirsty while there is no
      // tank. The tool is then turned off, and the tip and the text below it give the same reason.
      if (LacksTank(patch)) {
        model.isUsable = false;
        nothing = "UI_NO_TANK";
        model.amount = Text(nothing);
      } else if (model.isUsable) {
        SetCost(model, "drop", patch.CurrentCropWaterCost());
      } else if (hasCrop && patch.AnyPlotRequiresSeeding()) {
        model.amount = Text("UI_NOT_RIPE");
      }
      break;
    case eManualTool::HARVEST_TOOL:
      act = isFish ? "UI_HARVEST_FISH_X" : "UI_HARVEST_X";
      nothing = isFish ? "UI_NOTHING_TO_HARVEST_FISH" : "UI_NOTHING_TO_HARVEST";
      if (!model.isUsable) break;
      // Counts plots, not crops: with two ripe plots of six, the text is filled with "2". The
      // variable may stand here without braces only because no case label follows it; a new case
      // below would need them.
      auto ripe = std::ranges::count_if(
          patch.Plots(), [](const auto* plot) { return plot->RequiresHarvesting(); });
      model.amount = StringExtensions::Fill(Text("UI_RIPE"), std::to_string(ripe));
      break;
  }
  // `act` has a place for the name of the crop, while `nothing` is a whole text. The flag is read
  // after the switch because the water case may have cleared it.
  model.tip = model.isUsable
                  ? StringExtensions::Fill(Text(act), _crops->GetName(patch.PatchModel().CropId()))
                  : Text(nothing);
  return model;
}

bool CropsUIService::CanBeImproved(const std::string& zoneId) const {
  using enum eZoneImprovementState;
  return std::ranges::any_of(_improvements->GetImprovementsForZone(zoneId), [](const auto& one) {
    return one.state == UNLOCKEABLE || one.state == UPGRADEABLE;
  });
}

// The storage figures come from the capacity service, by zone id, and the crop fields stay empty
// while nothing is assigned.
std::optional<CropsModel> CropsUIService::GetCropUIModel(const std::string& zoneId) const {
  const Patch* patch = FindPatch(zoneId);
  if (!patch) return std::nullopt;
  CropsModel model;
  model.zoneId = zoneId;
  model.name = NameOf(*patch, *_texts);
  model.level = patch->Model().level;
  if (const auto* crop = patch->PatchModel().Crop) {
    model.crop = _crops->GetName(crop->id);
    model.cropIcon = crop->icon;
  }
  model.stored = _capacities->GetAmount(zoneId);
  model.capacity = _capacities->GetCapacity(zoneId);
  model.isOfCrop = _capacities->IsPerCrop();
  model.canBeImproved = CanBeImproved(zoneId);
  model.hasNewCrops = _crops->HasNewCrops(zoneId);
  model.toolsLayout = ToolsLayout(*patch);
  // Readers find a tool by its enum value, so this order has to be that of `eManualTool`, and no
  // kind may be skipped.
  for (auto tool : {eManualTool::SEEDS_TOOL, eManualTool::WATER_TOOL, eManualTool::HARVEST_TOOL}) {
    model.tools.push_back(GetTool(*patch, tool));
  }
  return model;
}

// Const for the service only: the patch it finds is changed. An id without a patch is ignored.
void CropsUIService::EnableAlerts(const std::string& zoneId) const {
  if (Patch* patch = FindPatch(zoneId)) patch->EnableAlerts();
}

void CropsUIService::DisableAlerts(const std::string& zoneId) const {
  if (Patch* patch = FindPatch(zoneId)) patch->DisableAlerts();
}

}  // namespace ambervine::ui
