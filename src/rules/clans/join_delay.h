#pragma once

namespace ambervine::kernel {
struct ConfigurationStaticModel;
}

namespace ambervine::rules {

/// Seconds until a player may join a clan again; none are left when it is below 1. The dates are
/// those of his last leave and his last expulsion in Unix seconds, 0 when there was none.
int RemainingTimeToJoin(const kernel::ConfigurationStaticModel& configuration, int leaveDate,
                        int expelDate, int now);

}  // namespace ambervine::rules
