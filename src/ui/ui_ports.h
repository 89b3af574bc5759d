#pragma once

#include "core/game/game_service.h"
#include "engine/records/value.h"

namespace ambervine::ui {

// What the world root and the save document use of the interface. A port does nothing until its
// owner binds the real one.

struct IUIGameService : core::IGameService {};
struct IResourceEffectsGameService : core::IGameService {};
struct INewsGameService : core::IGameService {};

class INewsPersistenceService {
 public:
  virtual ~INewsPersistenceService() = default;
  virtual Value GenerateSaveModel() const { return {}; }
  virtual void LoadSaveModel(const Value&) {}
};

/// The main menu with its header.
class IUIMainMenuService {
 public:
  virtual ~IUIMainMenuService() = default;
  virtual void RefreshHeader() {}
  virtual void ShowHeader() {}
  virtual void ShowMainMenu() {}
};

}  // namespace ambervine::ui
