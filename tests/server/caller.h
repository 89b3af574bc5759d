#pragma once

#include <string>

#include "engine/crypto/crypto.h"
#include "engine/net/http.h"
#include "engine/records/json.h"
#include "engine/records/value.h"
#include "server/game_server.h"

namespace ambervine::server {

/// Talks to the server without the game's client.
class Caller {
 public:
  template <class Server>
  explicit Caller(const Server& server) {
    TurnTo(server);
    _http.SetWaitsForReplies(true);
  }
  template <class Server>
  void TurnTo(const Server& server) {
    _address = server.Address();
  }

  Value Ask(const std::string& route, Value data) {
    data.Set("version", 1);
    data.Set("session", _session);
    std::string text = ToJson(data);
    auto sent = _http.Send(HttpRequest::Form(_address + "index.php/" + route,
                                             {{"data", text}, {"data2", crypto::Md5Hex(text)}}));
    for (int i = 0; i < 1000 && !sent->IsDone(); ++i) _http.Update();
    try {
      return FromJson<Value>(sent->Reply().body);
    } catch (const JsonError&) {
      return {};
    }
  }
  /// Registers, or logs in with an id. Answers the player's record.
  Value LogIn(const std::string& id = "") {
    Value data = Value::Object();
    data.Set("id_user", id);
    Value reply = Ask(id.empty() ? "User/Register" : "User/Login", data);
    _session = reply["session"].AsText();
    _dynamicData = reply["dynamicData"];
    return reply["player"];
  }
  /// What the last login brought.
  const Value& LastDynamicData() const { return _dynamicData; }
  /// Answers the gems that the player has then, or the negative error code.
  std::int64_t Spend(int gems) {
    Value data;
    data.Set("amount", gems);
    Value reply = Ask("User/UsePremium", data);
    return reply["result"].AsInt() == 1 ? reply["player"]["resources"]["gems"].AsInt()
                                        : -reply["errorCode"].AsInt();
  }

 private:
  std::string _address, _session;
  Value _dynamicData;
  Http _http;
};

}  // namespace ambervine::server
