#pragma once

#include <string>
#include <vector>

#include "engine/base/enum_names.h"
#include "production/products/product_models.h"

namespace ambervine::production {

/// When a kitchen station works: for the clients' orders, or to keep its output stocked.
enum class eConverterType { UNKNOWN = 0, ON_DEMAND = 1, CONTINUOUS = 2 };
ENUM_NAMES(eConverterType, UNKNOWN, ON_DEMAND, CONTINUOUS);

struct ConverterStaticModel {
  std::string Id;                                 // that of its zone, too
  std::vector<const RecipeStaticModel*> Recipes;  // each makes another item
  eConverterType ConverterType = eConverterType::UNKNOWN;
};

}  // namespace ambervine::production
