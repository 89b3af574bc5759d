/*
 * Answers what players do with clans: founding, searching, joining, leaving, and the leader's
 * changes. The handlers check first and change last, and each refusal names the first rule that
 * was broken. Entering, leaving and storing are left to the shared clan functions, while the
 * replies are built here, so that the client gets the clan as it is after the change together with
 * the player's own record.
 */
#include "server/clans.h"

#include <algorithm>

#include "core/text/string_extensions.h"
#include "server/dynamic_data.h"
#include "server/game_data.h"
#include "server/resources.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

constexpr std::size_t kMostFound = 20;

Value OkWithClans(Call& call, const Value::List& clans) {
  Value data;
  data.Set("clans", ClanRecords(call, clans));
  Value reply = OkWithPlayer(call);
  reply.Set("dynamicData", std::move(data));
  return reply;
}

Value OkWithFound(Call& call, Value::List clans) {
  // Cuts the list before the ids are taken, so that ids and records name the same clans.
  if (clans.size() > kMostFound) clans.resize(kMostFound);
  Value::List ids;
  for (const Value& clan : clans) ids.push_back(clan["id"]);
  Value reply = OkWithClans(call, clans);
  // The ids are a list of their own and keep the order in which the clans were found.
  reply.Set("clanIds", std::move(ids));
  return reply;
}

const Value& Configuration(const Call& call) {
  return call.gameData.Table("config")["config"];
}

/// The player's own clan; none when he is in none.
Value OwnClan(Call& call) {
  return FindClan(call, ClanIdOf(call, call.playerId));
}

bool IsFull(const Call& call, const Value& clan) {
  auto count = static_cast<std::int64_t>(clan["members"].Items().size());
  // With a clan_max_members of 30, the 30th member still gets in and the 31st doesn't.
  return count >= Configuration(call)["clan_max_members"].AsInt();
}

/// Adds the elements that were sent; all players read them, so they can only be texts.
void AddVisuals(Value& clan, const Value& sent) {
  // Elements that aren't sent keep their values, and one sent again replaces the old. A clan
  // without visuals begins with an empty set.
  Value visuals = clan["visuals"].IsObject() ? clan["visuals"] : Value::Object();
  for (const auto& [element, value] : sent.Members()) {
    if (value.IsText()) visuals.Set(element, value);
  }
  clan.Set("visuals", std::move(visuals));
}

Value CreateClan(Call& call) {
  std::string id = call.data["clanId"].AsText(), name = call.data["name"].AsText();
  // The client chooses the id, so one that is already taken must be refused, or the new clan would
  // be stored over another.
  if (id.empty() || id == "none" || !FindClan(call, id).IsNone()) {
    return Refuse(ErrorCodes::BadParameters);
  }
  if (!OwnClan(call).IsNone()) return Refuse(ErrorCodes::ClanUserAlreadyBelongsToAClan);
  // True for an empty name as well as for one of spaces only.
  if (name.find_first_not_of(' ') == std::string::npos) {
    return Refuse(ErrorCodes::ClanCreateInvalidName);
  }
  // Names that differ only in case count as the same: "Wolves" keeps others from founding
  // "wolves".
  auto hasName = [&](const Value& clan) {
    return core::StringExtensions::ToLower(clan["name"].AsText()) ==
           core::StringExtensions::ToLower(name);
  };
  if (std::ranges::any_of(AllClans(call), hasName)) {
    return Refuse(ErrorCodes::ClanCreateNameAlreadyUsed);
  }
  const Value& configuration = Configuration(call);
  Value level = DynamicData(call)["characters"]["MAIN_PLAYER"]["level"];
  // A player without a main character has no level and is refused like one whose level is too low.
  if (level.IsNone() || level.AsInt() < configuration["clan_creation_min_level"].AsInt()) {
    return Refuse(ErrorCodes::ClanCreateNotEnoughLevel);
  }
  std::string resource = configuration["clan_creation_resource"].AsText();
  // The last check, because it is the first step that changes something: after it, nothing may
  // refuse any more. Without a configured resource, founding costs nothing.
  if (!resource.empty() &&
      !SpendResource(call, resource, configuration["clan_creation_resource_amount"].AsInt())) {
    return Refuse(ErrorCodes::ClanCreateNotEnoughResources);
  }
  Value clan;
  clan.Set("id", id);
  clan.Set("name", name);
  clan.Set("description", call.data["description"].AsText());
  clan.Set("leaderId", call.playerId);
  AddVisuals(clan, call.data["visuals"]);
  EnterClan(call, std::move(clan));
  // The clan was moved into EnterClan, so it is read again, now with its founder in it.
  return OkWithClans(call, {OwnClan(call)});
}

Value FindClans(Call& call) {
  std::string text = core::StringExtensions::ToLower(call.data["fuzzyName"].AsText());
  Value::List clans = AllClans(call);
  std::erase_if(clans, [&](const Value& clan) {
    // Finds the text anywhere in the name, whatever the case. An empty text is found in every
    // name, so it lists all clans up to the limit.
    return core::StringExtensions::ToLower(clan["name"].AsText()).find(text) == std::string::npos;
  });
  return OkWithFound(call, std::move(clans));
}

/// Other clans that have room.
Value FindSuggestions(Call& call) {
  std::string own = ClanIdOf(call, call.playerId);
  Value::List clans = AllClans(call);
  // A full clan would only refuse the player in JoinClan, so it isn't suggested.
  std::erase_if(
      clans, [&](const Value& clan) { return clan["id"].AsText() == own || IsFull(call, clan); });
  return OkWithFound(call, std::move(clans));
}

Value GetClanInfo(Call& call) {
  Value clan = FindClan(call, call.data["clanId"].AsText());
  return clan.IsNone() ? Refuse(ErrorCodes::ClanDoesNotExists) : OkWithClans(call, {clan});
}

Value JoinClan(Call& call) {
  if (!OwnClan(call).IsNone()) return Refuse(ErrorCodes::ClanUserAlreadyBelongsToAClan);
  // A remaining wait below 1 no longer holds the player back.
  if (TimeToJoin(call) >= 1) return Refuse(ErrorCodes::ClanUserMustWaitAfterJoinOrBeExpelled);
  Value clan = FindClan(call, call.data["clanId"].AsText());
  if (clan.IsNone()) return Refuse(ErrorCodes::ClanDoesNotExists);
  // Checked on the clan just read, before it is moved into EnterClan.
  if (IsFull(call, clan)) return Refuse(ErrorCodes::ClanJoinMemberLimitReached);
  EnterClan(call, std::move(clan));
  return OkWithClans(call, {OwnClan(call)});
}

Value KickPlayer(Call& call) {
  Value clan = OwnClan(call);
  // The client must name the clan that the player is in now. If he has changed clans since it last
  // looked, the request doesn't fall on the new one.
  if (clan.IsNone() || clan["id"] != call.data["clanId"]) return Refuse(ErrorCodes::ClanNotInClan);
  std::string member = call.data["memberId"].AsText();
  // Only the leader expels, and not himself; for that there is LeaveClan.
  if (clan["leaderId"].AsText() != call.playerId || member == call.playerId) {
    return Refuse(ErrorCodes::ClanNotEnoughtPermissions);
  }
  // Compares with the clan that the member is in at present, so a leader can't expel players of
  // other clans.
  if (ClanIdOf(call, member) != clan["id"].AsText()) return Refuse(ErrorCodes::ClanNotInClan);
  return OkWithClans(call, {ExitClan(call, std::move(clan), member, WayOut::IsExpelled)});
}

Value LeaveClan(Call& call) {
  Value clan = OwnClan(call);
  if (clan.IsNone() || clan["id"] != call.data["clanId"]) return Refuse(ErrorCodes::ClanNotInClan);
  // The leader may go this way too. ExitClan gets the clan by move, and what it returns is the
  // clan to show.
  return OkWithClans(call, {ExitClan(call, std::move(clan), call.playerId, WayOut::Leaves)});
}

Value UpdateClan(Call& call) {
  Value clan = OwnClan(call);
  if (clan.IsNone()) return Refuse(ErrorCodes::ClanNotInClan);
  // Members other than the leader are turned away before anything is changed.
  if (clan["leaderId"].AsText() != call.playerId) {
    return Refuse(ErrorCodes::ClanNotEnoughtPermissions);
  }
  // A description that wasn't sent stays, while an empty text clears it.
  if (call.data["description"].IsText()) clan.Set("description", call.data["description"]);
  AddVisuals(clan, call.data["visuals"]);
  StoreClan(call, clan);
  return OkWithClans(call, {clan});
}

}  // namespace

const AddRoutes clanRoutes{{"Clan/CreateClan", CreateClan},
                           {"Clan/FindClan", FindClans},
                           {"Clan/FindSuggestions", FindSuggestions},
                           {"Clan/GetClanInfo", GetClanInfo},
                           {"Clan/JoinClan", JoinClan},
                           {"Clan/KickPlayer", KickPlayer},
                           {"Clan/LeaveClan", LeaveClan},
                           {"Clan/UpdateClanVisuals", UpdateClan}};

}  // namespace ambervine::server
