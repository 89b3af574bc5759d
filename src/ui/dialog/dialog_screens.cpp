/*
 * Creates the dialog popup in the scene of the UI system and registers it, before the commands and
 * the developer panel, which injects it, are added.
 */
#include "engine/container/container.h"
#include "ui/dialog/dialog_commands.h"
#include "ui/dialog/dialog_popup.h"
#include "ui/dialog/dialog_shortcuts.h"
#include "ui/families.h"
#include "ui/system/ambervine_ui_system.h"

namespace ambervine::ui {

void InstallDialogScreens(Container& services, AmbervineUISystem& system) {
  services.Instance(AddScreen<DialogPopup>(system.Object().GetScene(), "DialogPopup"));
  services.Install<DialogTxtCommandsInstaller>();
  system.Object().Add<DialogShortcuts>();
}

}  // namespace ambervine::ui
