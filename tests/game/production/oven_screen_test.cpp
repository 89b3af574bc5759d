/*
 * Drives an oven through the models that its screen reads, from the offers to the finished dish.
 * The fixture loads a save of four offers into OvenSystem and puts a recorder in place of the
 * purchase service. The tests then act through OvenUIModelsService and, where a cook or
 * ingredients are needed, directly on the zone controller. A state shown by the screen is thus the
 * outcome of the system, the zone's storage and the operator flag together.
 */
#include "economy/currencies/currency_service.h"
#include "game/production/production_fixture.h"
#include "kernel/time/server_time_controller.h"
#include "liveops/purchases/purchase_service.h"
#include "production/oven/oven_system.h"
#include "production/oven/oven_zone.h"
#include "ui/services/ui_currency_service.h"
#include "ui/services/ui_icon_service.h"
#include "ui/services/ui_items_service.h"
#include "ui/zones/kitchen/oven_ui_models_service.h"

namespace ambervine::production {
namespace {

/// A city with an oven that offers four dishes, the first of them in large portions.
class OvenScreen : public ProductionFixture {
 protected:
  struct Purchases final : liveops::IPurchaseService {
    void TryToSpendGems(int gems, const std::string& type, const std::string& id,
                        Action onSuccess) override {
      // Nothing is paid here. The callback waits in onPaid, so that a test decides when the
      // payment succeeds and how often.
      spent = type + " " + id + " " + std::to_string(gems);
      onPaid = std::move(onSuccess);
    }
    std::string spent;
    Action onPaid;
  };

  OvenScreen() {
    Container& services = engine.Services();
    services.Single<kernel::ServerTimeController>();
    services.Single<ui::OvenUIModelsService>();
    services.Single<ui::UICurrencyService>();
    services.Single<ui::UIIconService>();
    services.Single<ui::UIItemsService>();
    services.Instance<liveops::IPurchaseService>(purchases).Instead();
    FillFromJson(R"({
        "zones": {"OVEN": {"id": "OVEN", "controller_type": "Oven", "maxLevel": 1,
                           "initial": true}},
        "resources": {"money": {"id": "money", "is_primary": true}},
        "ovenTraits": {"LARGE": {"id": "LARGE", "effect": "MORE_UNITS", "value": 1}}})",
                 Get<shell::AmbervineGameStaticModel>());
    Get<core::IGameService>("currency").Initialize();
    oven = dynamic_cast<OvenZoneController*>(Get<zones::IZonesSystem>().Create("OVEN", "OVEN"));
    oven->Model().level = 1;
    // The offers come from a save and not from chance, so their order and traits are known: MAKI
    // with LARGE first, then three plain NIGIRI.
    Get<OvenSystem>().LoadSaveModel(FromJson<Value>(R"([
        {"recipe": {"itemId": "MAKI", "traits": ["LARGE"]}}, {"recipe": {"itemId": "NIGIRI"}},
        {"recipe": {"itemId": "NIGIRI"}}, {"recipe": {"itemId": "NIGIRI"}}])"));
  }
  economy::CurrencyController& Money() {
    return Get<economy::ICurrencyService>().MoneyController();
  }
  ui::OvenUIModelsService& Models() { return Get<ui::OvenUIModelsService>(); }
  ui::OvenActiveRecipeUIModel Shown() { return Models().GetActiveRecipeModel(); }

  Purchases purchases;
  OvenZoneController* oven = nullptr;
};

TEST_F(OvenScreen, TakesMoneyOnlyForWhatIsBakedThen) {
  auto offers = Models().GetRecipes();
  ASSERT_EQ(offers.size(), 4u);
  // MAKI_R makes 3 and LARGE has the value 1, so the amount is 3 * (1 + 1) = 6. It stands in
  // change because a trait altered it, while the plain NIGIRI has its 1 in value.
  EXPECT_EQ(offers[0].attributes[0].change, "6") << "twice three, and marked as better";
  EXPECT_EQ(offers[1].attributes[0].value, "1");
  // The dish costs 10, as the fall from 25 to 15 below shows, so 9 is one short. A refused choice
  // must leave the money as it was.
  Money().SetAmount(9);
  EXPECT_FALSE(Models().SetRecipeToProduce(offers[0].id));
  EXPECT_EQ(Money().GetAmount(), 9);
  Money().SetAmount(25);
  EXPECT_TRUE(Models().SetRecipeToProduce(offers[0].id));
  // The refusal must also come before any payment: the 15 checked next is 25 less one price, not
  // two.
  EXPECT_FALSE(Models().SetRecipeToProduce(offers[1].id)) << "one at a time";
  EXPECT_EQ(Money().GetAmount(), 15);
}

TEST_F(OvenScreen, SaysWhatTheDishWaitsFor) {
  using enum ui::eOvenActiveRecipeState;
  EXPECT_EQ(Shown().state, NO_RECIPE);
  Money().SetAmount(10);
  ASSERT_TRUE(Models().SetRecipeToProduce(Models().GetRecipes()[0].id));
  // The missing employee is reported before the missing ingredients, although the storage is still
  // empty too.
  EXPECT_EQ(Shown().state, NO_EMPLOYEE);
  oven->OnEmployeeAssignedToZone(7);
  // MAKI takes one RICE and one FISH. LARGE raises only what comes out, so this single piece
  // already fills its ingredient.
  oven->InputStorage->RawData.AddAmount("RICE", 1);
  ui::OvenActiveRecipeUIModel model = Shown();
  EXPECT_EQ(model.state, NO_INGREDIENTS);
  EXPECT_TRUE(model.ingredients[0].IsFull());
  EXPECT_EQ(model.ingredients[1].Fill(), 0);

  oven->InputStorage->RawData.AddAmount("FISH", 1);
  EXPECT_EQ(Shown().state, COOKING);
  EXPECT_EQ(Shown().amount, 6);
  EXPECT_EQ(Shown().progress, 0);
  // COOKING means that nothing is missing, not that time passes: without an operator the whole
  // production time of 8 remains.
  EXPECT_EQ(Shown().remainingTime, 8) << "nobody stands there yet";
  // No cook walks about in this fixture, so the flag that one would set is set by hand before the
  // tick.
  oven->OvenModel().HasOperator = true;
  oven->Tick(1);
  Models().AccelerateActiveRecipe();
  // The cost can still be read after the request, since nothing changes until the payment
  // succeeds.
  EXPECT_EQ(purchases.spent, "OvenRecipe MAKI " + std::to_string(Shown().accelerateGemsCost));
  purchases.onPaid();
  EXPECT_EQ(Shown().state, FINISHED);
  // A payment that succeeds after the dish is finished must neither fail nor change its state.
  purchases.onPaid();
  EXPECT_EQ(Shown().state, FINISHED) << "it was over already";
}

}  // namespace
}  // namespace ambervine::production
