#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine {
class Scenes;
}
namespace ambervine::liveops {
class IVideosSystem;
}  // namespace ambervine::liveops
namespace ambervine::shell {
class IGameRoot;
class GameSounds;
}  // namespace ambervine::shell

namespace ambervine::economy {

class ICurrencyService;
class IUpdateQuestsService;
class TipJarView;

constexpr const char* ROOM_TIP_ID = "ROOM";  // where all tips go
constexpr const char* PARKING_TIP_ID = "PARKING";

/// Money that guests have left, until the player collects it.
class ITipJarController {
 public:
  virtual ~ITipJarController() = default;
  /// None, with an error in the log, where the city has no such jar.
  virtual Ref<TipJarView> View() = 0;
  virtual double Amount() const = 0;
  /// With what is on its way.
  virtual double Owned() const = 0;
  bool HasToCollect() const { return Amount() > 0; }
  virtual void Add(double amount) = 0;
  /// Money is on its way here: the save has it already.
  virtual void Expect(double amount) = 0;
  /// What was expected is here.
  virtual void Land(double amount) = 0;
  virtual void Collect() = 0;
  /// Empties it without a word.
  virtual void Reset() = 0;
  virtual void LoadAmount(double amount) = 0;
};

class ITipJarSystem {
 public:
  virtual ~ITipJarSystem() = default;
  virtual std::vector<std::string> TipJarIds() const = 0;
  /// Null, with an error in the log, for an unknown id.
  virtual ITipJarController* GetTipJar(const std::string& id) const = 0;
};

class TipJarController final : public ITipJarController {
 public:
  explicit TipJarController(std::string viewId) : _viewId(std::move(viewId)) {}
  Ref<TipJarView> View() override;
  double Amount() const override { return _amount; }
  double Owned() const override { return _amount + _expected; }
  void Add(double amount) override;
  void Expect(double amount) override;
  void Land(double amount) override;
  void Collect() override;
  void Reset() override { _amount = _expected = 0; }
  void LoadAmount(double amount) override;

 private:
  void OnTipJarCollected(double amount);

  std::string _viewId;
  double _amount = 0;
  double _expected = 0;
  int _coinsInFlight = 0;
  Ref<TipJarView> _view;
  Inject<Scenes> _scenes;
  Inject<ICurrencyService> _currencies;
  Inject<IUpdateQuestsService> _quests;
  Inject<liveops::IVideosSystem> _videos;
  Inject<shell::IGameRoot> _game;
  Inject<shell::GameSounds> _sounds{Need::Optional};
};

struct TipJarSaveModel {
  double RegularAmount = 0;
  double ParkingAmount = 0;
};
RECORD(TipJarSaveModel);

class TipJarSystem final : public core::IGameService, public core::ISavePart, public ITipJarSystem {
 public:
  void Initialize() override;
  void Dispose() override { _tipJars.clear(); }
  std::vector<std::string> TipJarIds() const override;
  ITipJarController* GetTipJar(const std::string& id) const override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  Factory<TipJarController> _factory;
  Table<std::string, std::unique_ptr<TipJarController>> _tipJars;
};

}  // namespace ambervine::economy
