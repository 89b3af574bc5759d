/*
 * Checks a client's timestamp against the server's clock and the record's last change.
 */
#include "server/client_time.h"

#include <algorithm>

#include "rules/numbers.h"
#include "server/routes.h"

namespace ambervine::server {

int ClientTime(const Call& call, std::string_view parameter, std::int64_t lastChange) {
  constexpr int kLongestWay = 10;
  int said = rules::ReadWhole(call.data[parameter].AsText()).value_or(0);
  if (said > call.now || said < call.now - kLongestWay) return call.now;
  // With now 1000, said 995 and last change 998 give 998.
  return std::max(said, std::min(rules::Limited(lastChange), call.now));
}

}  // namespace ambervine::server
