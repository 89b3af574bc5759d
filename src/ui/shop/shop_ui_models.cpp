/*
 * Turns game data, store products and the player's state into plain models for the shop's screens.
 * A getter first looks up its record; when that is missing it returns none or a model that says
 * there is no offer. The models are snapshots, so their states and remaining times hold for the
 * moment of the call. Only the set of products already logged as missing outlives a call.
 */
#include "ui/shop/shop_ui_models.h"

#include <algorithm>
#include <numeric>

#include "core/formatting/currency_conversor.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "engine/base/log.h"
#include "engine/texts/culture.h"
#include "engine/texts/texts.h"
#include "kernel/data/game_static_model.h"
#include "liveops/purchases/native_in_apps.h"
#include "liveops/purchases/sales_use_cases.h"
#include "liveops/spins/spins_system.h"
#include "people/data/people_records.h"
#include "people/premium/premium_employees_system.h"
#include "shell/data/framework_records.h"
#include "shell/globals/globals_system.h"
#include "ui/shop/shop_ui_service.h"
#include "ui/staff/employees_ui_model_service.h"

namespace ambervine::ui {

using core::CurrencyConversor;
using economy::eCardRarity;
using economy::ICurrencyService;

namespace {

constexpr const char* kSheet = "SHOP";
constexpr const char* BUILDER_STATIC_ID = "builders_";
constexpr const char* DEFAULT_BUILDER_TITLE_KEY = "vantry_builder";
constexpr int kDefaultDailyClaims = 5;

SpinUIModel::eState StateOf(const SpinUIModel& model, bool isFree) {
  using enum SpinUIModel::eState;
  // The order matters: a chest that isn't free costs gems whatever its counters say, and a used up
  // day wins over a cooldown. With 60 seconds left, 5 of 5 claims give NO_MORE_VIDEOS and 4 of 5
  // give VIDEO_COOLDOWN. A limit of 0 is no limit.
  if (!isFree) return GEMS;
  if (model.maxDailyClaims > 0 && model.timesClaimedToday >= model.maxDailyClaims) {
    return NO_MORE_VIDEOS;
  }
  return model.timeLeftForAvailability > 0 ? VIDEO_COOLDOWN : VIDEO_AVAILABLE;
}

}  // namespace

std::vector<CardOddsModel> GetCardOdds(int cards, const std::vector<float>& probabilities,
                                       const std::vector<int>& guaranteed) {
  std::vector<CardOddsModel> odds;
  // Capped at the number of cards, so that the rest left to chance, cards - sure, can't fall below
  // zero.
  const int sure = std::min(std::accumulate(guaranteed.begin(), guaranteed.end(), 0), cards);
  const auto all = static_cast<float>(std::max(cards, 1));
  for (const auto& [name, rarity] : EnumNamesOf(static_cast<const eCardRarity*>(nullptr))) {
    // The size before the push is the position of this rarity, so both lists must follow the order
    // of the enum's names. Entries missing at the end count as 0.
    std::size_t index = odds.size();
    const float chance = index < probabilities.size() ? probabilities[index] / 100 : 0;
    const int atLeast = index < guaranteed.size() ? guaranteed[index] : 0;
    // Guaranteed cards plus a share of the rest. With 10 cards, 3 of them guaranteed, 2 of those
    // of this rarity, and a chance of 30 %, it is (2 + 0.3 * 7) / 10 = 0.41, or 41 %.
    const float part =
        (static_cast<float>(atLeast) + chance * static_cast<float>(cards - sure)) / all;
    odds.push_back({rarity, Culture::Current().Format(part, "0.#%"), atLeast});
  }
  return odds;
}

std::optional<InAppUIModel> ShopUIModelsService::GetInAppModel(const std::string& packId) const {
  auto pack = _sales->Pack(packId);
  if (!pack || !_store->areNativeInAppsLoaded()) return {};
  InAppUIModel model;
  model.inAppId = pack->id;
  model.title = _texts->Get(pack->localizationKey, kSheet);
  model.discount = pack->fakeDiscount;
  auto found = _store->nativeInApps().find(pack->sku);
  if (found == _store->nativeInApps().end()) {
    // second is true only for a new sku, so a missing product is logged once and not with every
    // refresh. The pack is still returned.
    if (_missingProducts.insert(pack->sku).second) {
      Log::Error("#IN_APPS# could not get native inapp with sku = " + pack->sku);
    }
    model.price = "???";
  } else {
    const liveops::NativeInApp& product = found->second;
    auto write = [&](float price) {
      return CurrencyConversor::ToString(product.currencyCode, price);
    };
    model.price = write(product.priceValue);
    // Worked back from the price that is really paid: 7.00 with a discount of 0.3 gives 7 / 0.7 =
    // 10.00.
    if (model.discount > 0) model.originalPrice = write(product.priceValue / (1 - model.discount));
  }
  model.isAvailable = _shop->IsInAppAvailable(packId);
  model.hasAllInAppContent = _shop->HasAllInAppContent(packId);
  model.gemsAmount = pack->GetResourceReward(ICurrencyService::GEMS_CURRENCY);
  model.tokensAmount = pack->GetResourceReward(ICurrencyService::RESEARCH_TOKENS_CURRENCY);
  model.buildersAmount = liveops::SalesUseCases::GetBuildersReward(*pack);
  model.cardsAmount = pack->cardsAmount;
  model.managers = pack->managers;
  model.guaranteedAmount = pack->guaranteedAmount;
  model.raritiesProbability = pack->raritiesProbability;
  return model;
}

PremiumEmployeeUIModel ShopUIModelsService::GetPremiumEmployeeUIModel() const {
  using enum ePremiumEmployeeWidgetState;
  PremiumEmployeeUIModel model;
  const people::PremiumEmployeeModel* offer = _premium->PremiumEmployee();
  // The untouched model has the state NO_EMPLOYEE.
  if (!offer) return model;
  model.premiumEmployeeId = offer->staticModel->id;
  model.mostEmployees = _employees->GetMaxEmployees();
  const bool hasRoom = _employees->GetCurrentEmployees() < model.mostEmployees;
  // Hired is asked first, so that somebody who took the last place shows as HIRED and not as
  // NO_ROOM.
  model.state = _premium->IsPremiumEmployeeHired(model.premiumEmployeeId) ? HIRED
                : hasRoom                                                 ? NOT_HIRED
                                                                          : NO_ROOM;
  model.person = _employees->ToModel(offer->employee.Get());
  model.gemsCost = offer->staticModel->gemsCost;
  model.remainingTime = _premium->RemainingTime();
  return model;
}

std::optional<InGameUIModel> ShopUIModelsService::GetInGameModel(const std::string& packId) const {
  // The cast gives null for a row of another type too, which then counts as unknown.
  auto pack = std::dynamic_pointer_cast<const shell::AmbervineInGameStaticModel>(
      _gameData->GetInGame(packId));
  if (!pack) return {};
  return InGameUIModel{.id = pack->id,
                       .title = _texts->Get(pack->code + "_TITLE", kSheet),
                       .costResource = pack->resource,
                       .cost = pack->amount,
                       .productAmount = pack->amount_result};
}

InGameUIModel ShopUIModelsService::GetBuilderInGameModel(int number) const {
  // Number 3 asks for builders_3. Without such a row the cost stays at -1, which marks the pack as
  // not for sale, and the caller still has a title to show.
  std::string id = BUILDER_STATIC_ID + std::to_string(number);
  if (auto model = GetInGameModel(id)) return *std::move(model);
  return {.id = id,
          .title = _texts->Get(DEFAULT_BUILDER_TITLE_KEY, kSheet),
          .costResource = ICurrencyService::GEMS_CURRENCY};
}

std::optional<SpinUIModel> ShopUIModelsService::GetSpinModel(const std::string& spinId) const {
  const liveops::SpinController* spin = _spins->GetSpin(spinId);
  if (!spin) return {};
  const shell::AmbervineSpinGameStaticModel& row = spin->StaticModel();
  SpinUIModel model;
  model.id = row.id;
  model.title = _texts->Get(row.localizationKey, "UI");
  model.rarity = core::StringExtensions::ToEnum<eCardRarity>(row.rarity);
  // Turning the value back into its name reveals a word that names no rarity. This is only logged,
  // and the chest is still returned.
  if (NameOf(model.rarity) != row.rarity) Log::Error("Unhandled spin rarity = " + row.rarity);
  if (!row.iconName.empty()) model.picture = row.iconName;
  model.gemsCost = row.amount;
  model.timesClaimedToday = spin->TimesClaimedToday();
  // One that opens once a day needs no count.
  if (row.controllerType != liveops::SpinController::kDaily) {
    // A daily chest keeps the limit of 0, so StateOf goes by its remaining time alone.
    model.maxDailyClaims = _globals->GetInt("VIDEO_SPIN_MAX_DAILY_CLAIMS", kDefaultDailyClaims);
  }
  model.timeLeftForAvailability = spin->TimeLeftForAvailability();
  model.cardsAmount = row.cardsAmount;
  model.odds = GetCardOdds(row.cardsAmount, row.raritiesProbability, row.guaranteedAmountByRarity);
  // Comes last because StateOf reads the claims, the limit and the time from the model.
  model.state = StateOf(model, row.freeLaunch);
  return model;
}

}  // namespace ambervine::ui
