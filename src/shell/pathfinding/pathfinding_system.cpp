/*
 * Scans the walkable ground at once or soon, if there is any, and counts the scans that `_ways`
 * reports as done.
 */
#include "shell/pathfinding/pathfinding_system.h"

#include "engine/base/log.h"
#include "engine/space/ways.h"

namespace ambervine::shell {

void PathfindingSystem::Initialize() {
  _gridVersion = 0;
  // Subscribed before the first scan, so that one reported during the call is counted too.
  _scanned = _ways->scanned.Subscribe([this] {
    Log::Info("Rebuild complete!");
    ++_gridVersion;
  });
  if (_ways->HasGround()) _ways->Scan();
}

void PathfindingSystem::Rebuild() {
  Log::Info("Rebuilding...");
  if (_ways->HasGround()) _ways->Scan();
  _isDirty = false;
}

void PathfindingSystem::RebuildSoon() {
  Log::Info("Rebuilding...");
  if (_ways->HasGround()) _ways->ScanSoon();
  _isDirty = false;
}

}  // namespace ambervine::shell
