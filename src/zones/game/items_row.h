#pragma once

#include <string>
#include <vector>

#include "engine/view/drawable.h"

namespace ambervine::zones {

/// Icons side by side, each with a text behind it, that face the player.
class ItemsRow final : public Mark {
 public:
  struct Entry {
    std::string icon;  // an emoji
    std::string text;
  };
  std::vector<Entry> entries;
  float height = 13;  // points
  Color color{1, 1, 1, 1};
  void Draw(Painter& painter, const Camera& camera) const override;
};

}  // namespace ambervine::zones
