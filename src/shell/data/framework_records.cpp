/*
 * Ties the keys of the game data to the members of the rows, and holds the small lookups that
 * these rows offer. Where a row extends one of the framework's, its description first takes over
 * the base's fields, then adds the game's own. Members whose key differs from their name spell the
 * key out as text, so they can be renamed without touching the data; the rest are just listed. The
 * lookups read what the descriptions fill in and change nothing.
 */
#include "shell/data/framework_records.h"

#include <algorithm>
#include <iterator>
#include <string_view>

#include "engine/base/log.h"
#include "engine/records/fields.h"

namespace ambervine::shell {

DERIVED_RECORD_FIELDS(AmbervineConfigurationGameStaticModel, kernel::ConfigurationStaticModel,
                      no_ads_visible, force_shop_ios_version)

DERIVED_RECORD_FIELDS(AmbervineQuestGroupStaticModel, kernel::QuestGroupStaticModel, city,
                      character)

RECORD_DESCRIPTION(AmbervineQuestStaticModel) {
  // Without this the row would describe just the four members added below and lose what it
  // inherits.
  record.DerivesFrom<kernel::QuestStaticModel>();
  ADD_RECORD_FIELDS(AmbervineQuestStaticModel, icon, focus)
  record.Field<&AmbervineQuestStaticModel::focusId>("focus_id");
  record.Field<&AmbervineQuestStaticModel::showGoButton>("show_go_button");
}

RECORD_DESCRIPTION(AmbervineInAppStaticModel) {
  record.DerivesFrom<kernel::InAppStaticModel>();
  record.Field<&AmbervineInAppStaticModel::fakeDiscount>("fake_discount");
  record.Field<&AmbervineInAppStaticModel::localizationKey>("localization_key");
  ADD_RECORD_FIELDS(AmbervineInAppStaticModel, managers)
  record.Field<&AmbervineInAppStaticModel::cardsAmount>("cards_amount");
  record.Field<&AmbervineInAppStaticModel::guaranteedAmount>("guaranteed_amount");
  record.Field<&AmbervineInAppStaticModel::raritiesProbability>("rarities_probability");
}

RECORD_DESCRIPTION(AmbervineInGameStaticModel) {
  record.DerivesFrom<kernel::InGameStaticModel>();
  // The key treats "warehouses" as one word while the member splits it, so the key can't be
  // derived from the member's name by rule.
  record.Field<&AmbervineInGameStaticModel::fillWareHouses>("fill_warehouses");
}

RECORD_DESCRIPTION(AmbervineSpinGameStaticModel) {
  record.DerivesFrom<kernel::GachaSpinStaticModel>();
  record.Field<&AmbervineSpinGameStaticModel::controllerType>("controller_type");
  record.Field<&AmbervineSpinGameStaticModel::tokenType>("token_type");
  record.Field<&AmbervineSpinGameStaticModel::iconName>("icon_name");
  record.Field<&AmbervineSpinGameStaticModel::localizationKey>("localization_key");
  record.Field<&AmbervineSpinGameStaticModel::cardsAmount>("cards_amount");
  record.Field<&AmbervineSpinGameStaticModel::guaranteedAmountByRarity>(
      "guaranteed_amount_by_rarity");
  record.Field<&AmbervineSpinGameStaticModel::raritiesProbability>("rarities_probability");
  ADD_RECORD_FIELDS(AmbervineSpinGameStaticModel, rarity)
  record.Field<&AmbervineSpinGameStaticModel::freeLaunch>("free_launch");
}

namespace {

/// The entry of a list with one for each rarity.
template <class T>
T EntryOfRarity(const std::vector<T>& entries, const std::string& rarity) {
  // The order is the contract: an entry's place in a list is its rarity's place here. The match is
  // exact, capitals included, so "rare" is not found.
  constexpr std::string_view rarities[] = {"COMMON", "RARE", "EPIC", "LEGENDARY"};
  auto found = std::ranges::find(rarities, rarity);
  // An unknown rarity leaves the search at the end, which makes the index 4.
  if (found == std::end(rarities)) Log::Error("could not handle rarity = " + rarity);
  auto index = static_cast<std::size_t>(found - std::begin(rarities));
  // The index must be below both sizes. With {5, 3, 1}, EPIC has index 2 and gives 1, while
  // LEGENDARY has index 3 and gives 0 because the list is short. Index 4 is turned down even if
  // the list has five entries.
  return index < std::min(entries.size(), std::size(rarities)) ? entries[index] : T{};
}

}  // namespace

int AmbervineSpinGameStaticModel::GetGuaranteedAmountForRarity(
    const std::string& cardRarity) const {
  return EntryOfRarity(guaranteedAmountByRarity, cardRarity);
}

// A 0 can mean an unknown rarity, a list that is too short or a real entry of 0; the caller can't
// tell them apart.
float AmbervineSpinGameStaticModel::GetRarityProbability(const std::string& cardRarity) const {
  return EntryOfRarity(raritiesProbability, cardRarity);
}

RECORD_DESCRIPTION(AmbervineSaleDynamicModel) {
  // No fields of its own: the game's sale adds a calculation to the framework's row, not data.
  record.DerivesFrom<kernel::SaleDynamicModel>();
}

RECORD_DESCRIPTION(RotatingEventGameDynamicModel) {
  ADD_RECORD_FIELDS(RotatingEventGameDynamicModel, id)
  record.Field<&RotatingEventGameDynamicModel::templateID>("template_id");
  ADD_RECORD_FIELDS(RotatingEventGameDynamicModel, startTimestamp, showTimestamp, finishTimestamp,
                    nextStartTimestamp)
}

RECORD_FIELDS(TokenEntityDynamicModel, templateId, level, tokens)

int AmbervineInAppStaticModel::GetResourceReward(const std::string& resourceId) const {
  // The slots are added up, so a resource that stands in two of them counts for both: 100 in the
  // first and 20 in the third give 120. A resource in none of them gives 0.
  return (resource1 == resourceId ? amount1 : 0) + (resource2 == resourceId ? amount2 : 0) +
         (resource3 == resourceId ? amount3 : 0);
}

int AmbervineInGameStaticModel::GetResourceReward(const std::string& resourceId) const {
  return result_resource == resourceId ? amount_result : 0;
}

}  // namespace ambervine::shell
