#pragma once

#include <string>
#include <vector>

#include "engine/base/date_time.h"
#include "engine/records/record.h"

namespace ambervine::kernel {

/// A pack that is bought with real money. A reward slot that is empty holds the resource "-".
struct InAppStaticModel {
  virtual ~InAppStaticModel() = default;
  std::string id;
  int pseudoprice = 0;
  std::string code;
  std::string sku;  // the store's product id
  std::string resource1;
  int amount1 = 0;
  std::string resource2;
  int amount2 = 0;
  std::string resource3;
  int amount3 = 0;
  std::string gacha;
  std::string event_name;
  bool show_in_shop = false;
  std::vector<std::string> fill_warehouses;  // resources whose warehouse the pack fills

  int GetResourcesCount() const;
  // By slot, from 0 to 2; other slots give no resource and 0.
  std::string GetResourceType(int index) const;
  int GetResourceAmount(int index) const;
  bool IsWarehouseFilled(const std::string& resourceId) const;
};
RECORD(InAppStaticModel);

/// A pack that is paid with a resource.
struct InGameStaticModel {
  virtual ~InGameStaticModel() = default;
  std::string id;
  std::string code;
  std::string resource;  // the price
  int amount = 0;
  std::string result_resource;
  int amount_result = 0;
  std::string gacha;
  std::string event_name;
};
RECORD(InGameStaticModel);

struct GachaSpinStaticModel {
  virtual ~GachaSpinStaticModel() = default;
  std::string id;
  bool active = false;
  bool show_timer = false;
  std::string store_location;
  bool store_highlighted = false;
  DateTime start_date, end_date;
  int free_every_minutes = 0;
  std::string gacha;
  std::string resource;  // the price of a spin that isn't free
  int amount = 0;
};
RECORD(GachaSpinStaticModel);

struct ChestStaticModel {
  std::string id;
  std::string gacha;
  int time_to_open = 0;  // seconds
  std::string icon;
  std::string name;
};
RECORD(ChestStaticModel);

struct ChestDynamicModel {
  std::string id;
  std::string templateId;
  std::string arena;
  bool isOpening = false;
  DateTime startOpenTime, finishOpenTime;
};
RECORD(ChestDynamicModel);

struct SaleDynamicModel {
  virtual ~SaleDynamicModel() = default;
  std::string id;
  std::string in_app;                // of an InAppStaticModel
  int start_time = 0, end_time = 0;  // Unix seconds
  std::string sale_description;
};
RECORD(SaleDynamicModel);

struct IncrementalSaleDynamicModel {
  std::string id;
  std::string prize;
  std::string type;
  int amount = 0;
  int limit = 0;
  std::string resource;
  int base_price = 0;
  int by_purchase_multiplier = 0;
  int times_purchased = 0;
  int end_time = 0;  // Unix seconds
};
RECORD(IncrementalSaleDynamicModel);

}  // namespace ambervine::kernel
