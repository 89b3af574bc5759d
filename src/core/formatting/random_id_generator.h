#pragma once

#include <string>

#include "engine/base/date_time.h"
#include "engine/base/random.h"

namespace ambervine::core {

/// Ids for what the player makes: "ID", the Unix time, "-" and a random number.
struct RandomIdGenerator {
  static std::string GenerateNewId(DateTime now, Random& random) {
    return "ID" + std::to_string(ToUnixSeconds(now)) + "-" +
           std::to_string(random.Range(100000, 2147483647));
  }
};

}  // namespace ambervine::core
