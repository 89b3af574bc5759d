#pragma once

#include <deque>
#include <map>
#include <string>
#include <utility>

#include "engine/records/values.h"

namespace ambervine::server {

/// The last answers of each player. Whose reply was lost asks again, and gets the same answer
/// instead of paying twice.
class AnsweredRequests {
 public:
  const Value* Find(const std::string& playerId, const std::string& requestId) const {
    auto player = _answers.find(playerId);
    if (player == _answers.end() || requestId.empty()) return nullptr;
    for (const auto& [id, answer] : player->second) {
      if (id == requestId) return &answer;
    }
    return nullptr;
  }
  void Keep(const std::string& playerId, const std::string& requestId, const Value& answer) {
    constexpr std::size_t kMost = 20;
    if (requestId.empty()) return;
    auto& answers = _answers[playerId];
    answers.emplace_back(requestId, answer);
    if (answers.size() > kMost) answers.pop_front();
  }

 private:
  std::map<std::string, std::deque<std::pair<std::string, Value>>> _answers;
};

}  // namespace ambervine::server
