/*
 * Describes the requests to the server about clans. Each constructor sets the command that the
 * request names, and the setters add parameters one by one under fixed keys, so a setter that is
 * not called leaves its parameter out. The two searches also have a list of ids, which ClanSystem
 * reads once the reply has come, to look the clans up in its warehouse.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/base/table.h"
#include "kernel/data/game_dynamic_model.h"
#include "kernel/server/call_base.h"
#include "kernel/user/user_model.h"

namespace ambervine::generic {

using ClanVisualValues = Table<std::string, std::string>;

/// What the server knows of clans arrives with the player's dynamic data.
struct ClanCall : kernel::CallSessionBinded {
  Inject<kernel::GameDynamicModel> dynamicData;
};
RECORD(ClanCall);

struct CallCreateClan : ClanCall {
  CallCreateClan() { command = "Clan/CreateClan"; }
  Inject<kernel::UserModel> player;
  void ClanId(const std::string& id) { AddParameter("clanId", id); }
  void ClanName(const std::string& name) { AddParameter("name", name); }
  /// None is sent as null.
  void ClanDescription(const std::string* text) {
    // The pointer tells a missing description from an empty one: null gives a null value, while a
    // pointer to an empty string still sends text.
    AddParameter("description", text ? Value(*text) : Value());
  }
  void ClanVisuals(const ClanVisualValues& visuals);
};
RECORD(CallCreateClan);

struct CallFindClan : ClanCall {
  CallFindClan() { command = "Clan/FindClan"; }
  // These are ids alone: the clans come with the dynamic data and have to be registered from there
  // before the ids can be looked up.
  std::vector<std::string> clanIds;
  void FuzzyName(const std::string& name) { AddParameter("fuzzyName", name); }
};
RECORD(CallFindClan);

struct CallFindClanSuggestions : ClanCall {
  CallFindClanSuggestions() { command = "Clan/FindSuggestions"; }
  std::vector<std::string> clanIds;
};
RECORD(CallFindClanSuggestions);

struct CallGetClanInfo : ClanCall {
  CallGetClanInfo() { command = "Clan/GetClanInfo"; }
  void ClanId(const std::string& id) { AddParameter("clanId", id); }
};
RECORD(CallGetClanInfo);

struct CallJoinClan : ClanCall {
  CallJoinClan() { command = "Clan/JoinClan"; }
  Inject<kernel::UserModel> player;
  void ClanId(const std::string& id) { AddParameter("clanId", id); }
};
RECORD(CallJoinClan);

struct CallKickPlayerFromClan : ClanCall {
  CallKickPlayerFromClan() { command = "Clan/KickPlayer"; }
  void ClanId(const std::string& id) { AddParameter("clanId", id); }
  void MemberId(const std::string& id) { AddParameter("memberId", id); }
};
RECORD(CallKickPlayerFromClan);

struct CallLeaveClan : ClanCall {
  CallLeaveClan() { command = "Clan/LeaveClan"; }
  Inject<kernel::UserModel> player;
  void ClanId(const std::string& id) { AddParameter("clanId", id); }
};
RECORD(CallLeaveClan);

/// What is not set stays as it is.
struct CallUpdateClanDetails : ClanCall {
  // The command speaks of visuals, yet the same request carries the description too.
  CallUpdateClanDetails() { command = "Clan/UpdateClanVisuals"; }
  void Description(const std::string& text) { AddParameter("description", text); }
  void Visuals(const ClanVisualValues& visuals);
};
RECORD(CallUpdateClanDetails);

}  // namespace ambervine::generic
