#include "game/production/production_fixture.h"
#include "liveops/ads/videos_system.h"
#include "production/production_ports.h"
#include "zones/suppliers/suppliers_system.h"

namespace ambervine::zones {
namespace {

struct Lorries final : production::IDeliverySystem {
  void AddPackage(const std::string& product, int amount) override {
    // Amount comes before product, so eight of C read "8C ". Packages are only appended, which
    // lets a test see repeated deliveries too.
    sent += std::to_string(amount) + product + " ";
  }
  std::string sent;
};

/// A yard that brings ten goods a minute.
class Suppliers : public production::ProductionFixture {
 protected:
  Suppliers() : suppliers(Get<SuppliersSystem>()) {
    engine.Services().Instance<production::IDeliverySystem>(lorries).Instead();
    engine.Services().Single<liveops::IVideosSystem>();
    // Level 1 of the zone has the values 10 and 60: the goods shared by all suppliers and the
    // seconds of a countdown. The numbers expected below follow from these two.
    FillFromJson(R"({
        "kitchenItems": {"A": {"id": "A"}, "B": {"id": "B"}, "C": {"id": "C"}},
        "recipes": {"ALL": {"id": "ALL", "output": "NIGIRI", "produce_amount": 1,
                            "ingredients": ["A", "B", "C"], "ingredients_amount": [1, 1, 1]}},
        "suppliers": {"A": {"id": "A", "item": "A"}, "B": {"id": "B", "item": "B"},
                      "C": {"id": "C", "item": "C"}},
        "zones": {"SUPPLIERS": {"id": "SUPPLIERS", "controller_type": "Suppliers", "maxLevel": 1,
                                "initial": true}},
        "zoneAttributes": {"SUPPLIER_AMOUNT": {"id": "SUPPLIER_AMOUNT"},
                           "SUPPLIER_DURATION": {"id": "SUPPLIER_DURATION"}},
        "zonesProgress": {"S1": {"id": "S1", "owner": "SUPPLIERS", "level": 1,
                                 "attributes": ["SUPPLIER_AMOUNT", "SUPPLIER_DURATION"],
                                 "values": [10, 60], "visible_attributes": [true, true]}}})",
                 Get<shell::AmbervineGameStaticModel>());
    // The level is set before Initialize, as the attributes above are given for level 1.
    Get<IZonesSystem>().Create("S01_SUPPLIERS", "SUPPLIERS")->Model().level = 1;
    suppliers.Initialize();
  }
  std::string Amounts() const {
    std::string text;
    for (const SupplierController* each : suppliers.AllSuppliers()) {
      text += std::to_string(each->Amount()) + " ";
    }
    return text;
  }
  void Order(const std::string& product, int amount) {
    suppliers.MakeOrUpdateRequest(product, amount);
  }
  Lorries lorries;
  SuppliersSystem& suppliers;
};

// The newest order keeps its amount and the earlier ones shrink until the sum is ten: 10 of A
// become 5 beside 5 of B, then both fall to 1 beside 8 of C.
TEST_F(Suppliers, BringWhatIsOrderedAgainAndAgain) {
  Order("A", 10);
  Order("B", 5);
  EXPECT_EQ(Amounts(), "5 5 0 ");
  Order("C", 8);
  EXPECT_EQ(Amounts(), "1 1 8 ");
  for (int second = 0; second < 59; ++second) suppliers.Tick(1);
  EXPECT_EQ(lorries.sent, "");
  // 59 seconds have passed, so this step crosses the 60 and sends everything at once.
  suppliers.Tick(1.5f);
  EXPECT_EQ(lorries.sent, "1A 1B 8C ");
  for (int second = 0; second < 100; ++second) suppliers.Tick(1);  // while the lorry is on its way
  EXPECT_EQ(suppliers.RemainingTime(), 60);
  // Only this ends the delivery. The orders stay, so once the countdown is cut short the next
  // small tick sends the same goods again.
  suppliers.DeliverFinished();
  suppliers.AccelerateSupplier();
  suppliers.Tick(0.1f);
  EXPECT_EQ(lorries.sent, "1A 1B 8C 1A 1B 8C ");
}

TEST_F(Suppliers, SendALorryAgainThatHadNotArrivedWhenTheGameEnded) {
  Order("A", 4);
  suppliers.Tick(61);
  ASSERT_TRUE(suppliers.IsDelivering());
  Value saved = suppliers.GenerateSaveModel();
  suppliers.Initialize();
  suppliers.LoadSaveModel(saved);
  // The save was made during a delivery, so loading it sends the 4 of A anew, without another
  // countdown of 60 seconds.
  suppliers.Tick(0.1f);
  EXPECT_EQ(lorries.sent, "4A 4A ");
  suppliers.DeliverFinished();
  EXPECT_EQ(suppliers.GenerateSaveModel()["remainingTime"].AsDouble(), 60);
}

TEST_F(Suppliers, WaitForOrdersAfterAJourney) {
  Order("A", 4);
  // With all amounts at zero the countdown ends in no delivery, and the yard stands still until
  // the next order starts it.
  for (SupplierController* each : suppliers.AllSuppliers()) each->SetAmount(0);
  suppliers.Tick(61);
  EXPECT_FALSE(suppliers.IsOnGoing());
  EXPECT_FALSE(suppliers.IsDelivering());
  Order("B", 2);
  suppliers.Tick(61);
  EXPECT_EQ(lorries.sent, "2B ");
}

TEST_F(Suppliers, KeepOrdersOfGoodsThatAreMissingNow) {
  Order("A", 4);
  suppliers.Tick(20);
  Value saved = suppliers.GenerateSaveModel();
  Value supliers = saved["supliers"];
  // No supplier has this product. It must not show among the amounts, yet has to come out again
  // when the game is saved.
  supliers.Append(FromJson<Value>(R"({"productId": "GONE", "amount": 3})"));
  saved.Set("supliers", supliers);
  suppliers.Initialize();
  suppliers.LoadSaveModel(saved);
  // 20 of the 60 seconds were over when the game was saved.
  EXPECT_EQ(suppliers.RemainingTime(), 40);
  EXPECT_EQ(Amounts(), "4 0 0 ");
  EXPECT_EQ(suppliers.GenerateSaveModel(), saved);
}

}  // namespace
}  // namespace ambervine::zones
