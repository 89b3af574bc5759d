/*
 * Works out the figures of a zone for its screens: the value now, the value after the next step,
 * the change between them, and all three as text. Describe gives the name and icons,
 * KindOfAttribute tells how a figure is counted, and BonusOf gathers what is added to the zone's
 * own number. GetAttribute joins these for one figure, and the two list methods pick ids and call
 * it for each. GetImprovementAttribute shares Describe and BonusOf but takes its change from the
 * improvement and divides by no speeds. Numbers lose their sign before they are written, so the
 * text format has to supply it.
 */
#include "ui/zones/models/zone_attributes_ui_models_service.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <string_view>

#include "core/formatting/number_formatting.h"
#include "core/formatting/number_text.h"
#include "economy/improvements/improvement_controller.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "liveops/bonuses/timed_bonuses_system.h"
#include "production/garden/fishing_patch.h"
#include "shell/bonuses/bonuses_system.h"
#include "zones/data/zone_records.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/game/zone_attributes.h"
#include "zones/room/counter.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

namespace {

constexpr float kUnitScale = 75;  // percent of the text

enum class eKind {
  Plain,              // value and bonus
  SupplierAmount,     // a colour of its own
  Energy,             // good where it is made, bad where it is used
  Duration,           // divided by the speeds
  DurationReduction,  // the bonus shortens it
};

// Speeds are ids of other figures of the same zone. An empty list leaves the divisor at 1.
struct Kind {
  eKind kind = eKind::Plain;
  std::vector<const char*> speeds = {};
};

/// Null for a figure that screens don't know.
const Kind* KindOfAttribute(const std::string& id) {
  // Built once, at the first call, and constant from then on, so the pointers handed out stay
  // good. Ids are matched letter for letter.
  static const std::map<std::string, Kind, std::less<>> kinds = [] {
    std::map<std::string, Kind, std::less<>> known = {
        {"SUPPLIER_AMOUNT", {eKind::SupplierAmount}},
        {"ENERGY", {eKind::Energy}},
        {"QUEUE_DURATION", {eKind::Duration}},
        {"SUPPLIER_DURATION", {eKind::Duration, {"SUPPLIER_SPEED"}}},
        {"CLEANING_DURATION", {eKind::Duration, {"CLEANING_SPEED", "WORK_SPEED"}}},
        {"ORDER_DURATION", {eKind::Duration, {"ORDER_SPEED", "WORK_SPEED"}}},
        {"ATTENDING_DURATION", {eKind::Duration, {"ATTENDING_SPEED", "WORK_SPEED"}}},
        {"WATER_GENERATION_COOLDOWN", {eKind::DurationReduction, {"WATER_GENERATION_SPEED"}}}};
    for (const char* plain : {"STORAGE_AMOUNT",
                              "UNLOCK_PLOT",
                              "CONVERTER_MAX_AUTO_RESTOCK",
                              "SEATS_AMOUNT",
                              "CARRY_CAPACITY",
                              "WORKERS_AMOUNT",
                              "QUEUE_LENGHT",
                              "SLOTS_AMOUNT",
                              "WATER_STORAGE_CAPACITY",
                              "WORK_SPEED",
                              "SEED_SPEED",
                              "PRODUCE_MONEY",
                              "PATIENCE_AMOUNT",
                              "DIRT_PROBABILITY",
                              "TIPS_PRICE",
                              "CLEANING_SPEED",
                              "HARVEST_SPEED",
                              "IRRIGATE_SPEED",
                              "GROW_SPEED",
                              "WATER_GENERATION_SPEED",
                              "ORDER_SPEED",
                              "PRODUCE_EXTRA",
                              "CONVERTER_TIPS_PROBABILITY",
                              "ATTENDING_SPEED",
                              "SELL_PRICE"}) {
      // Adds an entry with the default Kind, which is Plain without speeds. An id that is already
      // in the map would keep the kind it has.
      known[plain];
    }
    return known;
  }();
  auto found = kinds.find(id);
  return found == kinds.end() ? nullptr : &found->second;
}

bool IsDuration(const Kind& kind) {
  return kind.kind == eKind::Duration || kind.kind == eKind::DurationReduction;
}

// Goes by the class of the controller and not by the zone's type string, so classes derived from
// it count too.
bool IsOfFish(const zones::AmbervineZoneController& zone) {
  return dynamic_cast<const production::FishingPatchZoneController*>(&zone) != nullptr;
}

bool IsGenerator(const zones::AmbervineZoneController& zone) {
  return zone.Model().staticModel.zoneType == "EnergyGenerator";
}

// Energy is the one kind whose colour depends on the zone: the same figure is a gain for a
// generator and a cost elsewhere.
std::string ColorKeyOf(const Kind& kind, const zones::AmbervineZoneController& zone) {
  if (kind.kind == eKind::SupplierAmount) return "UI_STAT_SUPPLIER_AMOUNT_POSITIVE";
  if (kind.kind != eKind::Energy) return "UI_STAT_DEFAULT_POSITIVE";
  return IsGenerator(zone) ? "UI_STAT_ENERGY_POSITIVE" : "UI_STAT_ENERGY_NEGATIVE";
}

}  // namespace

const zones::AmbervineZoneController* ZoneAttributesUIModelsService::Zone(
    const std::string& zoneId) const {
  return _zones->Find<zones::AmbervineZoneController>(zoneId);
}

// GetAttribute turns the sign of this sum for a DurationReduction, so a bonus is a positive number
// here in that case too.
float ZoneAttributesUIModelsService::BonusOf(const zones::AmbervineZoneController& zone,
                                             const std::string& attributeId) const {
  float bonus = _bonuses->GetLocalAndGlobalBonus(zone.Model().id, attributeId);
  if (attributeId == "GROW_SPEED") {  // research and cards name it after what grows
    // This comes on top of a bonus named GROW_SPEED itself; either fish or plants count, never
    // both.
    bonus += _bonuses->GetGlobalBonus(IsOfFish(zone) ? "FISH_GROW_SPEED" : "PLANT_GROW_SPEED");
  } else if (attributeId == "SELL_PRICE") {
    // The timed value is a factor, while bonuses are added up, so its neutral 1 is taken off: 1.5
    // adds 0.5 and 1 adds nothing.
    bonus += _boosts->GetTimedBonusValue(liveops::ITimedBonusesSystem::MONEY) - 1;
  }
  return bonus;
}

// Fills in the words and pictures and leaves the colour and the numbers to the caller. The
// repository's name and icons are set first, and the special cases below overwrite them, so these
// have to stay after.
AttributeUIModel ZoneAttributesUIModelsService::Describe(
    const zones::AmbervineZoneController& zone,
    const zones::GameZoneAttributeStaticModel& data) const {
  bool isOfFish = IsOfFish(zone);
  AttributeUIModel model;
  model.Id = data.id;
  model.Family = data.family;
  model.Name = _texts->Get(data.localizationKey, "ZONES");
  model.Icon = data.icon;
  model.IconBig = data.iconBig;
  model.IconPreferredWidth = data.iconPreferredWidth;
  // Away from a generator the figure is what the zone uses up, so it is named as use.
  if (data.id == "ENERGY" && !IsGenerator(zone)) {
    model.Name = _texts->Get("UI_ENERGY_USE", "UI");
  } else if (isOfFish && data.id == "SEED_SPEED") {
    model.Name = _texts->Get("STAT_SEED_SPEED_FISH", "ZONES");
  } else if (isOfFish && data.id == "UNLOCK_PLOT") {
    model.Name = _texts->Get("ATTRIBUTE_UNLOCK_NET", "ZONES");
    model.Icon = model.IconBig = "net";
  }
  if (data.id == zones::CounterZoneController::DESKS_AMOUNT_ATTRIBUTE_ID &&
      dynamic_cast<const zones::CounterZoneController*>(&zone)) {  // elsewhere they are for cars
    model.Name = _texts->Get("ATTRIBUTE_DESKS_AMOUNT", "ZONES");
    model.Icon = model.IconBig = "order_slip";
  }
  return model;
}

AttributeUIModel ZoneAttributesUIModelsService::GetAttribute(const std::string& zoneId,
                                                             const std::string& attributeId) const {
  const auto* zone = Zone(zoneId);
  const auto* data = _repository->GetAttribute(attributeId);
  // Just the id is filled in, so a caller that needs to know whether the figure was found can look
  // for an empty name.
  if (!zone || !data) return {.Id = attributeId};
  AttributeUIModel model = Describe(*zone, *data);
  const Kind* kind = KindOfAttribute(attributeId);
  // The name and icons are already there; the numbers stay 0 and are written as 0.
  if (!kind) {
    // Without a format there is no value to be shown.
    if (!data->format.empty()) Log::Info(attributeId + " - NOT IMPLEMENTED");
    model.ColorKey = "UI_STAT_DEFAULT_POSITIVE";
    model.NextFormattedValue = core::FillNumber(data->format, 0);
    model.DiffFormattedValue = core::FillNumber(data->deltaFormat, 0);
    return model;
  }
  model.ColorKey = ColorKeyOf(*kind, *zone);

  const auto& figures = *zone->Attributes;
  auto base = static_cast<float>(figures.GetBaseAttributeValue(attributeId));
  // The same call with the next level gives the number to compare with. The bonus and the speeds
  // below are not asked for that level, so both values are counted with those of today.
  auto next =
      static_cast<float>(figures.GetBaseAttributeValue(attributeId, zone->Model().level + 1));
  float bonus = BonusOf(*zone, attributeId);
  // Added to a duration, a bonus would lengthen it. Turned round, a bonus of 6 makes 30 seconds
  // into 24 before the speeds are counted.
  if (kind->kind == eKind::DurationReduction) bonus = -bonus;
  // Starts at 1 so that a zone without speed bonuses keeps its full duration and nothing is
  // divided by 0. CLEANING_SPEED 0.3 and WORK_SPEED 0.2 give 1.5: they are added, not multiplied.
  float speeds = 1;
  for (const char* speed : kind->speeds) speeds += figures.GetAttributePlusBonus(speed);

  model.BaseValue = base;
  // With a SUPPLIER_DURATION of 60, no bonus and a divisor of 1.5, the value is 40. If the next
  // level has 48, NextValue is 32 and the change is -8.
  model.Value = (base + bonus) / speeds;
  model.NextValue = (next + bonus) / speeds;
  model.DiffValue = model.NextValue - model.Value;
  if (kind->kind == eKind::DurationReduction) model.DiffValue = (next - base + bonus) / speeds;

  // A duration is written as time and doesn't use the format; other figures put their number
  // without its sign into it.
  auto write = [&](float value, const std::string& format) {
    if (!IsDuration(*kind)) return core::FillNumber(format, std::abs(value));
    return core::FloatExtensions::ToShortReadableTimeDurationScaled(*_texts, std::abs(value),
                                                                    kUnitScale, "", " ");
  };
  model.FormattedValue = write(model.Value, data->format);
  model.NextFormattedValue = write(model.NextValue, data->format);
  model.DiffFormattedValue = write(model.DiffValue, data->deltaFormat);
  return model;
}

// The zone and the figure come from the improvement's own data, and the zone's level plays no part
// in the change.
AttributeUIModel ZoneAttributesUIModelsService::GetImprovementAttribute(
    const economy::ImprovementController& improvement) const {
  const std::string& zoneId = improvement.StaticModel().ZoneId;
  const std::string& id = improvement.StaticModel().BonusId;
  const auto* zone = Zone(zoneId);
  const auto* data = _repository->GetAttribute(id);
  if (!zone || !data) return {.Id = id};
  AttributeUIModel model = Describe(*zone, *data);
  // Made on the spot to choose a colour, so the table of kinds and its speeds aren't used here.
  Kind kind{id == "ENERGY" ? eKind::Energy : eKind::Plain};
  model.ColorKey = ColorKeyOf(kind, *zone);
  float bonus = BonusOf(*zone, id);
  const auto& figures = *zone->Attributes;
  model.BaseValue = static_cast<float>(figures.GetBaseAttributeValue(id));
  model.Value = model.BaseValue + bonus;
  // With a base of 10, a bonus of 2 and a next step worth 3, the value is 12 and the next one 15.
  model.DiffValue = improvement.GetDeltaBonus(improvement.GetNextLevelTierIndex());
  model.NextValue = model.Value + model.DiffValue;
  model.FormattedValue = core::FillNumber(data->format, std::abs(model.Value));
  model.NextFormattedValue = core::FillNumber(data->format, std::abs(model.NextValue));
  model.DiffFormattedValue = core::FillNumber(data->deltaFormat, std::abs(model.DiffValue));
  return model;
}

ZoneAttributesUIModelsService::Attributes ZoneAttributesUIModelsService::GetAttributes(
    const std::string& zoneId) const {
  Attributes shown;
  const auto* zone = Zone(zoneId);
  if (!zone) return shown;
  // The level decides which ids there are, and the zone may still hide some of them.
  for (const std::string& id : zone->Attributes->GetAttributeIDsPerLevel(zone->Model().level)) {
    if (zone->Attributes->IsAttributeVisible(id)) shown.push_back(GetAttribute(zoneId, id));
  }
  return shown;
}

ZoneAttributesUIModelsService::Attributes ZoneAttributesUIModelsService::GetNextLevelAttributes(
    const std::string& zoneId) const {
  constexpr double kLeastChange = 0.001;
  Attributes changed;
  const auto* zone = Zone(zoneId);
  if (!zone) return changed;
  int next = zone->Model().level + 1;
  for (const std::string& id : zone->Attributes->GetAttributeIDsPerLevel(next)) {
    // Base numbers are compared, since a bonus would be added to both sides alike. The small limit
    // below keeps rounding errors from passing for a change.
    double change = zone->Attributes->GetBaseAttributeValue(id, next) -
                    zone->Attributes->GetBaseAttributeValue(id);
    // Unlike in GetAttributes, visibility isn't asked, so a hidden figure that changes is listed
    // too.
    if (std::abs(change) > kLeastChange) changed.push_back(GetAttribute(zoneId, id));
  }
  // What the level costs comes first.
  std::ranges::stable_partition(changed, [](const auto& line) { return line.Id == "ENERGY"; });
  return changed;
}

}  // namespace ambervine::ui
