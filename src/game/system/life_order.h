#pragma once

#include <string_view>

namespace ambervine::game {

// The life of the world: the names under which domains are bound as `core::IGameService`, in the
// order in which they are called. One that nobody has bound is passed over.

// clang-format off
inline constexpr std::string_view kInitializeOrder[] = {
    "statistics", "city", "camera", "decks", "zones", "people", "employees", "clients",
    "employeeDraft", "timedJobs", "requirements", "peopleRandomizer", "builders", "currency",
    "vehicles", "selection", "improvements", "suppliers", "investigations", "resourceEffects",
    "particleEffects", "tipJarEffects", "worldIndicators", "oven", "tutorials", "vips",
    "premiumEmployees", "tipJar", "delivery", "transfers", "rotatingEvents", "news",
    "itemInventory", "water", "playerLevel", "quests", "orderedMissions", "reusableMissions",
    "orders", "converters", "analytics", "videos", "tokenEntities", "managers",
    "pathfinding", "walk", "ui", "cleaning", "energy", "liveopsOffers", "salaries", "timedBonuses",
    "videoPaths", "worldFx", "storageVisuals", "spins", "cards"};

inline constexpr std::string_view kTickOrder[] = {
    "time", "ui", "cleaning", "camera", "people", "clients", "currency", "vehicles", "zones",
    "timedJobs", "suppliers", "investigations", "employeeDraft", "oven", "vips", "videos",
    "rotatingEvents", "water", "orders", "liveopsOffers", "videoPaths", "walk", "salaries",
    "reusableMissions", "timedBonuses", "spins"};

/// The city, whose scene takes its time to go, is last of all; see `GameSystem::Dispose`.
inline constexpr std::string_view kDisposeOrder[] = {
    "cards", "spins", "storageVisuals", "worldFx", "videoPaths", "timedBonuses", "salaries",
    "liveopsOffers", "energy", "cleaning", "ui", "walk", "pathfinding", "managers", "tokenEntities",
    "videos", "analytics", "converters", "orders", "reusableMissions", "orderedMissions",
    "quests", "playerLevel", "water", "itemInventory", "news", "rotatingEvents", "transfers",
    "delivery", "tipJar", "premiumEmployees", "vips", "tutorials", "oven", "worldIndicators",
    "tipJarEffects", "particleEffects", "resourceEffects", "investigations", "suppliers",
    "improvements", "statistics", "selection", "vehicles", "currency", "builders",
    "peopleRandomizer", "requirements", "timedJobs", "employeeDraft", "clients",
    "employees", "people", "zones", "decks", "camera"};
// clang-format on

}  // namespace ambervine::game
