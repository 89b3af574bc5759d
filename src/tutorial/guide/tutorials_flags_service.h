/*
 * Keeps the flags of scripts in memory, as a set, until they are cleared or the service is
 * disposed of. While tutorials are disabled, flags can be neither set nor seen.
 */
#pragma once

#include <set>
#include <string>

#include "engine/container/inject.h"
#include "tutorial/guide/tutorials_system.h"

namespace ambervine::tutorial {

/// They aren't saved: a script that begins anew sets them again.
class TutorialsFlagsService final : public ITutorialsFlagsService {
 public:
  void Dispose() override { _flags.clear(); }
  bool HasFlag(const std::string& flag) const override {
    return !_settings->AreTutorialsDisabled() && _flags.contains(flag);
  }
  void SetFlag(const std::string& flag) override {
    if (!_settings->AreTutorialsDisabled()) _flags.insert(flag);
  }
  // Works even while tutorials are disabled; clearing an absent flag does nothing.
  void ClearFlag(const std::string& flag) override { _flags.erase(flag); }

 private:
  Inject<ITutorialSettingsRepository> _settings;
  std::set<std::string> _flags;
};

}  // namespace ambervine::tutorial
