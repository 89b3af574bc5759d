#pragma once

#include <string>
#include <vector>

#include "engine/records/record.h"
#include "kernel/bus/message_bus.h"

namespace ambervine::kernel {

enum class GachaType {
  NONE = 0,
  RESOURCES = 1,
  ITEMS = 2,
  CHARACTERS = 3,
  SKINS = 4,
  TOKENENTITY = 5
};

/// One prize of a chest, a spin or another draw of the server.
struct GachaPrizesModel {
  GachaPrizesModel() = default;
  GachaPrizesModel(std::string type, std::string json, int value, bool highlight,
                   std::vector<std::string> items_created,
                   std::vector<std::string> characters_created, int extraValue, int extraGems);

  std::string type;  // the name of a GachaType
  std::string json;  // details
  int value = 0;
  bool highlight = false;
  std::vector<std::string> items_created;
  std::vector<std::string> characters_created;
  int extraValue = 0;
  int extraGems = 0;
  int leftoverTokens = 0;
  std::string leftoverTokensResource;
  int leftoverTokensResourceAmount = 0;

  /// NONE when the type is no name of a kind, in any letter case.
  GachaType Type() const;
  void SetType(GachaType kind);
};
RECORD(GachaPrizesModel);

/// A request brought prizes.
struct EventGachaCallSuccessful : IMessageBusEvent {
  explicit EventGachaCallSuccessful(std::vector<GachaPrizesModel> prizes)
      : prizes(std::move(prizes)) {}
  std::vector<GachaPrizesModel> prizes;
};

}  // namespace ambervine::kernel
