/*
 * Translates a prize's kind between the text that the record carries and GachaType. Both
 * directions go by the position in kNames, which has to equal the enumerator's value, so a new
 * kind needs its entry at the same place in both.
 */
#include "kernel/data/records/gacha_prizes_model.h"

#include <algorithm>
#include <cctype>
#include <iterator>

#include "engine/records/fields.h"

namespace ambervine::kernel {

RECORD_FIELDS(GachaPrizesModel, type, json, value, highlight, items_created, characters_created,
              extraValue, extraGems, leftoverTokens, leftoverTokensResource,
              leftoverTokensResourceAmount)

static constexpr const char* kNames[] = {"NONE",       "RESOURCES", "ITEMS",
                                         "CHARACTERS", "SKINS",     "TOKENENTITY"};

// The three leftover members aren't among the parameters and keep their defaults, 0 and empty.
GachaPrizesModel::GachaPrizesModel(std::string type, std::string json, int value, bool highlight,
                                   std::vector<std::string> items_created,
                                   std::vector<std::string> characters_created, int extraValue,
                                   int extraGems)
    : type(std::move(type)),
      json(std::move(json)),
      value(value),
      highlight(highlight),
      items_created(std::move(items_created)),
      characters_created(std::move(characters_created)),
      extraValue(extraValue),
      extraGems(extraGems) {}

GachaType GachaPrizesModel::Type() const {
  // Works on a copy, so the record keeps its text in the letter case that it came with.
  std::string name = type;
  std::transform(name.begin(), name.end(), name.begin(),
                 [](unsigned char c) { return static_cast<char>(std::toupper(c)); });
  auto found = std::find(std::begin(kNames), std::end(kNames), name);
  // "Skins" becomes "SKINS", found at index 4, which is GachaType::SKINS.
  return found == std::end(kNames) ? GachaType::NONE
                                   : static_cast<GachaType>(found - std::begin(kNames));
}

void GachaPrizesModel::SetType(GachaType kind) {
  // The kind is used as an index unchecked, so it must be one of the enumerators.
  type = kNames[static_cast<int>(kind)];
}

}  // namespace ambervine::kernel
