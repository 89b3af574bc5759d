/*
 * Keeps the path of the day: draws it from the table of steps, replaces it when the day has
 * changed, and saves and restores it. Drawn and restored paths both go through MakePath, which
 * puts a new controller in place of the old one, so a pointer from CurrentPath() mustn't be kept
 * beyond a change of path. Until a path is drawn or loaded, and after Dispose, there is none.
 */
#include "liveops/video_paths/video_paths_system.h"

#include <algorithm>
#include <utility>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/container/container.h"
#include "engine/records/fields.h"
#include "engine/records/json.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/video_paths/video_path_controller.h"

namespace ambervine::liveops {

RECORD_FIELDS(VideoPathPersistentData, selectedSteps, currentStep, timestamp, stepCooldownLeft)
RECORD_FIELDS(VideoPathsSystemPersistentData, currentPath)

VideoPathsSystem::VideoPathsSystem() = default;
// Defined here, where VideoPathController is a complete type, which the unique_ptr needs to delete
// it.
VideoPathsSystem::~VideoPathsSystem() = default;

IVideoPathController* VideoPathsSystem::CurrentPath() const {
  return _currentPath.get();
}

// Drawing

VideoPathsSystem::Steps VideoPathsSystem::GetVideoPathsByStep(int step) const {
  Steps found;
  for (const auto& [id, row] : *_steps) {
    if (row && row->step == step) found.push_back(*row);
  }
  return found;
}

GameVideoPathStaticModel VideoPathsSystem::Choose(Steps candidates, const Steps& selected) const {
  Steps trimmed = candidates;
  std::erase_if(trimmed, [&](const GameVideoPathStaticModel& candidate) {
    return std::ranges::count(selected, candidate.rewardType,
                              &GameVideoPathStaticModel::rewardType) > 0;
  });
  // When every candidate repeats a reward type that the path already has, the full list stays, so
  // there is still something to choose from.
  if (!trimmed.empty()) candidates = std::move(trimmed);
  int total = 0;
  for (const GameVideoPathStaticModel& candidate : candidates) total += candidate.weight;
  int left = _random->Range(0, total);
  for (const GameVideoPathStaticModel& candidate : candidates) {
    // With weights 1 and 3, a draw of 0 gives the first row, and 1, 2 or 3 the second.
    left -= candidate.weight;
    if (left < 0) return candidate;
  }
  return candidates.front();  // without weights
}

void VideoPathsSystem::Initialize() {
  Steps selected, candidates;
  // The first number without rows ends the path: rows for steps 1, 2 and 4 make a path of two.
  for (int step = VideoPathModel::FIRST_STEP; !(candidates = GetVideoPathsByStep(step)).empty();
       ++step) {
    selected.push_back(Choose(std::move(candidates), selected));
  }
  MakePath(std::move(selected));
}

void VideoPathsSystem::MakePath(Steps steps) {
  _currentPath = _factory.Create(VideoPathModel(std::move(steps), _serverTime->Time()));
}

// The day

void VideoPathsSystem::Dispose() {
  _currentPath.reset();
}

void VideoPathsSystem::Tick(float deltaTime) {
  if (!_currentPath) return;
  if (_currentPath->HasDayChanged()) Initialize();
  _currentPath->Tick(deltaTime);
}

// Saving

Value VideoPathsSystem::GenerateDefaultSaveModel() const {
  return ToValue(VideoPathsSystemPersistentData());
}

Value VideoPathsSystem::GenerateSaveModel() const {
  if (!_currentPath) return {};
  return ToValue(VideoPathsSystemPersistentData{_currentPath->GeneratePersistentData()});
}

void VideoPathsSystem::LoadSaveModel(const Value& saved) {
  if (saved.IsNone()) return;
  VideoPathsSystemPersistentData data;
  FillFromSaved(saved, data);
  const VideoPathPersistentData& path = data.currentPath;
  if (path.selectedSteps.empty()) return Initialize();
  Steps steps;
  for (const std::string& id : path.selectedSteps) {
    const GameVideoPathStaticModel* row = _steps->Get(id);
    // Dropping the step would shift those behind it: of three steps with the third current, two
    // would be left, and the path would count as completed.
    if (!row) Log::Error("#VIDEO_PATHS# The game data lack the step " + id);
    // It keeps its place, and gives nothing.
    steps.push_back(row ? *row : GameVideoPathStaticModel{.id = id});
  }
  // MakePath starts at the first step with the present time, so the saved progress goes in
  // afterwards.
  MakePath(std::move(steps));
  _currentPath->LoadPersistentData(path);
}

void VideoPathsInstaller::InstallBindings(Container& container) const {
  container.Single<VideoPathsSystem, VideoPathsSystem, IVideoPathsSystem>();
  container.Single<VideoPathRewardService>();
  container.Role<VideoPathsSystem, core::IGameService>("videoPaths");
  container.Role<VideoPathsSystem, core::ISavePart>("videoPathsData");
}

}  // namespace ambervine::liveops
