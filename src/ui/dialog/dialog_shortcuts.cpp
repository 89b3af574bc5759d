/*
 * Draws the developer controls for trying out the dialog: a button returns true in the frame it is
 * clicked, and the call goes straight to the popup.
 */
#include "ui/dialog/dialog_shortcuts.h"

#include <imgui.h>
#include <imgui_stdlib.h>

#include "ui/dialog/dialog_popup.h"

namespace ambervine::ui {

void DialogShortcuts::Draw() {
  if (ImGui::Button("Show")) _dialog->Show({});
  ImGui::SameLine();
  if (ImGui::Button("Hide")) _dialog->Hide({});
  ImGui::InputText("Character", &_characterId);
  ImGui::InputText("Expression", &_expression);
  if (ImGui::Button("Show the character")) {
    // The focus brings the character to the front and lets him be heard; the fields left out keep
    // their defaults.
    _dialog->ShowCharacter({.characterId = _characterId,
                            .expression = _expression,
                            .colorCode = DEFAULT_COLOR_CODE,
                            .focus = true});
  }
  ImGui::SameLine();
  if (ImGui::Button("Say something")) {
    _dialog->ShowMessage({.messageKey = "TEST_TITLE", .sheet = "SHEET"},
                         DialogTitleData{"TEST_MESSAGE", "SHEET"}, {});
  }
}

}  // namespace ambervine::ui
