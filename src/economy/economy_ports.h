#pragma once

#include <functional>
#include <string>

#include "engine/base/math.h"

namespace ambervine::economy {

// What other domains use of the economy. A port does nothing until its owner
// binds the real one.

class IUpdateQuestsService {
 public:
  virtual ~IUpdateQuestsService() = default;
  virtual void SetQuestStatisticValue(const std::string& /*statisticId*/, int /*value*/) {}
  virtual void RefreshQuestGroups() {}
  virtual void AddQuestStatisticValue(const std::string& /*statisticId*/, int /*amount*/) {}
  virtual void AddQuestStatisticValue(const std::string& /*statisticId*/, float /*value*/) {}
  virtual void AddQuestStatisticValue(const std::string& /*statisticId*/, double /*value*/) {}
};

/// A jar that collects money until the player empties it.
class ITipJarController {
 public:
  virtual ~ITipJarController() = default;
  virtual void Add(double /*amount*/) {}
};
class ITipJarSystem {
 public:
  virtual ~ITipJarSystem() = default;
  /// "ROOM" or "PARKING"; null when there is none.
  virtual ITipJarController* GetTipJar(const std::string& /*id*/) { return nullptr; }
};
class TipJarEffectsService {
 public:
  virtual ~TipJarEffectsService() = default;
  /// A coin flies to the room's jar; calls back when it is there.
  virtual void ShowTipEffect(Vector3 /*start*/, std::function<void()> onFinished) {
    if (onFinished) onFinished();
  }
};

class IGiveRecipeInvestigationsToOldUsersGameService {
 public:
  virtual ~IGiveRecipeInvestigationsToOldUsersGameService() = default;
  /// Answers whether it is done, and need not be asked again.
  virtual bool GiveInvestigations() { return false; }
};

}  // namespace ambervine::economy
