#pragma once

#include <optional>
#include <string>

#include "engine/records/value.h"

namespace ambervine::server {

struct Call;

/// What the player has of each resource of the game data; a new one begins with its initial amount.
Value Resources(Call& call);
/// Answers false, and takes nothing, when the player has less.
bool SpendResource(Call& call, const std::string& id, std::int64_t amount);
void AddResource(Call& call, const std::string& id, std::int64_t amount);
/// What an amount costs in the premium resource, by the prices in the resource's record. None when
/// it has no prices.
std::optional<std::int64_t> PremiumCost(const Value& resource, std::int64_t amount);
/// The id of the resource that is bought with money; empty when there is none.
std::string PremiumResource(const Call& call);

}  // namespace ambervine::server
