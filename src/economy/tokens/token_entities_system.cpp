/*
 * Joins the fixed row of each token entity with its current state, and works out levels, costs and
 * progress from both. The state is looked up at each call, so the controllers hold no level or
 * tokens of their own. Level-ups go out as server calls and nothing here changes the state itself.
 * Initialize builds the controllers, and until then lookups find nothing.
 */
#include "economy/tokens/token_entities_system.h"

#include <algorithm>
#include <limits>
#include <numeric>
#include <utility>

#include "economy/data/economy_records.h"
#include "economy/tokens/token_entity_calls.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "kernel/server/call_factory.h"
#include "shell/data/game_static_model.h"

namespace ambervine::economy {

namespace {

/// The first entry of a level's row; the nearest row counts.
template <class T>
T FirstOfRow(const std::vector<std::vector<T>>& rows, int level) {
  if (rows.empty()) return {};
  // A level outside the table takes the nearest end: with 3 rows, level 7 reads row 2 and level -1
  // reads row 0.
  const auto& row =
      rows[static_cast<std::size_t>(std::clamp(level, 0, static_cast<int>(rows.size()) - 1))];
  return row.empty() ? T{} : row[0];
}

/// Sends a request that says which entity it is about, and tells of its end.
template <class Call>
void Send(const kernel::Calls& calls, const std::string& id, TokenEntitiesSystem::Action onSuccess,
          TokenEntitiesSystem::Action onError) {
  // Each callback holds its own copy of the id, so it doesn't depend on the caller's string after
  // Send has returned. An empty action is skipped.
  auto tell = [id](TokenEntitiesSystem::Action action) {
    return [id, action = std::move(action)](const kernel::CallBase&) {
      if (action) action(id);
    };
  };
  calls.Send<Call>([&](Call& call) { call.staticId(id); }, tell(std::move(onSuccess)),
                   tell(std::move(onError)));
}

}  // namespace

TokenEntityController::TokenEntityController(
    std::shared_ptr<const AmbervineGameTokenEntityStaticModel> row)
    : _static(std::move(row)) {}

const std::string& TokenEntityController::Id() const {
  return _static->id;
}

const shell::TokenEntityDynamicModel* TokenEntityController::Dynamic() const {
  return _dynamicData->TokenEntities.Get(Id());
}

int TokenEntityController::Level() const {
  const auto* state = Dynamic();
  // An entity without a state counts as level 0, and likewise has 0 tokens.
  return state ? state->level : 0;
}

int TokenEntityController::Tokens() const {
  const auto* state = Dynamic();
  return state ? state->tokens : 0;
}

int TokenEntityController::MaxLevel() const {
  return _static->MaxLevel();
}

int TokenEntityController::TokensRequiredForLevel(int level) const {
  // The two extremes are marks, not sums: the lowest int for a level already reached, the highest
  // for one beyond the maximum. Callers have to sort them out before calculating.
  if (Level() >= level) return std::numeric_limits<int>::min();
  if (level > MaxLevel()) return std::numeric_limits<int>::max();
  auto begin = _static->levelUpTokens.begin();
  // Entry i is the cost of going from level i to i + 1. With costs 5, 10, 20 at level 1, level 3
  // needs 10 + 20 = 30. The tokens already held aren't subtracted. This relies on at least
  // MaxLevel() entries.
  return std::accumulate(begin + std::max(Level(), 0), begin + level, 0);
}

int TokenEntityController::TokensNeededToReach(int level) const {
  // The marks pass through unchanged, as subtracting tokens from the lowest int would overflow.
  // Otherwise 30 required with 12 held leaves 18, and a surplus gives 0.
  if (Level() >= level || level > MaxLevel()) return TokensRequiredForLevel(level);
  return std::max(TokensRequiredForLevel(level) - Tokens(), 0);
}

float TokenEntityController::GetCurrentProgress() const {
  int required = TokensRequiredForLevel(Level() + 1);
  // At the highest level, or where the next one is free, progress is full; this also keeps the
  // division below from a zero. Otherwise 4 tokens of 10 leave 6 missing, so 1 - 6 / 10 = 0.4.
  if (IsAtMaxLevel() || required <= 0) return 1;
  return 1 - static_cast<float>(TokensNeededToReach(Level() + 1)) / static_cast<float>(required);
}

std::string TokenEntityController::GetResourceRequiredForLevel(int level) const {
  return FirstOfRow(_static->levelUpResources, level);
}

int TokenEntityController::GetResourcesRequiredForLevel(int level) const {
  return FirstOfRow(_static->levelUpResourcesAmounts, level);
}

TokenEntityController::State TokenEntityController::CalculatePreviousData(int received) const {
  State before{Level(), Tokens() - received};
  const std::vector<int>& costs = _static->levelUpTokens;
  // Undoes level-ups until the tokens are no longer negative. With costs 5, 10, 20, level 2 with 3
  // tokens after receiving 8 starts at -5; going back to level 1 returns 10, so it was level 1
  // with 5. At level 0 it stops, even if the tokens are still negative.
  while (before.tokens < 0 && before.level > 0) {
    --before.level;
    // A level with no entry in the costs is still stepped down, but gives no tokens back.
    if (before.level < std::ssize(costs)) {
      before.tokens += costs[static_cast<std::size_t>(before.level)];
    }
  }
  return before;
}

void TokenEntitiesSystem::Initialize() {
  _entities.clear();
  for (const auto& [id, row] : *_rows) _entities[row->id] = _factory.Create(row);
  // A state without a row gets no controller, so Get returns null for it; the error in the log is
  // the only trace.
  for (const auto& [id, state] : _dynamicData->TokenEntities) {
    if (_entities.contains(id)) continue;
    Log::Error("#TokenEntities# Did not find game static model for token entity " + id);
  }
}

TokenEntityController* TokenEntitiesSystem::Get(const std::string& id) const {
  const auto* found = _entities.Find(id);
  return found ? found->get() : nullptr;
}

std::vector<TokenEntityController*> TokenEntitiesSystem::Find(const Query& query) const {
  std::vector<TokenEntityController*> found;
  for (const auto& [id, entity] : _entities) {
    // An empty query matches every entity. The pointers still belong to the table, which
    // Initialize clears, so they shouldn't be kept beyond that.
    if (!query || query(*entity)) found.push_back(entity.get());
  }
  return found;
}

void TokenEntitiesSystem::LevelUp(const std::string& id, Action onSuccess, Action onError) const {
  const TokenEntityController* entity = Get(id);
  // An unknown id or an entity that can't level up fails at once, without a call to the server.
  if (entity && entity->CanLevelUp()) {
    return Send<CallLevelUpTokenEntity>(_calls, id, std::move(onSuccess), std::move(onError));
  }
  if (onError) onError(id);
}

void TokenEntitiesSystem::PremiumLevelUp(const std::string& id, Action onSuccess,
                                         Action onError) const {
  // Gems make up for lacking tokens, so CanLevelUp isn't asked here; the id just has to be known.
  if (Get(id)) {
    return Send<CallBuyLevelUpTokenEntity>(_calls, id, std::move(onSuccess), std::move(onError));
  }
  if (onError) onError(id);
}

void TokenEntitiesModuleInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<CallLevelUpTokenEntity, CallBuyLevelUpTokenEntity>(container);
  container.Single<TokenEntitiesSystem>();
  container.Role<TokenEntitiesSystem, core::IGameService>("tokenEntities");
}

}  // namespace ambervine::economy
