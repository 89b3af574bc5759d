/*
 * Sends the modules' requests to a test server, first undisturbed and then under six kinds of
 * fault, and checks that the sender is told of the end exactly once. A Resident's town binds the
 * calls, a Caller made by that town sends them, and the engine is run until a callback has been
 * heard. The server, the player and the town are shared by the whole list, so what one request
 * changes is there for the next.
 */
#include <gtest/gtest.h>

#include "generic/buildings/building_calls.h"
#include "generic/buildings/building_system.h"
#include "generic/chests/chest_calls.h"
#include "generic/chests/chest_system.h"
#include "generic/clans/clan_calls.h"
#include "generic/clans/clan_system.h"
#include "generic/combatlog/combat_log.h"
#include "generic/combatlog/combat_log_call.h"
#include "generic/friends/friend_calls.h"
#include "generic/friends/friends_system.h"
#include "generic/inbox/core_inbox_system.h"
#include "generic/items/item_calls.h"
#include "generic/items/item_system.h"
#include "generic/quests/quests_system.h"
#include "generic/ranking/ranking_controller.h"
#include "generic/resident.h"
#include "generic/sales/sales_system.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_calls.h"
#include "liveops/ads/idfa_system.h"
#include "liveops/purchases/shop_calls.h"

namespace ambervine::generic {
namespace {

using server::Fault;

struct Caller {
  kernel::Calls calls;
};

/// Requests that no module of the town makes.
struct OtherCalls {
  void InstallBindings(Container& container) const {
    kernel::BindCalls<liveops::CallPurchaseIncrementalSale, liveops::CallRefreshIncrementalSales,
                      liveops::CallAdvertisingTrackingRequest, CallCharacterEvolve>(container);
  }
};

/// The server has an answer to each request. Whatever it does wrong, he who asks hears of it once.
class Requests : public testing::Test {
 protected:
  // A silent server is noticed by this timeout, so it is kept short: each request of the list has
  // to sit through it. It must stay below the 0.05 for which Try keeps running after the first
  // callback.
  Requests() { ana.client.Get<kernel::CoreServerSettings>()._timeoutSeconds = 0.02f; }

  template <class T>
  void Try() {
    // The bool serves as the start index, 1 with a leading slash and 0 without, so
    // "/Sales/Refresh" becomes "Sales/Refresh". The server's faults and counts go by this form.
    const std::string route = T().command.substr(T().command.starts_with("/"));
    // Stands for "no reply yet". Success and failure share one callback here, because an
    // undisturbed request may well be refused for its contents; what it may not get is
    // NotImplemented.
    int code = -1;
    auto tell = [&](const kernel::CallBase& reply) { code = reply.errorCode; };
    caller->calls.Send<T>(nullptr, tell, tell);
    ana.client.engine.RunUntil([&] { return code != -1; }, 10);
    EXPECT_NE(code, kernel::ErrorCodes::NotImplemented) << route;
    for (Fault fault : {Fault::DropConnection, Fault::Silence, Fault::Garbage, Fault::HtmlPage,
                        Fault::ErrorStatus, Fault::Refusal}) {
      // No number of times is given, and the next round replaces the fault with another for the
      // same route.
      server.SetFault(route, fault);
      // Counted apart and not as flags, so that a failure told twice shows up as 2, and a success
      // followed by a failure shows up too.
      int answers = 0, failures = 0;
      caller->calls.Send<T>(
          nullptr, [&](T&) { ++answers; }, [&](const kernel::CallBase&) { ++failures; });
      ana.client.engine.RunUntil([&] { return answers + failures > 0; }, 10);
      // The wait above stops at the first callback. This extra time lets a second one arrive, for
      // example from a timeout that still runs after the connection was dropped.
      ana.client.engine.RunFor(0.05);
      EXPECT_EQ(answers, 0) << route;
      EXPECT_EQ(failures, 1) << route << " with fault " << static_cast<int>(fault);
    }
    // Six of the seven sends carry a fault. It is a lower bound, so a request that reaches the
    // server more often does no harm.
    EXPECT_GE(server.CountOf(route), 6);
  }
  template <class... T>
  void TryAll() {
    (Try<T>(), ...);
  }

  // Members are built in this order and destroyed in reverse, so the server outlives the player
  // who is connected to it. Without sellsWithoutProof the purchase of a sale would end with
  // NotImplemented, which Try rejects.
  server::TestServer server{
      {.contentFolder = "content/template", .signingKey = "key", .sellsWithoutProof = true}};
  Resident ana{server,
               DIBuildingInstaller(),
               DIChestInstaller(),
               DiClanSystemInstaller(),
               DiCombatLogInstaller(),
               DIFriendSystemInstaller(),
               DIInboxSystemInstaller(),
               DIItemInstaller(),
               DIQuestsSystemInstaller(),
               DIRankingInstaller(),
               DISalesInstaller(),
               OtherCalls()};
  std::unique_ptr<Caller> caller = ana.town.Make<Caller>();
};

TEST_F(Requests, EndOnceWhateverTheServerDoes) {
  TryAll<CallCreateMainBuilding, CallCreate, CallCreateInstantly, CallCancelLevelUp, CallLevelUp,
         CallLevelUpInstantly, CallFinishLevelUp, CallFinishLevelUpInstantly, CallProduce,
         CallCollect, CallBoost>();
  TryAll<CallMove, CallSwap, CallRemove, CallCraftItem, CallImproveItem>();
  TryAll<CallStartOpen, CallOpenInstantly, CallFinishOpen, CallFinishOpenFree,
         CallFinishOpenInstantly>();
  TryAll<CallCreateClan, CallJoinClan, CallFindClan, CallFindClanSuggestions, CallGetClanInfo,
         CallKickPlayerFromClan, CallLeaveClan, CallUpdateClanDetails>();
  TryAll<friends::CallInvite, friends::CallAccept, friends::CallCancel, friends::CallRemove,
         friends::CallRefresh, friends::CallSendGift, CallAddMessage, CallGetHistory>();
  TryAll<CallQuestsClaim, CallQuestsRefresh, CallInBoxRefresh, CallInBoxDelete, CallInBoxClaim,
         CallRefreshRanking, CallRefreshCombatLog, liveops::CallPurchaseSale,
         liveops::CallRefreshSales>();
  TryAll<kernel::CallUserUpdateToken, kernel::CallChangeAvatar, kernel::CallUserFillWarehouse,
         kernel::CallResolveAttribution, kernel::CallFindAnswer, CallCharacterEvolve,
         liveops::CallPurchaseIncrementalSale, liveops::CallRefreshIncrementalSales,
         liveops::CallAdvertisingTrackingRequest>();
}

}  // namespace
}  // namespace ambervine::generic
