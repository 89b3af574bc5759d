#pragma once

#include <chrono>
#include <optional>

#include "app/application.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "engine/storage/files.h"
#include "kernel/bus/events.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/core_server_settings.h"
#include "server/test_server.h"
#include "shell/game/game_root.h"
#include "ui/player.h"
#include "world/city/city_system.h"

namespace ambervine::app {

/// Adds to what the server says of the player when he logs in.
class ToldAtLogin final : public Component {
 public:
  explicit ToldAtLogin(std::string dynamicData) : _told(std::move(dynamicData)) {}
  void OnInject() override {
    _login = _messageBus->Subscribe<kernel::LoginOkEvent>(
        [this](const auto&) { FillFromJson(_told, *_data); });
  }

 private:
  std::string _told;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<kernel::GameDynamicModel> _data;
  Subscription _login;
};

/// From now on the program's requests go through a door at which they fail as a test wants.
inline void PutDoor(Engine& engine, std::optional<server::FaultyDoor>& door) {
  auto& settings = engine.Services().Get<kernel::CoreServerSettings>();
  std::string& address = settings.serverList[settings.CurrentServer()];
  address = door.emplace(address).Address();
}

/// One start of the program, some hours after the first. Without `Quit` before its end it was
/// killed.
struct Start {
  Start(const Path& folder, double hours, const Path& content = FindContentFolder())
      : Start(folder, hours, content, false, false) {}
  static Start WithDoor(const Path& folder, double hours,
                        const Path& content = FindContentFolder()) {
    return Start(folder, hours, content, true, false);
  }
  static Start WithPracticeStore(const Path& folder, double hours) {
    return Start(folder, hours, FindContentFolder(), false, true);
  }
  void Wait(double hours) {
    engine.wallClock.Shift(std::chrono::seconds(static_cast<int>(hours * 3600)));
  }
  template <class T>
  T& Get() {
    return engine.scenes.Find("Game")->Services().Get<T>();
  }
  double Money() { return Get<economy::ICurrencyService>().MoneyController().GetAmount(); }
  void WaitUntilHome() {
    player.WaitUntil([this] { return player.IsHome() && Get<shell::IGameRoot>().IsPlaying(); }, 30);
  }
  /// Comes home and takes what the restaurant has earned meanwhile; answers whether it has.
  bool Arrive() {
    bool hasEarned = false;
    player.WaitUntil(
        [&] {
          if (player.CanTap("WelcomeMenu/claim")) {
            player.Tap("WelcomeMenu/claim");
            hasEarned = true;
          }
          return player.IsHome() && !engine.scenes.IsLoaded("Splash") &&
                 Get<shell::IGameRoot>().IsPlaying();
        },
        60);
    return hasEarned;
  }
  std::string City() { return Get<world::CitySystem>().CurrentLoadedCity()->staticModel.id; }

  LogCapture log;
  Engine engine;
  Application application;
  ui::Player player{engine};
  std::optional<server::FaultyDoor> door;

 private:
  Start(const Path& folder, double hours, const Path& content, bool hasDoor, bool hasPracticeStore)
      : engine({.dataFolder = folder, .contentFolder = content}),
        application(engine, hasPracticeStore) {
    Wait(hours);
    if (hasDoor) PutDoor(engine, door);
    application.Start();
  }
};

/// The save of a game that was really played. In that of 113 minutes a research is under way, and
/// quests are due.
inline Value PlayedSave(const std::string& name = "vantry-113-minutes") {
  return FromJson<Value>(
      *ReadFile(FindContentFolder().parent_path() / "tests/app/saves" / (name + ".json")));
}
inline void PutSave(const Path& folder, const Value& document) {
  WriteFile(folder / "Save/LocalSave.json", ToJson(document));
}

}  // namespace ambervine::app
