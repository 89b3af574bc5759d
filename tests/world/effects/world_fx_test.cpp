/*
 * Fills the effect system up to its limit for one kind, then lets time free the places. The game
 * and the settings are registered as services before the system is fetched. Effects appear as
 * children of the game's root object, where the test counts them.
 */
#include "world/effects/world_fx.h"

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "shell/game/game_root.h"
#include "shell/numbers/prettifier_service.h"

namespace ambervine::world {
namespace {

struct FakeGame final : shell::IGameRoot {
  explicit FakeGame(SceneObject& object) : object(object) {}
  bool IsPlaying() const override { return true; }
  void SaveSoon() override {}
  void SaveNow() override {}
  SaveHold HoldSaves() override { return nullptr; }
  void SaveJourney() override {}
  void Pause() override {}
  SceneObject& Root() override { return object; }
  // A reference, so the root object has to outlive this game.
  SceneObject& object;
};

TEST(WorldFx, PlaysSoManyOfAKindAtOnce) {
  Engine engine;
  FakeGame game(engine.scenes.Lasting().Create("Root"));
  Container& services = engine.Services();
  services.Instance<shell::IGameRoot>(game);
  services.Install<shell::PrettyNumbersModuleInstaller>();
  WorldFxSettings settings{{{"coins", {.icons = {"coin"}, .count = 2, .seconds = 1}}}};
  services.Instance(settings);
  services.Single<WorldFxSystem>();
  auto& effects = services.Get<WorldFxSystem>();
  auto play = [&](const char* type) {
    return effects.SpawnFX(type, "coins", {1, 0, 0}, Quaternion(1, 0, 0, 0));
  };
  // Neither the type nor the fallback is in the settings, so nothing is spawned.
  EXPECT_FALSE(effects.SpawnFX("gone", "lost", {}, {}));
  for (int i = 0; i < WorldFxSystem::MAX_FX_BY_TYPE; ++i) {
    // Odd turns name the kind directly and even ones reach it through the fallback; both count
    // towards the same limit.
    Ref<WorldFxController> effect = play(i % 2 ? "coins" : "gone");
    ASSERT_TRUE(effect);
    effect->SetAmount(5);
  }
  EXPECT_FALSE(play("coins"));
  // Past the 1 second of the settings the effects have ended and their places are free.
  engine.RunFor(1.2);
  EXPECT_TRUE(play("coins"));
  EXPECT_EQ(game.object.ChildCount(), WorldFxSystem::MAX_FX_BY_TYPE) << "they are used again";
}

}  // namespace
}  // namespace ambervine::world
