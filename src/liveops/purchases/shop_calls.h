/*
 * Describes the requests to the server for packs, sales and spins. A constructor names the
 * command, the methods add parameters to the request, and the fields that shop_calls.cpp lists for
 * the record take what comes back. Calls with a common reply share a base, which also holds what
 * is done with it.
 */
#pragma once

#include <string>
#include <vector>

#include "kernel/data/data_warehouse.h"
#include "kernel/data/game_static_model.h"
#include "kernel/data/records/gacha_prizes_model.h"
#include "kernel/user/player_call.h"

namespace ambervine::liveops {

struct CallInApp : kernel::PlayerCall {
  CallInApp() { command = "Buy/InApp"; }
  std::vector<kernel::GachaPrizesModel> prizes;

  void inApp(const std::string& storeProductId) { AddParameter("inApp", storeProductId); }
  /// The price as the store writes it.
  void QuantityStrign(const std::string& price) { AddParameter("quantityStrign", price); }
  /// The price as a number, written as text.
  void Quantity(const std::string& price) { AddParameter("quantity", price); }
  void CurrencyCode(const std::string& code) { AddParameter("currencyCode", code); }
  void PackName(const std::string& name) { AddParameter("packName", name); }
  void Idfa(const std::string& advertisingId) { AddParameter("idfa", advertisingId); }
  void Price(float price) { AddParameter("price", price); }
};
RECORD(CallInApp);

struct CallPurchaseSale : CallInApp {
  // The base constructor has already set "Buy/InApp" and this replaces it, so a sale takes the
  // same parameters as a plain pack but goes to another command.
  CallPurchaseSale() { command = "Sales/Purchase"; }
  bool noSales = false;
  void saleId(const std::string& id) { AddParameter("saleId", id); }
};
RECORD(CallPurchaseSale);

struct CallRefreshSales : kernel::PlayerCall {
  CallRefreshSales() { command = "Sales/Refresh"; }
  bool noSales = false;
};
RECORD(CallRefreshSales);

struct CallInGame : kernel::CallSessionBinded {
  CallInGame() { command = "Buy/InGame"; }
  // This model and the next are injected, yet listed as record fields beside the prizes, so they
  // aren't copies that belong to the call.
  Inject<kernel::UserModel> player;
  Inject<kernel::GameDynamicModel> dynamicData;
  std::vector<kernel::GachaPrizesModel> prizes;
  void inGame(const std::string& packId) { AddParameter("inGame", packId); }
};
RECORD(CallInGame);

/// When the server says that there are no such sales any more, they go from the player's data.
struct IncrementalSalesCall : kernel::PlayerCall {
  // Stays false unless it is set, and then the sales are kept.
  bool noIncrementalSales = false;

 protected:
  void OnTerminatedOk() override;

 private:
  // Optional, so the call also works where no such warehouse is bound; OnTerminatedOk checks
  // before using it.
  Inject<kernel::IWarehouse<kernel::IncrementalSaleDynamicModel>> _incrementalSalesWarehouse{
      Need::Optional};
};
RECORD(IncrementalSalesCall);

struct CallPurchaseIncrementalSale : IncrementalSalesCall {
  CallPurchaseIncrementalSale() { command = "IncrementalSales/Purchase"; }
  Table<std::string, std::string> characters_created;
  Table<std::string, std::string> items_created;
  void incrementalSaleId(const std::string& id) { AddParameter("incrementalSaleId", id); }
};
RECORD(CallPurchaseIncrementalSale);

// Adds only its command; clearing the sales is inherited.
struct CallRefreshIncrementalSales : IncrementalSalesCall {
  CallRefreshIncrementalSales() { command = "IncrementalSales/Refresh"; }
};
RECORD(CallRefreshIncrementalSales);

/// Publishes the prizes before its call-back runs.
struct CallSpinLaunch : kernel::SessionCall {
  CallSpinLaunch() { command = "/Spin/Launch"; }
  Inject<kernel::GameDynamicModel> dynamicData;
  Inject<kernel::GameStaticModel> gameData;
  Inject<kernel::UserModel> player;
  std::vector<kernel::GachaPrizesModel> prizes;

  void spin(const std::string& id) { AddParameter("spin", id); }
  void variant(const std::string& value) { AddParameter("variant", value); }

 protected:
  // An override has to end with the base's version, as that one runs the call-back.
  void OnTerminatedOk() override;
};
RECORD(CallSpinLaunch);

}  // namespace ambervine::liveops
