#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/table.h"
#include "kernel/data/records/game_records.h"

namespace ambervine::rules {

/// How much of each resource a player has, and what it is worth in the premium resource. The
/// resource "time" stands for seconds of waiting.
class ResourcesWarehouse {
 public:
  using Definitions = Table<std::string, std::shared_ptr<kernel::ResourceStaticModel>>;

  Table<std::string, int> resources;  // amounts by id, also of ids without a definition
  Definitions definitions;

  /// Takes definitions; each resource that they name has its initial amount then.
  void InitWithArray(const Definitions& loaded);
  /// The same from a JSON list. Throws `JsonError`, and then has changed nothing.
  void Init(std::string_view json);
  const kernel::ResourceStaticModel* GetDefinition(const std::string& id) const;

  void Set(const std::string& id, int amount) { resources[id] = amount; }
  int Get(const std::string& id) const;
  // Both answer false, and change nothing, for a negative amount.
  /// Also when there is less than that.
  bool Spend(const std::string& id, int amount);
  bool Store(const std::string& id, int amount);

  /// The resource that instant actions are paid with; empty when there is none.
  std::string GetPremiumId() const;
  int GetPremium() const { return Get(GetPremiumId()); }
  /// What an amount costs in the premium resource. "none" is free, what has no prices too; what has
  /// no definition costs the largest number.
  int CalculateConversionToPremium(const std::string& id, int amount) const;
  /// The value of the largest threshold that isn't above the amount.
  static int ValueByRange(int amount, const std::vector<int>& thresholds,
                          const std::vector<int>& values);
  /// On the line between the two thresholds around the amount, rounded up. The last line goes on.
  static int InterpolatedValueByRange(int amount, const std::vector<int>& thresholds,
                                      const std::vector<int>& values);
};

}  // namespace ambervine::rules
