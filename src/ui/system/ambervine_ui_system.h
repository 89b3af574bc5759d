#pragma once

#include <functional>
#include <string>
#include <type_traits>
#include <vector>

#include "core/game/game_service.h"
#include "engine/objects/scene.h"
#include "shell/screens/ui_ports.h"
#include "ui/effects/particle_receivers.h"
#include "ui/menus/ui_system.h"
#include "ui/system/ambervine_menu_controller.h"
#include "ui/system/zone_screen.h"

namespace ambervine {
class Texts;
class View;
}  // namespace ambervine

namespace ambervine::core {
class ISoundService;
}

namespace ambervine::liveops {
class IVideosSystem;
}

namespace ambervine::shell {
class IGameRoot;
}

namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::world {
class CameraService;
}

namespace ambervine::ui {

class AmbervineHeader;
class AmbervineMainMenu;
class DialogPopup;
class KeySteps;
class NotificationsService;
class TwoButtonsGenericPopupController;
class UIEventsListener;

/// The screens of the game, with the main menu and the header over them.
class AmbervineUISystem final : public UISystem,
                                public core::IGameService,
                                public IUIMainMenuService {
 public:
  static AmbervineUISystem& AddTo(Scene& scene);

  /// Adds a screen, on an object of this name, and its controller, which others then reach by
  /// `Inject`. The controller is offered under further types, too; that of a zone's screen also by
  /// the name.
  template <class Controller, class... As>
  void AddMenu(const std::string& objectName) {
    Scene& scene = Object().GetScene();
    scene.Services().Instance(AddScreen<typename Controller::Menu>(scene, objectName));
    scene.Services().template Single<Controller, Controller, As...>();
    if constexpr (std::is_base_of_v<IZoneScreen, Controller>) {
      scene.Services().template Role<Controller, IZoneScreen>(objectName);
    }
    _makers.push_back([](Container& services) -> AmbervineMenuControllerBase& {
      return services.Get<Controller>();
    });
  }

  AmbervineMainMenu* MainMenu() const;
  AmbervineHeader* Header() const { return _header.Get(); }
  /// Tells every open screen that implements the interface, and its controller; the top one first.
  template <class T, class... Params, class... Args>
  void TellOpen(void (T::*operation)(Params...), const Args&... args) {
    auto open = MenusStack();  // they may open and close others
    for (auto menu = open.rbegin(); menu != open.rend(); ++menu) Tell(*menu, operation, args...);
  }
  /// The same, but only the top one.
  template <class T, class... Params, class... Args>
  void TellTop(void (T::*operation)(Params...), const Args&... args) {
    Tell(Ref<Menu>(TopMostMenu()), operation, args...);
  }
  /// Where such a gain flies to: a part of the top menu, or none.
  Ref<IParticlesReceiverWidget> TryGetParticlesReceiverWidget(eParticleEffectType type) const;
  /// By the attribute's id; with a family, also the others of that.
  std::vector<Ref<IParticlesAttributeReceiverWidget>> TryGetParticlesAttributeReceiverWidgets(
      const std::string& id, const std::string& family) const;
  /// Hides those that lie below a menu that stands alone.
  void RefreshCoveredMenus() const;
  /// Completes when the top menu has gone.
  Routine HideTopMostMenuAsync();

  // What the world asks for.
  void Initialize() override { UISystem::Initialize(); }
  void Tick(float deltaTime) override { UISystem::Tick(deltaTime); }
  void Dispose() override { UISystem::Dispose(); }
  void RefreshHeader() override;
  void ShowHeader() override;
  void ShowMainMenu() override { UISystem::ShowMainMenu(); }

 protected:
  void InitializeInternal() override;
  void DisposeInternal() override;
  void TickInternal(float deltaTime) override;
  void OnMenuShowStarted(Menu& menu) override;
  void OnMenuShowFinished(Menu& menu) override;
  void OnMenuHideStarted(Menu& menu) override;
  void OnMenuHideFinished(Menu& menu) override;
  void ShowCloseGamePopup() override;

 private:
  void Play(const std::string& sound);
  void RefreshHeaderVisibility(const AmbervineMenu& menu);
  /// Whether a guide lets the player touch only what is elsewhere.
  bool IsInTheWay(const AmbervineMenu& menu) const;
  /// Greys the buttons and tools that nobody can press now: a lesson doesn't let him, or whoever
  /// speaks takes all taps.
  void ShowWhatCanBePressed();
  AmbervineMenuControllerBase* ControllerOf(const Menu& menu) const;
  template <class T, class... Params, class... Args>
  void Tell(Ref<Menu> menu, void (T::*operation)(Params...), const Args&... args) {
    if (!menu) return;
    auto* controller = dynamic_cast<T*>(ControllerOf(*menu));
    if (auto* screen = dynamic_cast<T*>(menu.Get())) (screen->*operation)(args...);
    if (controller) (controller->*operation)(args...);
  }

  Ref<AmbervineHeader> _header;
  std::vector<Ref<Widget>> _greyed;
  std::vector<std::function<AmbervineMenuControllerBase&(Container&)>> _makers;
  std::vector<AmbervineMenuControllerBase*> _controllers;
  Inject<FilteredInputModule> _touches;
  Inject<DialogPopup> _dialog{Need::Optional};
  Inject<KeySteps> _keys{Need::Optional};
  Inject<UIEventsListener> _events;
  Inject<ISalariesUIService> _salaries;
  Inject<liveops::IVideosSystem> _videos;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Inject<TwoButtonsGenericPopupController> _question;
  Inject<shell::IGameRoot> _game;
  Inject<NotificationsService> _notices;
  Inject<core::ISoundService> _sounds;
  Inject<Texts> _texts;
  Inject<View> _view;
  Inject<Scenes> _scenes;
  Inject<world::CameraService> _camera{Need::Optional};
  bool _isInitialized = false;
};

}  // namespace ambervine::ui
