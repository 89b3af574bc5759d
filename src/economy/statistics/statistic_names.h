#pragma once

#include <string>

namespace ambervine::economy {

/// The statistic that holds the level of a zone, an improvement or a research, for quests.
std::string LevelStatistic(const std::string& id);

}  // namespace ambervine::economy
