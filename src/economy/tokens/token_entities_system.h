#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "kernel/server/calls.h"

namespace ambervine::shell {
class AmbervineGameDynamicModel;
struct TokenEntityDynamicModel;
}  // namespace ambervine::shell

namespace ambervine::economy {

struct AmbervineGameTokenEntityStaticModel;

/// Something that the player levels up by collecting tokens. The server keeps its level and tokens;
/// here they are only read.
class TokenEntityController final {
 public:
  explicit TokenEntityController(std::shared_ptr<const AmbervineGameTokenEntityStaticModel> row);

  const AmbervineGameTokenEntityStaticModel& StaticModel() const { return *_static; }
  const std::string& Id() const;
  int Level() const;
  /// Towards the next level.
  int Tokens() const;
  int MaxLevel() const;
  bool IsAtMaxLevel() const { return Level() == MaxLevel(); }
  bool CanLevelUp() const { return Tokens() >= TokensRequiredForLevel(Level() + 1); }
  /// From the current level to a later one. The smallest int for one that was reached, the largest
  /// for one that doesn't exist.
  int TokensRequiredForLevel(int level) const;
  /// The same without those that are there.
  int TokensNeededToReach(int level) const;
  /// 0 to 1
  float GetCurrentProgress() const;
  // What a level costs besides.
  std::string GetResourceRequiredForLevel(int level) const;
  int GetResourcesRequiredForLevel(int level) const;

  struct State {
    int level = 0;
    int tokens = 0;
  };
  /// How it was before it received so many tokens.
  State CalculatePreviousData(int received) const;

 private:
  const shell::TokenEntityDynamicModel* Dynamic() const;

  Inject<shell::AmbervineGameDynamicModel> _dynamicData;
  std::shared_ptr<const AmbervineGameTokenEntityStaticModel> _static;
};

class TokenEntitiesSystem final : public core::IGameService {
 public:
  using Action = std::function<void(const std::string& id)>;  // may be missing
  using Query = std::function<bool(const TokenEntityController&)>;

  void Initialize() override;
  void Dispose() override { _entities.clear(); }
  /// Null when there is none.
  TokenEntityController* Get(const std::string& id) const;
  /// All without a query.
  std::vector<TokenEntityController*> Find(const Query& query = nullptr) const;
  /// The server takes the tokens.
  void LevelUp(const std::string& id, Action onSuccess, Action onError) const;
  /// The server takes gems for what is lacking.
  void PremiumLevelUp(const std::string& id, Action onSuccess, Action onError) const;

 private:
  Inject<kernel::GameTable<AmbervineGameTokenEntityStaticModel>> _rows{"tokenEntities"};
  Inject<shell::AmbervineGameDynamicModel> _dynamicData;
  kernel::Calls _calls;
  Factory<TokenEntityController> _factory;
  Table<std::string, std::unique_ptr<TokenEntityController>> _entities;
};

struct TokenEntitiesModuleInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::economy
