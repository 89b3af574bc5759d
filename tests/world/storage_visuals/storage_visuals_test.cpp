/*
 * Feeds types and amounts to the storage visuals and looks at which model hangs on a hand.
 * Settings map amounts to template names, and a factory registered under an id makes the
 * controllers. Create returns the number by which later calls address a controller.
 */
#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"
#include "world/storage_visuals/storage_visuals_system.h"

namespace ambervine::world {
namespace {

TEST(StorageVisuals, ShowTheModelThatFitsTheAmount) {
  LogCapture log;
  Engine engine;
  for (const char* path : {"looks/tray_1", "looks/tray_3", "looks/table_1"}) {
    engine.templates.Register(path, [](SceneObject&) {});
  }
  StorageVisualSettings settings{{{"TRAY", {{0, ""}, {1, "1"}, {3, "3"}}, "looks", "tray_"},
                                  {"TABLE", {{1, "1"}}, "looks", "table_"}}};
  engine.Services().Instance(settings);
  engine.Services().Single<StorageVisualsSystem>();
  engine.Services()
      .Single<StorageVisualControllerFactory<StorageVisualController>,
              IStorageVisualControllerFactory>()
      .WithId("default");
  auto& visuals = engine.Services().Get<StorageVisualsSystem>();
  SceneObject& hand = engine.scenes.Lasting().Create("hand");
  auto shown = [&] {
    // A single child gives its name, otherwise the count is shown: "0" is an empty hand, and "2"
    // would mean that an old model was left behind.
    engine.Frame();
    return hand.ChildCount() == 1 ? hand.Child(0)->Name() : std::to_string(hand.ChildCount());
  };
  visuals.Initialize();
  ASSERT_EQ(visuals.Create(hand, "default"), 0);
  // An unknown factory id gives -1 and uses up no number, so the next one is 1.
  EXPECT_EQ(visuals.Create(hand, "other"), -1);
  EXPECT_EQ(visuals.Create(hand, "default"), 1);
  // The highest threshold not above the amount decides: for TRAY, 2 gives the model of 1, and 5
  // that of 3. At 0 the hand is empty, both with an empty name as for TRAY and without an entry as
  // for TABLE.
  struct {
    const char* type;
    int amount;
    const char* look;
  } cases[] = {{"TRAY", 0, "0"},        {"TRAY", 2, "tray_1"}, {"TRAY", 5, "tray_3"},
               {"TABLE", 5, "table_1"}, {"TABLE", 0, "0"},     {"TRAY", 1, "tray_1"}};
  for (const auto& each : cases) {
    visuals.RefreshStorageVisual(0, each.type, each.amount);
    EXPECT_EQ(shown(), each.look) << each.type << each.amount;
  }
  visuals.Remove(0);
  EXPECT_EQ(shown(), "0");
  visuals.RefreshStorageVisual(0, "TRAY", 1);
  EXPECT_TRUE(log.Has(LogLevel::Error, "#StorageVisuals# Could not find controller with ID 0."));
}

}  // namespace
}  // namespace ambervine::world
