#pragma once

#include <string>
#include <string_view>

#include "engine/base/table.h"
#include "engine/container/container.h"
#include "shell/bonuses/stat.h"

namespace ambervine::shell {

/// Sums up what researches, improvements and cards give. A bonus belongs to an owner (a zone, say)
/// or to the whole city; each source sets its own share of it. Nothing of it is saved: the sources
/// give their shares anew after a load.
class IBonusesSystem {
 public:
  virtual ~IBonusesSystem() = default;
  // 0 for one that nobody has given.
  virtual float GetGlobalBonus(std::string_view bonusId) const = 0;
  virtual float GetLocalAndGlobalBonus(std::string_view ownerId,
                                       std::string_view bonusId) const = 0;
  virtual float GetLocalBonus(std::string_view ownerId, std::string_view bonusId) const = 0;
  virtual void UpdateLocalBonus(const std::string& ownerId, const std::string& bonusId,
                                const std::string& sourceId, float value) = 0;
  virtual void UpdateGlobalBonus(const std::string& bonusId, const std::string& sourceId,
                                 float value) = 0;
  /// Forgets all bonuses of an owner.
  virtual void Remove(const std::string& ownerId) = 0;
  virtual void RemoveLocalBonus(const std::string& ownerId, const std::string& bonusId,
                                const std::string& sourceId) = 0;
  virtual void RemoveBonus(const std::string& bonusId, const std::string& sourceId) = 0;

  /// What the city's are made of; null when nobody keeps that.
  virtual const StatsController* GlobalStats() const { return nullptr; }

  /// Another number after each change: until then, what was worked out from bonuses holds.
  int Version() const { return _version; }

 protected:
  int _version = 0;
};

class BonusesSystem final : public IBonusesSystem {
 public:
  float GetGlobalBonus(std::string_view bonusId) const override;
  float GetLocalAndGlobalBonus(std::string_view ownerId, std::string_view bonusId) const override;
  float GetLocalBonus(std::string_view ownerId, std::string_view bonusId) const override;
  void UpdateLocalBonus(const std::string& ownerId, const std::string& bonusId,
                        const std::string& sourceId, float value) override;
  void UpdateGlobalBonus(const std::string& bonusId, const std::string& sourceId,
                         float value) override;
  void Remove(const std::string& ownerId) override;
  void RemoveLocalBonus(const std::string& ownerId, const std::string& bonusId,
                        const std::string& sourceId) override;
  void RemoveBonus(const std::string& bonusId, const std::string& sourceId) override;
  const StatsController* GlobalStats() const override { return &_global; }

 private:
  Table<std::string, StatsController> _local;  // by owner
  StatsController _global;
};

struct BonusesUtils {
  /// How much shorter something gets with a speed bonus: 0.25 gives 0.8.
  static float GetReductionMultiplierFromBonus(float bonus) { return 1 / (bonus + 1); }
};

struct BonusesInstaller {
  void InstallBindings(Container& container) const {
    container.Single<BonusesSystem, IBonusesSystem>();
  }
};

}  // namespace ambervine::shell
