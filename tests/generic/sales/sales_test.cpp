/*
 * Follows the purchase of a sale through its two halves, the payment in a scripted device store
 * and the delivery by a test server, and checks what remains when either fails. The fixture's
 * Begin starts a purchase and collects its callbacks in a string, while Buy also runs the engine
 * until something is heard. A paid purchase stays unconfirmed in the store until the server has
 * delivered, and a later attempt picks it up without a new payment. The last test uses a server of
 * its own, with a clock that can be moved.
 */
#include <gtest/gtest.h>

#include "generic/model/sale.h"
#include "generic/resident.h"
#include "generic/sales/funnel_system.h"
#include "generic/sales/sales_system.h"
#include "kernel/data/data_warehouse.h"
#include "kernel/server/error_codes.h"
#include "kernel/server/web_call_engine.h"
#include "liveops/purchases/shop_calls.h"
#include "liveops/purchases/store_native_in_app_system.h"
#include "liveops/scripted_store.h"

namespace ambervine::generic {
namespace {

using Answer = liveops::ScriptedStore::Answer;
using EError = SalesSystem::EError;

// Binds the test's own store object in the town, so that a test can script its answers and look at
// what it was asked. It holds a reference: the store has to be declared before the Resident and
// outlive it.
struct StoreOf {
  liveops::ScriptedStore& store;
  void InstallBindings(Container& container) const {
    container.Instance<liveops::IDeviceStore>(store);
    container.Keep(liveops::InAppSettings());
    container.Single<liveops::StoreNativeInAppSystem, liveops::INativeInAppSystem>();
  }
};

class Sales : public testing::Test {
 protected:
  Sales() { store.Sell("template.starter", 4.99); }
  /// How it ended: "bought", "failed", or nothing yet.
  std::string Buy(const std::string& id = "STARTER") {
    // Emptied first, or the wait would end at once on the word of an earlier purchase. If nothing
    // is heard within 5 seconds the result is empty.
    heard.clear();
    Begin(id);
    ana.client.engine.RunUntil([&] { return !heard.empty(); }, 5);
    return heard;
  }
  // Doesn't run the engine, so what is heard right after it was told during the call itself. The
  // callbacks append, which keeps the number and the order of the endings: "failedfailedbought" is
  // three.
  void Begin(const std::string& id) {
    sales.Purchase(
        id, [this](auto&) { heard += "bought"; }, [this] { heard += "failed"; });
  }
  bool IsOffered() { return ana.town.Get<kernel::IWarehouse<Sale>>().Find("STARTER") != nullptr; }

  server::TestServer server{
      {.contentFolder = "content/template", .signingKey = "key", .sellsWithoutProof = true}};
  liveops::ScriptedStore store;
  Resident ana{server, StoreOf{store}, FunnelSystemInstaller{{{"friends", "films"}}},
               DISalesInstaller()};
  SalesSystem& sales = ana.town.Get<SalesSystem>();
  AnalyticsRecorder& analytics = ana.client.analytics;
  std::string heard;
};

TEST_F(Sales, ThePlayerPaysAndTheServerGives) {
  EXPECT_EQ(analytics.Count("design STARTER/Sales/Assigned"), 1);
  sales.RefreshWarehouses();
  EXPECT_EQ(analytics.Count("design STARTER/Sales/Assigned"), 1) << "that is known";
  int gems = ana.Amount("gems"), wood = ana.Amount("wood");
  // Picks the second of the fixture's funnels, "films", which then appears in the name of the
  // Purchased event.
  ana.User().funnel = 1;
  ASSERT_EQ(Buy(), "bought");
  EXPECT_EQ(ana.Amount("gems"), gems + 200);
  EXPECT_EQ(ana.Amount("wood"), wood + 500);
  EXPECT_EQ(sales.LastOperationError(), EError::NONE);
  EXPECT_TRUE(store.Unconfirmed().empty());
  EXPECT_TRUE(analytics.Has("design STARTER/Sales/films/Purchased"));
  EXPECT_TRUE(analytics.Has("resource gems 200"));
  EXPECT_FALSE(IsOffered());
  // The sale has left the warehouse, so this attempt ends before the store: it has still been
  // asked once.
  EXPECT_EQ(Buy(), "failed") << "it is sold once";
  EXPECT_EQ(store.asked.size(), 1u);
}

TEST_F(Sales, NobodyPaysTwiceForWhatTheServerDidNotGive) {
  // The 1 limits the fault to one request. The first purchase is paid but refused, and the second
  // one reaches the server undisturbed with the payment that is still unconfirmed.
  server.SetFault("Sales/Purchase", server::Fault::Refusal, 1);
  EXPECT_EQ(Buy(), "failed");
  EXPECT_EQ(sales.LastOperationError(), EError::SERVER_ERROR);
  EXPECT_EQ(sales.LastServerErrorCode(), kernel::ErrorCodes::UnexpectedException);
  EXPECT_TRUE(analytics.Has(
      "error SALE_ERROR_SERVER_ERROR: Failed to purchase sale with error SERVER_ERROR"));
  EXPECT_EQ(store.Unconfirmed().size(), 1u) << "the store gives the money back, or he gets it";
  EXPECT_EQ(Buy(), "bought");
  EXPECT_EQ(store.asked.size(), 1u);
  EXPECT_TRUE(store.Unconfirmed().empty());
}

TEST_F(Sales, TheStoreMayRefuse) {
  store.answers = {Answer::Cancels};
  EXPECT_EQ(Buy(), "failed");
  EXPECT_EQ(sales.LastOperationError(), EError::NATIVE_CANCELED);
  EXPECT_EQ(analytics.Count("/Canceled"), 2) << "the store's own, and that of the sale";
  // An unknown id fails without setting an error, so the one of the cancelled purchase remains.
  EXPECT_EQ(Buy("UNKNOWN"), "failed");
  EXPECT_EQ(sales.LastOperationError(), EError::NATIVE_CANCELED) << "of the last purchase";
  store.answers = {Answer::Fails, Answer::Fails};
  EXPECT_EQ(Buy(), "failed");
  EXPECT_EQ(sales.LastOperationError(), EError::NATIVE_ERROR);
  EXPECT_TRUE(analytics.Has("error SALE_ERROR_NATIVE_ERROR"));
  EXPECT_EQ(server.CountOf("Sales/Purchase"), 0);
}

TEST_F(Sales, ASecondPurchaseMeanwhileFailsAtOnce) {
  store.answers = {Answer::Waits};
  Begin("STARTER");
  EXPECT_EQ(heard, "");
  Begin("STARTER");
  EXPECT_EQ(heard, "failed");
  // The payment is through, but the purchase goes on until the server's answer. Both refusals are
  // told inside Begin, while the first purchase needs the engine to run and so is heard last.
  store.GiveAnswer(Answer::Pays);
  Begin("STARTER");
  EXPECT_EQ(heard, "failedfailed") << "the server hasn't answered";
  ana.client.engine.RunFor(0.5);
  EXPECT_EQ(heard, "failedfailedbought");
}

TEST_F(Sales, WhatARestartHasDroppedIsAskedForAgain) {
  Begin("STARTER");
  EXPECT_EQ(store.Unconfirmed().size(), 1u);
  // Drops the request after the payment. Buy then has to be accepted as a new purchase and not be
  // refused as a second one meanwhile.
  ana.client.Get<kernel::IWebCallEngine>().Stop();
  EXPECT_EQ(Buy(), "bought");
  EXPECT_EQ(store.asked.size(), 1u) << "it was paid for";
}

TEST_F(Sales, WhatTheServerNoLongerOffersGoes) {
  auto refresh = [&] {
    return ana.Ask([&](auto yes, auto no) {
      // The callback is copied, since it is called after the operation has returned and its
      // parameters are gone.
      sales.Refresh(yes, [&, no] { no(sales.LastServerErrorCode()); });
    });
  };
  EXPECT_EQ(refresh(), 0);
  EXPECT_TRUE(IsOffered());
  // A refused refresh must leave the warehouse as it was, so the sale is still offered afterwards.
  server.SetFault("Sales/Refresh", server::Fault::Refusal, 1);
  EXPECT_EQ(refresh(), kernel::ErrorCodes::UnexpectedException);
  EXPECT_TRUE(IsOffered());
}

TEST_F(Sales, APlayerMayHaveNoFunnel) {
  auto& funnel = ana.town.Get<FunnelSystem>();
  // The fixture has two funnels, numbered from 0. Numbers on either side of them, -1 and 2, give
  // an empty id and no funnel, and don't fail.
  for (auto [number, id] : {std::pair(-1, ""), {0, "friends"}, {1, "films"}, {2, ""}}) {
    ana.User().funnel = number;
    EXPECT_EQ(funnel.FunnelId(), id);
    EXPECT_EQ(funnel.HasFunnel(), *id != 0);
  }
}

TEST(SaleRoutes, GiveNothingWithoutProofAndEndInTime) {
  int now = 1'000'000;
  // The server reads the variable through the reference at each call, so the assignment further
  // down moves its clock. Here sellsWithoutProof is left out, and the same purchase that succeeds
  // in the fixture is turned down.
  server::TestServer server(
      {.contentFolder = "content/template", .signingKey = "key", .now = [&] { return now; }});
  liveops::ScriptedStore store;
  store.Sell("template.starter", 4.99);
  Resident ana(server, StoreOf{store}, FunnelSystemInstaller(), DISalesInstaller());
  auto& sales = ana.town.Get<SalesSystem>();
  EXPECT_EQ(ana.Ask([&](auto yes, auto no) {
    sales.Purchase(
        "STARTER", [yes](auto&) { yes(); }, [&, no] { no(sales.LastServerErrorCode()); });
  }),
            kernel::ErrorCodes::NotImplemented);
  // Late enough for the sale to be over. The refresh has to remove it from the player's data and
  // from the warehouse alike.
  now = 2'000'000'000;
  ana.Ask([&](auto yes, auto) { sales.Refresh(yes, nullptr); });
  EXPECT_TRUE(ana.Data().sales.empty());
  EXPECT_FALSE(ana.town.Get<kernel::IWarehouse<Sale>>().Find("STARTER"));
}

}  // namespace
}  // namespace ambervine::generic
