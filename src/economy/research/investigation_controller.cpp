#include "economy/research/investigation_controller.h"

#include <algorithm>
#include <cstddef>
#include <utility>
#include <vector>

#include "economy/data/economy_records.h"
#include "engine/records/fields.h"

namespace ambervine::economy {

RECORD_FIELDS(InvestigationSaveModel, id, level, isInProgress, remainingTime)

namespace {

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

double InvestigationController::TokenCost() const {
  return EntryOr0(_static->tokenCost, Level());
}

double InvestigationController::MoneyCost() const {
  return EntryOr0(_static->moneyCost, Level());
}

float InvestigationController::CurrentBonus() const {
  if (_static->bonus.empty()) return 0;
  int last = static_cast<int>(_static->bonus.size()) - 1;
  return _static->bonus[static_cast<std::size_t>(std::clamp(Level() - 1, 0, last))];
}

float InvestigationController::Duration() const {
  return _static->duration;
}

float InvestigationController::Progress() const {
  return IsInProgress() && Duration() > 0 ? ElapsedTime() / Duration() : 0;
}

}  // namespace ambervine::economy
