/*
 * Draws a debug panel for zones and carries out its commands. Draw runs once a frame and turns
 * buttons into calls, most of which work on the zone id typed into the panel or on all game zones.
 * The shortcuts drive a zone's Build directly, while the buttons in the list of zones go through
 * the build use case. Completing everything is spread over frames, with MaxNextZone keeping its
 * place between calls.
 */
#include "zones/game/zones_shortcuts.h"

#include <algorithm>

#include <imgui.h>
#include <imgui_stdlib.h>

#include "engine/base/log.h"
#include "shell/screens/ui_ports.h"
#include "world/city/city_system.h"
#include "world/city/city_view.h"
#include "zones/build/zone_build_sub_controller.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_attributes.h"
#include "zones/game/zone_build_use_case.h"
#include "zones/game/zone_cleaning.h"
#include "zones/zone/zone_hierarchy_sub_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

namespace {

// Bounds the work on one zone, so that a zone which cannot gain a level does not hang the game.
constexpr int kMaxRounds = 1000;

void LogMissing(const std::string& zoneId) {
  Log::Answer("#ZONES# Zone [" + zoneId + "] does not exists!");
}

bool CanGainLevel(const AmbervineZoneController& zone) {
  // Shelves of a warehouse are left out whatever their level.
  if (zone.Model().staticModel.zoneType == "WarehouseShelf" || zone.IsAtMaxLevel()) return false;
  // An unbuilt zone is judged by its parent and its lock, a built one by whether it can be
  // upgraded.
  return zone.IsBuilt() ? zone.CanBeUpgraded() : zone.IsParentBuilt() && zone.IsUnlocked();
}

}  // namespace

bool ZonesShortcuts::TryLevelUpAllZones() {
  // The zones are picked before any is levelled, so a zone that opens only because its parent is
  // built in this call has to wait for the next one.
  auto zones = _zonesSystem->Find<AmbervineZoneController>(CanGainLevel);
  for (AmbervineZoneController* zone : zones) {
    if (!zone->Build->IsBuilding()) zone->Build->LevelUp(false);
    // Asked anew, because LevelUp may have started a build or not. A build that was already
    // running is only brought to its end.
    if (zone->Build->IsBuilding()) zone->Build->FinishBuildingProcess(false);
    if (!zone->Model().staticModel.autoCompleteBuild) zone->Build->CompleteBuildingProcess();
  }
  // Tells whether any zone was picked, not whether one has really gained a level.
  return !zones.empty();
}

// Each call takes one zone to its top level. With three incomplete zones the calls give {0, 3},
// {1, 3}, {2, 3} and then nothing, which also empties the list so that the following call gathers
// anew. With no incomplete zone the first call already gives nothing.
std::optional<ZonesShortcuts::Step> ZonesShortcuts::MaxNextZone() {
  if (_toComplete.empty()) {
    auto isIncomplete = [](const AmbervineZoneController& zone) { return !zone.IsAtMaxLevel(); };
    for (AmbervineZoneController* zone :
         _zonesSystem->Find<AmbervineZoneController>(isIncomplete)) {
      _toComplete.emplace_back(zone);
    }
    _next = 0;
  }
  const int count = static_cast<int>(_toComplete.size());
  if (_next == count) {
    _toComplete.clear();
    return std::nullopt;
  }
  const Ref<ZoneController>& zone = _toComplete[static_cast<std::size_t>(_next)];
  // The list outlives the frame, so the reference is tested each round in case the zone has gone.
  // Leaving the loop at the limit counts the zone as done all the same.
  for (int round = 0; round < kMaxRounds && zone && !zone->IsAtMaxLevel(); ++round) {
    if (!zone->Build->IsBuilding()) zone->Build->LevelUp(false);
    if (zone->Build->IsBuilding()) zone->Build->FinishBuildingProcess(false);
    if (zone->Model().readyToCompleteBuild) zone->Build->CompleteBuildingProcess();
  }
  return Step{_next++, count};
}

void ZonesShortcuts::MaxAllZonesNoRestrictions() {
  // Does the whole work in this one call, unlike the button in Draw, and ends because the position
  // moves on by one zone each time.
  while (MaxNextZone()) {
  }
}

void ZonesShortcuts::PrintCurrentEnergy() const {
  for (const auto* zone : _zonesSystem->FindAll<AmbervineZoneController>()) {
    if (!zone->IsBuilt()) continue;
    const std::string& id = zone->Model().id;
    // Zero is left out. A zone that both consumes and generates gets two lines.
    if (int energy = zone->GetCurrentEnergyConsumed()) {
      Log::Answer("#ZONES# zone " + id + " has " + std::to_string(energy) + " energy consumed");
    }
    if (int energy = zone->GetCurrentEnergyGenerated()) {
      Log::Answer("#ZONES# zone " + id + " has " + std::to_string(energy) + " energy generated");
    }
  }
}

void ZonesShortcuts::CompleteBuildZone(const std::string& zoneId) const {
  if (ZoneController* zone = _zonesSystem->Find(zoneId)) {
    zone->Build->CompleteBuildingProcess();
  } else {
    LogMissing(zoneId);
  }
}

void ZonesShortcuts::ShowUpgradeIndicators() const {
  for (const auto* zone : _zonesSystem->FindAll<AmbervineZoneController>()) {
    if (zone->AmbervineView()) zone->AmbervineView()->ShowNewBuidldeableIndicator();
  }
}

void ZonesShortcuts::HideUpgradeIndicators() const {
  for (const auto* zone : _zonesSystem->FindAll<AmbervineZoneController>()) {
    if (zone->AmbervineView()) zone->AmbervineView()->HideNewBuidldeableIndicator();
  }
}

ICleanableZone* ZonesShortcuts::FindCleanable(const std::string& zoneId) const {
  ZoneController* zone = _zonesSystem->Find(zoneId);
  // The cast of a null zone is null as well, so the missing zone is tested first to log the right
  // reason. The caller gets null in both cases and needs no message of its own.
  auto* cleanable = dynamic_cast<ICleanableZone*>(zone);
  if (!zone) {
    LogMissing(zoneId);
  } else if (!cleanable) {
    Log::Answer("#ZONES# Zone [" + zoneId + "] is not cleanable!");
  }
  return cleanable;
}

void ZonesShortcuts::StartCleaningZone(const std::string& zoneId,
                                       const std::string& elementId) const {
  if (ICleanableZone* zone = FindCleanable(zoneId)) zone->StartCleaning(elementId, nullptr);
}

void ZonesShortcuts::SetZoneDirty(const std::string& zoneId, const std::string& elementId) const {
  if (ICleanableZone* zone = FindCleanable(zoneId)) zone->TrySetDirty(elementId);
}

void ZonesShortcuts::PrintDirtyZones() const {
  std::string dirty;
  for (const ZoneController* zone : _zonesSystem->All()) {
    auto* cleanable = dynamic_cast<const ICleanableZone*>(zone);
    if (!cleanable || !cleanable->HasDirtyElements()) continue;
    dirty += "Zone: " + zone->Model().id + "\n";
    for (const std::string& element : cleanable->GetDirtyElementsIDs()) dirty += element + " ";
    dirty += "\n";
  }
  Log::Answer("#ZONES# " + (dirty.empty() ? "All zones are clean!" : dirty));
}

void ZonesShortcuts::SetCloudsState(int step) const {
  const world::City* city = _citySystem->CurrentLoadedCity();
  // There may be no city loaded, or one without a view or clouds; the step is then dropped.
  if (city && city->View && city->View->Clouds) city->View->Clouds->SetStep(step);
}

void ZonesShortcuts::ShowBuildMenu() const {
  const auto* zone = _zonesSystem->Find<AmbervineZoneController>(_zoneID);
  if (!zone) {
    // Reached only when the typed id matches no zone; the first menu zone that can still grow
    // stands in for it.
    zone = _zonesSystem->FindFirst<AmbervineZoneController>(
        [](const auto& each) { return each.IsMenuZone() && !each.IsAtMaxLevel(); });
  }
  if (zone) _menus->Open("BuildMenu", zone->Model().id);
}

// Gives the place of the zone's row in the table. A zone without a row gets -1 and so sorts before
// all the others.
int ZonesShortcuts::Index(const AmbervineZoneController& zone) const {
  int index = 0;
  for (const auto& [id, row] : *_rows) {
    if (id == zone.Model().staticModel.id) return index;
    ++index;
  }
  return -1;
}

void ZonesShortcuts::Draw() {
  if (ImGui::Button("Level up all")) TryLevelUpAllZones();
  ImGui::SameLine();
  // Only sets the flag; the work starts further down in this same frame.
  if (ImGui::Button("Max all")) _isCompletingAll = true;
  ImGui::SameLine();
  if (ImGui::Button("Print energy")) PrintCurrentEnergy();
  if (_isCompletingAll) {  // one in a frame, since each changes the whole city
    if (const std::optional<Step> step = MaxNextZone()) {
      // The index counts from 0 and the display from 1, so the first of three zones shows as 1/3.
      const int done = step->index + 1;
      const std::string text = std::to_string(done) + "/" + std::to_string(step->count);
      ImGui::ProgressBar(static_cast<float>(done) / static_cast<float>(step->count), {-1, 0},
                         text.c_str());
    } else {
      _isCompletingAll = false;
    }
  }
  if (ImGui::Button("Show marks")) ShowUpgradeIndicators();
  ImGui::SameLine();
  if (ImGui::Button("Hide marks")) HideUpgradeIndicators();
  ImGui::SameLine();
  if (ImGui::Button("Print dirty zones")) PrintDirtyZones();
  if (ImGui::Button("Build menu")) ShowBuildMenu();
  // The field reports true only when its value has changed, so the clouds are not set again in
  // each frame.
  if (ImGui::InputInt("Clouds", &_step)) SetCloudsState(_step);
  ImGui::InputText("Zone", &_zoneID);
  ImGui::InputText("Seat", &_zoneElementID);
  if (ImGui::Button("Complete")) CompleteBuildZone(_zoneID);
  ImGui::SameLine();
  if (ImGui::Button("Make dirty")) SetZoneDirty(_zoneID, _zoneElementID);
  ImGui::SameLine();
  if (ImGui::Button("Clean")) StartCleaningZone(_zoneID, _zoneElementID);
  DrawChosenZone();
  auto zones = _zonesSystem->FindAll<AmbervineZoneController>();
  // The stable sort keeps zones of the same row in the order in which they were found. Index walks
  // the table for each comparison, which is bearable for a debug panel only.
  std::ranges::stable_sort(zones, {}, [this](const auto* zone) { return Index(*zone); });
  for (const auto* zone : zones) DrawZone(*zone);
}

void ZonesShortcuts::DrawChosenZone() {
  const auto* zone = _zonesSystem->Find<AmbervineZoneController>(_zoneID);
  if (!zone) return;
  AmbervineZoneView* view = zone->AmbervineView();
  if (view && ImGui::BeginCombo("Look", nullptr, ImGuiComboFlags_NoPreview)) {
    for (const std::string& look : view->Looks()) {
      if (ImGui::Selectable(look.c_str())) view->Load(look);
    }
    // ImGui wants EndCombo only after a BeginCombo that returned true, so it has to stay within
    // this block.
    ImGui::EndCombo();
  }
  ImGui::InputInt("Level", &_level);
  // Shows the figures for the level typed above, which need not be the level the zone has.
  for (const auto& [id, figure] : zone->Attributes->GetAttributesForLevel(_level)) {
    ImGui::Text("%s %g", id.c_str(), figure);
  }
}

void ZonesShortcuts::DrawZone(const AmbervineZoneController& zone) {
  const std::string& id = zone.Model().id;
  // The button labels repeat from row to row, and ImGui tells widgets apart by label within the id
  // stack. Every path has to reach PopID, so do not return early from here.
  ImGui::PushID(id.c_str());
  ImGui::Text("%s %d/%d", id.c_str(), zone.Model().level, zone.Model().staticModel.maxLevel);
  ImGui::SameLine();
  if (zone.Build->IsBuilding()) {
    ImGui::ProgressBar(zone.Build->Progress(), ImVec2(80, 0));
  } else if (zone.Model().readyToCompleteBuild) {
    // Goes through the use case by id, whereas CompleteBuildZone calls the zone's Build itself.
    if (ImGui::SmallButton("Complete")) _buildUseCase->CompleteBuildingProcess(id);
  } else if (zone.CanBeUpgraded()) {
    // The cast cuts off the fraction, so 149.9 is shown as 149.
    std::string label = "Build for " + std::to_string(static_cast<std::int64_t>(zone.BuildCost()));
    if (ImGui::SmallButton(label.c_str())) _buildUseCase->LevelUpZone(id);
  } else {
    // Ends the line that SameLine has kept open; without it the next zone would be drawn beside
    // this one.
    ImGui::NewLine();
  }
  ImGui::PopID();
}

}  // namespace ambervine::zones
