#pragma once

#include <string_view>

namespace ambervine::game {

// The parts of the save document: the names under which domains are bound as `core::ISavePart`. A
// new part is listed twice: for saving among those of the player or of the city, and for loading in
// its place.

// clang-format off
/// What the player keeps wherever he goes.
inline constexpr std::string_view kPlayerParts[] = {
    "statistics", "quests", "reusableMissions", "premiumEmployees", "tutorials", "rotatingEvents",
    "managers", "waterPersistentData", "liveopsOffers", "videoPathsData", "analyticsPersistentData",
    "timedBonusesPersistentData", "spinsPersistentData"};

/// What each city has of its own.
inline constexpr std::string_view kCityParts[] = {
    "investigations", "decks", "news", "currency", "improvements", "zones", "ovenSlots",
    "employees", "employeeDraft", "suppliers", "tipJar"};

/// Improvements come twice: the second time the zones are there. "energy" and "products" keep
/// nothing: they follow what was loaded before them.
inline constexpr std::string_view kLoadOrder[] = {
    "currency", "investigations", "improvements", "managers", "zones", "improvements", "energy",
    "employees", "employeeDraft", "waterPersistentData", "analyticsPersistentData", "suppliers",
    "tipJar", "quests", "reusableMissions", "products", "decks", "ovenSlots", "tutorials", "news",
    "premiumEmployees", "liveopsOffers", "videoPathsData", "timedBonusesPersistentData",
    "spinsPersistentData"};

/// Who has more to do once everything was loaded.
inline constexpr std::string_view kPostLoadOrder[] = {
    "investigations", "zones", "playerLevel", "orders", "employees", "clients", "ovenSlots",
    "analyticsPersistentData"};
// clang-format on

}  // namespace ambervine::game
