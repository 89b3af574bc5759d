#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/game/game_service.h"
#include "core/game/kept_records.h"
#include "core/game/save_part.h"
#include "engine/base/table.h"
#include "engine/container/factory.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"
#include "kernel/data/record_table.h"

namespace ambervine::economy {
class IInvestigationsSystem;
}
namespace ambervine::liveops {
class IVideosSystem;
}
namespace ambervine::production {
struct GameSupplierStaticModel;
class IDeliverySystem;
class IProductsService;
}  // namespace ambervine::production
namespace ambervine::shell {
class GlobalsSystem;
class IBonusesSystem;
}  // namespace ambervine::shell

namespace ambervine::zones {

class ISuppliersSystem;
class IZonesSystem;
class SuppliersZoneController;

struct SupplierSaveModel {
  std::string productId;
  int amount = 0;
};
RECORD(SupplierSaveModel);

struct SuppliersSystemSaveModel {
  float remainingTime = 0;
  bool hasRequest = false;
};
RECORD(SuppliersSystemSaveModel);

/// Brings one ingredient with every delivery, as many units as the player has ordered.
class SupplierController {
 public:
  explicit SupplierController(const production::GameSupplierStaticModel& data) : _data(data) {}
  const std::string& Product() const;
  /// Empty when it needs none.
  const std::string& RequiredResearch() const;
  int Amount() const { return _amount; }
  /// Of all suppliers together.
  int MaxAmount() const;
  void SetAmount(int amount) { _amount = amount; }
  /// Its research is done, and something can be cooked with the ingredient.
  bool IsAvailable() const;

 private:
  const production::GameSupplierStaticModel& _data;
  int _amount = 0;
  Inject<ISuppliersSystem> _system;
  Inject<economy::IInvestigationsSystem> _investigations;
  Inject<production::IProductsService> _products;
};

/// The standing orders. While there are any, a timer runs; at its end a lorry sets out with all of
/// them, and once it has delivered the timer runs again.
class ISuppliersSystem {
 public:
  using Suppliers = std::vector<SupplierController*>;
  virtual ~ISuppliersSystem() = default;
  // Seconds; those until the next lorry leaves.
  virtual float RemainingTime() const = 0;
  virtual float Duration() const = 0;
  virtual float Progress() const = 0;  // from 0 to 1
  /// Something is ordered.
  virtual bool IsOnGoing() const = 0;
  virtual bool IsDelivering() const = 0;

  virtual Suppliers AllSuppliers() const = 0;
  virtual Suppliers GetAvailableProducts() const = 0;
  /// Null, with an error in the log, for an unknown id.
  virtual SupplierController* GetSupplier(const std::string& id) const = 0;
  /// How much all of them bring at most.
  virtual int GetSupplierMaxAmount() const = 0;
  /// For every delivery from now on. What is too much is taken from the largest of the others.
  virtual void MakeOrUpdateRequest(const std::string& product, int amount) = 0;

  /// Lets the lorry leave now.
  virtual void AccelerateSupplier() = 0;
  virtual bool CanAccelerate() const = 0;
  virtual float Cooldown() const = 0;  // seconds until it can be done again
  /// All packages are in the warehouse.
  virtual void DeliverFinished() = 0;
};

class SuppliersSystem final : public core::IGameService,
                              public core::ISavePart,
                              public ISuppliersSystem {
 public:
  static constexpr const char* VIDEO_PATH_STEP_COOLDOWN = "VIDEO_SUPPLIER_COOLDOWN";
  static constexpr const char* SUPPLIER_PRICE_BONUS = "SUPPLIERS_PRICE";

  void Initialize() override;
  void Tick(float deltaTime) override;
  void Dispose() override;

  float RemainingTime() const override { return _remainingTime; }
  float Duration() const override;
  float Progress() const override;
  bool IsOnGoing() const override { return _hasRequest; }
  bool IsDelivering() const override { return _isDelivering; }
  Suppliers AllSuppliers() const override;
  Suppliers GetAvailableProducts() const override;
  SupplierController* GetSupplier(const std::string& id) const override;
  int GetSupplierMaxAmount() const override;
  void MakeOrUpdateRequest(const std::string& product, int amount) override;
  void AccelerateSupplier() override;
  bool CanAccelerate() const override { return _cooldown <= 0; }
  float Cooldown() const override { return _cooldown; }
  void DeliverFinished() override { _isDelivering = false; }
  /// How much less the city's suppliers ask for.
  float GetSuppliersPriceBonus() const;

  Value GenerateSaveModel() const override;
  void LoadSaveModel(const Value& saved) override;

 private:
  SupplierController* Find(const std::string& product) const;
  SuppliersZoneController* Zone() const;
  int TotalAmount() const;
  void ResetTimer() { _remainingTime = Duration(); }
  /// Sends what is ordered; answers whether that is anything.
  bool TrySendLorry();
  void FixAmountRequested(const std::string& product);
  float GetAccelerationCooldown() const;

  Inject<kernel::GameTable<production::GameSupplierStaticModel>> _data{"suppliers"};
  Inject<IZonesSystem> _zones;
  Inject<production::IDeliverySystem> _delivery;
  Inject<shell::GlobalsSystem> _globals;
  Inject<liveops::IVideosSystem> _videos;
  Inject<shell::IBonusesSystem> _bonuses;
  Factory<SupplierController> _factory;
  Table<std::string, std::unique_ptr<SupplierController>> _suppliers;  // by item
  core::KeptRecords _kept;
  float _remainingTime = 0;
  float _cooldown = 0;
  bool _hasRequest = false;
  bool _isDelivering = false;
};

}  // namespace ambervine::zones
