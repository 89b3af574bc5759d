#pragma once

#include <string>

#include "engine/container/inject.h"

namespace ambervine::economy {
class IUpdateQuestsService;
}
namespace ambervine::tutorial {
class ITutorialsSystem;
}

namespace ambervine::production {

class IProductsService;

/// The open screens that show kitchen stations.
class IUIKitchenConvertersEventsListener {
 public:
  virtual ~IUIKitchenConvertersEventsListener() = default;
  virtual void OnItemGenerated(const std::string& /*zoneId*/) {}
  virtual void OnInputStorageUpdated(const std::string& /*zoneId*/) {}
  virtual void OnConverterOutputItemsChanged(const std::string& /*zoneId*/) {}
};

/// Tells the rest of the game what happens in the kitchen stations.
class ConvertersEventsEmitter final {
 public:
  void OnInputStorageUpdated(const std::string& zoneId) const;
  void OnItemGenerated(const std::string& zoneId, const std::string& itemId, int amount) const;
  void OnOutputCapacityChanged(const std::string& zoneId) const;
  void OnInputStorageEmpty() const;

 private:
  Inject<IProductsService> _products;
  Inject<economy::IUpdateQuestsService> _quests;
  Inject<tutorial::ITutorialsSystem> _tutorials;
  Listeners<IUIKitchenConvertersEventsListener> _screens;
};

}  // namespace ambervine::production
