#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "kernel/data/record_table.h"
#include "liveops/video_paths/video_path_model.h"

namespace ambervine {
class Random;
}
namespace ambervine::kernel {
class ServerTimeController;
}

namespace ambervine::liveops {

class VideoPathController;

/// The day's chain of videos, each of which brings a reward.
class IVideoPathController {
 public:
  virtual ~IVideoPathController() = default;
  virtual const VideoPathModel& Model() const = 0;
  /// Seconds; can be below 0.
  virtual float CooldownLeft() const { return Model().stepCooldownLeft; }
  virtual bool CanCompleteStep() const { return CooldownLeft() <= 0; }
  /// The seconds until the next path.
  virtual float RemainingTime() const = 0;
  /// Gives the current step's reward; answers false when the player has to wait, or has had all.
  virtual bool CompleteStep() = 0;
  std::string GetRewardTypeForStep(int step) const { return Model().GetRewardTypeForStep(step); }
  virtual double GetRewardAmountForStep(int step) const = 0;
  /// Seconds; 0 for what doesn't last.
  virtual float GetRewardDurationForStep(int step) const = 0;
};

class IVideoPathsSystem {
 public:
  virtual ~IVideoPathsSystem() = default;
  /// Another one each day. Null before the game has begun.
  virtual IVideoPathController* CurrentPath() const { return nullptr; }
};

struct VideoPathPersistentData {
  std::vector<std::string> selectedSteps;  // ids
  int currentStep = 0;
  int timestamp = 0;
  float stepCooldownLeft = 0;
};
RECORD(VideoPathPersistentData);

struct VideoPathsSystemPersistentData {
  VideoPathPersistentData currentPath;
};
RECORD(VideoPathsSystemPersistentData);

class VideoPathsSystem final : public IVideoPathsSystem,
                               public core::IGameService,
                               public core::ISavePart {
 public:
  VideoPathsSystem();
  ~VideoPathsSystem() override;
  IVideoPathController* CurrentPath() const override;
  /// Draws a new path.
  void Initialize() override;
  void Dispose() override;
  void Tick(float deltaTime) override;
  Value GenerateDefaultSaveModel() const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  using Steps = std::vector<GameVideoPathStaticModel>;
  Steps GetVideoPathsByStep(int step) const;
  /// By weight, and one with another reward than the steps before, if there is one.
  GameVideoPathStaticModel Choose(Steps candidates, const Steps& selected) const;
  void MakePath(Steps steps);

  Inject<kernel::GameTable<GameVideoPathStaticModel>> _steps{"videoPaths"};
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<Random> _random;
  Factory<VideoPathController> _factory;
  std::unique_ptr<VideoPathController> _currentPath;
};

struct VideoPathsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
