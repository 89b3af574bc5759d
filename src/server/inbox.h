#pragma once

#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// The player's messages by id, without those that have expired.
Value::Object Messages(Call& call);
/// None when there is none of that id.
Value FindMessage(Call& call, const std::string& id);
/// The player's messages from now on, as a part of `changes`.
void SetMessages(Call& call, Value::Object messages, Value& changes);
void RemoveMessage(Call& call, const std::string& id, Value& changes);

/// A message of a player to another one, which lasts a month. Its title is the text `text` of the
/// sheet MESSAGES, and its body that with "_BODY" behind it.
Value NewMessage(Call& call, const std::string& id, const std::string& type,
                 const std::string& text);
/// Another player finds it at his next refresh.
void SendMessage(Call& call, const std::string& playerId, Value message);

}  // namespace ambervine::server
