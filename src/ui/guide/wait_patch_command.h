#pragma once

#include <string>
#include <vector>

#include "production/garden/plot_zone.h"
#include "ui/guide/hand_commands.h"

namespace ambervine {
class View;
}
namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::ui {

class CropsMenu;

/// WAIT_PATCH patch tool state1 state2 ...: until each plot of the patch is in one of these states.
/// Meanwhile it shows again and again how to drag the tool over the patch, and nothing else can be
/// touched. With "_" for the tool it only waits.
class WaitPatchCommand final : public GuidingCommand {
 public:
  eLockType BlockType() const override { return eLockType::None; }
  void Parse(const std::string& line) override;
  Routine Process() override;
  void OnFinish() override { EndExample(); }

 protected:
  bool IsDone() const override;
  void SayMissing() const override;

 private:
  static constexpr float SHOW_AGAIN_DELAY = 1;  // seconds
  bool HasTool() const { return _targetName != "_"; }
  /// Opens input to the tool. Answers whether there is one.
  bool LockOnTool();
  /// Until the patch is ready, or the tool has gone.
  Routine LeadToStates();
  /// Null when the zone is none.
  production::PatchZoneController* FindPatch() const;
  /// The first one that isn't ready yet, or null.
  production::PlotZoneController* FindPlot() const;
  /// Answers whether the player is dragging a tool.
  bool TickExample();
  void ShowExample();
  void EndExample();

  Inject<CropsMenu> _cropsMenu;
  Inject<View> _view;
  Inject<world::CameraService> _camera;
  Inject<world::ISelectService> _selection;
  Inject<zones::IZonesSystem> _zones;
  std::string _patchId;
  std::vector<production::ePlotState> _plotStates;
  bool _wasUsingAnyTool = false, _isShowingExample = false;
  float _showExampleAgainTimer = 0;
};

}  // namespace ambervine::ui
