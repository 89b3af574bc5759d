#pragma once

#include <memory>

#include "generic/stats/stat.h"

namespace ambervine::generic {

/// Ties a layer of one stat to the same layer of another. A change of the source arrives when the
/// target's layer is next built anew.
class StatLinker {
 public:
  StatLinker(std::shared_ptr<IStat> source, EStatValueType layer)
      : source(std::move(source)), valueType(layer) {}
  virtual ~StatLinker() = default;

  const std::shared_ptr<IStat> source;
  const EStatValueType valueType;

  virtual void ApplyTo(Stat& stat) = 0;
  virtual void UnApplyFrom(Stat& stat) = 0;

 protected:
  void Change(Stat& stat, float amount) const;
};

/// Passes on a share of the source's value, cut to a whole number.
class RatioBasedLinker final : public StatLinker {
 public:
  RatioBasedLinker(std::shared_ptr<IStat> source, float ratio, EStatValueType layer)
      : StatLinker(std::move(source), layer), ratio(ratio) {}

  const float ratio;
  /// What it passes on now.
  int Value() const;
  void ApplyTo(Stat& stat) override { Change(stat, static_cast<float>(Value())); }
  void UnApplyFrom(Stat& stat) override { Change(stat, -static_cast<float>(Value())); }
};

}  // namespace ambervine::generic
