/*
 * Keeps walks in one table under a key made of both end names, and stores that table as JSON text
 * in the preferences.
 */
#include "shell/walk/unit_walk_cache.h"

#include "engine/records/json.h"
#include "engine/storage/preferences.h"

namespace ambervine::shell {

namespace {

constexpr const char* kPreferencesKey = "cache";

// The order counts: "a" to "b" is "a-b", and the way back has an entry of its own, "b-a".
std::string BuildName(const std::string& from, const std::string& to) {
  return from + "-" + to;
}

}  // namespace

const UnitWalkModel* UnitWalkCache::GetFromCache(const std::string& from,
                                                 const std::string& to) const {
  return _cache.Find(BuildName(from, to));
}

void UnitWalkCache::AddToCache(const std::string& from, const std::string& to,
                               const UnitWalkModel& resultModel) {
  std::string name = BuildName(from, to);
  if (!_cache.contains(name)) _cache[name] = resultModel;
}

void UnitWalkCache::Save(Preferences& preferences) const {
  preferences.SetText(kPreferencesKey, ToJson(_cache));
}

void UnitWalkCache::Load(const Preferences& preferences) {
  std::string text = preferences.GetText(kPreferencesKey);
  // The text is parsed in full before the assignment, so an exception leaves the old table in
  // place. With nothing stored the table becomes empty.
  _cache = text.empty() ? decltype(_cache)() : FromJson<decltype(_cache)>(text);
}

}  // namespace ambervine::shell
