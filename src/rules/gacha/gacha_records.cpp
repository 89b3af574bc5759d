/*
 * Maps the lottery records to their JSON fields and reads the amount bounds of a row from its
 * text.
 */
#include "rules/gacha/gacha_records.h"

#include <cstdint>

#include "engine/base/random.h"
#include "engine/records/fields.h"
#include "rules/numbers.h"

namespace ambervine::rules {

RECORD_FIELDS(PrizeCategory, type, json)
RECORD_DESCRIPTION(PrizeChest) {
  // `highlight` is added apart from the others, because its key isn't the member's name.
  ADD_RECORD_FIELDS(PrizeChest, category, qty, force_qty, probability)
  record.Field<&PrizeChest::highlight>("hightlight");
}
RECORD_DESCRIPTION(Chest) {
  ADD_RECORD_FIELDS(Chest, id, weight, force_total, prizes)
  record.Field<&Chest::force_qty_columns>("force_total_columns");
}
RECORD_FIELDS(GachaDefinition, categories, gachas)
RECORD_FIELDS(PrizeResult, min, max, json, highlight, value, type)

int PrizeChest::GetMin() const {
  return ReadWhole(Split(force_qty, "-").front()).value_or(0);
}

// A single number is both bounds: "5" gives 5 here and in GetMin, while "5-10" gives 10 here.
int PrizeChest::GetMax() const {
  auto bounds = Split(force_qty, "-");
  return ReadWhole(bounds[bounds.size() > 1 ? 1 : 0]).value_or(0);
}

int PrizeChest::GetFinalQuantity(Random& random) const {
  // One is added so that the maximum itself can be drawn: "5-10" asks for a range from 5 to 11.
  return random.Range(GetMin(), Limited(std::int64_t{GetMax()} + 1));
}

}  // namespace ambervine::rules
