/*
 * Describes how the player's server-side state is read and written as a record, and answers
 * lookups on it. Replies fill the tables through the description; the getters then read those
 * tables directly and keep no copies or indexes. The raw pointers they return belong to the
 * tables, so they must not be deleted or kept beyond the record's life.
 */
#include "kernel/data/game_dynamic_model.h"

#include "kernel/data/record_table_fields.h"

namespace ambervine::kernel {

RECORD_DESCRIPTION(GameDynamicModel) {
  ADD_RECORD_FIELDS(GameDynamicModel, main_player_id, players, characters, items, buildings,
                    inventories, progress, quests, questGroups, statistics, sales, incrementalSales,
                    playerChests, freeChests, gameVariables)
  record.Reference("main_player", [](GameDynamicModel& model) { return model.GetMainCharacter(); });
  // A reply brings these whole.
  record.Property<std::shared_ptr<InBoxModel>>(
      "inbox", [](const GameDynamicModel& model) { return model.inbox; },
      [](GameDynamicModel& model, auto inbox) { model.inbox = std::move(inbox); });
  record.Property<std::shared_ptr<FriendModel>>(
      "friends", [](const GameDynamicModel& model) { return model.friends; },
      [](GameDynamicModel& model, auto friends) { model.friends = std::move(friends); });
  record.Property<std::shared_ptr<SuggestedFriendsModel>>(
      "suggested_friends", [](const GameDynamicModel& model) { return model.suggested_friends; },
      [](GameDynamicModel& model, auto friends) { model.suggested_friends = std::move(friends); });
}

// Gives main_player_id, which starts with the same id, a character to point to before the first
// reply has been read.
GameDynamicModel::GameDynamicModel() {
  characters.Put(kMainPlayer, std::make_shared<CharacterDynamicModel>());
}

std::vector<std::string> GameDynamicModel::Characters() const {
  std::vector<std::string> ids;
  // Leaves out the fixed starting id, not the current main_player_id: if that is "c7", "c7" is
  // still in the list.
  for (const auto& [id, character] : characters) {
    if (id != kMainPlayer) ids.push_back(id);
  }
  return ids;
}

// Inventories are keyed by their own id, so this walks the table and returns the first match; with
// two inventories of one template the later one isn't reached.
InventoryDynamicModel* GameDynamicModel::GetInventoryByTemplateId(
    const std::string& templateId) const {
  for (const auto& [id, inventory] : inventories) {
    if (inventory && inventory->templateId == templateId) return inventory.get();
  }
  return nullptr;
}

// Progress is keyed by template id, so one lookup is enough. A record at level 0 gives 0, which
// keeps it apart from the -1 of a missing one.
int GameDynamicModel::GetProgressLevel(const std::string& templateId) const {
  const ProgressDynamicModel* found = progress.Get(templateId);
  return found ? found->currentLevel : -1;
}

// The starting character goes too and isn't put back, so GetMainCharacter gives null until a
// character is stored under main_player_id again. That id, the inbox and both friend records stay
// as they are.
void GameDynamicModel::Clear() {
  players.clear();
  characters.clear();
  items.clear();
  buildings.clear();
  inventories.clear();
  progress.clear();
  quests.clear();
  questGroups.clear();
  statistics.clear();
  sales.clear();
  incrementalSales.clear();
  playerChests.clear();
  freeChests.clear();
  gameVariables.clear();
}

// The default serves twice: here when the name is unknown, and inside the variable when its value
// can't be read as this type. The other typed getters follow the same pattern.
std::int64_t GameDynamicModel::GetVariableLong(const std::string& name,
                                               std::int64_t defaultValue) const {
  const GameVariableModel* variable = gameVariables.Get(name);
  return variable ? variable->GetAsLong(defaultValue) : defaultValue;
}

std::string GameDynamicModel::GetVariableString(const std::string& name,
                                                const std::string& defaultValue) const {
  const GameVariableModel* variable = gameVariables.Get(name);
  return variable ? variable->GetAsString(defaultValue) : defaultValue;
}

DateTime GameDynamicModel::GetVariableDateTime(const std::string& name,
                                               DateTime defaultValue) const {
  const GameVariableModel* variable = gameVariables.Get(name);
  return variable ? variable->GetAsDateTime(defaultValue) : defaultValue;
}

double GameDynamicModel::GetVariableDouble(const std::string& name, double defaultValue) const {
  const GameVariableModel* variable = gameVariables.Get(name);
  return variable ? variable->GetAsDouble(defaultValue) : defaultValue;
}

std::shared_ptr<const Picture> GameDynamicModel::GetVariableSprite(
    const std::string& name, std::shared_ptr<const Picture> defaultValue) const {
  const GameVariableModel* variable = gameVariables.Get(name);
  return variable ? variable->GetAsSprite(defaultValue) : defaultValue;
}

// The match is case-sensitive, and an empty prefix matches every variable.
std::vector<GameVariableModel*> GameDynamicModel::GetVariablesStartingWith(
    const std::string& prefix) const {
  std::vector<GameVariableModel*> found;
  for (const auto& [name, variable] : gameVariables) {
    if (name.starts_with(prefix)) found.push_back(variable.get());
  }
  return found;
}

}  // namespace ambervine::kernel
