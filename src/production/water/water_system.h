#pragma once

#include "core/game/game_service.h"
#include "core/game/save_part.h"
#include "engine/base/ref.h"
#include "engine/container/inject.h"
#include "engine/records/record.h"

namespace ambervine::zones {
class AmbervineZoneController;
class IZonesSystem;
}  // namespace ambervine::zones

namespace ambervine::production {

struct WaterPersistentData {
  int fillAmount = 0;
  float cooldown = 0;  // seconds left of the current refill
};
RECORD(WaterPersistentData);

/// Hears of every change of the water.
class IWaterEventsListener {
 public:
  virtual ~IWaterEventsListener() = default;
  virtual void OnValueChange() {}
};

/// The city's water. It refills by itself up to its capacity; whoever adds more may overfill it.
class IWaterController {
 public:
  virtual ~IWaterController() = default;
  /// Takes all or nothing.
  virtual bool TryRemoveWater(int amount) = 0;
  virtual void AddWater(int amount) = 0;
  virtual int GetFillAmount() const = 0;
  /// 0 to 1
  virtual float GetFillPercentage() const = 0;
  virtual int GetCapacity() const = 0;
};

/// How large the tank is, and how fast it refills.
class IWaterDataProvider {
 public:
  virtual ~IWaterDataProvider() = default;
  virtual int Capacity() const { return 25; }
  virtual float Cooldown() const { return 0.5f; }  // seconds a refill
  virtual int Production() const { return 1; }     // units a refill
};

class WaterSystem final : public core::IGameService,
                          public core::ISavePart,
                          public IWaterController {
 public:
  void Initialize() override { _data = {}; }
  void Tick(float deltaTime) override;
  void Dispose() override { _data = {}; }

  bool TryRemoveWater(int amount) override;
  void AddWater(int amount) override;
  int GetFillAmount() const override { return _data.fillAmount; }
  float GetFillPercentage() const override;
  int GetCapacity() const override { return _provider->Capacity(); }

  Value GenerateDefaultSaveModel() const override;
  Value GenerateSaveModel() const override;
  /// None: an empty tank.
  void LoadSaveModel(const Value& saved) override;

 private:
  Inject<IWaterDataProvider> _provider;
  Listeners<IWaterEventsListener> _listeners;
  WaterPersistentData _data;
};

/// The figures of the tank that stands in the city. Without one there is no water.
class WaterDataProvider final : public IWaterDataProvider {
 public:
  int Capacity() const override;
  float Cooldown() const override;
  int Production() const override { return 1; }

 private:
  const zones::AmbervineZoneController* Tank() const;
  Inject<zones::IZonesSystem> _zones;
  mutable Ref<const zones::AmbervineZoneController> _tank;  // asked for in every frame
};

}  // namespace ambervine::production
