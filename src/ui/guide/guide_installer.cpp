/*
 * Binds each guide command to the common command type under the word that serves as its id.
 */
#include "ui/guide/guide_installer.h"

#include "engine/container/container.h"
#include "ui/guide/control_commands.h"
#include "ui/guide/screen_commands.h"
#include "ui/guide/wait_patch_command.h"

namespace ambervine::ui {

void TxtCommandsUseCasesInstaller::InstallBindings(Container& container) const {
  using tutorial::TxtCommandBase;
  // Commands keep their parsed arguments in their own fields, and WAIT_PATCH appends to its list
  // of states. One instance shared by two script lines would mix their arguments, hence the
  // transient bindings.
  container.Transient<TxtCommandClick, TxtCommandBase>().WithId("CLICK");
  container.Transient<TxtCommandPoint, TxtCommandBase>().WithId("POINT");
  container.Transient<TxtCommandScroll, TxtCommandBase>().WithId("SCROLL");
  container.Transient<TxtCommandSliderToValue, TxtCommandBase>().WithId("SLIDER_VALUE");
  container.Transient<MainMenuTxtCommand, TxtCommandBase>().WithId("MAINMENU");
  container.Transient<HeaderTxtCommand, TxtCommandBase>().WithId("HEADER");
  container.Transient<BlackOverlayCommand, TxtCommandBase>().WithId("OVERLAY");
  container.Transient<GifCommand, TxtCommandBase>().WithId("GIF");
  container.Transient<WaitPatchCommand, TxtCommandBase>().WithId("WAIT_PATCH");
}

}  // namespace ambervine::ui
