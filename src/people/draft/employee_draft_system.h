#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/inject.h"
#include "people/employees/employee_controller.h"

namespace ambervine::liveops {
class IVideosSystem;
}
namespace ambervine::shell {
class GlobalsSystem;
class IBonusesSystem;
}  // namespace ambervine::shell
namespace ambervine::tutorial {
class ITutorialProgressService;
}
namespace ambervine::ui {
class INewsService;
}

namespace ambervine::people {

class IAmbervinePeopleSystem;
class IEmployeesSystem;

struct EmployeeDraftSlotSaveModel {
  std::shared_ptr<EmployeeSaveModel> employee;  // none in an empty slot
  bool IsVideoSlot = false;                     // never read: the place in the row decides
};
RECORD(EmployeeDraftSlotSaveModel);

struct EmployeeDraftSaveModel {
  float refreshTimeout = 0;
  std::vector<EmployeeDraftSlotSaveModel> slots;
};
RECORD(EmployeeDraftSaveModel);

/// The staff screens, as far as the draft matters to them.
class IEmployeeDraftScreens {
 public:
  virtual ~IEmployeeDraftScreens() = default;
  virtual void OnDraftGenerated() {}
  virtual bool IsHireMenuVisible() const { return false; }
};

/// Those who would like to be hired: a row of slots that is filled anew every few minutes. The last
/// two are for players who watch a video. Candidates aren't staff, but people all the same.
class IEmployeeDraftSystem {
 public:
  virtual ~IEmployeeDraftSystem() = default;
  virtual int SlotCount() const = 0;
  virtual int EmptySlotCount() const = 0;
  // Seconds until the next row, and between two.
  virtual float RefreshTimeout() const = 0;
  virtual float MaxRefreshTimeout() const = 0;
  virtual std::vector<EmployeeController*> Candidates() const = 0;
  /// Null, with an error in the log, when there is none.
  virtual EmployeeController* Find(int candidateId) const = 0;
  virtual double GetHireCost(int candidateId) const = 0;
  /// Adds the slots that a bonus has brought; they are empty until the next row.
  virtual void Refresh() = 0;
  /// Takes the candidate from its slot. It lives on: it may have been hired.
  virtual void RemoveCandidate(int id) = 0;
  virtual void RefillAllSlots() = 0;
};

class EmployeeDraftSystem final : public core::IGameService,
                                  public core::ISavePart,
                                  public IEmployeeDraftSystem {
 public:
  static constexpr int VIDEO_SLOT_AMOUNT = 2;
  static constexpr float SECONDS_TO_FIRST_FARMER = 5;  // when nobody is left to become one

  void Initialize() override;
  void Tick(float deltaTime) override;
  void Dispose() override { _slots.clear(); }

  int SlotCount() const override { return static_cast<int>(_slots.size()); }
  int EmptySlotCount() const override;
  float RefreshTimeout() const override { return _refreshTimeout; }
  float MaxRefreshTimeout() const override;
  std::vector<EmployeeController*> Candidates() const override;
  EmployeeController* Find(int candidateId) const override;
  double GetHireCost(int candidateId) const override;
  void Refresh() override;
  void RemoveCandidate(int id) override;
  void RefillAllSlots() override;

  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  struct Slot {
    Ref<EmployeeController> employee;
    bool isVideoSlot = false;
  };
  int GetTotalSlots() const;
  float GetHireCostBonusMultiplier() const;
  bool ShouldTick() const;
  /// A city whose first candidates all went into the dining room and the kitchen would starve.
  bool IsFarmerMissing() const;
  void FillOrdinarySlots();
  void Fill(Slot& slot);
  void OnDraftGenerated();
  /// The candidate is no longer wanted.
  void Release(Slot& slot);
  void OnCandidateRejected(const EmployeeController& candidate);

  std::vector<Slot> _slots;
  float _refreshTimeout = -1;
  float _secondsToFarmer = SECONDS_TO_FIRST_FARMER;
  Inject<IEmployeesSystem> _employeesSystem;
  Inject<IAmbervinePeopleSystem> _peopleSystem;
  Inject<IEmployeeDraftScreens> _screens;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  Inject<liveops::IVideosSystem> _videos;
  Inject<ui::INewsService> _news;
};

}  // namespace ambervine::people
