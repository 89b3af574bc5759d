/*
 * Reads constants of the game data by key, and makes ids at run time. The getters all go through
 * Find, which never fails: a missing key gives a shared neutral model, so its fields read as 0,
 * false or empty. The getters with an index pass the list on to At.
 */
#include "shell/globals/globals_system.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/records/fields.h"
#include "kernel/data/game_table.h"
#include "kernel/time/server_time_controller.h"

namespace ambervine::shell {

GAME_TABLE(GlobalStaticModel, globals)

RECORD_FIELDS(GlobalStaticModel, id, boolValue, floatValue, intValue, stringValue, boolValues,
              floatValues, intValues, stringValues)

namespace {

// Of three values, index 5 gives the third and -1 the first; an empty list gives T{}, as there is
// nothing to clamp to.
template <class T>
T At(const std::vector<T>& values, int index) {
  if (values.empty()) return T{};
  return values[std::clamp(index, 0, static_cast<int>(values.size()) - 1)];
}

}  // namespace

bool GlobalsSystem::HasKey(const std::string& id) const {
  return _globals->Get(id) != nullptr;
}

const GlobalStaticModel& GlobalsSystem::Find(const std::string& id) const {
  // Static, because a reference to it is returned.
  static const GlobalStaticModel neutral;
  if (const GlobalStaticModel* global = _globals->Get(id)) return *global;
  Log::Error("#GLOBALS# could not find global with id = " + id);
  return neutral;
}

int GlobalsSystem::GetInt(const std::string& id) const {
  return Find(id).intValue;
}
// A missing key is logged here as well, so the default doesn't make a constant optional.
int GlobalsSystem::GetInt(const std::string& id, int defaultValue) const {
  if (HasKey(id)) return GetInt(id);
  Log::Error("#GLOBALS# could not find key = " + id +
             ", returning defaultValue = " + std::to_string(defaultValue));
  return defaultValue;
}
float GlobalsSystem::GetFloat(const std::string& id) const {
  return Find(id).floatValue;
}
std::string GlobalsSystem::GetString(const std::string& id) const {
  return Find(id).stringValue;
}
bool GlobalsSystem::GetBool(const std::string& id) const {
  return Find(id).boolValue;
}
bool GlobalsSystem::GetBool(const std::string& id, int index) const {
  return At(Find(id).boolValues, index);
}
int GlobalsSystem::GetIntFromList(const std::string& id, int index) const {
  return At(Find(id).intValues, index);
}
float GlobalsSystem::GetFloat(const std::string& id, int index) const {
  return At(Find(id).floatValues, index);
}
std::string GlobalsSystem::GetString(const std::string& id, int index) const {
  return At(Find(id).stringValues, index);
}

// The counter tells apart ids of the same timestamp; the timestamp does so between runs, as the
// counter begins at 0 each time. Without a prefix, "car_3_86400" would be "3_86400".
std::string DynamicIdsSystem::GenerateId(const std::string& prefix) {
  std::string id =
      std::to_string(_counter++) + "_" + std::to_string(_serverTime->GetServerTimestamp());
  return prefix.empty() ? id : prefix + "_" + id;
}

}  // namespace ambervine::shell
