/*
 * Holds the amounts of resources beside their definitions and prices them in premium currency.
 * Init parses definitions and hands them to InitWithArray, which sets the amounts that Spend and
 * Store then change. A conversion reads the thresholds and values of a definition, either as steps
 * or along straight lines between them.
 */
#include "rules/resources/resources_warehouse.h"

#include <cmath>
#include <cstdint>
#include <limits>

#include "engine/records/json.h"
#include "rules/numbers.h"

namespace ambervine::rules {

using kernel::ResourceStaticModel;

void ResourcesWarehouse::InitWithArray(const Definitions& loaded) {
  for (const auto& [key, definition] : loaded) {
    if (!definition) continue;
    // The key is the definition's own id, whatever key it came under. Loading an id again sets its
    // amount back to the initial one.
    definitions[definition->id] = definition;
    resources[definition->id] = definition->initial;
  }
}

void ResourcesWarehouse::Init(std::string_view json) {
  Definitions loaded;
  for (auto& definition : FromJson<std::vector<ResourceStaticModel>>(json)) {
    loaded[definition.id] = std::make_shared<ResourceStaticModel>(definition);
  }
  InitWithArray(loaded);
}

const ResourceStaticModel* ResourcesWarehouse::GetDefinition(const std::string& id) const {
  const auto* found = definitions.Find(id);
  return found ? found->get() : nullptr;
}

int ResourcesWarehouse::Get(const std::string& id) const {
  const int* amount = resources.Find(id);
  return amount ? *amount : 0;
}

bool ResourcesWarehouse::Spend(const std::string& id, int amount) {
  // This check keeps the subtraction from going below 0. Spending 0 of an unknown resource
  // succeeds.
  if (amount < 0 || Get(id) < amount) return false;
  resources[id] -= amount;
  return true;
}

bool ResourcesWarehouse::Store(const std::string& id, int amount) {
  if (amount < 0) return false;
  int& held = resources[id];
  // Added in 64 bits and then cut off: 2147483647 plus 1 stays 2147483647.
  held = Limited(std::int64_t{held} + amount);
  return true;
}

std::string ResourcesWarehouse::GetPremiumId() const {
  std::string premium;
  for (const auto& [id, definition] : definitions) {
    // With several premium resources, the last in the table's order wins.
    if (definition->premium) premium = id;
  }
  return premium;
}

int ResourcesWarehouse::CalculateConversionToPremium(const std::string& id, int amount) const {
  if (amount < 0 || id == "none") return 0;
  const ResourceStaticModel* definition = GetDefinition(id);
  // An unknown resource gets the highest price, so that it never looks free.
  if (!definition) return std::numeric_limits<int>::max();
  auto* convert = definition->interpolate_conversion ? &InterpolatedValueByRange : &ValueByRange;
  return convert(amount, definition->premium_conversion_range,
                 definition->premium_conversion_value);
}

int ResourcesWarehouse::ValueByRange(int amount, const std::vector<int>& thresholds,
                                     const std::vector<int>& values) {
  if (thresholds.empty() || values.empty() || amount < thresholds[0]) return 0;
  int best = 0;
  for (int i = 0; i < static_cast<int>(thresholds.size()); ++i) {
    int threshold = EntryAt(thresholds, i);
    // The order after the first threshold doesn't matter, and of equal ones the later counts. With
    // thresholds 10 and 100 and values 2 and 11, an amount of 99 gives 2.
    if (threshold <= amount && threshold >= EntryAt(thresholds, best)) best = i;
  }
  return EntryAt(values, best);
}

int ResourcesWarehouse::InterpolatedValueByRange(int amount, const std::vector<int>& thresholds,
                                                 const std::vector<int>& values) {
  if (thresholds.empty() || values.empty()) return 0;
  const int last = static_cast<int>(thresholds.size()) - 1;
  // Below the first threshold the line starts at an amount of 0 with a value of 0.
  int upper = 0;
  std::int64_t start = 0;
  double startValue = 0;
  if (amount >= thresholds[0]) {
    // If no threshold is above the amount, the last entry stays the upper end and the line runs on
    // past it.
    upper = last;
    bool isAbove = false;
    for (int i = 0; i <= last; ++i) {
      int threshold = EntryAt(thresholds, i);
      if (threshold <= amount || (isAbove && threshold >= EntryAt(thresholds, upper))) continue;
      upper = i;
      isAbove = true;
    }
    int lower = 0;
    for (int i = 0; i <= last; ++i) {
      int threshold = EntryAt(thresholds, i);
      if (i != upper && threshold <= amount && threshold >= EntryAt(thresholds, lower)) lower = i;
    }
    start = EntryAt(thresholds, lower);
    startValue = EntryAt(values, lower);
  }
  std::int64_t length = EntryAt(thresholds, upper) - start;
  if (length == 0) return 0;
  double part = static_cast<double>(amount - start) / static_cast<double>(length);
  // Rounded up, so a fraction costs a whole unit. With thresholds 10 and 100 and values 2 and 11,
  // an amount of 55 is half way: 5.5 + 1 is 6.5, which gives 7.
  return Limited(std::ceil(part * EntryAt(values, upper) + startValue * (1 - part)));
}

}  // namespace ambervine::rules
