/*
 * Draws the traits of a new employee from decks of cards, and finds a trait by its id.
 * GenerateTraits draws the number of traits first, then the sign, then the traits one by one. For
 * each it settles a rarity and lets PickTrait draw ids from the deck of that rarity until one goes
 * with the effects chosen so far. What fails is logged and left out, so an employee may end up
 * with fewer traits than the card said.
 */
#include "people/traits/employee_traits_service.h"

#include <algorithm>
#include <array>
#include <regex>
#include <string_view>
#include <utility>

#include "core/text/string_extensions.h"
#include "engine/base/log.h"
#include "shell/decks/deck_system.h"

namespace ambervine::people {

namespace {

/// Traits that the game no longer has, and what took their place.
constexpr auto kReplaced = std::to_array<std::pair<std::string_view, const char*>>({
    {"GREEDY", "IMPOLITE"},
    {"SYNDICALIST", "RUDE"},
    {"CONFORMIST", "CHARMING"},
    {"CONFORMIST_SPECIAL", "CHARMING_SPECIAL"},
    {"CONFORMIST_EPIC", "CHARMING_EPIC"},
    {"CONFORMIST_LEGENDARY", "CHARMING_LEGENDARY"},
});

/// "WORKER_TRAITS", or "WORKER_VIDEO_TRAITS".
std::string DeckId(bool isVideoEmployee, const char* name) {
  return (isVideoEmployee ? "WORKER_VIDEO_" : "WORKER_") + std::string(name);
}

// Both kinds of employees share these decks. UNKNOWN gives an empty id, which PickTrait takes for
// a deck without cards.
std::string TraitsDeckId(eEmployeeTraitRarity rarity) {
  if (rarity == eEmployeeTraitRarity::UNKNOWN) return {};
  return "WORKER_TRAITS_" + std::string(NameOf(rarity));
}

}  // namespace

const EmployeeTraitStaticModel* EmployeeTraitsService::GetTrait(const std::string& traitId) const {
  // Only the first of each pair is compared: "GREEDY" is looked up as "IMPOLITE". It is a single
  // step, so what took a trait's place is not looked up here again.
  auto replaced =
      std::ranges::find(kReplaced, traitId, [](const auto& each) { return each.first; });
  std::string id = replaced == kReplaced.end() ? traitId : replaced->second;
  const EmployeeTraitStaticModel* trait = _traits->Get(id);
  if (!trait) Log::Error("could not find any trait with id = " + id);
  return trait;
}

int EmployeeTraitsService::DrawTraitsCountCard(bool isVideoEmployee) {
  static const char* const kPattern = "Traits_x(\\d+)";
  static const std::regex pattern(kPattern);
  std::string card = _decks->DrawCard(DeckId(isVideoEmployee, "TRAITS"));
  std::smatch match;
  // Up to three digits are taken, so stoi can't overflow: "Traits_x2" gives 2, while
  // "Traits_x1000" is logged and gives 0.
  if (std::regex_search(card, match, pattern) && match[1].length() < 4) return std::stoi(match[1]);
  Log::Error("could not match regex = \"" + std::string(kPattern) + "\" with input = " + card);
  return 0;
}

eEmployeeTraitRarity EmployeeTraitsService::DrawTraitRarityCard(bool isVideoEmployee) {
  std::string card = _decks->DrawCard(DeckId(isVideoEmployee, "TRAIT_RARITY"));
  // UNKNOWN is also the mark of a failure: PickTrait then draws nothing and returns null.
  auto rarity = core::StringExtensions::ToEnum(card, eEmployeeTraitRarity::UNKNOWN);
  if (rarity == eEmployeeTraitRarity::UNKNOWN) Log::Error("could not parse rarity " + card);
  return rarity;
}

EmployeeTraits EmployeeTraitsService::GenerateTraits(bool isVideoEmployee) {
  int count = DrawTraitsCountCard(isVideoEmployee);
  // The sign is drawn even when the count is 0.
  bool isNegative = _decks->DrawCard(DeckId(isVideoEmployee, "TRAIT_SIGN")) == "Negative";
  EmployeeTraits traits;
  Effects chosen;
  for (int i = 0; i < count; ++i) {
    // Only the first trait can be negative: a count of 3 with "Negative" asks for one negative
    // trait, then two positive ones.
    const EmployeeTraitStaticModel* trait = i == 0 && isNegative
                                                ? GenerateNegativeTrait(chosen)
                                                : GeneratePositiveTrait(chosen, isVideoEmployee);
    // There is no second attempt for this place in the count.
    if (!trait) continue;
    chosen.insert(trait->effect);
    traits.push_back(trait);
  }
  return traits;
}

const EmployeeTraitStaticModel* EmployeeTraitsService::GeneratePositiveTrait(const Effects& chosen,
                                                                             bool isVideoEmployee) {
  return PickTrait(DrawTraitRarityCard(isVideoEmployee), chosen);
}

const EmployeeTraitStaticModel* EmployeeTraitsService::GenerateNegativeTrait(
    const Effects& chosen) {
  return PickTrait(eEmployeeTraitRarity::NEGATIVE, chosen);
}

const EmployeeTraitStaticModel* EmployeeTraitsService::PickTrait(eEmployeeTraitRarity rarity,
                                                                 const Effects& chosen) {
  std::string deck = TraitsDeckId(rarity);
  // The deck system is not asked about an empty id. A deck of 5 cards allows 10 draws.
  int size = deck.empty() ? 0 : _decks->GetDeckSize(deck);
  // Wherever the deck stands now, every card comes up in twice as many draws as it has cards.
  for (int tries = 0; tries < 2 * size; ++tries) {
    // Ids in the decks may be replaced ones too. An id without a trait costs one try.
    const EmployeeTraitStaticModel* trait = GetTrait(_decks->DrawCard(deck));
    if (trait && CanAddTrait(*trait, chosen)) return trait;
  }
  std::string effects;
  for (const std::string& effect : chosen) effects += (effects.empty() ? "" : ", ") + effect;
  Log::Error("could not find any trait with rarity = " + std::string(NameOf(rarity)) +
             " with an effect not in (" + effects + ")");
  return nullptr;
}

bool EmployeeTraitsService::CanAddTrait(const EmployeeTraitStaticModel& trait,
                                        const Effects& chosen) {
  // The set holds effects and not traits, so the list of incompatible effects that counts is the
  // candidate's own.
  return !chosen.contains(trait.effect) &&
         std::ranges::none_of(trait.incompatibleEffects,
                              [&](const std::string& effect) { return chosen.contains(effect); });
}

}  // namespace ambervine::people
