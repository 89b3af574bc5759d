#pragma once

#include <cstdint>
#include <string>

#include "engine/records/value.h"
#include "rules/resources/resources_warehouse.h"

namespace ambervine::server {

struct Call;

/// What the player has of each resource of the game data; a new one begins with its initial amount.
Value Resources(Call& call);
/// Answers false, and takes nothing, when the player has less.
bool SpendResource(Call& call, const std::string& id, std::int64_t amount);
void AddResource(Call& call, const std::string& id, std::int64_t amount);
/// Adds a reward, if it is one that the server keeps. Of the others, which each city has for
/// itself, the game adds them.
void GiveResource(Call& call, const std::string& id, std::int64_t amount);
/// What the rules know of the player's resources. What changes there isn't stored...
rules::ResourcesWarehouse ResourcesForRules(Call& call);
/// ...but by this.
void StoreResources(Call& call, const rules::ResourcesWarehouse& changed);
/// How much of a resource the player's town has room for, at least what its definition grants.
int CapacityOf(Call& call, const std::string& id);
/// The id of the resource that is bought with money; empty when there is none.
std::string PremiumResource(const Call& call);

}  // namespace ambervine::server
