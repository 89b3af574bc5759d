/*
 * Keeps friendships, friend requests and daily gifts between players. A friendship is stored
 * twice, once with each player, and both sides must change together. Requests and gifts travel as
 * messages to the other's inbox, with the sender's id in the message id. To act on another
 * player's data, a handler copies the Call and changes its playerId. Most handlers end in
 * OkWithFriends, which stores the caller's changes and sends a fresh list of friends.
 */
#include "server/friends.h"

#include <algorithm>

#include "rules/numbers.h"
#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/inbox.h"
#include "server/routes.h"

namespace ambervine::server {

/// The days of the player's last gifts by whom he gave them to, also to former friends.
static constexpr const char* kGiftDays = "giftDays";

static bool HasGiftOfToday(Call& call, const std::string& friendId) {
  // Days are counted in UTC from the Unix epoch, so the limit ends at midnight and not after 24
  // hours: second 1700000000 falls on day 19675, and day 19676 begins at 1700006400.
  return call.database.FindData(call.playerId, kGiftDays)[friendId].AsInt() == call.now / 86400;
}

Value FriendRecords(Call& call) {
  Value records = Value::Object();
  Value friends = call.database.FindData(call.playerId, kFriends);
  for (const auto& [id, isFriend] : friends.Members()) {
    auto player = call.database.FindPlayer(id);
    // A friend whose player can't be found is left out, and isn't counted either.
    if (!player) continue;
    // The copy still refers to the same database and game data; only the player is another.
    // DynamicData then reads the friend's records instead of the caller's.
    Call his = call;
    his.playerId = id;
    Value record;
    record.Set("Nick", player->nick);
    record.Set("Avatar", call.database.FindData(id, kProfile)["avatar"].AsText());
    record.Set("Level", DynamicData(his)["characters"]["MAIN_PLAYER"]["level"].AsInt());
    record.Set("LastConnection", player->lastSession);
    record.Set("todayGifted", HasGiftOfToday(call, id));
    // The client gets friends by nick, while the stored friendships go by id.
    records.Set(player->nick, std::move(record));
  }
  Value all;
  all.Set("last_refresh", call.now);
  // Must be counted before the records are moved away in the next line.
  all.Set("friendsCount", records.Members().size());
  all.Set("friends", std::move(records));
  return all;
}

namespace {

// The messages that players send each other tell in their ids who sent them.
constexpr std::string_view kRequest = "FRIEND_REQUEST_", kGift = "GIFT_";

Value OkWithFriends(Call& call, Value changes = Value::Object()) {
  // Stores the changes before the friends are added to them: the list of friends is worked out for
  // each reply and isn't to be stored with the dynamic records.
  ChangeDynamicData(call, changes);
  changes.Set("friends", FriendRecords(call));
  Value reply = OkWithPlayer(call);
  reply.Set("dynamicData", std::move(changes));
  return reply;
}

bool IsFriend(Call& call, const std::string& id) {
  // Being listed is what counts, not the value beside the id.
  return !call.database.FindData(call.playerId, kFriends)[id].IsNone();
}

// Writes one side only, so callers call it once for each player. Adding somebody again changes
// nothing.
void AddFriend(Call& call, const std::string& playerId, const std::string& id) {
  Value friends = call.database.FindData(playerId, kFriends);
  friends.Set(id, true);
  call.database.StoreData(playerId, kFriends, friends);
}

void EndFriendship(Call& call, const std::string& playerId, const std::string& id) {
  // A copy, because the members of a stored value can't be removed in place. Like AddFriend, this
  // changes one side only.
  Value::Object friends = call.database.FindData(playerId, kFriends).Members();
  std::erase_if(friends, [&](const Value::Member& one) { return one.name == id; });
  call.database.StoreData(playerId, kFriends, friends);
}

std::string RequestOf(const std::string& playerId) {
  // The same sender always gives the same id. InviteFriend finds a pending request by it, and
  // AcceptFriend the one that went the other way.
  return std::string(kRequest) + playerId;
}

Value InviteFriend(Call& call) {
  auto other = call.database.FindPlayerByNick(call.data["nick"].AsText());
  // Nobody can befriend himself.
  if (!other || other->id == call.playerId) return Refuse(ErrorCodes::FriendsInvalidUser);
  if (IsFriend(call, other->id)) return Refuse(ErrorCodes::FriendsUserAlreadyFriend);
  Call his = call;
  his.playerId = other->id;
  std::string request = RequestOf(call.playerId);
  // Looks into the other's inbox, since a request lies with the player who is asked. One from him
  // to the caller isn't looked for, so both can be pending at once.
  if (!FindMessage(his, request).IsNone()) return Refuse(ErrorCodes::FriendsUserAlreadyPending);
  // Made with the caller's own Call, as he is the sender.
  SendMessage(call, other->id, NewMessage(call, request, "FRIEND_REQUEST", "FRIEND_REQUEST"));
  return Ok();
}

/// Who sent the friend request that the client names; empty when there is no such request.
std::string SenderOfRequest(Call& call) {
  std::string id = call.data["message_id"].AsText();
  Value message = FindMessage(call, id);
  bool isRequest = message["type"].AsText() == "FRIEND_REQUEST" && id.starts_with(kRequest);
  // The message must lie in the caller's own inbox and come from the nick that was sent. The
  // sender's id is then the rest of the message id: "FRIEND_REQUEST_42" gives "42".
  return isRequest && message["from"] == call.data["nick"] ? id.substr(kRequest.size()) : "";
}

Value AcceptFriend(Call& call) {
  std::string other = SenderOfRequest(call);
  if (other.empty()) return Refuse(ErrorCodes::FriendsUserNotPending);
  // Both sides, or the friendship would show for one player only.
  AddFriend(call, call.playerId, other);
  AddFriend(call, other, call.playerId);
  // Perhaps both have asked.
  Call his = call;
  his.playerId = other;
  Value changes, hisChanges;
  RemoveMessage(his, RequestOf(call.playerId), hisChanges);
  // OkWithFriends stores changes for the caller alone, so the other player's have to be stored
  // here.
  ChangeDynamicData(his, hisChanges);
  RemoveMessage(call, RequestOf(other), changes);
  return OkWithFriends(call, std::move(changes));
}

/// Declines a request.
Value CancelFriend(Call& call) {
  std::string other = SenderOfRequest(call);
  if (other.empty()) return Refuse(ErrorCodes::FriendsUserNotPending);
  Value changes;
  RemoveMessage(call, RequestOf(other), changes);
  return OkWithFriends(call, std::move(changes));
}

/// All of them, or none.
Value DeleteFriends(Call& call) {
  std::vector<std::string> ids;
  for (const Value& nick : call.data["nicks"]["$values"].Items()) {
    auto other = call.database.FindPlayerByNick(nick.AsText());
    // The first nick that isn't a friend's refuses the whole request. Friendships end only in the
    // second loop, when every nick has been checked.
    if (!other || !IsFriend(call, other->id)) return Refuse(ErrorCodes::FriendsNotFriends);
    ids.push_back(other->id);
  }
  for (const std::string& id : ids) {
    EndFriendship(call, call.playerId, id);
    EndFriendship(call, id, call.playerId);
  }
  return OkWithFriends(call);
}

Value RefreshFriends(Call& call) {
  return OkWithFriends(call);
}

/// Each friend gets one a day.
Value SendGift(Call& call) {
  auto other = call.database.FindPlayerByNick(call.data["nick"].AsText());
  if (!other || !IsFriend(call, other->id)) return Refuse(ErrorCodes::FriendsNotFriends);
  // Friendship is checked first, since the gift days also hold former friends. Ending and renewing
  // a friendship therefore doesn't allow a second gift on the same day.
  if (HasGiftOfToday(call, other->id)) return Refuse(ErrorCodes::FriendsTodayMaxFriendsReached);
  int today = call.now / 86400;
  const Value& configuration = call.gameData.Table("config")["config"];
  const Value::List& resources = configuration["gift_resources"].Items();
  const Value::List& amounts = configuration["gift_values"].Items();
  Value::List loot;
  // The two lists belong together by position, and the shorter one sets the end: three resources
  // with two amounts give two prizes.
  for (std::size_t i = 0; i < std::min(resources.size(), amounts.size()); ++i) {
    Value prize;
    prize.Set("type", "RESOURCES");
    prize.Set("json", resources[i]);
    // The amounts are configured as texts; one that can't be read as a whole number counts as 0.
    prize.Set("value", rules::ReadWhole(amounts[i].AsText()).value_or(0));
    loot.push_back(std::move(prize));
  }
  // Sender and day make the id, so gifts of different days can lie in one inbox: player 42 on day
  // 19675 gives "GIFT_42_19675".
  std::string id = std::string(kGift) + call.playerId + "_" + std::to_string(today);
  Value message = NewMessage(call, id, "REWARDS", "GIFT");
  // Copied out, extended and set again, so that what NewMessage put into the body stays beside the
  // loot.
  Value body = message["body"];
  body.Set("loot", std::move(loot));
  message.Set("body", std::move(body));
  SendMessage(call, other->id, std::move(message));
  Value days = call.database.FindData(call.playerId, kGiftDays);
  // Replaces the day of the last gift to this friend. It must be stored before OkWithFriends,
  // whose list tells by it that today's gift is given.
  days.Set(other->id, today);
  call.database.StoreData(call.playerId, kGiftDays, days);
  return OkWithFriends(call);
}

}  // namespace

const AddRoutes friendRoutes{{"Friends/Invite", InviteFriend},    {"Friends/Accept", AcceptFriend},
                             {"Friends/Cancel", CancelFriend},    {"Friends/Delete", DeleteFriends},
                             {"Friends/Refresh", RefreshFriends}, {"Friends/SendGift", SendGift}};

}  // namespace ambervine::server
