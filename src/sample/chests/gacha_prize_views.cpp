/*
 * Fills the views of chest prizes. Setup keeps a copy of the prize, and Show runs the three steps
 * that the subclasses define. Both subclasses use model.json as a key, one for a resource and the
 * other for a character's clothes, and log an error when it isn't found.
 */
#include "sample/chests/gacha_prize_views.h"

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/scenery/people_artist.h"
#include "engine/scenery/varied_look.h"
#include "kernel/data/game_static_model.h"
#include "ui/staff/portraits_service.h"

namespace ambervine::sample {

void GachaPrizeView::Setup(const kernel::GachaPrizesModel& prize) {
  model = prize;
  Show();
}

void GachaPrizeView::Show() {
  SetupJson();
  SetupValue();
  SetupHighlitght();
}

void IconGachaView::SetupJson() {
  if (const kernel::ResourceStaticModel* resource = _gameData->resources.Get(model.json)) {
    imgHolder.picture = resource->icon;
  } else {
    Log::Error("Unable to load " + model.json + "Icon from resources");
  }
}

void IconGachaView::SetupHighlitght() {
  if (model.highlight) imgHolder.Wear("HighlightedPrize");
}

void CharacterGachaView::SetupJson() {
  auto clothes = LoadContent<Table<std::string, std::string>>(*_assets, "template/clothes");
  if (const std::string* worn = clothes.Find(model.json)) {
    // The seed is fixed, so it adds no variation between one prize and the next.
    character.Set(_portraits->GetLook(MakeVariedLook(_artist->Data(), *worn, 0)));
  } else {
    // Without clothes there is no look to set, so the portrait is hidden.
    character.SetShown(false);
    Log::Error("Unable to find " + model.json + " in resources");
  }
}

}  // namespace ambervine::sample
