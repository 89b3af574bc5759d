/*
 * Stores a player's attribution under his id and copies it into his user record on demand.
 */
#include "server/advertising.h"

#include "server/database.h"
#include "server/dynamic_data.h"
#include "server/routes.h"

namespace ambervine::server {

static constexpr const char* kAttribution = "attribution";

void TellAttribution(Call& call, Value& user) {
  Value attribution = call.database.FindData(call.playerId, kAttribution);
  // A field of the user that has the same name is replaced.
  for (const auto& [name, value] : attribution.Members()) user.Set(name, value);
}

namespace {

/// Nobody tells this server of campaigns: everybody has found the game by himself.
Value ResolveAttribution(Call& call) {
  std::string id = call.data["appsflyer_id"].AsText();
  if (id.empty()) return Refuse(ErrorCodes::BadParameters);
  Value attribution;
  attribution.Set("appsflyer_id", std::move(id));
  attribution.Set("campaign", "organic");
  attribution.Set("funnel", 0);
  // A later call replaces the attribution as a whole.
  call.database.StoreData(call.playerId, kAttribution, attribution);
  // The attribution isn't among the dynamic records, so there are no changes to tell.
  return OkWithChanges(call, Value::Object());
}

/// Players are asked, each once.
Value AskForTracking(Call&) {
  Value reply = Ok();
  reply.Set("isEnabled", true);
  reply.Set("showPrevious", false);
  return reply;
}

}  // namespace

// Storing an attribution needs the player's id, which is empty without a session; the answer about
// tracking is the same for everybody.
const AddRoutes advertisingRoutes{{"User/ResolveAttribution", ResolveAttribution},
                                  {"Config/AdvertisingTrackingRequest", AskForTracking, false}};

}  // namespace ambervine::server
