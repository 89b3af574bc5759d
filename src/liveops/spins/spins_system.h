#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/server/calls.h"

namespace ambervine::economy {
class AmbervineGachasSystem;
class ISessionsSystem;
}  // namespace ambervine::economy
namespace ambervine::kernel {
class GameStaticModel;
class ServerTimeController;
class UserModel;
struct GachaPrizesModel;
}  // namespace ambervine::kernel
namespace ambervine::shell {
struct AmbervineSpinGameStaticModel;
}

namespace ambervine::liveops {

class PurchaseNotes;

struct SpinPersistentData {
  std::string Id;
  float timeLeft = 0;
  int lastClaimedDay = -1;  // since the first session; -1: none
  int claimedAmount = 0;    // on that day
};
RECORD(SpinPersistentData);

/// A draw that the server offers, such as a chest of cards, and when it can be launched again.
class SpinController final {
 public:
  // When it can be launched again: after its time, at midnight, at once.
  static constexpr const char* kPeriodic = "periodic";
  static constexpr const char* kDaily = "daily";
  static constexpr const char* kAlwaysAvailable = "alwaysAvailable";

  explicit SpinController(std::shared_ptr<const shell::AmbervineSpinGameStaticModel> row);

  const shell::AmbervineSpinGameStaticModel& StaticModel() const { return *_static; }
  bool IsAvailable() const { return _data.timeLeft <= 0; }
  /// Seconds; 0 or less when it is available.
  float TimeLeftForAvailability() const { return _data.timeLeft; }
  int TimesClaimedToday() const { return _data.claimedAmount; }

  // Days count from the first session.
  void Tick(float deltaTime, int today);
  void Claim(int today, float secondsToNextDay);
  const SpinPersistentData& Save() const { return _data; }
  void Load(const SpinPersistentData& saved, int today);

 private:
  std::shared_ptr<const shell::AmbervineSpinGameStaticModel> _static;
  SpinPersistentData _data;
};

class ISpinsSystem {
 public:
  using OnSpinSuccess = std::function<void(const std::vector<kernel::GachaPrizesModel>&)>;

  /// How the notes of purchases call them.
  static constexpr const char* kPaidType = "Spin";

  virtual ~ISpinsSystem() = default;
  /// Null when there is none.
  virtual const SpinController* GetSpin(const std::string& /*spinId*/) const { return nullptr; }
  /// The server draws the prizes, and takes the price.
  virtual void ClaimSpin(const std::string& /*spinId*/, OnSpinSuccess /*onSuccess*/,
                         std::function<void()> onError) {
    onError();
  }
  /// The server has drawn prizes, at a time in Unix seconds. For answers that come late.
  virtual void OnLaunched(const std::string& /*spinId*/, int /*time*/,
                          const std::vector<kernel::GachaPrizesModel>& /*prizes*/) {}
};

class SpinsSystem final : public ISpinsSystem, public core::IGameService, public core::ISavePart {
 public:
  using OnSpinError = std::function<void(int errorCode)>;

  const SpinController* GetSpin(const std::string& spinId) const override;
  void ClaimSpin(const std::string& spinId, OnSpinSuccess onSuccess,
                 std::function<void()> onError) override;
  void OnLaunched(const std::string& spinId, int time,
                  const std::vector<kernel::GachaPrizesModel>& prizes) override;
  /// Asks the server, whatever the game says of the spin's availability.
  void LaunchSpin(const std::string& spinId, OnSpinSuccess onSuccess, OnSpinError onError);

  void Initialize() override;
  void Dispose() override { _spins.clear(); }
  void Tick(float deltaTime) override;
  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  /// Begins its wait.
  void Claim(const std::string& spinId, int time);

  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::UserModel> _user;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<economy::ISessionsSystem> _sessions;
  Inject<economy::AmbervineGachasSystem> _gachas;
  Inject<PurchaseNotes> _notes;
  kernel::Calls _calls;
  Table<std::string, SpinController> _spins;
  core::KeptRecords _kept;
};

struct SpinsInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
