#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/mvc/model.h"
#include "engine/base/table.h"
#include "engine/container/container.h"
#include "engine/records/record.h"
#include "kernel/bus/message_bus.h"
#include "kernel/server/call_base.h"
#include "kernel/server/calls.h"

namespace ambervine {
class Clock;
}

namespace ambervine::generic {

/// A player's place in a ranking.
struct RankingItemModel final : core::IModel {
  std::string id_user;
  std::string nick;
  int ranking_score = 0;

  std::string GetId() const override { return id_user; }
  void SetId(const std::string& id) override { id_user = id; }
};
RECORD(RankingItemModel);

struct RankingModel {
  std::vector<RankingItemModel> ranking;  // the best one first
  int position = 0;                       // of the player who asked
  int score = 0;
};
RECORD(RankingModel);

using Rankings = Table<std::string, std::shared_ptr<RankingModel>>;

struct RankingData {
  Rankings rankings;
};
RECORD(RankingData);

/// Brings all rankings.
struct CallRefreshRanking : kernel::SessionCall {
  CallRefreshRanking() { command = "/User/RefreshRanking"; }
  RankingData rankingData;
};
RECORD(CallRefreshRanking);

/// `content/template/settings/ranking.json`.
struct RankingSettings {
  float expirationDuration = 1800;  // seconds of real time
};
RECORD(RankingSettings);

/// The rankings that the server has sent, by id: some come with the login.
class RankingController final : public Initializable {
 public:
  using OnRefreshRanking = std::function<void()>;

  void Initialize() override;
  /// Null for one that never arrived.
  std::shared_ptr<RankingModel> GetRanking(const std::string& id) const;
  /// Whether it is time to ask for it.
  bool IsRankingExpired(const std::string& id) const;
  /// One of the call-backs runs when the server has answered; both may be missing.
  void RefreshRanking(const std::string& id, OnRefreshRanking onOk, OnRefreshRanking onFail);

  const Rankings& rankings() const { return _rankings; }
  /// Takes new rankings. Others stay as they are.
  void SetRankings(const Rankings& received);

 private:
  Rankings _rankings;
  Table<std::string, double> _lastRankingRefresh;  // in real time
  Inject<RankingSettings> _settings;
  Inject<Clock> _clock;
  Inject<kernel::IMessageBus> _messageBus;
  kernel::Calls _calls;
  Subscription _login;
};

struct DIRankingInstaller {
  void InstallBindings(Container& container) const;
  RankingSettings rankingSettings = {};
};

}  // namespace ambervine::generic
