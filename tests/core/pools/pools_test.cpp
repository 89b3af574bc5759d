/*
 * Checks three pools that hand out scene objects and take them back: InternalPool, ObjectPool and
 * Pool. A free object is switched off and waits under a holder; a new one is made when none is
 * free. The tests also cover objects that were there before, were destroyed elsewhere or belong to
 * no pool.
 */
#include <gtest/gtest.h>

#include "core/pools/internal_pool.h"
#include "core/pools/object_pool.h"
#include "core/pools/pool.h"
#include "engine/engine.h"

namespace ambervine::core {
namespace {

class Coin final : public Component {};

class Pools : public testing::Test {
 protected:
  Pools() {
    engine.templates.Register("Fx/Coin", [](SceneObject& root) { root.Add<Coin>(); });
  }
  Engine engine;
  SceneObject& holder = engine.scenes.Lasting().Create("coins");
  const Template& coin() { return *engine.templates.Find("Fx/Coin"); }
};

TEST_F(Pools, AdoptsWhatIsThereAndGrowsOnlyWhenNoneIsFree) {
  for (int i = 0; i < 3; ++i) holder.AddChild("placed").Add<Coin>();
  // Asks for 2 elements but adopts the 3 children already there, and adds none.
  InternalPool<Coin> pool(coin(), holder, 2);
  EXPECT_EQ(pool.Size(), 3);
  EXPECT_FALSE(holder.Child(0)->IsActive());

  std::vector<Ref<Coin>> coins;
  // The fourth request finds none free and makes the pool grow by one.
  for (int i = 0; i < 4; ++i) coins.push_back(pool.Spawn());
  EXPECT_EQ(pool.Size(), 4);
  coins[1]->Object().SetParent(nullptr);
  coins[1]->Object().SetPosition({5, 0, 0});
  pool.Despawn(coins[1]);
  EXPECT_FALSE(coins[1]->Object().IsActive());
  // This pool switches the object off but leaves it where it was.
  EXPECT_EQ(coins[1]->Object().Position().x, 5);
  EXPECT_EQ(pool.Spawn(), coins[1]);

  // Was added after the pool had adopted its children, so the pool ignores it, as it does null.
  Ref<Coin> stranger = holder.AddChild("stranger").Add<Coin>();
  pool.Despawn(stranger);
  pool.Despawn(nullptr);
  EXPECT_TRUE(stranger->Object().IsActive());
}

TEST_F(Pools, ForgetsWhatWasDestroyedBehindItsBack) {
  InternalPool<Coin> pool(coin(), holder, 2);
  holder.Child(0)->Destroy();
  // Lets the destruction take effect before the pool is asked.
  engine.Frame();
  EXPECT_TRUE(pool.Spawn());
  EXPECT_TRUE(pool.Spawn());
  // One survivor and one replacement: the destroyed coin is no longer counted.
  EXPECT_EQ(pool.Size(), 2);
  pool.Dispose();
  engine.Frame();
  EXPECT_EQ(holder.ChildCount(), 0);
  // A disposed pool can still make new objects.
  EXPECT_TRUE(pool.Spawn());
}

TEST_F(Pools, AnObjectPoolParksWhatIsFree) {
  ObjectPool& pool = holder.Add<ObjectPool>();
  pool.source = &coin();
  pool.pooledParent = holder;
  pool.pooledPosition = {0, -10, 0};
  pool.initialElements = 2;
  // Has no effect any more, so the 2 elements asked for above are not made.
  pool.Initialize();
  EXPECT_EQ(holder.ChildCount(), 0) << "it was initialised when it was added";
  Ref<SceneObject> a = pool.Provide();
  a->SetPosition({1, 1, 1});
  EXPECT_TRUE(pool.Free(a));
  EXPECT_EQ(a->Position().y, -10);
  EXPECT_FALSE(pool.Free(holder));
  // Without reparenting, a freed object also keeps its position instead of moving to the pooled
  // one.
  pool.reparentOnFree = false;
  a = pool.Provide();
  a->SetPosition({1, 1, 1});
  pool.FreeAll();
  EXPECT_EQ(a->Position().y, 1);
  EXPECT_TRUE(pool.Unregister(a));
  // The first call made the pool forget the object, so the second finds nothing.
  EXPECT_FALSE(pool.Unregister(a));
}

TEST_F(Pools, APoolOfComponentsCanBeginAnew) {
  auto& pool = holder.Add<Pool<Coin>>();
  pool.source = &coin();
  pool.pooledParent = holder;
  pool.initialElements = 2;
  pool.Initialize();
  EXPECT_EQ(holder.ChildCount(), 2);
  std::vector<Ref<Coin>> coins;
  for (int i = 0; i < 3; ++i) coins.push_back(pool.Provide());
  coins[2]->Object().SetParent(nullptr);
  EXPECT_TRUE(pool.Free(coins[0]));
  EXPECT_FALSE(coins[0]->Object().IsActive());
  // Unlike ObjectPool, this one may be initialised again. It takes back all 3 coins, the detached
  // one included, and makes no further ones.
  pool.Initialize();
  EXPECT_EQ(holder.ChildCount(), 3) << "all are back";
  EXPECT_EQ(pool.Provide(), coins[0]);
  EXPECT_TRUE(pool.Unregister(coins[0]));
  // A coin that was unregistered is a stranger to the pool.
  EXPECT_FALSE(pool.Free(coins[0]));
}

}  // namespace
}  // namespace ambervine::core
