#include "app/kitchen_fixture.h"

namespace ambervine::app {
namespace {

TEST_F(TheKitchen, CooksWhatIsOrderedOfWhatTheWarehouseHas) {
  ASSERT_TRUE(station && warehouse);
  int cook = HireCook();
  orders.pending = {{"NIGIRI_HUMBLE", 2}};
  engine.RunFor(20);
  EXPECT_EQ(Made(), 0) << "there is no rice";
  warehouse->TryAddAmount("RICE", 5);
  EXPECT_TRUE(engine.RunUntil([this] { return Made() == 2; }, 120));
  orders.pending.clear();
  engine.RunFor(20);
  EXPECT_EQ(Made(), 2);
  EXPECT_EQ(warehouse->GetItemAmount("RICE") + station->StorageSub->GetIngredientItemAmount("RICE"),
            3);
  auto* worker = dynamic_cast<production::ConverterWorkerController*>(
      services->Get<people::IEmployeesSystem>().Find(cook));
  ASSERT_TRUE(worker);
  EXPECT_TRUE(worker->Storage->RawData.IsEmpty());
  EXPECT_THAT(Errors(), testing::IsEmpty());
}

}  // namespace
}  // namespace ambervine::app
