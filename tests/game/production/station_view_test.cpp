/*
 * Runs the converter's views in a bare engine, without zones or services. The tests hand data to a
 * view, let a chosen stretch of time pass and look at the scene objects, often in the middle of an
 * animation. What matters most is that newer data win over an animation still under way, and that
 * hidden widgets keep their data until they are seen. The last two tests cover where goods stand
 * and what survives a change of the station's look.
 */
#include <set>

#include <gtest/gtest.h>

#include "engine/engine.h"
#include "engine/scenery/thing.h"
#include "production/converters/converter_view.h"

namespace ambervine::production {
namespace {

TEST(StationView, HidesGoodsSlowly) {
  Engine engine;
  SceneObject& object = engine.scenes.Lasting().Create("rice");
  object.SetActive(false);
  auto& view = object.Add<ConverterItemView>();
  view.SetIcon("🍚");
  view.SetData(2, true);
  engine.RunFor(1);
  EXPECT_EQ(object.Local().scale.x, 1);
  view.SetData(0, true);
  // Too short for the goods to finish shrinking. The object is switched off only at the end, so it
  // must still be active here.
  engine.RunFor(0.1);
  EXPECT_TRUE(object.IsActive());
  // Goods that come back halfway have to stop the hiding, or its end would switch off an object
  // that is in use again.
  view.SetData(1, true);
  engine.RunFor(1);
  EXPECT_TRUE(object.IsActive()) << "they are there again";
  view.SetData(0, true);
  engine.RunFor(1);
  EXPECT_FALSE(object.IsActive());
}

TEST(StationView, CountsIngredientsWhileTheyAreSeen) {
  Engine engine;
  AmbervineItemStaticModel rice{.Id = "RICE", .Icon = "🍚"}, fish{.Id = "FISH", .Icon = "salmon"};
  SceneObject& object = engine.scenes.Lasting().Create("widget");
  object.SetActive(false);
  auto& widget = object.Add<ConverterWorldWidget>();
  auto shown = [&](const char* item) {
    return object.Find(item)->Get<ConverterWorldIngredientWidget>()->ShownAmount();
  };
  // Data given to a hidden widget are only kept. The children are made when it becomes visible,
  // and then show 8 at once without counting up.
  widget.SetData({{&rice, 8}, {&fish, 0}});
  EXPECT_EQ(object.ChildCount(), 0) << "nobody sees it";
  widget.SetVisible(true);
  EXPECT_EQ(shown("RICE"), 8);
  // While the widget itself is still growing, a new amount is shown directly instead of being
  // counted.
  widget.SetData({{&rice, 9}, {&fish, 0}});
  EXPECT_EQ(shown("RICE"), 9) << "it is still growing";

  engine.RunFor(1);
  widget.SetData({{&rice, 1}, {&fish, 0}});
  // Halfway through the count from 9 down to 1 the number must lie strictly between the two.
  engine.RunFor(ConverterWorldIngredientWidget::TWEEN_AMOUNT_DURATION / 2);
  EXPECT_GT(shown("RICE"), 1);
  EXPECT_LT(shown("RICE"), 9);
  // The count towards 1 is still running. It has to give way to the new one, or the number would
  // end at 1.
  widget.SetData({{&rice, 9}, {&fish, 0}});
  engine.RunFor(1);
  EXPECT_EQ(shown("RICE"), 9) << "as it was before the change";
  widget.SetData({{&rice, 9}, {&fish, 2}});
  engine.RunFor(ConverterWorldIngredientWidget::TWEEN_AMOUNT_DURATION / 2);
  // The row goes away while its number is being counted, and comes back a second later with
  // another amount. The old count must not reach for a row that is gone.
  widget.SetData({{&rice, 9}});  // while the fish is being counted
  engine.RunFor(1);
  widget.SetData({{&rice, 9}, {&fish, 0}});

  widget.SetVisible(false);
  // The hidden widget still shows the old 9 after a second, and takes over the 3 only when it is
  // made visible.
  widget.SetData({{&rice, 3}, {&fish, 0}});
  engine.RunFor(1);
  EXPECT_FALSE(object.IsActive());
  EXPECT_EQ(shown("RICE"), 9);
  widget.SetVisible(true);
  EXPECT_EQ(shown("RICE"), 3);

  // These pairs fit the square root of the count, rounded up: 7 gives about 2.6 and so 3 rows, 9
  // fits 3 exactly, and 10 needs a fourth.
  const std::pair<int, int> rows[] = {{0, 0}, {2, 2}, {7, 3}, {9, 3}, {10, 4}};
  for (auto [ingredients, expected] : rows) {
    EXPECT_EQ(ConverterWorldWidget::GetRowCount(ingredients), expected);
  }
}

TEST(StationView, LaysGoodsSideBySide) {
  Engine engine;
  AmbervineItemStaticModel rice{.Id = "RICE"}, fish{.Id = "FISH"}, leaf{.Id = "LEAF"};
  auto& view = engine.scenes.Lasting().Create("station").Add<ConverterZoneView>();
  // The objects are named after the item's id in small letters, so RICE is found as rice.
  auto place = [&](const char* name) {
    return view.Object()
        .Find(ConverterZoneView::PRODUCT_VIEWS_NAME)
        ->Find(name)
        ->Local()
        .position.x;
  };
  view.ShowProducts({{&rice, 1}, {&fish, 1}});
  // LEAF arrives in the middle of the list, before FISH, which already stands there. Places must
  // go by what is free and not by the position in the list, or two goods would share one.
  view.ShowProducts({{&rice, 1}, {&leaf, 1}, {&fish, 1}});
  EXPECT_EQ((std::set{place("rice"), place("leaf"), place("fish")}).size(), 3u);
  const float first = place("rice");
  // An amount of 0 gives up the place. RICE and LEAF both do so, and LEAF then gets the first free
  // one, which was that of RICE, and not its own old one.
  view.ShowProducts({{&rice, 0}, {&leaf, 0}, {&fish, 1}});
  view.ShowProducts({{&rice, 0}, {&leaf, 1}, {&fish, 1}});
  EXPECT_EQ(place("leaf"), first) << "where there is room now";
}

TEST(StationView, KeepsGoodsAndSteamWhenItsLookChanges) {
  Engine engine;
  // The two looks differ in the height of their points, which equals the level. The height of the
  // goods thus tells which look they are attached to.
  for (int level : {1, 2}) {
    engine.templates.Register("looks/kettle_0" + std::to_string(level), [level](SceneObject& look) {
      for (const char* point :
           {ConverterZoneView::INGREDIENT_VIEWS_NAME, ConverterZoneView::PRODUCT_VIEWS_NAME,
            ConverterZoneView::UI_POINT}) {
        look.AddChild(point).SetLocalPosition({0, level, 0});
      }
      look.AddChild("pot").Add<Thing>(std::make_shared<Model>());
    });
  }
  auto& view = engine.scenes.Lasting().Create("station").Add<ConverterZoneView>();
  view.templateFolder = "looks";
  view.templatePrefix = "kettle_";
  view.Initialize();
  // Looked up anew on each call, because a change of look replaces the instance and the pot in it.
  auto isSteaming = [&] { return !view.SceneInstance()->GetInChildren<Thing>()->isIdle; };
  AmbervineItemStaticModel sauce{.Id = "SAUCE"};
  view.ShowLevel(1);
  EXPECT_FALSE(isSteaming());
  view.ShowProducts({{&sauce, 1}});
  view.ShowWork(true);
  // A Ref and not a plain pointer, so that the test can ask afterwards whether the object is still
  // alive.
  Ref<SceneObject> goods = view.Object().Find(ConverterZoneView::PRODUCT_VIEWS_NAME)->Find("sauce");
  EXPECT_EQ(goods->Position().y, 1);
  view.ShowLevel(2);
  // One frame lets the removal of the old look take effect. Goods that were still attached to it
  // would be gone by the check below.
  engine.Frame();
  ASSERT_TRUE(goods);
  EXPECT_EQ(goods->Position().y, 2);
  // ShowWork was called for the first look only, so the view has to remember it and apply it to
  // the new pot.
  EXPECT_TRUE(isSteaming());
}

}  // namespace
}  // namespace ambervine::production
