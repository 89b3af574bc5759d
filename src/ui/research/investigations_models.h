#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "ui/zones/models/requirements_ui_model_service.h"
#include "ui/zones/models/zone_attributes_ui_models_service.h"

namespace ambervine::economy {
class InvestigationController;
}
namespace ambervine::production {
class IProductsService;
struct RecipeStaticModel;
}  // namespace ambervine::production
namespace ambervine::shell {
class PrettifierService;
}

namespace ambervine::ui {

class OrdersUIService;
class ProductInfoService;
class UIInvestigationsService;
class UIIconService;
class UIItemsService;

enum class eInvestigationStates { DEFAULT = 0, LOCKED = 1, CLAIMED = 2 };

struct InvestigationModel {
  std::string id, icon, name;
  eInvestigationStates state = eInvestigationStates::DEFAULT;
  bool canBeImproved = false, isRunning = false;
};

/// The quality of a product.
struct QualityModel {
  std::string id, icon, name, price;
  int stars = 0, maxStars = 0;
  bool isLocked = false;  // the recipe isn't open
  bool canBeImproved = false, isRunning = false;
};

template <class T>
struct InvestigationsGroupModel {
  std::string name;
  std::vector<T> investigations;
};
using InnovationGroups = std::vector<InvestigationsGroupModel<InvestigationModel>>;
using QualityGroups = std::vector<InvestigationsGroupModel<QualityModel>>;
struct InvestigationsMenuModel {
  InnovationGroups innovations;
  QualityGroups qualities;
};

struct InnovationModel {
  InvestigationModel investigation;
  std::string unformattedDescription;  // with a place for the bonus
  std::string dish;  // what the new dish brings and is made of; empty for anything else
  float bonus = 0;
  ZoneAttributesUIModelsService::Attributes attributes;  // the bonus as its next level makes it
  std::string remainingTime;                             // while it runs
  Table<std::string, double> cost;
  bool canStart = true;  // no other one runs
  std::string note;      // how long it takes, or which one runs before it
  RequirementsUIModelService::Requirements needs;
};

struct QualityInfoModel {
  QualityModel quality;
  std::string description, productionTime;
  std::string starBonus;      // what the stars add to the price, now and with the next one
  std::string remainingTime;  // while it is being improved
  std::string note;           // as above
  Table<std::string, double> cost;
  int sold = 0, soldNeeded = 0;
  bool canLevelUp = false;                         // enough were sold, and no research runs
  RequirementsUIModelService::Requirements needs;  // of the recipe
  bool IsMaxed() const { return quality.stars == quality.maxStars; }
};

/// A zone that can't restock by itself yet.
struct InvestigationNeededModel {
  std::string title, description;
  RequirementsInfoUIModel need;
};

/// What the research screens show.
class InvestigationsUIModelService final {
 public:
  // None for a research, or a zone, that there isn't.
  std::optional<InvestigationModel> GetInvestigation(const std::string& id) const;
  std::optional<InnovationModel> GetInvestigationInnovationUIModel(const std::string& id) const;
  InvestigationsMenuModel GetInvestigationsMenuUIModel() const;
  /// Of those that the menu shows.
  int GetInvestigationsReadyToImproveAmount() const;
  std::optional<QualityInfoModel> GetInvestigationQualityPopupUIModel(const std::string& id) const;
  std::optional<InvestigationNeededModel> GetInvestigationNeededMenuUIModel(
      const std::string& ownerId, const std::string& id) const;

 private:
  /// All innovations, by category.
  InnovationGroups GetInnovationGroups() const;
  struct Quality {
    const economy::InvestigationController* research;
    const production::RecipeStaticModel* recipe;
  };
  /// The dishes of the kitchen stations, each station's up to the first that isn't open yet.
  std::vector<Quality> Qualities() const;
  QualityGroups GetQualityGroups() const;
  ZoneAttributesUIModelsService::Attributes AttributesOf(
      const economy::InvestigationController& research) const;
  InvestigationModel ModelOf(const economy::InvestigationController& research) const;
  QualityModel QualityOf(const economy::InvestigationController& research,
                         const production::RecipeStaticModel* recipe) const;
  std::string GroupName(const std::string& category) const;
  /// Before it is begun: how long it takes, or what it waits for.
  std::string NoteOf(const economy::InvestigationController& research) const;
  std::string NameOf(const economy::InvestigationController& research) const;
  /// What nobody has cooked yet sells for, what it needs, and what of that isn't there.
  std::string DishOf(const economy::InvestigationController& research) const;
  /// Whether it could be begun in this city, while no other one runs.
  bool IsOffered(const economy::InvestigationController& research) const;
  std::string RemainingTime(const economy::InvestigationController& research) const;
  std::string Time(float seconds) const;

  Inject<Texts> _texts;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<economy::IRequirementsSystem> _requirements;
  Inject<production::IProductsService> _products;
  Inject<zones::IZonesSystem> _zones;
  Inject<shell::IBonusesSystem> _bonuses;
  Inject<shell::PrettifierService> _numbers;
  Inject<OrdersUIService> _orders;
  Inject<ProductInfoService> _info;
  Inject<RequirementsUIModelService> _needs;
  Inject<UIInvestigationsService> _service;
  Inject<UIIconService> _icons;
  Inject<UIItemsService> _items;
};

}  // namespace ambervine::ui
