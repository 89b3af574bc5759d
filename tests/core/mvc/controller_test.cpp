/*
 * Checks how controllers pair models with views made from a template. MonoController keeps a
 * single view and shows one model after another in it; PooledController takes a view for each
 * model from the ObjectPool on its object. Freed views are switched off and come back for the next
 * model.
 */
#include "core/mvc/controller.h"

#include <gtest/gtest.h>

#include "engine/engine.h"

namespace ambervine::core {
namespace {

struct Dish : IModel {
  explicit Dish(std::string id) : id(std::move(id)) {}
  std::string id;
  std::string GetId() const override { return id; }
  void SetId(const std::string& value) override { id = value; }
};
// A model of another type, for showing a controller something that its view cannot take.
struct Guest : IModel {
  std::string GetId() const override { return ""; }
  void SetId(const std::string&) override {}
};
class DishView final : public View<Dish> {
 public:
  void Show(Dish* dish) override { text = dish ? dish->id : "nothing"; }
  std::string text;
};

class Kitchen : public testing::Test {
 protected:
  Kitchen() {
    engine.templates.Register("DishView", [](SceneObject& root) { root.Add<DishView>(); });
  }
  Engine engine;
  SceneObject& object = engine.scenes.Lasting().Create("kitchen");
  Dish rice{"rice"}, fish{"fish"};
  Guest guest;
};

TEST_F(Kitchen, AMonoControllerUsesItsOneViewAgain) {
  auto& controller = object.Add<MonoController<Dish, DishView>>();
  controller.ViewTemplate = engine.templates.Find("DishView");
  DishView* view = controller.Show(&rice);
  EXPECT_EQ(view->text, "rice");
  // The view shows rice, so asking to free fish is refused and changes nothing.
  EXPECT_FALSE(controller.FreeView(static_cast<IModel*>(&fish)));
  EXPECT_TRUE(controller.FreeView(static_cast<IModel*>(&rice)));
  EXPECT_FALSE(view->Object().IsActive());
  EXPECT_EQ(controller.Show(&fish), view);
  EXPECT_TRUE(view->Object().IsActive());
  // The general interface accepts any model; one that is no Dish reaches the view as null.
  static_cast<IController&>(controller).Show(&guest);
  EXPECT_EQ(view->text, "nothing");
  // The plain view pointer would dangle after the destruction, whereas a Ref turns false.
  Ref<SceneObject> shown = view->Object();  // far from the controller by now
  controller.Destroy();
  // The engine has to run before the destroyed objects are gone.
  engine.RunFor(0.1);
  EXPECT_FALSE(shown) << "the view goes with its controller";
}

TEST_F(Kitchen, APooledControllerFindsViewsByTheVeryModel) {
  ObjectPool& pool = object.Add<ObjectPool>();
  pool.source = engine.templates.Find("DishView");
  pool.pooledParent = object;
  auto& controller = object.Add<PooledController<Dish, DishView>>();
  DishView* first = controller.Show(&rice);
  DishView* second = controller.Show(&fish);
  EXPECT_NE(first, second);
  // Has the id of the fish on show but another address; models are matched by address.
  Dish alike{"fish"};
  EXPECT_FALSE(controller.FreeView(static_cast<IModel*>(&alike)));
  EXPECT_TRUE(controller.FreeView(static_cast<IModel*>(&fish)));
  // The predicate accepts everything, so this also shows that the freed view is no longer
  // searched.
  EXPECT_EQ(controller.Find([](Dish*) { return true; }), first);
  EXPECT_EQ(controller.Show(&alike), second);
}

}  // namespace
}  // namespace ambervine::core
