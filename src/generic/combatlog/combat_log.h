#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/records/record.h"
#include "generic/model/model.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/server/calls.h"

namespace ambervine::generic {

/// A battle of the past against another player.
struct CombatLogEntryDynamicModel {
  std::string id;
  int time = 0;
  std::string opponentId, opponentNick;
  int opponentElo = 0, opponentLevel = 0;
  std::string opponentClanId, opponentClanName;
  Table<std::string, std::string> opponentClanVisuals;
  std::string context;  // the kind of battle
  bool isVictory = false;
  int eloDelta = 0;
  Table<std::string, int> resourceDeltas, itemDeltas;
  bool isDefense = false;
  bool isRevenge = false, isRevengeAvailable = false;
};
RECORD(CombatLogEntryDynamicModel);

class CombatLogEntry final : public RecordModel<CombatLogEntryDynamicModel> {
 public:
  using RecordModel::RecordModel;

  int Time() const { return Data().time; }
  const std::string& OpponentId() const { return Data().opponentId; }
  const std::string& OpponentNick() const { return Data().opponentNick; }
  int OpponentElo() const { return Data().opponentElo; }
  int OpponentLevel() const { return Data().opponentLevel; }
  const std::string& OpponentClanId() const { return Data().opponentClanId; }
  const std::string& OpponentClanName() const { return Data().opponentClanName; }
  std::vector<std::string> OpponentClanVisualElements() const {
    return KeysOf(Data().opponentClanVisuals);
  }
  const std::string& Context() const { return Data().context; }
  bool IsVictory() const { return Data().isVictory; }
  bool IsDefeat() const { return !IsVictory(); }
  int EloDelta() const { return Data().eloDelta; }
  std::vector<std::string> ResourceIds() const { return KeysOf(Data().resourceDeltas); }
  std::vector<std::string> ItemIds() const { return KeysOf(Data().itemDeltas); }
  bool IsDefense() const { return Data().isDefense; }
  bool IsAttack() const { return !IsDefense(); }
  bool IsRevenge() const { return Data().isRevenge; }
  bool IsRevengeAvailable() const { return Data().isRevengeAvailable; }

  /// Empty, with a warning, for an element that the clan lacked.
  std::string GetOpponentClanVisual(const std::string& element) const;
  // 0 for what the battle didn't change.
  int GetResourceDelta(const std::string& resource) const;
  int GetItemDelta(const std::string& item) const;
};

enum class EVictoryFilter { None = 0, Victory = 1, Defeat = 2 };
enum class ETypeFilter { None = 0, Attack = 1, Defense = 2 };

/// What a search finds; it looks anew each time that somebody goes through it.
class CombatLogEntries {
 public:
  using Found = std::vector<std::shared_ptr<CombatLogEntry>>;
  explicit CombatLogEntries(std::function<Found()> find) : _find(std::move(find)) {}
  Found::const_iterator begin() {
    _found = _find();
    return _found.begin();
  }
  Found::const_iterator end() const { return _found.end(); }

 private:
  std::function<Found()> _find;
  Found _found;
};

/// The player's battles. Whoever learns of them registers them in
/// `IWarehouse<CombatLogEntry>`, under their ids.
class CombatLogSystem final {
 public:
  /// Asks the server to bring its log up to date. The call-back, which may be missing, hears
  /// whether that went well.
  void RefreshData(std::function<void(bool isOk)> callback);
  /// An empty context and `None` let everything pass.
  CombatLogEntries FindEntries(std::string context, EVictoryFilter victory, ETypeFilter type) const;

 private:
  Inject<kernel::IWarehouse<CombatLogEntry>> _entries;
  kernel::Calls _calls;
};

struct DiCombatLogInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
