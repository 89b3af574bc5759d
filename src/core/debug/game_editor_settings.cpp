/*
 * Lists for the record system the sizes of one layout and the two layouts the settings hold.
 */
#include "core/debug/game_editor_settings.h"

#include "engine/records/fields.h"

namespace ambervine::core {

RECORD_FIELDS(PlatformGameEditorSettings, menuBarHeight, menuBarPadding, menuBarButtonWidth,
              menuWidth, fontSize, toggleSize)
RECORD_FIELDS(GameEditorSettings, desktopUI, mobileUI)

}  // namespace ambervine::core
