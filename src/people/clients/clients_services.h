#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/container/inject.h"
#include "kernel/data/game_table.h"

namespace ambervine {
class Random;
class Scenes;
}  // namespace ambervine
namespace ambervine::core {
class ISoundService;
}
namespace ambervine::economy {
class ICurrencyService;
class ITipJarSystem;
class IUpdateQuestsService;
class TipJarEffectsService;
}  // namespace ambervine::economy
namespace ambervine::liveops {
class RotatingEventsUseCases;
}
namespace ambervine::production {
class IConvertersService;
class IProductsService;
}  // namespace ambervine::production
namespace ambervine::shell {
class GlobalsSystem;
class IBonusesSystem;
}  // namespace ambervine::shell
namespace ambervine::ui {
class IUIOrdersEventsListener;
}
namespace ambervine::world {
class CitySystem;
}

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::people {

class ClientController;
class ClientOrder;
class IEmployeesSystem;
class IOrdersSystem;
class WaiterSystem;
struct PatienceParametersGameStaticModel;
struct SatisfactionEventGameStaticModel;

/// How fast clients come and go.
class ClientsDataProvider {
 public:
  static constexpr const char* SPAWN_POINT_NAME = "ClientSpawnPoint";
  Vector3 SpawnPoint() const;
  float GetClientsMovementSpeed() const;
  float ClientsPerMinute() const;
  float ClientSpawnInterval() const { return 60 / ClientsPerMinute(); }  // seconds
  float GetConsumeOrderBaseTime() const;                                 // seconds

 private:
  Inject<Scenes> _scenes;
  Inject<shell::GlobalsSystem> _globals;
  Inject<shell::IBonusesSystem> _bonuses;
  mutable std::optional<Vector3> _spawnPoint;  // of the loaded city
};

/// What the table, the kitchen and the staff do for a client's patience and money.
class ClientsBonusesService {
 public:
  float GetTipAmountMultiplier(const ClientController& client) const;
  float GetPayMultiplier(const ClientController& client) const;
  /// The same for any guest: the average of the tables that stand here.
  float GetUsualPayMultiplier() const;
  float GetPatienceBonus(const ClientController& client) const;
  float GetAttendingEmployeesPatienceBonus(const ClientController& client) const;

 private:
  /// Without a type: of all who serve him.
  float SumTraits(const ClientController& client, const char* effectId,
                  const char* employeeType = nullptr) const;
  /// What the dining room has for all its tables.
  static float GetRoomBonus(const ClientController& client, const char* attributeId);
  /// Of the stations that make what he ordered, each line for itself.
  float SumConverterAttributes(const ClientController& client, const char* attributeId) const;

  Inject<IEmployeesSystem> _employees;
  Inject<production::IConvertersService> _converters;
  Inject<zones::IZonesSystem> _zones;
};

/// Orders, pays and tips.
class ClientsOrderService {
 public:
  static constexpr const char* ROOM_TIP_JAR_ID = "ROOM";

  std::optional<ClientOrder> CreateOrder(ClientController& client);
  void Pay(ClientController& client, const ClientOrder& order);
  /// Nothing when there isn't enough money.
  void Refund(ClientController& client, const ClientOrder& products);
  double CalculateTip(const ClientController& client, const ClientOrder& order) const;
  /// It flies to the jar, and isn't lost when the game ends meanwhile.
  void PromiseTip(double amount);
  void LeaveTip(double amount);
  void CompleteOrder(const ClientController& client);

 private:
  Inject<IOrdersSystem> _orders;
  Inject<production::IProductsService> _products;
  Inject<economy::ICurrencyService> _currencies;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<economy::ITipJarSystem> _tipJars;
  Inject<shell::GlobalsSystem> _globals;
  Inject<ClientsBonusesService> _bonuses;
};

/// Tells others of what clients do.
class ClientsEventsEmitter {
 public:
  void OnClientHasMadeOrder(ClientController& client);
  void OnClientSitDown(ClientController& client);
  void OnClientServedOnTable(ClientController& client);
  /// A happy one may leave a tip.
  void OnClientConsumedProducts(ClientController& client);
  void OnClientOrderCanceled(ClientController& client);
  void OnClientAttendedInHall(ClientController& client);

 private:
  bool WantsToTip(const ClientController& client) const;
  void PlaySound(const char* clipName);

  Inject<economy::IUpdateQuestsService> _quests;
  Inject<economy::TipJarEffectsService> _tipEffects;
  Inject<liveops::RotatingEventsUseCases> _rotatingEvents;
  Inject<production::IProductsService> _products;
  Inject<ui::IUIOrdersEventsListener> _screens;
  Inject<WaiterSystem> _waiters;
  Inject<ClientsOrderService> _orderService;
  Inject<core::ISoundService> _sounds{Need::Optional};
  Inject<Random> _random;
};

/// How patient the clients of each city are.
class PatienceService {
 public:
  /// Null only without any in the game data.
  const PatienceParametersGameStaticModel* GetParametersForCurrentCity() const;
  /// What pleases or annoys clients; null for an unknown one.
  const SatisfactionEventGameStaticModel* GetEvent(const std::string& id) const;

 private:
  Inject<kernel::GameTable<PatienceParametersGameStaticModel>> _parameters{"patienceParameters"};
  Inject<kernel::GameTable<SatisfactionEventGameStaticModel>> _events{"patienceEvents"};
  Inject<world::CitySystem> _cities;
};

}  // namespace ambervine::people
