#pragma once

#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "engine/base/ref.h"
#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "kernel/data/game_static_model.h"
#include "production/converters/converter_static_model.h"

namespace ambervine::zones {
class IZonesSystem;
}

namespace ambervine::production {

struct ConverterGameStaticModel;
class ConverterZoneController;
class ProductsRepository;

/// Finds kitchen stations.
class IConvertersService {
 public:
  virtual ~IConvertersService() = default;
  /// The first in the order of the zones that has a recipe for the item, built or not; null without
  /// one.
  virtual ConverterZoneController* GetConverterForItemId(const std::string& /*itemId*/) {
    return nullptr;
  }
  /// An attribute, with bonuses, of the first built station that makes the item; 0 without one.
  virtual float GetConverterAttribute(const std::string& /*itemId*/,
                                      const std::string& /*attributeId*/) const {
    return 0;
  }
  /// What the station makes from that level on, as far as that takes nothing else.
  virtual std::vector<const RecipeStaticModel*> GetUnlockedRecipesAtLevel(
      const std::string& /*converterId*/, int /*level*/) {
    return {};
  }
};

/// It notes on first use which station makes what; zones that come later aren't seen.
class ConvertersService final : public core::IGameService, public IConvertersService {
 public:
  void Dispose() override;
  ConverterZoneController* GetConverterForItemId(const std::string& itemId) override;
  float GetConverterAttribute(const std::string& itemId,
                              const std::string& attributeId) const override;
  std::vector<const RecipeStaticModel*> GetUnlockedRecipesAtLevel(const std::string& converterId,
                                                                  int level) override;

 private:
  Inject<zones::IZonesSystem> _zones;
  bool _isKnown = false;
  Table<std::string, Ref<ConverterZoneController>> _convertersByItem;
};

/// What the game data say about the stations; made on first use.
class ConverterRepository {
 public:
  /// Null, with an error in the log, when there is none.
  const ConverterStaticModel* GetConverterForZoneId(const std::string& zoneId) const;

 private:
  Inject<kernel::GameTable<ConverterGameStaticModel>> _data{"converters"};
  Inject<ProductsRepository> _products;
  mutable bool _isMade = false;
  mutable Table<std::string, ConverterStaticModel> _converters;
};

}  // namespace ambervine::production
