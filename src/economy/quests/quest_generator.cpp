/*
 * Chooses the character who presents a batch of quests and asks the server to make the batch. Both
 * ways of choosing draw on the same list of those whose level range fits the player and whose
 * subjects match the most goals: one picks at random, the other follows from the number of earlier
 * visits. The request takes its amounts from the globals and ends in one of two callbacks.
 */
#include "economy/quests/quest_generator.h"

#include <algorithm>
#include <utility>

#include "economy/data/economy_records.h"
#include "economy/level/player_level_system.h"
#include "economy/quests/quest_calls.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "shell/globals/globals_system.h"

namespace ambervine::economy {

std::vector<const GameQuestCharacterStaticModel*> CharacterRepository::WhoCaresMostFor(
    const std::vector<std::string>& goals) const {
  std::vector<const GameQuestCharacterStaticModel*> eligible;
  std::ptrdiff_t most = 0;  // of the goals
  int level = _playerLevel->CurrentLevel();
  for (const auto& [id, character] : *_characters) {
    if (level < character->minLevel || character->maxLevel < level) continue;
    const auto dear = std::ranges::count_if(goals, [&](const std::string& goal) {
      return std::ranges::any_of(character->subjects, [&](const std::string& subject) {
        return goal.find(subject) != std::string::npos;
      });
    });
    // A better match drops those gathered so far and a tie joins them: matches of 1, 2, 0, 2 leave
    // the second and the fourth. A goal counts once however many subjects it contains. If nobody
    // matches, whoever fits the level stays.
    if (dear > most) eligible.clear();
    if (dear >= most) eligible.push_back(character.get());
    most = std::max(most, dear);
  }
  return eligible;
}

const GameQuestCharacterStaticModel* CharacterRepository::GetRandomCharacter(
    const std::vector<std::string>& goals) const {
  const auto eligible = WhoCaresMostFor(goals);
  return eligible.empty() ? nullptr : _random->Pick(eligible);
}

const GameQuestCharacterStaticModel* CharacterRepository::GetGreeter(
    const std::vector<std::string>& goals, int earlierVisits) const {
  const auto eligible = WhoCaresMostFor(goals);
  if (eligible.empty()) return nullptr;
  const std::size_t others = eligible.size() - 1;
  if (earlierVisits < 1 || others == 0) return eligible[0];
  // The first is kept for the first visit and the others take turns: of four, visits 0 to 4 get
  // places 0, 1, 2, 3, 1. The check above keeps the modulo from dividing by zero.
  return eligible[1 + static_cast<std::size_t>(earlierVisits - 1) % others];
}

const GameQuestCharacterStaticModel* CharacterRepository::GetCharacter(
    const std::string& id) const {
  return _characters->Get(id);
}

int QuestGeneratorService::GetAmountOfQuestsGenerated() const {
  // The same two globals that the request sends; the prize isn't counted.
  return _globals->GetInt("QUEST_UNIQUE_AMOUNT") + _globals->GetInt("QUEST_DYNAMIC_AMOUNT");
}

void QuestGeneratorService::GenerateNewQuests(std::function<void()> onSuccess,
                                              std::function<void()> onFailure) {
  _calls.Send<CallUpdateQuestGroups>(
      [this](auto& call) {
        call.questgroup_unique(UNIQUE_GROUP);
        call.questgroup_dynamic(REUSABLE_GROUP);
        call.questgroup_prize(REWARDS_GROUP);
        call.unique_amount(_globals->GetInt("QUEST_UNIQUE_AMOUNT"));
        call.dynamic_amount(_globals->GetInt("QUEST_DYNAMIC_AMOUNT"));
        call.player_level(_playerLevel->CurrentLevel());
      },
      [onSuccess = std::move(onSuccess)](auto&) {
        // Either callback may be empty, and calling an empty std::function would throw.
        if (onSuccess) onSuccess();
      },
      [onFailure = std::move(onFailure)](const kernel::CallBase& failed) {
        Log::Warning("Update Quest Groups call failed Error:" + std::to_string(failed.errorCode));
        if (onFailure) onFailure();
      });
}

}  // namespace ambervine::economy
