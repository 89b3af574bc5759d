/*
 * Runs the quests that come in batches once the ordered missions leave room for them. A batch has
 * unique quests, reusable quests and a reward quest; a few of the first two are on show in
 * _visible, and claims make room for the next. Tick drives it all: it counts the cool-down, makes
 * sure that the batch belongs to the loaded city and event run, and asks for a new one when the
 * old is used up. _isAsking and _wait keep requests from overlapping or following too closely. The
 * save keeps a separate state for each city.
 */
#include "economy/missions/reusable_missions_system.h"

#include <algorithm>
#include <utility>

#include "economy/data/economy_records.h"
#include "economy/missions/ordered_missions_system.h"
#include "economy/quests/quest_generator.h"
#include "economy/quests/quests_events.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "liveops/events/rotating_events_system.h"
#include "shell/game/game_root.h"
#include "shell/globals/globals_system.h"
#include "world/city/city_system.h"

namespace ambervine::economy {

RECORD_FIELDS(ReusableMissionsSystemSaveData, coolDown, characterId, uniqueQuestIndex, city, run,
              earlierRuns, elsewhere)

namespace {

constexpr auto UNIQUE = IQuestGeneratorService::UNIQUE_GROUP;
constexpr auto REUSABLE = IQuestGeneratorService::REUSABLE_GROUP;
constexpr auto REWARDS = IQuestGeneratorService::REWARDS_GROUP;

// A group may still hold claimed quests, so its size alone doesn't tell what can go on show. A
// missing group gives an empty list.
ReusableMissionsSystem::Quests UnclaimedQuestsOf(const QuestGroupController* group) {
  ReusableMissionsSystem::Quests quests;
  if (!group) return quests;
  for (const auto& [id, quest] : group->Quests()) {
    if (!quest->IsClaimed()) quests.push_back(quest);
  }
  return quests;
}

}  // namespace

void ReusableMissionsSystem::Initialize() {
  _visible.clear();
  _state.uniqueQuestIndex.clear();
  _isAsking = false;
  // Makes the first ticks of play compare the batch with the place again.
  _isPlaceChecked = false;
  _wait = 0;
}

// The batch

int ReusableMissionsSystem::CountQuests(const char* groupId) const {
  const QuestGroupController* group = _quests->GetQuestGroup(groupId);
  return group ? group->TotalQuests() : 0;
}

// The reward quest counts too: while it is unclaimed, no new batch is asked for.
bool ReusableMissionsSystem::IsBatchEmpty() const {
  return CountQuests(UNIQUE) + CountQuests(REUSABLE) + CountQuests(REWARDS) == 0;
}

int ReusableMissionsSystem::GetTotalNumberOfQuests() const {
  return _generator->GetAmountOfQuestsGenerated();
}

// With 9 generated and 2 unique and 3 reusable quests left, 4 are claimed. With 12 left from an
// older batch the sum would be -3, and 0 is answered.
int ReusableMissionsSystem::GetNumberOfQuestsAlreadyClaimed() const {
  // An older batch may be larger than those of today.
  return std::max(GetTotalNumberOfQuests() - CountQuests(UNIQUE) - CountQuests(REUSABLE), 0);
}

bool ReusableMissionsSystem::CanRequestMissions() const {
  return _orderedMissions->ActiveQuestGroup() == nullptr;
}

bool ReusableMissionsSystem::NeedToAskForNewQuests() const {
  return !_isAsking && !IsInCooldown() && IsBatchEmpty() && CanRequestMissions() &&
         !IsBatchOfOtherPlace();
}

void ReusableMissionsSystem::Tick(float deltaTime) {
  // Goes on even while a request is under way or a pause lasts, as it comes before the return
  // below.
  if (IsInCooldown()) _state.coolDown -= deltaTime;
  _wait = std::max(_wait - deltaTime, 0.0f);
  if (_wait > 0 || _isAsking) return;
  // The place is settled before new quests are asked for. _isPlaceChecked stays false while the
  // batch is foreign, so after the pause the next tick compares again; once it is true, this step
  // is skipped.
  if (!_isPlaceChecked && _game->IsPlaying() && CanRequestMissions()) {
    _isPlaceChecked = !IsBatchOfOtherPlace();
    if (!_isPlaceChecked) return BringBatchOfThisPlace();
  }
  if (NeedToAskForNewQuests()) AskForNewQuests(nullptr, nullptr);
}

std::string ReusableMissionsSystem::CurrentRun() const {
  return _cities->IsEvent() ? _rotatingEvents->GetCurrentEventID() : "";
}

bool ReusableMissionsSystem::IsBatchOfOtherPlace() const {
  const world::City* city = _cities->CurrentLoadedCity();
  if (!city) return false;
  const std::string run = CurrentRun();
  // An event's new run makes the batch foreign even in the same city. Outside events the run is
  // empty and the city alone decides.
  return _quests->CityOfBatch() != city->staticModel.id || (!run.empty() && run != _state.run);
}

void ReusableMissionsSystem::BringBatchOfThisPlace() {
  _isAsking = true;
  // Set before the request, so a failed one isn't repeated on the very next tick.
  _wait = SECONDS_BETWEEN_TRIES;
  _game->SaveNow();  // which tells the server where he is
  // The replies hold a Ref and test it, since the game may be gone by then. The run is noted at
  // the time of asking, so a change in the meantime isn't credited to this batch.
  _generator->GenerateNewQuests(
      [missions = Ref(this), run = CurrentRun()] {
        if (missions) missions->OnBatchOfThisPlace(run);
      },
      [missions = Ref(this)] {
        if (missions) missions->_isAsking = false;
      });
}

void ReusableMissionsSystem::OnBatchOfThisPlace(const std::string& run) {
  _isAsking = false;
  // Quests of the other place would otherwise keep their places on show and leave no room for the
  // new ones.
  _visible.clear();
  _quests->Initialize();  // without those of the other place
  // In an ordinary city, or in the same run as before, the player goes on where he was, with the
  // saved cool-down and character. Another run starts afresh.
  if (run.empty() || run == _state.run) {
    FillQuestGroups();
  } else {
    _state.coolDown = 0;
    // The first run ever has none before it: going from no run to a first one leaves the count at
    // 0, and the change to a second makes it 1.
    if (!_state.run.empty()) ++_state.earlierRuns;
    _state.run = run;
    // Must precede OnNewQuests, which fills the places on show by these positions.
    CalculateUniqueQuestsIndex();
    OnNewQuests(_characters->GetGreeter(GoalsOfBatch(), _state.earlierRuns));
    _game->SaveSoon();
  }
  // If the batch fits now, the pause is over. If not, it stays, and Tick tries again after it.
  if (!IsBatchOfOtherPlace()) _wait = 0;
  _events->OnQuestGroupRefreshed();
}

void ReusableMissionsSystem::AskForNewQuests(Action onSuccess, Action onFailure) {
  _isAsking = true;
  // The game may have ended when the reply comes.
  auto answer = [missions = Ref(this)](bool hasReply, const Action& success,
                                       const Action& failure) {
    if (!missions) return;
    missions->_isAsking = false;
    if (hasReply) missions->SyncAndRefreshAllQuestGroups();
    // A reply that brings no quests counts as a failure: the caller hears onFailure and the next
    // try waits.
    bool hasQuests = hasReply && !missions->IsBatchEmpty();
    if (hasQuests) {
      missions->OnNewQuests(missions->_characters->GetRandomCharacter(missions->GoalsOfBatch()));
    } else {
      missions->_wait = SECONDS_BETWEEN_TRIES;
    }
    const Action& told = hasQuests ? success : failure;
    if (told) told();
    if (hasQuests) missions->_game->SaveSoon();
  };
  _generator->GenerateNewQuests([=] { answer(true, onSuccess, onFailure); },
                                [=] { answer(false, onSuccess, onFailure); });
}

// Leaves out the reward quest and whatever is claimed. Call it after the groups have been
// synchronised, or the character is chosen by the goals of the old batch.
std::vector<std::string> ReusableMissionsSystem::GoalsOfBatch() const {
  std::vector<std::string> goals;
  for (const char* id : {UNIQUE, REUSABLE}) {
    for (const auto& quest : UnclaimedQuestsOf(_quests->GetQuestGroup(id))) {
      const auto& parameters = quest->GetStaticModel().goal_parameter;
      goals.insert(goals.end(), parameters.begin(), parameters.end());
    }
  }
  return goals;
}

void ReusableMissionsSystem::OnNewQuests(const GameQuestCharacterStaticModel* character) {
  _character = character;
  FillQuestGroups();
  _events->OnNewQuestsGenerated();
}

void ReusableMissionsSystem::SyncAndRefreshAllQuestGroups() {
  for (const char* id : {UNIQUE, REUSABLE, REWARDS}) {
    QuestGroupController* group = _quests->GetQuestGroup(id);
    if (!group) continue;
    group->SyncWithServer();
    group->Refresh();
  }
  _events->OnQuestGroupRefreshed();
}

// Calls onFailure only if a request is really made. During a cool-down, or with quests at hand, it
// fills in whatever the loaded state lacks, such as the character or the positions, and reports
// success.
void ReusableMissionsSystem::TryAskForNewQuests(Action onSuccess, Action onFailure) {
  if (NeedToAskForNewQuests()) return AskForNewQuests(std::move(onSuccess), std::move(onFailure));
  if (IsBatchOfOtherPlace()) return onSuccess ? onSuccess() : void();  // the first tick brings it
  if (!_character) _character = _characters->GetRandomCharacter(GoalsOfBatch());
  if (_state.uniqueQuestIndex.empty()) CalculateUniqueQuestsIndex();
  FillQuestGroups();
  if (onSuccess) onSuccess();
}

// Does nothing outside a cool-down, so it can't start a request on top of a batch that is still
// being played.
void ReusableMissionsSystem::FinishCooldownAndAskForNewQuests() {
  if (!IsInCooldown() || !CanRequestMissions()) return;
  _state.coolDown = 0;
  AskForNewQuests(nullptr, nullptr);
}

// The quests on show

void ReusableMissionsSystem::CalculateUniqueQuestsIndex() {
  _state.uniqueQuestIndex.clear();
  int unique = CountQuests(UNIQUE);
  // Also keeps the division below from dividing by zero.
  if (unique == 0) return;
  int step = (unique + CountQuests(REUSABLE)) / unique;
  int start = GetNumberOfQuestsAlreadyClaimed();
  // Spreads the unique quests evenly over what is left. With 3 unique and 6 reusable quests and
  // none claimed, the step is 9 / 3 = 3 and the positions are 0, 3 and 6. With 2 and 5 the
  // division rounds down to 3, which gives 0 and 3.
  for (int i = 0; i < unique; ++i) _state.uniqueQuestIndex.push_back(start + i * step);
}

void ReusableMissionsSystem::FillQuestGroups() {
  if (_visible.size() >= MAX_SIZE) return;
  Quests unique = UnclaimedQuestsOf(_quests->GetQuestGroup(UNIQUE));
  Quests reusable = UnclaimedQuestsOf(_quests->GetQuestGroup(REUSABLE));
  for (std::size_t free = MAX_SIZE - _visible.size(); free > 0; --free) {
    // Counts from the start of the batch, as CalculateUniqueQuestsIndex does. With 2 claimed and 2
    // on show, the next quest has position 4. It is worked out anew each time round, because
    // Enqueue makes _visible longer.
    int position = GetNumberOfQuestsAlreadyClaimed() + static_cast<int>(_visible.size());
    bool isForUnique = std::ranges::count(_state.uniqueQuestIndex, position) > 0;
    // If the list whose turn it is has nothing, the other one is used.
    Enqueue((isForUnique && !unique.empty()) || reusable.empty() ? unique : reusable);
  }
  _quests->RefreshAllGroups();
}

void ReusableMissionsSystem::Enqueue(Quests& candidates) {
  auto next = std::ranges::find_if(
      candidates, [this](const auto& quest) { return std::ranges::count(_visible, quest) == 0; });
  // Everything in the list is on show already, so the place stays free.
  if (next == candidates.end()) return;
  // Copied before the erase, which makes the iterator invalid.
  std::shared_ptr<QuestController> quest = *next;
  candidates.erase(next);
  _visible.push_back(quest);
  quest->SetGoalsStartAmount();
}

// Claiming

void ReusableMissionsSystem::ClaimQuest(const std::string& questId,
                                        const QuestClaimListener& listener) {
  for (const char* id : {UNIQUE, REUSABLE}) {
    QuestGroupController* group = _quests->GetQuestGroup(id);
    if (group && group->Quests().contains(questId)) return Claim(questId, *group, listener);
  }
  if (listener) listener->OnClaimQuestError();
}

std::shared_ptr<QuestController> ReusableMissionsSystem::GetRewardQuest() const {
  const QuestGroupController* rewards = _quests->GetQuestGroup(REWARDS);
  return rewards && rewards->TotalQuests() > 0 ? rewards->Quests().begin()->second : nullptr;
}

// The places on show are refilled after claims, so the reward has to wait until none is taken. A
// batch of another place can't be claimed from here.
bool ReusableMissionsSystem::CanClaimRewardQuest() const {
  return _visible.empty() && GetRewardQuest() && !IsBatchOfOtherPlace();
}

void ReusableMissionsSystem::ClaimRewardQuest(const QuestClaimListener& listener) {
  if (CanClaimRewardQuest()) {
    return Claim(GetRewardQuest()->Id(), *_quests->GetQuestGroup(REWARDS), listener);
  }
  Log::Error("Tried to claim reward quest when is not possible");
  if (listener) listener->OnClaimQuestError();
}

void ReusableMissionsSystem::Claim(const std::string& questId, QuestGroupController& group,
                                   const QuestClaimListener& listener) {
  auto onClaimed = [this, listener](const auto& quest, auto* claimData) {
    // Finds nothing when the claimed quest is the reward, which isn't among those on show.
    std::erase(_visible, quest);
    // A batch that is used up, reward included, starts the cool-down; otherwise the next waiting
    // quest takes the free place.
    if (IsBatchEmpty()) {
      _events->OnRewardCooldownStarted();
      _state.coolDown = _globals->GetFloat("QUEST_GROUPS_COOLDOWN");
    } else {
      FillQuestGroups();
    }
    if (listener) listener->OnClaimQuestSuccess(*quest, claimData);
    _game->SaveSoon();
  };
  _quests->CallClaimRewards(questId, group, std::move(onClaimed), listener);
}

// Passes on what the player has completed but not claimed. The reward is included only if no quest
// remains open: with 3 open and all 3 shown ones completed, the count falls to 0 and it is owed;
// with 5 open it stops at 2 and it isn't.
void ReusableMissionsSystem::OweFinishedQuests() {
  auto owe = [this](const Quests& shown, int open, const std::shared_ptr<QuestController>& prize) {
    for (const auto& quest : shown) {
      if (!quest->IsCompleted()) continue;
      _quests->Owe(*quest);
      --open;
    }
    if (open == 0 && prize) _quests->Owe(*prize);
  };
  // Only one of the two kinds is on show at a time, and an active ordered group comes first.
  if (const QuestGroupController* first = _orderedMissions->ActiveQuestGroup()) {
    owe(_orderedMissions->CurrentQuests(), first->TotalQuests(),
        _orderedMissions->GetRewardQuest());
  } else if (!IsBatchOfOtherPlace()) {
    owe(_visible, CountQuests(UNIQUE) + CountQuests(REUSABLE), GetRewardQuest());
  }
}

// Saving

Value ReusableMissionsSystem::GenerateDefaultSaveModel() const {
  return ToValue(ReusableMissionsSystemSaveData{});
}

Value ReusableMissionsSystem::GenerateSaveModel() const {
  // Works on a copy, because the character and the city are written into the record just for
  // saving. Without a loaded city the last known one stays.
  ReusableMissionsSystemSaveData saveData = _state;
  saveData.characterId = _character ? _character->id : "";
  if (const world::City* city = _cities->CurrentLoadedCity()) saveData.city = city->staticModel.id;
  return ToValue(saveData);
}

void ReusableMissionsSystem::LoadSaveModel(const Value& saved) {
  if (saved.IsNone()) return;
  _state = {};
  FillFromSaved(saved, _state);
  const world::City* city = _cities->CurrentLoadedCity();
  if (city && !_state.city.empty() && _state.city != city->staticModel.id) {
    // The other cities' states are taken out first, so that the state put away doesn't contain
    // them a second time.
    Value elsewhere = std::exchange(_state.elsewhere, {}), left = ToValue(_state);
    elsewhere.Set(_state.city, std::move(left));
    _state = {};
    // Saved in city A and loaded in city B, A's state is now stored under its id and B's is taken
    // out of the collection. Its entry is then emptied, so that B's state isn't kept twice.
    FillFromSaved(elsewhere[city->staticModel.id], _state);
    elsewhere.Set(city->staticModel.id, {});
    // Has to come last, as the reset and the filling above would overwrite it.
    _state.elsewhere = std::move(elsewhere);
  }
  // Without a saved character this stays null until TryAskForNewQuests or a new batch chooses one.
  _character = _state.characterId.empty() ? nullptr : _characters->GetCharacter(_state.characterId);
}

void ReusableMissionsModuleInstaller::InstallBindings(Container& container) const {
  container.Single<ReusableMissionsSystem>();
  container.Role<ReusableMissionsSystem, core::IGameService>("reusableMissions");
  container.Role<ReusableMissionsSystem, core::ISavePart>("reusableMissions");
}

}  // namespace ambervine::economy
