#pragma once

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::liveops {

class VideoPathsSystem;

/// The developers' panel "Daily rewards": takes them without a video.
class VideoPathsShortcuts final : public DeveloperPanel {
 public:
  VideoPathsShortcuts() : DeveloperPanel("Daily rewards") {}

  void CompleteStep() const;
  void ResetPath() const;
  void ShowPath() const;

 private:
  void Draw() override;
  std::string Describe() const;

  Inject<VideoPathsSystem> _system;
};

}  // namespace ambervine::liveops
