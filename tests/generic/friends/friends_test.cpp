/*
 * Checks friendships and inbox messages between players of one test server, then message texts and
 * sorting without a server. A Friendly wraps the calls of the friends and inbox systems so that
 * each returns 0 or an error code. An invitation travels as an inbox message, and the other player
 * needs that message's id to accept or decline; gifts arrive the same way and are claimed there. A
 * client learns of the other's deeds when it refreshes or logs in again, so tests read the inbox
 * before they use it.
 */
#include <gtest/gtest.h>

#include "engine/records/json.h"
#include "generic/friends/friends_system.h"
#include "generic/inbox/core_inbox_system.h"
#include "generic/inbox/messages.h"
#include "generic/resident.h"
#include "kernel/server/error_codes.h"
#include "kernel/user/user_calls.h"

namespace ambervine::generic {
namespace {

using kernel::ErrorCodes;

// Resident gets both installers, so the town has the friends and the inbox system when the
// references below are initialised.
struct Friendly : Resident {
  explicit Friendly(const server::TestServer& server)
      : Resident(server, DIInboxSystemInstaller(), DIFriendSystemInstaller()) {}

  int Invite(const std::string& nick) {
    return Ask([&](auto yes, auto no) { friends.InviteFriend(nick, yes, no); });
  }
  int Accept(const std::string& nick, const std::string& message) {
    return Ask([&](auto yes, auto no) { friends.AcceptFriend(nick, message, yes, no); });
  }
  int Cancel(const std::string& nick, const std::string& message) {
    return Ask([&](auto yes, auto no) { friends.CancelFriend(nick, message, yes, no); });
  }
  int Delete(const std::vector<std::string>& nicks) {
    return Ask([&](auto yes, auto no) { friends.DeleteFriends(nicks, yes, no); });
  }
  int SendGift(const std::string& nick) {
    return Ask([&](auto yes, auto no) { friends.SendGift(nick, yes, no); });
  }
  // The inbox hands over a reply or a failed call, while Ask wants a bare success or a code, so
  // the call-backs are adapted here and in the two methods below.
  int ReadInbox() {
    return Ask([&](auto yes, auto no) {
      inbox.Refresh([yes](auto&) { yes(); }, [no](auto& failed) { no(failed.errorCode); });
    });
  }
  // Keeps the prizes before it reports success, so they can be read when the call returns. After a
  // failure they are still those of the last claim.
  int Claim(const std::string& message) {
    return Ask([&](auto yes, auto no) {
      inbox.Claim(
          message,
          [&, yes](auto& reply) {
            prizes = reply.prizes;
            yes();
          },
          [no](auto& failed) { no(failed.errorCode); });
    });
  }
  int Throw(const std::string& message) {
    return Ask([&](auto yes, auto no) {
      inbox.Delete(
          message, [yes](auto&) { yes(); }, [no](auto& failed) { no(failed.errorCode); });
    });
  }
  /// The id of the newest message.
  std::string LastMessage() {
    // Refreshes first, because a message from another player isn't in the client's data until
    // then. An empty inbox gives an empty id.
    EXPECT_EQ(ReadInbox(), 0);
    auto ids = inbox.GetMessagesIds();
    return ids.empty() ? "" : ids.back();
  }
  std::string Nick() { return User().nick.Value(); }

  FriendsSystem& friends = town.Get<FriendsSystem>();
  CoreInBoxSystem& inbox = town.Get<CoreInBoxSystem>();
  std::vector<kernel::GachaPrizesModel> prizes;
};

class Friends : public testing::Test {
 protected:
  server::TestServer server{{.contentFolder = "content/template", .signingKey = "key"}};
  Friendly ana{server}, bo{server};
};

TEST_F(Friends, AGiftReachesTheOtherPlayer) {
  // An invitation alone makes no friendship: a second one is refused as pending, and gifts are
  // refused until the other has accepted.
  ASSERT_EQ(ana.Invite(bo.Nick()), 0);
  EXPECT_EQ(ana.Invite(bo.Nick()), ErrorCodes::FriendsUserAlreadyPending);
  EXPECT_EQ(ana.SendGift(bo.Nick()), ErrorCodes::FriendsNotFriends);
  std::string request = bo.LastMessage();
  const kernel::Message* message = bo.inbox.GetMessage(request);
  ASSERT_TRUE(message);
  EXPECT_EQ(GetType(*message), MessageType::FRIEND_REQUEST);
  EXPECT_EQ(message->from, ana.Nick());
  EXPECT_EQ(GetText(message->title, bo.client.engine.texts), "Friend request");
  // A failed claim leaves the request in the inbox; it is still accepted below.
  EXPECT_EQ(bo.Claim(request), ErrorCodes::InBoxMessageHasNoRewards);
  // The nick must belong to a pending request, even when the message id is right.
  EXPECT_EQ(bo.Accept("Nobody", request), ErrorCodes::FriendsUserNotPending);
  ASSERT_EQ(bo.Accept(ana.Nick(), request), 0);
  // Accepting also removes the message that carried the request.
  EXPECT_FALSE(bo.Data().inbox->messages.contains(request));
  EXPECT_TRUE(bo.Data().friends->GetFriendByNick(ana.Nick()));
  EXPECT_EQ(bo.Accept(ana.Nick(), request), ErrorCodes::FriendsUserNotPending);
  EXPECT_EQ(bo.Invite(ana.Nick()), ErrorCodes::FriendsUserAlreadyFriend);

  ASSERT_EQ(ana.SendGift(bo.Nick()), 0);
  // The mark is set on the giver's own data at once and blocks a second gift to the same friend
  // that day.
  EXPECT_TRUE(ana.Data().friends->GetFriendByNick(bo.Nick())->todayGifted);
  EXPECT_EQ(ana.SendGift(bo.Nick()), ErrorCodes::FriendsTodayMaxFriendsReached);
  int wood = bo.Amount("wood");
  std::string gift = bo.LastMessage();
  ASSERT_EQ(bo.Claim(gift), 0);
  ASSERT_EQ(bo.prizes.size(), 1u);
  // The gift is 10 wood. Claiming uses the message up, so a second claim doesn't find it.
  EXPECT_EQ(bo.Amount("wood"), wood + 10);
  EXPECT_EQ(bo.Claim(gift), ErrorCodes::InBoxMessageNotFound);

  // One unknown nick makes the whole deletion fail. The log-in that follows reads the server's
  // list, where the real friend is still present.
  EXPECT_EQ(bo.Delete({ana.Nick(), "Nobody"}), ErrorCodes::FriendsNotFriends);
  ASSERT_TRUE(bo.client.LogIn());
  EXPECT_EQ(bo.Data().friends->friendsCount.Value(), 1) << "all or none";
  EXPECT_EQ(bo.Delete({ana.Nick()}), 0);
  // He ended the friendship, so her client has to refresh before her list is empty as well.
  EXPECT_EQ(ana.Ask([&](auto yes, auto no) { ana.friends.RefreshFriends(yes, no); }), 0);
  EXPECT_TRUE(ana.Data().friends->friends.empty());

  // Parting and becoming friends again doesn't lift the day's limit on gifts.
  ASSERT_EQ(ana.Invite(bo.Nick()), 0);
  ASSERT_EQ(bo.Accept(ana.Nick(), bo.LastMessage()), 0);
  EXPECT_EQ(ana.SendGift(bo.Nick()), ErrorCodes::FriendsTodayMaxFriendsReached)
      << "an old friend is no new one";
}

TEST_F(Friends, WhoDeclinesCanBeAskedAgain) {
  ASSERT_EQ(ana.Invite(bo.Nick()), 0);
  // Declining removes the pending friend from his list and lets her invite him again.
  ASSERT_EQ(bo.Cancel(ana.Nick(), bo.LastMessage()), 0);
  EXPECT_TRUE(bo.Data().friends->friends.empty());
  ASSERT_EQ(ana.Invite(bo.Nick()), 0);
  // Now both have a request open. Accepting hers also clears the one that he sent, so her inbox is
  // back to the message she began with.
  ASSERT_EQ(bo.Invite(ana.Nick()), 0);
  ASSERT_EQ(bo.Accept(ana.Nick(), bo.LastMessage()), 0);
  EXPECT_EQ(ana.LastMessage(), "WELCOME") << "both have asked, so both are answered";
}

TEST_F(Friends, NobodyTakesTheNickOfAnother) {
  // Builds the request by hand through the player's own client and reduces its answer to a code,
  // as the methods of Friendly do.
  auto rename = [](Friendly& player, const std::string& nick) {
    return player.Ask([&](auto yes, auto no) {
      auto call = player.client.Make<kernel::CallUpdateNick>();
      call->Nick(nick);
      call->Call([yes](auto&) { yes(); }, [no](auto& failed) { no(failed.errorCode); });
    });
  };
  EXPECT_EQ(rename(ana, bo.Nick()), ErrorCodes::UsedOrInvalidNick);
  EXPECT_EQ(rename(ana, "Chef3"), 0);
  EXPECT_EQ(rename(ana, "Chef3"), 0) << "it is hers";
  // A player who joins later must not be given a nick that somebody has taken by renaming.
  Friendly third(server);
  EXPECT_NE(third.Nick(), "Chef3");
  EXPECT_EQ(bo.Invite("Chef3"), 0);
  // Inviting oneself is refused as an invalid user.
  EXPECT_EQ(bo.Invite(bo.Nick()), ErrorCodes::FriendsInvalidUser);
}

TEST_F(Friends, EveryFailureCallsBackOnce) {
  using server::Fault;
  // Both routes get the same fault, so the friends and the inbox system must report it with the
  // same code: 3 for a refusal, 4 for an unreadable reply.
  for (auto [fault, expected] : {std::pair(Fault::Refusal, 3), {Fault::Garbage, 4}}) {
    for (const char* route : {"Friends/Invite", "InBox/Refresh"}) server.SetFault(route, fault);
    EXPECT_EQ(ana.Invite(bo.Nick()), expected);
    EXPECT_EQ(ana.ReadInbox(), expected);
  }
  // The message from the log-in survives the failed refreshes.
  EXPECT_EQ(ana.inbox.GetMessageCount(), 1);
}

TEST_F(Friends, MessagesAreKeptUntilTheyAreClaimedOrThrownAway) {
  int wood = ana.Amount("wood");
  ASSERT_EQ(ana.Claim("WELCOME"), 0);
  // Claiming brings the 50 wood and removes the message; throwing it away removes it as well.
  EXPECT_EQ(ana.Amount("wood"), wood + 50);
  EXPECT_EQ(ana.inbox.GetMessageCount(), 0);
  EXPECT_EQ(bo.Throw("WELCOME"), 0);
  EXPECT_EQ(bo.Throw("WELCOME"), ErrorCodes::InBoxMessageNotFound);
  LogCapture log;
  // Asking for a message that isn't there gives null and writes an error, so callers must check
  // the pointer.
  EXPECT_FALSE(bo.inbox.GetMessage("WELCOME"));
  EXPECT_TRUE(log.Has(LogLevel::Error,
                      "#InBox# The InBoxModel does not contains a message with key: WELCOME"));
}

TEST(Messages, AreReadInTheLanguageOfThePlayer) {
  TemporaryFolder folder;
  WriteFile(folder.GetPath() / "MESSAGES.json", R"({"HI": {"EN": "Hi", "ES": "Hola"}})");
  WriteFile(folder.GetPath() / "QUESTS.json", R"({"HI": {"EN": "Go", "ES": "Vamos"}})");
  Texts texts(folder.GetPath());
  ASSERT_TRUE(texts.SwitchLanguage("ES"));
  // With "translate" the key is looked up in MESSAGES, or in the table named before the slash;
  // anything after the second part is ignored. Without it the key plays no part: the message's own
  // translations are used, in the player's language, then in English, and else the text is empty.
  for (auto [text, expected] :
       {std::pair(R"({"translate": true, "key": "HI"})", "Hola"),
        {R"({"translate": true, "key": "QUESTS/HI/more"})", "Vamos"},
        {R"({"translate": true, "key": ""})", ""},
        {R"({"key": "HI", "translations": {"EN": "One", "ES": "Uno"}})", "Uno"},
        {R"({"translations": {"EN": "One"}})", "One"},
        {R"({"translations": {"FR": "Un"}})", ""}}) {
    EXPECT_EQ(GetText(FromJson<kernel::TextType>(text), texts), expected) << text;
  }
}

TEST(Messages, ThoseThatExpireSoonComeFirst) {
  Container container;
  container.Single<kernel::GameDynamicModel>();
  container.Single<CoreInBoxSystem>();
  CoreInBoxSystem& inbox = container.Get<CoreInBoxSystem>();
  // The model has no inbox yet, and the system must cope with that instead of reading through a
  // null.
  EXPECT_EQ(inbox.GetMessageCount(), 0);
  EXPECT_FALSE(inbox.GetMessage("A"));
  // Filled after the system was made, which shows that it reads the model anew on each call.
  // Expirations 1, 2 and 3 give the order B, C, A.
  FillFromJson(R"({"inbox": {"messages": {"A": {"expiration": 3}, "B": {"expiration": 1},
      "C": {"expiration": 2}}}})",
               container.Get<kernel::GameDynamicModel>());
  EXPECT_EQ(inbox.GetSortedMessagesIds(), (std::vector<std::string>{"B", "C", "A"}));
}

}  // namespace
}  // namespace ambervine::generic
