/*
 * Checks how written place records turn into parts of a zone. The first test builds a zone from a
 * small JSON text and reads back its slots, camera point and opening effect. The second goes
 * through the real content and makes sure that the effects named there exist.
 */
#include <gtest/gtest.h>

#include "engine/assets/content.h"
#include "engine/base/log.h"
#include "engine/engine.h"
#include "engine/records/json.h"
#include "world/effects/world_fx.h"
#include "zones/game/ambervine_zone_view.h"
#include "zones/game/zone_places.h"
#include "zones/slots/slot_view.h"

namespace ambervine::zones {
namespace {

TEST(Places, SayWhatASlotNeedsAndWhatTheCameraLooksAt) {
  Engine engine;
  SceneObject& zone = engine.scenes.Main().Create("Zone");
  auto& view = zone.Add<AmbervineZoneView>();
  // "after" is an index into this same list, so 0 makes the client slot the one that PROCESS
  // depends on.
  AddPlaces(zone, view, FromJson<PlacesRecord>(R"({
    "slots": [
      {"type": "CLIENT", "place": [1, 0, 0], "turn": 90, "isRemote": true},
      {"type": "PROCESS", "after": 0, "isRemote": true, "remotePoint": [0, 0, 5], "fades": false}],
    "eye": [2, 0, 3], "zoom": 0.75,
    "inauguration": "sparks", "inaugurationPlace": [0, 4, 0]})"));
  Ref<SlotView> client = zone.Find("CLIENT")->Get<SlotView>();
  Ref<SlotView> work = zone.Find("PROCESS")->Get<SlotView>();
  // Without a remote point of its own the slot gets one in front of it: turned by 90 degrees it
  // faces along x, so 1 + 1 = 2. The turn brings rounding, hence the tolerance.
  EXPECT_NEAR(client->remotePoint->Position().x, 2, 1e-5) << "a metre ahead";
  EXPECT_EQ(client->SlotDependency(), nullptr);
  EXPECT_EQ(work->slotDependency, client);
  EXPECT_EQ(work->remotePoint->Position(), Vector3(0, 0, 5));
  EXPECT_FALSE(work->crossfadeAnimation);
  EXPECT_EQ(view.FindZoomPoint()->Object().Position(), Vector3(2, 0, 3));
  EXPECT_EQ(view.FindZoomPoint()->zoom, 0.75f);
  EXPECT_EQ(view.inaugurationFxType, "sparks");
  EXPECT_EQ(view.inaugurationFXPivot->Position(), Vector3(0, 4, 0));
}

TEST(Places, OpenWithEffectsThatAreThere) {
  Engine engine;
  const auto settings = LoadContent<world::WorldFxSettings>(engine.assets, "settings/worldFx");
  for (const std::string& file : engine.assets.List("places")) {
    const std::string effect = LoadContent<PlacesRecord>(engine.assets, file).inauguration;
    // A place may open without an effect, so an empty name passes.
    EXPECT_TRUE(effect.empty() || settings.effects.contains(effect)) << file;
  }
}

}  // namespace
}  // namespace ambervine::zones
