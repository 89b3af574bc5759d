/*
 * Drives the world from Initialize through StartGame and the ticks to Dispose. Saving is mostly a
 * request: SaveSoon sets a flag, and SaveWhatIsDue writes once the domains have ticked, so that a
 * save holds a whole frame. A pause or a save hold blocks both.
 */
#include "game/system/game_system.h"

#include <span>
#include <utility>

#include "core/game/game_service.h"
#include "economy/economy_ports.h"
#include "economy/sessions/sessions_system.h"
#include "engine/base/clock.h"
#include "engine/container/container.h"
#include "game/away/away_simulator_service.h"
#include "game/system/life_order.h"
#include "kernel/save/save_service.h"
#include "kernel/time/server_time_controller.h"
#include "people/managers/managers_system.h"
#include "shell/pathfinding/pathfinding_system.h"
#include "shell/walk/unit_walk_system.h"
#include "world/builders/builders.h"
#include "world/city/city_system.h"
#include "world/world_ports.h"

namespace ambervine::game {

namespace {

constexpr int kLongestUnsaved = 60;  // seconds; a crash takes no more from who only watches
constexpr int kLeastBreak = 5;       // seconds; a frame that takes less only stutters

// Keeps the order of the names and skips those without a bound domain. The pointers are not owned.
std::vector<core::IGameService*> FindDomains(Container& container,
                                             std::span<const std::string_view> names) {
  std::vector<core::IGameService*> domains;
  for (std::string_view name : names) {
    if (auto* domain = container.Find<core::IGameService>(std::string(name))) {
      domains.push_back(domain);
    }
  }
  return domains;
}

}  // namespace

void GameSystem::Initialize() {
  if (IsInitialized) return;
  for (core::IGameService* domain : FindDomains(*_container, kInitializeOrder)) {
    domain->Initialize();
  }
  _ticked = FindDomains(*_container, kTickOrder);
  IsInitialized = true;
}

void GameSystem::StartGame() {
  _sessionsService->AddActiveSessionToCount();
  _buildersService->StartService();
  _managersSystem->InitializeScene();
  _isPlaying = true;
  // Counting begins here, so the time spent loading isn't taken for a break.
  _lastFrame = _serverTime->GetServerTimestamp();
  _updateQuestsService->RefreshQuestGroups();
}

void GameSystem::Tick(float deltaTime) {
  if (!IsInitialized || !_isPlaying) return;
  int now = _serverTime->GetServerTimestamp();
  // With the last frame at 100 and now at 107, 7 seconds were missed and get simulated; at 102 it
  // is 2, and nothing happens. A pause leaves `_lastFrame` alone, so the first tick after it
  // counts the pause as missed.
  int missed = now - std::exchange(_lastFrame, now).value_or(now);
  _walkSystem->EndJob();  // everybody stands where he is seen
  if (missed >= kLeastBreak) _awaySimulator->SimulateBreak(missed);
  for (core::IGameService* domain : _ticked) domain->Tick(deltaTime);
  // Counts only after a first requested save. During a hold the request is ignored and made again
  // each frame.
  if (_lastSave && _clock->RealTime() - *_lastSave >= kLongestUnsaved) SaveSoon();
  SaveWhatIsDue();
  if (!_pathfindingRebuildScheduled && _pathfindingSystem->IsDirty()) {
    _pathfindingRebuildScheduled = true;
    StartRoutine(RebuildPathfinding());
  }
}

int GameSystem::LastFrame() const {
  return _lastFrame.value_or(_serverTime->GetServerTimestamp());
}

Routine GameSystem::RebuildPathfinding() {
  // Waiting a frame gathers several changes into one rebuild; the flag keeps a second routine from
  // starting meanwhile.
  co_await NextFrame();
  _pathfindingSystem->RebuildSoon();
  _pathfindingRebuildScheduled = false;
}

shell::IGameRoot::SaveHold GameSystem::HoldSaves() {
  SaveWhatIsDue();  // while it is whole
  // Holders share one token, and only a weak reference stays here, so saving resumes by itself
  // when the last holder lets go.
  SaveHold hold = _saveHold.lock();
  if (!hold) _saveHold = hold = std::make_shared<int>();
  return hold;
}

void GameSystem::SaveSoon() {
  // A request made during a hold is dropped, not kept for later.
  if (_isPlaying && _saveHold.expired()) _isSaveDue = true;
}

void GameSystem::SaveNow() {
  if (!_isPlaying || !_saveHold.expired()) return;
  _isSaveDue = false;
  _saveService->ForceSaveInRemote(nullptr);
}

void GameSystem::SaveWhatIsDue() {
  if (!_isSaveDue || !_isPlaying || !_saveHold.expired()) return;
  // Cleared before saving, so a request that comes up during the save counts for the next one.
  _isSaveDue = false;
  _lastSave = _clock->RealTime();
  _saveService->Save(nullptr);
}

void GameSystem::Pause() {
  // Must come before the flag changes, as nothing is saved once the game isn't playing.
  SaveWhatIsDue();
  _isPlaying = false;
}

bool GameSystem::IsUploading() const {
  return _saveService->IsUploading();
}

void GameSystem::SaveJourney() {
  // The server learns from it whose quests the player has next.
  if (_saveHold.expired()) _saveService->ForceSaveInRemote(nullptr);
}

Routine GameSystem::Dispose() {
  if (!IsInitialized) co_return;
  SaveWhatIsDue();
  for (core::IGameService* domain : FindDomains(*_container, kDisposeOrder)) domain->Dispose();
  co_await _citySystem->DisposeAndWait();
  IsInitialized = false;
}

void GameSystem::OnUpdate() {
  Tick(_clock->DeltaTime());
}

void GameSystem::OnDestroy() {
  _walkSystem->EndJob();
}

}  // namespace ambervine::game
