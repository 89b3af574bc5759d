/*
 * Runs one research from start to finish: Tick counts the time down, and the level rises when none
 * is left or when a caller finishes it directly. A new level first goes to the applicator for its
 * bonus, then to the events emitter. Costs and bonuses come from lists of the game data with an
 * entry per level; these may be shorter than the level, so the lookups mind their ends.
 */
#include "economy/research/investigation_controller.h"

#include <algorithm>
#include <cstddef>
#include <utility>
#include <vector>

#include "economy/data/economy_records.h"
#include "economy/research/investigations_effects.h"
#include "engine/base/log.h"
#include "engine/records/fields.h"

namespace ambervine::economy {

RECORD_FIELDS(InvestigationSaveModel, id, level, isInProgress, remainingTime)

namespace {

// The index must not be negative; past the end the answer is 0.
template <class T>
T EntryOr0(const std::vector<T>& entries, int index) {
  return index < std::ssize(entries) ? entries[static_cast<std::size_t>(index)] : T{};
}

}  // namespace

InvestigationController::InvestigationController(
    std::shared_ptr<const InvestigationGameStaticModel> row)
    : _static(std::move(row)) {
  _state.id = _static->id;
}

int InvestigationController::MaxLevel() const {
  return static_cast<int>(_static->tokenCost.size());
}

// Entry 0 is the price of level 1: with three entries, a research at level 2 reads the third, and
// at level 3 gets 0.
double InvestigationController::TokenCost() const {
  return EntryOr0(_static->tokenCost, Level());
}

double InvestigationController::MoneyCost() const {
  return EntryOr0(_static->moneyCost, Level());
}

float InvestigationController::CurrentBonus() const {
  if (_static->bonus.empty()) return 0;
  int last = static_cast<int>(_static->bonus.size()) - 1;
  // With {5, 10, 15}, level 2 reads entry 1, which is 10; level 0 is clamped to entry 0 and level
  // 7 to entry 2.
  return _static->bonus[static_cast<std::size_t>(std::clamp(Level() - 1, 0, last))];
}

float InvestigationController::Duration() const {
  return _static->duration;
}

float InvestigationController::Progress() const {
  return IsInProgress() && Duration() > 0 ? ElapsedTime() / Duration() : 0;
}

bool InvestigationController::Refuse(const char* reason) const {
  Log::Warning("#INVESTIGATIONS# Investigation with id = " + Id() + reason);
  return false;
}

bool InvestigationController::TryStartInvestigation() {
  if (IsInProgress()) return Refuse(" was already in progress");
  if (IsAtMaxLevel()) return Refuse(" is at max level");
  _state.isInProgress = true;
  _state.remainingTime = Duration();
  _events->OnInvestigationStarted(*this);
  return true;
}

bool InvestigationController::TryFinishInvestigation() {
  if (IsAtMaxLevel()) return Refuse(" is at max level");
  _state.isInProgress = false;
  _state.remainingTime = 0;
  // Must rise before Apply, which refuses level 0 and reads the bonus of the current level.
  ++_state.level;
  _applicator->Apply(*this, true);
  _events->OnInvestigationFinished(*this);
  return true;
}

void InvestigationController::Tick(float deltaTime) {
  if (!IsInProgress()) return;
  _state.remainingTime -= deltaTime;
  if (_state.remainingTime <= 0) TryFinishInvestigation();
}

void InvestigationController::Reset() {
  _state.level = 0;
  _state.isInProgress = false;
}

void InvestigationController::LoadSaveModel(const InvestigationSaveModel& saveModel) {
  constexpr int kMostLevels = 1000;  // that any research ever had
  // Set before isInProgress, because IsAtMaxLevel reads the level.
  _state.level = std::clamp(saveModel.level, 0, kMostLevels);
  // The game data may have fewer levels now: there is nothing left to work on.
  _state.isInProgress = saveModel.isInProgress && !IsAtMaxLevel();
  if (_state.isInProgress) _state.remainingTime = saveModel.remainingTime;
  // False, as the level isn't new: auto-unlocking is skipped, and no finish is announced.
  if (IsUnlocked()) _applicator->Apply(*this, false);
}

}  // namespace ambervine::economy
