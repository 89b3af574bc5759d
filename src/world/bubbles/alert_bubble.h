#pragma once

#include <functional>
#include <string>

#include "engine/base/enum_names.h"
#include "engine/objects/scene_object.h"

namespace ambervine::world {

enum class eBubbleAlert {
  UNKNOWN = 0,
  ANGRY = 1,
  VERY_ANGRY = 2,
  HAPPY = 3,
  NEED_MONEY = 4,
  NEED_WATER = 5,
  DIRTY = 6,
  NO_STORAGE = 7,
  QUEUE_TIMEOUT = 8,
  SAD = 9,
  CUSTOM_ITEM = 10,
  SEEDS = 11,
  WATER = 12,
  SICKLE = 13,
  FISH_WEB = 14,
  FISH_FOOD = 15,
};
ENUM_NAMES(eBubbleAlert, UNKNOWN, ANGRY, VERY_ANGRY, HAPPY, NEED_MONEY, NEED_WATER, DIRTY,
           NO_STORAGE, QUEUE_TIMEOUT, SAD, CUSTOM_ITEM, SEEDS, WATER, SICKLE, FISH_WEB, FISH_FOOD);

/// A speech bubble over a person or a plot. A new alert takes the place of the one before.
class IAlertBubbleView {
 public:
  using Hidden = std::function<void(IAlertBubbleView&)>;
  virtual ~IAlertBubbleView() = default;
  virtual void BindView(const Ref<SceneObject>& parent) = 0;
  /// Stays until it is hidden.
  virtual void ShowAlert(eBubbleAlert alert) = 0;
  virtual void ShowAlertWithIcon(const std::string& itemId) = 0;
  /// Goes by itself, then calls back. A new alert before that drops the call-back.
  virtual void ShowOneShotAsync(eBubbleAlert alert, Hidden onHidden) = 0;
  /// Fades, then calls back, unless a new alert comes before that.
  virtual void HideAsync(Hidden onHidden) = 0;
  virtual void SetIdleBounce(bool isBouncing) = 0;
};

/// Without an owner it has no bubbles.
class IAlertBubbleViewPool {
 public:
  virtual ~IAlertBubbleViewPool() = default;
  virtual Ref<IAlertBubbleView> Spawn() { return nullptr; }
  /// It is gone at once.
  virtual void Despawn(const Ref<IAlertBubbleView>& /*view*/) {}
  /// Once it has faded.
  virtual void HideAndDespawn(const Ref<IAlertBubbleView>& /*view*/) {}
};

}  // namespace ambervine::world
