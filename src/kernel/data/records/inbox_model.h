#pragma once

#include <string>
#include <vector>

#include "engine/base/observable.h"
#include "engine/base/table.h"
#include "engine/records/record.h"
#include "kernel/data/records/gacha_prizes_model.h"

namespace ambervine::kernel {

struct TextType {
  bool translate = false;
  std::string key;  // of a text, or its sheet and its key joined by "/"
  Table<std::string, std::string> translations;  // by language code
};
RECORD(TextType);

struct BodyType {
  TextType text;
  std::vector<GachaPrizesModel> loot;
  Table<std::string, std::string> extra;
};
RECORD(BodyType);

struct Message {
  std::string id;
  std::string from;
  std::string type;
  TextType title;
  int expiration = 0;
  BodyType body;
  std::string gacha;
};
RECORD(Message);

/// The player's messages from the server.
struct InBoxModel {
  int last_refresh = 0;
  Table<std::string, Message> messages;
  Observable<int> message_count{0};

  [[nodiscard]] Subscription SubscribeToClaimed(std::function<void(int)> action) {
    return message_count.Subscribe(std::move(action));
  }
};
RECORD(InBoxModel);

}  // namespace ambervine::kernel
