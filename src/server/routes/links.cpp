#include "server/links.h"

#include "server/database.h"
#include "server/routes.h"

namespace ambervine::server {

namespace {

/// The player whom an account at a game service belongs to; empty when there is none.
std::string OwnerOf(Call& call, const std::string& accountId) {
  Value all = call.database.AllData(kLinks);
  for (const auto& [playerId, links] : all.Members()) {
    for (const auto& [service, link] : links.Members()) {
      if (link["id"].AsText() == accountId) return playerId;
    }
  }
  return {};
}

/// Whose account it is, which may be another player's than the one who asks.
Value CheckLink(Call& call) {
  Call his = call;
  his.playerId = OwnerOf(call, call.data["id"].AsText());
  return his.playerId.empty() ? Refuse(ErrorCodes::SocialNetworkLinkDoesNotExist)
                              : OkWithPlayer(his);
}

Value UpdateLink(Call& call) {
  std::string accountId = call.data["id"].AsText();
  std::string service = call.data["socialNetwork"].AsText();
  if (accountId.empty() || service.empty() || call.data["idUser"].AsText() != call.playerId) {
    return Refuse(ErrorCodes::BadParameters);
  }
  std::string owner = OwnerOf(call, accountId);
  if (!owner.empty() && owner != call.playerId) {
    return Refuse(ErrorCodes::SocialNetworkLinkAlreadyExists);
  }
  Value link;
  link.Set("id", accountId);
  link.Set("social_network", service);
  link.Set("real_name", call.data["realName"].AsText());
  link.Set("email", call.data["email"].AsText());
  link.Set("extra", call.data["extra"].AsText());
  Value links = call.database.FindData(call.playerId, kLinks);
  links.Set(service, std::move(link));
  call.database.StoreData(call.playerId, kLinks, links);
  return OkWithPlayer(call);
}

}  // namespace

const AddRoutes linkRoutes{{"User/CheckLink", CheckLink}, {"User/UpdateLink", UpdateLink}};

}  // namespace ambervine::server
