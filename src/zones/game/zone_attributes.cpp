/*
 * Answers what figures a zone has at a level, from rows of game data that each give some keys
 * their values. Initialize picks out the zone's own rows by level and must run before the
 * questions, since without rows every base figure is 0. Questions then look through the rows up to
 * the level asked for, and the bonus methods add or subtract what the bonuses system gives for the
 * zone. Sums for the current level are cached until the level or the bonuses' version changes.
 */
#include "zones/game/zone_attributes.h"

#include <algorithm>

#include "economy/improvements/improvement_controller.h"
#include "economy/improvements/improvements_system.h"
#include "engine/base/log.h"
#include "shell/bonuses/bonuses_system.h"
#include "zones/zone/zone_controller.h"

namespace ambervine::zones {

const GameZoneAttributeStaticModel* ZoneAttributesRepository::GetAttribute(
    const std::string& bonusId) const {
  auto* attribute = _attributes->Get(bonusId);
  if (!attribute) Log::Error("Could not find any attribute with id = " + bonusId);
  return attribute;
}

std::vector<const GameZoneAttributeStaticModel*>
ZoneAttributesRepository::GetAttributesForZoneImprovements(const std::string& zoneId) const {
  std::vector<const GameZoneAttributeStaticModel*> attributes;
  for (const auto* improvement : _improvements->GetImprovementsForZone(zoneId)) {
    // Asks the table directly, so an improvement whose bonus isn't a zone figure is passed over
    // without an error in the log.
    const auto* found = _attributes->Get(improvement->StaticModel().BonusId);
    if (found) attributes.push_back(found);
  }
  return attributes;
}

void ZoneProgressAttributesSubController::Initialize() {
  _attributesPerLevel.clear();
  // New rows can change figures while level and bonus version stay the same, so the cache must go
  // too.
  _current = {};
  for (const auto& [id, row] : *_progress) {
    if (row->owner != _zone.Model().staticModel.id) continue;
    // The result is dropped: the call is here for the error it logs about a key that the catalogue
    // lacks.
    for (const std::string& key : row->attributes) _catalogue->GetAttribute(key);
    _attributesPerLevel[row->level] = row.get();
  }
}

int ZoneProgressAttributesSubController::ProcessLevelIndex(int level) const {
  return level < 0 ? _zone.Model().level : std::min(level, _zone.Model().staticModel.maxLevel);
}

/// Figures that the catalogue lacks are left out.
Table<std::string, double> ZoneProgressAttributesSubController::GetAttributesForLevel(
    int level) const {
  Table<std::string, double> values;
  // Going upwards lets later rows overwrite earlier ones: with 2 at level 1 and 4 at level 3,
  // level 2 gives 2 and level 3 gives 4.
  for (int each = 0, last = ProcessLevelIndex(level); each <= last; ++each) {
    auto* found = _attributesPerLevel.Find(each);
    if (!found) continue;
    const auto& row = **found;
    for (std::size_t i = 0; i < std::min(row.attributes.size(), row.values.size()); ++i) {
      if (_known->Get(row.attributes[i])) {
        values[row.attributes[i]] = row.values[i];
      }
    }
  }
  return values;
}

bool ZoneProgressAttributesSubController::HasAttribute(const std::string& key, int level) const {
  return GetAttributesForLevel(level).contains(key);
}

double ZoneProgressAttributesSubController::GetBaseAttributeValue(std::string_view key,
                                                                  int level) const {
  // The inner call may turn a negative level into the current one, uncapped; the outer call then
  // caps that at maxLevel.
  const int last = ProcessLevelIndex(ProcessLevelIndex(level));  // the highest level at most
  for (int each = last; each >= 0; --each) {
    auto* found = _attributesPerLevel.Find(each);
    if (!found) continue;
    const auto& row = **found;
    // Backwards through the levels and through each row, so the first hit is the value that
    // GetAttributesForLevel would write last, found without building a table.
    for (std::size_t i = std::min(row.attributes.size(), row.values.size()); i-- > 0;) {
      if (row.attributes[i] == key) return _known->Get(key) ? row.values[i] : 0;
    }
  }
  return 0;
}

float ZoneProgressAttributesSubController::BonusOf(std::string_view key) const {
  return _bonuses->GetLocalAndGlobalBonus(_zone.Model().id, key);
}

float ZoneProgressAttributesSubController::GetAttributePlusLocalBonus(std::string_view key,
                                                                      int level) const {
  auto find = [&] { return static_cast<float>(GetBaseAttributeValue(key, level)) + BonusOf(key); };
  // The cache has no level in its keys, so a level given outright must bypass it.
  if (level >= 0) return find();
  const int now = _zone.Model().level, bonuses = _bonuses->Version();
  if (_current.level != now || _current.bonuses != bonuses) _current = {now, bonuses, {}};
  for (const auto& [name, value] : _current.figures) {
    if (name == key) return value;
  }
  return _current.figures.emplace_back(key, find()).second;
}

float ZoneProgressAttributesSubController::GetAttributeMinusBonus(std::string_view key,
                                                                  int level) const {
  return static_cast<float>(GetBaseAttributeValue(key, level)) - BonusOf(key);
}

std::vector<std::string> ZoneProgressAttributesSubController::GetAttributeIDsPerLevel(
    int level) const {
  std::vector<std::string> ids;
  for (const auto& [key, value] : GetAttributesForLevel(level)) ids.push_back(key);
  return ids;
}

bool ZoneProgressAttributesSubController::IsAttributeVisible(const std::string& key,
                                                             int level) const {
  // Lower levels aren't searched here, and a key beyond the end of the row's flags counts as
  // hidden.
  auto* found = _attributesPerLevel.Find(ProcessLevelIndex(level));
  if (!found) return false;
  const auto& row = **found;
  auto at = std::find(row.attributes.begin(), row.attributes.end(), key) - row.attributes.begin();
  return at < std::ssize(row.visibleAttributes) && row.visibleAttributes[at];
}

}  // namespace ambervine::zones
