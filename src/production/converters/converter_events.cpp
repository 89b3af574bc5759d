/*
 * Passes station events on to products, quests, tutorials and the open screens. It keeps no state
 * of its own, and the caller has to report each change once, because amounts are added up.
 */
#include "production/converters/converter_events.h"

#include "economy/economy_ports.h"
#include "production/products/products_service.h"
#include "tutorial/tutorial_ports.h"

namespace ambervine::production {

void ConvertersEventsEmitter::OnItemGenerated(const std::string& zoneId, const std::string& itemId,
                                              int amount) const {
  _products->AddItemManufactured(itemId, amount);
  // One batch counts three times, by station, by item and in total: 3 units add 3 to each
  // statistic. The screens are told last, after products and quests have their new amounts.
  _quests->AddQuestStatisticValue("PRODUCE_MANUFACTURED_FROM_CONVERTER_" + zoneId, amount);
  _quests->AddQuestStatisticValue("PRODUCE_MANUFACTURED_OF_TYPE_" + itemId, amount);
  _quests->AddQuestStatisticValue("PRODUCE_MANUFACTURED_OF_TYPE_ANY", amount);
  _screens.Tell(&IUIKitchenConvertersEventsListener::OnItemGenerated, zoneId);
}

void ConvertersEventsEmitter::OnInputStorageUpdated(const std::string& zoneId) const {
  _screens.Tell(&IUIKitchenConvertersEventsListener::OnInputStorageUpdated, zoneId);
}

void ConvertersEventsEmitter::OnOutputCapacityChanged(const std::string& zoneId) const {
  _screens.Tell(&IUIKitchenConvertersEventsListener::OnConverterOutputItemsChanged, zoneId);
}

void ConvertersEventsEmitter::OnInputStorageEmpty() const {
  // Takes no zone, as the tutorial is the same whichever station runs empty.
  _tutorials->TryStartTutorial("NEW_TUT_WAREHOUSE");
}

}  // namespace ambervine::production
