#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "core/analytics/events.h"
#include "core/collections/expirable_partial_unique_list.h"
#include "engine/container/container.h"
#include "generic/clans/clan.h"
#include "generic/clans/clan_calls.h"
#include "kernel/server/calls.h"

namespace ambervine::core {
class IAnalyticsProvider;
}

namespace ambervine::kernel {
class GameStaticModel;
class ServerTimeController;
struct ConfigurationStaticModel;
struct GameSettings;
}  // namespace ambervine::kernel

namespace ambervine::generic {

class Character;

/// What the player does with clans, his own and others. Each operation first checks whether the
/// server would refuse it, and calls back once: at once when it is refused or needs no request.
class ClanSystem final : public Initializable {
 public:
  using ClanPtr = std::shared_ptr<Clan>;
  /// There is no clan when something went wrong.
  using OnClan = std::function<void(ClanPtr, EClanOperationError)>;
  using OnClans = std::function<void(std::vector<ClanPtr>, EClanOperationError)>;
  using OnDone = std::function<void(EClanOperationError)>;

  void Initialize() override;

  // Each answers whether it has asked the server.
  bool Create(const std::string& name, const std::string& description,
              const ClanVisualValues& visuals, OnClan callback);
  bool Find(const std::string& fuzzyName, OnClans callback);
  bool FindSuggestions(OnClans callback);
  /// Answers from what is known while that is complete and fresh. Always true.
  bool GetClan(const std::string& clanId, OnClan callback);
  bool Join(const std::string& clanId, OnClan callback);
  bool Leave(const std::string& clanId, OnDone callback);
  /// For leaders. Always false: only the call-back tells what came of it.
  bool KickPlayer(const std::string& clanId, const std::string& userId, OnDone callback);
  /// For leaders. An empty description stays as it is, as do visuals that are none.
  bool UpdateDetails(const std::string& description, const ClanVisualValues* visuals,
                     OnClan callback);
  bool UpdateDescription(const std::string& description, OnClan callback);
  bool UpdateVisuals(const ClanVisualValues& visuals, OnClan callback);

  // Without arguments: the player, in the clan of his record.
  bool CanKickPlayers() const { return IsMember() && IsLeader(); }
  bool IsMember() const;
  bool IsMember(const std::string& memberId, const std::string& clanId) const;
  bool IsLeader() const;
  bool IsLeader(const std::string& memberId, const std::string& clanId) const;
  bool CanJoin() const { return !IsMember() && CalculateRemainigTimeToJoin() < 1; }
  bool CanCreate() const { return !IsMember() && HasResourcesToCreate() && HasLevelToCreate(); }
  /// Seconds; none are left when it is below 1.
  int CalculateRemainigTimeToJoin() const;

  /// Registers the clans that the server has told of. Replies here do it by themselves; call it
  /// after a login, which brings the player's own clan.
  void RefreshWarehouses();

  static std::string FromErrorToString(EClanOperationError error);

 private:
  using Parameters = core::EventParameters;
  using ESeverity = core::ErrorEvent::ESeverity;

  kernel::ConfigurationStaticModel Configuration() const;
  bool HasResourcesToCreate() const;
  bool HasLevelToCreate() const;
  std::string GenerateClanId() const;
  std::string OwnClanId() const;

  template <class T>
  void Search(const std::function<void(T&)>& fill, const std::string& event,
              const Parameters& parameters, const std::string& failure, OnClans callback);

  ClanPtr RefreshClanCache(const std::string& clanId);
  void RefreshClanCache(const ClanPtr& clan, bool isComplete);
  std::vector<ClanPtr> RefreshClansCache(const std::vector<std::string>& ids);
  bool IsCachedDataValid(const ClanPtr& clan) const;

  void TellSuccess(const std::string& event, Parameters parameters = {}) const;
  void TellFailure(const std::string& event, const std::string& text, EClanOperationError error,
                   ESeverity severity = ESeverity::Error) const;

  Inject<kernel::UserModel> _user;
  Inject<kernel::GameDynamicModel> _dynamicData;
  Inject<kernel::GameStaticModel> _gameData;
  Inject<kernel::GameSettings> _settings;
  Inject<kernel::ServerTimeController> _serverTime;
  Inject<kernel::IWarehouse<Character>> _characters;
  Inject<kernel::IWarehouse<Clan>> _clans;
  Inject<kernel::IMessageBusGlobalSubscriber> _messageBus;
  Inject<core::IAnalyticsProvider> _analytics;
  kernel::Calls _calls;
  std::optional<core::ExpirablePartialUniqueList<ClanPtr>> _cache;
};

struct DiClanSystemInstaller {
  void InstallBindings(Container& container) const;
};

}  // namespace ambervine::generic
