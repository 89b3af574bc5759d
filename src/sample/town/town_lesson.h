#pragma once

#include <string>

#include "tutorial/graph/tutorial_actions.h"
#include "tutorial/graph/tutorial_controller.h"

namespace ambervine {
class Scene;
}
namespace ambervine::generic {
class BuildingSystem;
}

namespace ambervine::sample {

class CityBuildingMenu;

/// The first lesson of a new town, `content/template/lesson.json`. Who has buildings already needs
/// none.
class TownLesson final : public tutorial::TutorialController, public tutorial::ITutorialCondition {
 public:
  TownLesson() { tutorialId = "TOWN"; }
  bool CanEnableTutorial() const override;
  /// Everything can be touched again.
  void ResetTutorial() override;

 private:
  Inject<generic::BuildingSystem> _buildings;
  Inject<ui::IFilteredInputModule> _input;
};

/// Says what to do next. The lesson can go on here after a start.
struct TownStep final : tutorial::ResumableTutorialStep {
  std::string text;
  void OnEnter() override;
  bool ShouldResume() const override;
  void SkipTutorialStep() override;

 private:
  TownLesson& Lesson() const;
  Inject<CityBuildingMenu> _town;
};
RECORD(TownStep);

/// Adds the lesson, and binds it under its `progressId`.
TownLesson& AddTownLesson(Scene& scene);

}  // namespace ambervine::sample
