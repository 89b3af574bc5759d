#include "server/resources.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <vector>

#include "server/database.h"
#include "server/game_data.h"
#include "server/routes.h"

namespace ambervine::server {

static constexpr const char* kResources = "resources";

Value Resources(Call& call) {
  Value amounts = call.database.FindData(call.playerId, kResources);
  if (!amounts.IsObject()) amounts = Value::Object();
  for (const Value::Member& resource : call.gameData.Table("resources").Members()) {
    if (!amounts[resource.name].IsNumber()) {
      amounts.Set(resource.name, resource.value["initial"].AsInt());
    }
  }
  return amounts;
}

void AddResource(Call& call, const std::string& id, std::int64_t amount) {
  constexpr std::int64_t most = std::numeric_limits<int>::max();  // that a client reads
  Value amounts = Resources(call);
  amounts.Set(id, std::min(amounts[id].AsInt() + std::min(amount, most), most));
  call.database.StoreData(call.playerId, kResources, amounts);
}

bool SpendResource(Call& call, const std::string& id, std::int64_t amount) {
  if (amount < 0 || Resources(call)[id].AsInt() < amount) return false;
  AddResource(call, id, -amount);
  return true;
}

std::string PremiumResource(const Call& call) {
  for (const Value::Member& resource : call.gameData.Table("resources").Members()) {
    if (resource.value["premium"].AsBool()) return resource.name;
  }
  return {};
}

namespace {

struct Point {
  std::int64_t amount, price;
};

/// The price of the largest amount that isn't above this one; of equal ones, the last.
std::int64_t SteppedPrice(const std::vector<Point>& prices, std::int64_t amount) {
  if (amount < prices[0].amount) return 0;
  std::size_t best = 0;
  for (std::size_t i = 0; i < prices.size(); ++i) {
    if (prices[i].amount <= amount && prices[i].amount >= prices[best].amount) best = i;
  }
  return prices[best].price;
}

/// On the line between the two amounts around this one, rounded up. The last line goes on.
std::int64_t InterpolatedPrice(const std::vector<Point>& prices, std::int64_t amount) {
  Point lower{0, 0};
  std::size_t upper = 0;
  if (amount >= prices[0].amount) {
    upper = prices.size() - 1;
    bool isFound = false;
    for (std::size_t i = 0; i < prices.size(); ++i) {
      if (prices[i].amount <= amount) continue;
      if (isFound && prices[i].amount >= prices[upper].amount) continue;
      upper = i;
      isFound = true;
    }
    std::size_t best = 0;
    for (std::size_t i = 0; i < prices.size(); ++i) {
      if (i != upper && prices[i].amount <= amount && prices[i].amount >= prices[best].amount) {
        best = i;
      }
    }
    lower = prices[best];
  }
  if (prices[upper].amount == lower.amount) return 0;
  double part = static_cast<double>(amount - lower.amount) /
                static_cast<double>(prices[upper].amount - lower.amount);
  return static_cast<std::int64_t>(std::ceil(part * static_cast<double>(prices[upper].price) +
                                             static_cast<double>(lower.price) * (1 - part)));
}

}  // namespace

std::optional<std::int64_t> PremiumCost(const Value& resource, std::int64_t amount) {
  const Value::List& amounts = resource["premium_conversion_range"].Items();
  const Value::List& values = resource["premium_conversion_value"].Items();
  if (amounts.empty() || values.empty()) return std::nullopt;
  std::vector<Point> prices;
  for (std::size_t i = 0; i < amounts.size(); ++i) {
    prices.push_back({amounts[i].AsInt(), i < values.size() ? values[i].AsInt() : 0});
  }
  return resource["interpolate_conversion"].AsBool() ? InterpolatedPrice(prices, amount)
                                                     : SteppedPrice(prices, amount);
}

}  // namespace ambervine::server
