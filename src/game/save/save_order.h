#pragma once

#include <string_view>

namespace ambervine::game {

// The parts of the save document: the names under which domains are bound as `core::ISavePart`. A
// new part is one name among those of the player or of the city.

// clang-format off
/// What the player keeps wherever he goes.
inline constexpr std::string_view kPlayerParts[] = {
    "statistics", "quests", "reusableMissions", "premiumEmployees", "tutorials", "rotatingEvents",
    "managers", "waterPersistentData", "liveopsOffers", "videoPathsData", "analyticsPersistentData",
    "timedBonusesPersistentData", "spinsPersistentData", "purchases"};

/// What each city has of its own.
inline constexpr std::string_view kCityParts[] = {
    "investigations", "decks", "news", "currency", "improvements", "zones", "ovenSlots",
    "employees", "employeeDraft", "suppliers", "tipJar"};

/// Those that others need are loaded first; then the rest, in the order of the lists above.
/// Improvements come twice: the second time the zones are there. "energy", "playerLevel" and
/// "orders" keep nothing: they follow what was loaded before them. "statistics" and
/// "rotatingEvents" are read before all others, elsewhere.
inline constexpr std::string_view kLoadedFirst[] = {
    "currency", "investigations", "improvements", "managers", "zones", "improvements", "energy",
    "employees", "employeeDraft", "waterPersistentData", "analyticsPersistentData", "suppliers",
    "tipJar", "quests", "reusableMissions", "playerLevel", "orders", "decks", "ovenSlots",
    "tutorials", "news"};

/// Who has more to do once everything was loaded.
inline constexpr std::string_view kPostLoadOrder[] = {
    "investigations", "zones", "playerLevel", "orders", "employees", "ovenSlots", "rotatingEvents"};
// clang-format on

}  // namespace ambervine::game
