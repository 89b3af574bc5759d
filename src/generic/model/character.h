#pragma once

#include "generic/model/inventory.h"
#include "generic/stats/stats_collection.h"
#include "kernel/data/record_table.h"

namespace ambervine::kernel {
class GameStaticModel;
}

namespace ambervine::generic {

/// One of the player's characters, his stats, and what he wears. Made by a `CharacterFactory`.
///
/// The stats follow from the level that he has then. They change with what is put on and taken off,
/// not with his record.
class Character
    : public TemplateModel<kernel::CharacterStaticModel, kernel::CharacterDynamicModel> {
 public:
  using Curves = kernel::RecordTable<kernel::LevelingStaticModel>;
  using Inventories = std::vector<std::shared_ptr<Inventory>>;

  Character(std::shared_ptr<kernel::CharacterStaticModel> itsTemplate,
            std::shared_ptr<kernel::CharacterDynamicModel> data, const Curves& leveling,
            Inventories inventories);

  /// "id[template]"
  virtual std::string ToString() const;
  int Level() const { return Data().level.Value(); }
  int ExperiencePoints() const { return Data().xp.Value(); }
  int Fragments() const { return Data().fragments; }
  int HealthPoints() const { return Data().current_health; }
  const std::vector<std::string>& InventoriesIDs() const { return Data().inventories; }
  const std::string& Name() const { return Template().name; }
  int Rarity() const { return Template().rarity; }
  int MaxLevel() const { return Template().max_level; }

  /// The character that this one may become; null when there is none.
  std::shared_ptr<Character> EvolutionTarget() const { return _evolutionTarget.lock(); }
  void SetEvolutionTarget(const std::shared_ptr<Character>& target) { _evolutionTarget = target; }

  /// Null when he has none of the template.
  std::shared_ptr<Inventory> GetInventoryByTemplate(const std::string& templateId) const;
  const std::shared_ptr<IStat>& GetStat(const StatType& type) const { return _stats.GetStat(type); }
  /// The current value; 0 for a stat that he lacks.
  float GetStatValue(const StatType& type) const { return GetStat(type)->GetCurrentValue(); }
  /// A stat at his level: the curve leads from the first limit to the second one.
  float CalculateStatValue(const std::vector<int>& limits, const std::vector<float>& curve) const;

  /// Adds the stats of a special character. Runs before he puts anything on.
  virtual void SetupStats() {}

  // What is worn acts on the stats.
  const std::vector<std::shared_ptr<Item>>& EquipedItems() const { return _equipedItems; }
  /// Takes everything off and puts on what lies in the inventories that affect their owner.
  void EquipAllItems();
  void EquipItem(const std::shared_ptr<Item>& item);
  void EquipItems(const std::vector<std::shared_ptr<Item>>& items);
  void UnEquipitem(const std::shared_ptr<Item>& item);
  void UnEquipItems(const std::vector<std::shared_ptr<Item>>& items);

 protected:
  const Curves& leveling;
  StatsCollection& Stats() { return _stats; }

 private:
  Inventories _inventories;
  StatsCollection _stats;
  std::vector<std::shared_ptr<Item>> _equipedItems;
  std::weak_ptr<Character> _evolutionTarget;  // which may lead back here
};

/// Makes characters from their templates and records.
class CharacterFactory {
 public:
  virtual ~CharacterFactory() = default;
  /// Null, after a word in the log, when the game data lack the curve or the limits of his health.
  virtual std::shared_ptr<Character> Create(
      std::shared_ptr<kernel::CharacterStaticModel> itsTemplate,
      std::shared_ptr<kernel::CharacterDynamicModel> data) const;

 private:
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::IWarehouse<Inventory>> _inventories;
};

/// The player's account, with the characters that he owns.
class Player final {
 public:
  explicit Player(std::shared_ptr<kernel::PlayerDynamicModel> data) : _data(std::move(data)) {}
  kernel::PlayerDynamicModel& Data() const { return *_data; }
  std::vector<std::shared_ptr<Character>> OwnedCharacters;

 private:
  std::shared_ptr<kernel::PlayerDynamicModel> _data;
};

}  // namespace ambervine::generic
