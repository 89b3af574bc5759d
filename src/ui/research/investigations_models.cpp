/*
 * Builds the models of the research screens afresh on each call, out of the research, recipe, zone
 * and text services, and keeps no result between calls. The menu joins innovations, grouped by
 * category, with qualities gathered from the built stations. Innovations pass through ModelOf and
 * qualities through QualityOf, and the popups start from the same two before they add costs, notes
 * and needs. IsOffered is the test they share for whether a research can be taken up. Pointers to
 * researches and recipes are borrowed from the services; the finished models hold values instead.
 */
#include "ui/research/investigations_models.h"

#include <algorithm>
#include <cmath>
#include <iterator>

#include "core/formatting/number_formatting.h"
#include "core/formatting/number_text.h"
#include "core/formatting/short_time.h"
#include "core/text/string_extensions.h"
#include "economy/currencies/currency_service.h"
#include "economy/data/economy_records.h"
#include "economy/research/investigations_system.h"
#include "engine/base/log.h"
#include "engine/texts/texts.h"
#include "production/converters/converter_zone_controller.h"
#include "production/products/products_service.h"
#include "shell/bonuses/bonuses_system.h"
#include "shell/numbers/prettifier_service.h"
#include "ui/navigation/navigation_service.h"
#include "ui/orders/orders_ui_service.h"
#include "ui/research/ui_investigations_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/products/product_info_service.h"
#include "zones/zone/zones_system.h"

namespace ambervine::ui {

using economy::ICurrencyService;

// The key is made from the upper-cased category: "grill" asks for "GRILL_GROUP_NAME".
std::string InvestigationsUIModelService::GroupName(const std::string& category) const {
  return _texts->Get(core::StringExtensions::ToUpper(category) + "_GROUP_NAME", "INVESTIGATIONS");
}

std::string InvestigationsUIModelService::Time(float seconds) const {
  return core::ShortTime(*_texts, seconds);
}

std::string InvestigationsUIModelService::RemainingTime(
    const economy::InvestigationController& research) const {
  if (!research.IsInProgress()) return "";
  return _texts->Get("UI_READY_IN", "UI") + " " + Time(research.RemainingTime());
}

std::string InvestigationsUIModelService::NameOf(
    const economy::InvestigationController& research) const {
  return _texts->Get(research.StaticModel().uniqueLocalizationKey + "_NAME", "INVESTIGATIONS");
}

// Searches the recipes for the one this research opens and returns at the first match. Once the
// research is unlocked the dish is no news any more, so the text is empty, as it is when no recipe
// matches.
std::string InvestigationsUIModelService::DishOf(
    const economy::InvestigationController& research) const {
  if (research.IsUnlocked()) return "";
  for (const auto& [id, recipe] : _products->Recipes()) {
    const std::string& dish = recipe.Item->Id;
    // The id alone isn't enough, since several recipes may name the same research; the dish must
    // also have the picture that the research shows.
    if (recipe.UnlockInvestigationId != research.Id() ||
        _icons->GetItemIcon(dish) != research.StaticModel().icon) {
      continue;
    }
    std::string needed, lacking;
    // Puts the comma before every name but the first: "flour", then "flour, milk".
    auto add = [](std::string& list, const std::string& name) {
      list += (list.empty() ? "" : ", ") + name;
    };
    // Each ingredient is named among the needed ones, and once more among the lacking ones if it
    // isn't in the house, so the second list is a part of the first.
    for (const auto& part : recipe.Ingredients) {
      const std::string name = core::StringExtensions::ToLower(_items->GetName(part.ItemId()));
      add(needed, name);
      if (!_orders->IsInHouse(part.ItemId())) add(lacking, name);
    }
    auto fill = [this](const char* key, auto&&... values) {
      return core::StringExtensions::Fill(_texts->Get(key, "UI"), values...);
    };
    const std::string facts = fill(
        "UI_NEW_DISH_FACTS", _numbers->ToShortNumber(std::round(_items->GetPrice(dish))), needed);
    return lacking.empty() ? facts : facts + " " + fill("UI_NOT_IN_HOUSE", lacking);
  }
  return "";
}

// The cases are tried in order: a running or finished research has no note, one tied to another
// city says so, and the rest tell their own duration or, if another one runs, the name and
// remaining time of that one.
std::string InvestigationsUIModelService::NoteOf(
    const economy::InvestigationController& research) const {
  if (research.IsInProgress() || research.IsAtMaxLevel()) return "";
  if (_requirements->IsLockedByCity(research.Id(), 1)) return _texts->Get("UI_ONLY_AT_HOME", "UI");
  const auto* running = _investigations->CurrentInvestigation();
  // There may be a current research that isn't in progress; it holds nothing up here, so the
  // duration is shown.
  if (!running || !running->IsInProgress()) {
    return core::StringExtensions::Fill(_texts->Get("UI_TAKES", "UI"), Time(research.Duration()));
  }
  return core::StringExtensions::Fill(_texts->Get("UI_RESEARCH_RUNS", "UI"), NameOf(*running),
                                      Time(running->RemainingTime()));
}

bool InvestigationsUIModelService::IsOffered(
    const economy::InvestigationController& research) const {
  // Doesn't ask whether another research runs. ModelOf and QualityOf add that for their buttons,
  // while the count of ready ones leaves it out and so stays the same during a research.
  return !_requirements->IsLockedByCity(research.Id(), 1) && _service->CanBeImprove(research.Id());
}

InvestigationModel InvestigationsUIModelService::ModelOf(
    const economy::InvestigationController& research) const {
  const economy::InvestigationGameStaticModel& data = research.StaticModel();
  InvestigationModel model;
  model.id = research.Id();
  model.icon = data.icon;
  model.name = NameOf(research);
  // Unlocked is asked first, so a finished research is CLAIMED even if its city or its next level
  // would lock it. The requirements are those of the level to come: at level 0 they are asked for
  // level 1.
  if (research.IsUnlocked()) {
    model.state = eInvestigationStates::CLAIMED;
  } else if (_requirements->IsLockedByCity(research.Id(), 1) ||
             _requirements->HasPendingLevelRequirements(research.Id(), research.Level() + 1)) {
    model.state = eInvestigationStates::LOCKED;
  }
  // Needs the state from above: LOCKED and CLAIMED can't be improved, whatever IsOffered says.
  model.canBeImproved = model.state == eInvestigationStates::DEFAULT &&
                        !_service->ThereAreInvestigationsInProgress() && IsOffered(research);
  model.isRunning = research.IsInProgress();
  return model;
}

std::optional<InvestigationModel> InvestigationsUIModelService::GetInvestigation(
    const std::string& id) const {
  const auto* research = _investigations->GetInvestigation(id);
  return research ? std::optional(ModelOf(*research)) : std::nullopt;
}

InvestigationsMenuModel InvestigationsUIModelService::GetInvestigationsMenuUIModel() const {
  return {GetInnovationGroups(), GetQualityGroups()};
}

InnovationGroups InvestigationsUIModelService::GetInnovationGroups() const {
  InnovationGroups groups, elsewhere;  // nothing of the latter is to be had in this city
  for (const auto& [category, all] : _investigations->GetInvestigationsGroupByType("Innovation")) {
    // One research that this city allows is enough to keep the category in front. A category
    // without any counts as elsewhere, because all_of is true for an empty list.
    const bool isElsewhere = std::ranges::all_of(all, [this](const auto* research) {
      return _requirements->IsLockedByCity(research->Id(), 1);
    });
    auto& group = (isElsewhere ? elsewhere : groups).emplace_back();
    group.name = GroupName(category);
    for (const auto* research : all) group.investigations.push_back(ModelOf(*research));
  }
  // Appended last, so categories of other cities come after those of this one, and both parts keep
  // the order in which they were met.
  std::ranges::move(elsewhere, std::back_inserter(groups));
  return groups;
}

// The recipe may be null, which counts as locked. The price, in contrast, comes from the item that
// belongs to the research and needs no recipe.
QualityModel InvestigationsUIModelService::QualityOf(
    const economy::InvestigationController& research,
    const production::RecipeStaticModel* recipe) const {
  std::string item = _products->GetItemID(research.Id());
  QualityModel model;
  model.id = research.Id();
  model.icon = research.StaticModel().icon;
  model.name = NameOf(research);
  model.price = _numbers->ToShortNumber(_items->GetPrice(item));
  model.stars = research.Level();
  model.maxStars = research.MaxLevel();
  model.isRunning = research.IsInProgress();
  // The null test has to come first, as the id is read through the pointer.
  model.isLocked = !recipe || !_products->IsRecipeUnlocked(recipe->Id);
  model.canBeImproved =
      !model.isLocked && !_service->ThereAreInvestigationsInProgress() && IsOffered(research);
  return model;
}

std::vector<InvestigationsUIModelService::Quality> InvestigationsUIModelService::Qualities() const {
  std::vector<Quality> qualities;
  auto stations = _zones->Find<production::ConverterZoneController>([](const auto& zone) {
    return zone.IsBuilt() &&
           zone.Converter().ConverterType == production::eConverterType::ON_DEMAND;
  });
  for (const auto* station : stations) {
    for (const production::RecipeStaticModel* recipe : station->Converter().Recipes) {
      const std::string& id = recipe->Item->QualityInvestigationID;
      const auto* research = id.empty() ? nullptr : _investigations->GetInvestigation(id);
      // Recipes whose item has no quality research are left out, but they still take part in the
      // test below.
      if (research) qualities.push_back({research, recipe});
      // Tested after the recipe was added, so the first closed one is still listed as what comes
      // next. With A open, B and C closed, the list has A and B.
      if (!_products->IsRecipeUnlocked(recipe->Id)) break;
    }
  }
  return qualities;
}

int InvestigationsUIModelService::GetInvestigationsReadyToImproveAmount() const {
  int count = 0;
  for (const auto& [category, all] : _investigations->GetInvestigationsGroupByType("Innovation")) {
    for (const auto* research : all) count += IsOffered(*research);
  }
  for (const auto& [research, recipe] : Qualities()) {
    // Qualities also lists a closed recipe for each station, and that one must not count as ready.
    count += _products->IsRecipeUnlocked(recipe->Id) && IsOffered(*research);
  }
  return count;
}

QualityGroups InvestigationsUIModelService::GetQualityGroups() const {
  // Groups are keyed by the translated name, not by the category, so categories that read the same
  // on the screen fall into one group.
  Table<std::string, InvestigationsGroupModel<QualityModel>> byName;
  for (const auto& [research, recipe] : Qualities()) {
    std::string name = GroupName(research->StaticModel().category);
    byName[name].name = name;
    byName[name].investigations.push_back(QualityOf(*research, recipe));
  }
  QualityGroups groups;
  for (auto& [name, group] : byName) groups.push_back(std::move(group));
  return groups;
}

ZoneAttributesUIModelsService::Attributes InvestigationsUIModelService::AttributesOf(
    const economy::InvestigationController& research) const {
  const economy::InvestigationGameStaticModel& data = research.StaticModel();
  // Without this, an empty bonus list would make the last index -1 below.
  if (data.bonusId.empty() || data.bonus.empty()) return {};
  auto last = static_cast<int>(data.bonus.size()) - 1;
  float now = _bonuses->GetGlobalBonus(data.bonusId);
  // The entry at the current level is what the next level adds: with 0.2 now and 0.1 at that
  // index, next is 0.3. The index is held at the last entry, so level 3 of a list of three reads
  // index 2 and not past the end.
  float next = now + data.bonus[std::min(research.Level(), last)];
  auto format = [&](float value) { return core::FillNumber(data.deltaFormat, value); };
  return {{.Id = research.Id(),
           .Family = "INVESTIGATION",
           .Icon = data.iconBonus,
           .ColorKey = data.color,
           .BaseValue = now,
           .Value = now,
           .NextValue = next,
           .DiffValue = next,
           .FormattedValue = format(now),
           .NextFormattedValue = format(next),
           .DiffFormattedValue = format(std::abs(next))}};
}

std::optional<InnovationModel> InvestigationsUIModelService::GetInvestigationInnovationUIModel(
    const std::string& id) const {
  const auto* research = _investigations->GetInvestigation(id);
  if (!research) return std::nullopt;
  InnovationModel model;
  model.investigation = ModelOf(*research);
  // The description is found by localizationKey, while NameOf uses uniqueLocalizationKey; the two
  // keys needn't be equal.
  model.unformattedDescription =
      _texts->Get(research->StaticModel().localizationKey + "_DESC", "INVESTIGATIONS");
  model.dish = DishOf(*research);
  model.bonus = research->CurrentBonus();
  model.attributes = AttributesOf(*research);
  model.remainingTime = RemainingTime(*research);
  model.cost = {{ICurrencyService::RESEARCH_TOKENS_CURRENCY, research->TokenCost()},
                {ICurrencyService::MONEY_CURRENCY, research->MoneyCost()}};
  model.canStart = _service->CanStart(id);
  model.note = NoteOf(*research);
  model.needs = _needs->GetInvestigationsRequirementsInfoModel(id);
  return model;
}

std::optional<QualityInfoModel> InvestigationsUIModelService::GetInvestigationQualityPopupUIModel(
    const std::string& id) const {
  const auto* research = _investigations->GetInvestigation(id);
  if (!research) return std::nullopt;
  std::string item = _products->GetItemID(id);
  const production::RecipeStaticModel* recipe = _products->GetRecipeForItem(item);
  QualityInfoModel model;
  model.quality = QualityOf(*research, recipe);
  // Replaces the research's name and icon, which QualityOf has set, with those of the product. It
  // has to stay after that call, or they would be overwritten.
  model.quality.name = _items->GetName(item);
  model.quality.icon = _icons->GetItemIcon(item);
  // Locked is asked before maxed. IsMaxed compares the stars, so the quality must be filled by
  // now.
  model.description = _texts->Get(model.quality.isLocked ? "UI_INVESTIGATIONS_QUALITY_LOCKED_DESC"
                                  : model.IsMaxed()      ? "UI_INVESTIGATIONS_QUALITY_MAXED_DESC"
                                                         : "UI_INVESTIGATIONS_QUALITY_DESC",
                                  "UI");
  model.productionTime = recipe ? _info->CookingTime(*recipe) : "";
  // The sell bonus is a factor on the price, so 1 is taken off to get the gain: 1.25 gives 0.25,
  // which is shown as a percentage.
  auto starBonus = [&](int addedStars) {
    return "+" +
           _numbers->ToPercentage(_products->GetItemQualitySellBonus(item, addedStars) - 1, "N0");
  };
  model.starBonus = starBonus(0);
  // At the last star there is no next one to compare with, so the current gain stands alone.
  if (!model.IsMaxed()) model.starBonus += " › " + starBonus(1);
  model.remainingTime = RemainingTime(*research);
  model.cost = {{ICurrencyService::MONEY_CURRENCY, research->MoneyCost()},
                {ICurrencyService::RESEARCH_TOKENS_CURRENCY, research->TokenCost()}};
  model.sold = _service->GetCurrentSellsForCurrentQuality(id);
  model.soldNeeded = _service->GetRequiredSellsToLevelUp(id);
  model.canLevelUp = _service->HaveEnoughSells(id) && _service->CanStart(id);
  model.note = NoteOf(*research);
  // An open recipe leaves the needs empty.
  if (model.quality.isLocked) model.needs = _needs->GetItemRequirementsInfoUIModel(item);
  return model;
}

// The zone is looked up first, and its lack is logged; a research that isn't found ends the call
// without a message. Of the research's model, just the name and the icon are used.
std::optional<InvestigationNeededModel>
InvestigationsUIModelService::GetInvestigationNeededMenuUIModel(const std::string& ownerId,
                                                                const std::string& id) const {
  const auto* zone = _zones->Find<zones::AmbervineZoneController>(ownerId);
  if (!zone) {
    Log::Error("No zone found with id " + ownerId + ". Aborting");
    return std::nullopt;
  }
  const auto* research = _investigations->GetInvestigation(id);
  if (!research) return std::nullopt;
  InvestigationModel missing = ModelOf(*research);
  InvestigationNeededModel model;
  model.title = _texts->Get(
      zone->AmbervineModel().StaticModel().localizationKey + "_AUTORESTOCK_TITLE", "UI");
  model.description = _texts->Get("UI_AUTORESTOCK_LOCKED_DESC", "UI");
  // The need is put together by hand and names both sides: the zone that waits as owner, and the
  // research it waits for as required.
  model.need.RequirementType = eZoneRequirementType::INVESTIGATION;
  model.need.OwnerId = ownerId;
  model.need.RequiredId = id;
  model.need.RequiredRawType = NavigationConstants::TARGET_TYPE_RESEARCH;
  model.need.Name = missing.name;
  model.need.Icon = missing.icon;
  return model;
}

}  // namespace ambervine::ui
