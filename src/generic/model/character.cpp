/*
 * Builds a character with the health of his level and keeps his stats in step with what he wears.
 * The factory finds his inventories by id, constructs him, lets SetupStats add stats, and puts the
 * items on last. Putting an item on hands its modifiers to the stats and lists it as worn; taking
 * it off reverses both. Inventories must be registered before their characters are made.
 */
#include "generic/model/character.h"

#include <algorithm>
#include <cmath>

#include "engine/base/log.h"
#include "generic/stats/stat_modifier.h"
#include "kernel/data/game_static_model.h"

namespace ambervine::generic {

// Keeps a reference to the curves, so their table must outlive him. HP starts equal to MAX_HP; the
// record's current_health isn't read here.
Character::Character(std::shared_ptr<kernel::CharacterStaticModel> itsTemplate,
                     std::shared_ptr<kernel::CharacterDynamicModel> data, const Curves& leveling,
                     Inventories inventories)
    : TemplateModel(std::move(itsTemplate), std::move(data)),
      leveling(leveling),
      _inventories(std::move(inventories)) {
  const kernel::LevelingStaticModel* curve = leveling.Get(Template().hp_curve);
  float health = curve ? CalculateStatValue(Template().hp, curve->curve) : 0;
  _stats.AddStats({std::make_shared<Stat>(StatType::MAX_HP, health),
                   std::make_shared<Stat>(StatType::HP, health)});
}

std::string Character::ToString() const {
  return GetId() + "[" + TemplateId() + "]";
}

float Character::CalculateStatValue(const std::vector<int>& limits,
                                    const std::vector<float>& curve) const {
  if (limits.size() < 2 || curve.empty()) return 0;
  auto samples = static_cast<std::int64_t>(curve.size());
  // Scales the level to a sample: with 10 samples and a maximum of 20, level 5 reads index 2, and
  // level 20 gives 10, clamped to 9. With a maximum of 0 the first sample counts.
  std::int64_t index = MaxLevel() == 0 ? 0 : Level() * samples / MaxLevel();
  index = std::clamp(index, std::int64_t{0}, samples - 1);
  auto lowest = static_cast<float>(limits[0]), highest = static_cast<float>(limits[1]);
  return std::ceil((highest - lowest) * curve[static_cast<std::size_t>(index)] + lowest);
}

std::shared_ptr<Inventory> Character::GetInventoryByTemplate(const std::string& templateId) const {
  for (const auto& inventory : _inventories) {
    if (inventory->TemplateId() == templateId) return inventory;
  }
  return nullptr;
}

// What he wears

void Character::EquipAllItems() {
  // A copy, since UnEquipitem erases from _equipedItems, which would break a loop over that list
  // itself.
  UnEquipItems(std::vector(_equipedItems));
  for (const auto& inventory : _inventories) {
    if (inventory->IsOwnerAffected()) EquipItems(inventory->GetItems());
  }
}

void Character::EquipItem(const std::shared_ptr<Item>& item) {
  if (!item) return Log::Warning("#Item# trying to add null item");
  _stats.AddModifierList(item->Modifiers());
  _equipedItems.push_back(item);
}

void Character::EquipItems(const std::vector<std::shared_ptr<Item>>& items) {
  for (const auto& item : items) EquipItem(item);
}

// Finds the item by pointer, not by id. One put on twice is listed twice and needs two calls.
void Character::UnEquipitem(const std::shared_ptr<Item>& item) {
  auto found = std::find(_equipedItems.begin(), _equipedItems.end(), item);
  if (found == _equipedItems.end()) {
    return Log::Error("#Item# trying to delete unequiped item");
  }
  _stats.RemoveModifierList(item->Modifiers());
  _equipedItems.erase(found);
}

void Character::UnEquipItems(const std::vector<std::shared_ptr<Item>>& items) {
  for (const auto& item : items) UnEquipitem(item);
}

// Making

std::shared_ptr<Character> CharacterFactory::Create(
    std::shared_ptr<kernel::CharacterStaticModel> itsTemplate,
    std::shared_ptr<kernel::CharacterDynamicModel> data) const {
  const Character::Curves& curves = _gameData->GetLeveling();
  const kernel::LevelingStaticModel* curve = curves.Get(itsTemplate->hp_curve);
  if (!curve || curve->curve.empty() || itsTemplate->hp.size() < 2) {
    Log::Error("#Character# " + itsTemplate->id + " has no curve or no limits of health");
    return nullptr;
  }
  Character::Inventories inventories;
  // An id without a registered inventory is skipped. The loop has to come before data is moved
  // away.
  for (const std::string& id : data->inventories) {
    if (auto inventory = _inventories->Find(id)) inventories.push_back(std::move(inventory));
  }
  auto character = std::make_shared<Character>(std::move(itsTemplate), std::move(data), curves,
                                               std::move(inventories));
  // Called here because a virtual call from the constructor would not reach a subclass's version.
  character->SetupStats();
  character->EquipAllItems();
  return character;
}

}  // namespace ambervine::generic
