#pragma once

#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/routines/routine.h"
#include "world/bubbles/alert_bubble.h"

namespace ambervine::tutorial {
class ITutorialProgressService;
}

namespace ambervine::people {

class ClientController;
class ClientsBonusesService;
class PatienceService;
struct PatienceParametersGameStaticModel;

/// How long a client still waits for what he ordered. He gets sad, then angry, then he leaves.
class ClientPatienceSubController {
 public:
  explicit ClientPatienceSubController(ClientController& client) : _client(client) {}

  // Seconds.
  float SecondsLeft() const { return _secondsLeft; }
  float InitialSeconds() const { return _initialSeconds; }

  void Initialize();
  void Tick(float deltaTime);
  /// Begins to count.
  void OnOrderCreated();
  /// A waiter brings the order: no more counting.
  void OnProductOnGoing() { _shouldModifyPatience = false; }
  /// The waiter has given up.
  void OnProductDelayed();
  /// After a change of what lengthens it; keeps the part that is left.
  void RecalculatePatience();
  void ShowPatience();
  void HidePatience();

  bool IsHappy() const { return IsInHappyRange(GetCurrentPatiencePercentage()); }
  float GetCurrentPatiencePercentage() const { return GetPatiencePercentage(_secondsLeft); }
  /// From 1 down to 0, and below.
  float GetPatiencePercentage(float seconds) const { return seconds / _initialSeconds; }
  bool IsInHappyRange(float percentage) const;
  bool IsInSadRange(float percentage) const;
  bool IsInAngryRange(float percentage) const;
  static bool HasDepletedPatience(float percentage) { return percentage <= 0; }
  bool ShouldModifyPatience() const;

 private:
  void CheckStateChanges(float before, float now);
  void React(world::eBubbleAlert alert, bool isLeaving);
  Routine ShowAnger(bool isLeaving);

  ClientController& _client;
  Inject<PatienceService> _patienceService;
  Inject<ClientsBonusesService> _bonusesService;
  Inject<tutorial::ITutorialProgressService> _tutorials;
  const PatienceParametersGameStaticModel* _parameters = nullptr;
  RoutineHandle _reaction;
  float _secondsLeft = 0;
  float _initialSeconds = -1;  // before the first order
  bool _shouldModifyPatience = false;
};

}  // namespace ambervine::people
