/*
 * Checks controllers that show models of mixed types in pooled views. GenericPooledController
 * works with the one ObjectPool on its object, and PooledByTypeController picks such a controller
 * by a type name. Views go from the pool to a model and back, and the tests follow them by address
 * and by the number of pooled elements.
 */
#include "core/mvc/pooled_controllers.h"

#include <gtest/gtest.h>

#include "engine/base/log.h"
#include "engine/engine.h"

namespace ambervine::core {
namespace {

struct Drink : IModel {
  std::string GetId() const override { return "drink"; }
  void SetId(const std::string&) override {}
};
class DrinkView final : public View<Drink> {
 public:
  void Show(Drink*) override {}
  // Still does the cleaning of the base class; the count tells how many controllers handled the
  // view.
  void Clean() override {
    View::Clean();
    ++timesCleaned;
  }
  int timesCleaned = 0;
};

class Bar : public testing::Test {
 protected:
  Bar() {
    engine.templates.Register("DrinkView", [](SceneObject& root) { root.Add<DrinkView>(); });
    engine.templates.Register("Empty", [](SceneObject&) {});
  }
  // Gives each controller an object and a pool of its own. The controller is not handed the pool
  // but finds it on the object they share.
  Ref<GenericPooledController> MakeController(const char* views) {
    SceneObject& object = engine.scenes.Lasting().Create("drinks");
    ObjectPool& pool = object.Add<ObjectPool>();
    pool.source = engine.templates.Find(views);
    pool.pooledParent = object;
    return object.Add<GenericPooledController>();
  }
  // Counts free elements as well as shown ones, so it grows only when a new view is made.
  static int CountOf(const GenericPooledController& controller) {
    return static_cast<int>(controller.Pool()->pooledElements.size());
  }
  static DrinkView* Find(const GenericPooledController& controller, const Drink& wanted) {
    return controller.Find<Drink, DrinkView>([&](Drink& drink) { return &drink == &wanted; });
  }

  Engine engine;
  Drink tea, milk, water, juice;
};

TEST_F(Bar, FreedViewsShowTheNextModels) {
  Ref<GenericPooledController> controller = MakeController("DrinkView");
  for (Drink* drink : {&tea, &milk, &water}) {
    EXPECT_EQ(controller->Show(drink)->BaseModel(), drink);
  }
  DrinkView* view = Find(*controller, milk);
  ASSERT_TRUE(view);
  EXPECT_TRUE(controller->FreeView(&milk));
  EXPECT_FALSE(controller->FreeView(&milk)) << "nothing shows it any more";
  EXPECT_FALSE(Find(*controller, milk));
  // The view that milk gave back is used again, so the count stays at 3.
  EXPECT_EQ(controller->Show(&juice), view);
  EXPECT_EQ(CountOf(*controller), 3);
  // Freeing null succeeds, as there is nothing to do.
  EXPECT_TRUE(controller->FreeView(static_cast<IModel*>(nullptr)));
  EXPECT_TRUE(controller->FreeView(static_cast<IUpdatableView*>(nullptr)));

  controller->FreeAll();
  // Free views still exist but are not searched, not even by a predicate that accepts all.
  EXPECT_FALSE(controller->Find([](SceneObject&) { return true; }));
  EXPECT_FALSE(view->BaseModel());
  EXPECT_EQ(CountOf(*controller), 3);

  Ref<SceneObject> object = view->Object();
  controller->Dispose();
  // The disposed objects are gone after a frame; the Ref then turns false.
  engine.Frame();
  EXPECT_FALSE(object);
  // Disposal empties the controller without ending its use: it makes one new view.
  controller->Show(&tea);
  EXPECT_EQ(CountOf(*controller), 1);
}

TEST_F(Bar, ATemplateWithoutAViewShowsNothing) {
  LogCapture log;
  Ref<GenericPooledController> controller = MakeController("Empty");
  EXPECT_FALSE(controller->Show(&tea));
  EXPECT_TRUE(log.Has(LogLevel::Error, "can't show models"));
  // The object made from the useless template must not remain among the shown ones.
  EXPECT_FALSE(controller->Find([](SceneObject&) { return true; }));
}

TEST_F(Bar, EachTypeHasItsPool) {
  LogCapture log;
  SceneObject& object = engine.scenes.Lasting().Create("bar");
  auto& bar = object.Add<PooledByTypeController>();
  EXPECT_FALSE(bar.FreeView(static_cast<IModel*>(nullptr))) << "there is nobody to ask";
  auto hot = MakeController("DrinkView"), cold = MakeController("DrinkView"),
       unused = MakeController("DrinkView");
  // The type hot appears twice; the first entry wins, so the last controller stays empty.
  bar.Pools = {{"hot", hot}, {"cold", cold}, {"hot", unused}};

  ASSERT_TRUE(bar.Show("hot", &tea));
  IUpdatableView* glass = bar.Show("cold", &water);
  EXPECT_EQ(bar.FindPool("hot"), hot.Get());
  // Naming a type asks that controller alone, and water is shown by the cold one.
  EXPECT_FALSE(bar.FreeView("hot", &water));
  EXPECT_TRUE(bar.FreeView(&tea));
  EXPECT_FALSE(bar.FreeView(&tea));
  EXPECT_TRUE(bar.FreeView(glass));
  // Without a type the controllers are asked in order until one agrees. The hot one cleans the
  // view but refuses it, the cold one cleans and frees it, and the third is not reached: 2.
  EXPECT_EQ(dynamic_cast<DrinkView&>(*glass).timesCleaned, 2) << "by each one that was asked";
  EXPECT_EQ(CountOf(*unused), 0);

  // Type names are compared with their case.
  EXPECT_FALSE(bar.Show("Hot", &tea));
  EXPECT_TRUE(log.Has(LogLevel::Warning, "Controller bar does not support the type Hot"));

  bar.Show("hot", &tea);
  bar.Show("cold", &water);
  bar.FreeAll();
  EXPECT_FALSE(Find(*hot, tea) || Find(*cold, water));
}

}  // namespace
}  // namespace ambervine::core
