#pragma once

#include <string>

#include "engine/base/table.h"
#include "shell/walk/unit_walk_model.h"

namespace ambervine {
class Preferences;
}

namespace ambervine::shell {

/// Walks that were found once, by the names of their ends. It lives in memory unless its owner
/// saves it.
class UnitWalkCache {
 public:
  /// Null when it is not known.
  const UnitWalkModel* GetFromCache(const std::string& from, const std::string& to) const;
  /// A walk that is known stays as it is.
  void AddToCache(const std::string& from, const std::string& to, const UnitWalkModel& resultModel);

  void Save(Preferences& preferences) const;
  /// Takes the place of what is held. Throws `JsonError`, and then has changed nothing.
  void Load(const Preferences& preferences);

 private:
  Table<std::string, UnitWalkModel> _cache;
};

}  // namespace ambervine::shell
