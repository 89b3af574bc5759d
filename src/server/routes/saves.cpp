#include <algorithm>
#include <charconv>

#include "server/database.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

/// At least 1: without a save the time is 0.
int TimeOf(const std::string& text) {
  int time = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), time);
  if (error == std::errc::result_out_of_range && !text.starts_with('-')) {
    time = std::numeric_limits<int>::max();
  }
  return std::max(time, 1);
}

Value SaveData(Call& call) {
  // One that goes with the program would be reported as kept.
  if (!call.database.IsLasting()) return Refuse(ErrorCodes::UnexpectedException);
  const Value& data = call.data;
  call.database.StoreSave(call.playerId, data["data_name"].AsText(), data["body"].AsText(),
                          TimeOf(data["data_time"].AsText()));
  return Ok();
}

Value LoadData(Call& call) {
  Value reply = Ok();
  auto body = call.database.FindSave(call.playerId, call.data["data_name"].AsText());
  reply.Set("body", body.value_or(""));
  return reply;
}

}  // namespace

const AddRoutes saveRoutes{{"Save/SaveData", SaveData}, {"Save/LoadData", LoadData}};

}  // namespace ambervine::server
