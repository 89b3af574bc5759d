/*
 * Carries out the player's clan operations: it refuses at once what the known data rules out, and
 * otherwise sends a call and finishes in its reply. A successful reply first registers newly told
 * clans from the dynamic data in the warehouse and then, where a clan is to be handed out, looks
 * it up there. The warehouse holds the clans, while the cache tells how fresh and complete they
 * are, which decides whether GetClan may skip the server. Outcomes go to analytics before the
 * caller's call-back. Initialize has to run first, because it creates the cache.
 */
#include "generic/clans/clan_system.h"

#include <algorithm>

#include "core/analytics/analytics_provider.h"
#include "generic/model/character.h"
#include "kernel/data/game_static_model.h"
#include "kernel/server/call_factory.h"
#include "kernel/settings/game_settings.h"
#include "rules/clans/join_delay.h"

namespace ambervine::generic {

namespace {

using enum EClanOperationError;

// The player's record may hold this word instead of having no id; IsMember takes both as no clan.
constexpr const char* kNoClan = "none";

EClanOperationError ErrorOf(const kernel::CallBase& failed) {
  // The server's codes are taken as the enum's own values, so a code without an enumerator passes
  // through as a bare number.
  return static_cast<EClanOperationError>(failed.errorCode);
}

/// Something that players run into, and no fault.
bool IsOrdinary(EClanOperationError error) {
  // The range rests on the numeric order of the enum, so an enumerator added between these two
  // counts as ordinary as well. Create and Join then report it with a lower severity.
  return (error >= InvalidName && error <= ExitDelayNotExpired) || error == NotEnoughPermissions;
}

}  // namespace

void ClanSystem::Initialize() {
  // The cache needs the injected clock and settings, so it is built here and not with the object;
  // nothing may use it before.
  _cache.emplace(*_serverTime, _settings->CLANS_CACHE_EXPIRATION_TIME);
  RefreshWarehouses();  // the login tells of the player's own clan
}

// Who may do what

std::string ClanSystem::OwnClanId() const {
  return _user->clanId.value_or("");
}

// An id in the record isn't enough: the clan must also be registered and list the player, so a
// clan that is not yet in the warehouse gives false.
bool ClanSystem::IsMember() const {
  std::string clanId = OwnClanId();
  return !clanId.empty() && clanId != kNoClan && IsMember(_user->id_user, clanId);
}

bool ClanSystem::IsMember(const std::string& memberId, const std::string& clanId) const {
  ClanPtr clan = _clans->Find(clanId);
  return clan && std::ranges::any_of(clan->Members(),
                                     [&](const auto& member) { return member->Id == memberId; });
}

bool ClanSystem::IsLeader() const {
  return IsMember() && IsLeader(_user->id_user, OwnClanId());
}

// Membership is asked first because it proves that the clan is registered; only then can the
// second lookup be dereferenced.
bool ClanSystem::IsLeader(const std::string& memberId, const std::string& clanId) const {
  return IsMember(memberId, clanId) && _clans->Find(clanId)->LeaderId() == memberId;
}

kernel::ConfigurationStaticModel ClanSystem::Configuration() const {
  auto configuration = _gameData->GetConfiguration();
  return configuration ? *configuration : kernel::ConfigurationStaticModel();
}

// Creation is free when no resource is named. Otherwise the player's record must have the
// resource, even at a price of 0; at a price of 100, an amount of 100 passes and 99 does not.
bool ClanSystem::HasResourcesToCreate() const {
  auto configuration = Configuration();
  if (configuration.clan_creation_resource.empty()) return true;
  const auto* amount = _user->resources.Find(configuration.clan_creation_resource);
  return amount && amount->Value() >= configuration.clan_creation_resource_amount;
}

// User 42 is looked up as MAIN_PLAYER-42; while no such character is registered, the level counts
// as too low.
bool ClanSystem::HasLevelToCreate() const {
  auto character = _characters->Find("MAIN_PLAYER-" + _user->id_user);
  return character && character->Level() >= Configuration().clan_creation_min_level;
}

int ClanSystem::CalculateRemainigTimeToJoin() const {
  return rules::RemainingTimeToJoin(Configuration(), _user->clanLeaveDate, _user->clanExpelDate,
                                    _serverTime->GetServerTimestamp());
}

// What is known

void ClanSystem::RefreshWarehouses() {
  auto* container = dynamic_cast<IClansContainer*>(_dynamicData.Get());
  if (!container) return;
  for (const std::string& id : container->Clans()) {
    // A registered clan keeps its object, so pointers in the cache and with callers still mean the
    // clan in the warehouse.
    if (_clans->Find(id)) continue;
    if (auto record = container->GetClan(id)) {
      _clans->Register(id, std::make_shared<Clan>(std::move(record)));
    }
  }
  _clans->ResolvePending();
}

// Marks the clan as complete, so it suits replies about a single clan. When the warehouse lacks
// the id it returns null and leaves the cache alone, which is why RefreshWarehouses goes before
// it.
ClanSystem::ClanPtr ClanSystem::RefreshClanCache(const std::string& clanId) {
  ClanPtr clan = _clans->Find(clanId);
  if (clan) RefreshClanCache(clan, true);
  return clan;
}

void ClanSystem::RefreshClanCache(const ClanPtr& clan, bool isComplete) {
  if (!_cache->Contains(clan)) _cache->Add(clan);
  _cache->SetAsUpdated(clan);
  if (isComplete) {
    _cache->SetAsComplete(clan);
  } else {
    _cache->SetAsPartial(clan);
  }
}

// Ids that the warehouse lacks are dropped without an error: A, B and C with B unknown give A and
// C, in that order. The clans are marked as partial, so a later GetClan asks the server.
std::vector<ClanSystem::ClanPtr> ClanSystem::RefreshClansCache(
    const std::vector<std::string>& ids) {
  std::vector<ClanPtr> clans;
  for (const std::string& id : ids) {
    if (ClanPtr clan = _clans->Find(id)) clans.push_back(clan);
  }
  for (const ClanPtr& clan : clans) RefreshClanCache(clan, false);
  return clans;
}

// Being registered is not enough: a clan known only from the login is not in the cache yet, so the
// first GetClan for it goes to the server.
bool ClanSystem::IsCachedDataValid(const ClanPtr& clan) const {
  return _cache->Contains(clan) && !_cache->IsExpired(clan) && _cache->IsComplete(clan);
}

// Operations

std::string ClanSystem::GenerateClanId() const {
  // User 42 at server time 1700000000 gets CLAN_42_1700000000. As the id is made here, the reply
  // can look the new clan up by it.
  return "CLAN_" + _user->id_user + "_" + std::to_string(_serverTime->GetServerTimestamp());
}

bool ClanSystem::Create(const std::string& name, const std::string& description,
                        const ClanVisualValues& visuals, OnClan callback) {
  // Serves the early refusals, where its false becomes the method's answer, as well as the failed
  // reply, where that value is ignored. It copies the call-back because it may run after this
  // method has returned.
  auto fail = [this, callback](EClanOperationError error) {
    TellFailure("CLAN_CREATION_FAILED", "Failed to create clan with error ", error,
                IsOrdinary(error) ? ESeverity::Debug : ESeverity::Error);
    callback(nullptr, error);
    return false;
  };
  if (IsMember()) return fail(AlreadyInClan);
  if (!HasResourcesToCreate()) return fail(NotEnoughResources);
  if (!HasLevelToCreate()) return fail(NotEnoughLevel);
  std::string clanId = GenerateClanId();
  // The filling lambda borrows the arguments by reference, so it must run before Create returns;
  // the reply lambdas hold copies. The operations below split their captures the same way.
  _calls.Send<CallCreateClan>(
      [&](auto& call) {
        call.ClanId(clanId);
        call.ClanName(name);
        // The pointer is never null here, so an empty description goes out as empty text and not
        // as null.
        call.ClanDescription(&description);
        call.ClanVisuals(visuals);
      },
      [this, clanId, name, callback](CallCreateClan&) {
        RefreshWarehouses();
        ClanPtr clan = RefreshClanCache(clanId);
        TellSuccess("CLAN_CREATION", {{"name", name}});
        auto configuration = Configuration();
        int amount = configuration.clan_creation_resource_amount;
        // A price of 0 spends nothing and sends no resource event; a price of 50 sends one of 50.
        if (amount >= 1) {
          _analytics->SendEvent(core::ResourceEvent(
              core::ResourceEvent::EType::Substraction, "Clan Operations", "Creation",
              static_cast<float>(amount), configuration.clan_creation_resource));
        }
        callback(clan, None);
      },
      [fail](const kernel::CallBase& failed) { fail(ErrorOf(failed)); });
  return true;
}

// Shared by both searches; T is a call whose reply leaves clanIds. A null fill means that there
// are no parameters to add. The failure event takes its name from the other, so CLAN_FIND becomes
// CLAN_FIND_FAILED. A reply without ids is a success with an empty list.
template <class T>
void ClanSystem::Search(const std::function<void(T&)>& fill, const std::string& event,
                        const Parameters& parameters, const std::string& failure,
                        OnClans callback) {
  // The captures copy what the reference parameters stand for, since the originals may be gone
  // when the reply comes.
  _calls.Send<T>(
      fill,
      [=, this](T& reply) {
        RefreshWarehouses();
        std::vector<ClanPtr> found = RefreshClansCache(reply.clanIds);
        TellSuccess(event, parameters);
        callback(std::move(found), None);
      },
      [=, this](const kernel::CallBase& failed) {
        TellFailure(event + "_FAILED", failure, ErrorOf(failed));
        callback({}, ErrorOf(failed));
      });
}

bool ClanSystem::Find(const std::string& fuzzyName, OnClans callback) {
  Search<CallFindClan>([&](auto& call) { call.FuzzyName(fuzzyName); }, "CLAN_FIND",
                       {{"name", fuzzyName}}, "Failed to find clan with error ",
                       std::move(callback));
  return true;
}

bool ClanSystem::FindSuggestions(OnClans callback) {
  Search<CallFindClanSuggestions>(nullptr, "CLAN_FIND_SUGGESTIONS", {},
                                  "Failed to find clan suggestions with error ",
                                  std::move(callback));
  return true;
}

bool ClanSystem::GetClan(const std::string& clanId, OnClan callback) {
  // Cached answers and server replies both end here, so CLAN_GET_INFO counts answers and not
  // requests.
  auto succeed = [this, clanId, callback](ClanPtr clan) {
    TellSuccess("CLAN_GET_INFO", {{"clanId", clanId}});
    callback(std::move(clan), None);
  };
  auto fail = [this, callback](EClanOperationError error) {
    TellFailure("CLAN_GET_INFO_FAILED", "Failed to get info of a clan with error ", error);
    callback(nullptr, error);
  };
  ClanPtr known = _clans->Find(clanId);
  if (known && IsCachedDataValid(known)) {
    succeed(known);
    return true;
  }
  _calls.Send<CallGetClanInfo>([&](auto& call) { call.ClanId(clanId); },
                               [this, clanId, succeed, fail](CallGetClanInfo&) {
                                 RefreshWarehouses();
                                 ClanPtr clan = RefreshClanCache(clanId);
                                 // The server agreed, but its data did not bring the clan, so
                                 // there is nothing to hand out and this counts as a failure.
                                 if (!clan) return fail(NoClanFound);
                                 succeed(clan);
                               },
                               [fail](const kernel::CallBase& failed) { fail(ErrorOf(failed)); });
  return true;
}

bool ClanSystem::Join(const std::string& clanId, OnClan callback) {
  auto fail = [this, callback](EClanOperationError error) {
    TellFailure("CLAN_JOIN_FAILED", "Failed to join a clan with error ", error,
                IsOrdinary(error) ? ESeverity::Warning : ESeverity::Error);
    callback(nullptr, error);
    return false;
  };
  if (IsMember()) return fail(AlreadyInClan);
  // With 1 second left the request is refused, with 0 it goes out, which agrees with CanJoin.
  if (CalculateRemainigTimeToJoin() >= 1) return fail(ExitDelayNotExpired);
  _calls.Send<CallJoinClan>([&](auto& call) { call.ClanId(clanId); },
                            [this, clanId, fail, callback](CallJoinClan&) {
                              RefreshWarehouses();
                              ClanPtr clan = RefreshClanCache(clanId);
                              if (!clan) {
                                fail(NoClanFound);
                                return;
                              }
                              // Listeners hear of it before the call-back, and only once the clan
                              // is registered, so they can find it by this id.
                              _messageBus->Notify(ClanMemberJoinEvent(clanId));
                              TellSuccess("CLAN_JOIN", {{"clanId", clanId}});
                              callback(clan, None);
                            },
                            [fail](const kernel::CallBase& failed) { fail(ErrorOf(failed)); });
  return true;
}

bool ClanSystem::Leave(const std::string& clanId, OnDone callback) {
  auto fail = [this, callback](EClanOperationError error) {
    TellFailure("CLAN_LEAVE_FAILED", "Failed to leave a clan with error ", error);
    callback(error);
    return false;
  };
  if (!IsMember()) return fail(NotInClan);
  _calls.Send<CallLeaveClan>([&](auto& call) { call.ClanId(clanId); },
                             [this, clanId, callback](CallLeaveClan&) {
                               RefreshWarehouses();
                               _messageBus->Notify(ClanMemberLeaveEvent(clanId));
                               TellSuccess("CLAN_LEAVE", {{"clanId", clanId}});
                               callback(None);
                             },
                             [fail](const kernel::CallBase& failed) { fail(ErrorOf(failed)); });
  return true;
}

bool ClanSystem::KickPlayer(const std::string& clanId, const std::string& userId, OnDone callback) {
  auto fail = [this, callback](EClanOperationError error) {
    TellFailure("CLAN_KICK_PLAYER_FAILED", "Failed to kick player from a clan with error ", error,
                error == NotEnoughPermissions ? ESeverity::Warning : ESeverity::Error);
    callback(error);
    return false;
  };
  // CanKickPlayers covers membership too, but asking for it first lets a player without a clan
  // hear NotInClan instead of NotEnoughPermissions. UpdateDetails keeps the same order.
  if (!IsMember()) return fail(NotInClan);
  if (!CanKickPlayers()) return fail(NotEnoughPermissions);
  _calls.Send<CallKickPlayerFromClan>(
      [&](auto& call) {
        call.ClanId(clanId);
        call.MemberId(userId);
      },
      [this, clanId, userId, callback](CallKickPlayerFromClan&) {
        RefreshWarehouses();
        RefreshClanCache(clanId);
        TellSuccess("CLAN_KICK_PLAYER", {{"clanId", clanId}, {"userId", userId}});
        callback(None);
      },
      [fail](const kernel::CallBase& failed) { fail(ErrorOf(failed)); });
  return false;
}

bool ClanSystem::UpdateDetails(const std::string& description, const ClanVisualValues* visuals,
                               OnClan callback) {
  auto fail = [this, callback](EClanOperationError error) {
    TellFailure("CLAN_UPDATE_DETAILS_FAILED", "Failed to update clan details with error ", error);
    callback(nullptr, error);
    return false;
  };
  if (!IsMember()) return fail(NotInClan);
  if (!IsLeader()) return fail(NotEnoughPermissions);
  _calls.Send<CallUpdateClanDetails>(
      [&](auto& call) {
        // What is skipped here is left out of the request altogether. UpdateDescription relies on
        // this by passing null visuals, and UpdateVisuals by passing an empty text.
        if (!description.empty()) call.Description(description);
        if (visuals) call.Visuals(*visuals);
      },
      [this, callback](CallUpdateClanDetails&) {
        RefreshWarehouses();
        // The caller names no clan, so its id comes from the player's record.
        ClanPtr clan = RefreshClanCache(OwnClanId());
        TellSuccess("CLAN_UPDATE_DETAILS");
        callback(clan, None);
      },
      [fail](const kernel::CallBase& failed) { fail(ErrorOf(failed)); });
  return true;
}

bool ClanSystem::UpdateDescription(const std::string& description, OnClan callback) {
  return UpdateDetails(description, nullptr, std::move(callback));
}

bool ClanSystem::UpdateVisuals(const ClanVisualValues& visuals, OnClan callback) {
  return UpdateDetails("", &visuals, std::move(callback));
}

// What is told of it

void ClanSystem::TellSuccess(const std::string& event, Parameters parameters) const {
  _analytics->SendEvent(core::DesignEvent(event, std::move(parameters), {"Clan", "Operations"}));
}

void ClanSystem::TellFailure(const std::string& event, const std::string& text,
                             EClanOperationError error, ESeverity severity) const {
  std::string name(NameOf(error));
  // An error without a name is told by its number, so a nameless 999 ends the text with 999.
  if (name.empty()) name = std::to_string(static_cast<int>(error));
  _analytics->SendEvent(core::ErrorEvent(event, severity, text + name));
}

std::string ClanSystem::FromErrorToString(EClanOperationError error) {
  // There is no default, so compilers that check enum switches can point out an enumerator without
  // a case. A server code that matches none reaches the return at the end.
  switch (error) {
    case ServerUnknownError:
      return "SERVER_UNKOWN_ERROR";
    case ServerException:
      return "SERVER_EXCEPTION";
    case None:
      return "NONE";
    case InvalidName:
      return "INVALID_NAME";
    case NameAlreadyInUse:
      return "NAME_ALREADY_IN_USE";
    case NotEnoughLevel:
      return "NOT_ENOUGH_LEVEL";
    case NotEnoughResources:
      return "NOT_ENOUGH_RESOURCES";
    case AlreadyInClan:
      return "ALREADY_IN_CLAN";
    case ExitDelayNotExpired:
      return "EXIT_DELAY_NOT_EXPIRED";
    case NotInClan:
      return "NOT_IN_CLAN";
    case NotEnoughPermissions:
      return "NOT_ENOUGH_PERMISSIONS";
    case NoClanFound:
      return "NO_CLAN_FOUND";
    case MemberLimitReached:
      return "MEMBER_LIMIT_REACHED";
  }
  return "UNKNOWN_ERROR";
}

void DiClanSystemInstaller::InstallBindings(Container& container) const {
  // The warehouse is bound under its own type and two more general ones, as ClanSystem asks for
  // IWarehouse<Clan>.
  container.Single<ClanWarehouse, ClanWarehouse, kernel::DataWarehouse<Clan>,
                   kernel::IWarehouse<Clan>>();
  container.Single<ClanSystem>();
  // The list has each call type that ClanSystem sends.
  kernel::BindCalls<CallCreateClan, CallJoinClan, CallFindClan, CallFindClanSuggestions,
                    CallGetClanInfo, CallKickPlayerFromClan, CallLeaveClan, CallUpdateClanDetails>(
      container);
}

}  // namespace ambervine::generic
