/*
 * Builds a controller from each row of the data, groups the controllers by zone and carries their
 * levels to and from the save. Each controller's bonus goes to the bonus system under its zone,
 * which happens after loading and after each purchase. The use case at the end handles a purchase:
 * it checks the money, raises the level, sends the news, takes the money and asks for a save.
 */
#include "economy/improvements/improvements_system.h"

#include <algorithm>

#include "economy/currencies/currency_service.h"
#include "economy/data/economy_records.h"
#include "economy/economy_screens.h"
#include "economy/improvements/improvements_events.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/game/game_root.h"
#include "zones/zone/zones_system.h"

namespace ambervine::economy {

RECORD_FIELDS(ImprovementSaveModel, improvementId, level, maxLevel)

namespace {

ImprovementStaticModel Read(const GameImprovementStaticModel& row) {
  // A tier needs an entry in all four lists, so only the length that they share is used. Lists of
  // 3, 3, 2 and 3 give two tiers and an error in the log.
  auto [least, most] =
      std::minmax({row.levels.size(), row.cost.size(), row.costGrowth.size(), row.bonus.size()});
  if (least != most) {
    Log::Error("Wrong array sizes in ImprovementStaticModel with id = " + row.id);
  }
  ImprovementStaticModel model{row.id,   row.zoneId,          row.bonusId,
                               row.icon, row.localizationKey, row.initial ? 1 : 0,
                               {},       row.formerLevels};
  const auto& energy = row.energyConsumed;
  for (std::size_t i = 0; i < least; ++i) {
    model.Tiers.push_back({row.levels[i], row.cost[i], row.costGrowth[i], row.bonus[i],
                           energy.empty() ? 0 : energy[std::min(i, energy.size() - 1)]});
  }
  return model;
}

/// As far through the same tier as it was, and never less.
int LevelToday(const ImprovementSaveModel& saved, const ImprovementStaticModel& today) {
  // An equal total is taken to mean that the tiers haven't changed.
  if (saved.maxLevel == today.MaxLevel()) return saved.level;
  int level = 0, left = std::max(saved.level, 0);
  for (std::size_t i = 0; i < std::min(today.FormerLevels.size(), today.Tiers.size()); ++i) {
    const int former = today.FormerLevels[i], now = today.Tiers[i].Levels;
    // Rounds up, so that progress isn't lost. With former tiers {5, 5}, tiers {10, 12} today and
    // level 7 saved, the first tier is done and gives 10, and the 2 that are left give (2 * 12 +
    // 4) / 5 = 5, in all 15. As left is never negative, former is above 0 here.
    if (left < former) return level + (left * now + former - 1) / former;
    left -= former;
    level += now;
  }
  // Without former levels the saved level stays, and SetLevel cuts it if it is too high.
  return today.FormerLevels.empty() ? saved.level : level;
}

}  // namespace

void ImprovementsSystem::Initialize() {
  // Makes a repeated call start afresh; otherwise the lists by zone would keep their old pointers.
  Dispose();
  for (const auto& [id, row] : *_rows) {
    auto& improvement = _improvements[row->id] = _factory.Create(Read(*row));
    _byZone[row->zoneId].push_back(improvement.get());
  }
}

void ImprovementsSystem::Dispose() {
  // The lists by zone only borrow the controllers that _improvements holds, so they go first.
  _byZone.clear();
  _improvements.clear();
}

std::vector<ImprovementController*> ImprovementsSystem::Improvements() const {
  std::vector<ImprovementController*> all;
  for (const auto& [id, improvement] : _improvements) all.push_back(improvement.get());
  return all;
}

std::vector<ImprovementController*> ImprovementsSystem::GetImprovementsForZone(
    const std::string& zoneId) const {
  if (const auto* found = _byZone.Find(zoneId)) return *found;
  Log::Error("#IMPROVEMENTS# Could not find any improvements for zone with id = " + zoneId);
  return {};
}

ImprovementController* ImprovementsSystem::GetImprovement(const std::string& id) const {
  if (const auto* found = _improvements.Find(id)) return found->get();
  Log::Error("#IMPROVEMENTS# Could not find any improvement with id = " + id);
  return nullptr;
}

void ImprovementsSystem::SetBonus(const ImprovementController& improvement) const {
  const ImprovementStaticModel& model = improvement.StaticModel();
  // Passes the sum over all levels, not what the last one added.
  _bonuses->UpdateLocalBonus(model.ZoneId, model.BonusId, model.Id, improvement.Bonus());
}

void ImprovementsSystem::LoadBonuses(const std::string& zoneId) {
  // Asking first avoids the error that GetImprovementsForZone logs for a zone without
  // improvements.
  if (!HasImprovements(zoneId)) return;
  for (const ImprovementController* improvement : GetImprovementsForZone(zoneId)) {
    SetBonus(*improvement);
  }
}

Value ImprovementsSystem::GenerateSaveModel() const {
  std::vector<ImprovementSaveModel> records;
  for (const auto& [id, improvement] : _improvements) {
    // The highest level is saved too, because LevelToday compares it with today's.
    records.push_back({id, improvement->Level(), improvement->StaticModel().MaxLevel()});
  }
  return _kept.With(ToValue(records));
}

void ImprovementsSystem::LoadSaveModel(const Value& saved) {
  _kept.Load(saved, [this](const std::string&, const Value& record) {
    ImprovementSaveModel saveModel;
    FillFromSaved(record, saveModel);
    const auto* improvement = _improvements.Find(saveModel.improvementId);
    if (improvement) {
      (*improvement)->SetLevel(LevelToday(saveModel, (*improvement)->StaticModel()));
    } else {
      Log::Warning("#IMPROVEMENTS# could not find improvement with id = " +
                   saveModel.improvementId);
    }
    // Tells _kept whether the record found its improvement.
    return improvement != nullptr;
  });
  // Runs over all improvements, so those without a record in the save get their bonus set as well.
  for (const auto& [id, improvement] : _improvements) SetBonus(*improvement);
}

bool ImprovementLevelUpUseCases::TryLevelUpImprovement(const std::string& id) const {
  ImprovementController* improvement = _improvements->GetImprovement(id);
  if (!improvement) return false;
  CurrencyController& money = _currencies->MoneyController();
  // Must be read before the level rises, since Cost() is the price of the next level.
  double cost = improvement->Cost();
  if (!money.CanAffordPrice(cost) || improvement->IsAtMaxLevel()) return false;
  // A zone may have reached its level without all that lower tiers offered: they count as done.
  const int paid = improvement->GetMaxLevelForTier(improvement->GetCurrentTier() - 1);
  // With tiers of 5 and 10 levels and the second one open, level 3 goes to max(3, 5) + 1 = 6.
  improvement->SetLevel(std::max(improvement->Level(), paid) + 1);
  _events->OnImprovementLevelUp(*improvement);
  money.SpendAmount(cost);
  _game->SaveSoon();
  return true;
}

bool ImprovementLevelUpUseCases::IsAtMaxLevel(const std::string& id) const {
  const ImprovementController* improvement = _improvements->GetImprovement(id);
  // An unknown id counts as finished, so that callers don't offer it.
  return !improvement || improvement->IsAtTierMaxLevel(improvement->GetCurrentTier());
}

void ImprovementsInstaller::InstallBindings(Container& container) const {
  container.Single<ImprovementsSystem, ImprovementsSystem, IImprovementsSystem>();
  container.Role<ImprovementsSystem, core::IGameService>("improvements");
  // Without this role the levels wouldn't be bound as a part of the save.
  container.Role<ImprovementsSystem, core::ISavePart>("improvements");
  container.Single<ImprovementsEventsEmitter>();
  container.Single<ImprovementLevelUpUseCases>();
}

}  // namespace ambervine::economy
