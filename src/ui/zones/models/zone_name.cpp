/*
 * Finds the words for a zone's name, trying a key for that one zone before the key of its kind.
 */
#include "ui/zones/models/zone_name.h"

#include <algorithm>

#include "engine/texts/texts.h"
#include "zones/game/ambervine_zone_controller.h"

namespace ambervine::ui {

std::string NameOf(const zones::AmbervineZoneController& zone, const Texts& texts) {
  const zones::AmbervineZoneStaticModel& data = zone.AmbervineModel().StaticModel();
  const std::string& key =
      data.uniqueLocalizationKey.empty() ? data.localizationKey : data.uniqueLocalizationKey;
  const std::string& id = zone.Model().id;
  // Id "desk_3" with key "DESK" tries "DESK_3_NAME"; without a '_' the suffix is empty.
  std::string own = key + id.substr(std::min(id.rfind('_'), id.size())) + "_NAME";
  return texts.Get(texts.Has(own, "ZONES") ? own : key + "_NAME", "ZONES");
}

}  // namespace ambervine::ui
