#pragma once

#include <string>

#include "core/debug/debug_menus.h"
#include "engine/container/inject.h"

namespace ambervine {
class Container;
class Scenes;
}  // namespace ambervine

namespace ambervine::liveops {

/// The developers' way to buy whatever is sold. It is empty where a scene sells nothing.
class InAppGameEditorMenu final : public core::ScrolledEditorMenu {
 public:
  std::string name() const override { return "InApp"; }
  void Enable() override;

 private:
  void DrawContent() override;
  void DrawSkus(Container& services);
  void DrawInApps(Container& services);
  void DrawInGames(Container& services);

  Inject<Scenes> _scenes;
  bool _areSkusOpen = false, _areInAppsOpen = false, _areInGamesOpen = false;
};

}  // namespace ambervine::liveops
