#include "zones/game/zone_marks.h"

#include "core/formatting/number_formatting.h"
#include "engine/animation/animator.h"
#include "engine/objects/scene_object.h"
#include "engine/texts/texts.h"
#include "zones/game/ambervine_zone_controller.h"
#include "zones/zone/zones_system.h"

namespace ambervine::zones {

void SpecialZoneBuildeableIndicator::Refresh() {
  auto* zone = _zonesSystem->Find<AmbervineZoneController>(zoneId);
  if (!zone) return;
  const AmbervineZoneStaticModel& data = zone->AmbervineModel().StaticModel;
  title->text = data.uniqueLocalizationKey.empty()
                    ? _texts->Get(data.localizationKey, "ZONES")
                    : _texts->Get(data.uniqueLocalizationKey + "_NAME", "ZONES");
  title->crest = data.icon;
  title->isCrestGrey = !zone->CanBeUpgraded();
}

void SpecialZoneBuildeableIndicator::Hide() {
  Ref<Animator> animator = Object().Get<Animator>();
  bool isGoing = Object().IsActiveInTree() && animator && !animator->GetBool("IsVisible");
  if (!isGoing) ZoneIndicator::Hide();
}

void ZoneReadyToCompleteIndicator::Show() {
  if (const ZoneController* zone = _zonesSystem->Find(zoneId)) {
    nextLevelLabel->text = core::IntExtensions::ToDotSeparated(zone->Model().level + 1, "N0");
  }
  ZoneIndicator::Show();
}

}  // namespace ambervine::zones
