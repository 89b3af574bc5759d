#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "engine/container/inject.h"
#include "zones/game/zone_save_models.h"

namespace ambervine::zones {

/// The amounts of items that the player wants to have in a zone. A research allows it.
class ISmartStorageSubController {
 public:
  class IListener {
   public:
    virtual ~IListener() = default;
    virtual void OnAmountSet(const std::string& itemId, int amount) = 0;
  };
  virtual ~ISmartStorageSubController() = default;
  virtual bool IsFeatureUnlocked() const = 0;
  virtual std::string InvestigationRequiredID() const = 0;
  virtual int MaxAmount() const = 0;
  virtual std::vector<std::string> AvailableItemIds() const = 0;
  /// It outlives this, or is taken away with null.
  virtual void SetListener(IListener* listener) = 0;
  virtual int GetAmountForItem(const std::string& itemId) const = 0;
  virtual void SetAmountForItem(const std::string& itemId, int amount) = 0;
  virtual SmartStorageSaveModel GenerateSaveModel() const = 0;
  /// As it was, whether the research is known yet or not. Nobody is told.
  virtual void LoadSaveModel(const SmartStorageSaveModel& saveModel) = 0;
};

/// Zones that have it.
class ISmartStorageZone {
 public:
  virtual ~ISmartStorageZone() = default;
  virtual const std::string& ZoneId() const = 0;
  virtual bool IsSmartStorageEnabled() const = 0;
  virtual ISmartStorageSubController& SmartStorage() const = 0;
};

/// All amounts together don't exceed the maximum: a new one lowers the largest of the others.
class SmartStorageBaseSubController : public ISmartStorageSubController {
 public:
  void SetListener(IListener* listener) override { _listener = listener; }
  int GetAmountForItem(const std::string& itemId) const override;
  void SetAmountForItem(const std::string& itemId, int amount) override;
  SmartStorageSaveModel GenerateSaveModel() const override { return {_storage}; }
  void LoadSaveModel(const SmartStorageSaveModel& saveModel) override {
    _storage = saveModel.items;
  }

 protected:
  void TellListener(const std::string& itemId) const;
  Table<std::string, int> _storage;  // the player's amounts

 private:
  int Sum() const;
  void BalanceAmounts(const std::string& ingredientID);
  IListener* _listener = nullptr;
};

}  // namespace ambervine::zones
