/*
 * Holds the character and expression typed into the developer panel between frames, since ImGui
 * itself edits them in place.
 */
#pragma once

#include <string>

#include "engine/container/inject.h"
#include "engine/view/developer_panel.h"

namespace ambervine::ui {

class DialogPopup;

/// Lets somebody speak.
class DialogShortcuts final : public DeveloperPanel {
 public:
  DialogShortcuts() : DeveloperPanel("Dialog") {}

 private:
  void Draw() override;

  std::string _characterId = "OSSERY", _expression = "happy";
  Inject<DialogPopup> _dialog;
};

}  // namespace ambervine::ui
