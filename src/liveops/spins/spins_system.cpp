/*
 * Keeps a controller for each usable spin of the static data, runs down its wait, counts the day's
 * claims and launches spins on the server. ClaimSpin checks the local wait, then LaunchSpin checks
 * the static row and the player's resources and sends the call. A good reply goes through
 * OnLaunched, which begins the wait before the prizes are processed. Initialize has to run before
 * LoadSaveModel, because loading fills controllers that exist and creates none.
 */
#include "liveops/spins/spins_system.h"

#include <algorithm>
#include <utility>

#include "economy/cards/gachas_system.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/log.h"
#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/server/error_codes.h"
#include "kernel/time/server_time_controller.h"
#include "kernel/user/user_model.h"
#include "liveops/purchases/purchase_notes.h"
#include "liveops/purchases/shop_calls.h"
#include "shell/data/framework_records.h"

namespace ambervine::liveops {

using kernel::ErrorCodes;

RECORD_FIELDS(SpinPersistentData, Id, timeLeft, lastClaimedDay, claimedAmount)

// One spin

SpinController::SpinController(std::shared_ptr<const shell::AmbervineSpinGameStaticModel> row)
    : _static(std::move(row)) {
  _data.Id = _static->id;
}

// Runs down the wait, which may end slightly below zero because the last step isn't clamped;
// availability therefore tests for 0 or less.
void SpinController::Tick(float deltaTime, int today) {
  if (_data.timeLeft > 0) _data.timeLeft -= deltaTime;
  if (today == _data.lastClaimedDay) return;
  // The claimed day isn't touched, so this repeats on each tick until the next claim. A periodic
  // spin keeps its wait across the change of day.
  _data.claimedAmount = 0;
  if (_static->controllerType == kDaily) _data.timeLeft = 0;  // whatever the game's clock says
}

// A second claim on day 12 raises the count to 2, and the first on day 13 sets it to 1. An always
// available spin gets no wait.
void SpinController::Claim(int today, float secondsToNextDay) {
  _data.claimedAmount = today == _data.lastClaimedDay ? _data.claimedAmount + 1 : 1;
  _data.lastClaimedDay = today;
  if (_static->controllerType == kPeriodic) _data.timeLeft = _static->AvailableEverySeconds();
  if (_static->controllerType == kDaily) _data.timeLeft = secondsToNextDay;
}

// Another day's claim is loaded as no claim at all, so the next Tick frees a daily spin. The saved
// Id is not read; the static row's stays.
void SpinController::Load(const SpinPersistentData& saved, int today) {
  _data.timeLeft = saved.timeLeft;
  bool isSameDay = saved.lastClaimedDay == today;
  _data.lastClaimedDay = isSameDay ? today : -1;
  _data.claimedAmount = isSameDay ? saved.claimedAmount : 0;
}

// All of them

void SpinsSystem::Initialize() {
  // A repeated Initialize starts from fresh controllers, and progress is gone until a save is
  // loaded.
  _spins.clear();
  for (const auto& [id, row] : _gameData->spins) {
    // Rows of another model type are passed over silently, while an unknown controller type is
    // logged.
    auto spin = std::dynamic_pointer_cast<const shell::AmbervineSpinGameStaticModel>(row);
    if (!spin) continue;
    const std::string& type = spin->controllerType;
    if (type == SpinController::kPeriodic || type == SpinController::kDaily ||
        type == SpinController::kAlwaysAvailable) {
      _spins.insert_or_assign(id, SpinController(std::move(spin)));
    } else {
      Log::Error("Didnt find controller for type " + type);
    }
  }
}

void SpinsSystem::Tick(float deltaTime) {
  int today = _sessions->GetDaysSinceFirstSession();
  for (auto& [id, spin] : _spins) spin.Tick(deltaTime, today);
}

const SpinController* SpinsSystem::GetSpin(const std::string& spinId) const {
  return _spins.Find(spinId);
}

void SpinsSystem::Claim(const std::string& spinId, int time) {
  constexpr int day = economy::SessionsSystem::ONE_DAY_IN_SECONDS;
  SpinController* spin = _spins.Find(spinId);
  if (!spin) return;
  // A launch time ahead of the server's clock counts as now, so the elapsed time below is never
  // negative.
  int now = std::max(_serverTime->GetServerTimestamp(), time);
  int today = _sessions->GetDaysSinceFirstSession();
  // Dates the claim to the day of the launch. With days of 86400 s, a launch at 80000 s into
  // yesterday, seen when today is 5, is claimed on day 4 with 6400 s left. The Tick that follows
  // takes off the time since then and sees the new day, so a daily spin is free again.
  spin->Claim(today - (now / day - time / day), static_cast<float>(day - time % day));
  spin->Tick(static_cast<float>(now - time), today);
}

void SpinsSystem::OnLaunched(const std::string& spinId, int time,
                             const std::vector<kernel::GachaPrizesModel>& prizes) {
  Claim(spinId, time);
  _gachas->ProcessGachaPrizes(prizes);
}

void SpinsSystem::ClaimSpin(const std::string& spinId, OnSpinSuccess onSuccess,
                            std::function<void()> onError) {
  const SpinController* spin = GetSpin(spinId);
  if (!spin || !spin->IsAvailable()) {
    Log::Error(spin ? "Tried to spin non available spin " + spinId
                    : "Spin with id " + spinId + " doesn't exist");
    return onError();
  }
  // The error code is dropped on the way back; a caller that needs it has to use LaunchSpin.
  LaunchSpin(
      spinId,
      [this, spinId, onSuccess = std::move(onSuccess)](const auto& prizes) {
        OnLaunched(spinId, _serverTime->GetServerTimestamp(), prizes);
        onSuccess(prizes);
      },
      [onError = std::move(onError)](int) { onError(); });
}

void SpinsSystem::LaunchSpin(const std::string& spinId, OnSpinSuccess onSuccess,
                             OnSpinError onError) {
  auto spin = _gameData->GetGachaSpin(spinId);
  if (!spin) return onError(ErrorCodes::SpinNotFound);
  if (!spin->active) return onError(ErrorCodes::SpinNotActive);
  DateTime now = _serverTime->GetServerTime();
  // The start belongs to the offer, the end doesn't.
  if (now < spin->start_date || now >= spin->end_date) return onError(ErrorCodes::SpinInvalidDate);
  const auto* held = _user->resources.Find(spin->resource);
  // A resource without a record counts as 0. At a price of 5, holding 5 is enough.
  if ((held ? held->Value() : 0) < spin->amount) return onError(ErrorCodes::SpinNotEnoughResources);
  // Written before the call goes out, so that either answer finds the note under the same id.
  std::string requestId = _notes->Write(kPaidType, spinId);
  // The first callback captures by reference, so it must run before this method returns; the other
  // two own what they need.
  _calls.Send<CallSpinLaunch>(
      [&](auto& call) {
        call.requestId = requestId;
        call.spin(spinId);
      },
      [this, requestId, onSuccess = std::move(onSuccess)](auto& reply) {
        _notes->Receive(requestId);
        onSuccess(reply.prizes);
      },
      [=, this, onError = std::move(onError)](const kernel::CallBase& failed) {
        _notes->OnFailed(requestId, failed);
        // The server remembers a launch that the game has forgotten with an older save.
        if (failed.errorCode == ErrorCodes::SpinInvalidDate) {
          // The wait begins as if the spin had been launched now, though the caller is still told
          // of an error.
          Claim(spinId, _serverTime->GetServerTimestamp());
        }
        onError(ErrorCodes::ResultCallError);
      });
}

// Saving and loading

static constexpr const char* kSpins = "spins";

Value SpinsSystem::GenerateSaveModel() const {
  Value spins = Value::Object(), saved;
  for (const auto& [id, spin] : _spins) spins.Set(id, ToValue(spin.Save()));
  saved.Set(kSpins, _kept.With(std::move(spins)));
  return saved;
}

void SpinsSystem::LoadSaveModel(const Value& saved) {
  // The returned flag tells _kept whether the record found its controller.
  _kept.Load(saved[kSpins], [this](const std::string& id, const Value& record) {
    SpinController* spin = _spins.Find(id);
    SpinPersistentData data;
    FillFromSaved(record, data);
    if (spin) spin->Load(data, _sessions->GetDaysSinceFirstSession());
    return spin != nullptr;
  });
}

void SpinsInstaller::InstallBindings(Container& container) const {
  kernel::BindCalls<CallSpinLaunch>(container);
  // One object fills all these roles, so ticking, claiming and saving work on the same
  // controllers.
  container.Single<SpinsSystem, SpinsSystem, ISpinsSystem>();
  container.Role<SpinsSystem, core::IGameService>("spins");
  container.Role<SpinsSystem, core::ISavePart>("spinsPersistentData");
}

}  // namespace ambervine::liveops
