#pragma once

#include <optional>
#include <string>
#include <vector>

#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/records/record.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::ui {
class IOpenScreens;
}

namespace ambervine::tutorial {

/// Whether those who begin now are led by tutorials. Somebody has to be there to follow them.
struct NewPlayers {
  bool haveTutorials = false;
};

/// The tutorials' part of the save document.
struct TutorialsPersistentData {
  Table<std::string, int> tutorialsSteps;  // always empty
  std::vector<std::string> completedTutorials;
  bool canDoTutorials = false;
};
RECORD(TutorialsPersistentData);

/// Games of before there were tutorials have no list of completed ones: whoever plays one knows
/// them all. So does a player who has begun without any.
class TutorialProgressService final : public ITutorialProgressService, public core::ISavePart {
 public:
  bool IsCompleted(const std::string& tutorialId) const override;
  void Complete(const std::string& tutorialId) override;
  bool CanDoTutorials() const override { return _canDoTutorials; }
  bool CanStartTutorial() const override;

  Value GenerateDefaultSaveModel() const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  std::optional<std::vector<std::string>> _completed;  // none: all
  bool _canDoTutorials = true;
  Inject<Container> _container;
  Inject<NewPlayers> _newPlayers;
  Inject<ui::IOpenScreens> _screens;
};

}  // namespace ambervine::tutorial
