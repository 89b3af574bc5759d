#pragma once

#include <functional>
#include <optional>
#include <string>
#include <utility>

#include "app/application.h"
#include "economy/economy_ports.h"
#include "economy/missions/ordered_missions_system.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/objects/naming.h"
#include "engine/view/element_walk.h"
#include "production/converters/converter_zone_controller.h"
#include "production/garden/patch_zone.h"
#include "production/garden/plot_zone.h"
#include "tutorial/guide/tutorial_progress_service.h"
#include "tutorial/guide/txt_tutorial_controller.h"
#include "ui/player.h"
#include "world/camera/camera_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::app {

/// One start of the program, by a new player who knows nothing but what he is shown: he taps where
/// the hand taps, drags what it drags, and goes on when somebody has spoken.
class GuidedGame {
 public:
  explicit GuidedGame(const Path& folder = {}) : engine({.dataFolder = folder}) {
    engine.Services().Keep(tutorial::NewPlayers{.haveTutorials = true});
  }
  void Start() {
    application.Start();
    player.WaitUntil(
        [this] { return engine.scenes.IsLoaded("Game") && !engine.scenes.IsLoaded("Splash"); }, 30);
  }

  template <class T>
  T& Get() {
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  bool Knows(const std::string& lesson) {
    return Get<tutorial::ITutorialProgressService>().IsCompleted("NEW_TUT_" + lesson);
  }
  /// The id of what he learns right now, or nothing.
  std::string Lesson() {
    auto* tutorial = Get<tutorial::ITutorialsSystem>().ActiveTutorial();
    return tutorial ? tutorial->Id() : "";
  }
  /// Where a hand taps.
  std::optional<Vector2> HandsPlace() const {
    std::optional<Vector2> place = PlaceOf("ScreenPointer/ring");
    return place ? place : PlaceOf("WorldPointer/ring");
  }
  bool IsSeen(std::string_view path) const { return PlaceOf(path).has_value(); }
  /// Looks at the screen, and does what is asked of him. False: nothing is.
  bool Follow() {
    if (player.CanTap("SettingsMenu/close")) {
      player.Tap("SettingsMenu/close");  // the lesson waits for him
    } else if (player.CanTap("DialogBackgroundButton")) {
      player.Tap("DialogBackgroundButton");
    } else if (IsSeen("GifPopup/hint")) {
      player.Tap("GifPopup/shade");
    } else if (IsSeen("ScreenPointer/trail")) {
      return DragTool();
    } else if (auto place = HandsPlace()) {
      engine.input.Tap(*place);
      engine.RunFor(0.05);
    } else {
      return false;
    }
    return true;
  }
  void FulfilQuests() {
    for (const auto& quest : Get<economy::OrderedMissionsSystem>().CurrentQuests()) {
      for (const std::string& goal : quest->GetStaticModel().goal_parameter) {
        if (!quest->IsCompleted()) {
          Get<economy::IUpdateQuestsService>().AddQuestStatisticValue(goal, 1000);
        }
      }
    }
  }
  void ClaimQuests() {
    player.Tap("MainMenu/quests");
    engine.RunFor(1);
    while (player.CanTap("QuestsMenu/claim")) {
      player.Tap("QuestsMenu/claim");
      engine.RunFor(2);
    }
    player.Tap("QuestsMenu/close");
    engine.RunFor(1);
  }
  /// Between two lessons: what the next one waits for comes at once.
  void Hurry() {
    if (player.CanTap("WelcomeMenu/claim")) return player.Tap("WelcomeMenu/claim");
    if (!player.IsHome()) {
      if (!Get<ui::AmbervineUISystem>().MenusStack().empty()) player.PressBack();
      return;
    }
    auto& store = Get<zones::IZonesSystem>()
                      .FindFirst<production::ConverterZoneController>(
                          [](const auto& zone) { return zone.IsBuilt(); })
                      ->StorageSub->InputContainer->RawData;
    if (Knows("PRE_MISSIONS") && !Knows("MISSIONS")) {
      player.Tap("MainMenu/quests");
    } else if (!Knows("MISSIONS")) {
      FulfilQuests();
    } else if (!Knows("WAREHOUSE")) {
      if (store.GetItemAmount("RICE") > 1) store.SetAmount("RICE", 1, false);
    } else if (Knows(
                   "EMPLOYEE")) {  // he has quit before the next one: it comes in the list of staff
      player.Tap("MainMenu/staff");
      player.Tap("EmployeesMenu/hire");
      player.Tap("HireMenu/close");
      engine.RunFor(1);
    } else if (Knows("GARDEN_2")) {
      FulfilQuests();
      ClaimQuests();
    }
  }

  LogCapture log;
  Engine engine;
  Application application{engine};
  ui::Player player{engine};

 private:
  std::optional<Vector2> PlaceOf(std::string_view path) const {
    for (const SeenElement& seen : ElementWalk::Through(engine.scenes, engine.view.Size())) {
      if (seen.opacity > 0.9f && IsCalled(seen.element->Object(), path)) {
        return seen.OnScreen().Center();
      }
    }
    return std::nullopt;
  }
  /// Over the whole patch, as the hand has begun to show.
  bool DragTool() {
    const char* tool = player.CanTap("CropsMenu/seeds") ? "CropsMenu/seeds" : "CropsMenu/water";
    if (!player.CanTap(tool)) return false;  // the menu still moves, or he is done
    Vector2 at = player.PlaceOf(tool);
    engine.input.Press(at);
    engine.Frame();
    auto* patch = dynamic_cast<production::PatchZoneController*>(
        Get<zones::IZonesSystem>().Find("S01_PATCH_01"));
    for (auto* plot : patch->Plots()) {
      Vector2 from = at;
      Vector2 to = Get<world::CameraService>().Camera().WorldToScreen(
          plot->AmbervineView()->Object().Position());
      for (int i = 1; i <= 20; ++i) {
        at = from + (to - from) * (static_cast<float>(i) / 20);
        engine.input.MoveTo(at);
        engine.Frame();
      }
    }
    engine.input.Release();
    engine.Frame();
    return true;
  }
};

}  // namespace ambervine::app
