/*
 * Answers questions about past battles from the entries in the warehouse, and asks the server to
 * refresh the log. RefreshData only reports how the request went and touches no entries itself, so
 * a new battle shows up once it has been registered in the warehouse. FindEntries hands out a
 * search instead of a list, so a result kept from earlier also finds battles registered later when
 * it is gone through again.
 */
#include "generic/combatlog/combat_log.h"

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "generic/combatlog/combat_log_call.h"
#include "kernel/server/call_factory.h"

namespace ambervine::generic {

RECORD_FIELDS(CombatLogEntryDynamicModel, id, time, opponentId, opponentNick, opponentElo,
              opponentLevel, opponentClanId, opponentClanName, opponentClanVisuals, context,
              isVictory, eloDelta, resourceDeltas, itemDeltas, isDefense, isRevenge,
              isRevengeAvailable)

std::string CombatLogEntry::GetOpponentClanVisual(const std::string& element) const {
  if (const std::string* value = Data().opponentClanVisuals.Find(element)) return *value;
  Log::Warning("No visual element " + element + " found in combat log entry " + GetId() +
               " for the opponents clan.");
  return "";
}

int CombatLogEntry::GetResourceDelta(const std::string& resource) const {
  const int* delta = Data().resourceDeltas.Find(resource);
  return delta ? *delta : 0;
}

int CombatLogEntry::GetItemDelta(const std::string& item) const {
  const int* delta = Data().itemDeltas.Find(item);
  return delta ? *delta : 0;
}

void CombatLogSystem::RefreshData(std::function<void(bool)> callback) {
  // Calling an empty std::function throws, so a missing call-back is replaced before the reply
  // lambdas copy it.
  if (!callback) callback = [](bool) {};
  _calls.Send<CallRefreshCombatLog>(
      nullptr, [callback](CallRefreshCombatLog&) { callback(true); },
      [callback](const kernel::CallBase&) { callback(false); });
}

CombatLogEntries CombatLogSystem::FindEntries(std::string context, EVictoryFilter victory,
                                              ETypeFilter type) const {
  auto matches = [context = std::move(context), victory, type](const CombatLogEntry& entry) {
    // Each condition gives way unless its filter is chosen: Defeat with a type of None drops a won
    // battle at the third line and lets lost attacks and defenses through.
    return (context.empty() || entry.Context() == context) &&
           (victory != EVictoryFilter::Victory || entry.IsVictory()) &&
           (victory != EVictoryFilter::Defeat || entry.IsDefeat()) &&
           (type != ETypeFilter::Attack || entry.IsAttack()) &&
           (type != ETypeFilter::Defense || entry.IsDefense());
  };
  // The search owns its filter but only refers to the warehouse, so the result must not outlive
  // the warehouse.
  return CombatLogEntries(
      [&entries = *_entries, matches = std::move(matches)] { return entries.Find(matches); });
}

void DiCombatLogInstaller::InstallBindings(Container& container) const {
  using Entries = kernel::DataWarehouse<CombatLogEntry>;
  container.Single<Entries, Entries, kernel::IWarehouse<CombatLogEntry>>();
  container.Single<CombatLogSystem>();
  kernel::BindCalls<CallRefreshCombatLog>(container);
}

}  // namespace ambervine::generic
