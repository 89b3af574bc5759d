#include "server/client_time.h"

#include "rules/numbers.h"
#include "server/routes.h"

namespace ambervine::server {

int ClientTime(const Call& call, std::string_view parameter) {
  constexpr int kLongestWay = 10;
  int said = rules::ReadWhole(call.data[parameter].AsText()).value_or(0);
  return said <= call.now && said >= call.now - kLongestWay ? said : call.now;
}

}  // namespace ambervine::server
