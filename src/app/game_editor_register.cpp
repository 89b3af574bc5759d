/*
 * Builds the developers' editor once, in the lasting scene, and fills it with menus that the
 * engine's service container makes. A build that isn't for debugging returns before anything is
 * created or loaded.
 */
#include "app/game_editor_register.h"

#include "core/debug/debug_menus.h"
#include "core/log/debug.h"
#include "engine/assets/content.h"
#include "engine/engine.h"
#include "liveops/purchases/in_app_editor_menu.h"

namespace ambervine::app {

void AddGameEditor(Engine& engine) {
  if (!core::Debug::isDebugBuild()) return;
  auto& editor = engine.scenes.Lasting().Create("GameEditor").Add<core::GameEditor>();
  editor.settings = LoadContent<core::GameEditorSettings>(engine.assets, "settings/editor");
  Container& services = engine.Services();
  // Comes before the menus are made, so that the container can already hand the editor to a menu
  // that asks for it.
  services.Instance(editor);
  editor.RegisterMenu(services.Make<core::TestUIGameEditorMenu>());
  editor.RegisterMenu(services.Make<core::TestUIGameEditorMenu2>());
  editor.RegisterMenu(services.Make<core::CoreServerGameEditorMenu>());
  editor.RegisterMenu(services.Make<liveops::InAppGameEditorMenu>());
  editor.RegisterMenu(services.Make<core::PlayerInfoGameEditorMenu>());
}

}  // namespace ambervine::app
