#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/base/ref.h"
#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "kernel/server/calls.h"
#include "liveops/purchases/in_app_system.h"
#include "liveops/purchases/paid_with_gems.h"

namespace ambervine {
class Clock;
}
namespace ambervine::core {
class IAnalyticsProvider;
}
namespace ambervine::economy {
class GemsController;
class ICurrencyService;
}  // namespace ambervine::economy
namespace ambervine::kernel {
class GameStaticModel;
struct InAppStaticModel;
}  // namespace ambervine::kernel
namespace ambervine::people {
class IManagersSystem;
}
namespace ambervine::shell {
class IGameRoot;
struct AmbervineInAppStaticModel;
}  // namespace ambervine::shell

namespace ambervine::liveops {

class ISpinsSystem;
class InGameSystem;
class PurchaseNotes;
struct PurchaseNote;

/// A pack of the game data, and the screen that offers it.
struct InAppData {
  std::string id;
  std::string context;
};
struct InGameData {
  std::string id;
  std::string context;
};

/// The one door through which the game spends gems and buys packs. The player waits while the
/// server works. Actions may be missing.
class IPurchaseService {
 public:
  using Action = std::function<void()>;

  virtual ~IPurchaseService() = default;
  /// The type and the id say what for. Nothing runs when there are too few or the server refuses.
  virtual void TryToSpendGems(int /*amount*/, const std::string& /*type*/,
                              const std::string& /*id*/, Action /*onSuccess*/) {}
  /// For real money.
  virtual void PurchaseInApp(const InAppData&, Action /*onSuccess*/, Action /*onError*/,
                             Action /*onCancel*/) {}
  /// For a resource of the game.
  virtual void PurchaseInGame(const InGameData&, Action /*onSuccess*/, Action /*onError*/,
                              Action /*onCancel*/) {}
  virtual void LaunchSpin(const std::string& /*spinId*/, Action /*onSuccess*/, Action /*onError*/) {
  }
  /// What the player has paid for, and the server has agreed to: managers, research tokens, cards.
  virtual void GivePack(const kernel::InAppStaticModel&, const Prizes& /*cards*/) {}
};

/// What the player sees of purchases. Until the screens bind theirs, he waits for nothing.
class IPurchaseScreens {
 public:
  using Action = std::function<void()>;

  virtual ~IPurchaseScreens() = default;
  virtual void ShowWaiting(Action onShown) { onShown(); }
  virtual void HideWaiting(Action onHidden) { onHidden(); }
  virtual void ShowNotEnoughGems() {}
  virtual void ShowConnectionError(int /*errorCode*/) {}
  /// What a pack or a spin has brought.
  virtual void OpenChest(const Prizes&, const std::string& /*sourceId*/) {}
};

class PurchaseService final : public Referable,
                              public IPurchaseService,
                              public IPaidWithGems,
                              public Tickable {
 public:
  void TryToSpendGems(int amount, const std::string& type, const std::string& id,
                      Action onSuccess) override;
  void PurchaseInApp(const InAppData& data, Action onSuccess, Action onError,
                     Action onCancel) override;
  void PurchaseInGame(const InGameData& data, Action onSuccess, Action onError,
                      Action onCancel) override;
  void LaunchSpin(const std::string& spinId, Action onSuccess, Action onError) override;
  void GivePack(const kernel::InAppStaticModel& paid, const Prizes& cards) override;
  /// What the game itself gives of a pack for a resource; the rest comes from the server.
  void GivePaid(const std::string& packId) override;
  /// Looks for what was paid for and not received, before the program last ended or since.
  void Tick() override;

 private:
  /// Runs the work once the player sees that he has to wait, unless the game has ended by then.
  void Wait(Action work);
  void EndWaiting(Action then);
  /// Saves at once: what was paid for isn't lost while the player still sees the last of it.
  void SaveAndEndWaiting(Action then);
  void SendSpendGems(int amount, const std::string& type, const std::string& id, Action onSuccess);
  void AskForLostAnswer();
  void GiveNoted(const PurchaseNote& note, const Prizes& prizes);
  void Give(const shell::AmbervineInAppStaticModel& pack);
  void GiveResearchTokens(int amount);

  Inject<IPurchaseScreens> _screens;
  Inject<InAppSystem> _inApps;
  Inject<InGameSystem> _inGames;
  Inject<ISpinsSystem> _spins;
  Inject<kernel::GameStaticModel> _gameData;
  kernel::Calls _calls;
  Inject<economy::GemsController> _gems;
  Inject<economy::ICurrencyService> _currencies;
  Inject<core::IAnalyticsProvider> _analytics;
  Inject<people::IManagersSystem> _managers;
  Inject<shell::IGameRoot> _game;
  Inject<Container> _container;
  Inject<Clock> _clock;
  Inject<PurchaseNotes> _notes;
  double _nextQuestion = 0;  // real time
};

struct PurchaseInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::liveops
