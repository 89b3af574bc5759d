#pragma once

#include <memory>
#include <string>

#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::economy {

class InvestigationsApplicatorService;
class InvestigationsEventsEmitter;
struct InvestigationGameStaticModel;

struct InvestigationSaveModel {
  std::string id;
  int level = 0;
  bool isInProgress = false;
  float remainingTime = 0;  // seconds
};
RECORD(InvestigationSaveModel);

/// One research: its level (0: not researched) and the time of the level that it works on. A level
/// that was reached stays, even when the game data have fewer now.
class InvestigationController {
 public:
  explicit InvestigationController(std::shared_ptr<const InvestigationGameStaticModel> row);

  const InvestigationGameStaticModel& StaticModel() const { return *_static; }
  const std::string& Id() const { return _state.id; }
  int Level() const { return _state.level; }
  int MaxLevel() const;
  bool IsAtMaxLevel() const { return Level() >= MaxLevel(); }
  bool IsUnlocked() const { return Level() > 0; }
  /// Whether it belongs to an event.
  bool IsEvent() const { return Id().starts_with("INV_E_"); }

  // Of the next level; 0 at the highest one.
  double TokenCost() const;
  double MoneyCost() const;
  /// That of the current level; before the first one, what that will bring.
  float CurrentBonus() const;

  bool IsInProgress() const { return _state.isInProgress; }
  // Seconds.
  float Duration() const;
  float RemainingTime() const { return _state.remainingTime; }
  float ElapsedTime() const { return Duration() - RemainingTime(); }
  /// 0 to 1; 0 when it doesn't run
  float Progress() const;

  // Each answers false, and says why in the log, when it can't.
  bool TryStartInvestigation();
  /// Raises the level at once, whether it runs or not.
  bool TryFinishInvestigation();
  void Tick(float deltaTime);
  /// Back to level 0. Its bonus stays.
  void Reset();

  const InvestigationSaveModel& GenerateSaveModel() const { return _state; }
  void LoadSaveModel(const InvestigationSaveModel& saveModel);

 private:
  bool Refuse(const char* reason) const;

  Inject<InvestigationsApplicatorService> _applicator;
  Inject<InvestigationsEventsEmitter> _events;
  std::shared_ptr<const InvestigationGameStaticModel> _static;
  InvestigationSaveModel _state;
};

}  // namespace ambervine::economy
