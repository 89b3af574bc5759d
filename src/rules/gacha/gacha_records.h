#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/records/record.h"

namespace ambervine {
class Random;
}

namespace ambervine::rules {

struct PrizeCategory {
  std::string type;
  std::string json;  // what it is; "%a,b" is one of these
};
RECORD(PrizeCategory);

/// A row of a chest: some prizes of one kind.
struct PrizeChest {
  std::string category;
  int qty = 0;            // how many it still has
  std::string force_qty;  // the amount of each prize, as "5" or "5-10"
  double probability = 1;
  bool highlight = false;

  int GetMin() const;
  int GetMax() const;
  int GetFinalQuantity(Random& random) const;
};
RECORD(PrizeChest);

struct Chest {
  std::string id;
  int weight = 0;
  int force_total = 0;                 // what the prizes of these rows add up to; 0 for anything
  std::vector<int> force_qty_columns;  // from 1 on
  std::vector<PrizeChest> prizes;
};
RECORD(Chest);

struct GachaDefinition {
  Table<std::string, std::vector<PrizeCategory>> categories;
  Table<std::string, std::vector<Chest>> gachas;
};
RECORD(GachaDefinition);

/// One prize that was drawn.
struct PrizeResult {
  int min = 0, max = 0;
  std::string json;
  bool highlight = false;
  int value = 0;  // how much of it
  std::string type;
};
RECORD(PrizeResult);

}  // namespace ambervine::rules
