#include "ui/zones/models/zone_name.h"

#include "engine/texts/texts.h"
#include "zones/game/ambervine_zone_controller.h"

namespace ambervine::ui {

std::string NameOf(const zones::AmbervineZoneController& zone, const Texts& texts) {
  const zones::AmbervineZoneStaticModel& data = zone.AmbervineModel().StaticModel;
  const std::string& key =
      data.uniqueLocalizationKey.empty() ? data.localizationKey : data.uniqueLocalizationKey;
  return texts.Get(key + "_NAME", "ZONES");
}

}  // namespace ambervine::ui
