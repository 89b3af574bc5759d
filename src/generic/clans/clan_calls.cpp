/*
 * Ties each clan call's record to its base and its fields, and turns a table of clan visuals into
 * the object that two of the calls send.
 */
#include "generic/clans/clan_calls.h"

#include "engine/records/injected_fields.h"

namespace ambervine::generic {

DERIVED_RECORD_FIELDS(ClanCall, kernel::CallSessionBinded, dynamicData)
DERIVED_RECORD_FIELDS(CallCreateClan, ClanCall, player)
DERIVED_RECORD_FIELDS(CallFindClan, ClanCall, clanIds)
DERIVED_RECORD_FIELDS(CallFindClanSuggestions, ClanCall, clanIds)
DERIVED_RECORD_FIELDS(CallGetClanInfo, ClanCall)
DERIVED_RECORD_FIELDS(CallJoinClan, ClanCall, player)
DERIVED_RECORD_FIELDS(CallKickPlayerFromClan, ClanCall)
DERIVED_RECORD_FIELDS(CallLeaveClan, ClanCall, player)
DERIVED_RECORD_FIELDS(CallUpdateClanDetails, ClanCall)

namespace {

// Each visual element becomes a key of the object with its text as the value; an empty table gives
// an object without keys.
Value ObjectOf(const ClanVisualValues& visuals) {
  Value object = Value::Object();
  for (const auto& [element, value] : visuals) object.Set(element, value);
  return object;
}

}  // namespace

void CallCreateClan::ClanVisuals(const ClanVisualValues& visuals) {
  AddParameter("visuals", ObjectOf(visuals));
}

void CallUpdateClanDetails::Visuals(const ClanVisualValues& visuals) {
  AddParameter("visuals", ObjectOf(visuals));
}

}  // namespace ambervine::generic
