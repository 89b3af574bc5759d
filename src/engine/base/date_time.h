#pragma once

#include <chrono>
#include <cstdint>

namespace ambervine {

/// A moment in UTC. The default is 1970-01-01 00:00; `kZeroDate` stands for "never".
using DateTime = std::chrono::sys_time<std::chrono::milliseconds>;

inline constexpr DateTime kZeroDate{
    std::chrono::sys_days{std::chrono::year{1} / std::chrono::January / 1}};

/// Whole seconds since 1970-01-01 00:00, cut toward zero.
constexpr std::int64_t ToUnixSeconds(DateTime time) {
  return time.time_since_epoch() / std::chrono::seconds(1);
}
constexpr DateTime FromUnixSeconds(std::int64_t seconds) {
  return DateTime(std::chrono::seconds(seconds));
}

}  // namespace ambervine
