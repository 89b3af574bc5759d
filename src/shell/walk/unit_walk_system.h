#pragma once

#include <vector>

#include "core/game/game_service.h"
#include "engine/base/math.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/jobs/job_pool.h"
#include "engine/objects/scene_object.h"
#include "shell/walk/unit_walk_cache.h"
#include "shell/walk/unit_walk_model.h"

namespace ambervine {
class Clock;
}

namespace ambervine::shell {

class UnitWalkController;

/// Moves everybody who walks. Each unit has a slot with its current segment. A job on all cores
/// finds their places while the rest of the frame runs; they take them at the next `EndJob`.
class UnitWalkSystem final : public Referable, public core::IGameService {
 public:
  static constexpr int MAX_SIMULATENOUS_PEOPLE = 2500;
  static constexpr int kNoSlot = -1;

  /// With the given threads; 0: one for each core.
  explicit UnitWalkSystem(int threads = 0) : _jobs(threads) {}

  void Initialize() override;
  void Initialize(double startTime) { _currentTime = startTime; }
  /// Stops everybody where he is, and begins anew.
  void Dispose() override;
  double GetCurrentTime() const { return _currentTime; }
  bool CanCreateMoreUnits() const {
    return _slots.size() - _freeSlots.size() < MAX_SIMULATENOUS_PEOPLE;
  }

  // The frame, in this order.
  void EndJob();
  /// Tells units whose segment has ended, each one segment a frame. Who starts to walk meanwhile
  /// has his turn in the next frame.
  void ProcessEvents();
  void StartJob(float deltaTime);
  void Tick(float deltaTime) override {
    ProcessEvents();
    StartJob(deltaTime);
  }

  /// Stops everybody where he is.
  void Reset();

  UnitWalkCache cache;

 private:
  friend class UnitWalkController;

  struct Slot {
    Ref<SceneObject> visual;
    UnitWalkSegment segment;
    UnitWalkController* active = nullptr;  // while it walks
    bool isListed = false;                 // among the active units
    bool isInJob = false;                  // what the job finds is still wanted
  };
  struct Place {
    Vector3 position{0, 0, 0};
    Quaternion rotation{1, 0, 0, 0};
    bool isTurned = false;
  };

  /// `kNoSlot`, with an error in the log, when all are taken.
  int AddNewUnit(Ref<SceneObject> visual);
  void RemoveUnit(int slot);
  void SetSegment(int slot, const UnitWalkSegment& segment);
  void AddUnitActive(int slot, UnitWalkController& unit);
  void RemoveUnitActive(int slot) { _slots[slot].active = nullptr; }
  /// Puts a unit where the running job would put it, ahead of the job's end.
  void PlaceNow(int slot);

  static Place FindPlace(const UnitWalkSegment& segment, double time);
  static void Move(Slot& slot, const Place& place);

  Inject<Clock> _clock;
  std::vector<Slot> _slots;
  std::vector<int> _freeSlots;
  std::vector<int> _activeUnits;  // slots, in the order in which they began to walk
  double _currentTime = 0;
  // What the job reads and writes.
  std::vector<UnitWalkSegment> _segmentsOfJob;
  std::vector<Place> _places;
  JobPool _jobs;
};

}  // namespace ambervine::shell
