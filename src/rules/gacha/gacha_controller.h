#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "rules/gacha/gacha_records.h"

namespace ambervine::rules {

/// Draws the prizes of named lotteries, each a list of chests. What a chest's row gives is used up
/// until the definition is loaded again.
class GachaController {
 public:
  explicit GachaController(Random& random) : _random(random) {}

  GachaDefinition definition;  // the last one, with all that it gave
  Table<std::string, std::vector<PrizeCategory>> categories;
  Table<std::string, std::vector<Chest>> gachas;

  /// Loads a JSON text. What it doesn't name stays. Throws `JsonError`, and then has changed
  /// nothing.
  void SetDefinition(std::string_view json);
  void SetDefinition(GachaDefinition loaded);
  /// By weight. Null when there is none.
  Chest* GetRandomChest(const std::string& gacha);
  /// The prizes of a random chest as a JSON list; an empty text for an unknown lottery.
  std::string Launch(const std::string& gacha);
  /// The same as records.
  std::vector<PrizeResult> Draw(const std::string& gacha);
  /// Nobody wins that any more.
  void RemoveJsonFromCategoriesPrizes(const std::string& json);

 private:
  PrizeResult MakePrize(const PrizeChest& row, const std::vector<PrizeCategory>& category);

  Random& _random;
};

}  // namespace ambervine::rules
