#pragma once

#include "engine/records/value.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/data/game_static_model.h"
#include "shell/data/framework_records.h"
#include "shell/data/liveops_records.h"
#include "shell/data/people_records.h"
#include "shell/data/production_records.h"
#include "shell/data/zone_records.h"
#include "shell/decks/deck_records.h"
#include "shell/globals/globals_system.h"
#include "world/city/city_static_model.h"
#include "zones/game/zone_data.h"

namespace ambervine::shell {

template <class T>
using GameTable = kernel::RecordTable<T>;

/// The game's configuration: a table of rows by id for each kind of thing, as the server's bundle
/// gives them. `content/game/` holds a file for each table. `zones.Get(id)` is the row or null.
class AmbervineGameStaticModel final : public kernel::GameStaticModel {
 public:
  AmbervineGameStaticModel();

  GameTable<zones::AmbervineZoneStaticModel> zones;
  GameTable<GameZoneAttributeStaticModel> zoneAttributes;
  GameTable<GameZoneProgressAttributesStaticModel> zonesProgress;
  GameTable<WarehouseShelfStaticModel> shelfInfos;
  GameTable<world::CityStaticModel> cities;
  GameTable<DeckStaticModel> decks;
  GameTable<GlobalStaticModel> globals;
  GameTable<AmbervineGamePeopleStaticModel> people;
  GameTable<EmployeeAttributeGameStaticModel> employeeAttributes;
  GameTable<EmployeeTraitGameStaticModel> employeeTraits;
  GameTable<EmployeeTraitEffectGameStaticModel> employeeTraitEffects;
  GameTable<GameImprovementStaticModel> improvements;
  GameTable<InvestigationGameStaticModel> investigations;
  GameTable<PatienceParametersGameStaticModel> patienceParameters;
  GameTable<SatisfactionEventGameStaticModel> patienceEvents;
  GameTable<RequirementGameStaticModel> zoneRequirements;
  GameTable<RequirementGameStaticModel> improvementRequirements;
  GameTable<RequirementGameStaticModel> investigationRequirements;
  GameTable<RequirementGameStaticModel> productsRequirements;
  GameTable<GameSupplierStaticModel> suppliers;
  GameTable<ItemGameStaticModel> kitchenItems;
  GameTable<OvenGameTraitStaticModel> ovenTraits;
  GameTable<ManagerGameStaticModel> managers;
  GameTable<DeckModifierStaticModel> decksModifiers;
  GameTable<PremiumEmployeeGameStaticModel> premiumEmployees;
  Table<std::string, Value> affluence;
  GameTable<RotatingEventGameStaticModel> rotatingEvents;
  GameTable<RotatingEventRewardGameStaticModel> rotatingEventsRewards;
  GameTable<AmbervineGameTokenEntityStaticModel> tokenEntities;
  GameTable<CropGameStaticModel> crops;
  GameTable<ConverterGameStaticModel> converters;
  GameTable<RecipeGameStaticModel> recipes;
  GameTable<LiveopsOffersGameSlotStaticModel> liveopsOffersSlots;
  GameTable<LiveopsOffersGameOfferStaticModel> liveopsOffers;
  GameTable<LiveopsOffersGameWeeklyOfferStaticModel> liveopsWeeklyOffers;
  GameTable<LiveopsOffersGameVisualInfoStaticModel> liveopsOffersVisuals;
  GameTable<LiveopsOffersGameItemStaticModel> liveopsOffersItems;
  GameTable<GamePlayerLevelStaticModel> playerLevels;
  GameTable<GameLevelingOrderStaticModel> levelingOrders;
  GameTable<GameLevelingRewardsStaticModel> levelingRewards;
  GameTable<GameVideoPathStaticModel> videoPaths;
  GameTable<GameQuestCharacterStaticModel> questsCharacters;
  GameTable<CardGameStaticModel> cards;

  /// Null, with an error in the log, when there is none.
  AmbervineGameTokenEntityStaticModel* GetTokenEntity(const std::string& id) const;
};
RECORD(AmbervineGameStaticModel);

/// What the server keeps of the player, with what the game adds to it.
class AmbervineGameDynamicModel final : public kernel::GameDynamicModel {
 public:
  AmbervineGameDynamicModel();

  std::shared_ptr<RotatingEventGameDynamicModel> rotatingEvent;  // a new one replaces the old one
  kernel::RecordTable<TokenEntityDynamicModel> TokenEntities{kernel::TableReading::Merge};
};
RECORD(AmbervineGameDynamicModel);

struct AmbervineCurrencyConstants {
  static constexpr const char* Money = "money";
  static constexpr const char* Gems = "gems";
};

struct ProductsBonusesConstants {
  static constexpr const char* SELL_PRICE_BONUS_ID = "SELL_PRICE";
  static constexpr const char* CONVERTER_TIPS_PROBABILITY_ID = "CONVERTER_TIPS_PROBABILITY";
  static constexpr const char* QUALITY_BONUS_ID = "PRODUCT_QUALITY";
};

struct SalariesConstants {
  static constexpr const char* DEFAULT_PENDING_KEY = "HAS_DEFAULT_PENDING";
  static constexpr const char* DEFAULT_COUNT_KEY = "DEFAULT_COUNT";
  static constexpr const char* EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT =
      "EMPLOYEE_QUIT_MIN_TRIGGER_AMOUNT";
};

}  // namespace ambervine::shell
