/*
 * Stores an answer with the codes read out of it, and keeps a bounded history of requests.
 */
#include "kernel/server/server_call_debug.h"

#include <utility>

#include "engine/base/log.h"
#include "engine/records/json.h"

namespace ambervine::kernel {

void ServerCallDebugEntry::SetResponse(std::string text) {
  response = std::move(text);
  // A text that isn't JSON is only logged: it stays stored, and both codes keep their -99.
  try {
    auto answer = FromJson<Value>(response);
    if (!answer["result"].IsNone()) resultCode = static_cast<int>(answer["result"].AsInt());
    if (!answer["errorCode"].IsNone()) errorCode = static_cast<int>(answer["errorCode"].AsInt());
  } catch (const JsonError& error) {
    Log::Warning("Unable to deserialize server reply:\n" + response +
                 "\nException: " + error.what());
  }
}

std::shared_ptr<ServerCallDebugEntry> ServerCallDebugModel::Add(ServerCallDebugEntry entry) {
  constexpr std::size_t most = 50;
  calls.push_back(std::make_shared<ServerCallDebugEntry>(std::move(entry)));
  // The 51st entry pushes out the oldest. Whoever still holds that one's pointer can go on filling
  // it.
  if (calls.size() > most) calls.pop_front();
  return calls.back();
}

}  // namespace ambervine::kernel
