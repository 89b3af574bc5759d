#pragma once

#include <string>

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

}  // namespace ambervine::economy
