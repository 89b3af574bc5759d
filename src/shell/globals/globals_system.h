#pragma once

#include <string>
#include <vector>

#include "engine/container/container.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/data/record_table.h"

namespace ambervine::kernel {
class ServerTimeController;
}

namespace ambervine::shell {

/// A constant of the game data. Each getter reads only its own field.
struct GlobalStaticModel {
  std::string id;
  bool boolValue = false;
  float floatValue = 0;
  int intValue = 0;
  std::string stringValue;
  std::vector<bool> boolValues;
  std::vector<float> floatValues;
  std::vector<int> intValues;
  std::vector<std::string> stringValues;
};
RECORD(GlobalStaticModel);

/// The constants of the game data by key. A missing one is logged and reads as a neutral value. Of
/// a list, an index beyond its ends gives the element there.
class GlobalsSystem {
 public:
  bool HasKey(const std::string& id) const;
  int GetInt(const std::string& id) const;
  int GetInt(const std::string& id, int defaultValue) const;
  float GetFloat(const std::string& id) const;
  std::string GetString(const std::string& id) const;
  bool GetBool(const std::string& id) const;
  bool GetBool(const std::string& id, int index) const;
  int GetIntFromList(const std::string& id, int index) const;
  float GetFloat(const std::string& id, int index) const;
  std::string GetString(const std::string& id, int index) const;

 private:
  const GlobalStaticModel& Find(const std::string& id) const;
  Inject<kernel::GameTable<GlobalStaticModel>> _globals{"globals"};
};

/// Ids for what is made while the game runs: "car_3_86400".
class DynamicIdsSystem {
 public:
  std::string GenerateId(const std::string& prefix);

 private:
  Inject<kernel::ServerTimeController> _serverTime;
  int _counter = 0;
};

struct GlobalsInstaller {
  void InstallBindings(Container& container) const {
    container.Single<GlobalsSystem>();
    container.Single<DynamicIdsSystem>();
  }
};

}  // namespace ambervine::shell
